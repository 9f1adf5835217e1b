// `npm run bench [-- part of a case's name]`: how long an order takes to open in the production build, beside a bare
// static page that makes the same requests in the same order and writes the same text. Warm cache, processor slowed
// four times, every answer as late as on a good mobile network.
import { setTimeout as pause } from 'node:timers/promises'
import { build } from 'vite'
import { openBrowser } from './browser.js'
import { cases as allCases } from './cases.js'
import { barePage, inSteps } from './pages.js'
import { startServers } from './servers.js'

const rounds = Number(process.env.ROUNDS ?? 11)
const delay = Number(process.env.DELAY ?? 100)
const folder = process.env.OUT_DIR ?? '.cache/bench'
const cases = allCases.filter(({ name }) => name.includes(process.argv[2] ?? ''))

await build({ logLevel: 'warn', build: { outDir: folder, emptyOutDir: true } })
const servers = await startServers(folder)
const browser = await openBrowser()

async function visit(opening, path, { late = delay, slower = 1, stay = 0, cold = false } = {}) {
  const { shown } = await servers.expect(opening, late)
  const close = await browser.open(servers.origin + path, { slower, cold })
  const seen = await Promise.race([shown, pause(30_000, undefined, { ref: false })])
  if (!seen) throw new Error(`${opening.name}: "${opening.text}" does not appear at ${path}`)
  await pause(stay)
  await close()
  return seen
}

const median = (values) => values.sort((a, b) => a - b)[values.length >> 1]

/**
 * Opens an order once to learn its requests for the bare page. The answers come so late that the order of the requests
 * doesn't depend on the processor.
 */
async function learn(opening) {
  const { at, text, requests, scripts } = await visit(opening, `/${opening.address}`, {
    late: 700,
    cold: true,
  })
  const bare = barePage({ ios: opening.ios, popup: !!opening.row, steps: inSteps(requests, at), text })
  // Scripts for later screens are asked for after a second or more; those that the order needs, before the first
  // answer.
  const needed = scripts.filter((script) => script.at <= requests[0].answered)
  return { ...opening, bare, bytes: needed.reduce((sum, { size }) => sum + size(), 0) }
}

async function measure(opening) {
  const paths = ['/bare', `/${opening.address}`]
  const times = paths.map(() => [])
  for (let round = 0; round < rounds; round++)
    for (const [page, path] of paths.entries())
      times[page].push((await visit(opening, path, { slower: 4 })).time)
  const [bare, app] = times.map(median)
  return {
    'bare page, ms': Math.round(bare),
    'app, ms': Math.round(app),
    times: Number((app / bare).toFixed(2)),
    aim: opening.aim,
    'first visit, kB gzipped': Math.round(opening.bytes / 1000),
  }
}

try {
  const openings = []
  for (const opening of cases) openings.push(await learn(opening))
  const results = {}
  for (const opening of openings) {
    // Browsers keep a page's compiled code after some visits, if the visitor stays a moment.
    for (let i = 0; i < 3; i++) await visit(opening, `/${opening.address}`, { stay: 1500 })
    results[opening.name] = await measure(opening)
  }
  console.table(results)
} finally {
  await browser.close()
  servers.close()
}
