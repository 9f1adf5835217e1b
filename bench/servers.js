import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { runnerImport } from 'vite'

const simulator = async (file) =>
  (await runnerImport(`./simulator/${file}`, { configFile: false, logLevel: 'error' })).module

/** In front of both pages: the phone's login, and a word to the server when the order's text has been painted. */
const witness = (login, orderText) => `<script>
  window.NativeInterface = { getLoginInfo: () => ${JSON.stringify(login)} }
  requestAnimationFrame(function look() {
    const app = document.getElementById('app')
    if (!app || !app.textContent.includes('${orderText}')) return requestAnimationFrame(look)
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = () => {
      const time = performance.now()
      setTimeout(() => fetch('/shown', { method: 'POST', body: JSON.stringify({ time, text: app.innerText }) }), 500)
    }
    port2.postMessage('')
  })
</script>`

/** Asks for everything at once and writes the text when the last answer is there. */
const barePage = (requests, text) => `<!doctype html>
<html lang="zh-CN">
  <head><meta charset="utf-8" /><meta name="viewport" content="width=device-width" /><title></title></head>
  <body>
    <div id="app" style="white-space: pre-line"></div>
    <script>
      const requests = ${JSON.stringify(requests)}
      Promise.all(requests.map(({ url, ...request }) => fetch(url, request).then((reply) => reply.json()))).then(
        () => (document.getElementById('app').textContent = ${JSON.stringify(text)}),
      )
    </script>
  </body>
</html>`

/** The simulated backends, the build in `folder`, and a bare page that does what the build's page was seen to do. */
export async function startServers(folder, orderText) {
  const [{ createBackend }, { loginText }, { menus }] = await Promise.all(
    ['backend/index.ts', 'phone/answers.ts', 'phone/menus.ts'].map(simulator),
  )
  const before = witness(loginText({ config: { token: 'bench.anna' }, login: {}, menus }), orderText)
  const withWitness = (html) => html.replace('<head>', `<head>${before}`)

  const requests = new Map()
  const scripts = new Map()
  let shown = () => {}
  let bare = ''

  const watched = async ({ req }, next) => {
    const { authorization, 'content-type': type } = req.header()
    const headers = { authorization, 'content-type': type }
    const body = req.method === 'POST' ? await req.raw.clone().text() : undefined
    if (!bare) requests.set(req.url, { url: req.url, method: req.method, headers, body })
    await next()
  }
  const app = new Hono()
    .use('/backend/*', watched)
    .route('/backend', createBackend())
    .get('/bare', (c) => c.html(withWitness(bare)))
    .get('/', (c) => c.html(withWitness(readFileSync(join(folder, 'index.html'), 'utf8'))))
    .post('/shown', async (c) => {
      shown(await c.req.json())
      return c.text('')
    })
    .use(
      serveStatic({
        root: folder,
        onFound(file, c) {
          c.header('Cache-Control', 'max-age=31536000, immutable')
          if (/\.(js|css)$/.test(file) && !c.req.header('sec-purpose'))
            scripts.set(file, gzipSync(readFileSync(file)).length)
        },
      }),
    )

  const server = await new Promise((resolve) => {
    const started = serve({ fetch: app.fetch, port: Number(process.env.PORT ?? 0) }, () => resolve(started))
  })
  return {
    origin: `http://127.0.0.1:${server.address().port}`,
    /** The next page's time from its start to the painted text, and the text. */
    nextShown: () => new Promise((resolve) => (shown = resolve)),
    /** What the pages have fetched so far, in bytes. */
    fetched: () => [...scripts.values()].reduce((sum, size) => sum + size, 0),
    copyToBarePage: (text) => void (bare = barePage([...requests.values()], text)),
    close: () => server.close(),
  }
}
