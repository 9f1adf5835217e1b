import { Hono } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { api, type Env } from './api'
import { control } from './control'
import { conversation } from './conversation'
import { controllers } from './main'
import { Refusal } from './refusal'
import { services } from './services'

/** The servers of the company, kept in memory; to be mounted under `/backend`. */
export function createBackend(): Hono<Env> {
  const app = new Hono<Env>()
  control(app)
  app.use('/:service/api/*', conversation)
  controllers.forEach((register) => register(api(app, 'order')))
  for (const [name, service] of Object.entries(services))
    service.controllers.forEach((register) => register(api(app, name)))
  app.notFound((c) => c.json([`There is no ${c.req.method} ${c.req.path}`], 404))
  app.onError((error, c) => {
    if (error instanceof Refusal) return c.json([error.message], error.status as ContentfulStatusCode)
    console.error(error)
    return c.json([`The simulated backend failed: ${error.message}`], 500)
  })
  return app
}
