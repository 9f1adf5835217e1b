import type { FinanceResource, ReturnRecord } from '@/api/finance/orders'
import { addToStore } from '@/shell/store'

interface Records {
  /** The visit recorder: it runs on while other screens are shown. */
  recordController: {
    /** Whole seconds. */
    timer: number
    timerObj: ReturnType<typeof setInterval> | null
    recordStatus: boolean
    /** The remark that is being written, then the finished recording on its way to the result screen. */
    record: FinanceResource
  }
  /** Why a result was sent back. */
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
