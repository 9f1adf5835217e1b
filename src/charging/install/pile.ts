import type { Product } from '@/api/charging/products'
import type { GoodsInfo, MaterialRow, OrderHead } from '@/api/charging/orders'
import type { ChildWarehouse } from '@/api/charging/warehouses'
import type { CodeQuery } from '@/api/codes'
import { GoodsSource } from '@/order/codes'
import { Seller } from '../codes'

/** The pile of an installation. What is chosen goes into all its rows, and is read from the first. */
export interface Pile {
  head: OrderHead
  goods: GoodsInfo
  rows: MaterialRow[]
}

const write = ({ rows }: Pile, fields: MaterialRow) => rows.forEach((row) => Object.assign(row, fields))

export const isOwn = ({ goods }: Pile) => goods.seller === Seller.own
/** Somebody else has sold the pile; we only keep it for the client. */
export const isEscrow = ({ goods }: Pile) => goods.seller === Seller.other

export const setCode = (pile: Pile, code?: string | null) => write(pile, { materialNo: code || null })

/** The order's head gets the parent warehouse, the rows get the installer's own. */
function setWarehouse(pile: Pile, warehouse?: ChildWarehouse) {
  pile.head.warehouseId = warehouse?.ParentId ?? ''
  pile.head.warehouseName = warehouse?.ParentWarehouseName ?? ''
  write(pile, { warehouseId: warehouse?.Id ?? null, warehouseName: warehouse?.WarehouseName ?? null })
}

export function pickWarehouse(pile: Pile, warehouse?: ChildWarehouse) {
  setWarehouse(pile, warehouse)
  setCode(pile, null)
}

/** Selects the warehouse of an installer who has only one. The pile's code stays, unless it came from another. */
export function takeWarehouses(pile: Pile, found: ChildWarehouse[]) {
  if (found.length !== 1) return
  const stored = pile.rows[0].warehouseId
  if (stored && stored !== found[0].Id) setCode(pile, null)
  setWarehouse(pile, found[0])
}

export const escrowOptions = (products: Product[], factoryBrand: string) =>
  products.filter(
    ({ skuName, auditState, isDisable }) => skuName?.includes(factoryBrand) && auditState === 1 && !isDisable,
  )

function setMaterial(pile: Pile, product?: Product) {
  write(pile, {
    materialId: product?.materialId ?? null,
    materialName: product?.mateName ?? null,
    materialPrice: product?.materialPrice ?? null,
    materialType: product?.materialType?.typeName ?? null,
    materialTypeCode: product?.materialType?.typeCode ?? null,
    materialUnit: product?.materialUnits ?? null,
    isCodeSingle: product ? Number(!!product.isCodeSingle) : null,
  })
}

export function pickMaterial(pile: Pile, product: Product) {
  setMaterial(pile, product)
  setCode(pile, null)
}

/** After a change of the power: a pile of another power is another material. */
export function dropEscrowMaterial(pile: Pile) {
  if (isEscrow(pile)) setMaterial(pile)
}

/** How the code of a pile in escrow is entered: typed, looked up in the warehouse, or in either way. */
export function escrowEntry({ rows }: Pile, needsMaterial: boolean) {
  const lookedUp = !!rows[0].isCodeSingle
  return { typed: !(needsMaterial && lookedUp), lookedUp }
}

/** The warehouses in which the code is looked up; undefined for a pile that doesn't leave from one. */
export function codeWarehouses(pile: Pile): string[] | undefined {
  if (isOwn(pile) && pile.goods.goodsSource !== GoodsSource.branch) return undefined
  const { warehouseId } = pile.rows[0]
  return warehouseId ? [warehouseId] : []
}

export function codeQuery({ head, goods, rows: [{ materialId }] }: Pile): CodeQuery {
  return {
    type: 3,
    materialIds: materialId ? [materialId] : [],
    ...(goods.goodsSource === GoodsSource.wholesale && { custSettleId: head.custSettleId }),
  }
}
