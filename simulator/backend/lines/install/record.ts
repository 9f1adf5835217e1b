import type { GoodsRow, OrderRecord } from '../../../../src/api/install/orderRecord'
import type { Api, Call } from '../../api'
import { Refusal } from '../../refusal'
import { decide, orderOf } from '../../workflow'

/** The order's record as it stands, with its present status. */
export function readRecord({ world, person }: Call, id: unknown): OrderRecord {
  const order = orderOf(world, id)
  const record = order.record as OrderRecord
  record.workOrderInfo.workStatus = order.status
  order.seenBy = [...new Set(order.seenBy).add(person.userId)]
  return record
}

/** These endpoints overwrite somebody else's later changes without a warning. */
const careless = ['order/RecordOrder', 'MultipleOrder/RecordMultipleOrder', 'CheckCarOrder/SaveCheckOrder']

/** The sent photos of the work replace the old ones; files of other stages stay, whether the form sends them or not. */
function keepFiles(sent: OrderRecord, stored: OrderRecord): void {
  const rowsOf = ({ workGoodsInfo }: OrderRecord) =>
    workGoodsInfo?.flatMap((goods) => goods.workGoodsDetail ?? []) ?? []
  for (const owner of [sent, ...rowsOf(sent)]) {
    const before = owner === sent ? stored : rowsOf(stored).find(({ id }) => id === (owner as GoodsRow).id)
    const kept = before?.workResourceInfo?.filter(({ sourceType }) => sourceType) ?? []
    const photos = owner.workResourceInfo?.filter(({ sourceType }) => !sourceType) ?? []
    owner.workResourceInfo = [...photos.map((photo) => ({ ...photo, sourceType: 0 })), ...kept]
  }
}

/** Stores a whole record. With `asks`, somebody else's later changes are overwritten only if the request says so. */
function saveRecord(call: Call, submits: boolean, asks: boolean): OrderRecord | { edited: true } {
  const { world, person, header } = call
  const record = structuredClone(call.body) as OrderRecord
  const order = orderOf(world, record.workOrderInfo.id)
  if (order.status !== 6) throw new Refusal('工单状态已变更，请刷新后重试')
  const isOld = order.seenBy && !order.seenBy.includes(person.userId)
  if (asks && isOld && !header('SkipCheck')) return { edited: true }
  keepFiles(record, order.record as OrderRecord)
  // The servers know what has been paid, whatever the phone sends.
  order.record = { ...record, workFeeInfo: (order.record as OrderRecord).workFeeInfo }
  order.seenBy = []
  if (submits) decide(world, order, person, (outcome) => outcome.accepted, record.workServiceInfo?.remark)
  return readRecord(call, order.id)
}

const whole = { workOrderInfo: 'record' } as const

/** Registers an endpoint that saves a record. Without `submits`, the request's `ifSubmit` says whether to submit it. */
export const onSave = (on: Api, path: string, submits?: boolean) =>
  on.post(path, submits === undefined ? { ...whole, ifSubmit: 'flag' } : whole, (call) =>
    saveRecord(call, submits ?? (call.given as { ifSubmit: boolean }).ifSubmit, !careless.includes(path)),
  )

/**
 * Registers an endpoint that stores the sent parts of an order and works out what the customer has to pay on site. From
 * then on the ordered goods can't be changed.
 */
export const onFee = (on: Api, path: string) =>
  on.post(path, whole, ({ world, given, body }) => {
    const order = orderOf(world, given.workOrderInfo.id)
    const stored = order.record as OrderRecord
    const fee = stored.workFeeInfo
    if (!fee) throw new Refusal('该工单没有费用信息')
    const record = structuredClone({ ...stored, ...(body as OrderRecord) })
    keepFiles(record, stored)
    order.record = { ...record, workFeeInfo: fee }
    if (fee.payStatus === 0) fee.payStatus = 5
    fee.price ||= fee.payAblePrice
    return { payStatus: fee.payStatus, payType: fee.payType }
  })
