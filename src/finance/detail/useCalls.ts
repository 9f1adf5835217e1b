import { computed, reactive, ref } from 'vue'
import { getUserTel } from '@/api/operators'
import type { FinanceOrder } from '@/api/finance/orders'
import { maskedPhone } from '@/order/maskedPhone'
import { bridge, getPlatformInfo, pageFunction } from '@/shell/bridge'
import { fromWire, toWire } from '@/shell/display'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { ignoreSecondTap } from '@/shell/router/navigation'
import { session } from '@/shell/session'
import { isWithdrawn } from '../order'

const thirtyDays = 2_592_000_000

/** The user has ticked "不再提醒": for thirty days, calls from any order go out without the dialog. */
const silence = {
  begin() {
    localStorage.setItem('neverNotifyFlag', 'neverNotify')
    localStorage.setItem('timeFlag', toWire(new Date()).slice(0, 19))
  },
  end() {
    localStorage.removeItem('neverNotifyFlag')
    localStorage.removeItem('timeFlag')
  },
  holds() {
    const since = fromWire(localStorage.getItem('timeFlag'))
    if (since && Math.abs(Date.now() - since.getTime()) > thirtyDays) silence.end()
    return localStorage.getItem('neverNotifyFlag') === 'neverNotify'
  },
}

function dial(number: string) {
  if (getPlatformInfo()) bridge.callPhone(number)
}

/** Calls about a case: from the user's own telephone number, and only until the client takes the case back. */
export function useCalls(order: () => FinanceOrder | undefined) {
  const ownNumber = ref('')
  /** The number that is called when the user confirms the dialog. */
  const wanted = ref('')
  const asks = ref(false)
  const neverNotify = ref(false)

  function loadOwnNumber() {
    getUserTel(session.get('userName')).then((tel) => tel && (ownNumber.value = tel), failureToast(''))
  }

  function start() {
    pageFunction('call', dial, 'stay')
    pageFunction('getUserPhoneNumber', loadOwnNumber, 'stay')
    loadOwnNumber()
  }

  function call(number: string) {
    const known = order()
    if (!known?.basicModule.financeInfo.retreatTime) return toast('工单无退案时间，无法进行拨打')
    if (isWithdrawn(known)) return toast('工单已退案，无法进行拨打')
    // A second tap would dial again, or press a button of the dialog that opens under the finger.
    ignoreSecondTap()
    if (silence.holds()) return dial(number)
    wanted.value = number
    neverNotify.value = false
    asks.value = true
  }

  function neverRemind(ticked: boolean) {
    neverNotify.value = ticked
    if (!ticked) return silence.end()
    toast('如需修改请到个人主页修改手机号')
    silence.begin()
  }

  return reactive({
    start,
    call,
    wanted,
    asks,
    question: computed(() => `确定使用手机号${maskedPhone(ownNumber.value)}进行拨打？`),
    neverNotify,
    neverRemind,
    confirm: () => dial(wanted.value),
  })
}

export type Calls = ReturnType<typeof useCalls>
