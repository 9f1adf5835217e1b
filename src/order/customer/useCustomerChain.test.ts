import { beforeEach, expect, it, vi } from 'vitest'
import type { CustomerFields } from '@/api/customers'
import { getOwnUnit, getUnits, type SettlementUnit } from '@/api/settlement'
import { ApiFailure } from '@/shell/http'
import { toast } from '@/shell/notice'
import { pendingTasksDone, useScreenState } from '@/shell/screen/screenState'
import { useCustomerChain, type CustomerChain } from './useCustomerChain'

vi.mock('@/shell/notice', () => ({ toast: vi.fn() }))
vi.mock('@/api/settlement')
vi.mock('@/shell/screen/screenState', async (original) => {
  const real = await original<typeof import('@/shell/screen/screenState')>()
  const screen = real.useScreenState()
  return { ...real, useScreenState: () => screen }
})
beforeEach(() => void vi.resetAllMocks())

const store = { Id: 'S1', StoreName: '一店', StoreCode: 'MD1' }
const refusal = { status: 400, headers: new Headers(), data: ['系统繁忙'] }
const unit = (Id: string): SettlementUnit => ({ Id, CustName: `单位${Id}`, IsCustomer: 1 })

it.each<[string, SettlementUnit | null, SettlementUnit[], string | null, number, number]>([
  ['its own unit', unit('A'), [unit('B')], 'A', 0, 0],
  ['the only one that is listed', null, [unit('B')], 'B', 0, 0],
  ['a choice of several', null, [unit('B'), unit('C')], null, 2, 0],
  ['none, and says so', null, [], null, 0, 1],
])('a store brings %s', async (_, own, listed, taken, offered, toasts) => {
  vi.mocked(getOwnUnit).mockResolvedValue(own)
  vi.mocked(getUnits).mockResolvedValue(listed)
  const record: CustomerFields = { custSettleId: 'old' }
  const chain = useCustomerChain(() => record)
  await chain.pickStore(store)
  expect(record).toMatchObject({ custStoreId: 'S1', custStoreCode: 'MD1', custSettleId: taken })
  expect(chain.units.value).toHaveLength(offered)
  expect(toast).toHaveBeenCalledTimes(toasts)
})

it('tells of a refused lookup, and asks again when its row is tapped', async () => {
  vi.mocked(getOwnUnit).mockRejectedValueOnce(new ApiFailure('', refusal)).mockResolvedValue(unit('A'))
  const record: CustomerFields = {}
  const chain = useCustomerChain(() => record)
  await chain.pickStore(store)
  expect([chain.failed.value, vi.mocked(toast).mock.calls]).toEqual([true, [['接口异常,请稍后再试']]])
  expect(await chain.hasChoice()).toBe(false)
  expect([chain.failed.value, record.custSettleId]).toEqual([false, 'A'])
})

it('looks again for the unit of the same store only if there was none', async () => {
  vi.mocked(getOwnUnit).mockResolvedValueOnce(null).mockResolvedValue(unit('A'))
  vi.mocked(getUnits).mockResolvedValue([])
  const record: CustomerFields = {}
  const chain = useCustomerChain(() => record)
  await chain.pickStore(store)
  for (let time = 0; time < 2; time++) await chain.retryStore()
  expect(record.custSettleId).toBe('A')
  expect(getOwnUnit).toHaveBeenCalledTimes(2)
})

it('gives no unit of an earlier store to another customer', async () => {
  vi.mocked(getOwnUnit).mockResolvedValue(unit('A'))
  const record: CustomerFields = {}
  const chain = useCustomerChain(() => record)
  void chain.pickStore(store)
  chain.pickCustomer({ Id: 'C2', CustName: '乙' })
  await new Promise((goOn) => setTimeout(goOn))
  expect(record).toMatchObject({ customerId: 'C2', custStoreId: null, custSettleId: null })
})

it.each<[string, (chain: CustomerChain) => unknown, boolean]>([
  ['waits for the unit of a store', (chain) => chain.pickStore(store), false],
  ['waits for nothing if the order has its unit', (chain) => chain.lookUp(), true],
  [
    'waits no longer once there is another customer',
    (chain) => [chain.pickStore(store), chain.pickCustomer({ Id: 'C2', CustName: '乙' })],
    true,
  ],
])('an action %s', async (_, start, goesOn) => {
  vi.mocked(getOwnUnit).mockReturnValue(new Promise(() => undefined))
  const record: CustomerFields = { custStoreId: 'S1', custSettleId: 'A' }
  const chain = useCustomerChain(() => record)
  void start(chain)
  const done = vi.fn()
  void pendingTasksDone(useScreenState()).then(done)
  await new Promise((later) => setTimeout(later))
  expect(done).toHaveBeenCalledTimes(goesOn ? 1 : 0)
  chain.forget()
})
