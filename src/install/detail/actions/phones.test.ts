import { expect, it } from 'vitest'
import { phoneEntries } from './phones'

const zhao = { userName: '赵敏', userTel: '13800000005' }
const lin = { userName: '林涛' }
const manager = { userName: '陈静', userTel: '13800000006' }

it.each([
  ['nothing found', {}, ['催质检：']],
  ['nobody has taken it', { manager }, ['催质检：', '催安装：13800000006（当地负责人陈静）']],
  [
    'taken, given back and taken again',
    { manager, takers: [zhao, lin, zhao], complaints: ['4008206000', '4008206001'] },
    [
      '催质检：',
      '催安装：13800000005（接单人赵敏）',
      '暂未维护（接单人林涛）',
      '13800000006（当地负责人陈静）',
      '我要投诉: 4008206000',
      '4008206001',
    ],
  ],
])('lists whom to call: %s', (_, found, shown) => {
  const entries = phoneEntries({ complaints: [], takers: [], ...found })
  const texts = entries.map(({ title = '', text }) => title + text.replace(config.INSPECTION_HOTLINE, ''))
  expect(texts).toEqual(shown)
  expect(entries.filter(({ text, number }) => !number !== text.startsWith('暂未维护'))).toEqual([])
})
