import { ref, shallowRef } from 'vue'
import { getOrderById } from '@/api/install/orders'
import { addOperators } from '@/api/operators'
import type { Person, PersonQuery } from '@/api/people'
import { assignOperator, getCurrentStepActors } from '@/api/workflow'
import { getWorkFlowCode } from '@/order/orderTypes'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { plainFailureToast } from '@/shell/http'
import { stopped, stopWith, useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

/** Hands the current step of an order from the one who has it to another person. */
export function useReassignment(id: string, orderType: string) {
  const workflow = getWorkFlowCode(orderType) ?? ''
  const readHandler = async () => (await getCurrentStepActors(id, workflow))?.[0]

  async function load() {
    const [handler, record] = await Promise.all([readHandler(), getOrderById(id)])
    if (!record?.workOrderInfo) return
    const { areaCode, cityCode } = record.workOrderInfo
    const provider = record.workServiceInfo?.privoder ?? undefined
    const offered: PersonQuery = { areaCode: areaCode || cityCode, provider, orderType, ifSupervise: 1 }
    return { order: record.workOrderInfo, handler, offered }
  }
  const screen = useScreen({ load })

  const person = shallowRef<Person>()
  const reason = ref('')
  /** Whoever had the step at first may have lost it to an earlier try, also to one that nobody answered. */
  let tried = false

  const checks: Check[] = [
    { fails: () => !person.value, text: '请选择处理人员' },
    {
      fails: () => !tried && person.value?.id === screen.data?.handler?.userId,
      text: '指派的接单人等于当前处理人',
    },
    { fails: () => !reason.value, text: '请填写指派原因' },
  ]

  async function giveTo(to: Person) {
    const from = tried ? await readHandler() : screen.data?.handler
    if (!tried || from?.userId !== to.id) {
      tried = true
      await assignOperator(id, workflow, from?.id ?? '', to, reason.value).catch((failure) => {
        plainFailureToast('指定处理人失败')(failure)
        throw stopped
      })
    }
    await addOperators({ ...screen.data?.order, id }, [to]).catch(stopWith('指定处理人失败,'))
  }

  const assign = useAction({
    checks: () => firstFailure(checks),
    send() {
      dropScreen('orderDetail', id)
      return giveTo(person.value!)
    },
    done: '成功指定处理人！',
    then: closePage(),
  })

  return { screen, person, reason, assign }
}
