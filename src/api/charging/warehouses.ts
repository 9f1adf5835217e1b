import { $api } from '@/shell/http'

export interface ShippingWarehouse {
  Id: string
  Name: string
  ParentId?: string | null
  ParentName?: string | null
}

export interface StockMaterial {
  MaterialId: string
  MaterialName: string
  MaterialType?: string | null
  MaterialTypeCode?: string | null
  IsCodeSingle?: number | null
}

export interface ChildWarehouse {
  Id: string
  WarehouseName: string
  ParentId?: string | null
  ParentWarehouseName?: string | null
}

async function answerTo<Row>(action: string, body: object) {
  const address = `${config.WAREHOUSECENTER_BASEURL}OutwardInterface/${action}`
  const reply = await $api.post<{ Data?: Row[] | null } | null>(address, body, config.WAREHOUSECENTER_APPKEY)
  return reply?.Data ?? null
}

const request = async <Row>(action: string, body: object) => (await answerTo<Row>(action, body)) ?? []

/** The warehouses that an installer keeps; null when the warehouse service gives no list. */
export const getChildWarehouses = (ManagerLoginName: string) =>
  answerTo<ChildWarehouse>('GetChildWarehouseInfo', { ManagerLoginName })

/** The first ten of our second-level warehouses whose name holds the text. */
export const findShippingWarehouses = (WarehouseName: string) =>
  request<ShippingWarehouse>('GetWarehouseByModel', {
    MainPartId: 'DT0000000001',
    LevelCode: 2,
    WarehouseName,
    WithParent: 1,
    Role: 0,
    IsEnable: true,
    Count: 10,
  })

/** What a warehouse holds for a settlement unit. */
export const getStockMaterials = (CustSettleId: string | null | undefined, WarehouseId: string) =>
  request<StockMaterial>('GetOwnerStockMaterialByModelMall', { CustSettleId, WarehouseId })
