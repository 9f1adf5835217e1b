import type { OrderDraft } from '@/api/general/creation'
import type { GeneralOrder } from '@/api/general/orders'
import { isMobile } from '@/order/patterns'
import type { Check } from '@/shell/screen/checks'

const fixedLine = /^0\d{2,3}-?\d{7,8}$/

export const draftChecks = (draft: OrderDraft): Check[] => [
  { fails: () => !draft.serviceSubject.length, text: '请选择服务科目' },
  { fails: () => !draft.linkMan, text: '请输入联系人姓名' },
  { fails: () => !draft.linkTel, text: '请输入联系方式' },
  {
    fails: () => !isMobile(draft.linkTel!) && !fixedLine.test(draft.linkTel!),
    text: '请输入含11位数手机号或者正确的电话号码',
  },
  { fails: () => !draft.proCode || !draft.cityCode || !draft.areaCode, text: '请选择服务地址并且精确到区级' },
  { fails: () => !draft.address, text: '请输入详细地址' },
]

/** The fields of the form: filled from a saved order, or empty. */
export const draftOf = (order: Partial<GeneralOrder> = {}): OrderDraft => ({
  id: order.id,
  appCode: order.appCode,
  serviceSubject: order.serviceSubject ?? [],
  linkMan: order.linkMan,
  linkTel: order.linkTel,
  requiredTime: order.requiredTime,
  proCode: order.proCode,
  proName: order.proName ?? '',
  cityCode: order.cityCode,
  cityName: order.cityName ?? '',
  areaCode: order.areaCode,
  areaName: order.areaName ?? '',
  address: order.address,
  remark: order.remark,
  institutionCode: order.institutionCode,
  institutionName: order.institutionName,
  teamCode: order.teamCode,
  teamName: order.teamName,
  operatingInfo: order.operatingInfo?.operId ? order.operatingInfo : {},
})
