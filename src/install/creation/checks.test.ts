import { beforeEach, expect, it, vi } from 'vitest'
import { getliabilityPrice, type AddOrderInfo } from '@/api/install/creation'
import { stopped } from '@/shell/screen/useAction'
import { checkData, hasEntries } from './checks'
import { form as start } from './store'

vi.mock('@/api/install/creation')
beforeEach(() => void vi.mocked(getliabilityPrice).mockReset().mockResolvedValue(88))

type Changes = Partial<Record<'head' | 'car' | 'credit' | 'cover' | 'service' | 'fee' | 'tag', object>>

const empty = () => JSON.parse(JSON.stringify(start)) as AddOrderInfo

function filled({ head, car, credit, cover, service, fee, tag }: Changes, goodsType?: number) {
  const form = empty()
  const place = { proCode: '33', cityCode: '3301', areaCode: '330108', installAddress: '江南大道' }
  const visit = { linkMan: '王', linkTel: '0571-8888888', installTime: '2026-12-27T10:00:00.000Z' }
  const model = { carBrandId: 'B', carSeriesId: 'S', carModelName: '豪华型', carType: 1 }
  const loan = { ticketPrice: '1234567890.55', payType: 1, loanPeriod: 18, loanPrice: '100000' }
  Object.assign(form.workOrderInfo, place, visit, head)
  Object.assign(
    form.workCarInfo,
    model,
    { plateNumber: '粤B12345挂', userName: '李', userTel: '138********' },
    car,
  )
  Object.assign(form.workServiceInfo, { privoder: 1 }, service)
  Object.assign(form.workFeeInfo, fee)
  Object.assign(form.workTagInfo, tag)
  form.workCreditInfo = { idType: 1, idNumber: '32010219900101123x', ...loan, ...credit }
  const workInsurInfo = { insuranceType: goodsType ?? null, repaidName: '银行', insurancePeriod: 2, ...cover }
  if (goodsType) form.workGoodsInfo.push({ workGoodsInfo: { goodsType }, workInsurInfo })
  return form
}

const badVin = '车架号需输入17位数，不可输入“空格/O/Q/I”，请修改'

it.each<[Changes, string | undefined, number?]>([
  [{}, undefined],
  [{ head: { linkTel: '05718888888' } }, '请正确填写联系人电话'],
  [{ head: { linkTel: '138********' } }, '请正确填写联系人电话'],
  [{ head: { areaCode: '' } }, '请选择省/市/区'],
  [{ head: { customerId: config.XMXYYXCUSTOMERID } }, '请填写车架号'],
  [{ car: { plateNumber: '' } }, '车架号或车牌号至少有一项必填'],
  [{ car: { plateNumber: '粤b12345' } }, '请填写车牌号(字母大写)'],
  [{ car: { plateNumber: '粤B1234' } }, '请填写车牌号(字母大写)'],
  [{ car: { plateNumber: '粤B1234挂' } }, undefined],
  [{ car: { vinNumber: 'LSVAB2BR6KN12345' } }, badVin],
  [{ car: { vinNumber: 'LSVAB2BR6KN12345O' } }, badVin],
  [{ car: { vinNumber: 'IOQ' }, tag: { typeCode: 'TZC' } }, undefined],
  [{ car: { carModelName: '未定义车型' } }, undefined],
  [{ fee: { payTypeName: '货到付款' } }, '请填写结算方式修改原因'],
  [{ service: { privoder: 0 } }, '请选择是否集中处理'],
  [{ service: { privoder: null } }, '请选择施工团队', 1],
  [{ credit: { idNumber: '3201021990010112x' } }, '请填写正确的身份证号', 1],
  [{ credit: { idType: 2, idNumber: '9'.repeat(17) } }, '请填写正确的统一社会信用代码', 1],
  [{ credit: { idType: 3, idNumber: '9'.repeat(26) } }, '其他证件号码最多25位', 1],
  [{ credit: { loanPrice: '' } }, undefined, 1],
  [{ credit: { loanPrice: '0100' } }, '贷款金额最多输入10位整数', 27],
  [{ credit: { ticketPrice: '12345678901.5' } }, '开票价格整数位不能超过10位', 27],
  [{ credit: { payType: 2, loanPeriod: 0 }, cover: { insurancePeriod: 0 } }, undefined, 27],
  [{ credit: { loanPeriod: 0 } }, '请选择贷款期限', 27],
  [{ cover: { insurancePeriod: null } }, '请选择保险期限', 1],
])('%j: %s', async (changes, wrong, goodsType) => {
  expect(await checkData(filled(changes, goodsType))).toBe(wrong)
})

it('sends no insurance of a loan without its premium', async () => {
  vi.mocked(getliabilityPrice).mockResolvedValueOnce(undefined).mockRejectedValueOnce(new Error('offline'))
  expect(await checkData(filled({}, 2))).toBe('自动获取保费失败')
  await expect(checkData(filled({}, 2))).rejects.toBe(stopped)
})

it.each<[object, boolean, boolean, boolean, boolean]>([
  [{}, false, false, false, false],
  [{ customerId: 'C1' }, false, false, false, true],
  [{ customerId: 'C1' }, true, false, false, false],
  [{ custStoreId: 'S1' }, true, false, false, true],
  [{ custStoreId: 'S1', custSettleId: 'J1' }, false, true, false, false],
  [{ custStoreId: 'S1', custSettleId: 'J1' }, false, true, true, true],
])(
  '%j with locks %s, %s and a choice of units %s is an entry: %s',
  (head, lockCust, lockStore, settleMark, is) => {
    const form = { ...empty(), settleMark }
    Object.assign(form.workOrderInfo, head)
    expect(hasEntries(form, { lockCust, lockStore })).toBe(is)
  },
)
