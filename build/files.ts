import type { Rollup } from 'vite'
import { comesWhole, sharedFileOf } from './chunks.ts'

type Chunk = Rollup.OutputChunk

/** A script as the phone downloads it. */
export interface ScriptFile {
  /** The chunk that gives the file its name, or the name itself if the file holds shared pieces. */
  of: Chunk | string
  holds: Chunk[]
  /** What must be downloaded with it when it is imported lazily. */
  needs: ScriptFile[]
}

export const hasModule = ({ moduleIds }: Chunk, test: (id: string) => boolean) => moduleIds.some(test)

/**
 * Distributes the chunks: `start` goes into the first script, `files` are all others; `framework` are the chunks among
 * them that every page needs next.
 */
export function layOut(chunks: Chunk[]) {
  const byName = new Map(chunks.map((chunk) => [chunk.fileName, chunk]))
  const holding = (file: string) => chunks.find((chunk) => hasModule(chunk, (id) => id.endsWith(file)))!
  function withImports(...first: Chunk[]): Chunk[] {
    const found = new Set(first)
    for (const { imports } of found) for (const name of imports) found.add(byName.get(name)!)
    return [...found]
  }

  // The cipher belongs to the first script: encrypted first requests must not wait for its download.
  const start = withImports(
    chunks.find(({ isEntry }) => isEntry)!,
    holding('/src/shell/http/cipher.ts'),
  )
  const beyondStart = (chunk: Chunk) => withImports(chunk).filter((one) => !start.includes(one))
  const framework = beyondStart(holding('/src/mount.ts'))
  const lazy = new Set(chunks.flatMap(({ dynamicImports }) => dynamicImports))
  const homeOf = (chunk: Chunk) => sharedFileOf(chunk.name) ?? chunk

  const files = new Map<ScriptFile['of'], ScriptFile>()
  function file(of: ScriptFile['of']) {
    if (!files.has(of)) files.set(of, { of, holds: [], needs: [] })
    return files.get(of)!
  }
  for (const chunk of chunks.filter((chunk) => !start.includes(chunk))) {
    file(homeOf(chunk)).holds.push(chunk)
    if (!lazy.has(chunk.fileName)) continue
    const needed = beyondStart(chunk)
    const holds = hasModule(chunk, comesWhole) ? needed.filter((one) => !framework.includes(one)) : [chunk]
    const homes = new Set(needed.filter((one) => !holds.includes(one)).map(homeOf))
    Object.assign(file(chunk), { holds, needs: [...homes].map(file) })
  }
  return { start, framework, files: [...files.values()] }
}
