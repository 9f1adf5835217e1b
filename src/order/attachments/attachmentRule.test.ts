import { effectScope } from 'vue'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import type { ResourceItem } from '@/api/resource'
import { $api, ApiFailure } from '@/shell/http'
import { toast } from '@/shell/notice'
import { isShown, useAttachmentRule, type AttachmentSlot } from './useAttachmentRule'

vi.mock('@/shell/notice', () => ({ toast: vi.fn() }))

const ResourceType = [{ TypeName: '图片', ExtName: 'jpg' }]
const item = (name: string, MinNum = 1, more = {}) => ({
  name,
  remark: '旧',
  resoureJson: JSON.stringify({ ResourceNum: { MinNum, MaxNum: 9 }, ResourceType }),
  ...more,
})
const rule = (ruleName: string, ...actionLists: object[]) => ({
  ruleTypeCode: 'RTC1',
  ruleName,
  actionResult: [{ actionType: 'Attachment', actionContent: { actionLists, remark: '清晰' } }],
})
const photo = (resourceId: string, resourceName: string, more = {}): ResourceItem => ({
  resourceId,
  resourceName,
  url: '',
  sourceType: 28,
  workOrderId: 'WO',
  ...more,
})

let properties: unknown
let results: unknown
const ran = vi.spyOn($api, 'post').mockImplementation(async () => answerOf(results))
vi.spyOn($api, 'get').mockImplementation(async () => answerOf(properties))
const answerOf = (value: unknown) => {
  if (value instanceof Error) throw value
  return value as never
}

let scope = effectScope()
const slotFor = (options: Partial<Parameters<typeof useAttachmentRule>[0]> = {}) =>
  scope.run(() =>
    useAttachmentRule({
      ruleType: 'RTC1',
      sourceType: 28,
      parameter: () => ({ orderType: '0101', workOrderInfo: { codes: ['A', 'B'] } }),
      orderId: () => 'WO',
      ...options,
    }),
  )!
const addNew = (slot: ReturnType<typeof slotFor>) => {
  const [first] = slot.rule!.items
  slot.files.push({ id: 'new', url: '' })
  slot.stamp(first!, slot.files[slot.files.length - 1]!)
}
const idsOf = (slot: ReturnType<typeof slotFor>) => slot.collect().files.map((file) => file.resourceId)

beforeEach(() => {
  properties = [{ code: 'p', mapCode: ['orderType'] }]
  results = [rule('one', item('车头'), item('车尾', 0))]
  vi.mocked(toast).mockClear()
  ran.mockClear()
})
afterEach(() => {
  scope.stop()
  scope = effectScope()
})

it('sends the order’s values back with the properties as they came', async () => {
  properties = [
    { code: 'first found', mapCode: ['type', 'orderType', 'id'] },
    { code: 'several', mapCode: ['workOrderInfo.codes[*]'] },
    { code: 'none', mapCode: ['missing'] },
    { code: 'no paths' },
  ]
  await slotFor({ provider: '1067' }).load()
  expect(ran.mock.calls[0]![1]).toEqual({
    orgCode: '1067',
    customTypes: '',
    ruleTypeCode: 'RTC1',
    propertyMapInfo: [
      { code: 'first found', mapCode: ['type', 'orderType', 'id'], values: '0101' },
      { code: 'several', mapCode: ['workOrderInfo.codes[*]'], values: 'A,B' },
      { code: 'none', mapCode: ['missing'] },
      { code: 'no paths' },
    ],
  })
})

it('reads what an item wants', async () => {
  results = [
    { ruleTypeCode: 'RTC2', ruleName: 'other type' },
    rule(
      'one',
      item('新提示', 2, { remarkFrom: 1, newRemark: '新' }),
      item('没有设置', 0, { resoureJson: '' }),
      item('坏的设置', 0, { resoureJson: '{' }),
    ),
  ]
  const slot = slotFor()
  await slot.load()
  expect(slot.rule?.items.map(({ remark, minNum, maxNum }) => [remark, minNum, maxNum])).toEqual([
    ['新', 2, 9],
    ['旧', 99999, 99999],
    ['旧', undefined, undefined],
  ])
  expect(toast).toHaveBeenCalledWith('解析图片配置数据失败')
})

it.each([
  ['says nothing about attachments', [], false, null],
  ['has a remark only', [{ actionType: 'Attachment', actionContent: { remark: '清晰' } }], true, 'RTC1'],
])('a rule that %s', async (_, actionResult, shown, code) => {
  results = [{ ruleTypeCode: 'RTC1', ruleName: 'two', actionResult }]
  const onRule = vi.fn()
  const slot = slotFor({ onRule })
  await slot.load()
  expect(isShown(slot)).toBe(shown)
  expect(onRule).toHaveBeenLastCalledWith(code)
})

describe('the count check', () => {
  it.each([
    ['as many as wanted', [item('车头')], undefined],
    ['too few', [item('车头'), item('车尾', 2)], '车尾数量要求为2张，请上传'],
    [
      'too few, in the rule’s own words',
      [item('车尾', 2, { resourceNumStr: '2-4' })],
      '车尾数量要求为2-4张，请上传',
    ],
    ['no settings: no minimum', [item('车尾', 0, { resoureJson: undefined })], undefined],
    [
      'no kind of file allowed: no place, no minimum',
      [item('车尾', 0, { resoureJson: '{"ResourceNum":{"MinNum":2}}' })],
      undefined,
    ],
  ])('%s', async (_, items, wrong) => {
    results = [rule('one', ...items)]
    const slot = slotFor()
    await slot.load([photo('1', '车头')])
    expect(slot.collect().wrong).toBe(wrong)
  })
})

