import { fileURLToPath } from 'node:url'
import type { Rolldown } from 'vite'

const entry = fileURLToPath(new URL('../index.html', import.meta.url))

/** What runs before any screen; nothing else may hold up the first request. */
function ofStart(): Rolldown.CodeSplittingNameFunction {
  const start = new Set<string>()
  return (id, context) => {
    const add = (module: string) => {
      if (start.has(module)) return
      start.add(module)
      context.getModuleInfo(module)?.importedIds.forEach(add)
    }
    add(entry)
    return start.has(id) ? 'start' : null
  }
}

/**
 * How the scripts are cut: the start, what many screens share, then each screen with what it shares with few others.
 * Left alone, every combination of screens would get a file of its own.
 */
export const chunkGroups = (): Rolldown.CodeSplittingGroup[] => [
  { name: ofStart() },
  { name: 'common', minShareCount: 8 },
]
