import type { Accessory, BusinessFields, ChargerOrder, FeeItem } from '@/api/charging/orders'
import type { RegionFields } from '@/api/districts'
import { parseJson } from '@/shell/util/parseJson'
import { AccessoryType, Delivery, GoodsType, InstallType, Status } from './codes'

const goodsEntry = (type: number) => (order: ChargerOrder) =>
  order.goodsInfoModelList?.find(({ goodsInfoModel }) => goodsInfoModel?.goodsType === type)

export const pileEntry = goodsEntry(GoodsType.pile)
export const serviceEntry = goodsEntry(GoodsType.service)

export const addOnItem = ({ workFeeItemList }: ChargerOrder) =>
  workFeeItemList?.find(({ feePurpose }) => feePurpose === '增项费用')

/** Older orders keep the answer as a number. */
export const hasAddOn = (item?: FeeItem) => String(item?.extraJsonModel?.isExistsAdditionFee) === '1'

/** Why the add-on fee is settled in another way than agreed. */
export const settlementRemark = ({ remarkList }: ChargerOrder) => remarkList?.find(({ type }) => type === 13)

export const subjectHeld = ({ serviceSubjectList }: ChargerOrder, code: string) =>
  !!serviceSubjectList?.some(({ subjectCode }) => subjectCode === code)

/** What is posted as `addressfullName`. */
export const addressCodes = ({ proCode, cityCode, areaCode }: RegionFields) =>
  [proCode ?? '', ...[cityCode, areaCode].filter(Boolean)].join(',')

/** The business fields from the order's JSON text; undefined when that can't be read. */
export const businessJson = ({ workBussinessModel }: ChargerOrder) =>
  parseJson<BusinessFields | null>(workBussinessModel?.bussinessJson, null) ?? undefined

/** The business fields as a record; none in an order that lacks them. */
export const businessOf = (order: ChargerOrder) => order.workBussinessModel?.workBussinessJsonModel

/** The business fields for a form that edits them: an order that lacks them gets an empty record. */
export const businessFields = (order: ChargerOrder) =>
  ((order.workBussinessModel ??= {}).workBussinessJsonModel ??= {})

/** For a quantity, where 0 is a value. */
export const isBlank = (value: unknown) => (value ?? '') === ''

const withoutPost: unknown[] = [InstallType.ownPost, InstallType.wall]
const recordedDeliveries: unknown[] = Object.values(Delivery)

/** Only these accessories have a usage, a brand and a size. */
export const isRecordedAccessory = (row: Accessory, installType?: string | null) =>
  row.accessoriesType !== AccessoryType.pile &&
  !(row.accessoriesType === AccessoryType.post && withoutPost.includes(installType)) &&
  recordedDeliveries.includes(row.deliveryMethod)

/** `listed` is the text of `getMaterialCustomers`; an id counts wherever it occurs in it. */
export const isMaterialCustomer = (listed: string, customerId?: string | null) =>
  !!customerId && listed.includes(customerId)

export type ResultKind = 'survey' | 'installation' | 'afterSale'
export type ResultAction = 'save' | 'submit' | 'pass' | 'fail'

const sendsOne: Record<ResultKind, (status?: number | null) => boolean> = {
  survey: (status) => status !== Status.fixedSurvey,
  installation: (status) => status === Status.installation,
  afterSale: (status) => status === Status.afterSale,
}

/** The `operationType` of a posted result: 2 passes it, 3 fails it; for a save or submit the status decides. */
export function operationType(kind: ResultKind, status: number | null | undefined, action: ResultAction) {
  if (action === 'pass') return 2
  if (action === 'fail') return 3
  return sendsOne[kind](status) ? 1 : 0
}
