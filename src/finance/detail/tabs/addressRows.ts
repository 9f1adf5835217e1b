// What the visitor has found at the address, and whom he has asked.
import type { Contact, Inquiry } from '@/api/finance/visitRecord'
import type { InfoRow } from '@/components/cards/infoRow'
import { codeText, joined } from '@/shell/display'
import { askedIn } from '../../asked'
import {
  accessType,
  addressChildCode,
  addressCondition,
  addressTopCode,
  contactResult,
  reachable,
  relationshipType,
} from '../../codes'
import { Category } from '../../order'
import { told } from './rows'
import { numbered, unnumbered, usual, yesOrNo, type VisitRows, type VisitView } from './visitView'

const validity = ({ record, offline }: VisitView) =>
  joined([
    codeText(addressTopCode, record.AddressInfoTopCode),
    told(offline ? '-' : ' -', codeText(addressChildCode, record.AddressInfoChildCode)),
  ])

const { city, countryside, workplace } = Category

/** Notes on an address: label, field of the record, and by category the findings (`addressChildCode`) that have it. */
const details = [
  ['居住环境：', 'Upholstery', { [city]: [0, 1, 7], [countryside]: [0, 1] }],
  ['客户返回户籍频率：', 'Returnfrequency', { [countryside]: [1] }],
  ['拆迁情况：', 'Demolition', { [city]: [3] }],
  ['单位情况：', 'UnitSize', { [workplace]: [8] }],
  ['个体经营情况：', 'BusinessDirection', { [workplace]: [9] }],
  ['证实人/电话：', 'ConfirmedPerson', { [workplace]: [11] }],
  ['备注：', 'AddressInfoRemark', { [city]: [14], [countryside]: [14], [workplace]: [14] }],
] as const

function detailLines({ record, category }: VisitView) {
  const applies = (findings: Partial<Record<number, readonly number[]>>) =>
    findings[category ?? -1]?.includes(record.AddressInfoChildCode ?? -1)
  return details.map(([label, field, findings]) => applies(findings) && `${label}${record[field] ?? ''}`)
}

const metWhom = ({ record }: VisitView) => record.IsFindPerson === 1 && joined([record.FindWho].flat(), '、')

function metLabel({ layout, offline }: VisitView) {
  if (layout === 'numbered') return offline ? '2.' : '2.是否见人'
  return layout === 'short' ? '是否见客户或亲属' : '是否见人'
}

const notYes = (view: VisitView) => (usual(view) ? '其他' : '否')

/** Notes that only the usual record layout shows. The others show just the answer. */
const usually = (notes: NonNullable<VisitRows[number]['notes']>) => (view: VisitView) =>
  usual(view) ? notes(view) : []

const newContact = ({ AccessType, ContactMethod }: Contact) =>
  `关系类型：${codeText(accessType, AccessType)} 联系方式：${ContactMethod || '--'}`

const calledContact = (contact: Contact) =>
  [
    joined(
      [`关系类型：${codeText(accessType, contact.RelationType)}`, told('备注: ', contact.ContactRemark)],
      ' ',
    ),
    `联系方式：${contact.ContactMethod || '--'}`,
    `联系结果：${codeText(reachable, contact.ContactResult)}`,
    `联系情况：${contact.Contactinfo ?? ''}`,
  ].join('\n')

export const addressRows: VisitRows = [
  { label: '地址信息', value: validity, notes: detailLines, when: unnumbered },
  {
    label: '1.地址情况',
    value: ({ record }) => codeText(addressCondition, record.AddressCondation),
    when: numbered,
  },
  { label: '地址有效性', value: validity, when: numbered },
  {
    label: metLabel,
    value: ({ record }) => yesOrNo(record.IsFindPerson),
    notes: usually((view) => [
      told('见到何人：', metWhom(view)),
      view.record.IsFindPerson === 1 && told('备注：', view.record.FindWhoRemark),
    ]),
  },
  {
    label: '见到何人：',
    value: (view) => metWhom(view) || '',
    when: (view) => numbered(view) && metWhom(view),
  },
  {
    label: '是否新增有效联系方式',
    value: (view) => yesOrNo(view.record.IsOtherAccess, '是', notYes(view)),
    notes: usually(({ record }) =>
      record.IsOtherAccess
        ? (record.AccessCommonList ?? []).map(newContact)
        : [record.IsOtherAccess === 0 && told('联系方式说明：', record.OtherAccessInfo)],
    ),
    when: unnumbered,
  },
  {
    label: '是否更新客户有效地址',
    value: (view) => yesOrNo(view.record.IsUpdateAddr, '是', notYes(view)),
    notes: usually(({ record }) => [told('地址说明：', record.AddressInfo)]),
    when: unnumbered,
  },
  {
    label: '现场拨打电话情况-客户',
    value: ({ record }) => yesOrNo(record.CustomerIsContact, '可联', '失联'),
    notes: usually(({ record }) => [told('联系情况：', record.CustomerContactInfo)]),
    when: unnumbered,
  },
  {
    label: '现场拨打电话情况-联系人',
    value: (view) => (usual(view) ? '' : yesOrNo(view.record.LinkmanIsContact, '可联', '失联')),
    notes: usually(({ record }) => (record.LinkmanContactCommonList ?? []).map(calledContact)),
    when: unnumbered,
  },
  {
    label: '是否送达函件',
    value: ({ record }) => record.LINIsWhere,
    notes: ({ record }) => [told('备注：', record.LLN)],
    when: usual,
  },
]

const callRows: InfoRow<Contact>[] = [
  { label: '联系方式', value: (contact) => contact.ContactMethod },
  { label: '联系结果', value: (contact) => codeText(contactResult, contact.ContactResult) },
  { label: '联系情况', value: (contact) => contact.Contactinfo },
]

const relationRow: InfoRow<Contact> = {
  label: '关系类型',
  value: (contact) => codeText(relationshipType, contact.RelationType),
}

/** The calls of a numbered record. */
export const callLists = [
  { title: '客户本人', field: 'CustomerContactList', rows: callRows },
  { title: '其他联系人', field: 'LinkmanContactList', rows: [relationRow, ...callRows] },
] as const

/** The people who were asked on site. If there were none, those who would be asked at an address of this category. */
export const askedPeople = ({ inquiries, category }: VisitView): Inquiry[] =>
  inquiries.length
    ? inquiries
    : (askedIn[category ?? -1] ?? ['其他人']).map((inquiryPerson) => ({ inquiryPerson }))

export const inquiryRows: InfoRow<Inquiry>[] = [
  {
    label: ({ inquiryPerson }) => `询问${inquiryPerson ?? ''}情况`,
    value: () => '',
    notes: ({ Ifinquiry, Name, Tel, Remark }) => [
      told('是否询问：', Ifinquiry && (Ifinquiry === '1' ? '已询问' : '其他')),
      told('姓名：', Name),
      told('电话：', Tel),
      told('备注说明：', Remark),
    ],
  },
]
