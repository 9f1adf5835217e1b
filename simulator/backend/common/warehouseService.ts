import type { Feature } from '../feature'
import { stock } from '../data/stock'
import { envelope } from '../envelope'

export default {
  service: 'warehouse',
  controller(on) {
    on.post(
      'OutwardInterface/GetCodeByModel',
      { MaterialNo: 'text', warehouseIds: 'list?', materialIds: 'list?', Count: 'number?' },
      ({ given: { MaterialNo, warehouseIds, materialIds, Count } }) =>
        envelope(
          stock
            .filter(
              (code) =>
                code.MaterialNO.includes(MaterialNo) &&
                (!warehouseIds?.length || warehouseIds.includes(code.StockLocationId)) &&
                (!materialIds?.length || materialIds.includes(code.MaterialID)),
            )
            .slice(0, Count ?? 10),
        ),
    )
  },
} satisfies Feature
