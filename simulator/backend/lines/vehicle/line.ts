import type { Line, Outcome, Step, Steps } from '../../feature'
import { isTollTag, recordOf } from './order'

const statusNames: Record<number, string> = {
  3: '调度中',
  4: '等待工程师接单',
  5: '重新调度',
  6: '已接单',
  9: '已完成',
  10: '已关闭',
  11: '质检中',
  12: '质检驳回',
}

const pass = (status: number, message: string, more: Partial<Outcome> = {}): Outcome => ({
  code: 'PASS',
  accepted: true,
  status,
  message,
  ...more,
})
const decline = (code: string, status: number, message: string, more: Partial<Outcome> = {}) =>
  pass(status, message, { code, accepted: false, ...more })

const accept = pass(6, '接单完成', { code: 'RECEIVE', stepType: 'Accept', next: 'same' })
const handIn = pass(11, '提交处理结果完成', { stepType: 'Build' })
const dispatch: Step = {
  node: 'Distribute',
  waits: '调度',
  outcomes: [pass(4, '调度完成', { next: 'picked' }), accept],
}

const steps: Steps = {
  3: dispatch,
  5: dispatch,
  4: { node: 'Accept', waits: '接单', outcomes: [accept] },
  6: { node: 'Build', waits: '提交处理结果', outcomes: [handIn, decline('CANCEL', 5, '取消接单')] },
  12: { node: 'Build', waits: '提交处理结果', outcomes: [handIn] },
  11: {
    node: 'Audit',
    waits: '质检',
    outcomes: [
      pass(9, '质检通过', { stepType: 'Audit', messageType: 'QnAudit' }),
      decline('REJECT', 12, '质检驳回'),
      decline('BACK', 6, '撤回工单', { next: 'same' }),
    ],
  },
}

/** Errands at the vehicle office, and toll tags. */
export const vehicle: Line = {
  title: '车务',
  steps,
  list(order, { serviceProviderCode }) {
    if (serviceProviderCode !== '1003') return undefined
    const { id, status } = order
    const { orderInfo, carInfo } = recordOf(order)
    const path = `/vehicleBusiness/${isTollTag(order) ? 'etcOrderDetail' : 'orderDetail'}/${id}`
    const from = (text: string, type: number, statuses: number[]) =>
      !isTollTag(order) && statuses.includes(status) ? [{ text, path: `${path}?type=${type}` }] : []
    const office = (text: string, outcome: string) => ({ text, path: '', decides: { order: id, outcome } })
    return {
      code: orderInfo.appCode ?? id,
      type: orderInfo.serviceSubject ?? '',
      status: statusNames[status] ?? '',
      customer: orderInfo.customerName ?? '',
      note: [carInfo.plateNumber, carInfo.userName, orderInfo.areaName].filter(Boolean).join(' '),
      screens: [
        { text: '工单详情', path },
        ...from('区域工单', 1, [4, 6]),
        ...from('质检工单', 2, [9]),
        ...(status === 11 ? [office('质检通过', 'PASS'), office('质检驳回', 'REJECT')] : []),
      ],
    }
  },
}
