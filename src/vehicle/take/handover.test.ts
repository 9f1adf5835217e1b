import { expect, it, vi } from 'vitest'
import type { DeliveryReturnSettings, VhsFileInfo } from '@/api/vehicle/take'
import { toWire } from '@/shell/display'
import { toast } from '@/shell/notice'
import { returnAddressOf, timeWindow } from './handover'
import { createHandoverForm } from './handoverForm'

vi.mock('@/shell/notice', () => ({ toast: vi.fn() }))

const place = { provinceCode: '44', provinceName: '广东', cityCode: '4403', cityName: '深圳', address: '1号' }
const formOf = (record: VhsFileInfo, settings?: DeliveryReturnSettings) =>
  createHandoverForm(
    { orderInfo: {}, ...record },
    settings && { deliveryType: '1', returnType: '1,2,4', ...settings },
  )

it.each([
  ['3,2', '4,1', [2, 1], [1, 3], 0],
  ['4', '3,1,9', [], [1], 0],
  ['', '2', [], [2], 1],
])(
  'offers what the codes %j and %j allow, in its own order',
  (deliveryType, returnType, receive, back, toasts) => {
    vi.mocked(toast).mockClear()
    const { receiveMethods, returnMethods, record, locks } = formOf(
      { receiveMethod: '2' },
      { deliveryType, returnType },
    )
    expect([receiveMethods, returnMethods].map((methods) => methods.map(({ value }) => value))).toEqual([
      receive,
      back,
    ])
    expect([record.receiveMethod, locks.receive]).toEqual(receive.length ? ['2', true] : [null, false])
    expect(toast).toHaveBeenCalledTimes(toasts)
  },
)

it('leaves the record as it came when there are no settings', async () => {
  const { record, locks, check } = formOf({
    receiveMethod: 1,
    returnMethod: 1,
    returnInfo: { returnName: '甲' },
  })
  expect(record.returnInfo).toEqual({ returnName: '甲' })
  expect(locks).toEqual({ receive: false, returnMethod: true, returnee: false, requirements: false })
  expect(await check()).toMatchObject({ text: '请选择要求时间', field: 'delivery' })
})

it('fills and locks the returnee only where the settings name somebody', () => {
  const { record, locks, changeReturnMethod } = formOf(
    {},
    { returneeInfo: { name: '', mobile: null }, qnHeadquarterInfo: { linkman: '总部', ...place } },
  )
  changeReturnMethod(3)
  expect([record.returnInfo.returnName, returnAddressOf(record.returnInfo), locks.returnee]).toEqual([
    '总部',
    '广东深圳1号',
    true,
  ])
  changeReturnMethod(1)
  expect([record.returnInfo.returnName, returnAddressOf(record.returnInfo), locks.returnee]).toEqual([
    null,
    '',
    false,
  ])
})

it('opens a locked returnee who is incomplete, and nothing else', async () => {
  const { record, locks, check } = formOf(
    { receiveMethod: 1, returnMethod: 1 },
    { returneeInfo: { name: '甲', ...place } },
  )
  expect(locks.returnee).toBe(true)
  expect(await check()).toMatchObject({ text: '请填写归还人电话', field: 'return' })
  expect(locks).toEqual({ receive: true, returnMethod: true, returnee: false, requirements: true })
  record.returnInfo.returnTel = '内线8'
  expect(await check()).toBeUndefined()
})

it('counts the required time from the next full hour', () => {
  const { min, max } = timeWindow(Date.parse('2026-12-26T23:40:00+08:00'))
  expect([toWire(min), toWire(max!)]).toEqual(['2026-12-27T00:00:00.000Z', '2027-01-02T23:00:00.000Z'])
})
