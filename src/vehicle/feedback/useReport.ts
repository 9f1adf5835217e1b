import { reactive, watch } from 'vue'
import { Provider } from '@/api/providers'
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

  function choose(kind: number) {
    report.kind = kind
    report.reason = undefined
    report.detail = undefined
    report.remark = ''
    void attachments.load()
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