describe('the files', () => {
  const stored = [
    photo('tail', '车尾'),
    photo('front', '车头'),
    photo('lost', '别的'),
    photo('x', '车头', { sourceType: 4 }),
  ]

  it('are back in their places, in the order of the items; before an answer they are all there', async () => {
    const slot = slotFor()
    const asked = slot.load(stored)
    expect(idsOf(slot)).toEqual(['tail', 'front', 'lost'])
    await asked
    expect(idsOf(slot)).toEqual(['front', 'tail'])
  })

  it('wait for the answer that places them when the first question is overtaken', async () => {
    const slot = slotFor()
    void slot.load(stored)
    await slot.load()
    expect(idsOf(slot)).toEqual(['front', 'tail'])
    expect(slot.state).toBe('known')
  })

  it('go out once although two items have the same name', async () => {
    results = [rule('one', item('车头'), item('车头'))]
    const slot = slotFor()
    await slot.load(stored)
    expect(idsOf(slot)).toEqual(['front'])
  })

  const another = [rule('another', item('车头'), item('别的'))]
  it.each<[string, 'keep' | 'move', unknown, string[]]>([
    ['stay under the same rule', 'keep', [rule('one', item('车头'))], ['front', 'new', 'tail']],
    ['go with their rule', 'keep', another, []],
    ['move to the items of their names', 'move', another, ['front', 'new', 'lost']],
    ['go when no rule applies', 'keep', [{ ruleTypeCode: 'RTC2' }], []],
    ['stay when nobody can tell', 'keep', new ApiFailure(''), ['front', 'new', 'tail']],
  ])('%s (%s)', async (_, files, answer, left) => {
    const onRule = vi.fn()
    const slot = slotFor({ files, onRule })
    await slot.load(stored)
    addNew(slot)
    results = answer
    await slot.load()
    expect(idsOf(slot)).toEqual(left)
    expect(onRule).toHaveBeenLastCalledWith(slot.rule ? 'RTC1' : null)

    results = [rule('one', item('车头'), item('车尾', 0))]
    await slot.load()
    expect(idsOf(slot)).toEqual(['front', 'new', 'tail'])
  })

  it('move when they are added while the question is open', async () => {
    const slot = slotFor()
    await slot.load(stored)
    results = another
    const asked = slot.load()
    addNew(slot)
    await asked
    expect(idsOf(slot)).toEqual(['new'])
  })

  it('stay when the order changes once more, with the question still open', async () => {
    const slot = slotFor()
    await slot.load(stored)
    results = another
    void slot.load()
    addNew(slot)
    await slot.load()
    expect(idsOf(slot)).toEqual(['new'])
  })

  it('move when a failed question is repeated', async () => {
    const slot = slotFor()
    await slot.load(stored)
    results = new ApiFailure('')
    await slot.load()
    addNew(slot)
    results = another
    await slot.retry()
    expect(idsOf(slot)).toEqual(['front', 'new', 'lost'])
  })

  it('of the loaded order move on whatever order they name', async () => {
    const slot = slotFor({ files: 'move' })
    await slot.load([
      photo('front', '车头', { workOrderId: null }),
      photo('tail', '车尾', { workOrderId: 'OLD' }),
    ])
    results = another
    await slot.load()
    results = [rule('one', item('车头'), item('车尾'))]
    await slot.load()
    expect(idsOf(slot)).toEqual(['front', 'tail'])
  })

  it.each<[string, unknown, AttachmentSlot['state']]>([
    ['a rule', [rule('one', item('车头'))], 'known'],
    ['rules of other types', [{ ruleTypeCode: 'RTC2' }], 'known'],
    ['nothing', [], 'silent'],
    ['no reply', new ApiFailure(''), 'failed'],
  ])('hold the buttons until an answer has come: %s', async (_, answer, state) => {
    const slot = slotFor()
    results = answer
    const asked = slot.load()
    expect(slot.state).toBe('waiting')
    expect(await asked).toBe(state === 'known')
    expect(slot.state).toBe(state)
  })

  it('keep their place in sight while a failed question is repeated', async () => {
    const slot = slotFor()
    results = new ApiFailure('')
    await slot.load()
    const asked = slot.retry()
    expect([slot.state, isShown(slot)]).toEqual(['retrying', true])
    expect(await asked).toBe(false)
    expect(slot.state).toBe('failed')
  })

  it('can be asked for again after an empty answer where the buttons wait for them', async () => {
    const slot = slotFor({ needsAnswer: true })
    results = []
    expect(await slot.load()).toBe(false)
    expect(slot.state).toBe('failed')
  })

  it('are not kept waiting for the quiet after the last letter', async () => {
    const slot = slotFor({ delay: 60_000 })
    void slot.load(stored)
    expect(await slot.settled()).toBe(true)
    expect(idsOf(slot)).toEqual(['front', 'tail'])
    expect(ran).toHaveBeenCalledOnce()
  })
})
