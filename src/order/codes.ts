import type { CodeTable } from '@/shell/display'

export const appointStatus: CodeTable<number> = [
  [1, '改约'],
  [2, '等通知'],
  [3, '请求关闭'],
  [4, '电呼'],
  [5, '请求关闭(客户审核)'],
  [6, '需再次上门'],
  [7, '智能改约'],
  [8, '改约'],
  [9, '等通知'],
  [10, '请求关闭'],
  [11, '跟进记录'],
]

export const auditStatus: CodeTable<number> = [
  [0, '审核驳回'],
  [1, '审核通过'],
  [2, '撤回申请'],
]

export const insuranceType: CodeTable<number> = [
  [1, '盗抢险'],
  [2, '责信险'],
  [25, `${config.BRAND_ZELMO}保服务`],
  [26, `${config.BRAND_ZELMO}保驾服务`],
  [27, `${config.BRAND_PAVONO}服务`],
  [28, `${config.BRAND_LIRATO}服务`],
]

export const formatPayStatus: CodeTable<number> = [
  [0, '未付款'],
  [1, '付款成功'],
  [2, '退款中'],
  [3, '退款成功'],
  [4, '待审核'],
  [5, '未付款'],
]

export const invoiceType: CodeTable<number> = [
  [0, '申请中'],
  [1, '申请成功'],
  [2, '申请失败'],
]

export const feeApplicationStatus: CodeTable<number> = [
  [0, '已撤回'],
  [1, '待审核'],
  [2, '已通过'],
  [3, '未通过'],
]

export const yesOrNo: CodeTable<number> = [
  [1, '是'],
  [0, '否'],
]

/** Where goods of our own brand come from; those of other brands have no source. */
export const GoodsSource = { branch: 0, wholesale: 1 } as const
