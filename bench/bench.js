// `npm run bench`: how long an order takes to open in the production build, beside a bare static page that makes the
// same requests and writes the same text. Warm cache, processor slowed four times, servers on this machine.
import { setTimeout as pause } from 'node:timers/promises'
import { build } from 'vite'
import { openBrowser } from './browser.js'
import { startServers } from './servers.js'

const rounds = 15
const order = 'A-0101-4'
const folder = process.env.OUT_DIR ?? '.cache/bench'

await build({ logLevel: 'warn', build: { outDir: folder, emptyOutDir: true } })
const servers = await startServers(folder, order)
const browser = await openBrowser()

async function visit(path, { slower = 1, stay = 0 } = {}) {
  const shown = servers.nextShown()
  const close = await browser.open(servers.origin + path, slower)
  const { time, text } = await shown
  await pause(stay)
  await close()
  return { time, text }
}

const pages = { bare: '/bare', order: `/#/orderDetail/${order}?orderType=0101` }

const { text } = await visit(pages.order)
const firstVisit = servers.fetched()
servers.copyToBarePage(text)

// Browsers keep a page's compiled code after some visits, if the visitor stays a moment.
for (let i = 0; i < 4; i++) for (const path of Object.values(pages)) await visit(path, { stay: 2500 })

const times = { bare: [], order: [] }
for (let round = 0; round < rounds; round++)
  for (const name in pages) times[name].push((await visit(pages[name], { slower: 4 })).time)

const median = (values) => values.sort((a, b) => a - b)[values.length >> 1]
const [bare, opening] = [median(times.bare), median(times.order)]
console.log(`bare page    ${bare.toFixed(0)} ms until the text of the order stands`)
console.log(`order        ${opening.toFixed(0)} ms, ${(opening / bare).toFixed(2)} times the bare page`)
console.log(`first visit  ${(firstVisit / 1000).toFixed(0)} kB of scripts and styles, gzipped`)

await browser.close()
servers.close()
