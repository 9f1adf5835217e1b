import { computed, ref, shallowRef } from 'vue'
import type { Enclosures } from '@/api/charging/creation'
import type { OrderRow } from '@/api/orderRow'
import { getAllSubjects, type Subject } from '@/api/subjects'
import { usePublishedForm } from '@/components/publishedForm/usePublishedForm'
import { failureToast } from '@/shell/http'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import { useAction } from '@/shell/screen/useAction'
import { Operation, stages } from '../codes'
import { stageFileChecks, useStageFiles } from '../useStageFiles'

export const typeOf = (row?: OrderRow) => row?.typeCode || row?.ordertype

interface Creation<Order> {
  order: Order
  orderType?: string
  /** The order id in the files: empty or left out, since the order has none yet. */
  fileOwner?: ''
  save: (order: Order) => Promise<unknown>
  /** For a kind of order that gets all subjects of its type. If they could not be read, a save or submit asks again. */
  takeSubjects?: (all: Subject[]) => void
}

/** What both kinds of new order share: the type's subjects, a published form, files, and a save that ends the page. */
export function useNewOrder<Order extends Enclosures>({
  order,
  orderType,
  fileOwner,
  save,
  takeSubjects,
}: Creation<Order>) {
  /** Undefined while they are loading, null after a failure. */
  const subjects = shallowRef<Subject[] | null>()
  const form = usePublishedForm({ nullUnset: true })
  const attachments = useStageFiles(stages.creation, {
    parameter: () => order,
    orderId: () => fileOwner,
    onRule: (code) => (order.ruleTypeCode = code),
  })
  /** The order exists by now: a user who comes back to this screen must not create it again. */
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

  /** Resolves when the subjects are known, or could not be read. */
  async function open() {
    void loadForm()
    await loadSubjects()
    void attachments.load()
  }

  const subjectsCheck = lookupCheck({
    hasFailed: async () => !!takeSubjects && !subjects.value,
    async retry() {
      await loadSubjects()
      if (subjects.value) void attachments.load()
    },
  })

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
    enclosureChecks: [...stageFileChecks(() => [attachments]), form.submitCheck],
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
