import type { OrderRecord } from '../../../../src/api/install/orderRecord'
import { warehouses } from '../../data/stock'
import { envelope } from '../../envelope'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'

/** The mall's orders, with the warehouses that issued their goods. */
const issuedBy: Record<string, string[] | undefined> = { 'MO-1': ['WH1', 'WH9'] }

/** What the services around a removal do: the way back of its goods, the fleet, the payment link. */
export default {
  controller(on) {
    const warehouse = on.at('warehouse')
    warehouse.post('OutwardInterface/GetServiceWarehouseByModel', { LoginName: 'text' }, () =>
      envelope({ WarehouseId: warehouses[0].Id, WarehouseName: warehouses[0].Name }),
    )
    warehouse.post('OutwardInterface/GetOutWarehouseByOrderIds', { OrderIds: 'list' }, ({ given }) => {
      const ids = given.OrderIds.flatMap((id) => issuedBy[String(id)] ?? [])
      const found = warehouses.filter(({ Id }) => ids.includes(Id))
      return envelope(found.map(({ Id, Name }) => ({ WareHouseId: Id, WareHouseName: Name })))
    })
    warehouse.post('OutwardInterface/CheckOldMaterialExist', {}, ({ body }) => {
      if (!Array.isArray(body)) throw new Refusal('请传入设备编号列表')
      return envelope(true)
    })

    on.at('fleet').post('AppInterface/UsableCarCheck', { Data: 'list' }, () => envelope(true))

    on.at('mall').post('OutInterface/ClosePaymentLink', { uniqueValue: 'text' }, ({ world, given }) => {
      const fee = (orderOf(world, given.uniqueValue).record as OrderRecord).workFeeInfo
      if (fee?.payStatus === 5) fee.payStatus = 0
      return envelope(true)
    })
  },
} satisfies Feature
