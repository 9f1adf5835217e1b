import type { ResourceItem } from '../resource'

/** The servers leave an empty field out or send null. */
export type Fields<Known> = { [Name in keyof Known]?: Known[Name] | null }

/** Distances are in kilometres. */
export type BasicInfo = Fields<{
  appCode: string
  orderType: string
  orderTypeName: string
  customerId: string
  customerName: string
  remark: string
  workStatus: number
  /** 0 in the visitor's own car, 1 otherwise */
  tripMode: number
  /** The visitor's login name. */
  visitorCode: string
  visitorName: string
  /** 0: repayment reports are closed. */
  paymentEnable: number
  /** 1: a night visit. */
  isNightVisit: number
  /** How far from the address the visitor signed in. */
  arrivalOffsetDistance: number
  totalDistance: number
  reimbursableDistance: number
  adjustReimbursableDistance: number
  returnDistance: number
  reimbursableReDistance: number
  adjustReimReturnDistance: number
}>

/** Who is to be visited where. */
export type VisitAddress = Fields<{
  intervieweeType: number
  intervieweeName: string
  addressTypeCode: number
  proName: string
  cityName: string
  areaName: string
  address: string
}>

export type AppointmentInfo = VisitAddress &
  Fields<{
    linkMan: string
    proCode: string
    areaCode: string
    requiredTime: string
    estimatedDepartureTime: string
    allAddress: VisitAddress[]
  }>

/** The loan case. */
export type FinanceInfo = Fields<{
  contractNumber: string
  contractDate: string
  userProName: string
  borrowerName: string
  idCard: string
  linkPhone: string
  resPrincipal: number | string
  paymentPeriod: number | string
  overdueDays: number | string
  overduePrincipal: number | string
  /** The borrower's contacts. */
  borrowerInfo: string
  /** Notes of the telephone collection. */
  electricRecording: string
  /** What the client wants of the visit. */
  externalRequest: string
  /** The case is ours from `caseTime` until `retreatTime`. */
  caseTime: string
  retreatTime: string
}>

type CarInfo = Fields<{
  carFullName: string
  vinNumber: string
  plateNumber: string
  color: string
  carPrice: number | string
}>

/** A result that was sent back to the visitor. */
export type ReturnRecord = Fields<{ operateTime: string; reason: string; operator: string }>

export type RecordModule = Fields<{
  subjectCode: string
  subjectName: string
  /** The address category: 0 city, 1 countryside, 2 workplace */
  addressType: number
  accessTime: string
  /** A `VisitRecord` as JSON text. */
  recordJson: string
  /** A list of `Inquiry` records as JSON text. */
  onSiteInquiryJson: string
  /** Oldest first. */
  rejectInfo: ReturnRecord[]
}>

export type FeeItem = Fields<{ priceTypeCode: string; feeValue: number | string; workOrderId: string }>

type FeeModule = Fields<{ amount: number; remark: string; feedetailList: FeeItem[] }>

export type FinanceResource = ResourceItem &
  Fields<{
    /** Only on files that were made without a network and are still on the phone. */
    createTimeStamp: string
    /** The name of some stored files, in place of `filename`. */
    fileName: string
    /** The address of a video's still picture. */
    snapUrl: string
    /** The id of the repayment report or negotiation record that a photo belongs to. */
    GoodsDetailId: string
    /** Set to false on every recording in a list: the servers are used to getting it. */
    playStatus: boolean
  }>

/** What `jsonModule.bussinessJson` holds: the client's own data, most of it for before-loan visits. */
export type BusinessData = Fields<{
  appointTime: string
  overdueGrade: string
  marriage: string
  spouseName: string
  spousePhone: string
  haveChild: boolean
  loanTotal: number | string
  /** Years of the loan. */
  paymentFrequency: number | string
  carType: string
  carSituation: string
  carShop: string
  carDeposit: number | string
  carPricePercentage: number | string
}>

export interface FinanceOrder {
  /** Only in the phone's copy: the key under which it is kept. */
  workOrderId?: string
  basicModule: {
    basicInfo: BasicInfo
    appointmentInfo: AppointmentInfo
    financeInfo: FinanceInfo
    carInfo: CarInfo
  }
  recordModule: RecordModule
  feeModule?: FeeModule | null
  resourceModule?: FinanceResource[] | null
  jsonModule?: Fields<{ bussinessJson: string }> | null
}

/** An order as servers and phone hand it over: any of its modules may be missing. */
export type GivenOrder = Omit<FinanceOrder, 'basicModule' | 'recordModule'> &
  Fields<{ basicModule: Fields<FinanceOrder['basicModule']>; recordModule: RecordModule }>

/** The order with empty modules in place of the missing ones; all that it has stays, known or not. */
export const withModules = (order: GivenOrder): FinanceOrder => ({
  ...order,
  basicModule: {
    ...order.basicModule,
    basicInfo: order.basicModule?.basicInfo ?? {},
    appointmentInfo: order.basicModule?.appointmentInfo ?? {},
    financeInfo: order.basicModule?.financeInfo ?? {},
    carInfo: order.basicModule?.carInfo ?? {},
  },
  recordModule: order.recordModule ?? {},
})

/** Which stage of a visit a file belongs to: the values of its `sourceType`. */
export const Source = {
  reference: 2,
  fee: 3,
  visit: 4,
  otherFee: 10,
  voucher: 14,
  repaymentTalk: 15,
  repayment: 16,
  appointment: 18,
  visitVideo: 19,
  negotiation: 20,
  appliedFee: 26,
} as const

/** The values of a file's `resourceType`. */
export const Kind = { picture: 0, recording: 1, archive: 2, pdf: 3, sheet: 4, document: 5, video: 6 } as const
