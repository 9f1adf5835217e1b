import type { ChargerOrder, MaterialRow } from '@/api/charging/orders'
import type { ShippingWarehouse, StockMaterial } from '@/api/charging/warehouses'
import type { Check } from '@/shell/screen/checks'
import { pileEntry } from '../order'

interface Warehouse {
  id?: string | null
  name?: string | null
}

export const isCoded = ({ isCodeSingle }: MaterialRow) => isCodeSingle === 1
const isCounted = ({ isCodeSingle }: MaterialRow) => isCodeSingle === 0

/** Fields that the servers get with every row besides its material. Stored rows are given them on loading. */
export const rowExtras = (materialId?: string | null) => ({
  showCodePicker: false,
  showMaterial: false,
  codeModel: { type: 3, MaterialNO: '', materialids: materialId ? [materialId] : [] },
})

export const newRow = ({ id, name }: Warehouse): MaterialRow => ({
  ...rowExtras(),
  type: 3,
  amount: null,
  warehouseId: id,
  warehouseName: name,
  materialNo: null,
})

/** Puts another material into a row. Code and quantity are reset, since they belonged to the former one. */
export function takeMaterial(row: MaterialRow, material: StockMaterial) {
  const { MaterialId, IsCodeSingle } = material
  Object.assign(row, rowExtras(MaterialId), {
    materialNo: null,
    amount: IsCodeSingle === 1 ? 1 : null,
    materialId: MaterialId,
    materialName: material.MaterialName,
    materialType: material.MaterialType,
    materialTypeCode: material.MaterialTypeCode,
    isCodeSingle: IsCodeSingle,
    materialIds: [MaterialId],
  })
}

/** The warehouse that an after-sale order's materials leave from: that of its first row, or else the chosen one. */
export function shippingWarehouse(order: ChargerOrder): Warehouse {
  const pile = pileEntry(order)
  const first = pile?.workGoodsDetailList?.[0]
  const extra = pile?.goodsInfoModel?.extraJsonModel
  return first
    ? { id: first.warehouseId, name: first.warehouseName }
    : { id: extra?.chpShippingWarehouseId, name: extra?.chpShippingWarehouse }
}

/** Sets another warehouse and removes the former one's materials. The order's head gets the parent warehouse. */
export function shipFrom(order: ChargerOrder, { Id, Name, ParentId, ParentName }: ShippingWarehouse) {
  const pile = pileEntry(order)
  if (!pile?.goodsInfoModel) return
  pile.workGoodsDetailList?.splice(0)
  Object.assign((order.workOrderInfo ??= {}), { warehouseId: ParentId, warehouseName: ParentName })
  Object.assign((pile.goodsInfoModel.extraJsonModel ??= {}), {
    chpShippingWarehouseId: Id,
    chpShippingWarehouse: Name,
  })
}

const hasTwins = (keys: unknown[]) => new Set(keys).size < keys.length

export function rowFault(row: MaterialRow, full: boolean) {
  if (!row.materialId) return '请填写物料名称'
  if (!full) return undefined
  if (isCounted(row) && (row.amount ?? '') === '') return '请填写数量'
  if (isCounted(row) && Number(row.amount) === 0) return '数量不能为0'
  return isCoded(row) && !row.materialNo ? '请填写编码' : undefined
}

/** What is wrong with the rows. `full`: for a result, in which each row needs its code or quantity. */
export function materialFault(rows: MaterialRow[], { full = false } = {}): string | undefined {
  if (hasTwins(rows.filter(isCoded).map(({ materialId, materialNo }) => `${materialId} ${materialNo ?? ''}`)))
    return '有编码同一物料下编码不可重复'
  if (hasTwins(rows.filter(isCounted).map(({ materialId }) => materialId)))
    return '无编码同一物料只允许录入一次'
  return rows.map((row) => rowFault(row, full)).find(Boolean)
}

/** The check before a submit. Rows that aren't shown are not checked. */
export function materialCheck(
  rows: () => MaterialRow[],
  show: () => boolean,
  options?: { full: true },
): Check {
  const fault = () => materialFault(rows(), options) ?? ''
  return { when: show, fails: fault, text: fault, field: 'materials' }
}
