import type { AddOrderInfo, Subject } from '../../../../src/api/install/creation'
import type { GoodsEntry, OrderRecord } from '../../../../src/api/install/orderRecord'
import { customers, stores } from '../../data/customers'
import { envelope } from '../../envelope'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { actorOf, orderOf, workflowOf } from '../../workflow'
import type { World } from '../../world'
import { wireless } from './offers'
import { device, deviceGoods, installOrder, simCard } from './seeds/order'

/** Created, and not yet in its workflow. */
const unsubmitted = 1

const recordsOf = (world: World) =>
  [...world.orders.values()]
    .filter(({ line }) => line === 'install')
    .map(({ record }) => record as OrderRecord)

const isTaken = (world: World, appCode?: string | null, customerId?: string | null) =>
  recordsOf(world).some(
    ({ workOrderInfo: head }) => head.appCode === appCode && head.customerId === customerId,
  )

/** The servers work out the pieces of which each goods is made. */
function goodsOf({ workGoodsInfo, workInsurInfo }: Subject, place: number, [first]: Subject[]): GoodsEntry {
  const line = { ...workGoodsInfo, id: `W${place + 1}` }
  if (workInsurInfo) {
    const cover = { ...workInsurInfo, hardWareGoodsId: first.workGoodsInfo.goodsId }
    return { workGoodsInfo: line, workInsurInfo: cover }
  }
  const name = line.goodsName ?? line.coopProductName ?? ''
  const kind = name === wireless ? { materialName: name, actualMaterialName: name } : {}
  const pieces = [device(-1, '', { id: `${line.id}-1`, ...kind }), simCard(-1, '', { id: `${line.id}-2` })]
  return deviceGoods(name, pieces, { goodsSource: null, ...line })
}

function create(world: World, form: AddOrderInfo) {
  const { workOrderInfo: head, workCarInfo, workServiceInfo, workFeeInfo, workGoodsInfo } = form
  if (!head.custSettleId || !workGoodsInfo.length) throw new Refusal('结算单位和服务科目不能为空')
  if (isTaken(world, head.appCode, head.customerId)) throw new Refusal('工单编号已存在')
  const number = 301 + [...world.orders.keys()].filter((id) => id.startsWith('NEW-')).length
  const id = `NEW-${number}`
  const price = workGoodsInfo.reduce(
    (sum, goods) => sum + (goods.workGoodsInfo.goodsPrice ?? (goods.workInsurInfo ? 0 : 260)),
    0,
  )
  const order = installOrder(id, head.orderType, unsubmitted, {
    workOrderInfo: {
      ...head,
      id,
      appCode: head.appCode || `AZ${world.now.slice(0, 10).replaceAll('-', '')}000${number}`,
      installTime: head.installTime?.slice(0, 19),
      createdAt: world.now,
      warehouseId: null,
      warehouseName: null,
    },
    workServiceInfo,
    workGoodsInfo: workGoodsInfo.map(goodsOf),
    workFeeInfo: { ...workFeeInfo, payStatus: 0, price: 0, payAblePrice: price },
    workTagInfo: { valueCode: form.workTagInfo.typeCode },
    custColumnInfo: form.custColumnInfo,
  })
  const record = Object.assign(order.record as OrderRecord, { workCarInfo })
  const { vinNumber } = workCarInfo
  const vinCheckWarn =
    !!vinNumber && recordsOf(world).some((other) => other.workCarInfo?.vinNumber === vinNumber)
  world.add({ ...order, activities: [], isNew: true })
  return { ...record, vinCheckWarn }
}

/** The store that a person's department orders for: that of 王五 has a branch, that of everybody else has none. */
function storeOfDepartment(department: string) {
  const { Id, StoreName, StoreCode } = stores.find(({ Id }) => Id === (department === 'D-U2' ? 'S1' : 'S3'))!
  const { Id: CustomerId, CustName } = customers.find((one) => one.stores.some((own) => own.Id === Id))!
  return { Id, StoreName, StoreCode, CustomerId, CustName }
}

const whole = { workOrderInfo: 'record', workFeeInfo: 'record', workGoodsInfo: 'list' } as const

export default {
  controller(on) {
    on.get(
      'Order/ValidAppCodeForApp',
      { appCode: 'text?', customerId: 'text?', orderType: 'text' },
      ({ world, given }) => !!given.appCode && !isTaken(world, given.appCode, given.customerId),
    )
    on.when(({ given }) => given.confirmType === 4).post(
      'Configuration/GetCustConfigureByCust',
      { customerId: 'text', custStoreId: 'text' },
      ({ given }) => (given.customerId === 'C2' ? { confirmType: 4 } : null),
    )
    on.post('InstallOrder/CheckCustBalanceType', whole, ({ given }) => given.workFeeInfo.payType === 0)
    on.post('InstallOrder/AddOrder', whole, ({ world, body }) =>
      create(world, structuredClone(body) as AddOrderInfo),
    )
    on.post(
      'order/StartReceiveByAuto',
      { workOrderId: 'text', userId: 'text', userName: 'text', loginName: 'text', targetStatus: 'number' },
      ({ world, given: { workOrderId, userId, userName: fullName, loginName } }) => {
        orderOf(world, workOrderId).picked = { id: `actor-${userId}`, userId, fullName, loginName }
      },
    )
    on.own.post(
      'WorkflowRuntime/Submit',
      { TargetEntityId: 'text', WorkflowItemCode: 'text' },
      ({ world, person, given }) => {
        const order = orderOf(world, given.TargetEntityId)
        if (workflowOf(order) !== given.WorkflowItemCode) throw new Refusal('未找到该工单类型的流程')
        if (order.status !== unsubmitted) throw new Refusal('流程已发起，请勿重复提交')
        const isPrepaid = (order.record as OrderRecord).workFeeInfo?.payType === 0
        order.status = isPrepaid ? 16 : order.picked ? 6 : 3
        if (!isPrepaid && order.picked) order.actors = [order.picked]
        order.activities.push({
          stepType: 'Submit',
          status: 'ACCEPTED',
          message: '提交工单完成',
          createdAt: world.now,
          fullName: person.displayName,
          actors: [actorOf(person)],
        })
      },
    )

    const centre = on.at('customer')
    centre.get('ZupInterFace/GetCustStoreInfoBydepartId', { departid: 'text' }, ({ given }) =>
      envelope(storeOfDepartment(given.departid)),
    )
    centre.get('ZupInterFace/GetCustActivesInfoByDepartId', { departid: 'text' }, ({ given }) => {
      const { CustomerId, CustName } = storeOfDepartment(given.departid)
      return envelope({ Id: CustomerId, CustName })
    })
    centre.post('ZupInterFace/GetChildStoreById', { storeId: 'text', paging: 'record' }, ({ given }) =>
      envelope(
        stores
          .filter(({ Id }) => given.storeId === 'S1' && Id === 'S2')
          .map(({ Id, StoreName, StoreCode }) => ({ Id, StoreName, StoreCode })),
      ),
    )
  },
} satisfies Feature
