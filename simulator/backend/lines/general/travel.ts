import type { GeneralOrder } from '../../../../src/api/general/orders'
import type { SignIn } from '../../../../src/api/general/travel'
import { metresBetween } from '../../../../src/components/map/places'
import type { OrderScreen } from '../../../shared/orderList'
import { keepAnswers } from '../../common/dynamicForm'
import { noteSign } from '../../common/userTrack'
import { wanted } from '../../data/attachments'
import { addressOf, placeOf } from '../../data/destination'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import type { DemoOrder } from '../../world'
import { popup } from './order'

type Travelled = GeneralOrder & { trip?: 'underWay' | 'arrived' }

export const tripOf = ({ record }: DemoOrder) => (record as Travelled).trip
export const forgetTrip = ({ record }: DemoOrder) => delete (record as Travelled).trip

/** The buttons for the journey to an accepted order: first to set off, then to arrive or to cancel the trip. */
export function travelButtons(order: DemoOrder): OrderScreen[] {
  if (!tripOf(order)) return [popup(order, '出发', 'setOff', '1000_0003')]
  return tripOf(order) === 'underWay'
    ? [popup(order, '到达', 'arrive', '1000_0004'), popup(order, '行程取消', 'travelCancel', '')]
    : []
}

export default {
  controller(on) {
    on.post('Common/GetAddressNavigatInfo', { workOrderId: 'text' }, ({ world, given, body }) => {
      const asked = body as SignIn
      const where = asked.proName ? asked : addressOf(orderOf(world, given.workOrderId))
      const place = placeOf(where)
      const { signLng: lng, signLat: lat, tripMode } = asked
      // Roads are longer than the straight line; by car a kilometre takes two minutes, otherwise four.
      const km = place && lng && lat && tripMode ? (metresBetween({ lng, lat }, place) * 1.3) / 1000 : null
      return {
        address: [where.proName, where.cityName, where.areaName, where.address]
          .join('')
          .replace('暂不选择', ''),
        navigatDistance: km && Number(km.toFixed(1)),
        preTimes: km && Math.ceil(km * 2 * tripMode!),
        locationLng: place?.lng ?? null,
        locationLat: place?.lat ?? null,
      }
    })

    on.post(
      'GeneralOrderForm/SignIn',
      {
        workOrderId: 'text',
        orderType: 'text',
        IMEI: 'text',
        signLng: 'any',
        signLat: 'any',
        signAddr: 'text',
      },
      ({ world, given, body }) => {
        const { signType, tripMode, exSignCause, resourcesList = [], dynamicFormData } = body as SignIn
        const order = orderOf(world, given.workOrderId)
        const record = order.record as Travelled
        const setsOff = signType === 0
        if (setsOff && !tripMode) throw new Refusal('出行方式不能为空')
        if (signType === 2 && !exSignCause) throw new Refusal('异常签到原因不能为空')
        if (record.trip === 'arrived' || (setsOff && record.trip)) throw new Refusal('请勿重复签到')
        record.trip = setsOff ? 'underWay' : 'arrived'
        noteSign(world, body as SignIn)
        if (resourcesList.length) record.resourcesList = [...(record.resourcesList ?? []), ...resourcesList]
        keepAnswers(world, order.id, dynamicFormData)
      },
    )
  },
  attachmentRules: { RTC202210118979: () => [wanted('车辆照片', '需展示车牌', 1, 3)] },
} satisfies Feature
