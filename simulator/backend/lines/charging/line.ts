import type { Line } from '../../feature'
import { listed, popup } from '../general/order'

/** Charging piles: survey, installation and after-sale service. */
export const charging: Line = {
  title: '充电桩',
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
