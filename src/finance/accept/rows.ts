import type { AcceptInfo } from '@/api/finance/handover'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { codeText, day, formatDate, joined } from '@/shell/display'
import { addressType, intervieweeType } from '../codes'

const whoAndWhere = (info: AcceptInfo) =>
  joined([codeText(intervieweeType, info.intervieweeType), codeText(addressType, info.addressTypeCode)], '-')

export const visitRows: InfoRow<AcceptInfo>[] = [
  { label: '要求时间：', value: (info) => formatDate(info.requiredTime, day) },
  {
    label: '服务地址：',
    value: () => '',
    when: always,
    tags: (info) => [whoAndWhere(info)],
    notes: (info) => [info.serviceAddressDetail],
  },
  { label: '基础费用：', value: (info) => info.basicCost, when: always },
  { label: '油费规则：', value: (info) => info.oilCost, when: always },
  { label: '夜访费：', value: (info) => info.nightVisitCost, when: (info) => info.isNightVisit },
]
