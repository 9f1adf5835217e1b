// Looks into a finished build for what must not be there.
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

const folder = process.env.OUT_DIR ?? 'dist'
const unwanted = [
  [/phonePreset/, 'a part of the simulator'],
  [
    /(?:url\(|\bsrc=|<link[^>]*href=|\bimport\()[\s\\"'`]*(?:https?:)?\/\/[\w.-]+/,
    'something fetched from another host',
  ],
  [
    /\{(?=[^{}]*display: ?(?:inline-)?flex)(?:[^{}]*[; ])?gap:[^{}]*\}/,
    'a gap between flex items, which old web views ignore',
  ],
  [
    /\b(?:structuredClone|Object\.(?:hasOwn|groupBy)|Promise\.any|AbortSignal\.\w+)\(|\.(?:replaceAll|replaceChildren|findLast(?:Index)?|randomUUID)\(|\.at\(-/,
    'a function that old web views lack',
  ],
]

let found = 0
for (const name of readdirSync(folder, { recursive: true }).filter((name) => /\.(html|js|css)$/.test(name))) {
  const text = readFileSync(join(folder, name), 'utf8')
  for (const [pattern, what] of unwanted) {
    const [match] = pattern.exec(text) ?? []
    if (!match) continue
    found++
    console.log(`${name} holds ${what}: ${match.slice(0, 200)}`)
  }
}
process.exitCode = found ? 1 : 0
