import { readdirSync, readFileSync } from 'node:fs'
import { extname } from 'node:path'
import type { Plugin } from 'vite'
import type { Settings } from './settings'

/**
 * Replaces %KEY% by the value of the setting, in the entry page and in the pages of `folder`, which stand on their own
 * and are shipped beside it.
 */
export function pages(folder: string, settings: Settings): Plugin {
  const fill = (html: string) =>
    html.replace(/%([A-Z_]+)%/g, (mark, key: string) => settings[key as keyof Settings] ?? mark)
  const page = (name: string) => fill(readFileSync(`${folder}/${name}`, 'utf8'))
  const names = readdirSync(folder).filter((name) => /\.(html|css)$/.test(name))

  return {
    name: 'pages',
    transformIndexHtml: { order: 'pre', handler: fill },
    generateBundle() {
      for (const name of names) this.emitFile({ type: 'asset', fileName: name, source: page(name) })
    },
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const name = request.url?.split(/[?#]/)[0]?.slice(1) ?? ''
        if (!names.includes(name)) return next()
        response.setHeader('Content-Type', `text/${extname(name).slice(1)}; charset=utf-8`)
        response.end(page(name))
      })
    },
  }
}
