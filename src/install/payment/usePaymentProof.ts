import { reactive, ref } from 'vue'
import { onBeforeRouteLeave, useRouter } from 'vue-router'
import type { ResourceItem } from '@/api/resource'
import { useRoles } from '@/order/roles'
import { paymentBack, type Exit } from '@/shell/screen/exits'
import { cameFrom, wentBack } from '@/shell/router/navigation'
import { toast } from '@/shell/notice'
import { useScreenState } from '@/shell/screen/screenState'
import { useAction, waitForPendingTasks } from '@/shell/screen/useAction'
import { blockingBack } from '@/shell/back/useBackKey'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { createProof } from './proof'

const listRoles = [config.ROLES_CDGLY, config.ROLES_FWZG, config.ROLES_FWGW]

interface Opening {
  orderType: string
  custSettleId: string
  isCust: string
  /** The customer can't pay by code. */
  onlyOnline: boolean
}

/** Proves by pictures that a new order was paid in another way than by code, and moves it on to its next step. */
export function usePaymentProof(id: string, { orderType, custSettleId, isCust, onlyOnline }: Opening) {
  const router = useRouter()
  const roles = useRoles()
  const proof = createProof(id, orderType)
  const photos = ref<ResourceItem[]>([])

  const end = () => paymentBack(() => roles.holds(listRoles, 'prefix'))

  const toCode: Exit = {
    wait: 0,
    leave() {
      const query = { orderType, custId: custSettleId, isCust }
      const code = router.resolve({ name: 'orderPayment', params: { id }, query })
      if (cameFrom(code.path) && !wentBack()) router.back()
      else void router.push(code)
    },
  }

  const screenState = useScreenState()
  const collect = () => waitForPendingTasks(screenState).then(() => [...photos.value])

  async function send(): Promise<Exit> {
    const told = await proof.handIn(collect)
    if (!told && !onlyOnline) return toCode
    if (told) toast(told)
    return end()
  }

  const submit = useAction({
    checks: () => (photos.value.length ? undefined : '请上传费用附件'),
    send: () => blockingBack(send),
    then: (exit) => exit,
  })
  const leave = useLeave()

  onBeforeRouteLeave(({ name }) => {
    if (!onlyOnline || name !== 'orderPayment') return true
    // The payment screen has no code to show, and would open this one again.
    leave(end())
    return false
  })

  useScreen({
    load() {
      void proof.findStep()
      return roles.load().catch(() => undefined)
    },
  })

  return reactive({
    photos,
    entered: proof.entered,
    showCode: () => submit.busy.value || leave(toCode),
    submit,
  })
}
