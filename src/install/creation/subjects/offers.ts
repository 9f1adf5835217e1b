import { getCoopProducts, getPriceList, type PriceQuery, type PriceRow } from '@/api/install/creation'
import { nothingFound } from '@/components/pickers/texts'
import { toast } from '@/shell/notice'
import { form } from '../store'

/** The price list's query by `goodsSource`: branch warehouse, wholesale. Insurances have no wholesale price. */
const sources = [
  { goods: { orderType: 1, priceTypes: [0] }, insurances: { orderType: 1 } },
  { goods: { orderType: 2, priceTypes: [0, 1] }, insurances: {} },
]
const source = () => sources[form.goodsSource ?? 0]!

/** The price list of one picker. It is asked for again only when the query has changed or the last answer was empty. */
export function usePrices() {
  let last: { question: string; rows: PriceRow[] } | undefined

  async function prices(query: PriceQuery) {
    const asked = { custSettleId: form.workOrderInfo.custSettleId, ...query }
    const question = JSON.stringify(asked)
    if (last?.question === question) return last.rows
    const rows = (await getPriceList(asked)) ?? []
    if (rows.length) last = { question, rows }
    else toast(nothingFound)
    return rows
  }

  return {
    offerGoods: () => prices({ ...source().goods, goodsType: 0 }),
    offerInsurances: (goodsType: number) => prices({ ...source().insurances, goodsType }),
  }
}

export async function offerProducts() {
  const rows = await getCoopProducts(form.workOrderInfo.custSettleId)
  if (!rows) toast(nothingFound)
  return rows ?? []
}
