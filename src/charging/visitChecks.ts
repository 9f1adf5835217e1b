import type { Visit } from '@/api/charging/orders'
import { atField, type Check } from '@/shell/screen/checks'

/** The address needs no district, and any text counts as a telephone number. */
export const visitChecks = (visit: Visit): Check[] =>
  atField('visit', [
    { fails: () => !visit.linkMan, text: '请输入联系人姓名' },
    { fails: () => !visit.linkTel, text: '请输入联系电话' },
    { fails: () => !visit.proCode || !visit.cityCode, text: '请选择服务地址，精确到省市' },
    { fails: () => !visit.installAddress, text: '请输入详细地址' },
  ])
