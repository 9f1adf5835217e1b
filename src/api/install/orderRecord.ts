import type { ResourceItem } from '../resource'
import type { DeviceWork } from './devices'

/**
 * An order of the install family, as its readers return it and its writers take it back whole: edited in place,
 * unknown fields survive. Only what an order can't be without is promised.
 */
export interface OrderRecord {
  workOrderInfo: WorkOrderInfo
  workServiceInfo?: ServiceInfo
  workCarInfo?: CarInfo
  /** The car that the device moves to. */
  workNewCarInfo?: CarInfo
  workGoodsInfo?: GoodsEntry[]
  workResourceInfo?: ResourceItem[]
  workFeeInfo?: FeeInfo
  workFeeItem?: { paySource?: number }[]
  workTagInfo?: { valueCode?: string | number }
  workSaleInfo?: { reason?: string }
  workOrderTagInfo?: OrderTag[]
  custColumnInfo?: CustomerColumn[]
  remarkInfoList?: { type?: number; remark?: string }[]
  /** 1: the order was entered after the work had been done. */
  postFillWorkOrder?: number
  /** 2: the arrival on site has been signed. */
  signType?: number
  auditType?: number
  operatingInfo?: OperatingInfo
  /** What was found on a used car. */
  checkOrderResultList?: CheckResult[]
  /** Asked of a save: hand the result in, too. */
  ifSubmit?: boolean
  /** Asked of a save: overwrite what was changed elsewhere. */
  skipCheck?: boolean
  /** Answered by a save: the record was changed elsewhere since it was loaded. */
  edited?: boolean
}

export interface WorkOrderInfo {
  id: string
  orderType: string
  appCode?: string
  workStatus?: number
  /** 0: not closed. */
  deleted?: number
  /** Other than 0: pushed by the client. */
  sourceType?: number
  customerId?: string
  customerName?: string
  custStoreId?: string
  custStoreName?: string
  custStoreCode?: string
  /** The store as the client named it. */
  preCustStoreName?: string
  custSettleId?: string
  custSettleName?: string
  isCustomer?: number
  custCoopType?: number
  hardwareSupplier?: number
  /** Local time without a zone. */
  installTime?: string
  proCode?: string
  proName?: string
  cityCode?: string
  cityName?: string
  areaCode?: string
  areaName?: string
  installAddress?: string
  remark?: string
  warehouseId?: string | null
  warehouseName?: string | null
  hideWare?: boolean
  linkMan?: string
  linkTel?: string
  secondLinkMan?: string
  secondLinkTel?: string
  isUrgent?: number
  createdAt?: string
}

export interface ServiceInfo {
  /** The construction team: 0 our own, 1 the client's. */
  privoder?: number | null
  /** 6: many cars at one place, 4: one by one. */
  serviceType?: number | null
  ifCentralized?: number | null
  ifDoortoDoor?: number | null
  areaType?: number | null
  isSelfService?: number | null
  serviceId?: string
  serviceName?: string | null
  /** The account of who does the work. */
  serviceCode?: string | null
  preSrviceCode?: string | null
  /** 1: the service concerns a car. */
  carServiceRelation?: number
  remark?: string
}

export interface CarInfo {
  userName?: string
  userTel?: string
  /** The VIN that the order names, the one found on the car, and the one that needs no comparison. */
  vinNumber?: string
  actualVinNumber?: string
  verifyVinNumber?: string
  plateNumber?: string
  plateColor?: string
  engineNumber?: string
  color?: string
  /** 1 new, 2 used. */
  carType?: number
  carFullName?: string
  carBrandId?: string
  carBrandName?: string
  carSeriesId?: string
  carSeriesName?: string
  carModelId?: string
  carModelName?: string
}

export interface FeeInfo {
  payType?: number
  payTypeName?: string
  payStatus?: number
  price?: number
  payAblePrice?: number
}

export interface OrderTag {
  typeCode?: string
  typeName?: string
  jsonValue?: string
}

