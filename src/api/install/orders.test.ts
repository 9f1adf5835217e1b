import { expect, test } from 'vitest'
import { answerWith } from '../../../build/testServers'
import { getOrderById, readOrder } from './orders'

test.each([
  ['a part without the head', { workServiceInfo: { privoder: 1 } }, { id: 'WO-1' }],
  ['a head without the id', { workOrderInfo: { workStatus: 6 } }, { id: 'WO-1', workStatus: 6 }],
  ['an id of its own', { workOrderInfo: { id: 'WO-2' } }, { id: 'WO-2' }],
  ['nothing', null, undefined],
  ['only empty parts', { workOrderInfo: null, workCarInfo: null }, undefined],
])('an order that comes as %s', async (_, answer, head) => {
  answerWith({ 'Order/GetOrderById': answer })
  expect((await getOrderById('WO-1'))?.workOrderInfo).toEqual(head)
})

test.each([
  ['of a path that has one type', '0101', 'InstallOrder/GetOrderInfoById', '0101'],
  ['of the path of all partners', '6102', 'MultipleOrder/GetMultipleOrderById', undefined],
])('an order without a type, %s', async (_, type, path, known) => {
  answerWith({ [path]: { workCarInfo: { vinNumber: 'V' } } })
  expect((await readOrder(type, 'WO-1'))?.workOrderInfo.orderType).toBe(known)
})
