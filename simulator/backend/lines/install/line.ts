import type { OrderRecord } from '../../../../src/api/install/orderRecord'
import type { Line, Outcome, Step, Steps } from '../../feature'
import { passAudit } from '../../workflow'

const typeNames: Record<string, string> = {
  '0101': '自营安装',
  '0102': '自营检修',
  '0103': '自营拆除',
  '0104': '自营移机',
  '0301': '汽车贴膜',
  '1404': '二手车检测',
  '6101': '综合服务',
  '6102': '安装',
  '6103': '检修',
  '6104': '拆除',
  '6105': '移机',
}

const statusNames: Record<number, string> = {
  1: '待提交',
  3: '待派单',
  4: '待接单',
  5: '待重新派单',
  6: '施工中',
  7: '待审核',
  8: '审核驳回',
  9: '已完成',
  10: '已关闭',
  11: '待客户审核',
  12: '客户驳回',
  16: '待付款',
}

const accept: Outcome = {
  code: 'RECEIVE',
  accepted: true,
  status: 6,
  message: '接单完成',
  stepType: 'Accept',
  next: 'same',
}
const back = (status: number, message: string): Outcome => ({
  code: 'BACK',
  accepted: false,
  status,
  message,
})
const stop: Outcome = { code: 'STOP', accepted: false, status: 10, message: '关闭工单' }

const dispatch: Step = {
  node: 'Dispatch',
  waits: '派单',
  outcomes: [
    accept,
    { code: 'PASS', accepted: true, status: 4, message: '派单完成', next: 'picked' },
    back(5, '退回派单'),
    stop,
  ],
}

const correction: Step = {
  node: 'Correct',
  waits: '修改后重新提交',
  outcomes: [
    { code: 'RECEIVE', accepted: true, status: 7, message: '修改后重新提交完成', stepType: 'Build' },
  ],
}

const steps: Steps = {
  3: dispatch,
  4: { node: 'Accept', waits: '接单', outcomes: [accept, back(5, '拒绝接单'), stop] },
  5: dispatch,
  6: {
    node: 'Build',
    waits: '提交处理结果',
    outcomes: [
      { code: 'PASS', accepted: true, status: 7, message: '提交处理结果完成', stepType: 'Build' },
      back(5, '取消接单'),
      stop,
    ],
  },
  7: {
    node: 'Audit',
    waits: '审核',
    outcomes: [
      {
        code: 'PASS',
        accepted: true,
        status: 9,
        message: '审核通过',
        stepType: 'Audit',
        messageType: 'QnAudit',
      },
      { ...back(8, '审核驳回'), next: 'same' },
    ],
  },
  8: correction,
  12: correction,
  16: {
    node: 'Pay',
    waits: '付款',
    outcomes: [{ code: 'PASS', accepted: true, status: 3, message: '付款完成' }],
  },
}

const construction: Record<string, string> = {
  '0101': 'orderInstall',
  '0102': 'orderOverhaul',
  '0103': 'orderDismantle',
  '0104': 'orderReplacement',
  '0301': 'orderAutoFilm',
  '1404': 'orderDetect',
}

export const install: Line = {
  title: '车辆设备',
  steps,
  list({ id, orderType, status, record }, { serviceProviderCode, roles }) {
    if (serviceProviderCode !== '1003') return undefined
    const { workOrderInfo, workCarInfo } = record as OrderRecord
    const detail = `/orderDetail/${id}?orderType=${orderType}`
    const waits = status === 3 || status === 5
    const { appCode, custSettleId, isCustomer } = workOrderInfo
    const payer = `orderType=${orderType}&custId=${custSettleId}&isCust=${isCustomer}`
    return {
      code: appCode ?? id,
      type: typeNames[orderType],
      status: statusNames[status],
      customer: workOrderInfo.customerName ?? '',
      note: [workCarInfo?.plateNumber, workOrderInfo.cityName, workOrderInfo.installAddress]
        .filter(Boolean)
        .join(' '),
      screens: [
        { text: '工单详情', path: detail },
        { text: '区域工单', path: `${detail}&type=1` },
        { text: '我处理的', path: `${detail}&type=4` },
        ...(waits ? [{ text: '分派', path: `/distributeOrder/${id}?orderType=${orderType}` }] : []),
        ...(waits ? [{ text: '接单', path: `/acceptOrder/${id}` }] : []),
        ...(status === 6
          ? [{ text: '施工信息', path: `/${construction[orderType] ?? 'orderGeneral'}/${id}` }]
          : []),
        ...(status === 6 ? [{ text: '本单费用', path: `/scanPayment?id=${id}&appCode=${appCode}` }] : []),
        ...(status === 16 ? [{ text: '付款', path: `/orderPayment/${id}?${payer}` }] : []),
        ...(status === 7 && roles.includes('ROLES_YWZH') ? [passAudit(id)] : []),
      ],
    }
  },
}
