import { expect, it, vi } from 'vitest'
import type { ResourceRule } from '@/api/configuration'
import { $api, ApiFailure } from '@/shell/http'
import { hasFewerThanRules, kindWanted, unmetRule } from './photoRules'
import { usePhotoRules } from './usePhotoRules'

const order = { workOrderInfo: { id: 'WO', orderType: '0101' } }

it('asks once more for rules that have failed', async () => {
  vi.spyOn($api, 'post')
    .mockRejectedValueOnce(new ApiFailure(''))
    .mockResolvedValueOnce([{ name: '车头' }])
  const rules = usePhotoRules()
  void rules.load(order)
  expect(await rules.known()).toBe(true)
  expect(unmetRule(rules.order, [])).toBeDefined()
  expect(unmetRule(rules.order, [{ url: '', resourceName: '车头' }])).toBeUndefined()
})

it('lets nobody wait for rules that a newer request has overtaken', async () => {
  vi.spyOn($api, 'post')
    .mockReturnValueOnce(new Promise(() => undefined))
    .mockResolvedValueOnce([])
  const rules = usePhotoRules()
  const overtaken = rules.load(order)
  void rules.load(order)
  await overtaken
  expect(await rules.settled()).toBe(true)
})

it('tells the order’s photos from the devices’ and keeps its rules when the server fails', async () => {
  const post = vi.spyOn($api, 'post')
  const rules = usePhotoRules()
  const names = () => [rules.order, rules.device].map((rows) => rows.map((row) => row.accessoryName))

  const rows = [
    { accessoryName: '车头', provider: 3, remindContent: '横屏' },
    { accessoryName: '设备', isBunding: 1 },
  ]
  post.mockResolvedValueOnce(rows)
  await rules.load(order)
  post.mockRejectedValueOnce(new ApiFailure(''))
  await rules.load(order)
  expect(names()).toEqual([['车头'], ['设备']])
  expect([rules.remark, rules.forEveryTeam]).toEqual(['横屏', true])

  post.mockResolvedValueOnce(null)
  await rules.load(order)
  expect(names()).toEqual([[], []])
  expect([rules.remark, rules.forEveryTeam]).toEqual(['', true])
})

it.each([
  ['[{"ExtName":"mp4","TypeName":"视频"}]', '视频'],
  ['[]', '图片'],
  ['{}', '图片'],
  ['[', '图片'],
  [undefined, '图片'],
])('reads the kind of file in %s', (resourceType, kind) => expect(kindWanted({ resourceType })).toBe(kind))

it('checks photos by name or by number', () => {
  const rules: ResourceRule[] = [{ accessoryName: '车头' }, { accessoryName: '车尾' }]
  const others = ['车头', '', ''].map((resourceName) => ({ resourceName, url: '' }))
  expect(unmetRule(rules, others)).toBe(rules[1])
  expect(unmetRule(rules, null)).toBe(rules[0])
  expect([others, others.slice(2), null].map((photos) => hasFewerThanRules(rules, photos))).toEqual([
    false,
    true,
    true,
  ])
})
