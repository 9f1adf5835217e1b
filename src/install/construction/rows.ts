import type { GoodsLine, OrderRecord } from '@/api/install/orderRecord'

/** The goods lines of an order. */
export const linesOf = ({ workGoodsInfo }: OrderRecord): GoodsLine[] =>
  (workGoodsInfo ?? []).flatMap(({ workGoodsInfo: line }) => line ?? [])

/** Leaves the order the photos of the work alone; its other files are neither shown nor sent back. */
export function keepWorkPhotos(order: OrderRecord): void {
  order.workResourceInfo &&= order.workResourceInfo.filter(({ sourceType }) => sourceType === 0)
}
