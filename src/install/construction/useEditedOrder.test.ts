import { expect, it } from 'vitest'
import type { OrderRecord } from '@/api/install/orderRecord'
import { useEditedOrder } from './useEditedOrder'

const stored = (remark: string, payStatus = 5): OrderRecord => ({
  workOrderInfo: { id: '1', orderType: '6102' },
  workServiceInfo: { remark },
  workFeeInfo: { payStatus, price: 90 },
})

/** An answer that comes when the test says so. */
function late<T>() {
  let answer!: (value: T) => void
  return { promise: new Promise<T>((resolve) => (answer = resolve)), answer }
}

async function loaded(remark = '') {
  const form = useEditedOrder(() => undefined)
  await form.load(async () => stored(remark))
  return { ...form, service: () => form.order.value!.workServiceInfo! }
}

it('keeps what was written while an answer was on its way', async () => {
  const form = await loaded()
  const saved = late<OrderRecord>()
  const sending = form.send(() => saved.promise, true)
  form.service().remark = '新写的'
  saved.answer(stored('保存的'))
  await sending
  expect(form.service().remark).toBe('新写的')
  expect(form.hasUnsaved()).toBe(true)

  expect(await form.load(async () => stored('服务器的'))).toBe(false)
  await form.send(async () => stored('服务器的'), true)
  expect([form.service().remark, form.hasUnsaved()]).toEqual(['服务器的', false])
})

it('does not forget a payment that an older answer knows nothing of', async () => {
  const form = await loaded()
  const reloaded = late<OrderRecord>()
  const loading = form.load(() => reloaded.promise)
  Object.assign(form.order.value!.workFeeInfo!, { payStatus: 1, price: 120 })
  reloaded.answer(stored(''))
  await loading
  expect(form.order.value!.workFeeInfo).toEqual({ payStatus: 1, price: 120 })
  await form.load(async () => stored('', 2))
  expect(form.order.value!.workFeeInfo!.payStatus).toBe(2)
})
