import { fileURLToPath } from 'node:url'
import type { Rolldown } from 'vite'
import { lines } from './rooms.js'

const own = (file: string) => fileURLToPath(new URL(`../${file}`, import.meta.url))

/** The business line that a source file belongs to, with its part of src/api. */
const lineOf = (id: string) =>
  lines.find((line) => id.startsWith(own(`src/${line}/`)) || id.startsWith(own(`src/api/${line}/`)))

/**
 * What comes as one file, with all that it needs beyond the framework and nothing else: an order's detail, which most
 * openings show, and the notices, which follow every screen.
 */
export const comesWhole = (id: string) => id.endsWith('Detail.vue') || id === own('src/shell/notice/kit.ts')

/** The name of the file in which all other screens find this chunk, if it is a piece of what comes whole. */
export const sharedFileOf = (chunkName: string) => /^(.*\bshared)\.\d+$/.exec(chunkName)?.[1]

/** What so many lazy imports need travels together. */
const many = 8

/** For every module the entry points that can't run without it: the entry page, and all that is imported lazily. */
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
 * How the scripts are cut. Left alone, every combination of screens would get a file of its own; put together
 * carelessly, one line's screens would weigh on another's.
 *
 * - `start`: what runs before the framework; `app`: the framework and the router.
 * - `shared.…`: a piece for each combination of those that come whole; they travel in those files, and for all
 *   other screens together in the file `shared`.
 * - `forms`: what many other screens share.
 *
 * A line's own modules are grouped in the same way, apart from all others.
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

/** A line's scripts begin with its name, by which the page knows which ones to fetch ahead first. */
function chunkFileNames({ name, moduleIds }: Rolldown.PreRenderedChunk): string {
  // Pieces name each other often.
  if (sharedFileOf(name)) return 'assets/[hash].js'
  const line = name === 'start' ? undefined : moduleIds.map(lineOf).find(Boolean)
  return line && !name.startsWith(`${line}.`) ? `assets/${line}.[name]-[hash].js` : 'assets/[name]-[hash].js'
}

export const chunks = (): Rolldown.OutputOptions => ({
  codeSplitting: { groups: [chunkGroup()] },
  chunkFileNames,
})
