import { reactive, watch } from 'vue'
import { addOrder, saveOrder, type NewOrder, type OrderDraft } from '@/api/general/creation'
import { FileStage, getGeneralOrder, type GeneralOrder } from '@/api/general/orders'
import type { Institution } from '@/api/institutions'
import type { OrderRow } from '@/api/orderRow'
import { getAllSubjects } from '@/api/subjects'
import { usePublishedForm } from '@/components/publishedForm/usePublishedForm'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { onlyInstitution } from '../serving'
import { draftChecks, draftOf } from './draft'

/** A new general order, or the saved one with this id. */
export function useOrderDraft(row: OrderRow, savedId?: string) {
  const orderType = row.typeCode ?? row.ordertype
  const draft = reactive<OrderDraft>({ ...draftOf(), orderType })

  const subjects = useScreen({ load: () => getAllSubjects(orderType), failed: '获取服务科目失败，' })
  const form = usePublishedForm()
  void form.load({ orderType, operationCode: '1000_0001' })

  const attachments = useAttachmentRule({
    ruleType: 'RTC202209204082',
    sourceType: FileStage.creation,
    parameter: () => draft,
    orderId: () => draft.id ?? '',
    delay: 1000,
  })
  watch(draft, () => void attachments.load())

  const hasInstitution = () => !!draft.institutionCode && !!draft.institutionName
  const chooseInstitution = ({ code, name, teamCode }: Institution) => {
    draft.institutionCode = code
    draft.institutionName = name
    draft.teamCode = teamCode
  }

  async function begin(saved: Partial<GeneralOrder>) {
    Object.assign(draft, draftOf(saved))
    void attachments.load(saved.resourcesList)
    const only = !hasInstitution() && (await onlyInstitution())
    if (only && !hasInstitution()) chooseInstitution(only)
  }

  const screenState = useScreenState()
  const screen = useScreen<Partial<GeneralOrder>>({
    load: () => (savedId ? getGeneralOrder(savedId) : {}),
    // "保存" and "提交" wait for the institution, which is sent with the order.
    loaded: (saved) => addPendingTask(screenState, begin(saved)),
    failed: '获取工单信息失败，',
  })

  const request = (): NewOrder => ({
    ...draft,
    distributeType: draft.operatingInfo?.operCode ? 1 : 0,
    resourcesList: attachments.collect().files,
    // Until its rule is known, a saved order keeps its files under the former one.
    ruleTypeCode: (attachments.rule === undefined ? screen.data : attachments.rule)?.ruleTypeCode ?? null,
    dynamicFormData: form.pack(),
  })

  const save = useAction({
    checks: () => firstFailure([form.saveCheck]),
    send: () => saveOrder(request()),
    done: '保存工单成功',
    then: closePopup(true),
  })
  const fileChecks = attachmentChecks(() => [attachments])
  const submit = useAction({
    checks: () => firstFailure([...draftChecks(draft), ...fileChecks, form.submitCheck]),
    send: () => addOrder(request()),
    done: '创建工单成功',
    then: closePopup(true),
  })

  return { screen, draft, subjects, form, attachments, hasInstitution, chooseInstitution, save, submit }
}
