import { readonly, ref } from 'vue'
import { registerFile, type NewFile, type ResourceItem } from '@/api/resource'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { ApiFailure, firstMessage } from '@/shell/http'
import { busyNotice, toast } from '@/shell/notice'

type Stored = (record: ResourceItem, file: NewFile) => unknown

/** Whether the user still has to be told: `$api` itself tells him of a missing response and of status 500. */
const isUntold = (failure: unknown) =>
  !(failure instanceof ApiFailure) || (!!failure.response && failure.response.status !== 500)

function reportFailures(failures: unknown[]) {
  const reason = failures.map(firstMessage).find(Boolean)
  if (reason) toast(reason)
  else if (failures.some(isUntold)) toast('附件上传失败，请重新上传')
}

/** Registers files with the servers, side by side; the screen's actions wait until the last one has ended. */
export function useFileStore(report = reportFailures) {
  const screenState = useScreenState()
  /** How many files are being registered. */
  const underway = ref(0)

  async function store(file: NewFile, stored: Stored): Promise<unknown> {
    underway.value++
    try {
      const record = await registerFile(file)
      if (!record) throw new Error(`No record of ${file.Url}`)
      await stored(record, file)
      return undefined
    } catch (failure) {
      return failure
    } finally {
      underway.value--
    }
  }

  /** Calls `stored` for each file once it is registered. `covered`: until one has ended, a notice covers the page. */
  function storeAll(files: NewFile[], stored: Stored, covered = false): void {
    if (!files.length) return
    const uncover = covered ? busyNotice('上传中…') : undefined
    const work = async () => {
      const answers = files.map((file) => store(file, stored).finally(uncover))
      const failures = (await Promise.all(answers)).filter(Boolean)
      report(failures)
      return !failures.length
    }
    addPendingTask(screenState, work())
  }

  return { storeAll, underway: readonly(underway) }
}
