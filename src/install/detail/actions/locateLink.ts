import type { OrderRecord } from '@/api/install/orderRecord'
import type { InfoLink } from '@/components/cards/infoRow'
import { clientTraits } from '@/order/clientTraits'
import { install } from '../../orderTypes'
import type { PlacedDevice, PositionTest } from '../../testPosition'

/** The link "定位" asks a fitted device for its position. Other brands have it only on some clients' installations. */
export const locateLink =
  ({ workOrderInfo: info }: OrderRecord, testPosition: PositionTest) =>
  (device: PlacedDevice): InfoLink | undefined => {
    const anyBrand = info.orderType === install && clientTraits(info.customerId).locateAnyBrand
    if (!device.materialNo || !(anyBrand || device.brandCode === config.QNINFOS_BRANDCODE)) return undefined
    const open = () => void testPosition(info, device, { flagKey: 'IsQnOrDsc', shownFor: [2] })
    return { text: '定位', open }
  }
