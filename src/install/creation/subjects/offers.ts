import { getCoopProducts, getPriceList, type PriceQuery } from '@/api/install/creation'
import { nothingFound } from '@/components/pickers/texts'
import { toast } from '@/shell/notice'
import { form } from '../store'

/** How the mall is asked for each source of goods. Insurances have no wholesale price. */
const sources = [
  { goods: { orderType: 1, priceTypes: [0] }, insurances: { orderType: 1 } },
  { goods: { orderType: 2, priceTypes: [0, 1] }, insurances: {} },
]
const source = () => sources[form.goodsSource ?? 0]!

async function prices(query: PriceQuery) {
  const rows = await getPriceList({ custSettleId: form.workOrderInfo.custSettleId, ...query })
  if (!rows?.length) toast(nothingFound)
  return rows ?? []
}

export const offerGoods = () => prices({ ...source().goods, goodsType: 0 })
export const offerInsurances = (goodsType: number) => prices({ ...source().insurances, goodsType })

export async function offerProducts() {
  const rows = await getCoopProducts(form.workOrderInfo.custSettleId)
  if (!rows) toast(nothingFound)
  return rows ?? []
}
