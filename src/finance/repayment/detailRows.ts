import type { Approval, ReportInfo } from '@/api/finance/repayment'
import type { HistoryEntry } from '@/components/cards/historyEntry'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { yesOrNo } from '@/order/codes'
import { addressText, codeText, dayOrBlank, minuteOrBlank } from '@/shell/display'
import { addressType, formatRetrunStatus } from '../codes'
import type { ReturnCodes } from './useReturnCodes'

type Row = InfoRow<ReportInfo>

const refused = '4'

export function approvalEntry({
  approvalStatus,
  approvalTime,
  approvalName,
  remark,
}: Approval): HistoryEntry {
  const isRefused = approvalStatus === refused
  return {
    time: minuteOrBlank(approvalTime),
    name: approvalName,
    text: codeText(formatRetrunStatus, approvalStatus),
    tone: isRefused ? 'refused' : undefined,
    notes: [isRefused ? `拒绝原因：${remark ?? ''}` : remark],
  }
}

/** Rows without a `when` of their own also show their label when they have no value. */
const labelled = (rows: Row[]) => rows.map((row): Row => ({ when: always, ...row }))

export const baseRows = ({ hasPeriods }: ReturnCodes) =>
  labelled([
    { label: '派单机构', value: (info) => info.customerName },
    { label: '工单编号', value: (info) => info.appCode, copy: true },
    { label: '合同编号', value: (info) => info.contractNumber },
    { label: '所属区域', value: (info) => info.userProName },
    { label: '被访人姓名', value: (info) => info.intervieweeName },
    { label: '地址类型', value: (info) => codeText(addressType, Number(info.addressTypeCode)) },
    { label: '服务地址', value: addressText, copy: true },
    { label: '退案时间', value: (info) => dayOrBlank(info.retreatTime) },
    { label: '借款人/承租人', value: (info) => info.borrowerName, copy: true },
    { label: '已还期数', value: (info) => info.paymentPeriod },
    { label: '降期期数', value: (info) => info.declinePeriod, when: hasPeriods },
    { label: '逾期天数（天）', value: (info) => info.overdueDays },
    { label: '逾期金额（元）', value: (info) => info.overduePrincipal },
  ])

export const reportRows = ({ types, ways, isOtherWay }: ReturnCodes) =>
  labelled([
    { label: '存款时间', value: (info) => dayOrBlank(info.depositTime) },
    { label: '回款类型', value: (info) => types.nameOf(info.returnedTypeCode) },
    { label: '提报金额（元）', value: (info) => info.presentMoney },
    { label: '还款方式', value: (info) => ways.nameOf(info.repaymentMethodCode) },
    { label: '备注', value: (info) => info.repaymentMethodRemark, when: isOtherWay },
    { label: '补充描述', value: (info) => info.remark },
    { label: '回款绩效（元）', value: (info) => info.returnedAchievements },
    { label: '入账金额（元）', value: (info) => info.entryAmount },
    { label: '协催回款', value: (info) => codeText(yesOrNo, info.isAssist) },
  ])
