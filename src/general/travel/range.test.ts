import { expect, test } from 'vitest'
import { rangeOf } from './range'

test.each([
  [0, 500, 0, 1],
  [500, 500, 0.5, 1],
  [504, 500, 0.5, 1],
  [506, 500, 0.51, 2],
  [2004, 2000, 2, 1],
  [2010, 2000, 2.01, 2],
  [undefined, 500, undefined, undefined],
])('%s m with a limit of %s m are %s km, sign type %s', (metres, limit, distance, signType) => {
  expect(rangeOf(metres, limit, {})).toMatchObject({ distance, signType })
})

test('only an arrival from afar keeps its cause', () => {
  const far = { distance: 3, signType: 2, exSignCause: '封路', resourcesList: [] }
  const after = (metres?: number) => ({ ...far, ...rangeOf(metres, 500, far) })
  expect(after(900)).toEqual({ ...far, distance: 0.9 })
  expect(after(100)).toEqual({ distance: 0.1, signType: 1 })
  expect(after(undefined)).toEqual({ resourcesList: [] })
})
