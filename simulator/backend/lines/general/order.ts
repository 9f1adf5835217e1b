import { areaList } from '@vant/area-data'
import type { GeneralOrder } from '../../../../src/api/general/orders'
import type { OrderRow } from '../../../../src/api/orderRow'
import type { ResourceItem } from '../../../../src/api/resource'
import type { OrderScreen } from '../../../shared/orderList'
import { people } from '../../../shared/people'
import { actorOf } from '../../workflow'
import type { Activity, DemoOrder, World } from '../../world'

interface Demo {
  id: string
  line: 'general' | 'charging'
  orderType: string
  orderTypeName: string
  status: number
  /** Days from today. */
  due: number
  contact: [name: string, phone: string]
  place: [province: string, city: string, district: string, address: string]
  remark?: string
  subjects?: GeneralOrder['serviceSubject']
  files?: ResourceItem[]
  /** The steps done since the order was placed: 张三 accepts it and does the work. */
  done?: [stepType: string, message: string, day: number, time: string][]
  feedback?: DemoOrder['feedback']
}

export const file = (
  sourceType: number,
  resourceName: string,
  more: Partial<ResourceItem> = {},
): ResourceItem => {
  const id = `F-${sourceType}-${resourceName}`
  return {
    id,
    resourceId: id,
    resourceName,
    sourceType,
    filename: resourceName,
    fileType: 'jpg',
    fileLength: 240_000,
    resourceType: 0,
    url: `/phone/files/${resourceName}.jpg`,
    ...more,
  }
}

const codeOf = (list: Record<string, string>, name: string, begin = '') =>
  Object.keys(list).find((code) => list[code] === name && code.startsWith(begin)) ?? null

export function generalOrder(world: World, demo: Demo): DemoOrder {
  const { id, line, orderType, orderTypeName, status, due, remark, subjects, files } = demo
  const [linkMan, linkTel] = demo.contact
  const [proName, cityName, areaName, address] = demo.place
  const cityCode = codeOf(areaList.city_list, cityName)
  const record: GeneralOrder = {
    id,
    appCode: `TY${world.day(0).slice(0, 10).replace(/-/g, '')}${id.replace(/\D/g, '').padStart(4, '0')}`,
    orderType,
    orderTypeName,
    workflowCode: 'General001',
    linkMan,
    linkTel,
    requiredTime: world.day(due, '14:30'),
    proCode: codeOf(areaList.province_list, proName),
    proName,
    cityCode,
    cityName,
    areaCode: codeOf(areaList.county_list, areaName, cityCode?.slice(0, 4)),
    areaName,
    address,
    remark: remark ?? null,
    operatingInfo: null,
    institutionCode: '10670001',
    institutionName: '杭州服务中心',
    teamCode: '10670001',
    teamName: '滨江一组',
    serviceSubject: subjects ?? null,
    resourcesList: files?.map((one) => ({ workOrderId: id, ...one })) ?? null,
  }
  const taker = actorOf(people.anna)
  const placed = {
    stepType: 'Submit',
    status: 'ACCEPTED',
    message: '提交工单完成',
    createdAt: world.day(-1, '16:20'),
    fullName: '周建国',
  }
  const activities = (demo.done ?? []).map(([stepType, message, day, time]): Activity => ({
    stepType,
    status: 'ACCEPTED',
    message,
    createdAt: world.day(day, time),
    fullName: taker.fullName,
    actors: [taker],
  }))
  if (activities.length)
    record.operatingInfo = { operId: taker.userId, operCode: taker.loginName, operName: taker.fullName }
  return {
    id,
    line,
    orderType,
    status,
    record,
    feedback: demo.feedback,
    activities: [placed, ...activities],
    actors: status === 6 ? [taker] : [],
  }
}

/** How the phone opens a pop-up page for an order of its list. */
export function popup(
  { id, orderType, status, record }: DemoOrder,
  text: string,
  page: string,
  operationCode: string,
): OrderScreen {
  const row: OrderRow = {
    id,
    ordertype: orderType,
    appcode: (record as GeneralOrder).appCode ?? id,
    workstatus: status,
    currentnodecode: `Node${status}`,
    operationInfo: { operationCode },
  }
  return { text, path: `/generalBusiness/${page}`, popup: { ...row } }
}

/** The order's row in the phone's list, the same for general, roadside and charging orders. */
export function listed({ record, id }: DemoOrder, status: string, screens: OrderScreen[]) {
  const { appCode, orderTypeName, linkMan, cityName, areaName, address } = record as GeneralOrder
  return {
    code: appCode ?? id,
    type: orderTypeName ?? '',
    status,
    customer: linkMan ?? '',
    note: [cityName, areaName, address].join(' '),
    screens,
  }
}
