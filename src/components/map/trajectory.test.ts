import { describe, expect, it } from 'vitest'
import { viewOf, type Place } from './places'
import {
  accountOf,
  hasTrajectory,
  isUnderway,
  kilometres,
  lengthOf,
  positionOf,
  signsOf,
  wayOf,
} from './trajectory'

const at = (lng: number, lat: number): Place => ({ lng, lat })

it.each([
  [5, false, true],
  [6, true, true],
  [9, true, false],
  [10, false, true],
  [13, true, true],
  [16, false, true],
])('shows orders of status %i: %s, follows the handler: %s', (workStatus, shown, underway) => {
  expect(hasTrajectory({ workStatus })).toBe(shown)
  expect(isUnderway({ workStatus })).toBe(underway)
})

it('follows one handler with a current position only', () => {
  const [one, other] = [{ operCode: 'a' }, { operCode: 'b' }]
  expect([[one], [one, other], [], null].map((operaterList) => accountOf({ operaterList }))).toEqual([
    'a',
    ...Array(3).fill(undefined),
  ])
  const latestLocation = at(120, 30)
  expect(positionOf({ status: 0, latestLocation })).toEqual(latestLocation)
  expect(positionOf({ status: 2, latestLocation })).toBeUndefined()
  expect(positionOf({ status: 0, latestLocation: {} })).toBeUndefined()
})

it('measures the way from setting off to arriving', () => {
  const sign = (signType: number, signLat: number) => ({ signType, signLng: 116.4, signLat })
  const unplaced = { signType: 0, signLng: null, signLat: null }
  const order = { workSigningList: [sign(0, 39.9), sign(1, 50), unplaced, sign(0, 39.89), sign(2, 39.92)] }
  const way = wayOf(order, { points: [{ longitude: 116.4, latitude: 39.91 }] })
  expect(way.map(({ lat }) => lat)).toEqual([39.89, 39.9, 39.91, 39.92])
  expect(kilometres(lengthOf(way.slice(1)))).toBe('2.2')
  expect(signsOf({ workSigningList: [{ ...unplaced, signType: 2 }] }, 'arrived')).toHaveLength(1)
})

describe('viewOf', () => {
  it.each<[string, Place[], Place, number]>([
    ['nothing', [], at(116.403963, 39.915119), 15],
    ['one place', [at(120, 30)], at(120, 30), 15],
    ['one place twice', [at(120, 30), at(120, 30)], at(120, 30), 19],
    ['a city', [at(120.1, 30.2), at(120.2, 30.2), at(120.15, 30.3)], at(120.15, 30.25), 11],
    ['the whole country', [at(80, 20), at(130, 50)], at(105, 35), 2],
  ])('%s', (_, places, center, zoom) => {
    const view = viewOf(places)
    expect(view.zoom).toBe(zoom)
    expect(view.center.lng).toBeCloseTo(center.lng)
    expect(view.center.lat).toBeCloseTo(center.lat)
  })
})
