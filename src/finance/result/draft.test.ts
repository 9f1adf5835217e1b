// Plays random entries, saves and changes of screen, while the servers or the phone refuse requests or answer late. The
// user's last entry must win: on the screens, and in the stored order once a save has succeeded.
import { beforeEach, expect, test, vi } from 'vitest'
import type { FinanceOrder } from '@/api/finance/orders'
import type { RecordRequest, VisitRecord } from '@/api/finance/visitRecord'
import { $api } from '@/shell/http'
import { ApiFailure } from '@/shell/http/failure'
import type { ScreenState } from '@/shell/screen/screenState'
import { dice, type Dice } from '../../../build/dice'
import { keptScreensPage } from '../../../build/testPage'
import type { ButtonAction } from '@/shell/screen/useAction'
import { useDeviceSave, useServerSave } from './useFormSave'
import { useResultSave } from './useResultSave'
import { useVisit, type Visit } from './useVisit'

/** The screen that is being set up. */
const opening = vi.hoisted(() => ({
  route: { name: '', query: {} },
  state: undefined as ScreenState | undefined,
  leave: (): unknown => true,
}))
vi.mock('vue-router', () => ({
  useRoute: () => opening.route,
  onBeforeRouteLeave: (leave: () => unknown) => (opening.leave = leave),
}))
vi.mock('@/shell/screen/screenState', async (original) => {
  const real = await original<typeof import('@/shell/screen/screenState')>()
  return { ...real, useScreenState: () => (opening.state ??= real.useScreenState()) }
})
vi.mock('@/shell/screen/watermark', () => ({ waterMark: () => () => {} }))
vi.mock('@/shell/session', () => ({ session: { get: () => '' }, getLoginInfo: (go: () => void) => go() }))
vi.mock('@/shell/notice')

const copyOf = <Data>(data: Data) => JSON.parse(JSON.stringify(data)) as Data

const newOrder = (): FinanceOrder => ({
  workOrderId: 'V',
  basicModule: {
    basicInfo: { workStatus: 15, tripMode: 0, customerId: 'C1' },
    appointmentInfo: {},
    financeInfo: {},
    carInfo: {},
  },
  recordModule: { addressType: 0, recordJson: '{"Remark":"旧"}' },
  feeModule: {
    feedetailList: ['OilPrice', 'RoadBridgePrice', 'Achievements'].map((priceTypeCode) => ({
      priceTypeCode,
      feeValue: 0,
    })),
  },
})

/** The servers, over a network that is slow, refuses, or loses what is sent or what is answered. */
function playServers({ roll }: Dice) {
  const source = { order: newOrder(), well: false }
  const travel = () => new Promise((resolve) => setTimeout(resolve, roll() * 300))
  const refusal = () => new ApiFailure('', { status: 400, headers: new Headers(), data: ['系统繁忙'] })

  function keep({ recordInfo, feeInfo, resourceList, tripMode }: RecordRequest) {
    const { onSiteInquiry, remark, ...answers } = recordInfo as VisitRecord & { remark: string }
    const { order } = source
    order.recordModule.recordJson = JSON.stringify({ ...answers, Remark: remark })
    order.recordModule.onSiteInquiryJson = JSON.stringify(onSiteInquiry)
    order.feeModule = { remark: feeInfo!.remark, feedetailList: feeInfo!.feedetailList }
    order.basicModule.basicInfo.tripMode = tripMode
    order.resourceModule = resourceList
  }

  async function record(sent: RecordRequest) {
    const fate = source.well ? 1 : roll()
    await travel()
    if (fate < 0.2) throw refusal()
    if (fate > 0.3) keep(sent)
    await travel()
    if (fate < 0.5) throw new ApiFailure('')
  }

  vi.spyOn($api, 'get').mockImplementation(async (path) => {
    if (path !== 'FinanceCommon/GetOrderById') return undefined as never
    await travel()
    if (!source.well && roll() < 0.15) throw refusal()
    const order = copyOf(source.order)
    await travel()
    return order as never
  })
  vi.spyOn($api, 'post').mockImplementation(async (path, body) => {
    if (path === 'FinanceOrder/Visit/RecordOrder') return record(copyOf(body) as RecordRequest) as never
    await travel()
    return (path.includes('Fee') ? { oilPrice: 30, achievements: 50 } : [{ userDetail: {} }]) as never
  })
  return source
}

/** The phone's own store, which may be full. */
function playPhone({ roll }: Dice) {
  const source = { order: newOrder(), well: false }
  const store = {
    getFinOrderInfo: () => JSON.stringify(source.order),
    saveFinOrderInfo(_: string, order: string) {
      const taken = source.well || roll() < 0.6
      if (taken) source.order = JSON.parse(order)
      return taken
    },
  }
  vi.stubGlobal('NativeLocal', store)
  return source
}

/** What can be entered: the values that are tried, how one is entered, how it shows, and on which screens. */
const field = <Value>(
  values: Value[],
  enter: (visit: Visit, value: Value) => unknown,
  read: (visit: Visit) => Value | null | undefined,
  stands: (variant: Visit['variant']) => boolean = () => true,
) => ({ values, enter: enter as (visit: Visit, value: unknown) => unknown, read, stands })

const photo = { resourceId: 'P', createTimeStamp: 'P', sourceType: 4, resourceType: 0, remark: '定位截图' }

