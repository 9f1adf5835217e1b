import type { ResourceItem } from '../../../../src/api/resource'
import type { Documents, Place, StaffCheck, VehicleOrderInfo } from '../../../../src/api/vehicle/orders'
import { people } from '../../../shared/people'
import { merge } from '../../merge'
import { actorOf } from '../../workflow'
import type { Activity, DemoOrder, World } from '../../world'

/** What the servers keep of an order: all parts of its record, and what the quality check has found. */
export type VehicleRecord = { [Part in keyof VehicleOrderInfo]-?: NonNullable<VehicleOrderInfo[Part]> } & {
  staffCheck?: StaffCheck
}

/**
 * How an order differs from the usual one: 李伟 registers a mortgage. Up to status 6 nothing has been agreed with the
 * customer yet, unless it is `ready`; from the quality check on it has its result.
 */
export interface Demo extends Partial<VehicleRecord> {
  id: string
  status?: number
  tollTag?: boolean
  subjects?: string[]
  /** Reserved, signed and paid, and the documents are in: only the result is missing. */
  ready?: boolean
  feedback?: DemoOrder['feedback']
  answers?: DemoOrder['answers']
}

export const isTollTag = ({ orderType }: DemoOrder) => orderType === '7102'

/** The order's record, to be read or changed in place. */
export function recordOf({ record, status }: DemoOrder): VehicleRecord {
  const order = record as VehicleRecord
  order.orderInfo.workStatus = status
  return order
}

export const isActualPlace = ({ addressTypeCode }: VehicleRecord['addressInfo'][number]) =>
  addressTypeCode === '301'

/** Stores where the errand is really done. Sent when the documents are received, and again with the result. */
export function keepActualPlace(record: VehicleRecord, place: Place) {
  const { proCode, proName, cityCode, cityName, areaCode, areaName, address } = place
  record.addressInfo = [
    ...record.addressInfo.filter((one) => !isActualPlace(one)),
    { proCode, proName, cityCode, cityName, areaCode, areaName, address, addressTypeCode: '301' },
  ]
}

export const file = (sourceType: number, name: string, fileType = 'jpg'): ResourceItem => ({
  id: `F-${sourceType}-${name}`,
  resourceId: `F-${sourceType}-${name}`,
  filename: name,
  resourceName: name,
  fileType,
  url: `/phone/files/${name}.${fileType}`,
  sourceType,
})

const agent = actorOf(people.jon)
const place = {
  proCode: '440000',
  proName: '广东省',
  cityCode: '440300',
  cityName: '深圳市',
  areaCode: '440305',
  areaName: '南山区',
  address: '西丽龙井路128号车管所',
}
export const lender = '华辰汽车金融有限公司'

/** The workflow log of an order that has reached this status. */
function history(world: World, status: number): Activity[] {
  const step = (stepType: string, message: string, createdAt: string, more: Partial<Activity> = {}) => ({
    stepType,
    status: 'ACCEPTED',
    message,
    createdAt,
    fullName: agent.fullName,
    actors: [agent],
    ...more,
  })
  const by = (who: string) => ({ fullName: people[who].displayName, actors: [actorOf(people[who])] })
  const declined = (remark: string) => ({ status: 'DECLINED', remark })
  if (status === 5)
    return [...history(world, 6), step('', '取消接单', world.day(-2, '08:45'), declined('当天已有其他预约'))]
  if (status === 12) {
    const refusal = { ...by('fay'), ...declined('登记证书照片模糊，请重新上传') }
    return [...history(world, 11), step('', '质检驳回', world.day(-1, '17:02'), refusal)]
  }
  const steps: [statuses: number[], Activity][] = [
    [[3], step('Submit', '提交工单完成', world.day(-3, '10:12'), by('gus'))],
    [[4, 10], step('', '调度完成', world.day(-3, '11:05'), by('ben'))],
    [[6], step('Accept', '接单完成', world.day(-3, '13:40'))],
    [[11], step('Build', '提交处理结果完成', world.day(-1, '15:18'))],
    [[9], step('Audit', '质检通过', world.day(-1, '17:02'), { ...by('fay'), messageType: 'QnAudit' })],
  ]
  return steps.slice(0, steps.findIndex(([statuses]) => statuses.includes(status)) + 1).map(([, one]) => one)
}

