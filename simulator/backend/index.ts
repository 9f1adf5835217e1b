import { Hono } from 'hono'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import type { Env } from './api'
import { catalog } from './catalog'
import { control } from './control'
import { conversation } from './conversation'
import { serveEndpoints } from './endpoints'
import { Refusal } from './refusal'

/** The servers of the company, kept in memory; to be mounted under `/backend`. */
export function createBackend(): Hono<Env> {
  const app = new Hono<Env>()
  // Without this, any website in the developer's browser could send requests here, or lead the browser here.
  app.use(async (c, next) => {
    if (c.req.header('Sec-Fetch-Site') === 'cross-site') throw new Refusal('Another site may not ask', 403)
    await next()
  })
  control(app)
  app.use('/:service/api/*', conversation)
  serveEndpoints(app, catalog.features)
  app.notFound((c) => c.json([`There is no ${c.req.method} ${c.req.path}`], 404))
  app.onError((error, c) => {
    if (error instanceof Refusal) return c.json([error.message], error.status as ContentfulStatusCode)
    console.error(error)
    return c.json([`The simulated backend failed: ${error.message}`], 500)
  })
  return app
}
