import { $api } from '@/shell/http'
import type { OrderRecord, ServiceInfo, WorkOrderInfo } from './orderRecord'

interface Writer {
  save: string
  /** Without a path of its own a result is handed in where drafts are saved, with a flag. */
  submit?: string
  fee?: string
  /** The fee is worked out from order, team and goods alone. */
  feeBySections?: boolean
}

const partners: Writer = { save: 'MultipleOrder/RecordNonSelfOrder', fee: 'MultipleOrder/AddFeeInfo' }

/** Where the result of each type of order goes. */
const writers: Record<string, Writer | undefined> = {
  [config.ORDERTYPECODE_INSTALL]: {
    save: 'InstallOrder/RecordOrder',
    submit: 'InstallOrder/CompleteOrder',
    fee: 'InstallOrder/AddFeeInfo',
  },
  [config.ORDERTYPECODE_OVERHAUL]: {
    save: 'OverhaulOrder/SaveRecordByChange',
    submit: 'OverhaulOrder/SubmitOverhaul',
    fee: 'OverhaulOrder/AddFeeInfo',
  },
  [config.ORDERTYPECODE_DISMANTLE]: { save: 'DismantleOrder/RecordOrder', fee: 'DismantleOrder/AddFeeInfo' },
  [config.ORDERTYPECODE_REPLACEMENT]: {
    save: 'SwitchOrder/RecordOrder',
    submit: 'SwitchOrder/CompleteOrder',
    fee: 'SwitchOrder/AddFeeInfo',
    feeBySections: true,
  },
  [config.ORDERTYPECODE_FILM]: { save: 'order/RecordOrder' },
  [config.ORDERTYPECODE_DETECT]: { save: 'CheckCarOrder/SaveCheckOrder' },
  [config.ORDERTYPECODE_MULTIPLE]: { ...partners, save: 'MultipleOrder/RecordMultipleOrder' },
}
const writerOf = ({ workOrderInfo }: OrderRecord) => writers[workOrderInfo.orderType] ?? partners

interface RecordOptions {
  /** Hands the result in. */
  submits: boolean
  /** Overwrites what was changed elsewhere. */
  skipCheck: boolean
}

/** Saves the result of an order. Most answer with the stored order, or with nothing but that it was `edited`. */
export function recordResult(order: OrderRecord, { submits, skipCheck }: RecordOptions) {
  const { save, submit } = writerOf(order)
  // A stored record may still carry the flags of an earlier request.
  return $api.post<Partial<OrderRecord> | null>(submits && submit ? submit : save, {
    ...order,
    ifSubmit: submit ? undefined : submits,
    skipCheck: skipCheck || undefined,
    edited: undefined,
  })
}

/** Fixes what the customer has to pay. */
export function addFeeInfo(order: OrderRecord) {
  const { workOrderInfo, workServiceInfo, workGoodsInfo } = order
  const { fee = '', feeBySections } = writerOf(order)
  return $api.post<{ payStatus?: number | null; payType?: number | null } | null>(
    fee,
    feeBySections ? { workOrderInfo, workServiceInfo, workGoodsInfo } : order,
  )
}

/** The first token by which the servers tell a repeated submit; later ones come with their replies. */
export const getSubmitToken = (workOrderId: string) =>
  $api.get<{ data?: string | null } | null>('Common/TimeStamp', { workOrderId })

/** Tells where the work was done. */
export const savePosition = (
  { serviceCode, serviceName }: ServiceInfo,
  { id, appCode }: WorkOrderInfo,
  { lat, lng }: { lat: number; lng: number },
) =>
  $api.post<unknown>('Common/SaveServicePersonLocation', {
    serviceCode,
    serviceName,
    appCode,
    workOrderId: id,
    lat,
    lng,
  })

/** Colours of number plates, as one client's orders keep them. */
export const getPlateColours = async () =>
  (await $api.get<{ code: string; name: string }[] | null>('Order/PlateColors')) ?? []

/** (The servers' spelling.) */
export const isAutoSaveOn = async () => (await $api.get<unknown>('InstallOrder/GetAutosaveSatatus')) === true

/** Tells a client that its order is being worked on; nobody waits for it. */
export const signalArrival = ({ appCode, customerId }: WorkOrderInfo) =>
  void $api.get('Common/Arrive', { appCode, customerId }).catch(() => undefined)

/** Whether the fitter has to stay until his result has been reviewed. */
export const awaitsReview = async (order: WorkOrderInfo) =>
  (await $api.post<number | null>('Order/CheckByRecorded', order)) !== 0
