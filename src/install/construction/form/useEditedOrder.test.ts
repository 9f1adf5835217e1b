import { expect, it } from 'vitest'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import type { FormOrder } from './formOrder'
import { useEditedOrder } from './useEditedOrder'

const stored = (remark: string, more: Partial<FormOrder> = {}): FormOrder => ({
  workOrderInfo: { id: '1', orderType: '6102', workStatus: 6 },
  workServiceInfo: { remark },
  workGoodsInfo: [{ workGoodsDetail: [{ id: 'D1' }] }],
  workFeeInfo: { payStatus: 5, price: 90 },
  signType: 1,
  ...more,
})

function opened() {
  const order = stored('')
  return { order, ...useEditedOrder(order, { replaced: () => undefined, workingFields: ['showFailReason'] }) }
}

it('keeps what was written while a save was on its way', () => {
  const { order, beginSave, hasUnsaved } = opened()
  const endSave = beginSave()
  order.workServiceInfo.remark = '新写的'
  endSave(stored('保存的'))
  expect([order.workServiceInfo.remark, hasUnsaved()]).toEqual(['新写的', true])

  beginSave()(stored('服务器的'))
  expect([order.workServiceInfo.remark, hasUnsaved()]).toEqual(['服务器的', false])
})

it('keeps id and type when the reply to a save leaves them out', () => {
  const { order, beginSave } = opened()
  beginSave()({ ...stored(''), workOrderInfo: { workStatus: 8 } as WorkOrderInfo })
  expect(order.workOrderInfo).toEqual({ id: '1', orderType: '6102', workStatus: 8 })
})

it('takes over what only the servers write, and keeps unsaved entries', async () => {
  const { order, reload, hasUnsaved } = opened()
  order.workServiceInfo.remark = '新写的'
  const news = { signType: 2, postFillWorkOrder: 1, workFeeInfo: { payStatus: 1, price: 120 } }
  const workOrderInfo = { id: '1', orderType: '6102', workStatus: 8, linkTel: '13900000001' }
  expect(await reload(async () => stored('服务器的', { ...news, workOrderInfo }))).toBe(false)
  expect(order).toMatchObject({ ...news, workOrderInfo, workServiceInfo: { remark: '新写的' } })
  expect(hasUnsaved()).toBe(true)
})

it('counts neither a working field as an entry nor an empty one that the servers left out', async () => {
  const { order, reload } = opened()
  order.workGoodsInfo![0]!.workGoodsDetail![0]!.showFailReason = true
  order.workServiceInfo.serviceCode = null
  expect(await reload(async () => stored('服务器的'))).toBe(true)
  expect(order.workServiceInfo.remark).toBe('服务器的')
})

it('keeps what was saved while an older reading was on its way', async () => {
  const { order, reload, beginSave } = opened()
  await reload(async () => {
    order.workServiceInfo.remark = '保存的'
    beginSave()()
    return stored('')
  })
  expect(order.workServiceInfo.remark).toBe('保存的')
})

it('does not forget a payment that an older answer knows nothing of', async () => {
  const { order, reload } = opened()
  order.workFeeInfo = { payStatus: 1, price: 120 }
  await reload(async () => stored(''))
  expect(order.workFeeInfo).toEqual({ payStatus: 1, price: 120 })
  await reload(async () => stored('', { workFeeInfo: { payStatus: 2 } }))
  expect(order.workFeeInfo.payStatus).toBe(2)
})
