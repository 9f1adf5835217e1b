import type { GoodsLine, GoodsRow } from '@/api/install/orderRecord'

/** The parts that an overhaul used, each with its count; empty for goods of our own brand. */
export function partsText({ workFixPartsRelation }: GoodsRow, { brandCode }: GoodsLine): string {
  if (brandCode === config.QNINFOS_BRANDCODE) return ''
  const counts = new Map<unknown, { name?: string | null; count: number }>()
  for (const { workFixPartsId, name } of workFixPartsRelation ?? []) {
    const part = counts.get(workFixPartsId)
    if (part) part.count++
    else counts.set(workFixPartsId, { name, count: 1 })
  }
  return [...counts.values()].map(({ name, count }) => `${name ?? ''}*${count}`).join('，')
}
