import { expect, it } from 'vitest'
import type { GoodsRow, OrderRecord, ServiceInfo } from '@/api/install/orderRecord'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { formatData } from './pieces'
import { findFault, teamPolicy } from './rules'

const rules = { order: [{ accessoryName: '车头' }], device: [{ accessoryName: '设备' }] } as PhotoRules
const renewed = (newMaterialNo: string, newLocationId?: string) => ({
  workFixGoodsDetail: { newMaterialNo, newLocationId },
})

it.each<[string | undefined, boolean, GoodsRow, ServiceInfo?]>([
  [undefined, false, {}],
  ['请输入工程师姓名', false, {}, { serviceCode: null, serviceName: null }],
  ['您还未更换过设备', true, {}],
  ['您还未更换过设备', true, { ...renewed('new', 'L1'), reasonId: null }],
  ['请选择安装位置', true, renewed('new'), { serviceCode: null }],
  ['新设备号不能与原设备相同', true, { ...renewed('old', 'L1'), isChange: 1 }],
  ['断油电未测试完成，无法提交工单', true, { ...renewed('new', 'L1'), cutOilE: true }],
  ['设备终端未上传硬件图片', true, { ...renewed('new'), workResourceInfo: [] }],
  [undefined, true, renewed('new', 'L1')],
])('%s', async (text, isChange, more, service) => {
  const device = { materialTypeCode: '010101', isCodeSingle: 1, groupCode: 1 }
  const row = { ...device, materialName: '终端', materialNo: 'old', reasonId: 'R', ...more }
  // Neither needs an install location: the second device of a group, and a piece that has lost its new number.
  const second = { ...device, materialNo: 'old2', ...renewed('new2') }
  const cleared = { ...device, materialNo: 'old3', groupCode: 2, isChange: 1, workFixGoodsDetail: {} }
  const order: OrderRecord = {
    workOrderInfo: { id: 'O', orderType: '0104' },
    workServiceInfo: { privoder: 0, serviceCode: 'DEMO000007', serviceName: '王', ...service },
    workGoodsInfo: [{ workGoodsDetail: [row, second, cleared] }],
  }
  formatData(order)
  expect(await findFault(order, isChange, rules)).toEqual(text && expect.objectContaining({ text }))
})

it('a device with a reason lacks nothing but its new number', async () => {
  const rows = [{ id: 'D1' }, { id: 'D2', reasonCode: 'R', reasonId: 'R' }]
  const order = { workOrderInfo: { id: 'O', orderType: '0104' }, workGoodsInfo: [{ workGoodsDetail: rows }] }
  expect(await findFault(order, true, rules)).toEqual({ text: '您还未更换过设备', field: 'codeD2' })
})

it.each<[string, GoodsRow, boolean, boolean]>([
  ['reference files', { workResourceInfo: [{ sourceType: 1 }] }, false, true],
  ['photos', { workResourceInfo: [{ sourceType: 0 }] }, true, true],
  ['a fitted number', { materialNo: 'old' }, false, true],
  ['a new number', renewed('new'), true, false],
])('with %s a chosen team and a forced one differ in what they lose', (_, row, chosen, forced) => {
  const order = { workOrderInfo: { id: 'O', orderType: '0104' }, workGoodsInfo: [{ workGoodsDetail: [row] }] }
  expect(teamPolicy.loses(order, { forced: false, samePhotos: false })).toBe(chosen)
  expect(teamPolicy.loses(order, { forced: true, samePhotos: false })).toBe(forced)
})
