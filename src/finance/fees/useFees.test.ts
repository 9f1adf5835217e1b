import { reactive } from 'vue'
import { expect, test, vi } from 'vitest'
import { withModules } from '@/api/finance/orders'
import { $api } from '@/shell/http'
import { ApiFailure } from '@/shell/http/failure'
import { useFees } from './useFees'
import { newFees } from './visitFees'

test('what a change of trip mode has emptied gives way to the next reckoning, and an entry doesn’t', async () => {
  const fee = (priceTypeCode: string, feeValue: number) => ({ priceTypeCode, feeValue })
  const order = withModules({
    basicModule: { basicInfo: { workStatus: 15, tripMode: 0 } },
    feeModule: {
      feedetailList: [fee('Accommodation', 100), fee('RoadBridgePrice', 8), fee('Achievements', 50)],
    },
  })
  const refused = new ApiFailure('')
  const reckonings = vi
    .fn()
    .mockRejectedValueOnce(refused)
    .mockRejectedValueOnce(refused)
    .mockResolvedValue({ accommodation: 100, taxiFare: 0 })
  vi.spyOn($api, 'post').mockImplementation(async (path) =>
    path.includes('GetOrderFeeInfo') ? reckonings() : [{ userDetail: {} }],
  )
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(order)
  fees.showSheet()
  fees.changeMode(1)
  fees.enter('TaxiFare', 20)
  expect(await fees.feePart()).toMatchObject({ amount: '70.00' })
  fees.saving()()
  expect(await fees.feePart()).toMatchObject({ amount: '170.00' })

  fees.take(order)
  expect(await fees.feePart()).toMatchObject({ amount: '170.00' })
  expect(fees.amountOf('RoadBridgePrice')).toBeNull()
})

test('a save that is under way follows the newest trip mode, and its answer brings no voided toll back', async () => {
  const order = withModules({
    basicModule: { basicInfo: { workStatus: 15, tripMode: 0 } },
    feeModule: {
      feedetailList: ['OilPrice', 'RoadBridgePrice', 'Achievements'].map((priceTypeCode) => ({
        priceTypeCode,
      })),
    },
  })
  vi.spyOn($api, 'post').mockImplementation(async (path, body) =>
    path.includes('GetOrderFeeInfo')
      ? { achievements: (body as { mode: number }).mode ? 70 : 50 }
      : [{ userDetail: {} }],
  )
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(order)
  fees.showSheet()
  fees.changeMode(0)
  fees.enter('RoadBridgePrice', 8)
  const part = fees.feePart()
  const saved = fees.saving()
  fees.changeMode(1)
  saved()
  expect(await part).toMatchObject({ amount: '70.00' })
  expect(fees.amountOf('RoadBridgePrice')).toBeNull()
})

test.each([
  [undefined, 1],
  [0, 0],
])('after a failed lookup and with %s chosen, the visit goes out with trip mode %i', async (chosen, sent) => {
  const order = withModules({ basicModule: { basicInfo: { workStatus: 15, tripMode: 0 } }, feeModule: {} })
  const lookups = vi
    .fn()
    .mockRejectedValueOnce(new ApiFailure(''))
    .mockResolvedValue([{ userDetail: { travelMode: 1 } }])
  vi.spyOn($api, 'post').mockImplementation(async (path) => (path.includes('GetUser') ? lookups() : {}))
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(order)
  if (chosen !== undefined) fees.changeMode(chosen)
  await fees.feePart()
  expect(fees.mode).toBe(sent)
})

test('a prescribed trip mode that overrides the user’s choice comes with its own fees, and voids his toll', async () => {
  const order = withModules({ basicModule: { basicInfo: { workStatus: 15, tripMode: 0 } }, feeModule: {} })
  vi.spyOn($api, 'post').mockImplementation(async (path, body) =>
    path.includes('GetOrderFeeInfo')
      ? { achievements: (body as { mode: number }).mode ? 70 : 50 }
      : [{ userDetail: { travelMode: 1 } }],
  )
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(order)
  fees.showSheet()
  fees.changeMode(0)
  fees.enter('RoadBridgePrice', 8)
  expect(await fees.feePart()).toMatchObject({ amount: '70.00' })
})

