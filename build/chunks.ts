import { fileURLToPath } from 'node:url'
import type { Rolldown } from 'vite'
import { lines } from './rooms.js'

const own = (file: string) => fileURLToPath(new URL(`../${file}`, import.meta.url))

/** The business line that a source file belongs to, with its part of src/api. */
const lineOf = (id: string) =>
  lines.find((line) => id.startsWith(own(`src/${line}/`)) || id.startsWith(own(`src/api/${line}/`)))

/**
 * Modules that are downloaded as one file each, with all that they import beyond the framework and nothing else: an
 * order's detail, which is what most pages open with, and the notices, which every screen needs soon.
 */
export const comesWhole = (id: string) => id.endsWith('Detail.vue') || id === own('src/shell/notice/kit.ts')

/**
 * The name of the file that holds a chunk `shared.…` for all screens that don't come whole (see `chunkGroup`);
 * undefined for other chunks.
 */
export const sharedFileOf = (chunkName: string) => /^(.*\bshared)\.\d+$/.exec(chunkName)?.[1]

/** Modules that are needed by at least so many lazy imports go into one chunk. */
const many = 8

/**
 * For every module the entry points that import it, directly or not. Entry points are the entry page and all modules
 * that are imported lazily.
 */
function findUsers(context: Rolldown.ChunkingContext): Map<string, Set<string>> {
  const users = new Map<string, Set<string>>()
  const entries = new Set([own('index.html')])
  const imports = new Map<string, readonly string[]>()
  function visit(id: string, entry: string) {
    if (!users.has(id)) {
      const module = context.getModuleInfo(id)
      users.set(id, new Set())
      imports.set(id, module?.importedIds ?? [])
      module?.dynamicallyImportedIds.forEach((lazy) => entries.add(lazy))
    }
    if (users.get(id)!.has(entry)) return
    users.get(id)!.add(entry)
    for (const imported of imports.get(id)!) visit(imported, entry)
  }
  for (const entry of entries) visit(entry, entry)
  return users
}

/**
 * How the modules are divided into chunks. By default every combination of screens would get a file of its own, and
 * with few large files a screen would load what only another business line needs.
 *
 * - `start`: what runs before the framework; `app`: the framework and the router.
 * - `shared.…`: what a module that comes whole has in common with other screens, one piece for each combination of such
 *   modules. `files.ts` copies a piece into the files of these modules, and for all other screens into the one file
 *   `shared`.
 * - `forms`: what many other screens share.
 *
 * The modules of a business line are grouped in the same way, apart from all others.
 */
function chunkGroup(): Rolldown.CodeSplittingGroup {
  let users: Map<string, Set<string>> | undefined
  let whole: string[] = []

  function sharedBy(entries: string[]) {
    const combination = whole.map((id) => Number(entries.includes(id))).join('')
    if (combination.includes('1') && entries.length > 1) return `shared.${combination}`
    return entries.length >= many ? 'forms' : null
  }

  return {
    includeDependenciesRecursively: false,
    name(id, context) {
      if (!users) {
        users = findUsers(context)
        whole = [...users.keys()].filter(comesWhole).sort()
      }
      const entries = users.get(id) ?? new Set()
      if (entries.has(own('index.html'))) return 'start'
      if (entries.has(own('src/mount.ts'))) return 'app'
      const name = sharedBy([...entries])
      const line = lineOf(id)
      return name && (line ? `${line}.${name}` : name)
    },
  }
}

/**
 * The file names of a business line's scripts begin with the line's name: by it `prefetch.ts` knows which to fetch
 * first.
 */
function chunkFileNames({ name, moduleIds }: Rolldown.PreRenderedChunk): string {
  // Pieces hold each other's file names many times, so these are short.
  if (sharedFileOf(name)) return 'assets/[hash].js'
  const line = name === 'start' ? undefined : moduleIds.map(lineOf).find(Boolean)
  return line && !name.startsWith(`${line}.`) ? `assets/${line}.[name]-[hash].js` : 'assets/[name]-[hash].js'
}

export const chunks = (): Rolldown.OutputOptions => ({
  codeSplitting: { groups: [chunkGroup()] },
  chunkFileNames,
})
