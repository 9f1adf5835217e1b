import { reactive, shallowRef } from 'vue'
import { until } from '@vueuse/core'
import {
  saveResult,
  submitResult,
  type OrderRow,
  type ResultRequest,
  type ServiceSubject,
  type SubjectResult,
} from '@/api/general/orders'
import type { ResourceItem } from '@/api/resource'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { useAttachmentRule, type AttachmentSlot } from '@/order/attachments/useAttachmentRule'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { toast } from '@/shell/notice'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { useUnsent } from '@/shell/back/useUnsent'
import { readGeneralOrder } from '../order'

/** One subject of the order as it is filled in, with what its own rule wants to be attached. */
export interface SubjectForm {
  subject: ServiceSubject
  attachments: AttachmentSlot
}

const asSent = ({ subject, attachments: { rule } }: SubjectForm): SubjectResult => ({
  ...subject,
  ruleName: rule?.ruleName ?? null,
  attachmentConfig: rule?.items.length ? { remark: rule.remark, actionLists: rule.items } : null,
})

/** What was done for an order, subject by subject. */
export function useResult(row: OrderRow, form: PublishedForm) {
  const orderId = () => row.id
  const subjects = shallowRef<SubjectForm[]>()
  const attachments = useAttachmentRule({
    ruleType: 'RTC202203080001',
    sourceType: 30,
    parameter: result,
    orderId,
  })
  const slots = () => [...(subjects.value ?? []).map((one) => one.attachments), attachments]

  function result(): ResultRequest {
    return {
      workOrderId: row.id,
      orderType: row.ordertype,
      appCode: row.appcode,
      serviceSubject: (subjects.value ?? []).map(asSent),
      resourcesList: slots().flatMap((slot) => slot.collect().files),
      ruleTypeCode: attachments.rule?.ruleTypeCode ?? null,
    }
  }

  function formFor({ id, subjectName, serviceResult, remark }: ServiceSubject): SubjectForm {
    const subject = reactive({ id, subjectName, serviceResult: serviceResult ?? 1, remark: remark ?? '' })
    return {
      subject,
      attachments: useAttachmentRule({
        ruleType: 'RTC202203080002',
        sourceType: 29,
        goodsDetailId: () => id,
        parameter: () => ({ ...subject, ...result() }),
        orderId,
      }),
    }
  }

  async function askFor({ attachments }: SubjectForm, stored: ResourceItem[]) {
    if (!(await attachments.load(stored))) toast('获取附件信息失败')
  }

  /** Another result has another rule; the files of the former one don't belong to it. */
  function changeResult(changed: SubjectForm) {
    changed.attachments.rule = undefined
    void askFor(changed, [])
  }

  /** What the user has entered, and what of it the servers have. */
  const entries = () => [
    ...(subjects.value ?? []).map(({ subject }) => JSON.stringify(subject)),
    ...slots().flatMap((slot) => slot.collect().files.map(({ url }) => url)),
  ]
  const kept = shallowRef(entries())
  useUnsent(() => entries().some((entry) => !kept.value.includes(entry)))

  const { loading, failed, reload } = useScreen({
    async load() {
      const order = await readGeneralOrder(row.id, '获取工单基础信息失败，')
      if (!order) return
      const stored = order.resourcesList ?? []
      subjects.value = (order.serviceSubject ?? []).map(formFor)
      kept.value = [...entries(), ...stored.map(({ url }) => url)]
      for (const one of subjects.value) void askFor(one, stored)
      void attachments.load(stored)
    },
  })

  /** Holds a quick tap until it is known what the order has and needs. */
  const known: Check = {
    async fails() {
      await until(() => !loading.value).toBe(true)
      if (!subjects.value) return true
      await until(() => slots().every(({ answered, failed }) => answered || failed)).toBe(true)
    },
    text: '获取工单基础信息失败',
  }
  const shortage = () =>
    slots()
      .map((slot) => slot.collect().wrong)
      .find(Boolean) ?? ''

  const save = useAction({
    checks: () => firstFailure([known, form.saveCheck]),
    async send() {
      const saved = entries()
      await saveResult({ ...result(), dynamicFormData: form.pack() })
      kept.value = saved
    },
    done: '保存成功',
  })
  const submit = useAction({
    checks: () => firstFailure([known, { fails: shortage, text: shortage }, form.submitCheck]),
    send: () => submitResult({ ...result(), dynamicFormData: form.pack() }),
    done: '提交成功',
    then: closePopup(true),
  })

  return { subjects, attachments, loading, failed, reload, changeResult, save, submit }
}
