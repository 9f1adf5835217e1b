import type { AddOrderInfo, InsuranceInfo, PriceRow, Subject } from '@/api/install/creation'
import { CarPayment, insuranceOne, insuranceTwo } from '../codes'

export const ownBrand = {
  brandId: config.QNINFOS_BRANDID,
  brandCode: config.QNINFOS_BRANDCODE,
  brandName: config.QNINFOS_BRANDNAME,
}

export type Insurance = Subject & { workInsurInfo: InsuranceInfo }
export type InsuranceGoods = Pick<
  Subject['workGoodsInfo'],
  'goodsId' | 'goodsName' | 'saleName' | 'goodsType'
>

const isOfType = (types: number[], { workGoodsInfo }: Subject) => types.includes(workGoodsInfo.goodsType ?? 0)
export const isInsurance = (subject: Subject) => isOfType([...insuranceOne, ...insuranceTwo], subject)
export const coversLoan = (subject: Subject) => isOfType(insuranceTwo, subject)

export const insuranceOf = (form: AddOrderInfo) =>
  form.workGoodsInfo.find((subject): subject is Insurance => !!subject.workInsurInfo)

function dropInsurance(form: AddOrderInfo) {
  form.workGoodsInfo = form.workGoodsInfo.filter((subject) => !isInsurance(subject))
  form.insuranceType = form.insuranceName = null
}

/**
 * Takes the one goods of the mall that an order can have. The chosen insurance is dropped when this is another goods
 * than before, or one that can't be insured.
 */
export function takeGoods(form: AddOrderInfo, subject: Subject, row: PriceRow) {
  const { id, goodsId, goodsName, saleName, goodsPrice, goodsType, isInsurance } = row
  subject.showInsurance = goodsType === 0 && isInsurance !== 0
  if (subject.workGoodsInfo.goodsId !== goodsId || !subject.showInsurance) dropInsurance(form)
  subject.workGoodsInfo = {
    ...ownBrand,
    goodsSource: form.goodsSource,
    goodsId,
    goodsName,
    goodsPriceId: id,
    saleName,
    goodsPrice,
    goodsType,
    isInsurance,
  }
}

export function removeSubject(form: AddOrderInfo, subject: Subject) {
  form.workGoodsInfo = form.workGoodsInfo.filter((other) => other !== subject)
  if (subject.groupCode) dropInsurance(form)
}

/** Empties the details of insurance and credit: what was entered for one type of insurance doesn't hold for another. */
export function resetInsuranceDetails(form: AddOrderInfo) {
  form.workCreditInfo = {
    idType: null,
    idNumber: null,
    loanPeriod: null,
    payType: CarPayment.instalments,
    ticketPrice: null,
    loanPrice: null,
  }
  const insurance = insuranceOf(form)
  if (!insurance) return
  insurance.workInsurInfo = {
    delayNum: 0,
    insurFeePrice: null,
    insurancePeriod: null,
    insuranceType: null,
    pilferPrice: null,
    repaidId: null,
    repaidName: null,
  }
}

export function insure(form: AddOrderInfo, { groupCode }: Subject, goods: InsuranceGoods) {
  const { goodsId, goodsName, saleName = null, goodsType = null } = goods
  const workGoodsInfo = {
    ...ownBrand,
    goodsSource: form.goodsSource,
    goodsId,
    goodsName,
    saleName,
    goodsType,
  }
  form.insuranceType = goodsType
  form.insuranceName = saleName
  const before = insuranceOf(form)
  const isAnother = before && before.workGoodsInfo.goodsId !== goodsId
  const workInsurInfo: InsuranceInfo = {
    ...before?.workInsurInfo,
    // Both belong to the former insurance.
    ...(isAnother && { insurancePeriod: null, pilferPrice: null }),
    insuranceType: goodsType,
  }
  if (before) {
    before.workGoodsInfo = workGoodsInfo
    before.workInsurInfo = workInsurInfo
  } else form.workGoodsInfo.push({ workGoodsInfo, workInsurInfo, groupCode })
}

/** Why no further subject can be added. */
export function refusalToAdd({ goodsSource, workGoodsInfo: subjects }: AddOrderInfo, fromMall: boolean) {
  if (fromMall && goodsSource === null) return '请选择设备来源'
  if (fromMall && subjects.length) return '当前工单仅可以选择一个商品'
  return subjects.length >= 10 ? '服务科目最多可添加10个' : undefined
}

export function findFault(form: AddOrderInfo, fromMall: boolean) {
  const subjects = form.workGoodsInfo
  if (fromMall && form.goodsSource === null) return '请选择设备来源'
  const mustBeInsured = subjects.some((one) => one.showInsurance && one.workGoodsInfo.isInsurance === 1)
  if (mustBeInsured && !insuranceOf(form)) return '请选择保险'
  for (const { workGoodsInfo: goods } of subjects) {
    if (!goods.goodsId && !goods.coopProductId) return '请选择服务科目'
    if (!fromMall && !goods.brandId) return '请选择品牌'
  }
  return subjects.length ? undefined : '请添加服务科目'
}
