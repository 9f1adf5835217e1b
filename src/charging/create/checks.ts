import type { NewAfterSale, NewInstallation } from '@/api/charging/creation'
import { customerChecks } from '@/order/customer/useCustomerChain'
import { atField, type Check } from '@/shell/screen/checks'
import { Seller } from '../codes'
import { serviceEntry } from '../order'
import { visitChecks } from '../visitChecks'

export function installationChecks(order: NewInstallation): Check[] {
  const goods = order.workGoodsInfoJson
  const weSell = () => order.seller === Seller.own
  return [
    ...atField('customer', [
      { fails: () => !order.serviceSubject.length, text: '请选择服务科目' },
      ...customerChecks(() => order),
    ]),
    ...atField('pile', [
      { fails: () => !goods.power, text: '请选择功率(kw)' },
      { fails: () => !goods.firstPartySettleLength, text: '请选择甲方结算套餐长度(m)' },
      { fails: () => !goods.brandName, text: '请选择品牌' },
      { fails: () => order.seller == null, text: '请选择充电桩销售方' },
      { when: weSell, fails: () => order.goodsSource == null, text: '请选择桩来源' },
      { when: weSell, fails: () => !order.saleName, text: '请选择桩商品' },
      { when: () => !weSell(), fails: () => !goods.chargerType, text: '请选择充电桩类型' },
    ]),
    ...visitChecks(order),
    { fails: () => !order.firstContact, text: '请选择首联人', field: 'firstContact' },
  ]
}

export const afterSaleChecks = (order: NewAfterSale): Check[] => [
  ...atField('customer', [
    { fails: () => !order.serviceSubjectList.length, text: '请选择服务科目' },
    ...customerChecks(() => order.workOrderInfo),
    { fails: () => !serviceEntry(order)?.goodsInfoModel?.saleName, text: '请选择服务商品' },
  ]),
  ...visitChecks(order.workOrderInfo),
]
