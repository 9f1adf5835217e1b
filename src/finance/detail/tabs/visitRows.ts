// What a visit has brought to light about the borrower and his car.
import { codeText, codeTexts, dayOrBlank, minuteOrBlank } from '@/shell/display'
import { accidentType, accidentTypeSQ, addressCategory, marriageType, repaymentMethod } from '../../codes'
import { isOffset } from '../../order'
import { told } from './rows'
import { graded, numbered, question, unnumbered, yesOrNo, type VisitRows, type VisitView } from './visitView'

export const serviceRows: VisitRows = [
  { label: '访问时间', value: ({ order }) => minuteOrBlank(order.recordModule.accessTime) },
  {
    label: '地址类别',
    value: ({ category }) => codeText(addressCategory, category),
    when: ({ beforeLoan }) => !beforeLoan,
  },
]

const askedAll = ({ layout }: VisitView) => layout !== 'short'
const repays = (view: VisitView) => numbered(view) && view.record.NoCommitmentDate !== 1

function promisedDate({ record: { NoCommitmentDate, CustomerCommitmentDate } }: VisitView) {
  if (NoCommitmentDate === 1) return '无承诺日期'
  return NoCommitmentDate === 0 && dayOrBlank(CustomerCommitmentDate)
}

export const customerRows: VisitRows = [
  {
    label: question(1, '客户及家庭收入情况-客户本人'),
    value: ({ record }) => yesOrNo(record.IsCustomer, '已获取', '未获取'),
    notes: ({ record }) =>
      record.IsCustomer === 1
        ? [
            told('单位性质：', record.CustomerUnitProperties),
            told('工作年限：', record.CustomerWorkingYears),
            told('收入情况：', record.CustomerIncome),
            told('负债情况：', record.CustomerDebt),
          ]
        : [record.IsCustomer === 0 && told('备注：', record.CustomerRemark)],
    when: askedAll,
  },
  {
    label: '客户及家庭收入情况-直系亲属',
    value: ({ record }) => yesOrNo(record.IsImmediateFamily, '已获取', '未获取'),
    notes: ({ record }) =>
      record.IsImmediateFamily === 1
        ? [
            told('姓名：', record.ImmediateFamilyName),
            told('身份信息：', record.ImmediateFamilyRelation),
            told('单位性质：', record.ImmediateFamilyUnitProperties),
            told('工作年限：', record.ImmediateFamilyWorkingYears),
            told('收入情况：', record.ImmediateFamilyIncome),
            told('负债情况：', record.ImmediateFamilyDebt),
          ]
        : [record.IsImmediateFamily === 0 && told('备注：', record.ImmediateFamilyRemark)],
    when: askedAll,
  },
  {
    label: question(2, '婚姻情况'),
    value: ({ record }) => codeText(marriageType, record.CurrentMarriage),
    notes: ({ record }) => [
      [1, 5].includes(record.CurrentMarriage ?? -1) && told('备注：', record.MarriageRemark),
    ],
    when: askedAll,
  },
  {
    label: question(3, '客户变故情况'),
    value: (view) =>
      numbered(view)
        ? codeTexts(accidentTypeSQ, view.record.CustomerAccidentList)
        : codeText(accidentType, view.record.CustomerAccident),
    notes: ({ record }) => [record.CustomerAccident !== 0 && told('备注：', record.AccidentRemark)],
    when: askedAll,
  },
  { label: '4.逾期原因', value: ({ record }) => record.OverdueReason, when: numbered },
  {
    label: question(5, '是否现场处理'),
    value: ({ record }) => yesOrNo(record.IsSiteTreatment),
    notes: (view) => [told('客户承诺日期：', promisedDate(view))],
  },
  { label: '还款姓名', value: ({ record }) => record.RepayName, when: repays },
  {
    label: '还款日期',
    value: ({ record }) => dayOrBlank(record.RepayTime),
    when: (view) => repays(view) && view.record.IsSiteTreatment === 1,
  },
  { label: '还款金额(元)', value: ({ record }) => record.RepayAmount, when: repays },
  { label: '还款方式', value: ({ record }) => codeText(repaymentMethod, record.RepayMethod), when: repays },
  {
    label: question(6, '是否现场与机构/内联联系'),
    value: ({ record }) => graded(record.IsSiteContact, ['拨通', '未拨通', '未要求']),
    notes: ({ record }) => [record.IsSiteContact === 0 && told('联系情况：', record.FirstPartyContactInfo)],
    when: askedAll,
  },
  {
    label: (view) => (numbered(view) ? '7.客户态度' : '客户品行信息'),
    value: ({ record }) => record.CustomerConductInfo,
    notes: ({ record }) => [
      record.CustomerConductInfo?.includes('其他') && told('备注：', record.ConductInfoRemark),
    ],
    when: askedAll,
  },
]

const isBoughtForOther = ({ record }: VisitView) => record.CarUseInfo === '代购'
const namesUser = (view: VisitView) => numbered(view) && isBoughtForOther(view)
const explainsUse = (view: VisitView) =>
  view.record.CarUseInfo === '无法知晓' || (unnumbered(view) && isBoughtForOther(view))

export const seenCarRows: VisitRows = [
  { label: '是否见车', value: ({ record }) => graded(record.IsFindCar, ['否', '是']), when: unnumbered },
  {
    label: question(1, '车辆情况'),
    value: ({ record }) => record.CarUseInfo,
    notes: (view) => [explainsUse(view) && told('备注：', view.record.CarUseInfoRemark)],
  },
  { label: '实际用车人', value: ({ record }) => record.ActualUserName, when: namesUser },
  { label: '实际用车人电话', value: ({ record }) => record.ActualUserTel, when: namesUser },
]

export const adviceRows: VisitRows = [
  { label: '补充描述', value: ({ record }) => record.Remark },
  { label: '地址偏移原因', value: ({ record }) => record.OffsetReason, when: ({ order }) => isOffset(order) },
]

export const resultRows: VisitRows = [
  { label: '访问详情', value: ({ record }) => record.AccessDetail },
  { label: '风险等级', value: ({ record }) => graded(record.RiskLevel, ['低', '中', '高']) },
]
