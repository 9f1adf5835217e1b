import type { SignIn } from '../../../src/api/general/travel'
import type { Place } from '../../../src/components/map/places'
import { addressOf, placeOf } from '../data/destination'
import type { Feature } from '../feature'
import { orderOf } from '../workflow'
import { inWorld, type DemoOrder, type World } from '../world'

/** The route on which people travel to an order: degrees east and north of the destination. */
const way = [
  [-0.0491, 0.0866],
  [-0.0414, 0.0759],
  [-0.0329, 0.0611],
  [-0.0267, 0.0426],
  [-0.0145, 0.0232],
  [0, 0],
] as const

/** Where and when the handler of an order has signed that he sets off or has arrived. */
const signs = inWorld(() => new Map<string, { signType: number; at: Place; time: string }[]>())

export function noteSign(world: World, { workOrderId, signType, signLng, signLat }: SignIn): void {
  if (!workOrderId || !signLng || !signLat) return
  const noted = signs(world).get(workOrderId) ?? []
  const at = { lng: Number(signLng), lat: Number(signLat) }
  signs(world).set(workOrderId, [...noted, { signType: signType ? 2 : 0, at, time: world.now }])
}

export const forgetSigns = (world: World, orderId: string) => signs(world).delete(orderId)

const hasArrived = ({ status }: DemoOrder) => [7, 8, 9, 11, 12].includes(status)

/** A general order, other than a rescue, has no journey until its handler sets off. Finished examples do have one. */
const waitsForSign = (world: World, order: DemoOrder) =>
  order.line === 'general' &&
  order.orderType !== '9201' &&
  (!hasArrived(order) || world.moved.includes(order.id))

function minutesOf(world: World, order: DemoOrder) {
  const signed = signs(world).get(order.id)
  if (!signed) return hasArrived(order) ? 45.4 : 0
  const [first, last] = [signed[0]!, signed.at(-1)!].map(({ time }) => Date.parse(`${time}Z`))
  return (last! - first!) / 60_000
}

/**
 * The journey to an order. Whoever has set off with the simulated phone stays where he is, as that phone doesn't move.
 * All others come nearer as the world's clock runs, and start again every ten minutes.
 */
function journeyOf(world: World, order: DemoOrder) {
  const end = placeOf(addressOf(order)) ?? { lng: 120.2103, lat: 30.1875 }
  const signed = signs(world).get(order.id)
  if (signed) return { end, signed, passed: signed.map(({ at }) => at) }
  const all = way.map(([east, north]) => ({ lng: end.lng + east, lat: end.lat + north }))
  if (waitsForSign(world, order)) return { end, signed: [], passed: all.slice(0, 1) }
  const setOff = { signType: 0, at: all[0] }
  if (hasArrived(order)) return { end, signed: [setOff, { signType: 2, at: end }], passed: all }
  const seconds = Date.parse(`${world.now}Z`) / 1000
  const passed = all.slice(0, 1 + Math.floor(((seconds % 600) / 600) * way.length))
  return { end, signed: [setOff], passed }
}

export default {
  controller(on) {
    on.get('UserTrack/WorkOrderBasicInfo', { id: 'text' }, ({ world, given }) => {
      const order = orderOf(world, given.id)
      const { end, signed } = journeyOf(world, order)
      return {
        workStatus: order.status,
        duration: { totalMinutes: minutesOf(world, order) },
        operaterList: (order.actors.length ? order.actors : [{ loginName: 'wangwuab12' }]).map(
          ({ loginName }) => ({ operCode: loginName }),
        ),
        destinationLng: end.lng,
        destinationLat: end.lat,
        workSigningList: signed.map(({ signType, at }) => ({ signType, signLng: at.lng, signLat: at.lat })),
      }
    })
    on.get('UserTrack/OperaterBasicInfo', { account: 'text', orderId: 'text' }, ({ world, given }) => ({
      status: 0,
      latestLocation: journeyOf(world, orderOf(world, given.orderId)).passed.at(-1),
      deviceNum: 0,
    }))
    on.get(
      'UserTrack/GetHistoricalTrackPoints',
      { account: 'text', orderId: 'text' },
      ({ world, given }) => ({
        latestTime: world.now,
        points: journeyOf(world, orderOf(world, given.orderId)).passed.map(({ lng, lat }) => ({
          longitude: lng,
          latitude: lat,
        })),
      }),
    )
  },
} satisfies Feature
