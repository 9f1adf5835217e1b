import { createMemoryHistory, createRouter } from 'vue-router'
import { expect, it } from 'vitest'
import type { OrderRow } from './api/orderRow'
import { popupScreen } from './providerSwitch'
import { screens } from './routes'
import { rowAt } from './shell/router/rowAt'
import type { ScreenRow } from './shell/router/screenRow'
import { session } from './shell/session'

it('finds for every address the row and the order that the router finds', () => {
  const routes = screens.map(({ name, path }) => ({ name, path, component: {} }))
  const router = createRouter({ history: createMemoryHistory(), routes })
  const addresses = screens.flatMap(({ path }) => [
    path.replace(/:id\??/, 'A%2F1'),
    `${path.replace('/:id?', '').replace(':id', '7')}?id=8&orderType=0101`,
  ])
  for (const address of addresses) {
    const { name, params, query } = router.resolve(address)
    const { row, opening } = rowAt(screens, `#${address}`)!
    const id = (params as { id?: string }).id || query.id || ''
    expect([row.name, opening]).toEqual([name, { id, query }])
  }
  expect(rowAt(screens, '#/orderDetail/1%')?.opening.id).toBe('1%')
  expect(rowAt(screens, '#/orderDetail/1/2')).toBeUndefined()
})

it.each<[route: string, provider: string, row: Partial<OrderRow>, shown: 'own' | 'other' | 'nothing']>([
  ['takerOrder', '1067', {}, 'own'],
  ['takerOrder', '1005', {}, 'other'],
  ['baseOrderDetail', '1003', {}, 'own'],
  ['createOrder', '1067', { typeCode: '9876' }, 'other'],
  ['createOrder', '1067', { typeCode: '5001' }, 'nothing'],
  ['createOrder', '1005', { typeCode: '9856' }, 'own'],
  ['qualityInspection', '1067', { workstatus: 25 }, 'other'],
  ['qualityInspection', '1067', { workstatus: '25' }, 'nothing'],
  ['qualityInspection', '1003', { workstatus: 25 }, 'nothing'],
])('the pop-up %s of provider %s for %j shows: %s', (name, provider, row, shown) => {
  session.set('serviceProviderCode', provider)
  const page: ScreenRow = screens.find((one) => one.name === name)!
  const { screen } = popupScreen(page, { id: '1', ...row })
  expect(!screen ? 'nothing' : screen === page.screen ? 'own' : 'other').toBe(shown)
})
