import { useRouter } from 'vue-router'
import { addOrder, isPrepaid, startReceiveByAuto, submitWorkflow } from '@/api/install/creation'
import { checkCanAccept } from '@/api/orderRow'
import { WorkStatus } from '@/api/workStatus'
import { getWorkFlowCode } from '@/order/orderTypes'
import { createChain } from '@/order/workflow/chain'
import { readStep } from '@/order/workflow/step'
import { blockingBack } from '@/shell/back/useBackKey'
import { choiceDialog, toast } from '@/shell/notice'
import type { Exit } from '@/shell/screen/exits'
import { stopped, useAction, useStopIfLeft } from '@/shell/screen/useAction'
import { checkData, isNumberTaken, numberTaken } from './checks'
import { dropInsuranceChoice, endForm } from './form'
import { creationStore, form } from './store'

interface Created {
  id: string
  /** The order is prepaid, and the user wants to pay at once. */
  isPayment: boolean
}

const brand = config.QNINFOS_BRANDNAME
/** Another order has the same VIN, so the back office checks this one before it is dispatched. */
const knownVin = `工单车架号存在重复，已转交后台。后台审核确认后才会派单（若长时间未派单成功，请联系${brand}后台核实）`

async function paysAtOnce() {
  const message = '本单为预付款工单，付款后才可调度，是否直接去付款？'
  const answer = await choiceDialog(
    { title: '提 示', message, align: 'left', confirm: '去付款', cancel: '仅提交' },
    { stays: true },
  )
  if (answer === 'close') throw stopped
  return answer === 'confirm'
}

/** Creates the order and starts its workflow, once: another try goes on where the last one broke off. */
export function useSubmission(toCreatedList: Exit) {
  const router = useRouter()
  const head = form.workOrderInfo
  const chain = createChain()
  const stopIfLeft = useStopIfLeft()
  let submitted: Created | undefined
  // A request may have succeeded although its answer was lost, so the next try first checks what is there.
  let hasPosted = false
  let hasStarted = false
  let ownNumber: string | null = null

  async function create(): Promise<Created> {
    if (hasPosted && head.appCode && (await isNumberTaken(head))) {
      toast(numberTaken)
      throw stopped
    }
    const prepaid = !!(await isPrepaid(form))
    stopIfLeft()
    const isPayment = prepaid && (await paysAtOnce())
    hasPosted = true
    const { workOrderInfo, vinCheckWarn } = await addOrder(form)
    ownNumber = head.appCode
    if (vinCheckWarn && !prepaid) toast(knownVin)
    return { id: workOrderInfo.id, isPayment }
  }

  async function startWorkflow(id: string) {
    if (hasStarted && (await readStep(id, head.orderType))) return
    hasStarted = true
    await submitWorkflow(id, getWorkFlowCode(head.orderType))
  }

  /** Opens the new order's payment once the workflow has brought it there, also if the user has gone on meanwhile. */
  async function pay(id: string) {
    toast('提交成功，正在跳转请稍等……')
    for (;;) {
      await new Promise((goOn) => setTimeout(goOn, 1000))
      if (await checkCanAccept({ workOrderId: id, workStatus: WorkStatus.awaitingPayment })) break
      toast('正在跳转，请稍等……')
    }
    dropInsuranceChoice()
    const query = { id, orderType: head.orderType, custId: head.custSettleId, isCust: head.isCustomer }
    await router.push({ name: 'orderPayment', params: { id }, query })
  }

  async function start(): Promise<Created> {
    // The form's contents are the key: another try creates a second order only if they have changed.
    const created = await chain.once(JSON.stringify(form), create)
    const { showBusinessSelection, changePersonInfo: receiver } = creationStore.businessPersonInfo
    if (showBusinessSelection && receiver.userId)
      await chain.once(`${created.id} for ${receiver.userId}`, () => startReceiveByAuto(created.id, receiver))
    await startWorkflow(created.id)
    toast('提交成功')
    return created
  }

  /** Empties the form only when the page closes: until then, blank fields would look like lost entries. */
  const toList: Exit = {
    wait: toCreatedList.wait,
    leave() {
      endForm()
      toCreatedList.leave()
    },
  }

  const submit = useAction({
    checks: () => (submitted ? undefined : blockingBack(() => checkData(form))),
    async send() {
      submitted ??= await blockingBack(start)
      if (submitted.isPayment) await pay(submitted.id)
      return submitted
    },
    then: ({ isPayment }) => (isPayment ? undefined : toList),
  })

  return {
    submit,
    isSubmit: () => !!submitted,
    /** The number is taken only by the order that an earlier try of this form has created. */
    isOwnNumber: () => head.appCode === ownNumber,
  }
}
