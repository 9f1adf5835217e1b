import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { reactive } from 'vue'
import type { GoodsEntry, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { $api, ApiFailure } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { useInstallDevices } from './useInstallDevices'

vi.mock('@/shell/notice', () => ({ confirmDialog: vi.fn(), toast: vi.fn() }))

const refusal = new ApiFailure('', { status: 400, headers: new Headers(), data: ['忙'] })
const [first, second] = [1, 2].map((n) => ({ Id: `WH${n}`, Name: `${n}号仓` }))
const inStock = (MaterialNO: string) => ({
  MaterialNO,
  MaterialID: 'M',
  MaterialName: '终端',
  StockLocationId: 'WH1',
})
const late = (answer: unknown) => new Promise((given) => setTimeout(given, 1000, answer))

/** The servers' answers, by the last part of a request's path. */
let replies: Record<string, unknown>
let sent: [action: string, body: unknown][]
const bodiesOf = (action: string) => sent.filter(([name]) => name === action).map(([, body]) => body)
const lastToast = () => vi.mocked(toast).mock.lastCall?.[0]

beforeEach(() => {
  vi.resetAllMocks()
  vi.useFakeTimers()
  sent = []
  replies = {
    GetDefaultWareHouseByLoginName: { Data: first },
    GetWareHouseByLoginName: { Data: [first, second] },
    GetSimInfo: { code: 'S1' },
    GetCodeByModel: { Data: [inStock('S1')] },
    turnplatformcondition: { data: true },
  }
  for (const method of ['get', 'post'] as const)
    vi.spyOn($api, method).mockImplementation((url: string, body: unknown) => {
      const action = url.split('/').pop()!
      sent.push([action, body])
      const reply = replies[action] ?? null
      return reply === refusal ? Promise.reject(refusal) : Promise.resolve(reply)
    })
})
afterEach(() => void vi.useRealTimers())

const row = (materialTypeCode: string, materialNo: string | null): GoodsRow => ({
  materialTypeCode,
  materialId: `M${materialTypeCode}`,
  materialNo,
  groupCode: -1,
  isCodeSingle: 1,
})
/** One goods: a device, an accessory and, behind that, the SIM card. */
const goods = (goodsSource: number | null = 0): GoodsEntry => ({
  workGoodsInfo: { goodsType: 0, goodsSource, brandCode: 'PP001001' },
  workGoodsDetail: [row('01010101', 'D0'), row('0103', null), row('01020804', 'S0')],
})

async function opened(entries = [goods()], customerId = 'C1') {
  const order = reactive<OrderRecord>({
    workOrderInfo: { id: 'O', orderType: '0101', customerId, custSettleId: 'J1', warehouseId: 'WH1' },
    workServiceInfo: { privoder: 0, serviceCode: 'anna', preSrviceCode: 'anna' },
    workGoodsInfo: [{ workGoodsInfo: {}, workGoodsDetail: [] }, ...entries],
  })
  const devices = useInstallDevices('O', () => order)
  await devices.load()
  await vi.advanceTimersByTimeAsync(0)
  const card = devices.cards[0]!
  const [device, , sim] = card.rows as [GoodsRow, GoodsRow, GoodsRow]
  const pick = (code: string, target = device) =>
    devices.changeCode(card.goods, card.groups[0]!, target, inStock(code))
  const kept = () => [order.workOrderInfo.warehouseId, device.materialNo]
  return { order, devices, card, device, sim, pick, kept }
}

it('prepares the rows at a load, and asks before another card is handed in', async () => {
  replies.GetReplaceMaterialByIds = { Data: [{ MaterialId: 'M01010101', ReplaceIds: ['A', 'B'] }] }
  replies.GetRuleByLocation = refusal
  const { devices, device, sim } = await opened([goods(1)])
  expect(lastToast()).toBe('安装位置获取失败,忙')
  expect(device).toMatchObject({ groupCode: 0, isTurnPlatform: true })
  expect(device.codeQueryModel).toEqual({ type: 0, count: 10, materialIds: ['A', 'B'], custSettleId: 'J1' })
  expect(sim.replaceIds).toEqual(['M01020804'])

  await devices.checkSimNo()
  expect(vi.mocked(confirmDialog).mock.lastCall?.[0].message).toBe(
    '【S0】与该设备获取的卡号不一致，请确认是否提交。',
  )
  sim.materialNo = 'S1'
  expect(await devices.checkSimNo()).toBe(true)
})

it('looks up every device without waiting for the one before', async () => {
  replies.GetCustConfigureByCust = true
  replies.M01010101 = new Promise(() => undefined)
  const other = goods()
  other.workGoodsDetail![0] = row('01010102', 'D1')
  void opened([goods(), other])
  await vi.advanceTimersByTimeAsync(0)
  expect(sent.map(([action]) => action)).toContain('M01010102')
})

describe('the warehouse', () => {
  const noDefault = '获取默认仓库失败，请手动选择'
  const noList = '获取施工人员负责仓库列表失败'

  it.each([
    ['a failed default', { GetDefaultWareHouseByLoginName: refusal }, ['WH1', 'D0'], noDefault],
    ['a refused list', { GetWareHouseByLoginName: { Data: null } }, ['WH1', 'D0'], '抱歉,你查询的信息不存在'],
    ['a failed list', { GetWareHouseByLoginName: refusal }, ['WH1', 'D0'], `${noList}忙`],
    ['a list without it', { GetWareHouseByLoginName: { Data: [second] } }, [null, null], undefined],
    ['an empty list', { GetWareHouseByLoginName: { Data: [] } }, [null, null], noList],
  ])('and the codes after %s', async (_, given, left, text) => {
    const { devices, kept } = await opened()
    Object.assign(replies, given)
    await devices.teamConfirmed()
    expect([kept(), lastToast()]).toEqual([left, text])
  })

  it('costs the codes once for another person or another warehouse, never for the same person', async () => {
    const { order, devices, device, kept } = await opened()
    order.workServiceInfo!.serviceCode = 'emil'
    await devices.teamConfirmed()
    expect(kept()).toEqual(['WH1', null])
    device.materialNo = 'D1'
    order.workServiceInfo!.serviceCode = 'EMIL'
    await devices.teamConfirmed()
    expect(kept()).toEqual(['WH1', 'D1'])
    devices.warehouses.pick(second!)
    expect(kept()).toEqual(['WH2', null])
  })

  it('is offered and asked for only where goods need one', async () => {
    const lesser = goods()
    lesser.workGoodsInfo!.goodsType = 17
    for (const [entry, shows] of [[goods(), true] as const, [lesser, false] as const]) {
      const { devices } = await opened([entry])
      await devices.teamConfirmed()
      expect(devices.showsWarehouse).toBe(shows)
    }
  })

  it('is not taken away by the late list of the person before', async () => {
    const { order, devices, device, kept } = await opened()
    replies.GetWareHouseByLoginName = late({ Data: [] })
    void devices.teamConfirmed()
    replies.GetWareHouseByLoginName = { Data: [first] }
    order.workServiceInfo!.serviceCode = 'emil'
    await devices.teamConfirmed()
    device.materialNo = 'D1'
    await vi.advanceTimersByTimeAsync(1000)
    expect(kept()).toEqual(['WH1', 'D1'])
  })

  it('goes with the last branch goods, and comes with our own brand', async () => {
    const { order, devices, card, device, sim, kept } = await opened()
    await devices.changeSource(card)
    expect(card.goods.goodsSource).toBe(0)
    vi.mocked(confirmDialog).mockResolvedValue(true)
    await devices.changeSource(card)
    expect([kept(), order.workOrderInfo.hideWare]).toEqual([[null, null], true])
    expect(sim).toMatchObject({ materialNo: null, codeQueryModel: { custSettleId: 'J1' } })

    device.materialNo = 'D1'
    devices.confirmBrand(card, { brandId: '2', brandCode: 'other', brandName: '其他' })
    expect(order.workGoodsInfo![1]!.workGoodsInfo).toMatchObject({ brandName: '其他', goodsSource: null })
    // Another brand's card has no field, so nobody is asked about its number.
    vi.mocked(confirmDialog).mockClear()
    await devices.checkSimNo()
    expect(confirmDialog).not.toHaveBeenCalled()
    devices.confirmBrand(card, { brandId: '1', brandCode: 'PP001001', brandName: 'Varnok' })
    await vi.advanceTimersByTimeAsync(0)
    expect([kept(), order.workOrderInfo.hideWare]).toEqual([['WH1', null], false])
  })
})

describe('the card of a device', () => {
  it.each([
    [0, {}, 'S1', undefined],
    [0, { GetSimInfo: { code: '' } }, null, '未找到SIM卡信息, 请手动输入。'],
    [0, { GetSimInfo: refusal }, null, '未获取到SIM卡信息，请手动输入'],
    [0, { GetCodeByModel: { Data: [] } }, null, '获取到的sim卡不在库,请手动输入'],
    [1, { GetCodeByModel: refusal }, null, '获取到的sim卡不在该结算单位下,请手动输入, 忙'],
  ])('from source %i with %j', async (source, given, code, text) => {
    const { sim, pick } = await opened([goods(source)])
    Object.assign(replies, given)
    await pick('D1')
    expect([sim.materialNo, lastToast()]).toEqual([code, text])
    expect(bodiesOf('new-equipments')).toEqual([])
  })

  it('is reported to the client who wants to know', async () => {
    const { card, pick } = await opened([goods()], config.TBXCUSTOMERID)
    await pick('D1')
    await pick('R1', card.rows[1])
    expect(bodiesOf('new-equipments')).toMatchObject(
      ['S0', 'S1'].map((simNo) => ({ equipments: [{ equipmentNo: 'D1', equipmentName: '终端', simNo }] })),
    )
  })

  it('and the platform of the device before do not land on the next', async () => {
    const { device, sim, pick } = await opened()
    Object.assign(replies, { GetSimInfo: late({ code: 'old' }), turnplatformcondition: late({ data: true }) })
    void pick('D1')
    Object.assign(replies, { GetSimInfo: { code: 'S1' }, turnplatformcondition: { data: false } })
    await pick('D2')
    replies.GetCodeByModel = { Data: [inStock('old')] }
    await vi.advanceTimersByTimeAsync(1000)
    expect([sim.materialNo, sim.newSimMaterialNo, device.isTurnPlatform]).toEqual(['S1', 'S1', false])
  })

  it('stays when the same device is entered again, which repeats only a failed lookup', async () => {
    const { sim, pick } = await opened()
    await pick('D0')
    expect(sim.materialNo).toBe('S0')
    replies.GetSimInfo = refusal
    await pick('D1')
    expect(sim.materialNo).toBeNull()
    replies.GetSimInfo = { code: 'S1' }
    await pick('D1')
    expect(sim.materialNo).toBe('S1')
  })

  it("keeps the device's known card through a failed lookup, but not for another device", async () => {
    const { devices, card, sim, pick } = await opened()
    replies.GetSimInfo = refusal
    await devices.fetchSim(card.goods, card.groups[0]!, sim)
    expect([sim.materialNo, sim.newSimMaterialNo]).toEqual([null, 'S1'])
    await pick('D2')
    expect(sim.newSimMaterialNo).toBeNull()
  })
})
