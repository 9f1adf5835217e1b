import { reactive, watch } from 'vue'
import { Provider } from '@/api/providers'
import type { ResourceItem } from '@/api/resource'
import { addAppointment, addAppointments, FeedbackKind } from '@/api/vehicle/feedback'
import { Stage } from '@/api/vehicle/orders'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'
import { confirmClosing } from '@/order/feedback/confirmClosing'
import { allMessages, failureToast, firstMessage } from '@/shell/http/failure'
import { firstFailure } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { useAction } from '@/shell/screen/useAction'
import { noRule } from '../result/vouchers'
import { appointmentsOf, checksOf, dayAskedBy, emptyReport, reasonText } from './report'
import type { Target } from './target'

/** The feedback that orders can't be done as agreed: they are rescheduled, have to wait, or are to be closed. */
export function useReport(target: Target, kind?: number) {
  const { isBatch, orders, record } = target
  const report = reactive({ ...emptyReport(target), kind })

  const attachments = useAttachmentRule({
    ruleType: 'RTC202208256448',
    sourceType: Stage.feedback,
    parameter: () => ({ ...record, orderInfo: report.visit, appointStatus: report.kind }),
    orderId: () => orders[0].id,
    provider: Provider.general,
  })
  void attachments.load()
  /** Each kind of feedback has photos of its own: those of a former kind are there again with it. */
  const otherPhotos = new Map<number, ResourceItem[]>()

  function choose(kind: number) {
    const { files } = attachments
    if (report.kind) otherPhotos.set(report.kind, files)
    // What was photographed before any kind was chosen belongs to the first.
    const photos = report.kind ? (otherPhotos.get(kind) ?? []) : files
    report.kind = kind
    report.reason = undefined
    report.detail = undefined
    report.remark = ''
    void attachments.exchange(photos)
  }

  watch(
    () => reasonText(report),
    (text) => text && (report.askedDay = dayAskedBy(text)),
  )

  const [ruleIsKnown, enoughFiles] = attachmentChecks(() => [attachments], { blocks: noRule })

  const submit = useAction({
    checks: () =>
      firstFailure([
        ...checksOf(report, target),
        ruleIsKnown,
        { ...enoughFiles, text: '请上传异常反馈附件' },
      ]),
    confirm: () => report.kind !== FeedbackKind.closing || confirmClosing(),
    async send() {
      const attached = { ruleTypeCode: attachments.rule?.ruleTypeCode ?? null, ...attachments.collect() }
      const appointments = appointmentsOf(report, target, attached)
      await (isBatch ? addAppointments(appointments) : addAppointment(appointments[0]))
      for (const { id } of orders) dropScreen('vehicleOrderDetail', id)
    },
    done: isBatch ? '批量异常反馈提交成功' : '异常反馈提交成功',
    failed: failureToast('提交失败,', '', isBatch ? allMessages : firstMessage),
    then: closePage(),
  })

  return { report, attachments, choose, submit }
}
