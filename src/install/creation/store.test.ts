import { expect, it } from 'vitest'
import { appStore } from '../store'
import { creationStore } from './store'

it('merges the top-level fields of the order form and replaces the records in it whole', () => {
  creationStore.setAddOrderInfo({ lockCust: true })
  expect(creationStore.addOrderInfo.workOrderInfo.orderTypeName).toBe('自营安装')
  creationStore.setAddOrderInfo({ workTagInfo: { typeCode: 'SYC', typeName: null } })
  expect(creationStore.addOrderInfo).toMatchObject({ lockCust: true, workTagInfo: { typeCode: 'SYC' } })
})

it('empties the order form in place but keeps the chosen order type', () => {
  const form = creationStore.addOrderInfo
  Object.assign(form.workOrderInfo, { orderType: '0102', orderTypeName: '自营检修', customerId: 'C1' })
  Object.assign(form, { workGoodsInfo: [{ goodsId: 'G1' }], workCreditInfo: null, currentPosition: 300 })
  creationStore.clearAddOrderInfo()
  expect(form).toMatchObject({
    goodsMark: null,
    lockCust: null,
    currentPosition: null,
    workCreditInfo: null,
    workGoodsInfo: [],
    workOrderInfo: { orderType: '0102', orderTypeName: '自营检修', customerId: null, sourceType: null },
  })
})

it('clears the chosen car with its marks', () => {
  appStore.setTempCarInfo({ carBrandName: '甲牌', isSelectVehicle: true })
  appStore.clearTempCarInfo()
  expect(Object.values(appStore.tempCarInfo)).toEqual(Array(7).fill(null))
})
