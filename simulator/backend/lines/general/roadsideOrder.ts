import type { RoadsideOrder } from '../../../../src/api/general/roadside'
import type { ResourceItem } from '../../../../src/api/resource'
import type { OrderScreen } from '../../../shared/orderList'
import { people } from '../../../shared/people'
import { actorOf } from '../../workflow'
import type { Activity, DemoOrder, World } from '../../world'
import { listed, popup } from './order'

export const roadsideType = '9201'

interface Demo {
  id: string
  status: number
  subject: [code: string, name: string]
  contact: [name: string, phone: string]
  car: [plate: string, model: string]
  place: [district: string | null, address: string]
  remark?: string
  serviceRemark?: string
  files?: ResourceItem[]
}

/** A rescue order with everything that its status implies; 赵六 is the one who accepts it. */
export function roadsideOrder(world: World, demo: Demo): DemoOrder {
  const { id, status, subject, contact, car, place } = demo
  const number = id.replace(/\D/g, '').padStart(4, '0')
  const taker = actorOf(people.carl)
  const isTaken = status === 6 || status === 9
  const acceptance = {
    LastAcceptName: taker.fullName,
    LastAcceptCode: taker.loginName,
    RescuerName: '钱师傅',
    RescuerTel: '13777880126',
    RescuerPlateNumber: '浙A7T215',
  }
  const record: RoadsideOrder = {
    workOrderInfo: {
      id,
      appCode: `JY${world.day(0).slice(0, 10).replace(/-/g, '')}${number}`,
      orderType: roadsideType,
      customerName: '示例融资租赁有限公司',
      linkMan: contact[0],
      linkTel: contact[1],
      requiredTime: world.day(0, '09:40'),
      remark: demo.remark ?? null,
    },
    hasSpecialMark: false,
    workCarInfo: { vinNumber: `LFV2A21K8N402${number}`, plateNumber: car[0], carFullName: car[1] },
    workAddressInfo: { proName: '浙江省', cityName: '杭州市', areaName: place[0], address: place[1] },
    workBussinessJsonInfo: { bussinessJson: isTaken ? JSON.stringify(acceptance) : null },
    workSubjectRecordDetail: { subjectName: subject[1], serviceResult: status === 9 ? 1 : null },
    workServiceInfo: demo.serviceRemark ? { remark: demo.serviceRemark } : null,
    workServiceSubject: [{ subjectCode: subject[0] }],
    workResourceInfo: demo.files?.map((one) => ({ workOrderId: id, ...one })) ?? null,
  }
  const done = (stepType: string, message: string, time: string, more: Partial<Activity>): Activity => ({
    stepType,
    status: 'ACCEPTED',
    message,
    createdAt: world.day(0, time),
    ...more,
  })
  const activities = [
    done('Submit', '提交工单完成', '07:52', { fullName: '周建国' }),
    done('CheckOut', '下单成功', '07:53', { fullName: '周建国', messageType: 'CheckOut' }),
    ...(isTaken ? [done('Accept', '接单完成', '07:58', { actors: [taker] })] : []),
    ...(status === 9 ? [done('Build', '提交处理结果完成', '08:46', { actors: [taker] })] : []),
  ]
  return {
    id,
    line: 'general',
    orderType: roadsideType,
    workflowCode: 'CarLanquill001',
    status,
    record,
    activities,
    actors: status === 6 ? [taker] : [],
  }
}

/** These screens exist as pop-ups and as full pages. To show both, orders with an even number open the full pages. */
export function listedRoadside(order: DemoOrder, status: string) {
  const { workOrderInfo, workAddressInfo, workSubjectRecordDetail } = order.record as RoadsideOrder
  const orderTypeName = `道路救援 · ${workSubjectRecordDetail?.subjectName}`
  const row = { ...order, record: { ...workOrderInfo, ...workAddressInfo, orderTypeName } }
  const screen = (text: string, popupPage: string, ownPage: string): OrderScreen =>
    /[02468]$/.test(order.id)
      ? { text, path: `/vehicleAdministration/${ownPage}/${order.id}` }
      : popup(row, text, popupPage, '')
  return listed(row, status, [
    ...(order.status === 4 ? [screen('接单', 'takerOrder', 'acceptOrder')] : []),
    ...(order.status === 6 ? [screen('提交结果', 'submitResult', 'submitOrder')] : []),
    screen('详情', 'orderDetail', 'detailOrder'),
  ])
}
