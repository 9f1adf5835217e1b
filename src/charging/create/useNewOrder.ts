import { computed, ref, shallowRef } from 'vue'
import type { Enclosures } from '@/api/charging/creation'
import type { OrderRow } from '@/api/orderRow'
import { getAllSubjects, type Subject } from '@/api/subjects'
import { usePublishedForm } from '@/components/publishedForm/usePublishedForm'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { failureToast } from '@/shell/http'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { stopped, useAction } from '@/shell/screen/useAction'
import { Operation, stages } from '../codes'
import { useStageFiles } from '../useStageFiles'

export const typeOf = (row?: OrderRow) => row?.typeCode || row?.ordertype

interface Creation<Order> {
  order: Order
  orderType?: string
  /** What the files name as their order, which has no id yet. */
  fileOwner?: ''
  save: (order: Order) => Promise<unknown>
  /** For an order that has all subjects of its type: it isn't sent before they are known. */
  takeSubjects?: (all: Subject[]) => void
}

/** What both kinds of new order have: the type's subjects, a published form, files, and a draft that ends the page. */
export function useNewOrder<Order extends Enclosures>({
  order,
  orderType,
  fileOwner,
  save,
  takeSubjects,
}: Creation<Order>) {
  /** Nothing while they are on their way, null after a failure. */
  const subjects = shallowRef<Subject[] | null>()
  const form = usePublishedForm({ nullUnset: true })
  const attachments = useStageFiles(stages.creation, {
    parameter: () => order,
    orderId: () => fileOwner,
    onRule: (code) => (order.ruleTypeCode = code),
  })
  /** The page is kept alive: whoever comes back to it must not create the order again. */
  const created = ref(false)

  const loadForm = (subjectCode?: string) =>
    form.load({ orderType, operationCode: Operation.creation, subjectCode })

  async function loadSubjects() {
    subjects.value = undefined
    subjects.value = (await getAllSubjects(orderType).catch(failureToast('获取服务科目失败，'))) ?? null
    if (subjects.value) takeSubjects?.(subjects.value)
  }

  function offerSubjects() {
    if (subjects.value === null) void loadSubjects()
    return true
  }

  /** Ends when the subjects are known, or have failed. */
  async function open() {
    void loadForm()
    await loadSubjects()
    void attachments.load()
  }

  /** Without its subjects an order could be stored, but never handed in. */
  const subjectsCheck: Check = {
    when: () => !!takeSubjects && !subjects.value,
    async fails() {
      await loadSubjects()
      if (!subjects.value) throw stopped
      void attachments.load()
    },
    text: '',
  }

  const packed = (): Order => ({
    ...order,
    workResourceInfo: attachments.collect().files,
    dynamicFormData: form.pack() ?? {},
  })

  return {
    subjects,
    offerSubjects,
    subjectsCheck,
    form,
    attachments,
    created,
    ready: computed(() => attachments.state === 'known' && !created.value),
    enclosureChecks: [...attachmentChecks(() => [attachments]), form.submitCheck],
    loadForm,
    open,
    packed,
    save: useAction({
      checks: () => firstFailure([subjectsCheck, form.saveCheck]),
      send: () => save(packed()).then(() => (created.value = true)),
      done: '保存工单成功',
      then: closePopup(true),
    }),
  }
}
