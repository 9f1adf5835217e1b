import { expect, it } from 'vitest'
import type { CarInfo, GoodsEntry, GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { headFault, teamPolicy, workFault } from './rules'

const own = { brandId: 'B', brandCode: config.QNINFOS_BRANDCODE, goodsSource: 0, goodsType: 0 }
const other = { brandId: 'B2', brandCode: 'X' }
const device = { materialTypeCode: '010101', materialName: '终端', isCodeSingle: 1 }
const fitted = { ...device, materialNo: '1', locationName: '座椅下' }
const card = { materialTypeCode: '01020804' }
const goods = (line: GoodsLine, ...rows: GoodsRow[]) => ({ workGoodsInfo: line, workGoodsDetail: rows })
const orderOf = (workGoodsInfo: GoodsEntry[], info = {}, privoder = 0): OrderRecord => ({
  workOrderInfo: { id: 'O', orderType: '0101', warehouseId: 'WH1', ...info },
  workServiceInfo: { privoder },
  workGoodsInfo,
})

const buys = { custCoopType: 1 }
const plated = { customerId: config.BJZJCUSTOMERID }
it.each<[string | undefined, object, CarInfo, insured?: true]>([
  ['请选择出货仓库', { warehouseId: null }, { carType: null }],
  ['含保险时“车主”为必填，请填写车主信息', {}, { userTel: '' }, true],
  ['含Varnok设备时“车辆类型”为必填，请选择车辆类型信息', buys, { carType: null }],
  ['含保险时“车型”为必填，请选择车型信息', buys, {}, true],
  ['含保险时需选择实际的车型', buys, { carModelName: '未定义车型' }, true],
  ['无保险时“车型”为必填，“车型”选至车系即可', buys, { carSeriesId: 'S' }],
  [undefined, buys, { carModelName: '只有名字的车' }],
  [undefined, {}, {}, true],
  ['请填写车牌号', plated, {}],
  ['请选择车牌颜色', plated, { plateNumber: '京A1' }],
])('warehouse and car: %s', async (text, info, car, insured) => {
  const order = orderOf([goods(own), goods({ goodsType: insured ? 25 : 17 })], info)
  order.workCarInfo = { userName: '李', userTel: '1', carType: 1, ...car }
  expect(await headFault(order, true)).toEqual(text && expect.objectContaining({ text }))
})

const rules = (given = {}) => ({ order: [], device: [], ...given }) as unknown as PhotoRules

it.each<[string | undefined, GoodsEntry[]]>([
  ['请填写终端的编码', [goods(own, device)]],
  ['请填写设备号', [goods(other, device)]],
  ['请选择品牌', [goods({}, device)]],
  ['请选择安装位置', [goods({}), goods(own, { ...fitted, locationName: null })]],
  ['断油电未测试完成，无法提交工单', [goods(own, { ...fitted, cutOilE: true, oilElectricStatus: 1 })]],
  ['物联网卡信息不完整，请重新填写', [goods(own, fitted, { ...fitted, ...card })]],
  [undefined, [goods(own, fitted, { ...device, ...card, groupCode: 9 }), goods({}, { ...device, ...card })]],
  [undefined, [goods(own, { ...fitted, cutOilE: true, skipTest: true }, { ...device, isCodeSingle: 0 })]],
  [undefined, [goods(other, { ...fitted, cutOilE: true }, { ...device, ...card })]],
])('goods: %s', async (text, entries) =>
  expect(await workFault(orderOf(entries), rules())).toEqual(text && expect.objectContaining({ text })),
)

it("tells of the order's photos over anything else", async () => {
  const order = orderOf([goods(own, fitted)])
  const wanted = [{ accessoryName: '车头' }]
  const fault = () => workFault(order, rules({ order: wanted, device: wanted }))
  expect(await fault()).toEqual({ text: '请上传附件', page: 'photos' })
  order.workResourceInfo = [{ resourceName: '' }]
  expect(await fault()).toEqual({ text: '工单附件信息不完整', page: 'photos' })
  order.workResourceInfo = [{ resourceName: '车头' }]
  expect(await fault()).toMatchObject({ text: '设备附件信息不完整' })
})

it("names the store and no place for one client's own team", () => {
  const row = { ...fitted }
  const order = orderOf([goods(own, row)], { customerId: config.ANJICUSTOMERID, custStoreName: '一店' }, 1)
  teamPolicy.changed!(order, { forced: true, cleared: false, samePhotos: false })
  expect([order.workServiceInfo!.serviceName, row.locationName]).toEqual(['一店', '未知'])
  order.workServiceInfo!.privoder = 0
  teamPolicy.changed!(order, { forced: false, cleared: false, samePhotos: false })
  expect(row.locationName).toBeNull()
})
