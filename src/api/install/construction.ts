import { $api } from '@/shell/http'
import type { OrderRecord, ServiceInfo, WorkOrderInfo } from './orderRecord'

interface Writer {
  save: string
  /** Where results are handed in. Without this path they go to `save`, with `ifSubmit` set. */
  submit?: string
  fee?: string
  /** The fee request takes only the order's head, its team and its goods, not the whole record. */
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
  /** True hands the result in, false saves a draft. */
  submits: boolean
  /** Overwrites what somebody else has changed since the order was loaded. */
  skipCheck: boolean
}

/**
 * Saves a result or hands it in. The reply is the stored order for most types. With `edited` set, nothing was saved:
 * somebody else has changed the order since it was loaded.
 */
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

/** Has the servers work out what the customer has to pay. */
export function addFeeInfo(order: OrderRecord) {
  const { workOrderInfo, workServiceInfo, workGoodsInfo } = order
  const { fee = '', feeBySections } = writerOf(order)
  return $api.post<{ payStatus?: number | null; payType?: number | null } | null>(
    fee,
    feeBySections ? { workOrderInfo, workServiceInfo, workGoodsInfo } : order,
  )
}

/** The first token by which the servers recognise a repeated submit. Their replies bring the later ones. */
export const getSubmitToken = (workOrderId: string) =>
  $api.get<{ data?: string | null } | null>('Common/TimeStamp', { workOrderId })

/** Tells the servers where the work was done. */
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

/** "Satatus" is the servers' spelling. */
export const isAutoSaveOn = async () => (await $api.get<unknown>('InstallOrder/GetAutosaveSatatus')) === true

/** Tells a client that its order is being worked on. Nobody waits for the answer. */
export const signalArrival = ({ appCode, customerId }: WorkOrderInfo) =>
  void $api.get('Common/Arrive', { appCode, customerId }).catch(() => undefined)

/** Whether the fitter has to stay until his result has been reviewed. */
export const awaitsReview = async (order: WorkOrderInfo) =>
  (await $api.post<number | null>('Order/CheckByRecorded', order)) !== 0
