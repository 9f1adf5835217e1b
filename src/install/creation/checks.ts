import {
  getliabilityPrice,
  isAppCodeFree,
  type AddOrderInfo,
  type NewOrderHead,
} from '@/api/install/creation'
import { clientTraits } from '@/order/clientTraits'
import { isPhone } from '@/order/patterns'
import { firstFailure, type Check, type Fault } from '@/shell/screen/checks'
import { stopped } from '@/shell/screen/useAction'
import { isTypable } from '../vin/vin'
import { CarPayment } from './codes'
import { coversLoan, insuranceOf, type Insurance } from './subjects/subjects'

const patterns = {
  /** Clients may replace all but the first three digits with asterisks. */
  ownerPhone: /^1[3-9]\d[\d*]{8}$/,
  /** A trailer's plate ends with a Chinese character in place of its last digit: 粤B1234挂. */
  plate: /^[\u4e00-\u9fa5][A-Z\d_]{5,}[A-Z\d_\u4e00-\u9fa5]$/,
  identityCard: /^\d{17}[\dXx]$/,
  loan: /^[1-9]\d{0,9}$/,
}

/** For the `catch` of a request that a check needs: ends the user's action without a notice. */
function stopQuietly(): never {
  throw stopped
}

export const numberTaken = '同一客户下不能存在重复的工单编号'
export const isNumberTaken = async (head: NewOrderHead) =>
  !(await isAppCodeFree(head).catch(stopQuietly)) && !!head.appCode

/** "TZC" are special vehicles, whose VINs follow other rules. */
export const takesAnyVin = (form: AddOrderInfo) => form.workTagInfo.typeCode === 'TZC'

export const settlesOtherwise = ({ workOrderInfo, workFeeInfo }: AddOrderInfo) =>
  (workOrderInfo.balanceTypeName ?? null) !== (workFeeInfo.payTypeName ?? null)

const refuse = (wrong: unknown, text: string): Check => ({ fails: () => wrong, text })
const needs = (value: unknown, text: string) => refuse(!value, text)
const shaped = (value: string | null | undefined, pattern: RegExp, text: string) =>
  refuse(value && !pattern.test(value), text)

const visitChecks = ({ workOrderInfo: head }: AddOrderInfo) => [
  needs(head.linkMan, '请填写联系人'),
  needs(head.linkTel, '请填写联系人电话'),
  refuse(head.linkTel && !isPhone(head.linkTel), '请正确填写联系人电话'),
  needs(head.installTime, '请选择要求时间'),
  needs(head.proCode && head.cityCode && head.areaCode, '请选择省/市/区'),
  needs(head.installAddress, '请填写详细地址'),
]

function carChecks(form: AddOrderInfo) {
  const { plateNumber, vinNumber: vin, userName, userTel } = form.workCarInfo
  const whole = [
    needs(plateNumber, '请填写车牌号'),
    needs(vin, '请填写车架号'),
    needs(userName, '请填写车主姓名'),
    needs(userTel, '请填写车主电话'),
  ]
  return [
    ...(clientTraits(form.workOrderInfo.customerId).carFieldsRequired ? whole : []),
    needs(vin || plateNumber, '车架号或车牌号至少有一项必填'),
    refuse(
      vin && !takesAnyVin(form) && !(vin.length === 17 && isTypable(vin)),
      '车架号需输入17位数，不可输入“空格/O/Q/I”，请修改',
    ),
    shaped(plateNumber, patterns.plate, '请填写车牌号(字母大写)'),
    shaped(userTel, patterns.ownerPhone, '请正确填写车主电话'),
  ]
}

function insuranceChecks(form: AddOrderInfo, insurance: Insurance) {
  const car = form.workCarInfo
  const cover = insurance.workInsurInfo
  const { idType, idNumber, loanPrice, ticketPrice, payType, loanPeriod } = form.workCreditInfo ?? {}
  const id = idNumber ?? ''

  async function lacksPremium() {
    const premium = await getliabilityPrice(form, insurance).catch(stopQuietly)
    if (premium !== undefined) cover.liabilityPrice = premium
    return premium === undefined
  }
  const loan = [
    needs(loanPrice, '请填写贷款金额'),
    shaped(loanPrice, patterns.loan, '贷款金额最多输入10位整数'),
    { fails: lacksPremium, text: '自动获取保费失败' },
  ]

  return [
    needs(car.carBrandId, '请选择车辆品牌'),
    needs(car.carSeriesId, '请选择车系'),
    needs(car.carModelName, '请选择车型'),
    refuse(car.carModelName === '未定义车型', '包含保险时请选择具体车型'),
    needs(car.userName, '请填写车主姓名'),
    needs(car.userTel, '请填写车主电话'),
    needs(car.carType, '请选择车辆类型'),
    needs(idType, '请选择证件类型'),
    needs(id, '请填写证件号码'),
    refuse(idType === 1 && !patterns.identityCard.test(id), '请填写正确的身份证号'),
    refuse(idType === 2 && id.length !== 18, '请填写正确的统一社会信用代码'),
    refuse(idType === 3 && id.length > 25, '其他证件号码最多25位'),
    ...(coversLoan(insurance) ? loan : []),
    needs(ticketPrice, '请填写开票价格'),
    refuse(/^[^.]{11}/.test(ticketPrice ?? ''), '开票价格整数位不能超过10位'),
    needs(payType, '请选择付款方式'),
    needs(loanPeriod || (loanPeriod === 0 && payType === CarPayment.full), '请选择贷款期限'),
    needs(cover.repaidName, '请填写第一受益人'),
    needs(cover.insurancePeriod || cover.insurancePeriod === 0, '请选择保险期限'),
  ]
}

/**
 * The first fault of the form, if any. Also completes the form: sets the premium and the remark's type, and removes the
 * credit when there is no insurance.
 */
export async function checkData(form: AddOrderInfo): Promise<Fault | undefined> {
  const insurance = insuranceOf(form)
  const { workServiceInfo: service, remarkInfo } = form
  let wrong = await firstFailure([
    ...visitChecks(form),
    ...carChecks(form),
    ...(insurance ? insuranceChecks(form, insurance) : []),
  ])
  if (wrong) return wrong
  if (!insurance) form.workCreditInfo = null
  wrong = await firstFailure([
    refuse(settlesOtherwise(form) && !remarkInfo.remark, '请填写结算方式修改原因'),
    refuse(service.privoder === null, '请选择施工团队'),
    refuse(service.privoder === 0 && !service.serviceType, '请选择是否集中处理'),
  ])
  if (!wrong && remarkInfo.remark) remarkInfo.type = 6
  return wrong
}

/** Whether the user has entered anything; what his role has filled in doesn't count. */
export function hasEntries(
  form: AddOrderInfo,
  { lockCust, lockStore }: Record<'lockCust' | 'lockStore', boolean>,
) {
  const locked = lockCust || lockStore
  const given = [
    'orderType',
    'orderTypeName',
    ...(locked ? ['customerId', 'customerName'] : []),
    ...(lockStore ? ['custStoreId', 'custStoreName', 'custStoreCode'] : []),
    ...(lockStore && !form.settleMark
      ? ['custSettleId', 'custSettleName', 'isCustomer', 'custCoopType']
      : []),
  ]
  const entered = Object.entries(form.workOrderInfo).some(([name, value]) => value && !given.includes(name))
  return entered || (locked && form.workGoodsInfo.length > 0)
}
