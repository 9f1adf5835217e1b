import { updateOrder } from '@/api/install/orders'
import type { OrderRecord } from '@/api/install/orderRecord'
import { toast } from '@/shell/notice'
import { stopWith } from '@/shell/screen/useAction'

/** The codes of wholesale goods and the photos belong to a store and its unit: another one starts without them. */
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
