import { describe, expect, it } from 'vitest'
import * as people from './people'

describe('names of people', () => {
  it.each([
    ['wangwuab12', '空闲', '王五【AB12】(空闲)', '王五（AB12）'],
    ['abc', '忙碌', '王五【ABC】(忙碌)', '王五（ABC）'],
    ['user赵六', '忙碌', '王五(忙碌)', '王五'],
    ['wang.wu', undefined, '王五', '王五'],
    ['', '空闲', '王五(空闲)', '王五'],
  ])('by the end of the login %s', (loginName, userWorkStatusName, label, short) => {
    expect(people.personLabel({ name: '王五', loginName, userWorkStatusName })).toBe(label)
    expect(people.nameWithTail('王五', loginName)).toBe(short)
  })

  it('say nothing of what is not known', () => {
    const nothing = { name: '王五', loginName: null, userWorkStatusName: null }
    for (const label of [people.personLabel, people.memberLabel, people.userLabel])
      expect(label(nothing)).toBe('王五')
    for (const named of [people.nameWithTail, people.nameWithLogin, people.plainNameWithLogin])
      expect([named('王五', null), named(null, undefined)]).toEqual(['王五', ''])
  })
})
