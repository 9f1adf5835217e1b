import { serviceFailed } from '@/components/pickers/texts'
import { backOne, closePage, type Exit } from '@/shell/screen/exits'

/** Dispatching an order to somebody and accepting it oneself share one screen; these are their differences. */
export interface Variant {
  /** The workflow decision that the screen makes. */
  name: 'dispatch' | 'accept'
  picksReceiver: boolean
  /** Loads the store's settlement units when the screen opens. */
  listsUnits: boolean
  /** Shows the line "参考值" with the client's name for the store even when there is none. */
  alwaysShowsHint: boolean
  /** After a change of store or settlement unit, clears codes and photos only on orders that had been returned. */
  clearsOnlyReturned: boolean
  /** `report`: opens "异常反馈" afterwards. */
  buttons: { text: string; report?: true }[]
  /** How the screen ends when a change of the team has taken the order from the user. */
  handedOver: Exit
  /** The session key that notes that the user has no right to the step yet and must join it first. */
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

/** The variants by the names of their routes. */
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
