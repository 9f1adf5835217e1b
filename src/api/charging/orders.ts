import { $api } from '@/shell/http'
import type { CodeQuery } from '../codes'
import type { CustomerFields } from '../customers'
import type { DictionaryEntry } from '../dictionary'
import type { RegionFields } from '../districts'
import type { DynamicFormData } from '../forms'
import type { ResourceItem } from '../resource'
import type { Subject } from '../subjects'

type Text = string | null
/** A quantity that the servers write as a number or as its text. */
type Measure = number | string | null

/** Whom to meet, when and where. */
export interface Visit extends RegionFields {
  linkMan?: Text
  linkTel?: Text
  requiredTime?: Text
  installAddress?: Text
  remark?: Text
}

export interface OrderHead extends CustomerFields, Visit {
  id?: string
  appCode?: Text
  orderType?: Text
  workStatus?: number | null
  workflowCode?: Text
  /** The parent of the warehouse that the materials leave from. */
  warehouseId?: Text
  warehouseName?: Text
  createType?: number
  sourceType?: number
  addressfullName?: Text
}

export interface SurveyInfo {
  surveyMethod?: number | null
  /** Why the survey needs a visit of its own. */
  individualReason?: Text
  surveyName?: Text
  /** The surveyor's login name: read in this spelling, written as `surveyCode`. */
  surveycode?: Text
  surveyCode?: Text
  surveyTime?: Text
  /** Whether the installation goes on after the survey. */
  surveyResult?: boolean | null
  resultReason?: Text
  isInstalledSelf?: boolean | null
  expectInstalledTime?: Text
  /** One way, in km; 0 is a value. */
  distance?: Measure
  lastAuditRejectRemark?: Text
}

/** Who installs, or does the after-sale work. */
interface ServiceInfo {
  serviceId?: Text
  /** Login name. */
  serviceCode?: Text
  serviceName?: Text
  completeTime?: Text
}

export interface Accessory {
  accessoriesType?: Text
  accessoriesTypeCode?: Text
  deliveryMethod?: Text
  actualUsage?: Measure
  /** Not used, or the customer's own. */
  notUsed?: boolean | null
  unit?: Text
  /** "其他" when the brand is named in `brandRemark`. */
  brand?: Text
  brandRemark?: Text
  specifications?: Text
  // The form fills these three, and posts them with the row.
  picker?: boolean
  brandList?: AccessoryChoice[]
  resSpecList?: AccessoryChoice[]
}

/** A brand or a size. */
export interface AccessoryChoice extends Omit<DictionaryEntry, 'id'> {
  id?: Text | number
}

export interface BusinessFields {
  /** Who made the first contact: 1 the back office, 2 the service person. */
  role?: number | null
  chpCarVinNumber?: Text
  chpSurveyInfo?: { installType?: Text } | null
  /** "1": the owner has laid the wiring himself. */
  chpIsSelfWiring?: Text
  chpAccessories?: Accessory[] | null
  chpLogisticsNum?: Text
  /** The serial number of the faulty part. */
  chpMaterialSN?: Text
  chpActualSolutionCode?: Text
}

export interface GoodsExtra {
  // Of the pile
  chargerType?: Text
  pileWarrantyPeriod?: Measure
  chpNewMaterialSN?: Text
  chpShippingWarehouse?: Text
  chpShippingWarehouseId?: Text
  // Of the service
  power?: Measure
  powerCode?: Text
  firstPartySettleLength?: Measure
  firstPartySettleLengthCode?: Text
  packageLength?: Measure
  projectWarrantyPeriod?: Measure
  /** From whom to whom the add-on fee is paid, in the mall's words: "C端->B端->…". */
  settleRoad?: Text
  factoryBrand?: Text
  factoryBrandCode?: Text
  chpBrandInfoURL?: Text
}

export interface GoodsInfo {
  goodsType?: number | null
  seller?: number | null
  /** Only on a pile that we sell: 0 from a branch warehouse, 1 wholesale. */
  goodsSource?: number | null
  saleName?: Text
  brandName?: Text
  brandCode?: Text
  goodsPrice?: number | null
  goodsPriceId?: Text
  GoodsId?: Text
  GoodsName?: Text
  extraJsonModel?: GoodsExtra | null
}

/** A material that leaves a warehouse; the first one of an installation is the pile itself. */
export interface MaterialRow {
  type?: number
  materialId?: Text
  materialIds?: string[]
  materialName?: Text
  materialType?: Text
  materialTypeCode?: Text
  materialPrice?: number | null
  materialUnit?: Text
  materialNo?: Text
  /** 1: each piece has its code, and a row of its own. 0: counted. */
  isCodeSingle?: number | null
  amount?: Measure
  warehouseId?: Text
  warehouseName?: Text
  // The form fills these three, and posts them with the row.
  codeModel?: CodeQuery
  showCodePicker?: boolean
  showMaterial?: boolean
}

export interface GoodsEntry {
  goodsInfoModel?: GoodsInfo | null
  workGoodsDetailList?: MaterialRow[] | null
}

export interface FeeItem {
  feePurpose?: Text
  /** Yuan. */
  price?: Measure
  paySource?: number | null
  payItemStatus?: number | null
  offlinePayer?: Text
  payTime?: Text
  extraJsonModel?: { isExistsAdditionFee?: string | number | null; additionFeeDetail?: Text } | null
}

/** A charging-pile order. What belongs to a later step may still be missing. */
export interface ChargerOrder {
  workOrderInfo?: OrderHead | null
  chpWorkOrderInfo?: SurveyInfo | null
  workServiceInfo?: ServiceInfo | null
  /** The same fields twice: as JSON text and as a record. ("Bussiness" is the servers' spelling.) */
  workBussinessModel?: { bussinessJson?: Text; workBussinessJsonModel?: BusinessFields | null } | null
  goodsInfoModelList?: GoodsEntry[] | null
  workFeeInfo?: { payTypeName?: Text } | null
  workFeeItemList?: FeeItem[] | null
  additionalFeePayee?: Text
  serviceSubjectList?: Subject[] | null
  workSubjectSummary?: { subjectNameSummary?: Text } | null
  resourcesList?: ResourceItem[] | null
  remarkList?: { type?: number | null; remark?: Text }[] | null

  // What the screens add before they post it
  currentNodeCode?: Text
  addressfullName?: Text
  operationType?: number
  ifSubmit?: boolean
  qualityRemark?: Text
  rejection?: string[]
  ruleTypeCode?: Text
  workResourceInfo?: ResourceItem[]
  dynamicFormData?: DynamicFormData | Record<string, never>
  dynamicData?: BusinessFields
}

export { getChargerOrder } from './firstRequests'

/** A text that holds the ids of the customers whose repairs take materials from our warehouses. */
export async function getMaterialCustomers(): Promise<string> {
  const reply = await $api.get<{ data?: Text } | null>('ApolloCommon/GetApolloValue', {
    nameSpace: 'application',
    key: 'ChpAfterSaleMaterialCustomerId',
  })
  return reply?.data ?? ''
}
