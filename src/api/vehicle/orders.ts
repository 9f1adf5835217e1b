import type { ResourceItem } from '../resource'

export { getStaffCheck, getVehicleFeedback, getVehicleLog, getVehicleOrder } from './firstRequests'

/** The servers leave out what is empty, or send null. */
export type Sparse<Fields> = { [Name in keyof Fields]?: Fields[Name] | null }

/** The `sourceType` of a vehicle order's files. */
export const Stage = {
  creation: 5,
  receipt: 6,
  other: 7,
  return: 8,
  service: 12,
  chargeback: 13,
  mailing: 17,
  tollTag: 23,
  feedback: 27,
} as const

/** How the customer hands over his documents. */
export const ReceiveMethod = { post: 1, meeting: 2 } as const

/** How the customer gets his documents back. */
export const ReturnMethod = { post: 1, onSite: 2, headquarters: 3 } as const

/** The `addressTypeCode` of the place where the errand was really done. */
export const actualPlaceCode = '301'

export type Place = Sparse<{
  proCode: string
  proName: string
  cityCode: string
  cityName: string
  areaCode: string
  areaName: string
  address: string
}>

export type OrderInfo = Place &
  Sparse<{
    id: string
    orderType: string
    appCode: string
    createdAt: string
    workStatus: number
    /** Of the latest feedback; 3: somebody has asked to close the order. */
    appointStatus: number
    suspendStatus: number | boolean
    customerPayStatus: number | boolean
    isAppoint: number | boolean
    /** 1 and 3 signed, 0 and 2 not yet */
    signUpStatus: number
    isExtraOrder: number | string
    /** 1: with a trailer */
    isCommercialVehicle: number
    collectionStatus: number
    customerName: string
    subCompanyName: string
    serviceSubject: string
    requirements: string
    requireTime: string
    linkMan: string
    linkTel: string
    secondLinkMan: string
    secondLinkTel: string
    licensingPlace: string
    appointRemark: string
    buyerLinkMan: string
    buyerLinkTel: string
    mortgagee: string
    /** Oldest first, as is `allFundSide`. */
    mortgageeRecord: string[]
    /** A `MortgageInfo` as JSON text. */
    mortgageInfoJson: string
    productSolutionType: string
    contractStatus: string
    productCategory: string
    fundSide: string
    allFundSide: string[]
    contractEffectiveTime: string
    contractEffectiveDay: number
    isMailable: number
    completeTime: string
  }>

/** The lender's application. */
export type MortgageInfo = Sparse<{
  vhsAppCode: string
  ChannelFullName: string
  LeaseType: number
  LoanType: number
  CompanyRegion: string
  SubCompanyName: string
  /** 1: a relay order that follows the mortgage */
  PostMortgage: number
}>

export type CarInfo = Sparse<{
  vinNumber: string
  plateNumber: string
  userName: string
  userTel: string
  remark: string
}>

export type ResultInfo = Sparse<{
  actualMortgagor: string
  actualHandleTime: string
  handlingMethodName: string
  handlingTeamName: string
  isOriginalPaper: number
  rejectReason: string
  /** Where the papers came from: 1 our stock, 2 the customer, 3 an electronic version */
  isUsedPaperVersion: number
  /** Whose stock the papers came from: 1 the service person's, 0 the recorder's */
  deliveryWarehouse: number
}>

type Receiver = Sparse<{
  receiveName: string
  receiveUserId: string
  receiveLoginName: string
  receiveTel: string
  receiveProName: string
  receiveCityName: string
  receiveAreaName: string
  receiveAddress: string
}>

export type Returnee = Sparse<{
  returnName: string
  returnTel: string
  returnProCode: string
  returnProName: string
  returnCityCode: string
  returnCityName: string
  returnAreaCode: string
  returnAreaName: string
  returnAddress: string
}>

export type Parcel = Sparse<{
  expressCompany: string
  operTel: string
  expressNumber: string
  /** 1: sent on the monthly account */
  monthlySettleNo: number
  fileDetail: string
}>

