import { serviceFailed } from '@/components/pickers/texts'
import { backOne, closePage, type Exit } from '@/shell/screen/exits'

/** Handing an order to somebody and taking it oneself are one screen; here is all in which they differ. */
export interface Variant {
  /** The decision that moves the order on. */
  name: 'dispatch' | 'accept'
  picksReceiver: boolean
  /** The store's settlement units are offered from the start. */
  listsUnits: boolean
  /** The line with the store's name as the client gave it shows also when he gave none. */
  alwaysShowsHint: boolean
  /** Work that was begun for another store or unit is undone only when the order waits anew. */
  clearsOnlyReturned: boolean
  /** `report`: then tell at once why the visit has to wait. */
  buttons: { text: string; report?: true }[]
  /** After a change of the team the order is no longer the user's. */
  handedOver: Exit
  /** Keeps for the session that the user has no right on the step and must join it first. */
  joinKey: string

  /** Stands in front of the server's reason when the order can't be read. */
  notLoaded?: string
  notWaiting: string
  closed: string
  noOutcome: string
  noStep: string
  saved: string
  /** Stands in front of the server's reason when it refuses a settlement unit or the order. */
  refused: string
}

/** By the routes that lead here. */
export const variants: Record<'distributeOrder' | 'acceptOrder', Variant> = {
  distributeOrder: {
    name: 'dispatch',
    picksReceiver: true,
    listsUnits: false,
    alwaysShowsHint: true,
    clearsOnlyReturned: true,
    buttons: [{ text: '分派' }],
    handedOver: backOne(500),
    joinKey: 'checkUserDistributeAuit',

    notWaiting: '工单分派, 该工单不能进行分派操作',
    closed: '工单分派, 该工单已关闭',
    noOutcome: '权限校验, 无法获取流程节点code',
    noStep: '工单分派，无法确认流程',
    saved: '分派保存成功',
    refused: '',
  },
  acceptOrder: {
    name: 'accept',
    picksReceiver: false,
    listsUnits: true,
    alwaysShowsHint: false,
    clearsOnlyReturned: false,
    buttons: [{ text: '接单并异常反馈', report: true }, { text: '接单' }],
    handedOver: closePage(),
    joinKey: 'checkUserAcceptAuit',

    notLoaded: serviceFailed,
    notWaiting: '工单接单, 该工单不能进行直接接单操作',
    closed: '工单接单, 该工单已关闭',
    noOutcome: '权限校验，无法获取流程节点code',
    noStep: '工单接单，无法确认流程',
    saved: '接单成功',
    refused: serviceFailed,
  },
}
