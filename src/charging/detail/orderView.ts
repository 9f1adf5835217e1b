import type { ChargerOrder } from '@/api/charging/orders'
import { addOnItem, businessOf, pileEntry, serviceEntry } from '../order'

/** An order as the rows read it: a part that the record lacks is empty; only `addOn` is undefined then. */
export function orderView(order: ChargerOrder, takesMaterials: boolean) {
  const pile = pileEntry(order)
  const service = serviceEntry(order)?.goodsInfoModel
  const materials = pile?.workGoodsDetailList ?? []
  return {
    order,
    takesMaterials,
    head: order.workOrderInfo ?? {},
    survey: order.chpWorkOrderInfo ?? {},
    worker: order.workServiceInfo ?? {},
    business: businessOf(order) ?? {},
    pile: { ...pile?.goodsInfoModel?.extraJsonModel, ...pile?.goodsInfoModel },
    service: { ...service?.extraJsonModel, ...service },
    materials,
    /** Of an installation: the pile itself. */
    unit: materials[0] ?? {},
    addOn: addOnItem(order),
  }
}

export type OrderView = ReturnType<typeof orderView>
