import { readFileSync } from 'node:fs'
import { basename } from 'node:path'
import { minifySync, type Plugin, type Rollup } from 'vite'
import { hasModule, layOut } from './files.ts'

type Chunk = Rollup.OutputChunk

const read = (file: string) => readFileSync(new URL(file, import.meta.url), 'utf8')
const loader = minifySync('loader.js', read('loader.js').replace('export ', ''), { compress: false }).code

/** Makes the browser compile, and keep for the next visit, all functions of a script at once. */
const compileHint = '//# allFunctionsCalledOnLoad\n'

/** The bundler's output for `import('./x')`. It requires the script at once, so the download has to be put in front. */
const lazyImport = /Promise\.resolve\(\)(\.then\(\(\) ?=> ?[\w$.(]*require\((["'`]\.\/[^)]+)\))/g

const json = JSON.stringify

/** A chunk with its styles, as the loader takes it. */
function definition(chunk: Chunk, bundle: Rollup.OutputBundle): string {
  const sheets = [...(chunk.viteMetadata?.importedCss ?? [])].map(
    (file) => bundle[file] as Rollup.OutputAsset,
  )
  const styles = sheets.map(({ source }) => String(source).trim()).join('')
  const code = chunk.code.replace(lazyImport, '__load($2)$1')
  return `appScripts.define(${json(basename(chunk.fileName))},${json(styles)},function(module,exports,require,__load){"use strict";${code}\n});`
}

/**
 * Turns the bundler's chunks into classic scripts for `loader.js`, each with its styles inside. The entry page runs the
 * first script, which begins with the loader, and preloads the framework's.
 */
export function scripts(): Plugin[] {
  const sources = new Map<string, string>()
  let first = ''
  let second: string[] = []

  const write: Plugin = {
    name: 'scripts:write',
    apply: 'build',
    config: () => ({
      build: {
        modulePreload: false,
        rolldownOptions: {
          transform: { define: { 'import.meta': '{}' } },
          output: { format: 'cjs', exports: 'named', generatedCode: { symbols: true } },
        },
      },
    }),
    // Replaces Vite's helper for the imports of a lazy script, which works for module scripts only.
    load: {
      order: 'pre',
      filter: { id: /vite\/preload-helper/ },
      handler: () => 'export const __vitePreload = (load) => load()',
    },
    // These files decide what is put around a script's code: when they change, its file name must change, too.
    augmentChunkHash: () =>
      ['loader.js', 'scripts.ts', 'files.ts', 'chunks.ts', 'iconFont.ts'].map(read).join(),
    generateBundle: {
      // Before Vite merges chunks that hold nothing but styles into their importers, which would change the order of
      // the styles.
      order: 'pre',
      handler(_, bundle) {
        const { start, framework, files } = layOut(
          Object.values(bundle).filter((file) => file.type === 'chunk'),
        )
        if (start.some((chunk) => hasModule(chunk, (id) => id.includes('/node_modules/@vue/'))))
          this.error(
            'src/main.ts runs before the framework has loaded: nothing that it imports may import vue.',
          )
        first = start[0]!.fileName
        second = framework.map(({ fileName }) => fileName)

        const source = (chunks: Chunk[]) => chunks.map((chunk) => definition(chunk, bundle)).join('\n')
        const emit = (name: string, chunks: Chunk[]) =>
          this.getFileName(
            this.emitFile({ type: 'asset', name: `${name}.js`, source: compileHint + source(chunks) }),
          )
        sources.clear()
        const table = files.map(({ of, holds, needs }) => {
          if (typeof of === 'string') return [basename(emit(of, holds))]
          sources.set(of.fileName, source(holds))
          return [basename(of.fileName), ...needs.map((file) => files.indexOf(file))]
        })
        sources.set(
          first,
          [
            `var appScripts=(()=>{${loader};return createLoader()})();`,
            source(start),
            `appScripts.start(${json(basename(first))},${json(table)})`,
          ].join('\n'),
        )
      },
    },
    transformIndexHtml: {
      order: 'post',
      handler: (html) => ({
        html: html.replace(/\s*<(script type="module"|link rel="stylesheet").*/g, ''),
        tags: [
          ...[first, ...second].map((file) => ({
            tag: 'link',
            attrs: { rel: 'preload', as: 'script', href: `./${file}` },
            injectTo: 'head' as const,
          })),
          // In the head: before there is a body the browser draws nothing, and drawing an empty page would only take
          // time.
          { tag: 'script', attrs: { src: `./${first}` }, injectTo: 'head' },
        ],
      }),
    },
  }

  const replace: Plugin = {
    name: 'scripts:replace',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        for (const [fileName, file] of Object.entries(bundle))
          if (file.type === 'chunk' && sources.has(fileName)) file.code = compileHint + sources.get(fileName)
          else if (file.type === 'chunk' || /^assets\/.*\.css$/.test(fileName)) delete bundle[fileName]
        for (const [fileName, source] of sources)
          if (!bundle[fileName]) this.emitFile({ type: 'asset', fileName, source: compileHint + source })
      },
    },
  }

  return [write, replace]
}
