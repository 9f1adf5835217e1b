import { expect, it } from 'vitest'
import { deviceGroups, groupPerDevice, type DeviceGroup } from './deviceGroups'

const device = (groupCode: number | string, name = `device ${groupCode}`) => ({
  groupCode,
  name,
  materialTypeCode: '01010101',
})
const part = (groupCode: number | string, name: string) => ({ groupCode, name, materialTypeCode: '0201' })

const tell = ({ device, mates }: DeviceGroup<{ name: string }>) =>
  [`${device.name}:`, ...mates.map((mate) => mate.name)].join(' ')

it.each([
  ['nothing', undefined, []],
  ['a device with its mates', [part(1, 'SIM'), device(1), part(1, 'cable')], ['device 1: SIM cable']],
  ['mates without a device', [device(1), part(9, 'lost')], ['device 1:']],
  ['a second device of a group', [device(1, 'first'), device(1, 'second')], ['first: second']],
  [
    'whole numbers before other codes',
    [device(10), device(2), device('A1'), device('01')],
    ['device 2:', 'device 10:', 'device A1:', 'device 01:'],
  ],
  ['a piece without a type', [device(1), { groupCode: 1, name: 'untyped' }], ['device 1: untyped']],
])('groups %s', (_, rows, groups) => expect(deviceGroups(rows).map(tell)).toEqual(groups))

it('gives every device a group where the screen wants one', () => {
  const rows = [device(1, 'first'), device(1, 'second'), part(1, 'SIM'), part(9, 'lost')]
  expect(groupPerDevice(rows).map(tell)).toEqual(['first: SIM', 'second:'])
})
