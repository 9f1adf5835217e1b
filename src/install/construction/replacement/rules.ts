import type { GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { allFailures, type Check } from '@/shell/screen/checks'
import { deviceGroups } from '../../deviceGroups'
import { cutTestOwed, owesCutTest } from '../../devices/cutStatus'
import { codedRows, rowsOf } from '../../devices/materials'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { fieldOf } from '../../rowField'
import { maySubmitAtOnce, type FeePolicy } from '../fee/policies'
import { warehouseAndCodes, type TeamPolicy } from '../team/policies'
import { clearDetailInfo, isMarked, newNumberOf } from './pieces'

export const feePolicy: FeePolicy = {
  payTypes: [3],
  amount: ['price', 'payAblePrice'],
  settlementLabel: '服务费结算方式',
  ownTeamOnly: true,
  payableUntil: 'paid',
  draft: { first: 'tried', again: 'tried' },
  online: { payTypes: [3], otherwise: maySubmitAtOnce },
  poll: 'withCard',
  pollEndsWithLink: true,
}

const hasWorkPhotos = ({ workResourceInfo }: OrderRecord | GoodsRow) =>
  !!workResourceInfo?.some(({ sourceType }) => !sourceType)

const forcedTeam = warehouseAndCodes({
  any: (order) => rowsOf(order).some(({ materialNo }) => materialNo),
  clear: clearDetailInfo,
})

/** A user who chooses another team is asked only about his own entries, not about reference files or fitted numbers. */
export const teamPolicy: TeamPolicy = {
  ...forcedTeam,
  loses: (order, change) =>
    change.forced
      ? forcedTeam.loses(order, change)
      : !!(order.workServiceInfo?.serviceName || order.workOrderInfo.warehouseId) ||
        rowsOf(order).some(newNumberOf) ||
        (!change.samePhotos && [order, ...rowsOf(order)].some(hasWorkPhotos)),
}

/** Only the first device of each group has fields for its place and its photos. Any other is one of its mates. */
const leadingDevices = ({ workGoodsInfo }: OrderRecord) =>
  (workGoodsInfo ?? [])
    .flatMap(({ workGoodsDetail }) => deviceGroups(codedRows(workGoodsDetail)))
    .map(({ device }) => device)

function pieceChecks(row: GoodsRow, leads: boolean, rules: PhotoRules): Check[] {
  const { newLocationId, newLocationName } = row.workFixGoodsDetail ?? {}
  return [
    {
      fails: () => newNumberOf(row) === row.materialNo,
      text: '新设备号不能与原设备相同',
      field: fieldOf(row, 'code'),
    },
    { fails: () => leads && owesCutTest(row), text: cutTestOwed, field: fieldOf(row, 'test') },
    {
      fails: () => leads && !newLocationId && !newLocationName,
      text: '请选择安装位置',
      field: fieldOf(row, 'place'),
    },
    {
      fails: () => leads && rules.device.length && row.workResourceInfo?.length === 0,
      text: `设备${row.materialName ?? ''}未上传硬件图片`,
      field: fieldOf(row, 'photos'),
    },
  ]
}

/** The last fault that keeps the result from being submitted. The order's own photos are not checked. */
export function findFault(order: OrderRecord, isChange: boolean, rules: PhotoRules) {
  const { privoder, areaType, serviceCode, serviceName } = order.workServiceInfo ?? {}
  const rows = rowsOf(order)
  const leading = leadingDevices(order)
  const begun = rows.find((row) => row.reasonCode && !newNumberOf(row))
  return allFailures([
    {
      fails: () => clientTraits(order.workOrderInfo.customerId).areaType && !areaType,
      text: '请选择施工区域',
      field: 'team',
    },
    { fails: () => privoder === 0 && !serviceCode, text: '请输入账号', field: 'team' },
    { fails: () => privoder === 0 && !serviceName, text: '请输入工程师姓名', field: 'team' },
    ...rows.filter(isMarked).flatMap((row) => pieceChecks(row, leading.includes(row), rules)),
    {
      fails: () => isChange && !rows.some((row) => row.reasonId && newNumberOf(row)),
      text: '您还未更换过设备',
      field: begun ? fieldOf(begun, 'code') : 'isChange',
    },
  ])
}
