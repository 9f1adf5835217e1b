import { reactive } from 'vue'
import { until } from '@vueuse/core'
import {
  FileStage,
  getGeneralOrder,
  saveResult,
  submitResult,
  type ResultRequest,
  type ServiceSubject,
  type SubjectResult,
} from '@/api/general/orders'
import type { OrderRow } from '@/api/orderRow'
import type { ResourceItem } from '@/api/resource'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule, type AttachmentSlot } from '@/order/attachments/useAttachmentRule'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { toast } from '@/shell/notice'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

/** One subject of the order as it is filled in, with what its own rule wants to be attached. */
interface SubjectForm {
  subject: ServiceSubject
  attachments: AttachmentSlot
  /** The user has chosen another result. */
  changed?: boolean
}

interface Loaded {
  subjects: SubjectForm[]
  /** The files that were saved before. */
  stored: ResourceItem[]
}

function asSent({ subject, attachments: { rule, filesOf } }: SubjectForm): SubjectResult {
  const actionLists = rule?.items.map((item) => ({ ...item, resourceInfo: filesOf(item) }))
  return {
    ...subject,
    ruleName: rule?.ruleName ?? null,
    attachmentConfig: actionLists ? { remark: rule?.remark, actionLists } : null,
  }
}

/** What was done for an order, subject by subject. */
export function useResult(row: OrderRow, form: PublishedForm) {
  const orderId = () => row.id
  let lookups: Promise<void> | undefined
  const screen = useScreen({
    load,
    loaded: (loaded) => void (lookups = askForRules(loaded)),
    failed: '获取工单基础信息失败，',
  })
  const subjects = (): SubjectForm[] => screen.data?.subjects ?? []
  const attachments = useAttachmentRule({
    ruleType: 'RTC202203080001',
    sourceType: FileStage.result,
    parameter: matched,
    orderId,
  })
  const slots = () => [...subjects().map((one) => one.attachments), attachments]

  function result(): ResultRequest {
    return {
      workOrderId: row.id,
      orderType: row.ordertype,
      appCode: row.appcode,
      serviceSubject: subjects().map(asSent),
      resourcesList: slots().flatMap((slot) => slot.collect().files),
      ruleTypeCode: attachments.rule?.ruleTypeCode ?? null,
    }
  }

  /** What the rules look at: the files are listed only when the result is sent. */
  function matched(): ResultRequest {
    return { ...result(), resourcesList: [] }
  }

  function formFor({ id, subjectName, serviceResult, remark }: ServiceSubject): SubjectForm {
    const subject = reactive({ id, subjectName, serviceResult: serviceResult ?? 1, remark: remark ?? '' })
    return {
      subject,
      attachments: useAttachmentRule({
        ruleType: 'RTC202203080002',
        sourceType: FileStage.subject,
        goodsDetailId: () => id,
        parameter: () => ({ ...subject, ...matched() }),
        orderId,
      }),
    }
  }

  async function askFor({ attachments }: SubjectForm, stored: ResourceItem[]) {
    if (!(await attachments.load(stored))) toast('获取附件信息失败')
  }

  /** Another result has another rule; the files of the former one don't belong to it. */
  function changeResult(subject: SubjectForm) {
    subject.changed = true
    void askFor(subject, [])
  }

  async function load(): Promise<Loaded | undefined> {
    const order = await getGeneralOrder(row.id)
    if (!order) return undefined
    return { subjects: (order.serviceSubject ?? []).map(formFor), stored: order.resourcesList ?? [] }
  }

  /** One after the other: each lookup is told the rules that were found before it. */
  async function askForRules({ subjects, stored }: Loaded) {
    for (const one of subjects) await (one.changed ? one.attachments.settled() : askFor(one, stored))
    await attachments.load(stored)
  }

  /** Holds a quick tap until it is known what the order has and needs. */
  const known: Check = {
    async fails() {
      await until(() => !screen.loading).toBe(true)
      if (!screen.data) return true
      await lookups
      for (const slot of slots()) await slot.settled()
    },
    text: '获取工单基础信息失败',
  }

  const save = useAction({
    checks: () => firstFailure([known, form.saveCheck]),
    send: () => saveResult({ ...result(), dynamicFormData: form.pack() }),
    done: '保存成功',
  })
  const fileChecks = attachmentChecks(slots)
  const submit = useAction({
    checks: () => firstFailure([known, ...fileChecks, form.submitCheck]),
    send: () => submitResult({ ...result(), dynamicFormData: form.pack() }),
    done: '提交成功',
    then: closePopup(true),
  })

  return { screen, attachments, changeResult, save, submit }
}
