// The checks before a result is handed in. Of the record's required fields only the offset reason is checked.
import type { FinanceOrder } from '@/api/finance/orders'
import type { VisitRecord } from '@/api/finance/visitRecord'
import { onPage, type Check } from '@/shell/screen/checks'
import { recorderState } from '../media/recordings'
import { isOffset } from '../order'
import type { FileGroups } from './fileGroups'
import { photoGroups } from './variants'

/** Checked only before handing in: that closes the page, which would end a running recording. */
export const recordingDone = onPage('files', [
  { fails: recorderState, text: '请先完成录音', field: 'recordings' },
])

const ofEveryVisit = ({ fees, recordings }: FileGroups): Check[] => [
  { fails: () => fees.length > 25, text: '费用附件最多上传25张，请重新上传', page: 'fees' },
  { fails: () => !recordings.length, text: '请至少上传一条录音，每条录音上限2小时', field: 'recordings' },
]

export const afterLoanChecks = (files: FileGroups, order: FinanceOrder, answers: VisitRecord): Check[] => [
  {
    fails: () => isOffset(order) && !answers.OffsetReason,
    text: '请填写地址偏移原因',
    page: 'record',
    field: 'offsetReason',
  },
  ...onPage('files', [
    { fails: () => !files.position.length, text: '请上传至少一张定位截图', field: 'position' },
    { fails: () => !files.call.length, text: '请上传至少一张通话截图', field: 'call' },
    { fails: () => !files.building.length, text: '请上传至少一张与标志建筑合影', field: 'building' },
    ...ofEveryVisit(files),
    {
      fails: () => photoGroups.flatMap((name) => files[name]).length < 7,
      text: '请至少上传7张图片',
      field: 'other',
    },
  ]),
]

export const beforeLoanChecks = (files: FileGroups): Check[] =>
  onPage('files', [
    { fails: () => !files.media.length, text: '请上传至少一张图片/视频', field: 'media' },
    ...ofEveryVisit(files),
  ])
