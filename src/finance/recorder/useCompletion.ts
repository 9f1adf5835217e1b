import { ref, watch } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { Source, type FinanceOrder, type FinanceResource } from '@/api/finance/orders'
import { useFileStore } from '@/components/files/useFileStore'
import { toast } from '@/shell/notice'
import { useScreenState } from '@/shell/screen/screenState'
import {
  awaitedRecordings,
  defaultRemark,
  deviceRecording,
  listenForFiles,
  registeredRecording,
  reportRecordings,
  soundFile,
  type Sound,
} from '../media/recordings'
import { finishUploadsFirst, useOrderSource } from '../orderSource'
import { appStore } from '../store'
import type { useRecorder } from './useRecorder'

interface Surroundings {
  order(): FinanceOrder | undefined
  controls: ReturnType<typeof useRecorder>
  toResult(): unknown
}

/** The end of a recording: its remark, its file, and the way back to the result screen, which takes it over. */
export function useCompletion(id: string, { order, controls, toResult }: Surroundings) {
  const { recorder, pause, complete } = controls
  const { offline } = useOrderSource()
  const screenState = useScreenState()
  const { storeAll } = useFileStore(reportRecordings)
  const showRemark = ref(false)
  const remark = ref<string | null>('')

  function askRemark() {
    if (!recorder.timer) return toast('请先开始录音')
    if (recorder.recordStatus) pause()
    remark.value = defaultRemark(order())
    showRemark.value = true
  }

  let finished = false
  /** A remark that is being written for the next recording must not be covered or lost. */
  const isWaiting = () => finished && !screenState.left && !showRemark.value

  const handBack = (record: FinanceResource) => appStore.updateRecordTimer({ record })
  // Watches the store, since the file may reach an earlier recorder: one whose own recording has never come.
  watch(
    () => recorder.record,
    () => isWaiting() && toResult(),
  )

  function receive(sound: Sound | undefined, remark: string) {
    if (!sound?.url) return toast('录音保存失败')
    if (offline) return handBack({ ...deviceRecording(sound, id), remark })
    const place = { sourceType: Source.visit, remark, duration: sound.duration }
    const keep = (stored: FinanceResource) => handBack({ ...registeredRecording(stored, id), ...place })
    storeAll([soundFile(sound)], keep, isWaiting())
    // A save that waits on leaving the recorder knows nothing of an upload that begins later.
    if (screenState.left) void finishUploadsFirst(id, screenState)
  }

  function finish() {
    const confirmed = remark.value ?? ''
    awaitedRecordings.push((sound) => receive(sound, confirmed))
    listenForFiles()
    finished = true
    complete()
  }

  // The result screen's next save may close the page, so it has to wait for a recording that is still uploading.
  onBeforeRouteLeave(() => void finishUploadsFirst(id, screenState))

  return { showRemark, remark, askRemark, finish }
}
