import { settings } from '../settings'

/** Who pays for the orders of a store. */
export interface Unit {
  CustSettleId: string
  CustSettleName: string
  IsCustomer: number
  /** 0 our own devices, 1 wholesale goods of the mall, 2 products of a cooperation. */
  HardwareSupplier: number
  BalanceTypeName: string
  payModes: string[]
}

export interface Store {
  Id: string
  StoreName: string
  StoreCode: string
  /** The first one is chosen automatically, unless the store is `unmatched`; the user can pick any. */
  units: Unit[]
  /** The servers choose no settlement unit: the user has to pick one. */
  unmatched?: boolean
}

export interface Customer {
  Id: string
  CustName: string
  stores: Store[]
}

const unit = (
  CustSettleId: string,
  CustSettleName: string,
  HardwareSupplier = 0,
  payModes = ['扫码支付', '线下转账'],
  BalanceTypeName = '周期结算',
): Unit => ({ CustSettleId, CustSettleName, IsCustomer: 1, HardwareSupplier, BalanceTypeName, payModes })

const store = (Id: string, StoreName: string, units: Unit[], unmatched = false): Store => ({
  Id,
  StoreName,
  StoreCode: `MD${Id}`,
  units,
  unmatched,
})

export const customers: Customer[] = [
  {
    Id: 'C1',
    CustName: '云杉融资租赁有限公司',
    stores: [
      store('S1', '云杉租赁苏州工业园区门店', [unit('J1', '云杉融资租赁有限公司（总部结算）', 2)]),
      store('S2', '云杉租赁南京一店', [unit('J1', '云杉融资租赁有限公司（总部结算）', 2)]),
      store(
        'S4',
        '云杉租赁无锡滨湖店',
        [unit('J4', '云杉租赁无锡分公司', 1), unit('J5', '无锡滨湖二手车服务部')],
        true,
      ),
    ],
  },
  {
    Id: 'C2',
    CustName: '华岳汽车金融股份有限公司',
    stores: [
      store('S3', '华岳金融杭州滨江直营中心', [
        unit('J3', '华岳汽车金融杭州分公司', 0, ['扫码支付'], '预付账款'),
      ]),
      store('S5', '华岳金融合肥政务区合作网点（安徽省区域代理）', [
        unit('J6', '合肥华岳代理点', 0, ['线下转账']),
      ]),
    ],
  },
  {
    Id: settings.PAGJCUSTOMERID,
    CustName: '安桥国际融资租赁（天津）有限公司',
    stores: [store('S6', '安桥国际上海虹桥店', [unit('J7', '安桥国际融资租赁（天津）有限公司')])],
  },
  {
    Id: settings.BJZJCUSTOMERID,
    CustName: '北辰中驾汽车租赁有限公司',
    stores: [store('S7', '北辰中驾朝阳店', [unit('J8', '北辰中驾汽车租赁有限公司')])],
  },
]

export const stores = customers.flatMap((customer) => customer.stores)

/** The fields by which an order names its client, store and settlement unit. */
export function clientFields(storeId: string) {
  const customer = customers.find(({ stores }) => stores.some(({ Id }) => Id === storeId)) ?? customers[0]
  const { Id, StoreName, StoreCode, units } =
    customer.stores.find((one) => one.Id === storeId) ?? customer.stores[0]
  return {
    customerId: customer.Id,
    customerName: customer.CustName,
    custStoreId: Id,
    custStoreName: StoreName,
    custStoreCode: StoreCode,
    custSettleId: units[0].CustSettleId,
    custSettleName: units[0].CustSettleName,
    isCustomer: units[0].IsCustomer,
    hardwareSupplier: units[0].HardwareSupplier,
  }
}
