// What was ordered, where, for which car and at what price.
import type { ReserveFund } from '@/api/vehicle/orders'
import { always, type InfoRow } from '@/components/cards/infoRow'
import { yesOrNo } from '@/order/codes'
import { addressText, codeText, dayOrBlank, minuteOrBlank, spaced } from '@/shell/display'
import { leaseType, loanType, payStatusVB } from '../../codes'
import { actualPlace } from '../../order'
import { nameWithLogin } from '@/components/pickers/people'
import {
  contact,
  onlyIf,
  unlessExtra,
  withUnit,
  type ErrandRow,
  type ErrandView,
  type OrderView,
  type Row,
} from './view'

export const clientRows: Row[] = [
  { label: '工单编号', main: true, value: ({ info }) => info.appCode, copy: true },
  { label: '客户', value: ({ info }) => info.customerName },
  { label: '子公司', value: ({ info }) => info.subCompanyName },
]
export const subjectRow: Row = { label: '服务科目', value: ({ info }) => info.serviceSubject }
export const timeRow: Row = {
  label: '要求时间',
  main: true,
  value: ({ info }) => minuteOrBlank(info.requireTime),
}
export const contactRow: Row = {
  ...contact('联系人', ({ info }) => [info.linkMan, info.linkTel]),
  main: true,
}
export const plateRows: Row[] = [
  { label: '车架号', value: ({ car }) => car.vinNumber, copy: true },
  { label: '车牌号', main: true, value: ({ car }) => car.plateNumber, copy: true },
]
export const applicationRow: Row = {
  label: '申请编号',
  value: ({ mortgage }) => mortgage.vhsAppCode,
  copy: true,
}

export const staffRows: Row[] = [
  { label: '服务团队', value: () => config.QNINFOS_BRANDNAME, when: always },
  {
    label: '姓名',
    value: ({ service }) => nameWithLogin(service.serviceName, service.serviceCode),
    when: ({ service }) => service.serviceCode,
  },
]

export const basicRows: Row[] = [
  ...clientRows,
  subjectRow,
  { label: '线索推荐人', value: ({ extra, policy }) => (extra ? policy.cluePersonName : '') },
]

const actualAddress = ({ order }: OrderView) => addressText(actualPlace(order))

export const appointmentRows: ErrandRow[] = [
  ...unlessExtra(timeRow),
  {
    label: '服务地址',
    value: ({ info }) => info.proName && spaced(info.proName, info.cityName, info.areaName, info.address),
  },
  ...unlessExtra(
    contactRow,
    contact('第二联系人', ({ info }) => [info.secondLinkMan, info.secondLinkTel]),
    { label: '上牌地点', value: ({ info }) => info.licensingPlace },
    { label: '实际办理地点', value: actualAddress },
    { label: '预约备注', value: ({ info }) => info.appointRemark },
  ),
]

const changesLink = (valuesOf: (view: ErrandView) => string[]) => (view: ErrandView) => ({
  text: '变更记录',
  open: () => view.panels.showChanges(valuesOf(view)),
})

const funders = ({ info: { allFundSide, fundSide } }: OrderView) =>
  allFundSide?.length === 0 ? [fundSide ?? ''] : (allFundSide ?? [])

/** Days after which a contract's mortgage is overdue. */
const term = 30
const age = ({ info }: OrderView) => info.contractEffectiveDay ?? 0

const isKnown = (value: unknown) => !!value || value === 0

export const carRows: ErrandRow[] = [
  ...plateRows,
  contact('机动车所有人', ({ car }) => [car.userName, car.userTel]),
  contact('买方联系人', ({ info }) => [info.buyerLinkMan, info.buyerLinkTel]),
  {
    label: '抵押权人',
    value: ({ info }) => info.mortgagee,
    link: changesLink(({ info }) => info.mortgageeRecord ?? []),
  },
  { label: '车辆说明', value: ({ car }) => car.remark },
  applicationRow,
  { label: '渠道全称', value: ({ mortgage }) => mortgage.ChannelFullName },
  {
    label: '租赁类型',
    value: ({ mortgage }) => codeText(leaseType, mortgage.LeaseType),
    when: ({ mortgage }) => isKnown(mortgage.LeaseType),
  },
  {
    label: '放款类型',
    value: ({ mortgage }) => codeText(loanType, mortgage.LoanType),
    when: ({ mortgage }) => isKnown(mortgage.LoanType),
  },
  { label: 'vu大区', value: ({ mortgage }) => mortgage.CompanyRegion },
  { label: 'vu分公司', value: ({ mortgage }) => mortgage.SubCompanyName },
  { label: '产品方案类型', value: ({ info }) => info.productSolutionType },
  { label: 'vu合同状态', value: ({ info }) => info.contractStatus },
  { label: '产品类别', value: ({ info }) => info.productCategory },
  { label: '资金方', value: ({ info }) => info.fundSide, link: changesLink(funders) },
  { label: '合同生效时间', value: ({ info }) => dayOrBlank(info.contractEffectiveTime) },
  ...onlyIf<OrderView>(
    (view) => age(view) > 0,
    { label: '合同生效天数', value: (view) => `${age(view)}天` },
    { label: '距离超期天数', value: (view) => `${term - age(view)}天`, when: (view) => age(view) <= term },
    {
      label: '超期天数',
      value: (view) => `${age(view) - term}天`,
      when: (view) => age(view) > term,
      tone: () => 'wrong',
    },
  ),
  { label: '政策资料类型', value: ({ policy }) => policy.policyFileTypeName },
  { label: '结清类型', value: ({ policy }) => policy.settleStatusTypeName },
  { label: '特殊订单类型', value: ({ policy }) => policy.specialType },
  { label: '车系', value: ({ policy }) => policy.carsBelong },
  { label: '品牌', value: ({ policy }) => policy.carsBrand },
  { label: '车型', value: ({ policy }) => policy.carType },
  { label: '年款', value: ({ policy }) => policy.carsYear || '' },
  { label: '买方公司', value: ({ policy }) => policy.buyerCompany },
  {
    ...contact('法人联系人', ({ policy }) => [policy.corporateName, policy.corporateMobile]),
    when: undefined,
  },
  {
    label: '批量车',
    value: ({ policy: { isBatchOrder } }) => (isBatchOrder ? '是' : isBatchOrder === false ? '否' : ''),
  },
]

export const feeRows: Row[] = [
  { label: '收款状态', value: ({ info }) => codeText(payStatusVB, info.collectionStatus) },
  { label: '结算方式', value: ({ pay }) => pay.payTypeName },
  { label: '收款金额', main: true, value: ({ pay }) => withUnit(pay.price, '元') },
  { label: '报价备注', value: ({ pay }) => pay.feeRemark },
  { label: '是否申请备用金', value: ({ policy }) => codeText(yesOrNo, policy.applyFee) },
]

export const fundRows: InfoRow<ReserveFund>[] = [
  { label: '费用用途', value: ({ feePurposeName }) => feePurposeName, when: ({ feePurpose }) => feePurpose },
  { label: '费用原因', value: ({ feeReasonName }) => feeReasonName, when: ({ feeReason }) => feeReason },
  { label: '费用金额', value: ({ fee }) => withUnit(fee, '元') },
]
