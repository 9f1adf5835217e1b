import type { RegionFields } from '../districts'
import type { ResourceItem } from '../resource'
import type { CodeFindings, DeviceWork } from './devices'
import type { OverhaulWork, PaidGoods } from './overhaul'

/**
 * An order of the install family. Screens edit the record in place and post it back whole, so that unknown fields
 * survive. Only the fields that every order has are required here.
 */
export interface OrderRecord {
  workOrderInfo: WorkOrderInfo
  workServiceInfo?: ServiceInfo | null
  workCarInfo?: CarInfo | null
  /** The car that the device moves to. */
  workNewCarInfo?: CarInfo | null
  workGoodsInfo?: GoodsEntry[] | null
  workResourceInfo?: ResourceItem[] | null
  workFeeInfo?: FeeInfo | null
  workFeeItem?: { paySource?: number | null }[] | null
  workTagInfo?: { valueCode?: string | number | null } | null
  workSaleInfo?: { reason?: string | null } | null
  workOrderTagInfo?: OrderTag[] | null
  custColumnInfo?: CustomerColumn[] | null
  remarkInfoList?: { type?: number | null; remark?: string | null }[] | null
  /** Some of the devices to be removed are another party's. */
  friendlyDevices?: unknown
  /** 1: the order was entered after the work had been done. */
  postFillWorkOrder?: number | null
  /** 2: the arrival on site has been signed. */
  signType?: number | null
  auditType?: number | null
  operatingInfo?: OperatingInfo | null
  /** What an inspection has found on a used car. */
  checkOrderResultList?: CheckResult[] | null
  /** Set by the first submit of an install order, and kept from then on. */
  IsQnOrDsc?: 1
  /** In a save's request: also hand the result in. */
  ifSubmit?: boolean
  /** In a save's request: overwrite what somebody else has changed. */
  skipCheck?: boolean
  /** In a save's reply: somebody else has changed the record since it was loaded. */
  edited?: boolean
}

export interface WorkOrderInfo extends RegionFields {
  id: string
  orderType: string
  appCode?: string | null
  workStatus?: number | null
  /** Other than 0: the order is closed. */
  deleted?: number | null
  /** Other than 0: pushed by the client. */
  sourceType?: number | null
  customerId?: string | null
  customerName?: string | null
  custStoreId?: string | null
  custStoreName?: string | null
  custStoreCode?: string | null
  /** The store as the client named it. */
  preCustStoreName?: string | null
  custSettleId?: string | null
  custSettleName?: string | null
  isCustomer?: number | null
  custCoopType?: number | null
  hardwareSupplier?: number | null
  /** Local time without a zone. */
  installTime?: string | null
  installAddress?: string | null
  remark?: string | null
  warehouseId?: string | null
  warehouseName?: string | null
  /** True hides the install form's field for the warehouse. */
  hideWare?: boolean
  linkMan?: string | null
  linkTel?: string | null
  secondLinkMan?: string | null
  secondLinkTel?: string | null
  isUrgent?: number | null
  createdAt?: string | null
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
  serviceId?: string | null
  serviceName?: string | null
  /** The login name of the person who does the work. */
  serviceCode?: string | null
  /** The `serviceCode` with which the record was loaded. */
  preSrviceCode?: string | null
  /** 1: the service concerns a car. */
  carServiceRelation?: number | null
  remark?: string | null
}

export interface CarInfo {
  userName?: string | null
  userTel?: string | null
  /** The VIN that the order names. */
  vinNumber?: string | null
  /** The VIN that was found on the car. */
  actualVinNumber?: string | null
  /** When this is set, the VIN on the car is not compared with the order's. */
  verifyVinNumber?: string | null
  plateNumber?: string | null
  plateColor?: string | null
  engineNumber?: string | null
  color?: string | null
  /** 1 new, 2 used. */
  carType?: number | null
  carFullName?: string | null
  carBrandId?: string | null
  carBrandName?: string | null
  carSeriesId?: string | null
  carSeriesName?: string | null
  carModelId?: string | null
  carModelName?: string | null
}

export interface FeeInfo {
  payType?: number | null
  payTypeName?: string | null
  payStatus?: number | null
  price?: number | null
  payAblePrice?: number | null
}

interface OrderTag {
  typeCode?: string | null
  typeName?: string | null
  jsonValue?: string | null
}

/** What a client wants to be kept with its orders. */
export interface CustomerColumn {
  typeName?: string | null
  typeCode?: string | null
  value?: string | null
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
  workGoodsInfo?: GoodsLine | null
  /** Only on insurance goods: the goods that they insure. */
  workInsurInfo?: { hardWareGoodsId?: string | null } | null
  workGoodsDetail?: GoodsRow[] | null
  workGoodsDetailOther?: PartnerRow[] | null
  /** What the customer buys for the overhaul of its devices. */
  fixGoodsInfos?: PaidGoods[] | null
}

