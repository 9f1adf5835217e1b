import type { ChargerOrder, OrderHead } from '../../../../src/api/charging/orders'
import type { GeneralOrder } from '../../../../src/api/general/orders'
import type { DemoOrder } from '../../world'

export const installation = '9856'
export const afterSale = '9876'

export const subjects = {
  install: { subjectCode: 'SJ1', subjectName: '私桩安装' },
  overhaul: { subjectCode: 'S20230904140819711A15178', subjectName: '充电桩检修' },
  moving: { subjectCode: 'S202309041656489147F1973', subjectName: '充电桩移机' },
  patrol: { subjectCode: 'SJ4', subjectName: '充电桩巡检' },
}

const partNames = [
  'chpWorkOrderInfo',
  'workServiceInfo',
  'workBussinessModel',
  'goodsInfoModelList',
  'workFeeInfo',
  'workFeeItemList',
  'additionalFeePayee',
  'serviceSubjectList',
  'workSubjectSummary',
  'remarkList',
] as const

export type Parts = Pick<ChargerOrder, (typeof partNames)[number]>

/** The general screens also accept, dispatch and reschedule these orders, so the head is that of a general order. */
export type KeptOrder = GeneralOrder & Omit<OrderHead, 'installAddress'> & { parts: Parts }

export const keptOf = ({ record }: DemoOrder) => record as KeptOrder

/** The order as the charging endpoints return it. */
export function chargerRecord(order: DemoOrder): ChargerOrder {
  const { parts, address, resourcesList, ...head } = keptOf(order)
  const business = parts.workBussinessModel?.workBussinessJsonModel
  return {
    workOrderInfo: { ...head, installAddress: address, orderType: order.orderType, workStatus: order.status },
    ...Object.fromEntries(partNames.map((name) => [name, parts[name] ?? null])),
    workBussinessModel: business
      ? {
          bussinessJson: parts.workBussinessModel?.bussinessJson ?? JSON.stringify(business),
          workBussinessJsonModel: business,
        }
      : null,
    resourcesList,
  }
}

/** Takes over the head and the parts that a posted order has; its files are the caller's matter. */
export function keepRecord(order: DemoOrder, sent: ChargerOrder) {
  const kept = keptOf(order)
  const { installAddress: address = kept.address, ...head } = sent.workOrderInfo ?? {}
  Object.assign(kept, head, { address, id: order.id })
  for (const name of partNames) if (sent[name]) Object.assign(kept.parts, { [name]: sent[name] })
  if (sent.workBussinessModel) delete kept.parts.workBussinessModel?.bussinessJson
}

export const addOnOf = ({ workFeeItemList }: Parts) =>
  workFeeItemList?.find(({ feePurpose }) => feePurpose === '增项费用')
