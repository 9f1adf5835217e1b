import { reactive, ref, shallowRef, watch } from 'vue'
import { getVehicleOrder } from '@/api/vehicle/orders'
import { createSignContract, isContractPaid, type ContractPayment } from '@/api/vehicle/payment'
import { isPhone } from '@/order/patterns'
import { failureToast } from '@/shell/http'
import { busyNotice } from '@/shell/notice'
import { ignoreSecondTap } from '@/shell/router/navigation'
import { firstFailure } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { usePoll } from '@/shell/screen/timers'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

/** The contract with the customer, from its form until its fee has come in. */
export function useSigning(workOrderId: string) {
  const stage = ref<'form' | 'waiting' | 'paid'>('form')
  // Each stage has another button in the same place: a double tap must not hit both.
  watch(stage, ignoreSecondTap)
  const party = reactive({ userName: '', userTel: '', needInvoice: false })
  const payment = shallowRef<ContractPayment>({})

  const screen = useScreen({
    // When the order can't be read, the user types in the customer's name and number.
    load: async () => (await getVehicleOrder(workOrderId).catch(() => null))?.carInfo ?? {},
    loaded: ({ userName, userTel }) =>
      Object.assign(party, { userName: userName ?? '', userTel: userTel ?? '' }),
  })

  function showPaid() {
    stage.value = 'paid'
    dropScreen('vehicleOrderDetail', workOrderId)
  }

  async function look() {
    if (!(await isContractPaid(workOrderId).catch(failureToast('')))) return
    showPaid()
    poll.stop()
  }
  const poll = usePoll(look, 5000, { whileKept: true })

  const createContract = useAction({
    checks: () =>
      firstFailure([
        { fails: () => !party.userName, text: '请输入姓名' },
        { fails: () => party.needInvoice && !party.userTel, text: '请输入手机号' },
        { fails: () => party.userTel && !isPhone(party.userTel), text: '请正确填写手机号' },
      ]),
    send: () => createSignContract({ workOrderId, ...party }),
    done(reply) {
      if (reply) payment.value = reply
      if (reply?.payStatus) showPaid()
      else stage.value = 'waiting'
      poll.start()
    },
    failed: '生成合同失败,',
  })

  function reSign() {
    poll.stop()
    stage.value = 'form'
  }

  const refresh = () => look().finally(busyNotice('加载中...'))
  const finish = useAction({ send() {}, then: closePage() })

  return { screen, stage, party, payment, createContract, reSign, refresh, finish }
}