const fresh = (world: World, { id, tollTag }: Demo, subjects: string[]): VehicleRecord => ({
  orderInfo: {
    id,
    appCode: `CW20261223-${id}`,
    orderType: tollTag ? '7102' : '7101',
    createdAt: world.day(-3, '10:12'),
    requireTime: world.day(1, '10:00'),
    completeTime: null,
    appointStatus: null,
    suspendStatus: 0,
    isAppoint: 0,
    signUpStatus: 0,
    customerPayStatus: 0,
    collectionStatus: 1,
    isExtraOrder: 0,
    isCommercialVehicle: 0,
    customerName: lender,
    subCompanyName: '华南分公司',
    serviceSubject: subjects.join(','),
    ...place,
    licensingPlace: '广东省深圳市',
    requirements: null,
    appointRemark: null,
    linkMan: '陈志强',
    linkTel: '13800138000',
    secondLinkMan: null,
    secondLinkTel: null,
    mortgagee: lender,
    mortgageeRecord: [lender],
    fundSide: null,
    allFundSide: null,
    mortgageInfoJson: JSON.stringify({ vhsAppCode: `SQ2026-${id}`, LeaseType: 0, LoanType: 1 }),
  },
  carInfo: {
    vinNumber: 'LSVAX60E8N2014736',
    plateNumber: '粤B7K269',
    userName: '陈志强',
    userTel: '13800138000',
    remark: null,
  },
  serviceInfo: { serviceCode: null, serviceName: null, remark: null },
  workOrderRecordInfo: {},
  fileReceiveReturnInfo: {
    receiveMethod: null,
    receiveInfo: null,
    receiveLog: [],
    receiveState: 0,
    isCollectedFile: null,
    returnMethod: null,
    returnInfo: null,
    returnState: 0,
  },
  payInfo: { payTypeName: '客户现付', price: 415, feeRemark: null },
  policyInfo: { isRelateEtc: 0, ifEtcRecord: false, policyIsOnRecord: false, policyFileTypeName: '个人抵押' },
  recordInfo: subjects.map((subjectName) => ({ subjectName, serviceResult: null })),
  addressInfo: [],
  resourceInfo: tollTag ? [] : [file(5, '行驶证'), file(5, '抵押合同', 'pdf')],
  stockFiles: [],
  warehouseFiles: [],
})

/** How the documents come and go back, as agreed when somebody accepts the order. */
const handover: Documents = {
  receiveMethod: 2,
  returnMethod: 1,
  returnInfo: {
    returnName: '刘静',
    returnTel: '13655557788',
    returnAddress: '深南大道6011号绿景大厦18楼',
    returnProCode: '440000',
    returnProName: '广东省',
    returnCityCode: '440300',
    returnCityName: '深圳市',
    returnAreaCode: '440304',
    returnAreaName: '福田区',
  },
}

function prepare(world: World, record: VehicleRecord) {
  const receiveTime = world.day(-2, '14:20')
  const receiveFileList = ['机动车登记证书', '身份证复印件', '抵押合同'].map((fileName) => ({ fileName }))
  merge(record, {
    orderInfo: { isAppoint: 1, signUpStatus: 1, customerPayStatus: 1, collectionStatus: 2 },
    fileReceiveReturnInfo: {
      receiveState: 1,
      isCollectedFile: 1,
      collectedTime: receiveTime,
      receiveLog: [{ isSubmit: 1, receiveTime, isCollectedFile: 1, receiveFileList }],
    },
  })
  record.resourceInfo.push(file(6, '收件凭证'))
}

function finish(world: World, record: VehicleRecord, tollTag?: boolean) {
  merge(record, {
    orderInfo: { completeTime: world.day(-1, '15:18'), requireTime: world.day(-1, '10:00') },
    serviceInfo: { serviceCode: agent.loginName, serviceName: agent.fullName },
    workOrderRecordInfo: { actualHandleTime: world.day(-1, '00:00') },
  })
  for (const subject of record.recordInfo) subject.serviceResult = 1
  if (tollTag) {
    merge(record.policyInfo, { installResult: 0, vhsEquipNo: 'ETC4403260018' })
    record.resourceInfo.push(...['设备正面', '设备编码', '安装位置', '车头'].map((name) => file(23, name)))
    return
  }
  merge(record, {
    workOrderRecordInfo: {
      actualMortgagor: lender,
      handlingMethodName: '车管所',
      handlingTeamName: '自营团队',
      isOriginalPaper: 0,
      isUsedPaperVersion: 2,
    },
    policyInfo: { applyFee: 0 },
    addressInfo: [{ ...place, addressTypeCode: '301' }],
  })
  record.resourceInfo.push(file(12, '登记证书'), file(12, '受理回执'))
}

export function vehicleOrder(world: World, demo: Demo): DemoOrder {
  const { id, status = 6, tollTag, subjects, ready, feedback, answers, ...changes } = demo
  const record = fresh(world, demo, subjects ?? [tollTag ? 'ETC安装' : '车辆抵押'])
  const hasResult = [9, 11, 12].includes(status)
  if (!tollTag && status > 3) merge(record.fileReceiveReturnInfo, structuredClone(handover))
  if (!tollTag && (ready || hasResult)) prepare(world, record)
  if (hasResult) finish(world, record, tollTag)
  merge(record, structuredClone(changes))
  for (const resource of record.resourceInfo) resource.workOrderId = id
  return {
    id,
    line: 'vehicle',
    orderType: record.orderInfo.orderType!,
    status,
    record,
    feedback,
    answers,
    activities: history(world, status),
    actors: [4, 6, 12].includes(status) ? [agent] : [],
  }
}
