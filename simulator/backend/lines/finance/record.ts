import type { FeePart } from '../../../../src/api/finance/fees'
import type { FinanceOrder, FinanceResource } from '../../../../src/api/finance/orders'
import type { Person } from '../../../shared/people'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf } from '../../workflow'
import type { World } from '../../world'
import { isBeforeLoan, recordOf } from './order'

const recordFields = {
  workOrderId: 'text',
  orderType: 'text',
  appCode: 'text',
  subjectCode: 'text',
  tripMode: 'number?',
  ifPass: 'flag',
  ifModify: 'flag?',
  recordInfo: 'record?',
  feeInfo: 'record?',
  resourceList: 'list',
} as const

interface Recorded {
  workOrderId: string
  tripMode?: number | null
  ifPass: boolean
  ifModify?: boolean | null
  recordInfo?: Record<string, unknown> | null
  feeInfo?: FeePart | null
  resourceList: FinanceResource[]
}

function keepAnswers({ recordModule }: FinanceOrder, answers: Record<string, unknown>) {
  const { remark, onSiteInquiry, ...others } = answers
  recordModule.recordJson = JSON.stringify({ ...others, Remark: remark })
  recordModule.onSiteInquiryJson = onSiteInquiry ? JSON.stringify(onSiteInquiry) : null
  recordModule.addressType = (answers.addressType as number | undefined) ?? null
}

function keepFees(record: FinanceOrder, fees: FeePart) {
  const { reimbursableDistance, adjustReimbursableDistance } = fees
  Object.assign(record.basicModule.basicInfo, { reimbursableDistance, adjustReimbursableDistance })
  record.feeModule = {
    amount: Number(fees.amount),
    remark: fees.remark || null,
    feedetailList: fees.feedetailList?.map((fee) => ({ ...fee, feeValue: Number(fee.feeValue ?? 0) })),
  }
}

/** The list takes the place of all files of these sources; what the servers have no column for is lost. */
function keepFiles(record: FinanceOrder, files: FinanceResource[], sources: number[]) {
  const others = (record.resourceModule ?? []).filter(({ sourceType }) => !sources.includes(sourceType!))
  const stored = files.map((file) => ({ ...file, createTimeStamp: undefined, snapUrl: undefined }))
  record.resourceModule = [...others, ...stored]
}

function keep(world: World, person: Person, given: Recorded, beforeLoan: boolean) {
  const order = orderOf(world, given.workOrderId)
  if (isBeforeLoan(order) !== beforeLoan) throw new Refusal('工单的服务科目不符')
  if (order.status === 9 && !given.ifModify) throw new Refusal('该工单已确认通过，如需修改请联系运维人员。')
  if (given.ifPass && ![12, 15].includes(order.status)) throw new Refusal('工单状态已变更，请刷新后重试')
  if (given.resourceList.some(({ resourceId }) => !resourceId)) throw new Refusal('附件缺少资源编号')

  const record = recordOf(order)
  record.basicModule.basicInfo.tripMode = given.tripMode
  if (given.recordInfo) keepAnswers(record, given.recordInfo)
  if (given.feeInfo) keepFees(record, given.feeInfo)
  keepFiles(record, given.resourceList, [3, 4, 10, 26, ...(beforeLoan ? [18, 19] : [])])
  if (given.ifPass) decide(world, order, person, ({ accepted }) => accepted)
}

export default {
  controller(on) {
    on.post('FinanceOrder/Visit/RecordOrder', recordFields, ({ world, person, given }) =>
      keep(world, person, given as Recorded, false),
    )
    on.post('BeforeLoan/RecordOrder', recordFields, ({ world, person, given }) =>
      keep(world, person, given as Recorded, true),
    )
    on.post(
      'FinanceCommon/GetOrderFeeInfoForRecord',
      { workOrderId: 'text', mode: 'number?', isNightVisit: 'number?', returnDistance: 'number?' },
      ({ world, given }) => {
        const order = orderOf(world, given.workOrderId)
        const distance = recordOf(order).basicModule.basicInfo.totalDistance ?? 0
        const drives = given.mode === 0
        const fees = {
          oilPrice: drives ? Math.round(distance + (given.returnDistance ?? 0)) : 0,
          oilSubsidy: drives ? 5 : 0,
          roadBridgePrice: 0,
          achievements: 150,
          limitationFee: 30,
          reportingQuality: 20,
          nightVisitFee: given.isNightVisit === 1 ? 50 : 0,
          expressFee: isBeforeLoan(order) ? 15 : 0,
        }
        return {
          workOrderId: order.id,
          ...fees,
          refRoadBridgePrice: drives ? 18 : 0,
          reimbursableDistance: drives ? distance : null,
          adjustReimbursableDistance: null,
          amount: Object.values(fees).reduce((sum, fee) => sum + fee),
        }
      },
    )
    on.when(({ person }) => person.serviceProviderCode === '1002').post(
      'UserInfoManage/OutInterface/GetUserByGroups',
      { TeamCodes: 'list', ApplicationId: 'text', UserId: 'text' },
      ({ person }) => [{ id: person.userId, userDetail: { travelMode: null } }],
    )
  },
} satisfies Feature
