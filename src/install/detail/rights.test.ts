import { beforeEach, expect, it } from 'vitest'
import { detailRights } from './rights'

beforeEach(() => sessionStorage.clear())

const menu = (...granted: (number | string)[]) =>
  JSON.stringify([
    { NgUrl: '9', Widgets: [1, 3, 'carInfo'].map((Id) => ({ Id, Authorised: granted.includes(Id) })) },
  ])

it('grants what the menu grants', () => {
  const { holds, may } = detailRights(menu(3, 'carInfo'))
  expect([holds('dispatch'), holds('accept'), holds('withdraw')]).toEqual([false, false, true])
  expect([may('carInfo'), may('basicInfo')]).toEqual([true, false])
})

it('keeps an action that was granted before', () => {
  detailRights(menu(1))
  const { holds } = detailRights(menu(3))
  expect([holds('dispatch'), holds('withdraw')]).toEqual([true, true])
})

it('lets users without this menu dispatch and accept', () => {
  const { holds, may } = detailRights('[]')
  expect([holds('dispatch'), holds('accept'), holds('withdraw'), may('carInfo')]).toEqual([
    true,
    true,
    false,
    false,
  ])
})
