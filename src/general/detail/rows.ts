import { FileStage, type GeneralOrder, type ServiceSubject } from '@/api/general/orders'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { minuteOrBlank, spaced } from '@/shell/display'

export const basicRows: InfoRow<GeneralOrder>[] = [
  { label: '工单编号', main: true, value: ({ appCode }) => appCode, when: always },
  { label: '工单类型', value: ({ orderTypeName }) => orderTypeName, when: always },
]

export const visitRows: InfoRow<GeneralOrder>[] = [
  { label: '联系人', main: true, value: ({ linkMan, linkTel }) => spaced(linkMan, linkTel), when: always },
  { label: '要求时间', main: true, value: ({ requiredTime }) => minuteOrBlank(requiredTime), when: always },
  {
    label: '服务地址',
    value: ({ proName, cityName, areaName, address }) => spaced(proName, cityName, areaName, address),
    when: always,
  },
  { label: '下单备注', value: ({ remark }) => remark, when: always },
]

export const takerRows: InfoRow<GeneralOrder>[] = [
  {
    label: '服务团队',
    value: ({ institutionName, teamName }) => institutionName || teamName,
    when: always,
  },
  {
    label: '接单人',
    value: ({ operatingInfo }) => spaced(operatingInfo?.operName, operatingInfo?.operCode),
    when: always,
  },
]

export const subjectRows: InfoRow<ServiceSubject>[] = [
  { label: '服务科目', value: ({ subjectName }) => subjectName, when: always },
  { label: '服务结果', value: ({ serviceResult }) => (serviceResult === 1 ? '完成' : '未完成') },
]

export const subjectRemarkRows: InfoRow<ServiceSubject>[] = [
  { label: '服务备注', value: ({ remark }) => remark, when: always },
]

/** The order's files by the stage that they come from. */
export const fileGroups = [
  { sourceType: FileStage.creation, title: '下单附件' },
  { sourceType: FileStage.arrival, title: '到达附件' },
  { sourceType: FileStage.result, title: '服务结果附件' },
]
