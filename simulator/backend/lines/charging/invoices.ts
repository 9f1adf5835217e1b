import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import { inWorld, type World } from '../../world'
import { popup } from '../general/order'
import { installation, keptOf } from './record'

const applications = inWorld(() => [] as { workOrderId: string; createdAt: string; applyPhone: string }[])

/** An application takes half a minute; a number that ends in 4444 is out of use. */
const logOf = (world: World, id: string) =>
  applications(world)
    .filter(({ workOrderId }) => workOrderId === id)
    .map((entry) => {
      const runs = Date.parse(world.now) - Date.parse(entry.createdAt) < 30_000
      const result = runs ? 0 : entry.applyPhone.endsWith('4444') ? 2 : 1
      return { ...entry, result, remark: result === 2 ? '短信发送失败，号码为空号' : null }
    })

export default {
  controller(on) {
    on.get('ChargerOrder/GetOrderInvoiceLog', { workOrderId: 'text' }, ({ world, given }) =>
      logOf(world, given.workOrderId),
    )
    on.get('ChargerOrder/GetCarUserTel', { workOrderId: 'text' }, ({ world, given }) => ({
      carUserTel: keptOf(orderOf(world, given.workOrderId)).linkTel,
    }))
    on.post(
      'ChargerOrder/WorkOrderApplyInvoicing',
      { carUserTel: 'text', workOrderId: 'text', appCode: 'text' },
      ({ world, given: { workOrderId, carUserTel } }) => {
        if (logOf(world, workOrderId).some(({ result }) => result !== 2))
          throw new Refusal('该工单已申请开票')
        applications(world).push({ workOrderId, createdAt: world.now, applyPhone: carUserTel })
        return { data: '申请已提交，请稍后刷新结果' }
      },
    )
  },
  buttons(order) {
    if (order.orderType !== installation || ![31, 9].includes(order.status)) return []
    const button = popup(order, '开票申请', 'invoiceApply', '')
    return [{ ...button, popup: { ...button.popup, appCode: keptOf(order).appCode } }]
  },
} satisfies Feature
