import { expect, it } from 'vitest'
import { useMenuRights } from './menuRights'

const menus = [
  { NgUrl: '8', Widgets: [{ Id: 'basicInfo', Authorised: true }] },
  {
    NgUrl: '9',
    Widgets: [
      { Id: 1, Authorised: true },
      { Id: '2', Authorised: true },
      { Id: 'carInfo', Authorised: true },
      { Id: 'logInfo', Authorised: false },
    ],
  },
]

it.each([
  ['a list', menus],
  ['its JSON text', JSON.stringify(menus)],
])('reads the menu from %s', (_, source) => {
  const { may } = useMenuRights(source, 9)
  expect(['1', 2, 'carInfo', 'logInfo', 'basicInfo', 3].map(may)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ])
})

it.each([[undefined], [''], ['no JSON'], ['{}'], [null], [[{ NgUrl: '9' }]]])(
  'grants nothing for %j',
  (source) => {
    const { may, listed } = useMenuRights(source, 9)
    expect([may(1), listed]).toEqual([false, false])
  },
)
