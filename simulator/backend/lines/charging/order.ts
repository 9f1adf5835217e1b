import { people } from '../../../shared/people'
import { clientFields } from '../../data/customers'
import { actorOf } from '../../workflow'
import type { Activity, DemoOrder, World } from '../../world'
import { generalOrder } from '../general/order'
import { installation, type KeptOrder, type Parts } from './record'

type General = Parameters<typeof generalOrder>[1]

export interface PileDemo extends Pick<
  General,
  'id' | 'status' | 'contact' | 'remark' | 'files' | 'feedback'
> {
  orderType?: string
  /** In the district of 余杭. */
  address: string
  storeId?: string
  parts: Parts
  /** The steps done since the order was placed: 孙琪 does the work, 何军 inspects it. */
  done?: [stepType: string, message: string][]
}

export function chargingOrder(world: World, demo: PileDemo): DemoOrder {
  const { orderType = installation, address, storeId = 'S1', parts, done = [], ...rest } = demo
  const installs = orderType === installation
  const order = generalOrder(world, {
    ...rest,
    line: 'charging',
    orderType,
    orderTypeName: installs ? '私桩安装' : '综合服务',
    due: 1,
    place: ['浙江省', '杭州市', '余杭区', address],
  })
  const record = order.record as KeptOrder
  const worker = actorOf(people.dora)
  Object.assign(record, clientFields(storeId), {
    appCode: record.appCode?.replace('TY', installs ? 'CD' : 'SH'),
    workflowCode: installs ? 'Charger001' : 'ChargerAfterSale001',
    proCode: '330000',
    cityCode: '330100',
    areaCode: '330110',
    parts: structuredClone(parts),
  })
  if (done.length)
    record.operatingInfo = { operId: worker.userId, operCode: worker.loginName, operName: worker.fullName }

  const activities = done.map(([stepType, message], place): Activity => {
    const actor = /质检|审核/.test(message) ? actorOf(people.kim) : worker
    const createdAt = world.day(-1, `${17 + place}:05`)
    return { stepType, status: 'ACCEPTED', message, createdAt, fullName: actor.fullName, actors: [actor] }
  })
  order.activities.push(...activities)
  order.actors = [21, 24, 26, 32, 12].includes(order.status) ? [worker] : []
  return { ...order, workflowCode: record.workflowCode! }
}
