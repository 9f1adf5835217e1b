import type { Line } from '../../feature'

/** Field visits for lenders. */
export const finance: Line = {
  title: '金融外访',
  steps: {},
  list({ id, orderType, status }, { serviceProviderCode }) {
    if (serviceProviderCode !== '1002') return undefined
    const screens = [{ text: '工单详情', path: `/financial/orderDetail/${id}` }]
    return { code: id, type: orderType, status: String(status), customer: '', screens }
  },
}
