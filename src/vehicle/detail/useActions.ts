import { reactive, ref } from 'vue'
import { useRouter, type RouteLocationRaw } from 'vue-router'
import { checkCommercialVehicle, findTollTagOrder, withdrawResult } from '@/api/vehicle/actions'
import { getVehicleOrder } from '@/api/vehicle/orders'
import { WorkStatus } from '@/api/workStatus'
import { createDecisions } from '@/order/workflow/decisions'
import { readStep, staleOrder, type Step } from '@/order/workflow/step'
import { firstMessage, isUnanswered } from '@/shell/http/failure'
import { alertDialog, confirmDialog, toast } from '@/shell/notice'
import { orderRoute, type RouteName } from '@/shell/router/screenRow'
import { closePage } from '@/shell/screen/exits'
import { stopped, stopWith, useAction, useStopIfLeft } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { session } from '@/shell/session'
import { trailerWarning } from '../order'
import type { ActionName, Situation } from './buttons'

const orderType = config.ORDERTYPECODE_VEHICLEBUSINESS

/** One step of what a button does. By throwing `stopped` it ends the chain without a further notice. */
type Link = () => Promise<void> | void

/** What the buttons of an errand do. */
export function useActions(id: string, situation: () => Situation) {
  const router = useRouter()
  const stopIfLeft = useStopIfLeft()
  const leave = useLeave()
  const question = reactive({
    about: undefined as 'withdraw' | 'cancel' | undefined,
    shows: false,
    reason: '',
  })
  let step: Step | undefined

  const refuse = (text: string) => {
    toast(text)
    throw stopped
  }
  const go = async (to: RouteLocationRaw) => void (await router.push(to))
  const open = (name: RouteName, query?: { type: number }) => () => go(orderRoute(name, id, query))
  const ask = (about: typeof question.about) => () => {
    question.about = about
    question.shows = true
  }

  async function permission() {
    step = await readStep(id, orderType)
    if (!step) throw stopped
    if (!step.isAllowUserAuit) refuse('权限校验, 无权操作')
  }

  /** Nobody is chosen yet, so a refusal is ignored: the dispatch screen asks again for the chosen person. */
  const vehicleForAnybody = async () => void (await checkCommercialVehicle(id, '').catch(() => undefined))

  async function vehicleForMe() {
    try {
      await checkCommercialVehicle(id, session.get('userId') ?? '')
    } catch (failure) {
      if (isUnanswered(failure) || !firstMessage(failure)) throw failure
      stopIfLeft()
      await alertDialog({ message: firstMessage(failure) })
      leave(closePage())
      throw stopped
    }
  }

  async function trailer() {
    if (situation().hasTrailer && !(await confirmDialog({ message: trailerWarning() }))) throw stopped
  }

  async function openTollTag() {
    const tollTagId = await findTollTagOrder(id).catch(stopWith('获取ETC工单id失败,'))
    stopIfLeft()
    if (tollTagId) await go(orderRoute('etcOrderSubmit', tollTagId))
  }

  const paid = () => (situation().paid ? undefined : refuse('请先进行客户收款'))
  const tollTagDone = () =>
    situation().awaitsTollTag ? refuse('请先提交ETC结果，再提交车务代办结果') : undefined
  const signed = () => (situation().signed ? undefined : refuse('请先进行签约'))

  const chains: Record<ActionName, Link[]> = {
    collect: [permission, open('customerCharge')],
    receive: [permission, open('receiveCredential')],
    sign: [permission, open('orderSign')],
    dispatch: [permission, vehicleForAnybody, open('orderDistributeVB')],
    accept: [permission, vehicleForMe, open('orderAcceptVB')],
    reserve: [permission, open('orderReservation')],
    withdraw: [ask('withdraw')],
    return: [() => go({ name: 'dataReturn', query: { id } })],
    modify: [open('modifyInfo')],
    submitTollTag: [openTollTag],
    submit: [permission, paid, signed, tollTagDone, open('orderSubmitVB')],
    revise: [permission, paid, signed, open('orderSubmitVB', { type: 2 })],
    assign: [trailer, () => (situation().from === 'area' ? undefined : permission()), open('orderAssign')],
    cancel: [permission, ask('cancel')],
  }

  const running = ref<ActionName>()
  const { run } = useAction({
    async send(name: ActionName) {
      running.value = name
      try {
        for (const link of chains[name]) {
          stopIfLeft()
          await link()
        }
      } finally {
        running.value = undefined
      }
    },
  })

  const decisions = createDecisions()
  const statusNow = async () => (await getVehicleOrder(id))?.orderInfo?.workStatus
  const answer = useAction({
    async send() {
      if (question.about === 'withdraw') {
        const hasMoved = async () => (await statusNow()) !== WorkStatus.inFinalReview
        return decisions.withdraw(id, orderType, question.reason, hasMoved, withdrawResult)
      }
      // A colleague has handed in the result meanwhile: the cancellation would fail it in its inspection.
      if ((await statusNow().catch(() => undefined)) === WorkStatus.inFinalReview) return staleOrder
      return decisions.decide('cancelAcceptance', () => step!, { remark: question.reason })
    },
    done: (notice) => toast(notice),
    then: closePage(),
  })

  return { run, running, question, answer: answer.run }
}
