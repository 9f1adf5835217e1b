import { reactive } from 'vue'
import { expect, test, vi } from 'vitest'
import { withModules, type FinanceOrder } from '@/api/finance/orders'
import { $api } from '@/shell/http'
import { ApiFailure } from '@/shell/http/failure'
import { useFees } from './useFees'
import { newFees } from './visitFees'

/** An order with these fees; without any it has no list. */
const orderWith = (fees?: Record<string, number>, tripMode: number | null = 0) =>
  withModules({
    basicModule: { basicInfo: { workStatus: 15, tripMode } },
    feeModule: {
      feedetailList:
        fees && Object.entries(fees).map(([priceTypeCode, feeValue]) => ({ priceTypeCode, feeValue })),
    },
  })

const refusal = (): Promise<object> => Promise.reject(new ApiFailure(''))

/** Plays servers that refuse the given number of requests, and then answer with the fees. */
const afterRefusals = (times: number, fees: object) => {
  const workOut = vi.fn().mockResolvedValue(fees)
  while (times--) workOut.mockImplementationOnce(refusal)
  return workOut
}

/** The fees of a result screen. `workOut` plays the servers; `travelMode` is the trip mode that the user must take. */
function openFees(
  order: FinanceOrder,
  workOut: (mode: number) => unknown,
  travelMode?: number,
  onlyFees = false,
) {
  vi.spyOn($api, 'post').mockImplementation(async (path, body) =>
    path.includes('GetOrderFeeInfo')
      ? workOut((body as { mode: number }).mode)
      : [{ userDetail: { travelMode } }],
  )
  const fees = useFees('V', { isResult: true, beforeLoan: false, onlyFees }, reactive(newFees()))
  fees.take(order)
  return fees
}

const achievements = (mode: number) => ({ achievements: mode ? 70 : 50 })

test('what a change of trip mode has emptied gives way to the next reckoning, and an entry doesn’t', async () => {
  const order = orderWith({ Accommodation: 100, RoadBridgePrice: 8, Achievements: 50 })
  const fees = openFees(order, afterRefusals(2, { accommodation: 100, taxiFare: 0 }))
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
  const fees = openFees(orderWith({ OilPrice: 0, RoadBridgePrice: 0, Achievements: 0 }), achievements)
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
  [0, undefined, 0],
  [null, undefined, 1],
  [null, 0, 0],
])('after a failed lookup, trip mode %s with %s chosen goes out as %i', async (stored, chosen, sent) => {
  const lookups = vi
    .fn()
    .mockImplementationOnce(refusal)
    .mockResolvedValue([{ userDetail: { travelMode: 1 } }])
  vi.spyOn($api, 'post').mockImplementation(async (path) => (path.includes('GetUser') ? lookups() : {}))
  const fees = useFees('V', { isResult: true, beforeLoan: false }, reactive(newFees()))
  fees.take(orderWith(undefined, stored))
  if (chosen !== undefined) fees.changeMode(chosen)
  await fees.feePart()
  expect(fees.mode).toBe(sent)
})

test.each([
  ['stored', { OilPrice: 30, Achievements: 50, LimitationFee: 30 }, 80],
  ['worked out', {}, 50],
])(
  'a trip mode that is prescribed over the order’s own leaves its %s fees as they are',
  async (_, given, amount) => {
    const fees = openFees(orderWith(given), achievements, 1)
    for (const reading of ['first', 'second']) {
      expect(await fees.feePart(), reading).toMatchObject({ amount })
      expect(fees.mode).toBe(1)
      fees.take(orderWith(given))
    }
  },
)

test('a finished order keeps its trip mode and toll, whatever is prescribed to who corrects its fees', async () => {
  const order = orderWith({ OilPrice: 30, Achievements: 50, RoadBridgePrice: 8 })
  const fees = openFees(order, achievements, 1, true)
  fees.showSheet()
  expect(await fees.feePart()).toMatchObject({ amount: '88.00' })
  expect(fees).toMatchObject({ mode: 0, haveTravelMode: true })
})

test('a prescribed trip mode that overrides the user’s choice comes with its own fees, and voids his toll', async () => {
  const fees = openFees(orderWith(undefined, 1), achievements, 1)
  fees.showSheet()
  fees.changeMode(0)
  fees.enter('RoadBridgePrice', 8)
  expect(await fees.feePart()).toMatchObject({ amount: '70.00' })
})

test('a choice that is confirmed only after a trip mode has been prescribed changes nothing', async () => {
  const order = orderWith({ Accommodation: 100, RoadBridgePrice: 8, Achievements: 50 })
  const fees = openFees(order, () => ({ roadBridgePrice: 0 }), 0)
  fees.showSheet()
  await fees.feePart()
  fees.changeMode(1)
  expect(await fees.feePart()).toMatchObject({ amount: '158.00' })
})

