import type { ResourceItem } from '@/api/resource'
import { actualPlaceCode, type MortgageInfo, type VehicleOrderInfo } from '@/api/vehicle/orders'
import { parseJson } from '@/shell/util/parseJson'

/** An order on top of another one: it has no appointment and no documents of its own. */
export const isExtraOrder = ({ orderInfo }: VehicleOrderInfo) => Number(orderInfo?.isExtraOrder) === 1

/** The errand puts a funder on file at a vehicle office. No car belongs to it. */
export const isFiling = ({ orderInfo }: VehicleOrderInfo) => orderInfo?.serviceSubject === '备案'

/** The lender's application, which is stored as JSON text; one that can't be read counts as none. */
export const mortgageOf = ({ orderInfo }: VehicleOrderInfo) =>
  parseJson<MortgageInfo | null>(orderInfo?.mortgageInfoJson, null) ?? {}

/** Where the errand was really done. */
export const actualPlace = ({ addressInfo }: VehicleOrderInfo) =>
  addressInfo?.find(({ addressTypeCode }) => String(addressTypeCode) === actualPlaceCode)

export const ofStage = (files: ResourceItem[] | null | undefined, stage: number) =>
  files?.filter(({ sourceType }) => sourceType === stage) ?? []

/** The receipts of documents that were handed in, oldest first. */
export const receiptsOf = ({ fileReceiveReturnInfo }: VehicleOrderInfo) =>
  (fileReceiveReturnInfo?.receiveLog ?? [])
    .filter(({ isSubmit }) => isSubmit === 1)
    .sort((one, other) => (one.receiveTime ?? '').localeCompare(other.receiveTime ?? ''))

/** The warning before somebody takes a commercial vehicle with trailers. `vins`: their frame numbers, if known. */
export function trailerWarning(vins: string[] = []) {
  const trailers = vins.length ? `（车架号${vins.join('、')})` : ''
  return `本车为商用车带挂，接单/派单后请查询与本单申请编号相同的关联工单${trailers}，同一人接单办理，避免漏单或重复联系客户！`
}
