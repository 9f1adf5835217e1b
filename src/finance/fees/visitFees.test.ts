// Plays random entries, saves and reloads against servers that refuse or delay requests and lose answers. In the end
// the servers must hold the fees of the chosen trip mode, with the user's last entries.
// ROADS=20000 plays more sequences; SEED=17 plays one and prints its steps.
import { reactive } from 'vue'
import { beforeEach, expect, test, vi } from 'vitest'
import { withModules, type FeeItem } from '@/api/finance/orders'
import { $api } from '@/shell/http'
import { ApiFailure } from '@/shell/http/failure'
import { dice } from '../../../build/dice'
import { feeCode } from './feeRules'
import { useFees } from './useFees'
import { newFees } from './visitFees'

vi.mock('@/shell/notice')

const copyOf = <Data>(data: Data) => JSON.parse(JSON.stringify(data)) as Data

const entries = [['RoadBridgePrice'], ['TaxiFare', 'InTrafficPrice']]
/** The fees that the servers work out for a trip mode. Tolls and fares are 0: only the user knows them. */
const reckoning = (mode: number) => ({
  achievements: mode ? 70 : 50,
  oilPrice: mode ? 0 : 30,
  accommodation: 100,
  roadBridgePrice: 0,
  taxiFare: 0,
  inTrafficPrice: 0,
})
const amountsIn = (items: FeeItem[] | null) =>
  Object.fromEntries(
    (items ?? [])
      .map(({ priceTypeCode, feeValue }) => [feeCode(priceTypeCode), Number(feeValue)] as const)
      .filter(([, amount]) => amount),
  )
const listOf = (fees: object): FeeItem[] =>
  Object.entries(fees).map(([priceTypeCode, feeValue]) => ({ priceTypeCode, feeValue }))

async function play(seed: number) {
  const { roll, pick } = dice(seed)
  const steps: string[] = []
  const mode = pick([0, 1])
  /** The fees with which the order starts: none yet, or some that were worked out earlier at another rate. */
  const old = pick([{}, { ...reckoning(mode), achievements: 41 }])
  const stored = { mode, list: listOf(old) }
  /** What the servers should hold after the last save that has reached them. `truth` is what the user sees now. */
  let saved = {
    mode,
    fees: 'achievements' in old ? old : reckoning(mode),
    typed: {} as Record<string, number>,
  }
  let truth = copyOf(saved)
  let page = openPage()
  let well = false

  const travel = () => new Promise((resume) => setTimeout(resume, pick([0, 300])))

  vi.spyOn($api, 'post').mockImplementation(async (path, body) => {
    await travel()
    if (!path.includes('GetOrderFeeInfo')) return [{ userDetail: {} }]
    const refused = !well && roll() < 0.6
    steps.push(`(fees ${refused ? 'refused' : 'worked out'})`)
    if (refused) throw new ApiFailure('')
    return reckoning((body as { mode: number }).mode)
  })

  function openPage() {
    const visit = reactive(newFees())
    const screens = [true, false].map((isResult) => useFees('V', { isResult, beforeLoan: false }, visit))
    return { fees: pick(screens), screens, open: true, turn: Promise.resolve() }
  }

  /** Runs the saves and reloads of a page one after another, as the screens do. */
  const inTurn = (act: () => unknown) => () => {
    const mine = page
    mine.turn = mine.turn.then(async () => void (mine.open && (await act())))
  }

  function read() {
    page.fees = pick(page.screens)
    page.fees.take(
      withModules({
        basicModule: { basicInfo: { workStatus: 15, tripMode: stored.mode } },
        feeModule: { feedetailList: copyOf(stored.list) },
      }),
    )
  }

  async function save() {
    const { fees } = page
    const mine = page
    const { feedetailList } = (await fees.feePart())!
    if (!mine.open) return
    const done = fees.saving()
    const fate = well ? 'accepted' : pick(['accepted', 'refused', 'answer lost'])
    steps.push(`(save ${fate})`)
    if (fate === 'refused') return
    Object.assign(stored, { mode: fees.mode, list: copyOf(feedetailList) })
    saved = copyOf(truth)
    await travel()
    if (fate === 'accepted') done()
  }

  const acts = {
    type() {
      const code = pick(entries[truth.mode]!)
      const amount = 1 + Math.floor(roll() * 9)
      page.fees.showSheet()
      page.fees.enter(code, String(amount))
      truth.typed[code] = amount
    },
    'change mode'() {
      truth = { mode: 1 - truth.mode, fees: reckoning(1 - truth.mode), typed: {} }
      page.fees.showSheet()
      page.fees.changeMode(truth.mode)
    },
    save: inTurn(save),
    'read again': inTurn(read),
    'fresh page'() {
      page.open = false
      page = openPage()
      truth = copyOf(saved)
      read()
    },
  }

  read()
  for (let left = 2 + Math.floor(roll() * 8); left > 0; left--) {
    await vi.advanceTimersByTimeAsync(pick([0, 20, 1000]))
    const act = pick(Object.keys(acts) as (keyof typeof acts)[])
    steps.push(act)
    void acts[act]()
  }
  await vi.advanceTimersByTimeAsync(5000)
  well = true
  for (const act of ['save', 'fresh page', 'save'] as const) {
    void acts[act]()
    await vi.advanceTimersByTimeAsync(5000)
  }
  const expected = { ...amountsIn(listOf(truth.fees)), ...truth.typed }
  return {
    steps,
    held: { mode: stored.mode, ...amountsIn(stored.list) },
    expected: { mode: truth.mode, ...expected },
  }
}

beforeEach(() => {
  vi.useFakeTimers()
  return () => void vi.useRealTimers()
})

test('the servers end with the right fees', { timeout: 600_000 }, async () => {
  const { ROADS = 300, SEED } = import.meta.env
  const first = Number(SEED ?? 1)
  for (let seed = first; seed < first + (SEED ? 1 : Number(ROADS)); seed++) {
    const { steps, held, expected } = await play(seed)
    if (SEED) console.log(steps.join('\n'))
    expect(held, `seed ${seed}: ${steps.join(', ')}`).toEqual(expected)
  }
})
