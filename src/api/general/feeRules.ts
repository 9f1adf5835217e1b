// The rules by which the fees of a general order are offered and computed.
import { $api } from '@/shell/http'
import type { FeeApplyInfo, FeeItem } from '../fees'
import type { ResourceItem } from '../resource'
import type { AllowedFileType } from '../rules'

export interface RuleItem extends FeeItem {
  feeTypeCode?: string | null
  /** Who is paid, unless the user names somebody else. */
  serviceCode?: string | null
  serviceName?: string | null
}

export interface Payee {
  /** Login name. */
  payeeCode: string
  payeeName: string
}

type Limit = number | string | null

interface FieldOption {
  label: string
  value: string
  name?: string
}

export interface Interval {
  startDate?: string | null
  endDate?: string | null
}

export interface FieldProperty {
  /** The answer; its form follows the field's `componentType`. */
  defaultValue?: string | number | string[] | Interval | ResourceItem[] | null
  tipInfo?: string | null
  optionsList?: FieldOption[] | null
  radioRemark?: string | null
  dateTypeInfo?: { dateType?: string | null; startTip?: string | null; endTip?: string | null } | null
  decimalPlaces?: Limit
  valueRange?: { minValue?: Limit; maxValue?: Limit } | null
  attachmentInfo?: {
    minValue?: Limit
    maxValue?: Limit
    formatInfo?: { responseType?: AllowedFileType[] | null } | null
    attachmentConfig?: { url?: string | null } | null
  } | null
}

/** A supplementary field as the rule describes it. */
export interface DescribedField {
  fieldName: string
  componentType: string
  ifRequired?: boolean | null
  ifUpdate?: boolean | null
  /** The field's settings as JSON text; posted back unchanged. */
  fieldPropertyJson?: string | null
  fieldProperty?: FieldProperty | null
}

export interface RuledApplication extends FeeApplyInfo, Payee {
  version: '2.0'
  workOrderId: string
  applyWorkStatus?: number | null
  /** Yuan; text when it was typed. */
  applyFee?: number | string | null
  ruleActionLogId?: string | null
  computeModeName?: string | null
  dynamicFormJson: string
  settleMethod: string | null
  operatingInfo?: object
}

interface RuleAnswer {
  /** 1: the amount may be typed. */
  feeValueFrom?: number | null
  computeModeName?: string | null
  ruleLogId?: string | null
}

interface ComputedFee extends RuleAnswer {
  feeCalculateResult?: number | null
  workStatus?: number | null
  actionLists?: DescribedField[] | null
}

interface StoredFee extends RuleAnswer {
  feeItemId?: string | null
  feeItemName?: string | null
  settleMethod?: string | null
  feeInfo?: {
    id: string
    applyFee?: number | null
    /** The amount that was granted. */
    feeValue?: number | null
    lastAuditPersonName?: string | null
    applyWorkStatus?: number | null
    payeeCode?: string | null
    payeeName?: string | null
    dynamicFormJson?: string | null
  } | null
}

const suit = 'TrvlOrderFeeRule'
const ruleType = 'ApplyGenFee002'

export const getRuleItems = async (workOrderId: string) =>
  (await $api.post<RuleItem[] | null>('FeeRule/GetFeeItemByFeeRule', {
    workOrderId,
    suitFunctionCode: suit,
    ruleTypeCode: ruleType,
  })) ?? []

export const getStoredFee = (workOrderId: string, feeItemId: string, feeId: string) =>
  $api.post<StoredFee | null>('FeeRule/GetFeeByFeeItemRule', { workOrderId, feeItemId, feeId })

/** Posts to the same path as `getStoredFee`, but spells the keys with capitals. */
export const computeFee = ({ workOrderId, feeItemId, payeeCode }: RuledApplication) =>
  $api.post<ComputedFee | null>('FeeRule/GetFeeByFeeItemRule', {
    WorkOrderId: workOrderId,
    SuitFunctionCode: suit,
    RuleTypeCode: ruleType,
    FeeItemId: feeItemId,
    LoginName: payeeCode || null,
  })

export const getFeesettlementMethod = async (serviceCode: string) =>
  (await $api.get<{ Value?: string | null } | null>('FeeRule/GetFeesettlementMethod', { serviceCode }))?.Value
