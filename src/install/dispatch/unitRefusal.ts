import type { GoodsEntry } from '@/api/install/orderRecord'
import { checkCoopProducts, getGoodsPrices, type SettlementUnit } from '@/api/settlement'

const noPrices = '请确认该结算单位是否已搭建商品价格'

/** Why a settlement unit can't pay for these goods; nothing when it can. */
export async function unitRefusal(unit: SettlementUnit, goods: GoodsEntry[]): Promise<string | undefined> {
  const lines = goods.map(({ workGoodsInfo }) => workGoodsInfo ?? {})
  if (unit.HardwareSupplier !== 1) {
    // Fails with the server's reason when the unit has no cooperation for these products.
    await checkCoopProducts(unit.Id, lines)
    return undefined
  }
  const asked = lines.map(({ goodsId, coopProductId }) => goodsId || coopProductId)
  const reply = await getGoodsPrices(unit.Id, asked)
  if (!reply?.Data?.length) return reply?.AllMessages || noPrices
  return reply.Data.every(({ GoodsId }) => asked.includes(GoodsId)) ? undefined : noPrices
}
