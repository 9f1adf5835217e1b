import type { IncomingMessage, ServerResponse } from 'node:http'
import { existsSync, readFileSync } from 'node:fs'
import { delimiter, extname, join, resolve } from 'node:path'
import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import vue from '@vitejs/plugin-vue'
import type { Hono } from 'hono'
import {
  build,
  runnerImport,
  type InlineConfig,
  type Plugin,
  type PreviewServer,
  type ViteDevServer,
} from 'vite'
import { storedFile } from './storedFile.ts'

const own = (path: string) => fileURLToPath(new URL(path, import.meta.url))

type Answer = (request: IncomingMessage, response: ServerResponse) => unknown

/** Makes a value when it is first needed, and again after `forget()` or a failure. */
function onDemand<T>(make: () => Promise<T>) {
  let made: Promise<T> | undefined
  return {
    get: () => (made ??= make().catch((error: unknown) => ((made = undefined), Promise.reject(error)))),
    forget: () => void (made = undefined),
  }
}

/** The browser's side of the simulator, bundled in memory: no file of it ever reaches the build's folder. */
async function bundle(options: InlineConfig): Promise<Map<string, string | Uint8Array>> {
  const built = await build({
    ...options,
    configFile: false,
    logLevel: 'warn',
    define: { 'process.env.NODE_ENV': '"production"', ...options.define },
    build: {
      ...options.build,
      write: false,
      reportCompressedSize: false,
      rolldownOptions: {
        ...options.build?.rolldownOptions,
        checks: { eval: false, pluginTimings: false, bundlerTimings: false },
      },
    },
  })
  const files = (Array.isArray(built) ? built : [built]).flatMap((part) =>
    'output' in part ? part.output : [],
  )
  return new Map(files.map((file) => [file.fileName, file.type === 'chunk' ? file.code : file.source]))
}

const types: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
}

// A classic script in front of all others: the phone's objects exist before the app uses them.
const withDevice = (html: string) => html.replace('<head>', '<head><script src="/phone/device.js"></script>')

/** On Linux, Vite opens the browser through `xdg-open`, which servers and containers lack. */
function canOpenBrowser() {
  const { BROWSER, WSL_DISTRO_NAME, PATH = '' } = process.env
  if (process.platform !== 'linux' || BROWSER || WSL_DISTRO_NAME) return true
  return PATH.split(delimiter).some((folder) => existsSync(join(folder, 'xdg-open')))
}

const blocksPage = 'simulator/blocks/index.html'

/**
 * Serves the simulated phone and servers next to the app, in the dev server and in the preview of a finished build.
 * The app itself is at /, the phone with its order lists at /phone/, the building blocks of the screens at
 * /phone/blocks/ and the servers at /backend/. `screens` returns the Vite options that build a page from `src`.
 */
export function simulator(screens: () => InlineConfig): Plugin {
  const device = onDemand(() =>
    bundle({
      define: screens().define,
      build: {
        lib: { entry: own('phone/device.ts'), formats: ['iife'], name: 'device', fileName: 'device' },
      },
    }),
  )
  const desk = onDemand(() => bundle({ root: own('phone'), base: '/phone/', plugins: [vue()] }))
  const blocks = onDemand(() =>
    bundle({
      ...screens(),
      root: own('..'),
      base: '/phone/blocks/',
      build: { rolldownOptions: { input: own(`../${blocksPage}`) } },
    }),
  )
  const backend = onDemand(async () => {
    const { module } = await runnerImport<{ createBackend(): Hono }>(own('backend/index.ts'), {
      configFile: false,
    })
    return getRequestListener(module.createBackend().fetch)
  })

  const pathOf = ({ url = '/' }: IncomingMessage) => new URL(url, 'http://phone').pathname.slice(1)

  function send(response: ServerResponse, name: string, source?: string | Uint8Array) {
    if (source === undefined) response.statusCode = 404
    response.setHeader('Content-Type', types[extname(name)] ?? 'application/octet-stream')
    response.end(source)
  }
  const phone: Answer = async (request, response) => {
    const name = pathOf(request) || 'index.html'
    if (name.startsWith('files/')) return storedFile(name, response)
    const files = await (name === 'device.js' ? device : desk).get()
    send(response, name, name === 'device.js' ? [...files.values()][0] : files.get(name))
  }
  const builtBlocks: Answer = async (request, response) => {
    const name = pathOf(request) || blocksPage
    const source = (await blocks.get()).get(name)
    send(response, name, name === blocksPage ? withDevice(String(source)) : source)
  }
  const servers: Answer = async (request, response) => (await backend.get())(request, response)

  const guarded = (answer: Answer) => async (request: IncomingMessage, response: ServerResponse) => {
    try {
      await answer(request, response)
    } catch (error) {
      console.error(error)
      response.statusCode = 500
      response.end(String(error))
    }
  }

  /** Serves the phone and the servers. The device script and the servers are built at once: every order needs them. */
  function surround({ middlewares }: ViteDevServer | PreviewServer) {
    middlewares.use('/phone', guarded(phone)).use('/backend', guarded(servers))
    for (const part of [device, backend]) part.get().catch(() => undefined)
  }

  return {
    name: 'simulator',
    apply: 'serve',
    config: () => (canOpenBrowser() ? undefined : { server: { open: false } }),
    transformIndexHtml: withDevice,
    configureServer(server) {
      // The dev server serves this page from its sources, so a changed block shows at once.
      server.middlewares.use((request, _, next) => {
        request.url = request.url?.replace(/^\/phone\/blocks\/?(?=\?|$)/, `/${blocksPage}`)
        next()
      })
      surround(server)
      server.watcher.on('all', (_, file) => {
        device.forget()
        if (!file.startsWith(own('.'))) return
        desk.forget()
        backend.forget()
        // The desk's log still listens to the old servers, and connects anew.
        const { httpServer } = server
        if (httpServer && 'closeAllConnections' in httpServer) httpServer.closeAllConnections()
        server.ws.send({ type: 'full-reload' })
      })
      server.printUrls = () => {
        for (const address of server.resolvedUrls?.local ?? [])
          console.log(`\n  The phone: ${address}phone/\n`)
      }
    },
    configurePreviewServer(server) {
      server.middlewares.use('/phone/blocks', guarded(builtBlocks))
      surround(server)
      const entry = join(resolve(server.config.root, server.config.build.outDir), 'index.html')
      server.middlewares.use((request, response, next) => {
        if (!/^\/(index\.html)?(\?|$)/.test(request.url ?? '')) return next()
        response.setHeader('Content-Type', 'text/html; charset=utf-8')
        response.end(withDevice(readFileSync(entry, 'utf8')))
      })
    },
  }
}
