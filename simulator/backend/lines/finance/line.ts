import type { Line, Outcome, Step, Steps } from '../../feature'
import { passAudit } from '../../workflow'
import { isBeforeLoan, recordOf } from './order'

const statusNames: Record<number, string> = {
  3: '待分派',
  4: '待接单',
  6: '待外访',
  9: '已完成',
  10: '已关闭',
  11: '待审核',
  12: '已退回',
  13: '外访中',
  14: '返程中',
  15: '待提交',
  17: '待预约',
}

const pass = (status: number, message: string, more: Partial<Outcome> = {}): Outcome => ({
  code: 'PASS',
  accepted: true,
  status,
  message,
  ...more,
})

const accepted = { stepType: 'Accept', next: 'same' } as const
const visit: Step = {
  node: 'Visit',
  waits: '外访',
  outcomes: [pass(15, '已到达', { code: 'END', next: 'same' })],
}
const result: Step = {
  node: 'Build',
  waits: '提交处理结果',
  outcomes: [pass(11, '提交处理结果完成', { stepType: 'Build' })],
}

const steps: Steps = {
  3: { node: 'Distribute', waits: '分派', outcomes: [pass(4, '分派完成', { next: 'picked' })] },
  4: {
    node: 'Accept',
    waits: '接单',
    // A before-loan visit needs an appointment first.
    outcomes: [pass(6, '接单完成', accepted), pass(17, '接单完成', { ...accepted, code: 'APPOINT' })],
  },
  17: { node: 'Appointment', waits: '预约', outcomes: [pass(6, '预约完成', { next: 'same' })] },
  6: visit,
  13: visit,
  14: visit,
  15: result,
  12: result,
  11: {
    node: 'Audit',
    waits: '审核',
    outcomes: [
      pass(9, '审核通过', { stepType: 'Audit', messageType: 'CustAudit' }),
      { code: 'REJECT', accepted: false, status: 12, message: '审核退回' },
    ],
  },
}

/** Field visits for lenders. */
export const finance: Line = {
  title: '金融外访',
  steps,
  list(order, { serviceProviderCode, roles }) {
    if (serviceProviderCode !== '1002') return undefined
    const { id, status } = order
    const record = recordOf(order)
    const { basicInfo, appointmentInfo: place, financeInfo } = record.basicModule
    const arrival = order.activities.find(({ message }) => message === '已到达')?.createdAt ?? null
    const offline = { [id]: JSON.stringify({ ...record, workOrderId: id }) }
    const worksOffline = !isBeforeLoan(order) && [visit, result].includes(steps[status])
    return {
      code: basicInfo.appCode ?? id,
      type: record.recordModule.subjectName ?? '',
      status: statusNames[status] ?? '',
      customer: financeInfo.borrowerName ?? '',
      note: [place.cityName, place.areaName, place.address].join(' '),
      screens: [
        { text: '工单详情', path: `/financial/orderDetail/${id}?arrivalSignTime=${arrival}` },
        ...(worksOffline ? [{ text: '离线外访', path: `/financial/offlineDetail/${id}`, offline }] : []),
        ...(steps[status] === visit
          ? [{ text: '结束外访', path: '', decides: { order: id, outcome: 'END' } }]
          : []),
        ...(status === 11 && roles.includes('ROLES_FWZGJR') ? [passAudit(id)] : []),
      ],
    }
  },
}
