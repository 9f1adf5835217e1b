// The rules that follow from a finance order's record. Screens call them and never compare status numbers themselves.
import type { BusinessData, FinanceOrder } from '@/api/finance/orders'
import { statusIn, WorkStatus } from '@/api/workStatus'
import { clientTraits } from '@/order/clientTraits'
import { getWorkFlowCode } from '@/order/orderTypes'
import { fromWire } from '@/shell/display'
import { session } from '@/shell/session'
import { parseJson } from '@/shell/util/parseJson'

export const VisitStatus = {
  ...WorkStatus,
  underWay: 13,
  returning: 14,
  /** The visit is over and waits for its result. */
  ended: 15,
  awaitingAppointment: 17,
} as const

const { inProgress, completed, inFinalReview, rejectedFinally, underWay, returning, ended } = VisitStatus

export const statusOf = (order: FinanceOrder) => order.basicModule.basicInfo.workStatus

const at =
  (...statuses: number[]) =>
  (order: FinanceOrder) =>
    statusIn(...statuses)(statusOf(order))

export const awaitsDispatch = at(VisitStatus.awaitingDispatch)
export const awaitsAcceptance = at(VisitStatus.awaitingAcceptance)
export const awaitsAppointment = at(VisitStatus.awaitingAppointment)
export const isInProgress = at(inProgress)
export const isCompleted = at(completed)
export const isInReview = at(inFinalReview)
/** The visitor may work on the result. */
export const takesResult = at(inProgress, rejectedFinally, underWay, returning, ended)
/** The result may be handed in. Merely saving it doesn't depend on this. */
export const canSubmit = at(rejectedFinally, ended)
export const hasFees = at(completed, inFinalReview, rejectedFinally, returning, ended)
/** The online screens suggest an address category only before and during the visit. */
export const defaultsCategory = at(inProgress, underWay)

export const showsReturns = (order: FinanceOrder) =>
  (statusOf(order) ?? 0) >= rejectedFinally && !!order.recordModule.rejectInfo?.length

export const isBeforeLoan = ({ recordModule }: FinanceOrder) => recordModule.subjectName === '贷前外访'

export const isNegotiation = ({ recordModule: { subjectCode } }: FinanceOrder) =>
  subjectCode === config.SUBJECTCODE_MFTP || subjectCode === config.SUBJECTCODE_DCTP

export const takesRepayments = (order: FinanceOrder) =>
  isNegotiation(order) && (takesResult(order) || isCompleted(order) || isInReview(order))

export const workflowCode = (order: FinanceOrder) =>
  isBeforeLoan(order)
    ? config.WORKFLOWCODE_BEFORELOAD
    : (getWorkFlowCode(order.basicModule.basicInfo.orderType) ?? config.WORKFLOWCODE_FINANCIALORDER)

const toleratedOffsetKm = 5

/** The visitor signed in far from the address, and has to say why. */
export const isOffset = ({ basicModule }: FinanceOrder) =>
  (basicModule.basicInfo.arrivalOffsetDistance ?? 0) > toleratedOffsetKm

export const isNightVisit = ({ basicModule }: FinanceOrder) => basicModule.basicInfo.isNightVisit === 1

/** The user is the order's visitor. */
export const isOperator = ({ basicModule }: FinanceOrder, userName = session.get('userName')) =>
  !!userName && basicModule.basicInfo.visitorCode === userName

/** The order has another visitor, whose result the user looks at or helps with. */
export const isOfColleague = (order: FinanceOrder) =>
  !!order.basicModule.basicInfo.visitorCode && !isOperator(order)

/** The client has taken the case back. */
export function isWithdrawn({ basicModule }: FinanceOrder, now = Date.now()): boolean {
  const withdrawal = fromWire(basicModule.financeInfo.retreatTime)
  return !!withdrawal && withdrawal.getTime() <= now
}

export const Category = { city: 0, countryside: 1, workplace: 2 } as const

const workplaceAddresses = [202, 204]

export const hasCategory = ({ recordModule }: FinanceOrder) =>
  Object.values(Category).some((category) => category === recordModule.addressType)

/** The address category that the appointment's type of address suggests. */
const appointedCategory = ({ basicModule }: FinanceOrder): number =>
  workplaceAddresses.includes(basicModule.appointmentInfo.addressTypeCode ?? 0)
    ? Category.workplace
    : Category.city

/** The order's address category, else the suggested one. */
export const categoryOf = (order: FinanceOrder) =>
  hasCategory(order) ? order.recordModule.addressType! : appointedCategory(order)

/** Which questions the client wants answered: its own numbered ones, only a few, or the usual ones. */
export type RecordLayout = 'numbered' | 'short' | 'usual'

export function recordLayout({ basicModule }: FinanceOrder): RecordLayout {
  const client = clientTraits(basicModule.basicInfo.customerId ?? '')
  return client.numberedVisitRecord ? 'numbered' : client.shortVisitRecord ? 'short' : 'usual'
}

export const businessData = ({ jsonModule }: FinanceOrder) =>
  parseJson<BusinessData | null>(jsonModule?.bussinessJson, null) ?? {}
