import { basename } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Rolldown } from 'vite'
import { lines } from './rooms.js'

const own = (file: string) => fileURLToPath(new URL(`../${file}`, import.meta.url))

/** The business line that a source file belongs to, with its part of src/api. */
const lineOf = (id: string) =>
  lines.find((line) => id.startsWith(own(`src/${line}/`)) || id.startsWith(own(`src/api/${line}/`)))

/** An order's detail is what most openings show. */
const isDetail = (id: string) => id.endsWith('Detail.vue')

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
 * - `details`: what most details need; `details.…`: what only the named ones need, and they share with other screens.
 * - `forms`: what many other screens share.
 *
 * A line's own modules are grouped in the same way, apart from all others.
 */
function chunkGroup(): Rolldown.CodeSplittingGroup {
  let users: Map<string, Set<string>> | undefined
  let allDetails = 0

  function sharedBy(entries: string[]) {
    const details = entries.filter(isDetail)
    if (details.length > allDetails / 2) return 'details'
    if (details.length && entries.length > 1)
      return ['details', ...details.map((id) => basename(id, 'Detail.vue'))].join('.')
    return entries.length >= many ? 'forms' : null
  }

  return {
    includeDependenciesRecursively: false,
    name(id, context) {
      if (!users) {
        users = findUsers(context)
        allDetails = [...users].filter(([id, entries]) => isDetail(id) && entries.has(id)).length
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
  const line = name === 'start' ? undefined : moduleIds.map(lineOf).find(Boolean)
  return line && !name.startsWith(`${line}.`) ? `assets/${line}.[name]-[hash].js` : 'assets/[name]-[hash].js'
}

export const chunks = (): Rolldown.OutputOptions => ({
  codeSplitting: { groups: [chunkGroup()] },
  chunkFileNames,
})
