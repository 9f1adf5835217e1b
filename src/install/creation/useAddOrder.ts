import { ref } from 'vue'
import { customerChecks } from '@/order/customer/useCustomerChain'
import { useRoles } from '@/order/roles'
import { tellBusy, useBackKey } from '@/shell/back/useBackKey'
import { bridge } from '@/shell/bridge'
import { confirmDialog } from '@/shell/notice'
import { ignoreSecondTap } from '@/shell/router/navigation'
import { firstFailure } from '@/shell/screen/checks'
import { closePage, paymentBack } from '@/shell/screen/exits'
import { useTimeout } from '@/shell/screen/timers'
import { useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { hasEntries, isNumberTaken, numberTaken } from './checks'
import { buysFromMall, endForm } from './form'
import { leaderRoles, storeRoles } from './roles'
import { form } from './store'
import { findFault } from './subjects/subjects'
import { useClient } from './useClient'
import { useSubmission } from './useSubmission'

/** The two parts of a new order's form, and the ways out of it. */
export function useAddOrder() {
  const head = form.workOrderInfo
  const partIndex = ref<1 | 2>(1)
  const client = useClient()
  const roles = useRoles()
  useScreen({ load: roles.load })
  const { submit, isSubmit, isOwnNumber } = useSubmission(
    paymentBack(() => roles.holds(leaderRoles, 'prefix')),
  )

  function show(part: 1 | 2) {
    partIndex.value = part
    window.scrollTo(0, 0)
    ignoreSecondTap()
  }
  const preStep = () => show(1)

  const nextStep = useAction({
    checks: async () =>
      (await firstFailure([
        { fails: async () => (await isNumberTaken(head)) && !isOwnNumber(), text: numberTaken },
        ...customerChecks(() => head, 'Id'),
        { fails: () => !form.workGoodsInfo.length, text: '请添加服务科目' },
      ])) ?? findFault(form, buysFromMall()),
    send() {
      // A late answer about the settlement unit would overwrite the payment type that is chosen on the second part.
      client.chain.forget()
      show(2)
    },
  })

  const leave = useLeave()
  let isWrite = false

  async function giveUp() {
    isWrite ||= hasEntries(form, {
      lockCust: roles.holds([config.ROLES_KU, config.ROLES_CSFZR], 'prefix'),
      lockStore: roles.holds(storeRoles, 'prefix'),
    })
    if (isWrite) {
      const question = { message: '是否放弃所有的填写内容', cancel: '继续填写', confirm: '返回' }
      if (!(await confirmDialog(question))) return
      isWrite = false
      endForm()
    }
    leave(closePage())
  }

  // `whileCovered`: the payment screen, which opens over this one, leaves the phone's back button to this handler.
  const close = useTimeout(() => bridge.close(), 1000, { whileCovered: true })
  useBackKey(() => {
    if (partIndex.value === 1) return giveUp()
    if (isSubmit()) return close.start()
    return submit.busy.value ? tellBusy() : preStep()
  })

  return { partIndex, client, nextStep, preStep, submit }
}