test.each([
  [0, '58.00'],
  [1, '49.00'],
])(
  'the present trip mode chosen again renews the fees beside a saved toll: with %i refusals to %s',
  async (refusals, amount) => {
    const order = orderWith({ OilPrice: 0, Achievements: 41, RoadBridgePrice: 8 })
    const fees = openFees(order, afterRefusals(refusals, { achievements: 50, roadBridgePrice: 0 }))
    fees.showSheet()
    fees.changeMode(0)
    expect(await fees.feePart()).toMatchObject({ amount })
  },
)

test.each([
  ['before', true],
  ['after', false],
])(
  'a saved toll stays when its fees are worked out anew during the save and come %s its end',
  async (_, first) => {
    const order = (toll: number) => orderWith({ OilPrice: 0, Achievements: 50, RoadBridgePrice: toll })
    const fees = openFees(order(0), () => ({ achievements: 50, roadBridgePrice: 0 }))
    fees.showSheet()
    fees.enter('RoadBridgePrice', 8)
    await fees.feePart()
    const saved = fees.saving()
    fees.changeMode(0)
    if (first) await fees.feePart()
    saved()
    expect(await fees.feePart()).toMatchObject({ amount: '58.00' })
    fees.take(order(8))
    expect(await fees.feePart()).toMatchObject({ amount: '58.00' })
  },
)

test.each([
  [[0, 1], '59.00', 18.6],
  [[1, 0], '59.00', 18.6],
  [[1, 1], '50.00', 0],
])(
  'fees renewed before the order is read again, with refusals %j, are saved whole: %s',
  async (refusals, amount, reimbursableDistance) => {
    const order = (toll: number) => orderWith({ OilPrice: 0, Achievements: 41, RoadBridgePrice: toll })
    const workOut = vi.fn()
    const renewed = { achievements: 50, roadBridgePrice: 0, reimbursableDistance: 18.6 }
    for (const refused of refusals) workOut.mockImplementationOnce(refused ? refusal : () => renewed)
    const fees = openFees(order(8), workOut)
    fees.showSheet()
    fees.changeMode(0)
    await fees.areOwed()
    // A colleague has saved another toll meanwhile.
    fees.take(order(9))
    const sent = await fees.feePart()
    expect(sent).toMatchObject({ amount, reimbursableDistance })
    expect(sent!.feedetailList!.length).toBeGreaterThan(2)
    // Once they are saved, the order's own fees count again.
    fees.saving()()
    fees.take(order(9))
    expect(await fees.feePart()).toMatchObject({ amount: '50.00' })
  },
)

test('a newly chosen trip mode keeps the distances of its fees when the order is read again', async () => {
  const order = () => orderWith({ OilPrice: 0, Achievements: 70, TaxiFare: 8 }, 1)
  const found = { achievements: 50, reimbursableDistance: 18.6 }
  const fees = openFees(order(), vi.fn(refusal).mockResolvedValueOnce(found))
  fees.changeMode(0)
  await fees.areOwed()
  fees.take(order())
  expect(await fees.feePart()).toMatchObject({ amount: 50, reimbursableDistance: 18.6 })
})

test('an order that has no fees to work out is saved without a list', async () => {
  const fees = openFees(orderWith(), achievements)
  expect(await fees.feePart()).toMatchObject({ feedetailList: null, amount: 0 })
})

test('fees that were worked out stand when they are refused later, but not for a trip mode that somebody else has chosen', async () => {
  const fees = openFees(orderWith({}), vi.fn(refusal).mockResolvedValueOnce({ achievements: 50 }))
  expect(await fees.feePart()).toMatchObject({ amount: 50 })
  fees.take(orderWith({}))
  expect(await fees.feePart()).toMatchObject({ amount: 50 })
  fees.take(orderWith({}, 1))
  expect(await fees.feePart()).toMatchObject({ feedetailList: [], amount: 0 })
})

test.each([
  ['before each save', false],
  ['when the order is read again', true],
])(
  'fees that could not be worked out at the opening are asked for %s, and a saved toll stays',
  async (_, readAgain) => {
    const fees = openFees(orderWith({}), afterRefusals(2, { achievements: 50, roadBridgePrice: 0 }))
    fees.showSheet()
    fees.enter('RoadBridgePrice', 8)
    const part = (await fees.feePart())!
    expect(part).toMatchObject({ amount: '8.00', feedetailList: [{ priceTypeCode: 'RoadBridgePrice' }] })
    fees.saving()()
    if (readAgain) fees.take({ ...orderWith({}), feeModule: { feedetailList: part.feedetailList } })
    expect(await fees.feePart()).toMatchObject({ amount: '58.00' })
  },
)
