import { $api } from '@/shell/http'
import { session } from '@/shell/session'
import type { CodeFindings } from './devices'
import type { WorkOrderInfo } from './orderRecord'

/** The fitter's remark as it was recorded, and the one that is to take its place. */
export interface Remarks {
  remark?: string | null
  newRemark?: string | null
}

/** A piece as it was recorded; the `new…` fields hold what is to be different. */
export interface CorrectedPiece extends CodeFindings {
  id?: string | null
  workGoodsId?: string | null
  groupCode?: number | string | null
  materialId?: string | null
  materialName?: string | null
  materialTypeCode?: string | null
  materialNo?: string | null
  oldMaterialNo?: string | null
  brandCode?: string | null
  brandName?: string | null
  /** Only on an overhaul. The part behind the dash, as in "JX010100-F01", tells what the plan does. */
  fixPlanCode?: string | null
  fixPlanFunCode?: string | null
  /** Begins with "WH" when the piece came from one of our warehouses. */
  warehouseId?: string | null
  locationId?: string | null
  locationName?: string | null
  newMaterialId?: string | null
  newMaterialName?: string | null
  newMaterialNo?: string | null
  newWarehouseId?: string | null
  newWarehouseName?: string | null
  newLocationId?: string | null
  newLocationName?: string | null
}

/** The pieces of an installation or an overhaul. */
export interface GoodsCodeInfo extends Remarks {
  orderType: string
  appCode?: string | null
  /** The warehouse that the order's devices left from. */
  warehouseId?: string | null
  detailList?: CorrectedPiece[] | null
}

const applicant = () => ({ applyCode: session.get('userName'), applyName: session.get('displayName') })
const controllerOf = (orderType: string) =>
  orderType === config.ORDERTYPECODE_INSTALL ? 'InstallOrder' : 'OverhaulOrder'

/** "Corrrect" is the servers' spelling. */
export const getGoodsCodeInfo = ({ id, orderType }: WorkOrderInfo) =>
  $api.get<GoodsCodeInfo | null>(`${controllerOf(orderType)}/GetDetailsByCorrrect`, { workOrderId: id })

export const saveMateCode = (record: GoodsCodeInfo) =>
  $api.post<unknown>(`${controllerOf(record.orderType)}/SaveMateCode`, { ...record, ...applicant() })

interface PartnerCode {
  id?: string | null
  materialName?: string | null
  materialNo?: string | null
  newMaterialNo?: string | null
}

/** One device that a partner has worked on. */
export interface PartnerEntry {
  materialName?: string | null
  workGoodsDetailOtherInfo?: {
    id?: string | null
    solutionCode?: string | null
    locationName?: string | null
    newLocationName?: string | null
  } | null
  workGoodsDetailExtra?: PartnerCode[] | null
}

export interface PartnerItem {
  workGoodsInfo?: { saleName?: string | null } | null
  workGoodsDetailOther?: PartnerEntry[] | null
}

interface PartnerDetail {
  workserviceinfo?: Remarks | null
  multipleGoodsModel?: PartnerItem[] | null
}

export const getPartnerDetail = (orderId: string) =>
  $api.get<PartnerDetail | null>('MultipleOrder/GetGoodsDetailExtra', { orderId })

export const savePartnerCorrection = (order: WorkOrderInfo, entries: PartnerEntry[], remarks: Remarks) =>
  $api.post<unknown>('MultipleOrder/NonselfOrderCorrect', {
    correctType: 3,
    workOrderId: order.id,
    workOrderType: order.orderType,
    ...applicant(),
    materialInfoList: entries.map(
      ({ materialName, workGoodsDetailOtherInfo: result, workGoodsDetailExtra }) => ({
        detailInfoOtherId: result?.id,
        materialName,
        locationName: result?.locationName,
        newLocationName: result?.newLocationName,
        nonselfCorrectDetailExtraList: (workGoodsDetailExtra ?? []).map((code) => ({
          ...code,
          detailExtraId: code.id,
        })),
      }),
    ),
    remark: remarks.remark,
    newRemark: remarks.newRemark,
  })

export const getServiceRemark = (id: string) =>
  $api.get<Remarks | null>('OrderCorrect/GetServiceInfo', { id })

export const saveServiceRemark = (record: Remarks) =>
  $api.post<unknown>('OrderCorrect/SaveServiceRemark', { ...record, ...applicant() })
