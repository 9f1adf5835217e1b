import type { GeneralOrder, OperatingInfo, ResultRequest } from '../../../../src/api/general/orders'
import type { Api, Call } from '../../api'
import { institutions } from '../../data/institutions'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf } from '../../workflow'
import type { DemoOrder } from '../../world'
import { keepAnswers } from '../../common/dynamicForm'

/** Completes the dispatch or acceptance of the order, and hands the order to the person in `operatingInfo`. */
export function handTo({ world, person }: Call, order: DemoOrder, operatingInfo: Partial<OperatingInfo>) {
  const { operId: userId, operCode: loginName, operName: fullName } = operatingInfo
  if (!userId || !loginName || !fullName) throw new Refusal('接单人不能为空')
  Object.assign(order.record, { operatingInfo })
  order.picked = { id: `actor-${userId}`, userId, loginName, fullName }
  decide(world, order, person, ({ accepted }) => accepted)
}

/** Registers an endpoint by which somebody accepts an order or is given it; several controllers have one. */
export const onAccept = (on: Api, path: string, more: { currentNodeCode?: 'text' } = {}) =>
  on.post(
    path,
    {
      workOrderId: 'text',
      operatingInfo: 'record',
      distributeType: 'number',
      workStatus: 'any',
      orderType: 'text',
      appCode: 'text',
      institutionCode: 'text',
      ...more,
    },
    (call) => {
      const { world, given } = call
      const order = orderOf(world, given.workOrderId)
      if (order.status !== 3 && order.status !== 4) throw new Refusal('工单已被接单，请刷新列表')
      if (String(order.status) !== String(given.workStatus)) throw new Refusal('工单状态已变更，请刷新后重试')
      handTo(call, order, given.operatingInfo)
      const { name, code, teamCode } = institutions.find((one) => one.code === given.institutionCode) ?? {}
      if (code) Object.assign(order.record, { institutionCode: code, institutionName: name, teamCode })
      keepAnswers(world, order.id, given.dynamicFormData)
    },
  )

const resultFields = {
  workOrderId: 'text',
  orderType: 'text',
  appCode: 'text',
  serviceSubject: 'list',
  resourcesList: 'list',
  ruleTypeCode: 'text?',
} as const

/** The files of the result are replaced as a whole, those of other stages stay. */
function keepResult({ world, body }: Call) {
  const { workOrderId, serviceSubject, resourcesList, dynamicFormData } = body as ResultRequest
  const order = orderOf(world, workOrderId)
  if (order.status !== 6) throw new Refusal('工单状态已变更，请刷新后重试')
  const record = order.record as GeneralOrder
  record.serviceSubject = serviceSubject.map(({ id, subjectName, serviceResult, remark }) => ({
    id,
    subjectName,
    serviceResult,
    remark,
  }))
  const others = (record.resourcesList ?? []).filter(
    ({ sourceType }) => sourceType !== 29 && sourceType !== 30,
  )
  record.resourcesList = [...others, ...resourcesList]
  keepAnswers(world, order.id, dynamicFormData)
  return order
}

export default {
  controller(on) {
    on.get('GeneralOrderForm/GetOrderInfoById', { workOrderId: 'text' }, ({ world, given }) => {
      const { record, status } = orderOf(world, given.workOrderId)
      return { ...record, workStatus: status }
    })

    onAccept(on, 'GeneralOrderForm/DistributeOrder')
    on.post('GeneralOrderForm/SaveRecordOrder', resultFields, (call) => void keepResult(call))
    on.post('GeneralOrderForm/RecordOrder', resultFields, (call) => {
      decide(call.world, keepResult(call), call.person, ({ accepted }) => accepted)
    })
  },
} satisfies Feature
