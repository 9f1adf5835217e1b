import type { CodeTable } from '@/shell/display'

export const businessTypes: CodeTable<string> = [
  ['SYC', '商用车'],
  ['CYC', '乘用车'],
  ['TZC', '特种车'],
]

export const goodsSources: CodeTable<number> = [
  [0, '分仓货品'],
  [1, '批发货品'],
]

/** "集中处理": whether many cars are worked on at one place. */
export const serviceTypes: CodeTable<number> = [
  [6, '是'],
  [4, '否'],
]

export const payTypeList: CodeTable<number> = [
  [0, '预付账款'],
  [1, '货到付款'],
  [2, '周期结算'],
]

export const idTypes: CodeTable<number> = [
  [1, '身份证'],
  [2, '统一社会信用代码'],
  [3, '其他'],
]

export const CarPayment = { instalments: 1, full: 2 }

export const carPayments: CodeTable<number> = [
  [CarPayment.instalments, '分期'],
  [CarPayment.full, '全款'],
]

/** Types of insurance that cover the car. */
export const insuranceOne = [1, 25, 26]
/** Types of insurance that cover the loan; the premium is worked out for each order. */
export const insuranceTwo = [2, 27, 28]
