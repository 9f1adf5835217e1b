import type { StockFile } from '@/api/vehicle/orders'

const named = (label: string, value?: string | null) => (value ? [label + value] : [])

/** What tells a document from stock apart from others of its kind. */
export const stockLines = ({ gunumber, extendData: data }: Pick<StockFile, 'gunumber' | 'extendData'>) => [
  ...named('抵押权人：', data?.mortgageeName),
  ...([1, 2, 3] as const).flatMap((pair) =>
    named(`${data?.[`extendName${pair}`] ?? ''}：`, data?.[`extendValue${pair}`]),
  ),
  ...named('业务类型：', data?.businessTypeName),
  ...named('资料编码：', gunumber),
]
