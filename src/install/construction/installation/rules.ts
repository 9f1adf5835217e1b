import type { CarInfo, GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { allFailures, atField, firstFailure, type Check, type Fault } from '@/shell/screen/checks'
import { isDevice, isSim } from '../../deviceGroups'
import { cutTestOwed, owesCutTest } from '../../devices/cutStatus'
import {
  cardsOf,
  clearCodes,
  hasBranchGoods,
  markUnknownLocations,
  needsLocations,
  type DeviceCard,
} from '../../devices/installation/cards'
import { codedRows, isOwnBrand, rowsOf } from '../../devices/materials'
import { unmetRule } from '../../photos/photoRules'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { fieldOf } from '../../rowField'
import { isInsured, isOnlyNamed, unknownModel } from '../car/carRows'
import { maySubmitAtOnce, type FeePolicy } from '../fee/policies'
import { onPhotos, photosMissing } from '../form/formTable'
import { linesOf } from '../rows'
import { warehouseAndCodes, type TeamPolicy } from '../team/policies'

export const feePolicy: FeePolicy = {
  payTypes: [1],
  amount: ['price', 'payAblePrice'],
  settlementLabel: '结算方式',
  payableUntil: 'paid',
  draft: { first: 'tried', again: 'tried' },
  online: { payTypes: [1], otherwise: maySubmitAtOnce },
  poll: 'withCard',
}

export const teamPolicy: TeamPolicy = {
  ...warehouseAndCodes({
    any: (order) => rowsOf(order).some(({ materialNo }) => materialNo),
    clear: (order) => clearCodes(rowsOf(order)),
  }),
  changed(order, { cleared, forced }) {
    const { workOrderInfo, workServiceInfo: service } = order
    if (clientTraits(workOrderInfo.customerId).storeAsPerson && service?.privoder === 1)
      service.serviceName = workOrderInfo.custStoreName
    if (cleared || forced || service?.privoder === 0) markUnknownLocations(order)
  },
}

function modelChecks(
  { carModelId, carModelName, carSeriesId, carSeriesName }: CarInfo,
  insured: boolean,
): Check[] {
  if (!insured)
    return [{ fails: () => !carSeriesId || !carSeriesName, text: '无保险时“车型”为必填，“车型”选至车系即可' }]
  return [
    { fails: () => !carModelId && !carModelName, text: '含保险时“车型”为必填，请选择车型信息' },
    { fails: () => carModelName === unknownModel, text: '含保险时需选择实际的车型' },
  ]
}

/** The first thing that is missing of warehouse, owner and car. */
export function headFault(order: OrderRecord, warehouseApplies: boolean) {
  const { warehouseId, custCoopType, customerId } = order.workOrderInfo
  const car = order.workCarInfo ?? {}
  const insured = isInsured(order)
  const asksPlate = clientTraits(customerId).plateColour
  return firstFailure([
    {
      fails: () => warehouseApplies && hasBranchGoods(order) && !warehouseId,
      text: '请选择出货仓库',
      field: 'warehouse',
    },
    ...atField('car', [
      {
        fails: () => insured && !(car.userName && car.userTel),
        text: '含保险时“车主”为必填，请填写车主信息',
      },
      {
        fails: () => linesOf(order).some(isOwnBrand) && !car.carType,
        text: `含${config.QNINFOS_BRANDNAME}设备时“车辆类型”为必填，请选择车辆类型信息`,
      },
      ...(custCoopType === 1 && !isOnlyNamed(car) ? modelChecks(car, insured) : []),
      { fails: () => asksPlate && !car.plateNumber, text: '请填写车牌号' },
      { fails: () => asksPlate && !car.plateColor, text: '请选择车牌颜色' },
    ]),
  ])
}

/** Missing photos of the order, else the last fault in the goods. */
export async function workFault(order: OrderRecord, rules: PhotoRules): Promise<Fault | undefined> {
  function rowChecks(line: GoodsLine, row: GoodsRow): Check[] {
    const own = isOwnBrand(line)
    const device = isDevice(row)
    const code = fieldOf(row, 'code')
    return [
      { fails: () => own && !row.materialNo, text: `请填写${row.materialName ?? ''}的编码`, field: code },
      { fails: () => own && owesCutTest(row), text: cutTestOwed, field: fieldOf(row, 'test') },
      {
        fails: () => own && isSim(row) && !(row.actualMaterialId && row.actualMaterialName),
        text: '物联网卡信息不完整，请重新填写',
        field: code,
      },
      { fails: () => device && !row.materialNo, text: '请填写设备号', field: code },
      {
        fails: () => device && !row.locationName && needsLocations(order),
        text: '请选择安装位置',
        field: fieldOf(row, 'place'),
      },
      {
        fails: () => device && unmetRule(rules.device, row.workResourceInfo),
        text: '设备附件信息不完整',
        field: fieldOf(row, 'photos'),
      },
    ]
  }

  /** Only the first fault of each row counts. A piece without a device has no fields, so it is not checked. */
  function cardChecks({ goods, rows, groups }: DeviceCard): Check[] {
    if (!goods.brandId) return [{ fails: () => true, text: '请选择品牌', field: fieldOf(goods, 'brand') }]
    const shown = groups.flatMap(({ device, mates }) => [device, ...mates])
    return codedRows(rows)
      .filter((row) => shown.includes(row))
      .flatMap((row) => rowChecks(goods, row).find(({ fails }) => fails()) ?? [])
  }

  if (unmetRule(rules.order, order.workResourceInfo))
    return order.workResourceInfo?.length ? photosMissing : onPhotos('请上传附件')
  return allFailures(cardsOf(order).flatMap(cardChecks))
}
