import { expect, it, vi } from 'vitest'
import type { FixDetail, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { getPaidPieces, getSubstituteIds } from '@/api/install/overhaul'
import { ApiFailure } from '@/shell/http'
import type { Fault } from '@/shell/screen/checks'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { choosePaidGoods, choosePlan } from './choices'
import { faultsFor, faultTree } from './faults'
import { linkGroups, missingForTest, openGroups } from './groups'
import { asPlan, Plan, plansFor } from './plans'
import { cardsToCompare, findFault, teamPolicy } from './rules'

vi.mock('@/api/install/overhaul')
vi.mock('@/shell/notice')

const places = [{ locationId: 'L1', locationName: '座椅下', materialTypeCode: '010101' }]
const piece = (id: string, materialTypeCode: string, more: GoodsRow): GoodsRow => ({
  id,
  materialTypeCode,
  materialNo: `old${id}`,
  groupCode: 1,
  isCodeSingle: 1,
  ...more,
})

interface Case {
  device?: GoodsRow
  detail?: FixDetail
  /** The new number of the SIM card; false: the device has no card. */
  card?: string | false
  mate?: GoodsRow
  client?: string
  brandCode?: string
}

function opened(
  fixPlanCode: string,
  { device, detail, card, mate, client, brandCode = 'PP001001' }: Case = {},
) {
  const fixDetailInfo = { fixPlanCode, fixDescName: '进水', ...detail }
  const rows = [piece('21', '010101', { locationName: '座椅下', fixDetailInfo, ...device })]
  if (card !== false) rows.push(piece('22', '01020804', { fixDetailInfo: { newMaterialNo: card }, ...mate }))
  const order: OrderRecord = {
    workOrderInfo: { id: 'O', orderType: '0102', customerId: client, warehouseId: 'WH1' },
    workServiceInfo: { privoder: 0, serviceType: 4, serviceName: '王', serviceCode: 'DEMO000007' },
    workFeeInfo: { payType: 0 },
    workGoodsInfo: [{ workGoodsInfo: { id: '2', brandCode }, workGoodsDetail: rows }],
  }
  const groups = openGroups(order, { substitutes: [], locations: places })
  return { order, groups, group: groups[0]!, rows }
}

const escrow = { client: config.WDFMSCUSTOMERID, device: { isEscrow: true } }
const bought = { fixGoodsInfo: { goodsPriceId: 'P' } }
const newDevice = { newMaterialNo: 'new' }
const rules = (given = {}) => ({ order: [], device: [], ...given }) as unknown as PhotoRules

it.each<[string | undefined, string, Case]>([
  ['安装位置不能为空', '', { device: { locationName: null } }],
  ['未选择处理方案', '', {}],
  ['故障诊断不能为空', Plan.mended, { detail: { fixDescName: '' } }],
  ['新品牌不能为空', 'JX03-F04', { brandCode: 'X' }],
  ['维修项目不能为空', 'JX03-F06', {}],
  ['新设备号不能与原设备号相同', Plan.paidBoth, { detail: { newMaterialNo: 'old21' } }],
  ['当前检修方案，必须选择付费更换商品', Plan.paidCard, {}],
  ['当前检修方案，必须更换主机', Plan.paidBoth, { device: bought, card: 'old22' }],
  ['新Sim号不能与原Sim号相同', Plan.paidBoth, { device: bought, detail: newDevice, card: 'old22' }],
  ['当前检修方案，必须更换卡', Plan.paidBoth, { device: bought, detail: newDevice }],
  [undefined, 'JX03-F02', { device: bought, detail: { ...newDevice, brandCode: 'X' }, brandCode: 'X' }],
  [undefined, Plan.paidDevice, { device: bought, detail: newDevice }],
  [undefined, 'JX02-F07', { detail: newDevice }],
  ['当前检修方案，至少更换一个零部件', Plan.free, { device: { isEscrow: true } }],
  [undefined, Plan.free, { card: 'new' }],
  [undefined, Plan.free, { card: false }],
  ['当前检修方案，必须更换主机', Plan.free, { ...escrow, card: 'new' }],
  ['当前处理方案，请选择设备/卡丢失', Plan.free, { ...escrow, detail: newDevice, card: 'new' }],
  [undefined, Plan.free, { ...escrow, detail: { ...newDevice, isLoss: 0 }, card: 'new' }],
  ['断油电未测试完成，无法提交工单', Plan.free, { device: { cutOilE: true }, card: 'new' }],
  [
    '断油电未测试完成，无法提交工单',
    Plan.paidDevice,
    { device: { ...bought, cutOilE: true }, detail: newDevice },
  ],
  [
    undefined,
    Plan.paidDevice,
    { device: { ...bought, cutOilE: true }, detail: newDevice, mate: { materialNo: null } },
  ],
  [undefined, Plan.mended, { device: { cutOilE: true } }],
])('%s (%s)', async (text, plan, given) => {
  const { order, groups } = opened(plan, given)
  expect(await findFault(order, groups, rules(), 'submit')).toEqual(text && expect.objectContaining({ text }))
})

it.each<[Fault | undefined, string, 'order' | 'device', string?]>([
  [{ text: '工单附件信息不完整', page: 'photos' }, Plan.mended, 'order'],
  [undefined, Plan.untouched, 'order'],
  ['设备附件信息不完整', Plan.mended, 'device'],
  [undefined, Plan.untouched, 'device'],
  ['设备附件信息不完整', Plan.untouched, 'device', config.DSCCUSTOMERID],
])('photos: %o (%s, %s)', async (fault, plan, owner, client) => {
  const { order, groups } = opened(plan, { client })
  expect(await findFault(order, groups, rules({ [owner]: [{ accessoryName: '车头' }] }), 'pay')).toEqual(
    fault && expect.objectContaining(typeof fault === 'string' ? { text: fault } : fault),
  )
})

it.each<[Case, string]>([
  [{}, 'F01 F02 F03 F04 F05 F00'],
  [{ card: false }, 'F01 F03 F05 F00'],
  [escrow, 'F01 F05'],
  [{ ...escrow, brandCode: 'X' }, 'F01'],
])('offers the plans that fit: %o', (given, codes) => {
  const all = Object.values(Plan).map((code) => asPlan({ code }))
  const offered = plansFor(all, opened('', given).group)
  expect(offered.map(({ fixPlanFunCode }) => fixPlanFunCode).join(' ')).toBe(codes)
})

it.each<[string, boolean, boolean, string]>([
  [Plan.paidBoth, false, false, '24 32 33 44'],
  [Plan.paidCard, false, false, '13'],
  [Plan.mended, false, false, '21 22 23 24 31 34 41 43'],
  [Plan.mended, false, true, '21 22 23 24 31 34 41 42 43 44'],
  [Plan.mended, true, true, '41 42 43 44'],
  [Plan.free, true, true, '11 12 13 21 22 23 24 31 32 33 34'],
  ['JX010700-F07', false, false, ''],
])('offers the faults of %s (escrow client %s, material %s)', (plan, escrow, isEscrow, faults) => {
  const four = [1, 2, 3, 4]
  const entries = four.flatMap((kind) => [
    { id: `${kind}`, code: `FixDesc0${kind}` },
    ...four.map((one) => ({ parentId: `${kind}`, code: `FixDesc0${kind}0${one}00`, name: `${kind}${one}` })),
  ])
  const offered = faultsFor(faultTree(entries), plan, { escrow, isEscrow })
  expect(offered.flatMap(({ childList }) => childList.map(({ name }) => name)).join(' ')).toBe(faults)
})

it.each<[Case, string]>([
  [{}, 'L1'],
  [{ device: { locationName: '备胎槽' } }, 'locationsign'],
  [{ device: { locationName: '备胎槽' }, detail: { newLocationId: 'L2', newLocationName: '中控台' } }, 'L2'],
])('finds the place of %o', (given, id) =>
  expect(opened('', given).group.device.fixDetailInfo.newLocationId).toBe(id),
)

it('ties paid goods to the pieces of the present plan, and finds them again', () => {
  const { order, groups, group, rows } = opened('', { device: structuredClone(bought) })
  const linksUnder = (fixPlanCode: string) => {
    group.device.fixDetailInfo.fixPlanCode = fixPlanCode
    linkGroups(order, groups)
    return rows.map(({ fixDetailInfo }) => fixDetailInfo!.workFixGoodsId)
  }
  expect(linksUnder(Plan.paidBoth)).toEqual(['2-21-1', '2-21-1'])
  expect(linksUnder(Plan.paidDevice)).toEqual(['2-21-1', ''])
  expect(linksUnder(Plan.paidCard)).toEqual(['', '2-21-1'])
  group.device.fixGoodsInfo = null
  const [again] = openGroups(order, { substitutes: [], locations: [] })
  expect(again!.device.fixGoodsInfo).toEqual({ id: '2-21-1', goodsPriceId: 'P' })
})

it('keeps paid goods that were chosen after the last tie', () => {
  const { order, groups, group } = opened(Plan.paidDevice, { device: structuredClone(bought) })
  linkGroups(order, groups)
  group.device.fixGoodsInfo = { goodsPriceId: 'P2' }
  const [again] = openGroups(order, { substitutes: [], locations: [] })
  expect(again!.device.fixGoodsInfo).toEqual({ goodsPriceId: 'P2' })
})

it.each<[string, Case, string | undefined, number]>([
  [Plan.free, {}, '请填写设备号/卡号', 0],
  [Plan.free, { card: 'new' }, undefined, 0],
  [Plan.free, { detail: newDevice, card: 'new' }, undefined, 1],
  [Plan.paidBoth, { detail: newDevice }, '请填写设备号和卡号', 1],
  [Plan.paidDevice, {}, '请填写设备号', 0],
  [Plan.paidCard, {}, '请填写卡号', 0],
  ['JX02-F07', { detail: newDevice, card: 'new' }, undefined, 0],
])('what a test lacks and which cards are compared: %s %o', (plan, given, text, compared) => {
  const { group, groups } = opened(plan, given)
  expect([missingForTest(group), cardsToCompare(groups).length]).toEqual([text, compared])
})

const known = (...ids: string[]) => Promise.resolve(ids)
const lost = () => Promise.reject(new ApiFailure(''))

it.each<[string, () => Promise<string[]>, () => Promise<string[]>, string[]]>([
  ['what may stand in for it', () => known('M2'), () => known('M2', 'M3'), ['M2', 'M3']],
  ['itself', () => known('M2'), lost, ['M2']],
  ['the fitted material', lost, lost, ['M1']],
])('searches a paid device among %s', async (_, pieces, substitutes, ids) => {
  vi.mocked(getPaidPieces).mockImplementation(async () =>
    (await pieces()).map((MaterialId) => ({ MaterialTypeCode: '010101', MaterialId })),
  )
  vi.mocked(getSubstituteIds).mockImplementation(substitutes)
  const { order, group } = opened(Plan.paidDevice, { device: { materialId: 'M1' } })
  await choosePaidGoods(order.workOrderInfo, group, { GoodsPriceId: 'P' })
  expect(group.device.codeQueryModel!.MaterialIds).toEqual(ids)
  // The same goods chosen again repeat only a lookup that has failed.
  expect(group.searchFailed).toBe([pieces, substitutes].includes(lost))
})

it('forgets with the plan whether the old device was lost, and what was to be paid for', () => {
  const { order, groups, group } = opened(Plan.paidDevice, { ...escrow, detail: { isLoss: 1 } })
  group.device.fixGoodsInfo = { goodsPriceId: 'P' }
  choosePlan(order.workOrderInfo, group, asPlan({ code: Plan.mended }))
  linkGroups(order, groups)
  expect(group.device.fixDetailInfo.isLoss).toBeNull()
  expect(order.workGoodsInfo![0]!.fixGoodsInfos).toEqual([])
})

it.each([
  [true, 'new'],
  [false, null],
])('another team (forced: %s) never costs the fitted number', (forced, number) => {
  const { order, group } = opened(Plan.free, { detail: newDevice })
  teamPolicy.clear(order, { forced, samePhotos: false })
  expect(group.device).toMatchObject({ materialNo: 'old21', fixDetailInfo: { newMaterialNo: number } })
})
