import type { OtherOrder } from '@/api/finance/detail'
import type { VisitAddress } from '@/api/finance/orders'
import type { InfoRow } from '@/components/cards/infoRow'
import { addressText, codeText, day, dayOrBlank, joined, month, orBlank } from '@/shell/display'
import { withLineBreaks } from '../../breakTags'
import { addressType, intervieweeType } from '../../codes'
import { isNightVisit } from '../../order'
import type { OrderView } from '../orderView'
import { told, unlessZero } from './rows'

type Rows = InfoRow<OrderView>[]

const online = ({ offline }: OrderView) => !offline
const offline = (view: OrderView) => view.offline
const beforeLoan = (view: OrderView) => view.beforeLoan
const afterLoan = (view: OrderView) => !view.beforeLoan
const onCall = ({ call }: OrderView) => call

const listedAddress = (place: VisitAddress, index: number) =>
  `${index + 1}、${codeText(intervieweeType, place.intervieweeType)}-${place.intervieweeName ?? ''}-` +
  `${codeText(addressType, place.addressTypeCode)}\n${addressText(place)}`

/** Texts in the phone's copy may contain `<br>` tags, which become line breaks. Other markup is shown as plain text. */
const plain = (view: OrderView, text?: string | null) => (view.offline ? withLineBreaks(text) : text)

/** The clients' systems write a line break as the four characters `\r\n`. */
const withBreaks = (view: OrderView, text?: string | null) => plain(view, text?.replace(/\\r\\n/g, '\n'))

export const basicRows: Rows = [
  { label: '工单编号', main: true, value: ({ info }) => info.appCode, copy: true },
  { label: '工单类型', value: ({ info }) => info.orderTypeName },
  { label: '派单机构', value: ({ info }) => info.customerName },
  { label: '服务科目', value: ({ order }) => order.recordModule.subjectName },
]

export const appointmentRows: Rows = [
  { label: '联系人', value: ({ place }) => place.linkMan },
  { label: '被访人类型', value: ({ place }) => codeText(intervieweeType, place.intervieweeType) },
  { label: '被访人姓名', main: true, value: ({ place }) => place.intervieweeName },
  { label: '地址类型', value: ({ place }) => codeText(addressType, place.addressTypeCode) },
  { label: '服务地址', value: ({ place }) => addressText(place), copy: true },
  {
    label: '要求时间',
    main: true,
    value: ({ place }) => dayOrBlank(place.requiredTime),
    tags: ({ order, info, offline }) => ((offline ? info.isNightVisit : isNightVisit(order)) ? ['夜访'] : []),
  },
  { label: '预计上门时间', value: ({ business }) => orBlank(month)(business.appointTime), when: online },
  { label: '预计出发时间', value: ({ place }) => dayOrBlank(place.estimatedDepartureTime), when: offline },
  { label: '退案时间', value: ({ loan }) => dayOrBlank(loan.retreatTime) },
  {
    label: '备注',
    value: (view) => plain(view, view.info.remark),
    onCall,
    notes: ({ place: { allAddress } }) =>
      allAddress?.length ? ['所有访问地址：', ...allAddress.map(listedAddress)] : [],
  },
]

type NumberedOrder = OtherOrder & { position: number }

const isPlanned = (other: OtherOrder) =>
  other.addressType || other.applyPerson || other.applyPersonTel || other.estimatedDepartureTime
const wasVisited = (other: OtherOrder) =>
  other.isFindPerson ||
  other.addressInfoTopCode ||
  other.isFindCar ||
  other.carUseInfo ||
  other.isSiteTreatment

