import { fileURLToPath } from 'node:url'
import type { Rolldown } from 'vite'

/** Puts a file and all that it imports into one chunk. */
function withImports(file: string, name: string): Rolldown.CodeSplittingGroup {
  const modules = new Set<string>()
  return {
    name(id, context) {
      const add = (module: string) => {
        if (modules.has(module)) return
        modules.add(module)
        context.getModuleInfo(module)?.importedIds.forEach(add)
      }
      add(fileURLToPath(new URL(`../${file}`, import.meta.url)))
      return modules.has(id) ? name : null
    },
  }
}

/**
 * How the scripts are cut: the start, what an order's detail shares with other screens, what many of the others share,
 * and each screen. Left alone, every combination of screens would get a file of its own.
 */
export const chunkGroups = (): Rolldown.CodeSplittingGroup[] => [
  withImports('index.html', 'start'),
  { ...withImports('src/install/detail/OrderDetail.vue', 'common'), minShareCount: 2 },
  { name: 'forms', minShareCount: 8 },
]
