import { expect, it } from 'vitest'
import type { OrderRecord } from '@/api/install/orderRecord'
import { isRightCar, isTypable } from './vin'

const vin = 'LSVAB2BR6KN123456'
const secret = (jsonValue: string) => ({ workOrderTagInfo: [{ typeCode: 'RiziZuEncdeVin', jsonValue }] })

it.each<[string, boolean, Partial<OrderRecord>]>([
  ['the same', true, {}],
  ['the same in small letters', true, { workCarInfo: { vinNumber: vin.toLowerCase() } }],
  ['another one', false, { workCarInfo: { vinNumber: 'LSVAB2BR6KN999999' } }],
  ['the one that is named in secret', true, secret('02edb264591b48fc0b296dd9cee876d5')],
  ['not the one that is named in secret', false, secret(vin)],
  ['known without a comparison', true, { workCarInfo: { vinNumber: 'X', verifyVinNumber: vin } }],
  ['the client’s own business', true, { workCarInfo: { vinNumber: 'X' }, workServiceInfo: { privoder: 1 } }],
])('the car is %s', (_, right, order) => {
  const common = { workOrderInfo: { id: 'WO', orderType: '0101' }, workServiceInfo: { privoder: 0 } }
  expect(isRightCar(vin, { ...common, workCarInfo: { vinNumber: vin }, ...order })).toBe(right)
})

it('knows what no VIN contains', () => {
  expect(
    ['', 'lsv*0', 'LSV 1', 'LSVO', 'LSVQ', 'LSVi', '1'.repeat(51)].map(isTypable).map(Number).join(''),
  ).toBe('1100000')
})
