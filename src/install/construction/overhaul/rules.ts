import type { OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { atField, firstFailure, type Check, type Fault } from '@/shell/screen/checks'
import { cutTestOwed, owesCutTest } from '../../devices/cutStatus'
import { isOwnBrand, rowsOf } from '../../devices/materials'
import { unmetRule } from '../../photos/photoRules'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { fieldOf } from '../../rowField'
import type { FeePolicy } from '../fee/policies'
import { photosMissing } from '../form/formTable'
import { warehouseAndCodes } from '../team/policies'
import {
  clearNewPieces,
  isEscrowSwap,
  matesAsked,
  newNumberOf,
  offersCutTest,
  type Group,
  type Row,
} from './groups'
import { functionOf, Plan, replaces } from './plans'

export const feePolicy: FeePolicy = {
  payTypes: [1, 3],
  amount: ['payAblePrice', 'price'],
  settlementLabel: '结算方式',
  payableUntil: 'paid',
  // The request that works out the fee also stores the order, so no draft goes before it.
  draft: { first: 'none', again: 'needed' },
  online: { payTypes: [1, 3], otherwise: '本单无需在线支付' },
  poll: 'never',
  lockingPayTypes: [1, 3],
}

/** A team that follows from the user's roles (`forced`) keeps the new pieces. */
export const teamPolicy = warehouseAndCodes({
  any: (order) => rowsOf(order).some(({ materialNo }) => materialNo),
  clear: (order, { forced }) => forced || clearNewPieces(rowsOf(order)),
})

/** Whether there is a fee even when the client's own team does the work. */
export const costsCustomer = ({ device }: Group) =>
  !!functionOf(device).payListType ||
  (device.fixDetailInfo.fixPlanCode === Plan.otherBrandReplaced && isOwnBrand(device.fixDetailInfo))

/** The SIM cards to compare with those that the servers know for the new devices. */
export const cardsToCompare = (groups: Group[]) =>
  groups.flatMap(({ device, mates }) => {
    const { fixPlanCode } = device.fixDetailInfo
    if (fixPlanCode === Plan.paidBoth) return mates
    return fixPlanCode === Plan.free && newNumberOf(device) ? mates.filter(newNumberOf) : []
  })

function headChecks({ workOrderInfo, workServiceInfo, workCarInfo }: OrderRecord): Check[] {
  const { privoder, serviceType, areaType, serviceName, serviceCode } = workServiceInfo ?? {}
  const traits = clientTraits(workOrderInfo.customerId)
  return [
    ...atField('team', [
      { fails: () => privoder === 0 && serviceType == null, text: '是否集中不能为空' },
      { fails: () => traits.areaType && !areaType, text: '请选择施工区域' },
      { fails: () => !serviceName, text: '服务人员信息不能为空' },
      { fails: () => privoder === 0 && !/^\w{10}$/.test(serviceCode ?? ''), text: '请正确输入10位账号' },
    ]),
    { fails: () => traits.plateColour && !workCarInfo?.plateColor, text: '请选择车牌颜色', field: 'car' },
  ]
}

const reusesNumber = (row: Row) => !!newNumberOf(row) && newNumberOf(row) === row.materialNo

function groupChecks(order: OrderRecord, group: Group, rules: PhotoRules, submits: boolean): Check[] {
  const { device, mates } = group
  const detail = device.fixDetailInfo
  const plan = functionOf(device)
  const swap = isEscrowSwap(group)
  const lacksBrand = replaces(plan) && !detail.brandCode
  const wantsPhotos = !plan.idle || clientTraits(order.workOrderInfo.customerId).photosOfEveryDevice
  const at = (entry: string) => fieldOf(device, entry)
  return [
    { fails: () => !detail.newLocationName, text: '安装位置不能为空', field: at('place') },
    { fails: () => !detail.fixPlanCode, text: '未选择处理方案', field: at('plan') },
    { fails: () => !detail.fixDescName, text: '故障诊断不能为空', field: at('diagnosis') },
    { fails: () => lacksBrand && plan.newDevice, text: '新品牌不能为空', field: at('brand') },
    {
      fails: () => plan.repairs && !device.otherGoodsInfos?.length,
      text: '维修项目不能为空',
      field: at('repairs'),
    },
    { fails: () => reusesNumber(device), text: '新设备号不能与原设备号相同', field: at('code') },
    { fails: () => lacksBrand, text: '新品牌不能为空', field: at('brand') },
    {
      fails: () => plan.payListType && !device.fixGoodsInfo?.goodsPriceId,
      text: '当前检修方案，必须选择付费更换商品',
      field: at('goods'),
    },
    {
      fails: () => (swap || plan.newDevice === 'must') && !newNumberOf(device),
      text: '当前检修方案，必须更换主机',
      field: at('code'),
    },
    {
      fails: () => (swap || plan.newMates === 'must') && !matesAsked(group).every(newNumberOf),
      text: '当前检修方案，必须更换卡',
      field: at('code'),
    },
    {
      fails: () => plan.newDevice === 'may' && mates.length && ![device, ...mates].some(newNumberOf),
      text: '当前检修方案，至少更换一个零部件',
      field: at('code'),
    },
    {
      fails: () => swap && detail.isLoss !== 0 && detail.isLoss !== 1,
      text: '当前处理方案，请选择设备/卡丢失',
      field: at('loss'),
    },
    {
      fails: () => submits && isOwnBrand(detail) && offersCutTest(group) && owesCutTest(device),
      text: cutTestOwed,
      field: at('test'),
    },
    {
      fails: () => plan.payListType && order.workFeeInfo?.payType == null,
      text: '无付费更换的结算方式，请联系运维',
    },
    {
      fails: () => wantsPhotos && unmetRule(rules.device, device.workResourceInfo),
      text: '设备附件信息不完整',
      field: at('photos'),
    },
    // Stands last, so that any other fault of the group is shown instead.
    { fails: () => mates.some(reusesNumber), text: '新Sim号不能与原Sim号相同', field: at('code') },
  ]
}

/**
 * The first fault that keeps the result from being submitted, or the customer from paying. A cut test that is still
 * owed only matters for a submit.
 */
export async function findFault(
  order: OrderRecord,
  groups: Group[],
  rules: PhotoRules,
  occasion: 'submit' | 'pay',
): Promise<Fault | undefined> {
  const fault = await firstFailure([
    ...headChecks(order),
    ...groups.flatMap((group) => groupChecks(order, group, rules, occasion === 'submit')),
  ])
  if (fault) return fault
  const wantsPhotos = groups.length && !groups.some(({ device }) => functionOf(device).idle)
  return wantsPhotos && unmetRule(rules.order, order.workResourceInfo) ? photosMissing : undefined
}
