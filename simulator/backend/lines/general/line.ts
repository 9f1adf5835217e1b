import type { Line, Steps } from '../../feature'
import { passAudit } from '../../workflow'
import { listed, popup } from './order'
import { listedRoadside, roadsideType } from './roadsideOrder'
import { travelButtons } from './travel'

const statusNames: Record<number, string> = {
  1: '草稿',
  3: '待分派',
  4: '待接单',
  6: '已接单',
  7: '待审核',
  9: '已完成',
  10: '已关闭',
}

const steps: Steps = {
  1: {
    node: 'Submit',
    waits: '提交工单',
    outcomes: [{ code: 'PASS', accepted: true, status: 3, message: '提交工单完成', stepType: 'Submit' }],
  },
  3: {
    node: 'Dispatch',
    waits: '分派',
    outcomes: [{ code: 'PASS', accepted: true, status: 4, message: '分派完成', next: 'picked' }],
  },
  4: {
    node: 'Accept',
    waits: '接单',
    outcomes: [
      {
        code: 'PASS',
        accepted: true,
        status: 6,
        message: '接单完成',
        stepType: 'Accept',
        next: 'same',
      },
    ],
  },
  6: {
    node: 'Build',
    waits: '提交处理结果',
    outcomes: [{ code: 'PASS', accepted: true, status: 7, message: '提交处理结果完成', stepType: 'Build' }],
  },
  7: {
    node: 'Audit',
    waits: '审核',
    outcomes: [{ code: 'PASS', accepted: true, status: 9, message: '审核通过', stepType: 'Audit' }],
  },
}

/** Everything that has no business line of its own, and roadside assistance. */
export const general: Line = {
  title: '通用业务',
  steps,
  list(order, { serviceProviderCode, roles }) {
    if (serviceProviderCode !== (order.orderType === roadsideType ? '1005' : '1003')) return undefined
    if (order.orderType === roadsideType) return listedRoadside(order, statusNames[order.status] ?? '')
    return listed(order, statusNames[order.status] ?? '', [
      ...(order.status === 1 ? [popup(order, '提交', 'editCommit', '1000_0001')] : []),
      ...(order.status === 3 ? [popup(order, '分派', 'dispatchOperation', '1000_0006')] : []),
      ...(order.status === 4 ? [popup(order, '接单', 'takerOrder', '1000_0002')] : []),
      ...(order.status === 6
        ? [...travelButtons(order), popup(order, '提交结果', 'submitResult', '1000_0005')]
        : []),
      popup(order, '详情', 'orderDetail', '1000_0009'),
      ...(order.status === 7 && roles.includes('ROLES_YWZH') ? [passAudit(order.id)] : []),
    ])
  },
}
