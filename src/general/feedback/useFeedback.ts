import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { DictionaryEntry } from '@/api/dictionary'
import {
  addGeneralFeedback,
  feedbackRequest,
  getFeedbackTypes,
  type FeedbackType,
} from '@/api/general/feedback'
import { FileStage, getGeneralOrder, type GeneralOrder } from '@/api/general/orders'
import { cancelOrder } from '@/api/general/stepBack'
import type { OrderRow } from '@/api/orderRow'
import { Provider } from '@/api/providers'
import { attachmentChecks } from '@/order/attachments/attachmentChecks'
import { useAttachmentRule } from '@/order/attachments/useAttachmentRule'
import { useFollowUp } from '@/order/followUp/useFollowUp'
import { pileInstallation } from '@/order/orderTypes'
import { failureToast } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePopup, type Exit } from '@/shell/screen/exits'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { session } from '@/shell/session'
import { Kind } from './kinds'
import { needsNewDispatch, rescheduleChecks, visitOf } from './reschedule'
import { useReasons } from './useReasons'

const titles = { nextContact: '选择完整时间', installCondition: '选择日期' }

/** The handler asks for another date, asks to close the order, or tells how he has followed it up. */
export function useFeedback(row: OrderRow) {
  const order = shallowRef<Partial<GeneralOrder>>({})
  let hasOrder = false
  const type = shallowRef<FeedbackType>()
  const reason = shallowRef<DictionaryEntry>()
  const remark = ref('')
  const visit = reactive(visitOf({}))
  const followUp = useFollowUp({ match: 'contains', step: 30, titles }, () => ({
    orderType: row.ordertype,
    ...order.value,
  }))
  const { reasons, loadReasons } = useReasons(() => type.value?.code)
  const is = (kind: number) => type.value?.tag === kind

  /** Loads the order, and fills in its time and address where the user has entered none. */
  async function findOrder() {
    const found = await getGeneralOrder(row.id).catch(failureToast('获取工单信息失败，'))
    hasOrder = !!found
    order.value = found ?? {}
    const { address, appointTime, ...place } = visitOf(order.value)
    visit.appointTime ||= appointTime
    // The user has already chosen a district: the order's address would not fit it.
    if (visit.proCode) return
    Object.assign(visit, place)
    visit.address ||= address
  }

  /** Loads the feedback types. The form also opens when the order itself can't be loaded. */
  async function load() {
    const [types] = await Promise.all([getFeedbackTypes(row.ordertype), findOrder()])
    return types
  }
  const screen = useScreen({ load, loaded: () => void attachments.load(), failed: '获取反馈类型失败，' })

  function chooseReason(chosen?: DictionaryEntry) {
    reason.value = chosen
    followUp.choose(is(Kind.followUp) ? chosen?.code : undefined)
  }

  function chooseType(chosen: FeedbackType) {
    type.value = chosen
    Object.assign(visit, visitOf(order.value))
    remark.value = ''
    chooseReason()
    loadReasons()
  }

  /** Whether the list of reasons may open. Loads the reasons again if there are none. */
  function mayOpenReasons() {
    if (reasons.value !== undefined && !reasons.value?.length) loadReasons()
    return !!type.value
  }

  /** The visit time that is sent: it depends on the type of the feedback. */
  function appointTime() {
    if (is(Kind.reschedule)) return visit.appointTime
    if (is(Kind.followUp)) return followUp.dates.appointTime
    if (is(Kind.closing) && session.get('serviceProviderCode') === Provider.charging) return null
    return order.value.requiredTime
  }

  const request = computed(() =>
    feedbackRequest(row, order.value, {
      ...visit,
      ...followUp.dates,
      appointTime: appointTime(),
      tag: type.value?.tag,
      reason: reason.value,
      remark: remark.value,
    }),
  )

  const attachments = useAttachmentRule({
    ruleType: 'RTC202208256448',
    sourceType: FileStage.feedback,
    parameter: () => request.value,
    orderId: () => row.id,
    delay: 1000,
  })
  watch(request, () => void attachments.load())

  async function send(): Promise<Exit> {
    const { OrderType: orderType, AppCode: appCode } = request.value
    const movesAway = is(Kind.reschedule) && needsNewDispatch(order.value, visit)
    const ruleTypeCode = attachments.rule?.ruleTypeCode ?? null
    await addGeneralFeedback({ ...request.value, ruleTypeCode, resourcesList: attachments.collect().files })
    toast('异常反馈记录提交成功')
    if (!movesAway) return closePopup(true)
    // Awaited, since closing the pop-up would abort the request, and the user must be able to read why it was refused.
    const cancellation = { workOrderId: row.id, orderType, appCode, remark: '地址发生变更，需重新调度' }
    try {
      await cancelOrder(cancellation)
      return closePopup(true)
    } catch (failure) {
      failureToast('')(failure)
      return closePopup(true, 2000)
    }
  }

  /** Loads the order again if that has failed. Only a reschedule needs it, to compare the old address with the new. */
  const orderKnown: Check = {
    when: () => !hasOrder,
    async fails() {
      await findOrder()
      return !hasOrder && is(Kind.reschedule)
    },
    text: '获取工单信息失败',
  }

  const fileChecks = attachmentChecks(() => [attachments])
  const submit = useAction({
    checks: () =>
      firstFailure([
        { fails: () => !type.value, text: '请选择反馈类型。' },
        { fails: () => !reason.value, text: '请选择申请原因' },
        { fails: () => !remark.value && row.ordertype !== pileInstallation, text: '请填写具体描述' },
        orderKnown,
        ...(is(Kind.reschedule) ? rescheduleChecks(() => order.value, visit) : followUp.checks),
        ...fileChecks,
      ]),
    confirm: () =>
      !is(Kind.closing) || confirmDialog({ message: '您请求关闭当前工单，该工单将移交后台处理' }),
    send,
    failed: '提交失败，',
    then: (exit) => exit,
  })

  const openEnded = computed(() =>
    order.value.serviceSubject?.some(({ subjectClassId }) => subjectClassId === config.SUBJECTTYPE_GZ),
  )

  return {
    screen,
    type,
    chooseType,
    reason,
    reasons,
    mayOpenReasons,
    chooseReason,
    remark,
    visit,
    followUp,
    openEnded,
    attachments,
    submit,
  }
}
