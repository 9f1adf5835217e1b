import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { withModules } from '@/api/finance/orders'
import type { VisitRecord } from '@/api/finance/visitRecord'
import type { Option } from '@/components/fields/options'
import type { RecordLayout } from '../order'
import { variants } from '../result/variants'
import { addressRows } from './addressRows'
import { carRows } from './carRows'
import type { ContactCard } from './contactRows'
import { customerRows } from './customerRows'
import { readAfterLoan, readBeforeLoan, writeAfterLoan } from './entries'
import { inquiriesOf } from './inquiries'
import { shownRows, type Rows } from './rows'

const clients = { usual: 'C1', numbered: config.SQTYCUSTOMERID, short: config.SHYXFINCUSTOMERID }

const order = (layout: RecordLayout, recordJson: string | null, record = {}) =>
  withModules({
    basicModule: {
      basicInfo: { customerId: clients[layout], workStatus: 6 },
      appointmentInfo: { addressTypeCode: 204 },
      financeInfo: { linkPhone: '138' },
    },
    recordModule: { recordJson, ...record },
  })

const closed = { showAccessType: false }
const borrower = { isDefault: 1, ContactMethod: '138', ...closed }

test.each<[RecordLayout, string | null, VisitRecord]>([
  ['usual', null, { FindWho: [], LinkmanContactCommonList: [closed], CustomerContactList: [] }],
  ['usual', '{no json', { FindWho: [], LinkmanContactCommonList: [closed] }],
  ['usual', 'null', { FindWho: [], LinkmanContactCommonList: [] }],
  ['numbered', null, { CustomerContactList: [borrower], LinkmanContactList: [{ isDefault: 0 }] }],
  ['short', null, { FindWho: '', LinkmanContactCommonList: [] }],
  ['short', '{"FindWho":"甲、乙"}', { FindWho: '甲、乙' }],
  [
    'usual',
    '{"LinkmanContactCommonList":[],"AccessCommonList":[],"LinkmanContactList":null,"CustomerAccidentList":null}',
    {
      LinkmanContactCommonList: [closed],
      AccessCommonList: [],
      LinkmanContactList: null,
      CustomerAccidentList: null,
    },
  ],
  [
    'numbered',
    '{"CustomerContactList":null,"AccessCommonList":[{"showAccessType":true}],"FindWho":"甲、乙"}',
    { CustomerContactList: [borrower], AccessCommonList: [closed], FindWho: ['甲', '乙'] },
  ],
])('a %s record stored as %s starts with its lists', (layout, stored, expected) => {
  expect(readAfterLoan(order(layout, stored), variants.templateOrder).answers).toMatchObject(expected)
})

test('the result screen suggests the appointment’s category, the form the city', () => {
  const categories = [variants.orderSubmit, variants.templateOrder, variants.offlineTemplateOrder].map(
    (variant) => readAfterLoan(order('usual', null), variant).answers.addressType,
  )
  expect(categories).toEqual([2, 0, 2])
})

test('stored inquiries go to the same persons of the present category', () => {
  const stored = ['邻居', '物业'].map((inquiryPerson) => ({ inquiryPerson, Remark: '见过' }))
  const given = order('usual', '{}', { addressType: 2, onSiteInquiryJson: JSON.stringify(stored) })
  const { inquiries } = readAfterLoan(given, variants.orderSubmit)
  expect(inquiriesOf(inquiries, 2).map(({ Remark }) => Remark)).toEqual([null, '见过', null, null])
  expect(inquiries.邻居.Remark).toBeNull()
})

test('what a screen doesn’t ask goes back as it is stored', () => {
  const given = order('numbered', '{"OverdueReason":"失业","CustomerAccidentList":null}')
  const record = writeAfterLoan(readAfterLoan(given, variants.offlineSubmit), given, variants.offlineSubmit)
  expect(record).toMatchObject({
    OverdueReason: '失业',
    CustomerAccidentList: null,
    onSiteInquiry: undefined,
  })
  expect(record).not.toHaveProperty('RepayName')
})

