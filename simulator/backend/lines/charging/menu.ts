import type { OrderScreen } from '../../../shared/orderList'

export const pages: OrderScreen[] = [
  { text: '创建充电桩工单', path: '/generalBusiness/createOrder', popup: { typeCode: '9856' } },
  { text: '创建充电桩售后工单', path: '/generalBusiness/createOrder', popup: { typeCode: '9876' } },
]
