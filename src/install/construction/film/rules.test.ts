import { expect, it } from 'vitest'
import type { OrderRecord } from '@/api/install/orderRecord'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { findFault } from './rules'

const strictClient = 'CR0000000281'

it.each([
  [strictClient, 'lsvaa4187e2100001', undefined],
  [strictClient, 'lsvaa4187e21000o1', '车架号不允许出现O、Q、I、*字符'],
  [strictClient, 'LSVAA4187E21000*1', '车架号不允许出现O、Q、I、*字符'],
  [strictClient, 'LSVAA4187E210001', '请输入17位车架号'],
  [strictClient, '', undefined],
  ['C1', 'lsv-1', undefined],
])('a VIN for %s: %s', async (customerId, vinNumber, text) => {
  const order: OrderRecord = {
    workOrderInfo: { id: '1', orderType: '0301', customerId },
    workServiceInfo: { privoder: 1, serviceName: '李四' },
    workCarInfo: { vinNumber },
    workGoodsInfo: [{ workGoodsInfo: { goodsName: '前挡膜' } }],
  }
  expect(await findFault(order, { order: [] as PhotoRules['order'] } as PhotoRules)).toEqual(
    text && expect.objectContaining({ text }),
  )
  expect(order.workCarInfo?.vinNumber).toBe(vinNumber.toUpperCase())
})