test('a choice that is confirmed only after a trip mode has been prescribed changes nothing', async () => {
  const fee = (priceTypeCode: string, feeValue: number) => ({ priceTypeCode, feeValue })
  const order = withModules({
    basicModule: { basicInfo: { workStatus: 15, tripMode: 0 } },
    feeModule: {
      feedetailList: [fee('Accommodation', 100), fee('RoadBridgePrice', 8), fee('Achievements', 50)],
    },
  })
  vi.spyOn($api, 'post').mockImplementation(async (path) =>
    path.includes('GetOrderFeeInfo') ? { roadBridgePrice: 0 } : [{ userDetail: { travelMode: 0 } }],
  )
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(order)
  fees.showSheet()
  await fees.feePart()
  fees.changeMode(1)
  expect(await fees.feePart()).toMatchObject({ amount: '158.00' })
})

test('a saved toll stays when its trip mode was confirmed once more during the save', async () => {
  const order = (toll: number) =>
    withModules({
      basicModule: { basicInfo: { workStatus: 15, tripMode: 0 } },
      feeModule: {
        feedetailList: Object.entries({ OilPrice: 0, Achievements: 50, RoadBridgePrice: toll }).map(
          ([priceTypeCode, feeValue]) => ({ priceTypeCode, feeValue }),
        ),
      },
    })
  vi.spyOn($api, 'post').mockImplementation(async (path) =>
    path.includes('GetOrderFeeInfo') ? { achievements: 50, roadBridgePrice: 0 } : [{ userDetail: {} }],
  )
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(order(0))
  fees.showSheet()
  fees.enter('RoadBridgePrice', 8)
  await fees.feePart()
  const saved = fees.saving()
  fees.changeMode(0)
  await fees.feePart()
  saved()
  fees.take(order(8))
  expect(await fees.feePart()).toMatchObject({ amount: '58.00' })
})

test('an order that has no fees to work out is saved without a list', async () => {
  const order = withModules({ basicModule: { basicInfo: { workStatus: 15 } }, feeModule: {} })
  vi.spyOn($api, 'post').mockResolvedValue([{ userDetail: {} }])
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(order)
  expect(await fees.feePart()).toMatchObject({ feedetailList: null, amount: 0 })
})

test('fees that were worked out are not saved for another trip mode, which somebody else has chosen', async () => {
  const orderIn = (tripMode: number) =>
    withModules({
      basicModule: { basicInfo: { workStatus: 15, tripMode } },
      feeModule: { feedetailList: [] },
    })
  const reckonings = vi.fn().mockResolvedValueOnce({ achievements: 50 }).mockRejectedValue(new ApiFailure(''))
  vi.spyOn($api, 'post').mockImplementation(async (path) =>
    path.includes('GetOrderFeeInfo') ? reckonings() : [{ userDetail: {} }],
  )
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(orderIn(0))
  expect(await fees.feePart()).toMatchObject({ amount: 50 })
  fees.take(orderIn(1))
  expect(await fees.feePart()).toMatchObject({ feedetailList: [], amount: 0 })
})

test.each([
  ['before each save', false],
  ['when the order is read again', true],
])(
  'fees that could not be worked out at the opening are asked for %s, and a saved toll stays',
  async (_, readAgain) => {
    const order = withModules({
      basicModule: { basicInfo: { workStatus: 15, tripMode: 0 } },
      feeModule: { feedetailList: [] },
    })
    const refused = new ApiFailure('')
    const reckonings = vi
      .fn()
      .mockRejectedValueOnce(refused)
      .mockRejectedValueOnce(refused)
      .mockResolvedValue({ achievements: 50, roadBridgePrice: 0 })
    vi.spyOn($api, 'post').mockImplementation(async (path) =>
      path.includes('GetOrderFeeInfo') ? reckonings() : [{ userDetail: {} }],
    )
    const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
    fees.take(order)
    fees.showSheet()
    fees.enter('RoadBridgePrice', 8)
    const part = (await fees.feePart())!
    expect(part).toMatchObject({ amount: '8.00', feedetailList: [{ priceTypeCode: 'RoadBridgePrice' }] })
    fees.saving()()
    if (readAgain) fees.take({ ...order, feeModule: { feedetailList: part.feedetailList } })
    expect(await fees.feePart()).toMatchObject({ amount: '58.00' })
  },
)
