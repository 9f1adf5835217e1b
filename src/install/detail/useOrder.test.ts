import { expect, it } from 'vitest'
import { answerWith } from '../../../build/testServers'
import { useOrder } from './useOrder'

it("takes a partner's order without a type for what it was opened as", async () => {
  answerWith({ 'MultipleOrder/GetMultipleOrderById': { workCarInfo: { vinNumber: 'V' } } })
  const order = await useOrder('WO-1', '6102').load()
  expect(order?.workOrderInfo.orderType).toBe('6102')
})