test.each<[RecordLayout, number | undefined]>([
  ['usual', 4],
  ['numbered', 4],
  ['short', undefined],
])('offline, the result of the %s record keeps the inquiries of its form', (layout, rows) => {
  const asked = JSON.stringify({ onSiteInquiry: [{ inquiryPerson: '邻居', Ifinquiry: '1' }] })
  const given = order(layout, asked, { addressType: 0 })
  const record = writeAfterLoan(readAfterLoan(given, variants.offlineSubmit), given, variants.offlineSubmit)
  expect(record.onSiteInquiry?.length).toBe(rows)
})

test('only the result screen drops the line-break tags of a visit’s detail', () => {
  const given = order('usual', '{"AccessDetail":"甲<br />乙<br>丙"}')
  expect(readBeforeLoan(given, variants.beforeLoadSubmit).answers.AccessDetail).toBe('甲乙丙')
  expect(readBeforeLoan(given, variants.templateBeforeLoadOrder).answers.AccessDetail).toContain('<br>')
})

function rowsOf(answers: VisitRecord, layout: RecordLayout, offline = false): Rows {
  const setting = { layout, offline }
  const customer = customerRows(answers, setting, { options: [] }, new Date())
  return [addressRows(answers, setting), customer, carRows(answers, setting)]
}
const propsOf = (rows: Rows) => shownRows(rows).map(([, { props }]) => props)

test.each<[RecordLayout, string]>([
  [
    'usual',
    '1.地址信息 2.是否见人 3.是否新增有效联系方式 4.是否更新客户有效地址 5.现场拨打电话情况 6.是否送达函件 ' +
      '1.客户及家庭收入情况 2.婚姻情况 3.客户变故情况 4.是否现场处理 5.是否现场与机构/内联联系 6.客户品行信息 1.是否见车 2.车辆情况',
  ],
  [
    'numbered',
    '1.地址情况 2.是否见人 3.现场拨打电话情况 1.客户及家庭收入情况 2.婚姻情况 3.客户变故情况 4.逾期原因 ' +
      '5.是否现场处理 6.是否现场与机构/内联联系 7.客户态度 1.车辆情况',
  ],
  [
    'short',
    '1.地址信息 2.是否见客户或亲属 3.是否新增有效联系方式 4.是否更新客户有效地址 5.现场拨打电话情况 ' +
      '1.是否现场处理 1.是否见车 2.车辆情况',
  ],
])('the questions of the %s record are numbered without gaps', (layout, questions) => {
  const labels = propsOf(rowsOf({}, layout)).map(({ label }) => String(label))
  expect(labels.filter((label) => /^\d/.test(label)).join(' ')).toBe(questions)
})

test.each([
  ['onPick', false, null],
  ['onTap', false, null],
  ['onTap', true, '李四'],
])('否, told by %s with offline %s, leaves the payer %s', (by, offline, RepayName) => {
  const answers = reactive<VisitRecord>({ IsSiteTreatment: 0, RepayName: '李四' })
  const rows = propsOf(rowsOf(answers, 'numbered', offline))
  const question = rows.find(({ label }) => label === '5.是否现场处理')!
  ;(question[by] as (value: number) => void)(0)
  expect(answers.RepayName).toBe(RepayName)
})

test.each([
  ['见到何人', ['见客户'], ''],
  ['见到何人', ['见客户', '见亲属'], '配偶'],
  ['2.是否见人', 0, ''],
])('once %s is answered with %j, the kinship is %j', (question, picked, FindWhoRemark) => {
  const answers = reactive<VisitRecord>({ IsFindPerson: 1, FindWho: ['见亲属'], FindWhoRemark: '配偶' })
  const [, { model, props }] = shownRows(rowsOf(answers, 'usual')).find(
    ([, row]) => row.props.label === question,
  )!
  model!.value = picked
  ;(props.onPick as ((value: unknown) => void) | undefined)?.(picked)
  expect(answers.FindWhoRemark).toBe(FindWhoRemark)
})

test('relations that are taken are not offered again', () => {
  const LinkmanContactList = [1, 3, 3, null].map((RelationType) => ({ RelationType }))
  const lists = propsOf(rowsOf({ LinkmanContactList }, 'numbered')).filter(({ cards }) => cards)
  const [relation] = propsOf((lists[1]!.cards as ContactCard[])[3]!.rows)
  const free = (relation!.options as Option<number>[]).filter(({ disabled }) => !disabled)
  expect(free.map(({ text }) => text)).toEqual(['担保人', '其他'])
})
