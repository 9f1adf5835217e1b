import { Hono } from 'hono'
import { expect, test } from 'vitest'
import type { Controller, Env } from './api'
import { conversation } from './conversation'
import { serveEndpoints } from './endpoints'
import type { LineName } from './world'

function serve(controllers: Partial<Record<LineName, Controller>>) {
  const app = new Hono<Env>().use('/:service/api/*', conversation)
  const lines = Object.keys(controllers) as LineName[]
  serveEndpoints(
    app,
    lines.map((line) => ({ file: line, line, controller: controllers[line] })),
  )
  return async (path: string) => (await app.request(path, { headers: { Authorization: 'endpoints' } })).json()
}

test('an endpoint that is registered twice throws and names both files', () => {
  const controller: Controller = (on) => on.get('Order/Twice', {}, () => null)
  expect(() => serve({ install: controller, general: controller })).toThrow(/Order\/Twice.*install.*general/)
})

test("a condition holds over a line's own answer, and that over the usual one", async () => {
  const get = serve({
    install: (on) => on.get('Who', {}, () => 'usual'),
    general: (on) => on.own.get('Who', {}, () => 'own'),
    vehicle: (on) => on.when(({ given }) => 'odd' in given).get('Who', {}, () => 'odd'),
  })
  const answers = ['id=WO-1', 'id=G-2', 'id=G-2&odd=1', ''].map((query) => get(`/order/api/Who?${query}`))
  expect(await Promise.all(answers)).toEqual(['usual', 'own', 'odd', 'usual'])
})

test('a side service is given the names in its path', async () => {
  const get = serve({
    install: (on) => on.at('product').get('v1/material/:id', { id: 'text' }, ({ given }) => given),
  })
  expect(await get('/product/api/v1/material/M1')).toEqual({ id: 'M1' })
})
