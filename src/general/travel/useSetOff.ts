import { reactive, ref, shallowRef } from 'vue'
import { getNavigation, signGeneralOrder, SignType, type Navigation, type SignIn } from '@/api/general/travel'
import type { OrderRow } from '@/api/orderRow'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { failureToast } from '@/shell/http'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { useTimeout } from '@/shell/screen/timers'
import { useAction } from '@/shell/screen/useAction'
import { session } from '@/shell/session'
import { latest } from '@/shell/util/latest'
import { positionCheck, usePosition } from './signIn'

/** The sign-in as the user sets off: where he is and how he travels. `way` says how far it is and how long it takes. */
export function useSetOff(row: OrderRow, form: PublishedForm) {
  const signInModel = reactive<SignIn>({
    workOrderId: row.id,
    orderType: row.ordertype,
    IMEI: session.get('appOpenId'),
    signType: SignType.setOff,
  })
  const { locating, locate } = usePosition(signInModel, ({ cityName }) => {
    signInModel.cityName = cityName || undefined
    findWaySoon()
  })
  const serviceAddress = ref('')
  const way = shallowRef<Navigation>({})
  const navigating = ref(false)
  const navigate = latest(getNavigation)

  async function findWay() {
    navigating.value = true
    const found = await navigate(signInModel).catch(failureToast(''))
    navigating.value = false
    if (!found) return
    serviceAddress.value ||= found.address ?? ''
    if (signInModel.tripMode && signInModel.signAddr && signInModel.workOrderId) way.value = found
  }
  /** Waits a moment, so that changes in quick succession need only one request. */
  const { start: findWaySoon } = useTimeout(findWay, 500)

  const setOff = useAction({
    checks: () =>
      firstFailure([
        positionCheck(signInModel),
        { fails: () => !signInModel.tripMode, text: '请选择出行方式' },
        form.submitCheck,
      ]),
    send: () => signGeneralOrder({ ...signInModel, dynamicFormData: form.pack() }),
    done: '出发签到成功',
    then: closePopup(true),
  })

  if (row.id) {
    findWaySoon()
    locate()
  }

  return { signInModel, serviceAddress, way, locating, navigating, findWaySoon, locate, setOff }
}
