import { expect, test } from 'vitest'
import { phoneFault, photoFault } from './checks'
import { filled } from './photoRule'

const malformed = '请填写正确的电话格式'

test.each([
  ['', '请填写电话'],
  ['020-1234567', undefined],
  ['0571-87654321', undefined],
  ['19412345678', undefined],
  ['0201234567', malformed],
  ['12012345678', malformed],
  ['138123456789', malformed],
  [' 13812345678', malformed],
])("the rescuer's phone %j", (typed, fault) => expect(phoneFault(typed)).toBe(fault))

test.each([
  [[], ['前照'], '科目附件不能为空'],
  [['前照', '旧照片'], ['前照', '后照'], '后照至少上传一张'],
  [['后照', '前照'], ['前照', '后照'], undefined],
  [[], [], undefined],
  [[], undefined, '科目附件不能为空'],
  [['旧照片'], undefined, undefined],
])('photos %j for the items %j', (photos, items, fault) => {
  const held = photos.map((resourceName) => ({ resourceName }))
  expect(
    photoFault(
      held,
      items?.map((name) => ({ name })),
    ),
  ).toBe(fault)
})

test.each([
  [{ mapCode: ['x', 'customerName'] }, '甲公司'],
  [{ mapCode: ['customerName', 'subjectCode'] }, 'S1'],
  [{ mapCode: ['subjectCode'], isScript: true }, 'given'],
  [{ mapCode: null }, 'given'],
])('the rule property %j', (property, values) => {
  const order = { workOrderInfo: { customerName: '甲公司' }, workServiceSubject: [{ subjectCode: 'S1' }] }
  expect(filled({ ...property, values: 'given' }, order).values).toBe(values)
})
