import type { StaffCheck, VehicleOrderInfo } from '@/api/vehicle/orders'
import { always, type InfoLine, type InfoRow } from '@/components/cards/infoRow'
import { nameWithLogin } from '@/components/pickers/people'

type Text = string | null | undefined

export const orderRows: InfoRow<VehicleOrderInfo>[] = [
  { label: '客户名称：', value: ({ orderInfo }) => orderInfo?.customerName, when: always },
  { label: '机动车所有人：', value: ({ carInfo }) => carInfo?.userName, when: always },
  { label: '机动车所有人电话：', value: ({ carInfo }) => carInfo?.userTel, when: always },
  { label: '车架号：', value: ({ carInfo }) => carInfo?.vinNumber, when: always },
  { label: '抵押权人：', value: ({ orderInfo }) => orderInfo?.mortgagee, when: always },
  { label: '服务科目：', value: ({ orderInfo }) => orderInfo?.serviceSubject, when: always },
]

const person = (label: string, who: `${'distribute' | 'record' | 'service'}Person`): InfoRow<StaffCheck> => ({
  label,
  value: (check) => nameWithLogin(check[who], check[`${who}Code`]),
  when: always,
})

export const personRows = [
  person('调度人员：', 'distributePerson'),
  person('录单人员：', 'recordPerson'),
  person('服务人员：', 'servicePerson'),
]

export const faultLines = (label: string, reason: Text): InfoLine[] => [
  { label, value: '不合格', tone: 'wrong' },
  { label: '不合格原因：', value: reason ?? '' },
]
