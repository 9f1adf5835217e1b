import { cardIn, materials, warehouses } from '../../data/stock'
import { envelope } from '../../envelope'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { settings } from '../../settings'
import { orderOf } from '../../workflow'

const places = ['仪表台左侧下方', '副驾驶手套箱后方', '驾驶座座椅下方', '中控台内部', '后备箱左侧内衬']

const confirmed = (property: string, confirmation: string) => ({
  propId: property,
  subDivisions: [{ propId: confirmation }],
})

/** The properties of each material. Only a wired device can cut the car's fuel and power. */
const properties: Record<string, object[] | undefined> = {
  [materials.wired]: [confirmed(settings.OILELECTRICID, settings.CONFIRMCUTOILEID)],
  [materials.wireless]: [],
  [materials.card]: [],
}

/** Answers about the devices to be installed: their warehouses, their properties and their places in the car. */
export default {
  controller(on) {
    on.post(
      'Configuration/GetRuleByLocation',
      { customerId: 'text', materialTypeCodes: 'list' },
      ({ given }) =>
        [...new Set(given.materialTypeCodes.map(String))]
          .filter((type) => type.startsWith(settings.MATERIALTYPECODE_EQUIPMENTCODE))
          .flatMap((materialTypeCode) =>
            places.map((locationName, place) => ({
              id: `${materialTypeCode}-${place + 1}`,
              locationId: `L${place + 1}`,
              locationName,
              materialTypeCode,
            })),
          ),
    )
    on.post('Common/GetSimInfo', { workOrderId: 'text', imei: 'text' }, ({ world, given }) => {
      orderOf(world, given.workOrderId)
      return { code: cardIn(given.imei) }
    })

    on.at('product').get('v1/material/:id', { id: 'text' }, ({ given }) => {
      if (!properties[given.id]) throw new Refusal('物料不存在', 404)
      return { id: given.id, materialProperties: properties[given.id] }
    })
    on.at('mall').post(
      'OutInterface/GetReplaceMaterialByIds',
      { CustId: 'text', MaterielIds: 'list' },
      ({ given }) =>
        envelope(
          [...new Set(given.MaterielIds)].map((MaterialId) =>
            MaterialId === materials.wired
              ? { MaterialId, ReplaceIds: [MaterialId, 'M-GPS-W2'], ReplaceNames: '有线定位终端 W200、W210' }
              : { MaterialId, ReplaceIds: [MaterialId], ReplaceNames: null },
          ),
        ),
    )
    on.at('client').post(
      'tabe/new-equipments',
      { workOrderId: 'text', appCode: 'text', customerId: 'text', equipments: 'list' },
      () => null,
    )

    const centre = on.at('warehouse')
    const person = { LoginName: 'text' } as const
    const store = { MainPart: 'number', CustomerId: 'text', CustStoreId: 'text' } as const
    centre.get('OutwardInterface/GetDefaultWareHouseByLoginName', person, () => envelope(warehouses[0]))
    centre.get('OutwardInterface/GetWareHouseByLoginName', person, () => envelope(warehouses))
    centre.post('OutwardInterface/GetDefaultWareHouseByCustomer', store, () => envelope(warehouses[0]))
    centre.post('OutwardInterface/GetWareHouseByCustomer', store, () => envelope(warehouses.slice(0, 1)))
  },
} satisfies Feature
