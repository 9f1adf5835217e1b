import { reactive } from 'vue'
import { useRouter } from 'vue-router'
import { saveInstallation, submitInstallation, type NewInstallation } from '@/api/charging/creation'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup, type Exit } from '@/shell/screen/exits'
import { stopped, useAction } from '@/shell/screen/useAction'
import { Seller } from '../codes'
import { installationChecks } from './checks'
import { useNewOrder } from './useNewOrder'

/** Without an order type nothing is loaded, and the buttons stay disabled. */
export function useNewInstallation(orderType?: string) {
  const router = useRouter()
  const order = reactive<NewInstallation>({
    createType: 2,
    sourceType: 0,
    orderType,
    serviceSubject: [],
    seller: Seller.other,
    goodsSource: null,
    customerId: null,
    custStoreId: null,
    custStoreName: null,
    custSettleName: null,
    workGoodsInfoJson: { brandCode: null },
    addressfullName: null,
  })
  const creation = useNewOrder({
    order,
    orderType,
    save: saveInstallation,
    takeSubjects: (all) => (order.serviceSubject = all),
  })
  if (orderType) void creation.open()

  const firstContact = (id?: string): Exit => ({
    wait: 0,
    leave: () => void router.push({ name: 'firstContactOrder', query: { id } }),
  })

  const submit = useAction({
    checks: (_opensContact: boolean) =>
      firstFailure([creation.subjectsCheck, ...installationChecks(order), ...creation.enclosureChecks]),
    async send(opensContact: boolean) {
      const reply = await submitInstallation(creation.packed())
      if (!reply) throw stopped
      creation.created.value = true
      return opensContact ? firstContact(reply.id) : closePopup(true)
    },
    done: '创建工单成功',
    then: (exit: Exit) => exit,
  })

  return { ...creation, order, submit }
}
