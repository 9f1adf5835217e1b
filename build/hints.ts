import type { Plugin, Rollup } from 'vite'

/** Fetched only for those who need them. */
const rare = ['vconsole']

/**
 * The page names the scripts of the app's start, so that the browser fetches them while it still reads the page, and
 * the list of all others, which the app asks for once its first screen stands.
 */
export function hints(): Plugin {
  let first: string[] = []
  let list = ''

  return {
    name: 'hints',
    generateBundle: {
      order: 'pre',
      handler(_, bundle) {
        const chunks = Object.values(bundle).filter(
          (file): file is Rollup.OutputChunk => file.type === 'chunk',
        )
        const withImports = (files: string[], known = new Set<string>()) => {
          for (const file of files) {
            if (known.has(file)) continue
            known.add(file)
            withImports(chunks.find(({ fileName }) => fileName === file)?.imports ?? [], known)
          }
          return [...known]
        }
        first = withImports(
          chunks
            .filter(({ isEntry, name }) => isEntry || ['common', 'OrderDetail'].includes(name))
            .map(({ fileName }) => fileName),
        )
        const later = chunks.filter(
          ({ fileName, moduleIds }) =>
            !first.includes(fileName) &&
            !moduleIds.some((id) => rare.some((name) => id.includes(`/${name}/`))),
        )
        const source = JSON.stringify(later.map(({ fileName }) => fileName))
        list = this.getFileName(this.emitFile({ type: 'asset', name: 'later.json', source }))
      },
    },
    transformIndexHtml: {
      order: 'post',
      handler(_, { bundle }) {
        if (!bundle) return
        const tags = [
          ...first.map((file) => ({
            tag: 'link',
            attrs: { rel: 'preload', as: 'script', href: `./${file}` },
          })),
          { tag: 'meta', attrs: { name: 'later', content: `./${list}` } },
        ]
        return tags.map((tag) => ({ ...tag, injectTo: 'head' as const }))
      },
    },
  }
}
