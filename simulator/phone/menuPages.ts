import type { OrderScreen } from '../shared/orderList'

/** What the phone's menu opens without an order. */
export const menuPages: OrderScreen[] = [
  { text: '新增工单', path: '/addOrder' },
  { text: '创建通用工单', path: '/generalBusiness/createOrder', popup: { typeCode: '9201' } },
  { text: '创建充电桩工单', path: '/generalBusiness/createOrder', popup: { typeCode: '9856' } },
  { text: '行程规划', path: '/generalBusiness/itineraryPlan' },
  { text: '我的薪资', path: '/financial/myWages' },
  { text: '结算明细', path: '/financial/accountList' },
  { text: '小工具', path: '/tools' },
  { text: '页面组件一览', path: '/', page: '/phone/blocks' },
]
