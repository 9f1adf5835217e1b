import { FeedbackKind } from '@/api/vehicle/feedback'
import type { VehicleOrderInfo } from '@/api/vehicle/orders'
import { statusIn, WorkStatus } from '@/api/workStatus'
import type { Menu } from '@/shell/bridge'
import { isExtraOrder } from '../order'
import { grants, type RightName } from '../rights'

const {
  awaitingDispatch,
  awaitingAcceptance,
  returned,
  inProgress,
  completed,
  inFinalReview,
  rejectedFinally,
} = WorkStatus

type Origin = 'own' | 'area' | 'quality'

/** The phone's list from which the detail was opened, by the query `type`. */
export const originOf = (type: string): Origin => (type === '1' ? 'area' : type === '2' ? 'quality' : 'own')

/** Everything that the conditions of the buttons look at. */
export function situationOf(order: VehicleOrderInfo, from: Origin, menus?: Menu[]) {
  const { orderInfo: info, fileReceiveReturnInfo: documents, policyInfo: policy } = order
  return {
    from,
    at: (...statuses: number[]) => statusIn(...statuses)(info?.workStatus),
    hasMenus: !!menus,
    may: (right: RightName) => grants(menus, right),
    /** The order is suspended, or somebody has asked to close it: it has no buttons then. */
    rests: !!info?.suspendStatus || info?.appointStatus === FeedbackKind.closing,
    extra: isExtraOrder(order),
    hasTrailer: info?.isCommercialVehicle === 1,
    paid: !!info?.customerPayStatus,
    reserved: !!info?.isAppoint,
    toSign: info?.signUpStatus === 0 || info?.signUpStatus === 2,
    signed: info?.signUpStatus === 1 || info?.signUpStatus === 3,
    toReceive: documents?.receiveState === 0,
    received: documents?.receiveState === 1,
    toReturn: documents?.returnState === 0,
    awaitsTollTag: policy?.isRelateEtc === 1 && !policy.ifEtcRecord,
  }
}

export type Situation = ReturnType<typeof situationOf>

interface Button<Name = ActionName> {
  name: Name
  text: string
  when: (situation: Situation) => boolean
}

const table = <Name extends string>(rows: Button<Name>[]) => rows
const untaken = [awaitingDispatch, awaitingAcceptance, returned]

const bar = table([
  {
    name: 'collect',
    text: '客户收款',
    when: (s) => s.at(...untaken, inProgress, rejectedFinally) && !s.paid,
  },
  { name: 'receive', text: '收件', when: (s) => s.at(inProgress) && s.toReceive && s.reserved && !s.extra },
  { name: 'sign', text: '签约', when: (s) => s.at(inProgress, rejectedFinally) && s.toSign && s.reserved },
  { name: 'dispatch', text: '分派', when: (s) => s.at(awaitingDispatch, returned) && s.may('dispatch') },
  { name: 'accept', text: '接单', when: (s) => s.at(...untaken) && s.may('accept') },
  { name: 'reserve', text: '预约', when: (s) => s.at(inProgress) && !s.reserved },
  { name: 'withdraw', text: '撤回', when: (s) => s.at(inFinalReview) },
  {
    name: 'return',
    text: '归还',
    when: (s) => s.at(completed, inFinalReview) && s.toReturn && s.from !== 'quality' && !s.extra,
  },
  { name: 'modify', text: '修改', when: (s) => s.at(completed) && s.from === 'quality' },
  {
    name: 'submitTollTag',
    text: '提交ETC',
    when: (s) => s.at(inProgress) && s.awaitsTollTag && s.received && s.signed,
  },
  { name: 'submit', text: '提交结果', when: (s) => s.at(inProgress) && (s.received || s.extra) && s.signed },
  { name: 'revise', text: '录错修改', when: (s) => s.at(rejectedFinally) && s.signed },
])

const more = table([
  { name: 'assign', text: '指派', when: (s) => s.may(s.from === 'area' ? 'assignInArea' : 'assignOwn') },
  { name: 'cancel', text: '取消接单', when: (s) => s.hasMenus && s.at(inProgress) && s.from !== 'area' },
])

export type ActionName = (typeof bar | typeof more)[number]['name']

export interface Offer<Name = ActionName> {
  bar: Omit<Button<Name>, 'when'>[]
  /** The buttons behind "更多". Left out: there is no "更多". */
  more?: Omit<Button<Name>, 'when'>[]
}

/** The buttons at the foot of an errand. */
export function offerFor(situation: Situation): Offer {
  const { rests, from, at, may } = situation
  const onlyLooks = from !== 'area' && at(...untaken) && !may('dispatch') && !may('accept')
  if (rests || onlyLooks) return { bar: [] }
  const shown = (buttons: Button[]) => buttons.filter(({ when }) => when(situation))
  return {
    bar: from === 'area' ? [] : shown(bar),
    more: at(awaitingAcceptance, inProgress) ? shown(more) : undefined,
  }
}

export const mayReport = ({ at, rests }: Situation) => at(...untaken, inProgress) && !rests
