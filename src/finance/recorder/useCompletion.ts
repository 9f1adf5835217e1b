import { computed, ref } from 'vue'
import { useRouter } from 'vue-router'
import { Source, type FinanceOrder, type FinanceResource } from '@/api/finance/orders'
import { useFileStore } from '@/components/files/useFileStore'
import { pageFunction } from '@/shell/bridge'
import { toast } from '@/shell/notice'
import { orderRoute } from '@/shell/router/screenRow'
import {
  defaultRemark,
  deviceRecording,
  registeredRecording,
  reportRecordings,
  soundFile,
  type Sound,
} from '../media/recordings'
import { isBeforeLoan } from '../order'
import type { OrderSource } from '../orderSource'
import { appStore } from '../store'
import type { useRecorder } from './useRecorder'

const beforeLoanScreens = { result: 'beforeLoadSubmit', form: 'templateBeforeLoadOrder' } as const

/** Where the recorder leads; an order that is not known counts as one after the loan. */
export const screensOf = ({ offline, screens }: OrderSource, order?: FinanceOrder) =>
  !offline && order && isBeforeLoan(order) ? { ...screens, ...beforeLoanScreens } : screens

/** The end of a recording: its remark, its file, and the way back to the result screen, which takes it over. */
export function useCompletion(
  id: string,
  source: OrderSource,
  order: () => FinanceOrder | undefined,
  { recorder, pause, complete }: ReturnType<typeof useRecorder>,
) {
  const router = useRouter()
  const { storeAll } = useFileStore(reportRecordings)
  const showRemark = ref(false)
  const remark = computed({
    get: () => recorder.record.remark ?? '',
    set: (text: string | null) => appStore.updateRecordTimer({ record: { remark: text } }),
  })

  function askRemark() {
    if (!recorder.timer) return toast('请先开始录音')
    if (recorder.recordStatus) pause()
    remark.value = defaultRemark(order())
    showRemark.value = true
  }

  function handBack(record: FinanceResource) {
    appStore.updateRecordTimer({ record })
    void router.replace(orderRoute(screensOf(source, order()).result, id))
  }

  function receive(sound: Sound | undefined, remark: string) {
    if (!sound?.url) return toast('录音保存失败')
    if (source.offline) return handBack({ ...deviceRecording(sound, id), remark })
    const place = { sourceType: Source.visit, remark, duration: sound.duration }
    storeAll([soundFile(sound)], (stored) => handBack({ ...registeredRecording(stored, id), ...place }), true)
  }

  function finish() {
    const confirmed = remark.value ?? ''
    pageFunction('getRecordUrl', (sounds) => receive(sounds?.[0], confirmed), 'once')
    complete()
  }

  return { showRemark, remark, askRemark, finish }
}
