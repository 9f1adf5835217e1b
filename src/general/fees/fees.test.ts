import { describe, expect, it } from 'vitest'
import type { FieldProperty } from '@/api/general/feeRules'
import { sentAmount, shownAmount, typedAmount } from './amount'
import { dateForm, describedFields, sentFields, storedFields, wrongField } from './fields'

const field = (componentType: string, property: FieldProperty, ifRequired = true) =>
  describedFields([
    { fieldName: '项', componentType, ifRequired, fieldPropertyJson: JSON.stringify(property) },
  ])[0]!
const optionsList = ['甲', '乙', '其他'].map((value) => ({ label: value, value }))

describe('an amount', () => {
  it.each([
    ['abc12.345', false, '12.34', '12.34'],
    ['-5', false, '', ''],
    ['1000000', false, '999999.99', '999999.99'],
    ['12.', false, '12.', '12'],
    ['1.1', true, '-1.1', -1.1],
    ['-4.35', true, '-4.35', -4.35],
    ['-', true, '', ''],
  ])('typed as %s (deduction: %s) shows %s and is sent as %s', (text, ifMinus, shown, sent) => {
    const amount = typedAmount(text, ifMinus)
    expect([shownAmount(amount, ifMinus), sentAmount(amount, ifMinus)]).toEqual([shown, sent])
  })
})

describe('supplementary fields', () => {
  const formatInfo = { responseType: [{ TypeName: '图片', ExtName: 'jpg' }] }
  const range = { decimalPlaces: 1, valueRange: { minValue: '2', maxValue: '10' } }
  it.each<[string, FieldProperty, string]>([
    ['text', { defaultValue: '' }, '请填写项'],
    ['checkbox', { optionsList, defaultValue: '甲' }, '请填写项'],
    ['selectMultiple', { optionsList, defaultValue: ['丙'] }, '请填写项'],
    ['radio', { optionsList, defaultValue: '丙' }, '请填写项'],
    ['radio', { optionsList, defaultValue: '其他' }, '项，请补充其他项信息'],
    ['select', { optionsList: [{ label: '白班', value: '1' }], defaultValue: '白班' }, ''],
    ['dateInterval', { defaultValue: { startDate: '2026-12-26' } }, '请填写项'],
    [
      'attachment',
      { attachmentInfo: { minValue: 2, formatInfo }, defaultValue: [{ id: 'F' }] },
      '项,上传文件数量至少为2',
    ],
    ['attachment', { attachmentInfo: { minValue: 2 } }, ''],
    ['inputNumber', { ...range, defaultValue: '3.25' }, '项，默认值位数不符合要求，请修改'],
    ['inputNumber', { ...range, defaultValue: '10.5' }, '项，默认值超出数值范围，请修改'],
    ['inputNumber', { ...range, defaultValue: '1' }, '项，默认值超出数值范围，请修改'],
    ['inputNumber', { ...range, defaultValue: '9' }, ''],
    [
      'inputNumber',
      { decimalPlaces: 0, valueRange: { minValue: 0, maxValue: 0 }, defaultValue: '-3.25' },
      '',
    ],
  ])('%s with %j: "%s"', (type, property, wrong) => {
    expect(wrongField([field(type, property)])).toBe(wrong)
  })

  it('tells what is missing before what is wrong', () => {
    expect(wrongField([field('inputNumber', { ...range, defaultValue: '99' }), field('text', {})])).toBe(
      '请填写项',
    )
  })

  it('that only the rule may fill hold nobody up', () => {
    expect(wrongField([{ ...field('text', {}), ifUpdate: false }])).toBe('')
  })

  it('are sent cleaned, stay as they were, and come back as they were filled in', () => {
    const fields = [
      field('radio', { optionsList, defaultValue: '其他', radioRemark: '步行' }),
      field('checkbox', { optionsList, defaultValue: ['乙', '丙', '甲', '乙'] }),
      field('attachment', { defaultValue: [{ id: 'F' }] }, false),
    ]
    const answers = (list: typeof fields) => list.map(({ fieldProperty }) => fieldProperty.defaultValue)
    const json = sentFields(fields)
    expect(answers(JSON.parse(json) as typeof fields)).toEqual([
      '步行',
      ['甲', '乙'],
      [{ id: 'F', loading: 2 }],
    ])
    expect(answers(fields)[0]).toBe('其他')
    expect(storedFields(json)[0]!.fieldProperty).toMatchObject({ defaultValue: '其他', radioRemark: '步行' })
    expect(storedFields('{broken')).toEqual([])
  })

  it.each([
    ['yyyy-mm', '2026-12'],
    ['yyyy-mm-dd', '2026-12-26'],
    ['yyyy-mm-dd hh', '2026-12-26 09'],
    ['yyyy-mm-dd hh:ii:ss', '2026-12-26 09:15:00'],
    [undefined, '2026-12-26 09:15'],
  ])('keep a time of the form %s as %s', (dateType, kept) => {
    expect(dateForm({ dateTypeInfo: { dateType } }).cut('2026-12-26T09:15:00.000Z')).toBe(kept)
  })
})
