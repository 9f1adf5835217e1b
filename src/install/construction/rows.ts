import type { GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { isReference } from '../referenceAttachments'

export const linesOf = ({ workGoodsInfo }: OrderRecord): GoodsLine[] =>
  (workGoodsInfo ?? []).flatMap(({ workGoodsInfo: line }) => line ?? [])

/** Keeps only the photos of the work in the order. Its other files are neither shown nor sent back. */
export function keepWorkPhotos(order: OrderRecord): void {
  order.workResourceInfo &&= order.workResourceInfo.filter(({ sourceType }) => sourceType === 0)
}

/** Moves a piece's reference files from the photos of the work to a list of their own. */
export function setReferencesApart(row: GoodsRow): void {
  const files = row.workResourceInfo ?? []
  row.attachmentReferrence = files.filter(isReference)
  row.workResourceInfo = files.filter((file) => !isReference(file))
}
