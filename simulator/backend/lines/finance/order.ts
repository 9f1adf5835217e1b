import type {
  AppointmentInfo,
  BasicInfo,
  BusinessData,
  FinanceInfo,
  FinanceOrder,
  FinanceResource,
  RecordModule,
} from '../../../../src/api/finance/orders'
import { people } from '../../../shared/people'
import { settings } from '../../settings'
import { actorOf } from '../../workflow'
import type { Activity, DemoOrder, World } from '../../world'

/** How an order differs from the usual one: 王磊 visits 张三 at his registered address, after the loan. */
export interface Demo {
  id: string
  status?: number
  subject?: keyof typeof subjects
  borrower?: string
  basic?: BasicInfo
  appointment?: AppointmentInfo
  loan?: FinanceInfo
  record?: RecordModule
  /** Amounts by price type. */
  fees?: Record<string, number>
  files?: FinanceResource[]
  business?: BusinessData
  answers?: DemoOrder['answers']
}

const subjects = {
  afterLoan: { subjectCode: 'S-AL', subjectName: '贷后外访' },
  beforeLoan: { subjectCode: 'S-BL', subjectName: '贷前外访' },
  negotiation: { subjectCode: settings.SUBJECTCODE_MFTP, subjectName: '面访谈判' },
}

const resourceTypes: Record<string, number> = {
  jpg: 0,
  mp3: 1,
  amr: 1,
  zip: 2,
  pdf: 3,
  xlsx: 4,
  docx: 5,
  mp4: 6,
}

/** A stored file, of the kind that its extension tells: `file(4, '定位.jpg', { remark: '定位截图' })`. */
export function file(
  sourceType: number,
  filename: string,
  more: Partial<FinanceResource> = {},
): FinanceResource {
  const fileType = filename.split('.').pop()!
  return {
    resourceId: `F-${sourceType}-${filename}`,
    filename,
    fileType,
    url: `/phone/files/${filename}`,
    resourceType: resourceTypes[fileType],
    sourceType,
    ...more,
  }
}

/** The order's record, to be read or changed in place. */
export function recordOf({ record, status, activities }: DemoOrder): FinanceOrder {
  const order = record as FinanceOrder
  order.basicModule.basicInfo.workStatus = status
  const visit = activities.find(({ message }) => message === '已到达')
  if (visit?.createdAt) order.recordModule.accessTime = visit.createdAt
  return order
}

/** The day on which the visitor means to come; the order tells it in two places. */
export function planVisit(order: DemoOrder, time: string | null): void {
  const record = recordOf(order)
  record.basicModule.appointmentInfo.estimatedDepartureTime = time
  const business = JSON.parse(record.jsonModule?.bussinessJson ?? '{}') as BusinessData
  record.jsonModule = { bussinessJson: JSON.stringify({ ...business, appointTime: time }) }
}

export const isBeforeLoan = (order: DemoOrder) =>
  recordOf(order).recordModule.subjectName === subjects.beforeLoan.subjectName

const visitor = actorOf(people.hana)

/** The workflow log of an order that has reached this status. */
function history(world: World, status: number): Activity[] {
  const step = (stepType: string, message: string, createdAt: string, more: Partial<Activity> = {}) => ({
    stepType,
    status: 'ACCEPTED',
    message,
    createdAt,
    fullName: visitor.fullName,
    actors: [visitor],
    ...more,
  })
  const office = { fullName: people.ivan.displayName, actors: [actorOf(people.ivan)] }
  const steps: [statuses: number[], Activity][] = [
    [[3], step('Submit', '提交工单完成', world.day(-3, '10:12'), { fullName: '周建国', actors: [] })],
    [[4, 10], step('', '分派完成', world.day(-3, '11:05'), office)],
    [[6, 13, 17], step('Accept', '接单完成', world.day(-3, '13:40'))],
    [[14, 15], step('', '已到达', world.day(-1, '09:30'))],
    [[11], step('Build', '提交处理结果完成', world.day(-1, '15:18'))],
    [[9], step('Audit', '审核通过', world.day(-1, '17:02'), { ...office, messageType: 'CustAudit' })],
  ]
  const refusal = step('', '审核退回', world.day(-1, '17:02'), { ...office, status: 'DECLINED' })
  if (status === 12) return [...history(world, 11), { ...refusal, remark: '请补充门牌照片' }]
  return steps.slice(0, steps.findIndex(([statuses]) => statuses.includes(status)) + 1).map(([, one]) => one)
}

