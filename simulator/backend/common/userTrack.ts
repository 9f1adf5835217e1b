import type { Feature } from '../feature'
import { orderOf } from '../workflow'
import type { DemoOrder, World } from '../world'

/** Every order lies at the end of the same way through the city. */
const way = [
  [120.1612, 30.2741],
  [120.1689, 30.2634],
  [120.1774, 30.2486],
  [120.1836, 30.2301],
  [120.1958, 30.2107],
  [120.2103, 30.1875],
]
const points = way.map(([longitude, latitude]) => ({ longitude, latitude }))
const start = points[0]
const end = points[points.length - 1]

const sign = (signType: number, { longitude, latitude }: typeof start) => ({
  signType,
  signLng: longitude,
  signLat: latitude,
})

const hasArrived = ({ status }: DemoOrder) => [7, 8, 9, 11, 12].includes(status)

/** Under way, the handler comes nearer with the world's clock and starts again every ten minutes. */
function passed(world: World, order: DemoOrder) {
  const seconds = Date.parse(`${world.now}Z`) / 1000
  return hasArrived(order) ? points : points.slice(0, 1 + Math.floor(((seconds % 600) / 600) * way.length))
}

export default {
  controller(on) {
    on.get('UserTrack/WorkOrderBasicInfo', { id: 'text' }, ({ world, given }) => {
      const order = orderOf(world, given.id)
      return {
        workStatus: order.status,
        duration: { totalMinutes: hasArrived(order) ? 45.4 : 0 },
        operaterList: (order.actors.length ? order.actors : [{ loginName: 'wangwuab12' }]).map(
          ({ loginName }) => ({ operCode: loginName }),
        ),
        destinationLng: end.longitude,
        destinationLat: end.latitude,
        workSigningList: hasArrived(order) ? [sign(0, start), sign(2, end)] : [sign(0, start)],
      }
    })
    on.get('UserTrack/OperaterBasicInfo', { account: 'text', orderId: 'text' }, ({ world, given }) => {
      const { longitude, latitude } = passed(world, orderOf(world, given.orderId)).slice(-1)[0]
      return { status: 0, latestLocation: { lng: longitude, lat: latitude }, deviceNum: 0 }
    })
    on.get(
      'UserTrack/GetHistoricalTrackPoints',
      { account: 'text', orderId: 'text' },
      ({ world, given }) => ({
        latestTime: world.now,
        points: passed(world, orderOf(world, given.orderId)),
      }),
    )
  },
} satisfies Feature
