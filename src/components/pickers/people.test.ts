import { describe, expect, it } from 'vitest'
import { nameWithTail, personLabel } from './people'

describe('labels of people', () => {
  it.each([
    ['wangwuab12', '空闲', '王五【AB12】(空闲)', '王五（AB12）'],
    ['abc', '忙碌', '王五【ABC】(忙碌)', '王五（ABC）'],
    ['user赵六', '忙碌', '王五(忙碌)', '王五'],
    ['wang.wu', undefined, '王五()', '王五'],
    ['', '空闲', '王五(空闲)', '王五'],
  ])('%s', (loginName, userWorkStatusName, label, short) => {
    const person = { id: '1', name: '王五', loginName, userWorkStatusName }
    expect(personLabel(person)).toBe(label)
    expect(nameWithTail(person)).toBe(short)
  })
})
