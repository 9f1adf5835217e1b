import type { MallGoods } from '@/api/install/mall'
import type { GoodsEntry, OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { atField, firstFailure, type Check, type Fault } from '@/shell/screen/checks'
import { hasFewerThanRules } from '../../photos/photoRules'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { photosMissing } from '../form/formTable'
import { linesOf } from '../rows'
import { teamChecks } from '../team/checks'
import { clearWarehouse, personAndPhotos, type TeamPolicy } from '../team/policies'

export const teamPolicy: TeamPolicy = {
  ...personAndPhotos,
  clear(order, change) {
    personAndPhotos.clear(order, change)
    if (change.forced) clearWarehouse(order)
  },
}

export const goodsText = (order: OrderRecord) =>
  linesOf(order)
    .flatMap(({ goodsName }) => goodsName || [])
    .join('/')

/** The chosen films in the shape that the order stores. They are always of our own brand. */
export const filmGoods = (workOrderId: string, goods: MallGoods[]): GoodsEntry[] =>
  goods.map(({ Id, GoodsId, GoodsName, SaleName, GoodsPrice }) => ({
    workGoodsInfo: {
      workOrderId,
      brandId: config.QNINFOS_BRANDID,
      brandName: config.QNINFOS_BRANDNAME,
      goodsId: GoodsId,
      goodsName: GoodsName,
      goodsPriceId: Id,
      saleName: SaleName,
      goodsPrice: GoodsPrice,
    },
  }))

export async function findFault(order: OrderRecord, rules: PhotoRules): Promise<Fault | undefined> {
  const car = order.workCarInfo
  if (car?.vinNumber) car.vinNumber = car.vinNumber.toUpperCase()
  const vin = car?.vinNumber ?? ''
  const checksVin = () => !!vin && clientTraits(order.workOrderInfo.customerId).strictVin
  const checks: Check[] = [
    ...teamChecks(order),
    ...atField('car', [
      { when: checksVin, fails: () => !/^[\dA-Z*]{17}$/.test(vin), text: '请输入17位车架号' },
      { when: checksVin, fails: () => /[OQI*]/.test(vin), text: '车架号不允许出现O、Q、I、*字符' },
    ]),
    { fails: () => !goodsText(order), text: '商品项目不能为空', field: 'goods' },
  ]
  const fault = await firstFailure(checks)
  return fault ?? (hasFewerThanRules(rules.order, order.workResourceInfo) ? photosMissing : undefined)
}