export const otherOrderRows: InfoRow<NumberedOrder>[] = [
  { label: ({ position }) => `${position}、地址类型`, value: (other) => other.addressType, when: isPlanned },
  { label: '外访人姓名', value: (other) => other.applyPerson, when: isPlanned },
  { label: '联系电话', value: (other) => other.applyPersonTel, when: isPlanned },
  {
    label: (other) => (wasVisited(other) ? '访问时间' : '预计上门时间'),
    value: (other) => day(other.estimatedDepartureTime),
    when: isPlanned,
  },
  {
    label: '是否见客户或亲属',
    value: (other) => other.isFindPerson && joined([other.isFindPerson, other.isFindPersonRemark], ' '),
  },
  {
    label: '地址信息',
    value: (other) =>
      other.addressInfoTopCode && joined([other.addressInfoTopCode, other.addressInfoChildCode], '-'),
  },
  { label: '是否见车', value: (other) => other.isFindCar },
  { label: '车辆情况', value: (other) => other.carUseInfo },
  {
    label: '是否现场处理',
    value: ({ isSiteTreatment, customerCommitmentDate }) =>
      isSiteTreatment &&
      joined([isSiteTreatment, told(' 客户承诺日期：', dayOrBlank(customerCommitmentDate))]),
  },
]

export const creditRows: Rows = [
  { label: '合同编号', value: ({ loan }) => loan.contractNumber, copy: true },
  { label: '合同签订日期', value: ({ loan }) => dayOrBlank(loan.contractDate), when: afterLoan },
  { label: '所属区域', value: ({ loan }) => loan.userProName },
  {
    label: (view) => (view.offline ? '借款人/承租人' : view.beforeLoan ? '申请人' : '服务对象'),
    value: ({ loan }) => loan.borrowerName,
    copy: true,
  },
  { label: '身份证号', value: ({ loan }) => loan.idCard },
  { label: '联系电话', value: (view) => plain(view, view.loan.linkPhone), onCall },
  { label: '剩余本金（元）', value: ({ loan }) => unlessZero(loan.resPrincipal), when: afterLoan },
  { label: '已还期数', value: ({ loan }) => unlessZero(loan.paymentPeriod), when: afterLoan },
  { label: '逾期天数（天）', value: ({ loan }) => unlessZero(loan.overdueDays), when: afterLoan },
  {
    label: '逾期账龄',
    value: ({ business }) => unlessZero(business.overdueGrade),
    when: (view) => online(view) && afterLoan(view),
  },
  { label: '逾期金额（元）', value: ({ loan }) => unlessZero(loan.overduePrincipal), when: afterLoan },
  {
    label: '相关联系人信息',
    value: (view) => withBreaks(view, view.loan.borrowerInfo),
    onCall,
    when: afterLoan,
  },
  { label: '电联情况', value: ({ loan }) => loan.electricRecording, copy: true, when: afterLoan },
  { label: '婚姻状况', value: ({ business }) => business.marriage, when: beforeLoan },
  {
    label: '配偶',
    value: ({ business: { spouseName, spousePhone } }) =>
      spouseName && joined([spouseName, spousePhone], ' '),
    when: beforeLoan,
  },
  { label: '子女状况', value: ({ business }) => (business.haveChild ? '有' : '无'), when: beforeLoan },
  { label: '贷款金额（元）', value: ({ business }) => unlessZero(business.loanTotal), when: beforeLoan },
  {
    label: '贷款年限（年）',
    value: ({ business }) => unlessZero(business.paymentFrequency),
    when: beforeLoan,
  },
  {
    label: (view) => (view.offline ? '外访要求' : '协催/外访要求'),
    value: (view) => withBreaks(view, view.loan.externalRequest),
    onCall,
  },
]

export const carRows: Rows = [
  { label: '车型', value: ({ car }) => car.carFullName },
  { label: '车辆类型', value: ({ business }) => business.carType, when: beforeLoan },
  { label: '车辆状况', value: ({ business }) => business.carSituation, when: beforeLoan },
  { label: '车架号', value: ({ car }) => car.vinNumber, when: afterLoan },
  { label: '车牌号', main: true, value: ({ car }) => car.plateNumber, when: afterLoan },
  { label: '车辆颜色', value: ({ car }) => car.color },
  { label: '购车单位', value: ({ business }) => business.carShop, when: beforeLoan },
  { label: '车辆价格（元）', value: ({ car }) => unlessZero(car.carPrice), when: beforeLoan },
  { label: '购车定金（元）', value: ({ business }) => unlessZero(business.carDeposit), when: beforeLoan },
  {
    label: '首付比例（%）',
    value: ({ business }) => unlessZero(business.carPricePercentage),
    when: beforeLoan,
  },
]
