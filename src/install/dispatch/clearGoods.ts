import { updateOrder } from '@/api/install/orders'
import type { OrderRecord } from '@/api/install/orderRecord'
import { toast } from '@/shell/notice'
import { stopWith } from '@/shell/screen/useAction'

/**
 * After a change of the store or its settlement unit: removes the photos and, if the order has wholesale goods, all
 * codes. They belong to the former store and unit.
 */
export async function clearGoods(order: OrderRecord): Promise<void> {
  const goods = order.workGoodsInfo ?? []
  const wholesale = goods.some(({ workGoodsInfo }) => workGoodsInfo?.goodsSource === 1)
  const withoutCodes = goods.map((entry) => ({
    ...entry,
    workGoodsDetail: entry.workGoodsDetail?.map((row) => ({ ...row, materialNo: null })),
  }))
  const cleared = {
    ...order,
    workGoodsInfo: wholesale ? withoutCodes : order.workGoodsInfo,
    workResourceInfo: [],
  }
  await updateOrder(cleared).catch(stopWith(wholesale ? '清空物料编码失败,' : ''))
  if (wholesale) toast('清空物料编码成功')
}
