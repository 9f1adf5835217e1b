import type { OrderScreen } from '../../../shared/orderList'
import type { Line, Outcome, Step, Steps } from '../../feature'
import type { DemoOrder } from '../../world'
import { listed, popup } from '../general/order'

const pass = (status: number, message: string, stepType?: string, next?: 'same'): Outcome => ({
  code: 'PASS',
  accepted: true,
  status,
  message,
  stepType,
  next,
})
const reject = (status: number): Outcome => ({
  code: 'REJECT',
  accepted: false,
  status,
  message: '质检不通过',
})
const step = (node: string, waits: string, ...outcomes: Outcome[]): Step => ({ node, waits, outcomes })

const acceptance = (status: number): Steps => ({
  3: step('Dispatch', '分派', pass(status, '分派完成', 'Accept')),
  4: step('Accept', '接单', pass(status, '接单完成', 'Accept', 'same')),
})
const survey = step('Build', '提交勘测结果', pass(25, '勘测完成', 'Build'))

const steps: Steps = {
  ...acceptance(21),
  21: step('FirstContact', '首联', pass(24, '首联完成', '', 'same')),
  24: survey,
  26: survey,
  // A survey that finds no way to install ends the order.
  25: step('SurveyAudit', '勘测质检', pass(32, '勘测质检通过'), reject(24), {
    ...pass(27, '工单完成'),
    code: 'END',
  }),
  32: step('InstallBuild', '提交安装结果', pass(31, '安装完成', 'InstallBuild')),
  31: step('Audit', '安装质检', pass(9, '审核通过', 'Audit'), reject(32)),
}

export const afterSaleSteps: Steps = {
  ...acceptance(12),
  12: step('Build', '提交处理结果', pass(11, '提交处理结果完成', 'Build')),
  11: step('Audit', '质检', pass(9, '审核通过', 'Audit'), reject(12)),
}

const statusNames: Record<number, string> = {
  1: '草稿',
  3: '待分派',
  4: '待接单',
  21: '待首联',
  24: '待勘测',
  26: '待勘测',
  25: '勘测待质检',
  27: '勘测后结束',
  32: '待安装',
  31: '安装待质检',
  12: '待处理',
  11: '待质检',
  9: '已完成',
  10: '已关闭',
}

const general = '/generalBusiness/'
const own = '/chargingPile/'

/** What the list offers in which status. */
const buttons: [statuses: number[], text: string, path: string, operation?: string][] = [
  [[3], '分派', `${general}dispatchOperation`, '1067_0002'],
  [[4], '接单', `${general}takerOrder`, '1000_0002'],
  [[21], '首联', `${own}firstContact`],
  [[24, 26], '提交勘测结果', `${own}submitSurveyResultOrder`],
  [[32], '提交安装结果', `${own}submitInstallResultOrder`],
  [[12], '提交结果', `${general}submitResult`, '1000_0005'],
  [[25, 31, 11], '质检', `${general}qualityInspection`],
  [Object.keys(statusNames).map(Number), '详情', `${general}orderDetail`, '1000_0009'],
  [[21, 24, 26, 32], '现场服务', `${own}siteSituation`],
  [[21, 24, 26, 32, 12], '异常反馈', `${general}abnormalFeedback`],
  [[32, 31, 12, 11], '费用申请', `${general}feeApply`],
  [[21], '取消接单', `${general}cancelOrder`],
  [[25, 31, 11], '撤回', `${general}withdrawOperation`],
  [[25, 31, 11, 9], '修改附件', `${own}editPictureOrder`],
  [[9], '重新提交结果', `${own}reSubmitOrder`],
]

const screensOf = (order: DemoOrder): OrderScreen[] =>
  buttons
    .filter(([statuses]) => statuses.includes(order.status))
    .map(([, text, path, operation = '']) => ({ ...popup(order, text, '', operation), path }))

/** Charging piles: survey, installation and after-sale service. */
export const charging: Line = {
  title: '充电桩',
  steps,
  list: (order, { serviceProviderCode }) =>
    serviceProviderCode === '1067'
      ? listed(order, statusNames[order.status] ?? '', screensOf(order))
      : undefined,
}
