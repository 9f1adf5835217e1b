import { reactive } from 'vue'
import { addFirstContact, type FirstContact, type FollowUpRecord } from '@/api/charging/firstContact'
import { getChargerOrder } from '@/api/charging/orders'
import { useDictionary } from '@/components/fields/useDictionary'
import { usePublishedForm } from '@/components/publishedForm/usePublishedForm'
import { useFollowUp, type FollowUpProfile } from '@/order/followUp/useFollowUp'
import { statusCheck } from '@/order/staleStatus'
import { atField, firstFailure, type Check } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { stopWith, useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { Operation, stages, Status } from '../codes'
import { stageFileChecks, useStageFiles } from '../useStageFiles'
import { visitChecks } from '../visitChecks'

const profile: FollowUpProfile = {
  match: 'equals',
  step: 15,
  titles: { nextContact: '选择完整日期', installCondition: '选择完整日期' },
  placeholder: '请选择',
}
const loadFailed = '获取工单信息失败，'

export function useFirstContact(id: string, currentNodeCode: string | null) {
  const screen = useScreen({ load, loaded, failed: loadFailed })
  const record = reactive<FollowUpRecord>({ appointSource: 1, AppointStatus: 11 })
  const reasons = useDictionary('FollowupRecords9856', { failed: '' })
  const followUp = useFollowUp(profile, () => screen.data)
  const form = usePublishedForm({ nullUnset: true })
  const attachments = useStageFiles(stages.firstContact, {
    parameter: () => record,
    orderId: () => id,
    onRule: (code) => (record.ruleTypeCode = code),
  })

  async function load(): Promise<FirstContact | undefined> {
    const { workOrderInfo: head, chpWorkOrderInfo: survey } = (await getChargerOrder(id)) ?? {}
    return head ? { ...head, workOrderId: head.id ?? id, surveyMethod: survey?.surveyMethod } : undefined
  }

  function loaded({ workOrderId, appCode, requiredTime, orderType }: FirstContact): void {
    record.workOrderId = workOrderId
    record.appCode = appCode
    record.appointTime = requiredTime
    record.orderTime = requiredTime
    void attachments.load()
    void form.load({ orderType: orderType ?? undefined, operationCode: Operation.firstContact })
  }

  function takeReason(code: string) {
    const name = reasons.nameOf(code)
    record.failCode = code
    record.applyCode = code
    record.failText = name
    record.applyReason = name
    followUp.choose(code)
  }

  /** A new order gets the status for its first contact a moment after the creation, so its status is read again. */
  const hasArrived = (contact: FirstContact): Check => ({
    when: () => contact.workStatus !== Status.firstContact,
    async fails() {
      const order = await getChargerOrder(id).catch(stopWith(loadFailed))
      if (order?.workOrderInfo?.workStatus !== Status.firstContact) return true
      contact.workStatus = Status.firstContact
    },
    text: '工作流状态正在更新中，请稍后重试',
  })

  const fileChecks = stageFileChecks(() => [attachments])
  const submit = useAction({
    checks: (contact: FirstContact) =>
      firstFailure([
        hasArrived(contact),
        statusCheck(() => contact),
        ...visitChecks(contact),
        ...atField('followUp', [
          { fails: () => !record.failCode, text: '请选择跟进记录' },
          ...followUp.checks,
        ]),
        form.submitCheck,
        ...fileChecks,
      ]),
    send: (contact: FirstContact) =>
      addFirstContact({
        ...contact,
        currentNodeCode,
        appointInfo: { ...record, ...followUp.dates, resourcesList: attachments.collect().files },
        dynamicFormData: form.pack(),
      }),
    done: '首联成功',
    then: closePopup(true),
  })

  return { screen, record, reasons, takeReason, followUp, form, attachments, submit }
}
