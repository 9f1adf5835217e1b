import type { Line } from '../lines'
import { generalOrder, listed, popup } from './generalOrder'

/** Charging-pile orders, as far as the general line's pop-ups deal with them. */
export const charging: Line = {
  title: '充电桩',
  orders: (world) => [
    generalOrder(world, {
      id: 'C-1',
      line: 'charging',
      orderType: '9856',
      orderTypeName: '充电桩安装',
      status: 4,
      due: 3,
      contact: ['何先生', '13777390518'],
      place: ['浙江省', '杭州市', '余杭区', '文一西路998号海创园小区地下一层 A-037 车位'],
    }),
  ],
  steps: {
    4: {
      node: 'Accept',
      waits: '接单',
      outcomes: [
        {
          code: 'PASS',
          accepted: true,
          status: 21,
          message: '接单完成',
          stepType: 'Accept',
          next: 'same',
        },
      ],
    },
  },
  list(order, { serviceProviderCode }) {
    if (serviceProviderCode !== '1067') return undefined
    const waits = order.status === 4
    return listed(order, waits ? '待接单' : '待首联', [
      ...(waits ? [popup(order, '接单', 'takerOrder', '1000_0002')] : []),
      popup(order, '详情', 'orderDetail', '1000_0009'),
    ])
  },
}