export interface GoodsLine {
  id?: string | null
  workOrderId?: string | null
  goodsId?: string | null
  goodsName?: string | null
  saleName?: string | null
  coopProductId?: string | null
  coopProductName?: string | null
  brandId?: string | null
  brandCode?: string | null
  brandName?: string | null
  /** The brand as the servers have stored it. */
  firstBrandName?: string | null
  /** 0 from a branch warehouse, 1 wholesale. */
  goodsSource?: number | null
  goodsType?: number | null
  goodsAmount?: number | null
  goodsPriceId?: string | null
  goodsPrice?: number | null
  /** 1: the client has applied to return the goods. */
  orderTypeHis?: number | null
  /** The order of the mall with which the goods came. */
  mallOrderIdHis?: string | null
}

/** One piece of a goods: a device, its SIM card, an accessory. Pieces with the same `groupCode` belong together. */
export interface GoodsRow extends DeviceWork, OverhaulWork {
  id?: string | null
  workGoodsId?: string | null
  groupCode?: number | string | null
  materialId?: string | null
  materialTypeCode?: string | null
  materialName?: string | null
  materialType?: unknown
  materialPrice?: unknown
  materialUnit?: unknown
  /** The piece that was really taken: its material, its code and the warehouse that it came from. */
  actualMaterialId?: string | null
  actualMaterialName?: string | null
  materialNo?: string | null
  warehouseId?: string | null
  warehouseName?: string | null
  /** 1: each piece has a code of its own. */
  isCodeSingle?: number | null
  locationId?: string | null
  locationName?: string | null
  reason?: string | null
  reasonId?: string | null
  reasonCode?: string | null
  /** 1: the device was changed while it was moved. */
  isChange?: number | null
  /** 1 removed, 0 failed. */
  tearResult?: number | null
  workResourceInfo?: ResourceItem[] | null
  fixDetailInfo?: FixDetail | null
  workFixGoodsDetail?: NewPiece | null
  /** The piece's reference files, which removal and overhaul take out of `workResourceInfo`. */
  attachmentReferrence?: ResourceItem[] | null
  /** Sent as false with every removal: the servers are used to getting it. */
  showFailReason?: boolean | null
  /** Changes its value each time a change of team clears the row's code during an inspection. */
  clearFlag?: boolean | null
}

/** The piece that takes an old one's place. */
export interface NewPiece extends CodeFindings {
  brandCode?: string | null
  newMaterialId?: string | null
  newMaterialName?: string | null
  newMaterialNo?: string | null
  /** A copy of `newMaterialNo`. */
  materialNoTemp?: string | null
  newMaterialTypeCode?: string | null
  newActualMaterialId?: string | null
  newActualMaterialName?: string | null
  newWarehouseId?: string | null
  newWarehouseName?: string | null
  newLocationId?: string | null
  newLocationName?: string | null
}

/** How a piece was overhauled. */
export interface FixDetail extends NewPiece {
  fixPlanId?: string | null
  fixPlanCode?: string | null
  fixPlanName?: string | null
  /** The part of `fixPlanCode` behind the dash: what the plan does. */
  fixPlanFunCode?: string | null
  fixDescParentCode?: string | null
  fixDescId?: string | null
  fixDescCode?: string | null
  fixDescName?: string | null
  /** 1: device or card lost. */
  isLoss?: number | null
  /** The `id` of the paid goods that the new piece belongs to. */
  workFixGoodsId?: string | null
  brandId?: string | null
  brandName?: string | null
}

/** A result row of the orders that partners work on. */
export interface PartnerRow {
  id?: string | null
  groupCode?: number | string | null
  materialTypeCode?: string | null
  materialName?: string | null
  actualMaterialName?: string | null
  workGoodsDetailExtra?: { materialName?: string | null; materialNo?: string | null }[] | null
  workGoodsDetailOtherInfo?: PartnerResult | null
}

export interface PartnerResult {
  locationName?: string | null
  faultDiagnosis?: string | null
  solutionCode?: string | null
  solutionName?: string | null
  tearResult?: number | null
  failureReason?: string | null
}

export interface CheckResult {
  id?: number | string | null
  workOrderId?: string | null
  checkTypeCode?: string | null
  checkTypeDesc?: string | null
  resultResouceInfo?: ResourceItem[] | null
  /** JSON text in requests and replies, a record while it is edited. */
  checkDetailJson?: string | CheckDetail | null
}

export interface CheckDetail {
  id?: number | string | null
  workOrderId?: string | null
  orderType?: string | null
  checkTypeCode?: string | null
  checkTypeDesc?: string | null
  /** "1" sound, "2" faulty, "3" not inspected. */
  exceptionCode?: string | null
  exceptionDesc?: string | null
  parts?: (number | string)[] | null
  partsString?: string | null
  remark?: string | null
}
