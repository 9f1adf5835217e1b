import { expect, it, vi } from 'vitest'
import type { PartnerEntry, Remarks } from '@/api/install/codeCorrections'
import { reportEquipment } from '@/api/install/devices'
import { chooseCode, codeSearchFor, type Piece } from './pieces'
import { byGroupCode, devicesFault, groupsOf, partnerFault, takesCutTest } from './rules'

vi.mock('@/api/install/devices')

const device = (more: Piece = {}): Piece => ({
  materialTypeCode: '010101',
  materialNo: 'D',
  brandCode: 'PP001001',
  locationId: 'L1',
  cutOilE: true,
  ...more,
})
const sim = (more: Piece = {}): Piece => ({ materialTypeCode: '01020804', materialNo: 'S', ...more })
const untested = '断油电未测试完成，无法保存修改！'

it.each<[string, Piece[], Remarks, string?]>([
  ['nothing entered', [device({ materialNo: null, locationId: null })], {}, '没有可以保存的修改'],
  ['a remark without rows', [], { newRemark: '新' }, '没有可以保存的修改'],
  ['a remark', [device()], { newRemark: '新' }],
  ['the old remark', [device()], { remark: '旧', newRemark: '旧' }, '新施工备注不能与旧施工备注相同'],
  [
    'an old code beside a change',
    [device({ newLocationId: 'L2' }), sim({ newMaterialNo: 'S' })],
    {},
    '新编码不能与旧编码相同',
  ],
  ['the old place', [device({ newLocationId: 'L1' })], {}, '新安装位置不能与旧安装位置相同'],
  ['a place needs no test', [device({ newLocationId: 'L2' })], {}],
  ['a card needs one', [device(), sim({ newMaterialNo: 'T' })], {}, untested],
  ['unless it is waived', [device({ skipTest: true }), sim({ newMaterialNo: 'T' })], {}],
  ['or of another brand', [device({ brandCode: 'X', newMaterialNo: 'E' })], {}],
])('own devices: %s', async (_, detailList, remarks, fault) =>
  expect(await devicesFault({ orderType: '0101', detailList, ...remarks }, groupsOf(detailList))).toBe(fault),
)

const entry = (solutionCode: string, newLocationName = '', newMaterialNo = ''): PartnerEntry => ({
  workGoodsDetailOtherInfo: { solutionCode, locationName: '', newLocationName },
  workGoodsDetailExtra: [{ materialNo: 'D', newMaterialNo }],
})

it.each<[string, PartnerEntry, string?]>([
  ['6102', entry(''), '请至少修改一项'],
  ['6102', entry('', '后备箱')],
  ['6105', entry('', '后备箱', 'D'), '新编码不能与旧编码相同'],
  ['6103', entry('Replace'), '请至少修改一项'],
  ['6103', entry('Repair')],
])('a partner, %s with %j', async (type, one, fault) =>
  expect(await partnerFault(type, [one], {})).toBe(fault),
)

it('tests an overhauled device only under a plan that fits something new', () =>
  expect(['F02', 'F05', ''].map((fixPlanFunCode) => takesCutTest('0102', { fixPlanFunCode }))).toEqual([
    true,
    false,
    false,
  ]))

it('keeps the groups of two goods apart', () => {
  const rows = [sim({ workGoodsId: 'B' }), device({ workGoodsId: 'A' }), device({ workGoodsId: 'B' })]
  expect(groupsOf(rows).map(({ device, mates }) => [device.workGoodsId, mates.length])).toEqual([
    ['B', 1],
    ['A', 0],
  ])
})

it('searches where the recorded piece came from', () => {
  const searchFor = (warehouseId: string) =>
    codeSearchFor({ warehouseId }, [], { warehouseId: 'WH9', custSettleId: 'J1' })
  expect(searchFor('wh01')).toEqual({ codeQueryWare: ['WH9'], codeQueryModel: {} })
  expect(searchFor('C7')).toEqual({ codeQueryWare: [], codeQueryModel: { CustSettleId: 'J1' } })
})

it('reports a new card once with the recorded device, to the client who wants to know', () => {
  for (const customerId of ['C1', config.TBXCUSTOMERID]) {
    const group = { device: device({ materialName: '终端' }), mates: [sim()] }
    for (let time = 0; time < 2; time++)
      chooseCode({ id: 'O', orderType: '0101', customerId }, group, group.mates[0]!, { MaterialNO: 'T' })
  }
  expect(reportEquipment).toHaveBeenCalledExactlyOnceWith(expect.anything(), {
    equipmentNo: 'D',
    equipmentName: '终端',
    simNo: 'T',
  })
})

it('sorts pieces by their groups, also where a code has letters', () => {
  const pieces = ['B1', 10, 'A1', '2', -1].map((groupCode) => ({ groupCode }))
  expect(pieces.sort(byGroupCode).map(({ groupCode }) => groupCode)).toEqual([-1, '2', 10, 'A1', 'B1'])
})
