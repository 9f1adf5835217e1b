import { markRaw, reactive } from 'vue'
import { Stage, type StaffCheck, type VehicleOrderInfo } from '@/api/vehicle/orders'
import { postCorrection } from '@/api/vehicle/result'
import type { Check } from '@/shell/screen/checks'
import { ofStage } from '../order'
import { noRule, useVouchers } from '../result/vouchers'

const mostReceipts = 20
const corrected: unknown[] = [Stage.receipt, Stage.service, Stage.chargeback]

/** The form that corrects an order's vouchers. Without `findings` of the quality check it can only be saved. */
export function openForm(id: string, order: VehicleOrderInfo, findings?: StaffCheck | null) {
  const check = reactive(findings ?? {})
  const receiptFailed = check.receiptAuditState === 0
  const resultFailed = check.resultAuditState === 0

  const photos = reactive({
    receipt: ofStage(order.resourceInfo, Stage.receipt),
    chargeback: ofStage(order.resourceInfo, Stage.chargeback),
  })
  const needsChargeback = photos.chargeback.length > 0
  const others = order.resourceInfo?.filter(({ sourceType }) => !corrected.includes(sourceType)) ?? []
  const vouchers = useVouchers(id, order)
  if (resultFailed) void vouchers.attachments.load(order.resourceInfo)

  // Only fields that are shown are checked: the user couldn't correct the others.
  const whenShown = () => receiptFailed
  const checks: Check[] = [
    { when: whenShown, fails: () => !photos.receipt.length, text: '请上传收件凭证' },
    { when: whenShown, fails: () => photos.receipt.length > mostReceipts, text: '收件凭证最多上传20张' },
    { fails: () => !findings, text: noRule },
    ...(resultFailed ? vouchers.checks : []),
    { fails: () => needsChargeback && !photos.chargeback.length, text: '请上传退单凭证' },
  ]

  function post(examineType: number) {
    const service = resultFailed ? vouchers.files() : ofStage(order.resourceInfo, Stage.service)
    const resourceInfo = [...photos.receipt, ...service, ...photos.chargeback, ...others]
    return postCorrection({ examineType, workOrderId: id, resourceInfo, modifyRemark: check.auditEditRemark })
  }

  return markRaw({
    order,
    check,
    receiptFailed,
    resultFailed,
    photos,
    needsChargeback,
    vouchers,
    checks,
    post,
  })
}
