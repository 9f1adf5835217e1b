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

/** The form of one service subject, with the files that the subject's own rule requires. */
interface SubjectForm {
  subject: ServiceSubject
  attachments: AttachmentSlot
  /** The files of the result that isn't chosen, once the user has changed it. They are there if he changes it back. */
  otherFiles?: ResourceItem[]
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

/** The result form of an order, with a part for each service subject. */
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

  /** The record on which the rules depend: the result, without the list of its files. */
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

  async function answered(lookup: Promise<boolean>) {
    if (!(await lookup)) toast('获取附件信息失败')
  }

  /** Another result has another rule, and files of its own. */
  function changeResult(subject: SubjectForm) {
    const { otherFiles = [], attachments } = subject
    subject.otherFiles = attachments.files
    void answered(attachments.exchange(otherFiles))
  }

  async function load(): Promise<Loaded | undefined> {
    const order = await getGeneralOrder(row.id)
    if (!order) return undefined
    return { subjects: (order.serviceSubject ?? []).map(formFor), stored: order.resourcesList ?? [] }
  }

  /** Looks the rules up one after the other, because each request contains the rules that were found before. */
  async function askForRules({ subjects, stored }: Loaded) {
    for (const { otherFiles, attachments } of subjects)
      await (otherFiles ? attachments.settled() : answered(attachments.load(stored)))
    await attachments.load(stored)
  }

  /** Makes an early tap wait until the order and its attachment rules have loaded. */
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