export type Receipt = Sparse<{
  /** 1 handed in, else only saved */
  isSubmit: number
  receiveTime: string
  isCollectedFile: number | boolean
  receiveFileList: Sparse<{ fileName: string }>[]
  receiveFileName: string
}>

/** Who has the customer's documents, and how they travel. */
export type Documents = Sparse<{
  receiveMethod: number
  receiveInfo: Receiver
  actualReceiveDetail: Parcel
  receiveLog: Receipt[]
  receiveState: number
  isCollectedFile: number
  collectedTime: string
  missingMaterialList: string
  returnMethod: number
  returnInfo: Returnee
  returnState: number
  actualReturnMethod: number
  returnTime: string
  actualReturnDetail: Parcel
}>

export type ReserveFund = Sparse<{
  feePurpose: string
  feePurposeName: string
  feeReason: string
  feeReasonName: string
  fee: number | string
}>

/** An original document of the lender's. */
export type Original = Sparse<{
  guNumber: string
  categoryOwnerName: string
  gpsPosition: string
  categoryName: string
}>

export type PolicyInfo = Sparse<{
  /** 1: a toll-tag order belongs to this one */
  isRelateEtc: number
  ifEtcRecord: number | boolean
  cluePersonName: string
  policyFileTypeName: string
  settleStatusTypeName: string
  specialType: string
  carsBelong: string
  carsBrand: string
  carType: string
  carsYear: string
  buyerCompany: string
  corporateName: string
  corporateMobile: string
  isBatchOrder: boolean
  registerDate: string
  scriptInfo: Original
  applyFee: number
  reserveFundInfo: Sparse<{ reserveFundList: ReserveFund[] }>
  policyIsOnRecord: boolean
  /** Of a toll tag: 0 fitted */
  installResult: number
  vhsEquipNo: string
}>

/** A document in stock, with how many of it an order takes. */
export type StockFile = { id: string } & Sparse<{
  gunumber: string
  stockNum: number
  lockedNum: number
  selectedNum: number
  extendData: Sparse<
    Record<
      | 'categoryName'
      | 'documentTypeName'
      | 'mortgageeName'
      | 'businessTypeName'
      | `extend${'Name' | 'Value'}${1 | 2 | 3}`,
      string
    >
  >
}>

export type WarehouseFile = Sparse<{
  goodsName: string
  number: number
  goodsCategory: string
  goodsProperty: string
  goodsTrueCode: string
  goodsArea: string
}>

/** An errand at the vehicle office, or the fitting of a toll tag. */
export type VehicleOrderInfo = Sparse<{
  orderInfo: OrderInfo
  carInfo: CarInfo
  serviceInfo: Sparse<{ serviceCode: string; serviceName: string; remark: string }>
  workOrderRecordInfo: ResultInfo
  fileReceiveReturnInfo: Documents
  payInfo: Sparse<{ payTypeName: string; price: number; feeRemark: string }>
  policyInfo: PolicyInfo
  /** One entry for each subject; `serviceResult` 1: done */
  recordInfo: Sparse<{ subjectName: string; serviceResult: number }>[]
  addressInfo: (Place & Sparse<{ addressTypeCode: string | number }>)[]
  resourceInfo: ResourceItem[]
  stockFiles: StockFile[]
  warehouseFiles: WarehouseFile[]
}>

/** What the quality check has found. Each state: 1 passed, 0 failed, any other not judged. */
export type StaffCheck = Sparse<{
  /** 1 and 2: the staff have been assessed */
  appraisalStatus: number
  distributePerson: string
  distributePersonCode: string
  recordPerson: string
  recordPersonCode: string
  servicePerson: string
  servicePersonCode: string
  cerRegistDate: string
  recordTime: string
  /** Days. */
  recordDuration: number
  /** Minutes. */
  responseDuration: number
  acceptLimitState: number
  recordLimitState: number
  receiptAuditState: number
  receiptRejectReason: string
  resultAuditState: number
  resultRejectReason: string
  returnAuditState: number
  returnRejectReason: string
  auditEditRemark: string
}>
