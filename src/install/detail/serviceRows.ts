import type { InfoRow } from '@/components/cards/infoRow'
import { orderTypeNameFilter } from '@/order/orderTypes'
import { spaced } from '@/shell/display'
import { film, inspection, install, moving, overhaul, removal } from '../orderTypes'
import { teamName } from '../teams'
import type { OrderView } from './orderView'

const byHandler = ({ may }: OrderView) => may('handlerInfo')

const warehouse = (label: string, ...types: string[]): InfoRow<OrderView> => ({
  label,
  value: ({ info }) => info.warehouseName,
  when: ({ is }) => is(...types),
})

export const serviceRows: InfoRow<OrderView>[] = [
  {
    label: '施工团队',
    value: ({ service }) => teamName(service.privoder),
    when: byHandler,
  },
  {
    label: '施工人员',
    value: ({ service }) => spaced(service.serviceName, service.serviceCode),
    when: byHandler,
  },
  {
    label: '集中处理',
    value: ({ service }) => ({ 6: '是', 4: '否' })[service.serviceType ?? -1],
    when: (view) => byHandler(view) && !view.is(inspection),
  },
  warehouse('出库一级仓', install),
  warehouse('退货仓库', removal),
  warehouse('出货一级仓', overhaul, moving),
  {
    label: '施工内容',
    value: ({ info }) => orderTypeNameFilter(info.orderType),
    when: ({ is }) => !is(inspection, film),
  },
  {
    label: '商品',
    value: ({ order }) =>
      order.workGoodsInfo?.flatMap(({ workGoodsInfo }) => workGoodsInfo?.goodsName || []).join('/'),
    when: ({ is }) => is(film),
  },
]

export const remarkRows: InfoRow<OrderView>[] = [
  { label: '施工备注', value: ({ service }) => service.remark, when: ({ is }) => !is(inspection) },
]
