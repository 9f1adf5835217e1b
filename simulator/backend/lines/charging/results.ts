import type { ChargerOrder } from '../../../../src/api/charging/orders'
import type { SurveyResult } from '../../../../src/api/charging/results'
import type { ResourceItem } from '../../../../src/api/resource'
import type { Call } from '../../api'
import { answersTo, keepAnswers } from '../../common/dynamicForm'
import { wanted } from '../../data/attachments'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf, stepOf } from '../../workflow'
import type { DemoOrder } from '../../world'
import { isPaid } from './addOnFee'
import { addOnOf, keepRecord, keptOf } from './record'

const pass = 2
const fail = 3

/** Finds the order; refuses the request if the order's status doesn't fit the operation. */
function orderFor(
  { world }: Call,
  id: unknown,
  operation: number | undefined,
  open: number[],
  inspected: number,
) {
  const order = orderOf(world, id)
  // The save before a payment names no operation.
  const allowed = operation === undefined ? [...open, inspected] : operation >= pass ? [inspected] : open
  if (!allowed.includes(order.status)) throw new Refusal('工单状态已变更，请刷新后重试')
  return order
}

/** The files of these stages are replaced; all others stay. */
function keepFiles(order: DemoOrder, stages: number[], sent?: ResourceItem[] | null) {
  if (!sent) return
  const kept = keptOf(order)
  kept.resourcesList = [
    ...(kept.resourcesList ?? []).filter(({ sourceType }) => !stages.includes(sourceType!)),
    ...sent,
  ]
}

function moveOn({ world, person }: Call, order: DemoOrder, sent: ChargerOrder, passed = 'PASS') {
  const worker = order.activities.at(-1)?.actors ?? []
  decide(
    world,
    order,
    person,
    ({ code }) => code === (sent.operationType === fail ? 'REJECT' : passed),
    sent.chpWorkOrderInfo?.lastAuditRejectRemark,
  )
  // From its inspection an order comes back to whoever did the work.
  if ((sent.operationType ?? 0) >= pass && stepOf(world, order)) order.actors = worker
}

function keepSurvey(call: Call) {
  const sent = call.body as SurveyResult
  const order = orderFor(call, sent.id, sent.operationType, [24, 26], 25)
  const { surveyMethod, individualReason, surveyName, surveyTime, surveyResult, resultReason } = sent
  const { parts } = keptOf(order)
  parts.chpWorkOrderInfo = {
    ...parts.chpWorkOrderInfo,
    surveyMethod,
    individualReason,
    surveyName,
    surveyTime,
    surveyResult,
    resultReason,
    surveycode: sent.surveyCode ?? sent.surveycode,
    isInstalledSelf: sent.isInstalledSelf,
    expectInstalledTime: sent.expectInstalledTime,
    ...sent.chpWorkOrderInfo,
  }
  keepFiles(order, [32], sent.resourcesInfo)
  keepAnswers(call.world, order.id, sent.dynamicFormData)
  return order
}

function keepWork(call: Call, order: DemoOrder, stages: number[]) {
  const sent = call.body as ChargerOrder
  if (sent.ifSubmit && !sent.workServiceInfo?.serviceCode) throw new Refusal('服务人员不能为空')
  keepRecord(order, sent)
  keepFiles(order, stages, sent.resourcesList)
  keepAnswers(call.world, order.id, sent.dynamicFormData)
  if (sent.ifSubmit) moveOn(call, order, sent)
}

export default {
  attachmentRules: {
    RTC202304086527: () => [wanted('车位照片', '需拍到车位编号', 1, 3), wanted('电源点照片', '', 0, 3)],
    RTC202304109610: () => [wanted('桩体照片', '需拍到铭牌', 1, 3), wanted('走线照片', '', 0, 6)],
    RTC202304107062: () => [wanted('增项确认单', '车主签字', 0, 2)],
    RTC202304109445: () => [wanted('转账凭证', '', 1, 2)],
    RTC202309123209: ({ solution }) => [
      wanted('维修后照片', '', 1, 3),
      ...(solution === '更换整桩' ? [wanted('新桩铭牌', '', 1, 1)] : []),
    ],
  },
  controller(on) {
    const survey = { id: 'text', operationType: 'number', chpWorkOrderInfo: 'record' } as const
    on.post('ChargerOrder/SurveySave', survey, (call) => void keepSurvey(call))
    on.post(
      'ChargerOrder/SurveySubmit',
      { ...survey, surveyMethod: 'number', surveyName: 'text' },
      (call) => {
        const sent = call.body as SurveyResult
        const ends = sent.operationType === pass && sent.surveyResult === false
        const order = keepSurvey(call)
        moveOn(call, order, sent, ends ? 'END' : 'PASS')
        // The surveyor doesn't install the pile himself, so anybody may take the next step.
        if (order.status === 32 && sent.isInstalledSelf === false) order.actors = []
      },
    )

    const work = {
      workOrderInfo: 'record',
      ifSubmit: 'flag',
      operationType: 'number?',
      resourcesList: 'list',
    } as const
    on.post('ChargerOrder/InstallQualityOrder', work, (call) => {
      const sent = call.body as ChargerOrder
      const order = orderFor(call, sent.workOrderInfo?.id, sent.operationType, [32], 31)
      const fee = addOnOf(sent)
      // Whether the fee is paid is decided by the servers, whatever the phone sends.
      if (fee) fee.payItemStatus = isPaid(call.world, order) ? 1 : addOnOf(keptOf(order).parts)?.payItemStatus
      keepWork(call, order, [33, 34, 35])
    })
    on.post('ChargerAfterSaleOrder/AfterSaleQualityOrder', work, (call) => {
      const sent = call.body as ChargerOrder
      const order = orderFor(call, sent.workOrderInfo?.id, sent.operationType, [12], 11)
      keepWork(call, order, [33])
      const answers = answersTo(call.world, 'ChargerAfterSaleOrdeForm', order.id).tb_workbussinessjsoninfo
      const business = keptOf(order).parts.workBussinessModel?.workBussinessJsonModel
      if (business)
        business.chpActualSolutionCode = answers?.['BussinessJson.chpActualSolutionCode'] as string
    })

    on.post(
      'ChargerOrder/UpdateOrderInfo',
      { workOrderInfo: 'record', changeType: 'number', resourcesList: 'list' },
      ({ world, body }) => {
        const { workOrderInfo, resourcesList } = body as ChargerOrder
        keepFiles(orderOf(world, workOrderInfo?.id), [32, 33, 34], resourcesList)
      },
    )
  },
} satisfies Feature
