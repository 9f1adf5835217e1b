import type { FinanceResource, ReturnRecord } from '@/api/finance/orders'
import { addToStore } from '@/shell/store'

interface Records {
  /** The visit recorder: it runs on while other screens are shown. */
  recordController: {
    /** Whole seconds. */
    timer: number
    timerObj: ReturnType<typeof setInterval> | null
    /** The recorder is running, not paused. */
    recordStatus: boolean
    /** The finished recording on its way to the result screen. */
    record: FinanceResource
  }
  /** When and why the result of the opened order was sent back, for the page that lists it. Oldest first. */
  rejectInfo: ReturnRecord[]
}

const startValues: Records = {
  recordController: { timer: 0, timerObj: null, recordStatus: false, record: { remark: '' } },
  rejectInfo: [],
}

export const appStore = addToStore(startValues, ({ records, replace, merge }) => ({
  updateRecordTimer: merge('recordController'),
  clearRecordTimer: () => void (records.recordController.record = { remark: '' }),
  updateRejectInfo: replace('rejectInfo'),
}))
