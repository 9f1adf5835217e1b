import type { GoodsEntry, GoodsLine, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import { allFailures, atField, type Check, type Fault } from '@/shell/screen/checks'
import { isDevice } from '../../deviceGroups'
import { rowsOf } from '../../devices/materials'
import { unmetRule } from '../../photos/photoRules'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { fieldOf } from '../../rowField'
import type { FeePolicy } from '../fee/policies'
import { photosMissing } from '../form/formTable'
import { keepWorkPhotos, linesOf, setReferencesApart } from '../rows'

export const feePolicy: FeePolicy = {
  payTypes: [3],
  amount: ['price'],
  settlementLabel: '服务费结算方式',
  ownTeamOnly: true,
  payableUntil: 'charged',
  stampsEveryStatus: true,
  draft: { first: 'none', again: 'none' },
  poll: 'anyPayType',
}

/** The code of the reason that is given in the user's own words. */
export const otherReason = 'DFR01'

/** Goods types that are devices. */
const deviceGoods = [0, 17]

/** This form recognises our brand by its name, not by its code. */
export const isOurs = ({ brandName }: GoodsLine) => brandName === config.QNINFOS_BRANDNAME

/** Whether the goods has a card. Devices in `workGoodsDetailOther` only need the brand there, and aren't listed. */
export const hasCard = ({ workGoodsDetail: rows, workGoodsDetailOther: others }: GoodsEntry) =>
  !!(rows?.some(isDevice) || others?.some(isDevice))

/** Sets each piece's reference files apart from the photos of its removal. */
export function openOrder(order: OrderRecord): void {
  keepWorkPhotos(order)
  for (const row of rowsOf(order)) {
    if (row.groupCode === -1) row.groupCode = 0
    row.showFailReason = false
    setReferencesApart(row)
  }
}

/** The goods that the client gives back. Who has paid off his loan keeps them. */
export const returnedGoods = (order: OrderRecord) =>
  order.workSaleInfo?.reason === '贷款结清'
    ? []
    : linesOf(order).filter(({ orderTypeHis }) => orderTypeHis === 1)

export const namesToBringBack = (order: OrderRecord) =>
  returnedGoods(order)
    .filter(({ goodsType }) => goodsType === 0)
    .map(({ goodsName }) => goodsName)

/** The numbers under which the fleet service may know our devices. */
export const fleetNumbers = (order: OrderRecord) =>
  rowsOf(order, isOurs)
    .filter((row) => row.isCodeSingle === 1 || isDevice(row))
    .map(({ materialNo }) => materialNo)

function deviceChecks(row: GoodsRow, rules: PhotoRules): Check[] {
  const hasReason = row.reasonCode === otherReason ? row.reason : row.reasonCode
  return [
    ...atField(fieldOf(row, 'result'), [
      { fails: () => row.tearResult == null, text: '请选择拆除结果' },
      { fails: () => row.tearResult === 0 && !hasReason, text: '请选择或填写失败原因' },
    ]),
    {
      fails: () => unmetRule(rules.device, row.workResourceInfo),
      text: '设备附件信息不完整',
      field: fieldOf(row, 'photos'),
    },
  ]
}

function goodsChecks(goods: GoodsEntry, rules: PhotoRules): Check[] {
  const { workGoodsInfo: line, workGoodsDetail: rows } = goods
  if (!line || !deviceGoods.includes(line.goodsType ?? -1) || !hasCard(goods)) return []
  return [
    { fails: () => !line.brandId, text: '请选择品牌', field: fieldOf(line, 'brand') },
    ...(rows ?? []).filter(isDevice).flatMap((row) => deviceChecks(row, rules)),
  ]
}

function removalTeamChecks({ workServiceInfo }: OrderRecord): Check[] {
  const { privoder, serviceType, serviceCode, serviceName } = workServiceInfo ?? {}
  return atField('team', [
    { fails: () => privoder === 0 && serviceType == null, text: '请选择是否集中' },
    { fails: () => privoder == null, text: '请选择施工团队' },
    { fails: () => privoder === 0 && !serviceCode, text: '请输入账号' },
    { fails: () => !serviceName, text: '请输入姓名' },
  ])
}

/** What keeps the result from being submitted: missing photos of the order, else the last of all other faults. */
export async function findFault(order: OrderRecord, rules: PhotoRules): Promise<Fault | undefined> {
  if (unmetRule(rules.order, order.workResourceInfo)) return photosMissing
  return allFailures([
    ...(order.workGoodsInfo ?? []).flatMap((goods) => goodsChecks(goods, rules)),
    ...removalTeamChecks(order),
  ])
}
