import { expect, it } from 'vitest'
import type { StaffCheck, VehicleOrderInfo } from '@/api/vehicle/orders'
import { infoLines, type InfoLine } from '@/components/cards/infoRow'
import { checkRows } from './checkRows'
import { collectionRows, handoverRows, returnedRows, returnRows } from './documentRows'
import { appointmentRows, carRows, feeRows } from './orderRows'
import { chargebackRows, filerRows, outcomeRows } from './resultRows'
import { orderView, type ErrandRow } from './view'

const told = (lines: InfoLine[]) => lines.map(({ label, value }) => `${label}=${value}`).join(' | ')
const panels = { showChanges() {}, async showTrace() {} }
const subjects = (...results: number[]) =>
  results.map((serviceResult, place) => ({ serviceResult, subjectName: `科目${place + 1}` }))
const returnInfo = {
  returnName: '刘静',
  returnProName: '广东省',
  returnCityName: '深圳市',
  returnAddress: '1号',
}
const result = [...outcomeRows, ...chargebackRows]
const workOrderRecordInfo = { rejectReason: '缺件' }

it.each<[ErrandRow[], VehicleOrderInfo, string]>([
  [carRows, { orderInfo: { contractEffectiveDay: 0, mortgageInfoJson: '{"LeaseType' } }, ''],
  [carRows, { orderInfo: { contractEffectiveDay: 30 } }, '合同生效天数=30天 | 距离超期天数=0天'],
  [
    carRows,
    { orderInfo: { mortgageInfoJson: '{"LeaseType":0,"LoanType":7}' } },
    '租赁类型=消费融 | 放款类型=',
  ],
  [carRows, { policyInfo: { isBatchOrder: false, corporateMobile: '1' } }, '法人联系人=1 | 批量车=否'],
  [appointmentRows, { orderInfo: { isExtraOrder: 1, linkMan: '陈', proName: '广东省' } }, '服务地址=广东省'],
  [feeRows, { orderInfo: { collectionStatus: 0 }, payInfo: { price: 0 } }, '收款状态=无需支付'],
  [handoverRows, { fileReceiveReturnInfo: { receiveMethod: 1 } }, '资料交付方式=快递邮寄 | 资料交付信息='],
  [
    collectionRows,
    { fileReceiveReturnInfo: { isCollectedFile: 1 } },
    '资料是否集齐=已集齐 | 资料集齐时间=请选择时间',
  ],
  [
    returnRows,
    { fileReceiveReturnInfo: { returnMethod: 2, returnInfo } },
    '资料归还方式=现场归还 | =广东省深圳市 1号',
  ],
  [
    returnedRows,
    {
      fileReceiveReturnInfo: {
        actualReturnMethod: 2,
        actualReturnDetail: { expressNumber: 'X', fileDetail: '绿本' },
      },
    },
    '资料明细=绿本',
  ],
  [
    result,
    { recordInfo: subjects(0, 1), workOrderRecordInfo },
    '处理结果=部分完成 | 已完成=科目2 | 退单原因=缺件',
  ],
  [result, { recordInfo: subjects(1, 1), workOrderRecordInfo }, '处理结果=全部完成'],
  [result, { recordInfo: subjects(1, 0, 0), workOrderRecordInfo }, ''],
])('rows %#', (rows, order, shown) =>
  expect(told(infoLines(rows, { ...orderView(order), panels }))).toBe(shown),
)

const assessed = { appraisalStatus: 2, responseDuration: 5 }

it.each<[StaffCheck, string]>([
  [{ ...assessed, acceptLimitState: 2 }, '响应时长=5分钟 | 录单时长=0天'],
  [
    { ...assessed, cerRegistDate: '2026-12-20', recordTime: '2026-12-22T23:59:00' },
    '响应时长=5分钟 | 录单时长=2天',
  ],
  [
    { ...assessed, cerRegistDate: '2026-12-23', recordTime: '2026-12-20T08:00:00' },
    '响应时长=5分钟 | 录单时长=0天',
  ],
  [
    { appraisalStatus: 0, servicePerson: '李伟', returnAuditState: 0, returnRejectReason: '模糊' },
    '归还是否合格=不合格 | 归还不合格原因=模糊',
  ],
])('the quality check %j', (check, shown) => expect(told(infoLines(checkRows, check))).toBe(shown))

it('a company is on file without the rows of a person', () => {
  const filer = { recordHolder: '李伟', recordExpiredTime: '2027-01-01T00:00:00' }
  expect(told(infoLines(filerRows({ recordObject: 2 }), filer))).toBe('备案是否有期限=否')
})