/** What a client wants to be kept with its orders. */
export interface CustomerColumn {
  typeName?: string
  typeCode?: string
  value?: string
}

export interface OperatingInfo {
  WorkOrderId?: string | null
  AppCode?: string | null
  OperId?: string | null
  OperCode?: string | null
  OperName?: string | null
}

/** One goods of an order with its pieces. */
export interface GoodsEntry {
  workGoodsInfo?: GoodsLine
  /** Only on insurance goods: the goods that they insure. */
  workInsurInfo?: { hardWareGoodsId?: string }
  workGoodsDetail?: GoodsRow[]
  workGoodsDetailOther?: PartnerRow[]
}

export interface GoodsLine {
  id?: string
  workOrderId?: string
  goodsId?: string
  goodsName?: string
  saleName?: string
  coopProductId?: string
  coopProductName?: string
  brandId?: string
  brandCode?: string
  brandName?: string
  /** The brand as the servers have stored it. */
  firstBrandName?: string
  /** 0 from a branch warehouse, 1 wholesale. */
  goodsSource?: number | null
  goodsType?: number
  goodsAmount?: number
  goodsPriceId?: string
  goodsPrice?: number
}

/** One piece of a goods: a device, its SIM card, an accessory. Pieces of one group belong together. */
export interface GoodsRow extends DeviceWork {
  id?: string
  workGoodsId?: string
  groupCode?: number | string
  materialId?: string
  materialTypeCode?: string
  materialName?: string
  /** The piece that was really taken, and from where. */
  actualMaterialId?: string | null
  actualMaterialName?: string | null
  materialNo?: string | null
  warehouseId?: string | null
  warehouseName?: string | null
  /** 1: each piece has a code of its own. */
  isCodeSingle?: number
  locationId?: string
  locationName?: string
  reason?: string
  reasonId?: string
  reasonCode?: string
  /** 1: the device was changed while it was moved. */
  isChange?: number
  /** 1 removed, 0 failed. */
  tearResult?: number | null
  workResourceInfo?: ResourceItem[]
  workFixPartsRelation?: { workFixPartsId?: string; name?: string }[]
  fixDetailInfo?: FixDetail
  workFixGoodsDetail?: NewPiece
}

/** The piece that takes an old one's place. */
export interface NewPiece {
  newMaterialName?: string
  newMaterialNo?: string
  newMaterialTypeCode?: string
  newLocationId?: string
  newLocationName?: string
}

/** How a piece was overhauled. */
export interface FixDetail extends NewPiece {
  fixPlanId?: string
  fixPlanCode?: string
  fixPlanName?: string
  fixDescId?: string
  fixDescCode?: string
  fixDescName?: string
  /** 1: device or card lost. */
  isLoss?: number
  brandId?: string
  brandCode?: string
  brandName?: string
}

/** A result row of the orders that partners work on. */
export interface PartnerRow {
  id?: string
  groupCode?: number | string
  materialTypeCode?: string
  materialName?: string
  actualMaterialName?: string
  workGoodsDetailExtra?: { materialName?: string; materialNo?: string }[]
  workGoodsDetailOtherInfo?: PartnerResult
}

export interface PartnerResult {
  locationName?: string
  faultDiagnosis?: string
  solutionCode?: string
  solutionName?: string
  tearResult?: number | null
  failureReason?: string
}

export interface CheckResult {
  id?: number | string
  workOrderId?: string
  checkTypeCode?: string
  checkTypeDesc?: string
  resultResouceInfo?: ResourceItem[]
  /** JSON text on its way, a record while it is edited. */
  checkDetailJson?: string | CheckDetail
}

export interface CheckDetail {
  id?: number | string
  workOrderId?: string
  orderType?: string
  checkTypeCode?: string
  checkTypeDesc?: string
  /** "1" sound, "2" not, "3" not inspected. */
  exceptionCode?: string
  exceptionDesc?: string
  parts?: (number | string)[]
  partsString?: string
  remark?: string
}
