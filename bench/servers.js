import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { setTimeout as pause } from 'node:timers/promises'
import { gzipSync } from 'node:zlib'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { runnerImport } from 'vite'
import { withWitness } from './pages.js'

const simulator = async (file) =>
  (await runnerImport(`./simulator/${file}`, { configFile: false, logLevel: 'error' })).module

/** The simulated backends, the build in `folder` at /, and a bare page at /bare. */
export async function startServers(folder) {
  const [{ createBackend }, { loginText }, { menus }] = await Promise.all(
    ['backend/index.ts', 'phone/answers.ts', 'phone/menus.ts'].map(simulator),
  )
  const backend = createBackend()
  const entryPage = readFileSync(join(folder, 'index.html'), 'utf8')

  /** The order that is being opened, with the requests and scripts that its page has asked for. */
  let visit

  async function answerLate({ req }, next) {
    const { delay, requests } = visit
    const headers = Object.fromEntries(
      Object.entries(req.header()).filter(([name]) => !/^(sec-|user-agent)/.test(name)),
    )
    const body = req.method === 'POST' ? await req.raw.clone().text() : undefined
    const seen = { request: { url: req.url, method: req.method, headers, body }, asked: Date.now() }
    requests.push(seen)
    await Promise.all([next(), pause(delay)])
    seen.answered = Date.now()
  }

  const app = new Hono()
    .use('/backend/*', answerLate)
    .route('/backend', backend)
    .get('/bare', (c) => c.html(withWitness(visit.bare, visit.phone)))
    .get('/', (c) => c.html(withWitness(entryPage, visit.phone)))
    .post('/shown', async (c) => {
      visit.shown({ ...(await c.req.json()), requests: visit.requests, scripts: visit.scripts })
      return c.text('')
    })
    .use(
      serveStatic({
        root: folder,
        onFound(file, c) {
          c.header('Cache-Control', 'max-age=31536000, immutable')
          if (/\.(js|css)$/.test(file) && !c.req.header('sec-purpose'))
            visit.scripts.push({ at: Date.now(), size: () => gzipSync(readFileSync(file)).length })
        },
      }),
    )

  const server = await new Promise((resolve) => {
    const own = { hostname: '127.0.0.1', port: Number(process.env.PORT ?? 0) }
    const started = serve({ fetch: app.fetch, ...own }, () => resolve(started))
  })

  return {
    origin: `http://127.0.0.1:${server.address().port}`,
    /**
     * Prepares the servers for opening one order. The promise `shown` gives the time at which its text was painted, and
     * what was fetched.
     */
    async expect({ person, ios, encrypted = false, row, text, bare }, delay) {
      const body = JSON.stringify({ on: encrypted })
      await backend.request('/control/bench/encryption', { method: 'POST', body })
      const login = loginText({
        config: { token: `bench.${person}` },
        login: { isEncryption: encrypted },
        menus,
      })
      const phone = { ios, login, row, menus, text }
      return {
        shown: new Promise((shown) => (visit = { phone, bare, delay, shown, requests: [], scripts: [] })),
      }
    },
    close: () => server.close(),
  }
}
