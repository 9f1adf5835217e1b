import { computed, reactive, ref } from 'vue'
import { getChargerOrder, type ChargerOrder } from '@/api/charging/orders'
import type { OrderRow } from '@/api/orderRow'
import { usePublishedForm } from '@/components/publishedForm/usePublishedForm'
import { lacksAnswer, type AttachmentSlot } from '@/order/attachments/useAttachmentRule'
import { statusCheck, useStaleStatus } from '@/order/staleStatus'
import { plainFailureToast } from '@/shell/http'
import { confirmDialog } from '@/shell/notice'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import type { Stage } from '../codes'
import { addressCodes, operationType, type ResultAction, type ResultKind } from '../order'
import { useStageFiles } from '../useStageFiles'
import { resultTexts } from './resultTexts'

export interface ResultProps {
  row: OrderRow
  /** For an inspector, who passes or fails a result that has been submitted. */
  isQuality?: boolean
}

/** What each kind of result does in its own way. */
interface Middle {
  /** Called when the order has come: adds the parts that the form fills, and requests everything else. */
  loaded(): void
  /** The checks before a submit, a pass or a fail. */
  checks(action: ResultAction): Check[]
  send(action: ResultAction): Promise<unknown>
}

const passQuestion = { title: '质检通过', message: '确定质检通过？', confirm: '确定' }

/** The result of a survey, an installation or a repair: its order, published form, files and four actions. */
export function useResultForm(kind: ResultKind, { row, isQuality }: ResultProps, middle: Middle) {
  /** Empty until the screen has loaded; then edited in place. */
  const order = reactive<ChargerOrder>({})
  const form = usePublishedForm({ nullUnset: true })
  const stages: { slot: AttachmentSlot; hasPlace: () => unknown }[] = []
  const { outdated, compare } = useStaleStatus(row, { strict: true })
  const status = () => order.workOrderInfo?.workStatus
  const orderId = () => order.workOrderInfo?.id ?? row.id

  const screen = useScreen({
    load: () => getChargerOrder(row.id),
    loaded(found) {
      Object.assign(order, found)
      order.currentNodeCode = row.currentnodecode ?? null
      order.addressfullName = addressCodes(order.workOrderInfo ?? {})
      compare(status())
      middle.loaded()
    },
    failed: plainFailureToast('获取工单详情失败'),
  })

  /** An order has one `ruleTypeCode`: where several stages have rules, the last answer sets it. */
  function onRule(code: string | null) {
    order.ruleTypeCode = code
    if (!code) order.workResourceInfo = []
  }

  /** The files of a stage. The buttons wait for its rule; after a failure only if the form has a place for files. */
  function useFiles(stage: Stage, { parameter = (): object => order, hasPlace = (): unknown => true } = {}) {
    const slot = useStageFiles(stage, { parameter, orderId, onRule })
    stages.push({ slot, hasPlace })
    return slot
  }

  // Once a rule is known, asking again after a change of the order doesn't disable the buttons.
  const isSettled = ({ slot, hasPlace }: (typeof stages)[number]) =>
    slot.rule !== undefined || (lacksAnswer(slot) && !hasPlace())
  /** The stages whose rule could not be read: the buttons wait until another try succeeds. */
  const unknownFiles = () => stages.filter((stage) => lacksAnswer(stage.slot) && !isSettled(stage))
  const failedFiles = () => unknownFiles().filter(({ slot }) => slot.state === 'failed')

  function post(action: ResultAction) {
    order.operationType = operationType(kind, status(), action)
    return middle.send(action)
  }

  const asksReason = ref(false)

  function useStep(action: ResultAction, confirm?: () => Promise<boolean>) {
    const entries = () => (action === 'save' ? [form.saveCheck] : middle.checks(action))
    return useAction({
      checks: () =>
        firstFailure([statusCheck(() => ({ workOrderId: orderId(), workStatus: status() })), ...entries()]),
      confirm,
      async send() {
        await post(action)
        asksReason.value = false
      },
      ...resultTexts[kind][action],
      then: action === 'save' ? undefined : closePopup(true),
    })
  }

  return {
    kind,
    isQuality,
    order,
    screen,
    form,
    useFiles,
    post,
    outdated,
    ready: computed(() => !outdated.value && stages.every(isSettled)),
    lacksRules: computed(() => unknownFiles().length > 0),
    asksRules: computed(() => !failedFiles().length),
    askRules: () => failedFiles().forEach(({ slot }) => void slot.retry()),
    asksReason,
    save: useStep('save'),
    submit: useStep('submit'),
    pass: useStep('pass', () => confirmDialog(passQuestion)),
    fail: useStep('fail'),
  }
}

export type ResultForm = ReturnType<typeof useResultForm>
