// The buttons at the foot of a finance order's detail.
import type { LocationQueryRaw } from 'vue-router'
import type { FinanceOrder } from '@/api/finance/orders'
import { fromWire } from '@/shell/display'
import type { RouteName } from '@/shell/router/screenRow'
import {
  awaitsAcceptance,
  awaitsDispatch,
  isBeforeLoan,
  isCompleted,
  isInReview,
  isWithdrawn,
  takesRepayments,
  takesResult,
} from '../order'

export interface Situation {
  order: FinanceOrder
  mayDispatch: boolean
  mayEvaluate: boolean
  /** Opened from the list of the user's area. */
  fromArea: boolean
  /** Opened from the list of finished orders. */
  fromFinish: boolean
  /** The visitor's arrival is two days old, or not known. */
  overTime: boolean
}

export interface FooterButton {
  text: string
  when: (situation: Situation) => boolean
  /** Why the button can't be used now: shown as a notice instead of opening the screen. */
  refusal?: (situation: Situation) => string | undefined
  /** Only for a user who may act on the order's present workflow step; checked after the tap. */
  ownStep?: true
  to: (situation: Situation) => [name: RouteName, query?: LocationQueryRaw]
}

export const areaList = 'financialArea'

const correctionTime = 2 * 24 * 60 * 60 * 1000

export function isOverTime(arrivalSignTime: string, now = Date.now()): boolean {
  const arrival = fromWire(arrivalSignTime)
  return !arrival || arrival.getTime() + correctionTime <= now
}

const resultScreen = (order: FinanceOrder) => (isBeforeLoan(order) ? 'beforeLoadSubmit' : 'orderSubmit')

function correctionQuery({ order, fromFinish, overTime }: Situation): LocationQueryRaw {
  if (!fromFinish) return { type: '2' }
  const correctsAll = overTime || (isInReview(order) && !isBeforeLoan(order))
  return correctsAll ? { type: '3' } : { type: '3', onlyFee: 'true' }
}

function repaymentQuery({ basicModule }: FinanceOrder): LocationQueryRaw {
  const { customerName, visitorName, visitorCode, appCode } = basicModule.basicInfo
  const { caseTime, retreatTime, borrowerName } = basicModule.financeInfo
  return { customerName, visitorName, visitorCode, appCode, caseTime, retreatTime, borrowerName }
}

const buttons: FooterButton[] = [
  {
    text: '分派',
    when: ({ order, mayDispatch }) => awaitsDispatch(order) && mayDispatch,
    to: ({ fromArea }) => ['orderDistribute', fromArea ? { areaOrder: areaList } : undefined],
  },
  { text: '提交结果', when: ({ order }) => takesResult(order), to: ({ order }) => [resultScreen(order)] },
  {
    text: '评价',
    when: ({ order, mayEvaluate, fromFinish }) =>
      isCompleted(order) && mayEvaluate && !isWithdrawn(order) && !fromFinish,
    to: () => ['evalueateOrder', { from: 'page' }],
  },
  {
    text: '回款提报',
    when: ({ order }) => takesRepayments(order),
    refusal: ({ order }) =>
      order.basicModule.basicInfo.paymentEnable === 0 ? '回款提报已关闭，请激活后再操作' : undefined,
    to: ({ order }) => ['paymentReport', repaymentQuery(order)],
  },
  {
    text: '录错修改',
    when: ({ order, overTime, fromArea }) =>
      (isInReview(order) || (isCompleted(order) && !overTime)) && !fromArea,
    to: (situation) => [resultScreen(situation.order), correctionQuery(situation)],
  },
  { text: '接单', when: ({ order }) => awaitsAcceptance(order), ownStep: true, to: () => ['orderAccept'] },
]

export const footerButtons = (situation: Situation) => buttons.filter(({ when }) => when(situation))
