import { pileMaterials, pileWarehouses, stockedWarehouses } from '../../data/pileStock'
import { envelope } from '../../envelope'
import type { Feature } from '../../feature'

export default {
  service: 'warehouse',
  controller(on) {
    on.when(({ given }) => 'WarehouseName' in given).post(
      'OutwardInterface/GetWarehouseByModel',
      {
        MainPartId: 'text',
        LevelCode: 'number',
        WarehouseName: 'text',
        WithParent: 'number',
        Count: 'number',
      },
      ({ given }) => envelope(pileWarehouses.filter(({ Name }) => Name.includes(given.WarehouseName))),
    )
    on.post(
      'OutwardInterface/GetOwnerStockMaterialByModelMall',
      { CustSettleId: 'text?', WarehouseId: 'text' },
      ({ given }) =>
        envelope(
          given.CustSettleId && stockedWarehouses.some(({ Id }) => Id === given.WarehouseId)
            ? pileMaterials.map(({ prefix: _, ...material }) => material)
            : null,
        ),
    )
  },
} satisfies Feature
