import type { ChargerOrder } from '@/api/charging/orders'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { businessJson, type ResultKind } from '../order'

type Row = InfoRow<ChargerOrder>
const row = (label: string, value: Row['value']): Row => ({ label, value, when: always })

const number = row('工单编号：', ({ workOrderInfo }) => workOrderInfo?.appCode)
const customer = ({ workOrderInfo }: ChargerOrder) => workOrderInfo?.customerName
const ofInstallation = [
  number,
  row('客户：', customer),
  row('车架号：', (order) => businessJson(order)?.chpCarVinNumber),
]

/** The rows by which an inspector recognises the order. */
export const referenceRows: Record<ResultKind, Row[]> = {
  survey: ofInstallation,
  installation: ofInstallation,
  afterSale: [number, row('客户名称：', customer)],
}
