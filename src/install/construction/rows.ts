import type { GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { isReference } from '../referenceAttachments'

/** The goods lines of an order. */
export const linesOf = ({ workGoodsInfo }: OrderRecord): GoodsLine[] =>
  (workGoodsInfo ?? []).flatMap(({ workGoodsInfo: line }) => line ?? [])

/** Leaves the order the photos of the work alone; its other files are neither shown nor sent back. */
export function keepWorkPhotos(order: OrderRecord): void {
  order.workResourceInfo &&= order.workResourceInfo.filter(({ sourceType }) => sourceType === 0)
}

/** Takes a piece's reference files out of the photos of the work. */
export function setReferencesApart(row: GoodsRow): void {
  const files = row.workResourceInfo ?? []
  row.attachmentReferrence = files.filter(isReference)
  row.workResourceInfo = files.filter((file) => !isReference(file))
}