const fields = Object.entries({
  description: field(
    ['', '无人应门', '已搬走'],
    ({ entries }, text) => (entries.answers.Remark = text),
    ({ entries }) => entries.answers.Remark,
  ),
  contacts: field<string[]>(
    [[], ['138'], ['138', '139']],
    ({ entries }, all) => (entries.answers.AccessCommonList = all.map((tel) => ({ ContactMethod: tel }))),
    ({ entries }) => entries.answers.AccessCommonList?.map(({ ContactMethod }) => ContactMethod ?? ''),
  ),
  neighbour: field(
    ['', '见过'],
    ({ entries }, Remark) => Object.assign(entries.inquiries.邻居, { Ifinquiry: '1', Remark }),
    ({ entries }) => entries.inquiries.邻居.Remark,
  ),
  photo: field(
    [true, false],
    ({ files }, there) => (files.position = there ? [{ ...photo }] : []),
    ({ files }) => files.position.length > 0,
    ({ isResult }) => isResult,
  ),
  toll: field(
    [0, 8, 16],
    ({ fees }, toll) => {
      fees.showSheet()
      fees.enter('RoadBridgePrice', toll)
    },
    ({ fees }) => Number(fees.amountOf('RoadBridgePrice')),
    ({ offline }) => !offline,
  ),
  feeRemark: field(
    ['', '绕行'],
    ({ fees }, text) => fees.enterRemark(text),
    ({ fees }) => fees.remark,
    ({ offline }) => !offline,
  ),
})

interface Shown {
  visit: Visit
  save: ButtonAction
  state: ScreenState
  leave: () => unknown
}

/** A page with the result screen, the recorder, and a new form for each time that one is opened. */
function openPage(id: string, offline: boolean) {
  const shown = new Map<string, Shown>()
  let at = ''

  function setUp(name: string, useSave: (visit: Visit) => ButtonAction) {
    Object.assign(opening, { route: { name, query: {} }, state: undefined, leave: () => true })
    const visit = useVisit(id)
    const save = useSave(visit)
    shown.set(at, { visit, save, state: opening.state!, leave: opening.leave })
  }
  const setUpResult = () =>
    setUp(offline ? 'offlineSubmit' : 'orderSubmit', (visit) => useResultSave(visit).save)
  const setUpForm = () =>
    offline ? setUp('offlineTemplateOrder', useDeviceSave) : setUp('templateOrder', useServerSave)

  const forms = Array.from({ length: 20 }, (_, place) => `form ${place}`)
  const page = keptScreensPage({
    ...Object.fromEntries(forms.map((name) => [name, setUpForm])),
    result: setUpResult,
    recorder() {},
  })

  async function go(to: string) {
    const from = shown.get(at)
    if (from?.leave() === false) return
    if (from) from.state.left = true
    at = to === 'form' ? forms.pop()! : to
    const back = shown.get(at)
    if (back) back.state.left = false
    await page.show(at as 'result')
    const { getUpdateInfoAndDetail: tell } = globalThis as { getUpdateInfoAndDetail?: (copy: string) => void }
    tell?.('noOffline')
  }
  return { go, screen: () => shown.get(at), isAt: (name: string) => at === name, close: page.close }
}

async function play(seed: number, offline: boolean) {
  const chance = dice(seed)
  const source = offline ? playPhone(chance) : playServers(chance)
  const page = openPage(`V${seed}`, offline)
  const entered = new Map<string, unknown>()
  const steps: string[] = []
  const wrong: string[] = []

  async function go(to: string) {
    steps.push(to)
    await page.go(to)
  }

  await go('result')
  for (let step = 0; step < 30; step++) {
    await vi.advanceTimersByTimeAsync(chance.roll() * 800)
    const { visit, save } = page.screen() ?? {}
    const act = chance.roll()
    if (!visit) await go(chance.pick(['form', 'result']))
    else if (!visit.screen.data) {
      if (visit.screen.failed) void visit.screen.reload()
    } else if (act < 0.6) {
      const [name, { values, enter }] = chance.pick(fields.filter(([, { stands }]) => stands(visit.variant)))
      const value = chance.pick<unknown>(values)
      steps.push(`${name}=${value}`)
      entered.set(name, value)
      enter(visit, value)
    } else {
      // The result saves before the recorder opens, the form when it is left.
      if (act < 0.7 || page.isAt('result')) void save!.run()
      if (act < 0.7) steps.push('save')
      else await go('recorder')
    }
  }

  async function compare({ go, screen, close }: typeof page, when: string) {
    for (const place of ['recorder', 'result']) await go(place)
    await vi.advanceTimersByTimeAsync(5000)
    const { visit, save } = screen()!
    for (const [name, { read }] of fields)
      if (entered.has(name) && String(read(visit)) !== String(entered.get(name)))
        wrong.push(`${when}: ${name}=${read(visit)}`)
    void save.run()
    await vi.advanceTimersByTimeAsync(5000)
    close()
  }
  source.well = true
  await compare(page, 'shown')
  await compare(openPage(`V${seed}, opened anew`, offline), 'stored')
  return wrong.length ? [{ seed, wrong, steps: steps.join(' ') }] : []
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('document', {})
  return () => void vi.useRealTimers()
})

test.each([
  ['with the servers', false],
  ['on the phone', true],
])('the user’s last word holds %s', { timeout: 60_000 }, async (_, offline) => {
  const faults = []
  for (let seed = 1; seed <= 40; seed++) faults.push(...(await play(seed, offline)))
  expect(faults).toEqual([])
})
