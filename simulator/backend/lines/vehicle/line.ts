import type { Line } from '../../feature'

/** Errands at the vehicle office, and toll tags. */
export const vehicle: Line = {
  title: '车务',
  steps: {},
  list({ id, orderType, status }, { serviceProviderCode }) {
    if (serviceProviderCode !== '1003') return undefined
    const page = orderType === '7102' ? 'etcOrderDetail' : 'orderDetail'
    const screens = [{ text: '工单详情', path: `/vehicleBusiness/${page}/${id}` }]
    return { code: id, type: orderType, status: String(status), customer: '', screens }
  },
}
