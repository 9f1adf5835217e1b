import { codeText, minuteOrBlank, spaced } from '@/shell/display'
import { installResultVB } from '../../codes'
import { applicationRow, clientRows, contactRow, plateRows, subjectRow, timeRow } from './orderRows'
import { handledRow } from './resultRows'
import type { OrderView, Row } from './view'

export const isFitted = ({ policy }: OrderView) => policy.installResult === 0

export const basicRows: Row[] = [
  ...clientRows,
  { label: '提交工单时间', value: ({ info }) => minuteOrBlank(info.createdAt) },
  subjectRow,
]

export const appointmentRows: Row[] = [
  contactRow,
  timeRow,
  {
    label: '服务地址',
    value: ({ info }) => info.proName && spaced(info.proName, info.cityName, info.address),
  },
]

export const carRows: Row[] = [...plateRows, applicationRow]

export const resultRows: Row[] = [
  handledRow,
  { label: '服务结果', value: ({ policy }) => codeText(installResultVB, policy.installResult) },
  { label: '设备编码', value: (view) => (isFitted(view) ? view.policy.vhsEquipNo : '') },
]
