import { expect, it } from 'vitest'
import { drawMap } from './mapView'

it('draws with a library that can neither zoom by the wheel nor remove a single overlay', () => {
  const view = drawMap({ Map: class {} } as never, {} as never)
  expect(view.remove({} as never)).toBeUndefined()
})
