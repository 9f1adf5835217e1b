import { FilingObject } from '@/api/vehicle/filing'
import type { CodeTable } from '@/shell/display'

export const dataReturnMethod: CodeTable<number> = [
  [1, '快递邮寄'],
  [2, '现场归还'],
  [3, `${config.QNINFOS_BRANDNAME}总部转交`],
]

export const workStatusVB: CodeTable<number> = [
  [0, '待提交'],
  [3, '调度中'],
  [4, '等待工程师接单'],
  [5, '重新调度'],
  [6, '已接单'],
  [9, '已完成'],
  [10, '已关闭'],
  [11, '质检中'],
  [12, '质检驳回'],
]

export const payStatusVB: CodeTable<number> = [
  [0, '无需支付'],
  [1, '未收款'],
  [2, '已收款'],
  [3, '已退款'],
  [4, '退款失败'],
]

export const installResultVB: CodeTable<number> = [
  [0, '安装成功'],
  [1, '客户拒绝安装'],
  [2, '车主或车辆不在场'],
]

export const fileSource: CodeTable<number> = [
  [1, `${config.BRAND_TESSARY}仓库文书`],
  [2, '客户自带'],
  [3, '电子版材料'],
]

export const dataReceiveMethod: CodeTable<number> = [
  [1, '快递邮寄'],
  [2, '车管所会面'],
]

export const collectedState: CodeTable<number> = [
  [1, '已集齐'],
  [0, '未集齐'],
]

export const monthlyAccount: CodeTable<number> = [
  [0, '不使用'],
  [1, '使用'],
]

/** From whose stock the documents of an errand come. */
export const Warehouse = { servicePerson: 1, recorder: 0 } as const

export const deliveryWarehouse: CodeTable<number> = [
  [Warehouse.servicePerson, '服务人员仓库'],
  [Warehouse.recorder, '录单人仓库'],
]

export const filingObject: CodeTable<number> = [
  [FilingObject.persons, '备案办理人'],
  [FilingObject.company, '备案公司'],
]

export const leaseType: CodeTable<number> = [
  [0, '消费融'],
  [1, '车主融'],
]

export const loanType: CodeTable<number> = [
  [0, '先抵后放'],
  [1, '先放后抵'],
]

export const checkState: CodeTable<number> = [
  [1, '合格'],
  [0, '不合格'],
]