export function financeOrder(world: World, demo: Demo): DemoOrder {
  const { id, status = 6, subject = 'afterLoan', borrower = '张三', fees = {}, files = [], answers } = demo
  const hasVisitor = status !== 3
  const record: FinanceOrder = {
    basicModule: {
      basicInfo: {
        appCode: `FN-${id}`,
        orderType: '8101',
        orderTypeName: '金融外访',
        customerId: 'CR0000000001',
        customerName: '华辰汽车金融有限公司',
        remark: null,
        workStatus: status,
        tripMode: 0,
        visitorCode: hasVisitor ? visitor.loginName : null,
        visitorName: hasVisitor ? visitor.fullName : null,
        paymentEnable: 1,
        isNightVisit: 0,
        arrivalOffsetDistance: 1,
        totalDistance: 18.6,
        reimbursableDistance: null,
        adjustReimbursableDistance: null,
        returnDistance: 12,
        reimbursableReDistance: null,
        adjustReimReturnDistance: null,
        ...demo.basic,
      },
      appointmentInfo: {
        linkMan: borrower,
        intervieweeType: 0,
        intervieweeName: borrower,
        addressTypeCode: 200,
        proCode: '440000',
        proName: '广东省',
        cityName: '深圳市',
        areaCode: '440305',
        areaName: '南山区',
        address: '桃园路88号海景花园3栋1202',
        requiredTime: world.day(2, '00:00'),
        estimatedDepartureTime: null,
        allAddress: null,
        ...demo.appointment,
      },
      financeInfo: {
        contractNumber: 'HC2024-0815-3362',
        contractDate: '2024-08-15T00:00:00',
        userProName: '广东省',
        borrowerName: borrower,
        idCard: '44030519880412****',
        linkPhone: '13800138000',
        resPrincipal: 86420.5,
        paymentPeriod: 23,
        overdueDays: 67,
        overduePrincipal: 11364.8,
        borrowerInfo: null,
        electricRecording: null,
        externalRequest: null,
        caseTime: world.day(-30, '00:00'),
        retreatTime: world.day(90, '00:00'),
        ...demo.loan,
      },
      carInfo: {
        carFullName: '2023款 2.0T 四驱豪华型 SUV',
        vinNumber: 'LSVAX60E8N2014736',
        plateNumber: '粤B7K269',
        color: '白色',
        carPrice: null,
      },
    },
    recordModule: {
      ...subjects[subject],
      addressType: 0,
      accessTime: world.day(-1, '09:30'),
      recordJson: null,
      onSiteInquiryJson: null,
      rejectInfo: [],
      ...demo.record,
    },
    feeModule: {
      amount: Object.values(fees).reduce((sum, fee) => sum + fee, 0),
      remark: null,
      feedetailList: Object.entries(fees).map(([priceTypeCode, feeValue]) => ({
        priceTypeCode,
        feeValue,
        workOrderId: id,
      })),
    },
    resourceModule: files.map((one) => ({ workOrderId: id, ...one })),
    jsonModule: { bussinessJson: demo.business ? JSON.stringify(demo.business) : null },
  }
  return {
    id,
    line: 'finance',
    orderType: '8101',
    status,
    record,
    answers,
    workflowCode: subject === 'beforeLoan' ? settings.WORKFLOWCODE_BEFORELOAD : undefined,
    activities: history(world, status),
    actors: [3, 9, 10, 11].includes(status) ? [] : [visitor],
  }
}
