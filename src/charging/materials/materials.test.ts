import { expect, it } from 'vitest'
import type { ChargerOrder, MaterialRow } from '@/api/charging/orders'
import { materialFault, newRow, shipFrom, shippingWarehouse, takeMaterial } from './materials'

const coded = (materialNo: string | null, materialId = 'M1') => ({ materialId, isCodeSingle: 1, materialNo })
const counted = (amount: number | null) => ({ materialId: 'M2', isCodeSingle: 0, amount })

it.each<[MaterialRow[], boolean, string | undefined]>([
  [[coded('A'), coded('B'), coded('A', 'M3'), counted(2)], true, undefined],
  [[{}, coded('A'), coded('A')], false, '有编码同一物料下编码不可重复'],
  [[{}, counted(1), counted(2)], false, '无编码同一物料只允许录入一次'],
  [[coded('A'), {}, {}], false, '请填写物料名称'],
  [[coded(null), counted(0)], false, undefined],
  [[coded(null), counted(0)], true, '请填写编码'],
  [[counted(0), coded(null)], true, '数量不能为0'],
  [[counted(null)], true, '请填写数量'],
])('rows %j, in full %s: %s', (rows, full, fault) => expect(materialFault(rows, { full })).toBe(fault))

it('another material leaves nothing of the one before', () => {
  const row = { ...newRow({ id: 'W2' }), ...coded('A'), amount: 1 }
  takeMaterial(row, { MaterialId: 'M2', MaterialName: '线', IsCodeSingle: 0 })
  expect(row).toMatchObject({ materialNo: null, amount: null, codeModel: { materialids: ['M2'] } })
})

it('another warehouse empties the rows in place and keeps what else the goods say', () => {
  const rows: MaterialRow[] = [newRow({ id: 'old' })]
  const goodsInfoModel = { goodsType: 0, extraJsonModel: { chpNewMaterialSN: 'SN' } }
  const order: ChargerOrder = { goodsInfoModelList: [{ goodsInfoModel, workGoodsDetailList: rows }] }
  shipFrom(order, { Id: 'W2', Name: '子仓', ParentId: 'W1', ParentName: '总仓' })
  expect(rows).toEqual([])
  expect(shippingWarehouse(order)).toEqual({ id: 'W2', name: '子仓' })
  expect(order.workOrderInfo).toEqual({ warehouseId: 'W1', warehouseName: '总仓' })
  expect(goodsInfoModel.extraJsonModel.chpNewMaterialSN).toBe('SN')
})
