import type { GeneralOrder, OperatingInfo, ResultRequest } from '../../../../src/api/general/orders'
import type { Api, Call } from '../../api'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf } from '../../workflow'
import { keepAnswers } from '../../common/dynamicForm'

/** Somebody takes an order, under whichever controller. */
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
    ({ world, person, given }) => {
      const order = orderOf(world, given.workOrderId)
      const { operId, operCode, operName } = given.operatingInfo as unknown as OperatingInfo
      if (!operId || !operCode || !operName) throw new Refusal('接单人不能为空')
      if (order.status !== 4) throw new Refusal('工单已被接单，请刷新列表')
      Object.assign(order.record, { operatingInfo: given.operatingInfo })
      keepAnswers(world, order.id, given.dynamicFormData)
      decide(world, order, person, ({ accepted }) => accepted)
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
