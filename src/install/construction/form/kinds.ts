import { serviceFailed } from '@/components/pickers/texts'
import { film, inspection, install, moving, multiple, overhaul, removal } from '../../orderTypes'
import { feePolicies, type FeePolicy } from '../fee/policies'

/** What the back button does besides saving. */
export type WayBack =
  /** Leaves when the save has answered. */
  | 'afterSave'
  /** The same, with a second to read the answer also on the way to the detail. */
  | 'afterPause'
  /** Returns to the detail while the save runs; only the closing of the page waits for it. */
  | 'atOnce'
  | 'stay'

/** What the user is told. The texts of failures stand in where the server gives no reason. */
interface FormTexts {
  saved: string
  submitted: string
  notSaved?: string
  notSubmitted?: string
  /** In front of the server's reason when the order can't be read; without one there is no toast. */
  notLoaded?: string
}

/** How one kind of construction form differs from the others, as far as that can be said without code. */
export interface FormKind {
  texts: FormTexts
  wayBack: WayBack
  /** The form opens only where the user can be located; who did the work himself leaves word of where. */
  locates: boolean
  /** It fetches the token by which the servers tell a repeated submit. */
  fetchesToken: boolean
  /** The order is read again when the form is shown again… */
  reloads: boolean
  /** …unless the user returns from this path. */
  noReloadAfter?: string
  /** A result can be handed in only once the arrival has been signed. */
  needsArrival: boolean
  hasRemark: boolean
  fee?: FeePolicy
  /** The stored order that a save gives back takes the place of the one on the screen. */
  takesReply?: boolean
  /** A notice covers the form while it is sent. */
  masksWhileSending?: boolean
  /** A submit over somebody else's changes doesn't run its checks and questions again. */
  overwritesUnchecked?: boolean
  /** The user hears when no photos are asked for, or nobody can say. */
  tellsOfRules?: boolean
  /** For how many ms "保存" and "提交" stay busy at least. */
  buttonHold?: number
  /** How many ms the page stays when the form is given up: no location, the team sheet's cross, no overwrite. */
  closeDelay: number
}

const usual: Omit<FormKind, 'texts'> = {
  wayBack: 'afterSave',
  locates: true,
  fetchesToken: true,
  reloads: true,
  needsArrival: true,
  hasRemark: true,
  closeDelay: 1000,
}

const partners: FormKind = {
  ...usual,
  texts: {
    saved: '工单备案保存成功',
    submitted: '工单备案成功',
    notSaved: '工单备案失败',
    notSubmitted: '工单备案失败',
  },
  fee: feePolicies.general,
  takesReply: true,
  masksWhileSending: true,
}

const kinds: Record<string, FormKind | undefined> = {
  [multiple]: {
    ...partners,
    texts: {
      saved: '综合服务备案保存成功',
      submitted: '综合服务备案成功',
      notSaved: '综合服务备案保存失败',
      notSubmitted: '综合服务备案失败',
    },
    wayBack: 'stay',
  },
  [film]: {
    ...usual,
    texts: {
      saved: '备案保存成功',
      submitted: '备案提交成功',
      notSaved: '备案保存失败',
      notSubmitted: '备案提交失败',
      notLoaded: serviceFailed,
    },
    wayBack: 'atOnce',
    locates: false,
    fetchesToken: false,
    reloads: false,
    needsArrival: false,
    takesReply: true,
    masksWhileSending: true,
    tellsOfRules: true,
  },
  [inspection]: {
    ...usual,
    texts: {
      saved: '二手车检测工单，保存成功',
      submitted: '二手车检测工单，提交成功',
      notLoaded: '工单信息获取失败',
    },
    wayBack: 'atOnce',
    fetchesToken: false,
    reloads: false,
    needsArrival: false,
    hasRemark: false,
  },
  [removal]: {
    ...usual,
    texts: {
      saved: '拆除备案保存成功',
      submitted: '拆除工单，提交成功',
      notSaved: '拆除备案保存失败',
      notLoaded: '工单详情',
    },
    reloads: false,
    fee: feePolicies.removal,
    masksWhileSending: true,
    overwritesUnchecked: true,
  },
  [install]: {
    ...usual,
    texts: {
      saved: '保存成功',
      submitted: '安装工单，提交成功',
      notSaved: '保存工单失败',
      notLoaded: '工单信息获取失败',
    },
    noReloadAfter: '/vehicleSelection',
    fee: feePolicies.install,
    buttonHold: 5000,
  },
  [overhaul]: {
    ...usual,
    texts: { saved: '检修备案保存成功', submitted: '检修工单备案提交成功' },
    wayBack: 'afterPause',
    noReloadAfter: '/attachmentReferrence',
    fee: feePolicies.overhaul,
    closeDelay: 0,
  },
  [moving]: {
    ...usual,
    texts: { saved: '保存成功', submitted: '提交成功', notSaved: '保存工单失败' },
    fee: feePolicies.replacement,
  },
}

export const kindOf = (orderType: string): FormKind => kinds[orderType] ?? partners
