import { expect, test } from 'vitest'
import type { AttachmentItem, MapProperty } from '@/api/rules'
import { answeredDevice, answeredGroup, emptyGroup, fillIn, hintOf, lastShortage } from './groups'

const answer = (actionType: string, ...actionLists: AttachmentItem[]) => ({
  ruleTypeCode: 'R',
  actionResult: [{ actionType, actionContent: { actionLists, remark: '提示' } }],
})

test('a property takes the field that its first name names, unless it is a script', () => {
  const properties: MapProperty[] = [
    { mapCode: [' serviceteam '] },
    { mapCode: ['other', 'serviceteam'], values: 'kept' },
    { mapCode: ['serviceteam'], isScript: true },
  ]
  fillIn(properties, { serviceteam: 0 })
  expect(properties.map(({ values }) => values)).toEqual([0, 'kept', undefined])
})

test('an answer of another action keeps the items and drops their files; none empties the group', () => {
  const group = answeredGroup(
    emptyGroup(),
    answer('Attachment', { name: '甲', remarkFrom: 1, newRemark: '新' }),
  )
  group.actionLists[0].addImgLists.push({ id: '1' })
  expect(answeredGroup(group, answer('Other')).actionLists).toMatchObject([{ remark: '新', addImgLists: [] }])
  expect(hintOf(answeredGroup(group, { ruleTypeCode: 'R' }))).toBe('未获取附件要求。')
  expect(answeredDevice(group, answer('Other', { name: '乙' })).actionLists).toMatchObject([{ name: '乙' }])
})

test.each([
  [null, 99999],
  ['{}', 99999],
  ['{', 99999],
  ['{"ResourceNum":{"MinNum":2,"MaxNum":3}}', 2],
])('the last item that is short is named, with the setting %j', (resoureJson, count) => {
  const group = answeredGroup(emptyGroup(), answer('Attachment', { name: '甲' }, { name: '乙', resoureJson }))
  expect(lastShortage([['费用附件', group]])).toBe(`费用附件,乙,至少上传${count}张`)
})
