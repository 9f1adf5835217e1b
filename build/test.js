// `npm test`: all checks that need no browser, side by side, then the stories in Chromium against the production build.
import { spawn } from 'node:child_process'
import { readFileSync, rmSync } from 'node:fs'
import { createServer } from 'node:net'
import { needChromium } from './chromium.js'

const freePort = () =>
  new Promise((resolve) => {
    const server = createServer().listen(0, () => {
      const { port } = server.address()
      server.close(() => resolve(port))
    })
  })

// A folder of its own: a build that waits to be deployed is left alone.
const out = process.env.OUT_DIR ?? '.cache/dist'
const reports = { rules: `${out}-rules.json`, stories: `${out}-stories.json` }
const env = {
  ...process.env,
  OUT_DIR: out,
  PORT: process.env.PORT ?? String(await freePort()),
  CHROMIUM: needChromium(),
  PLAYWRIGHT_JSON_OUTPUT_FILE: reports.stories,
}

let passed = 0
let failed = 0

/** Runs a tool and shows its output only if it fails; with `live` the output is shown as it comes. */
function check(name, command, { live = false, tests = () => [1, 0] } = {}) {
  const start = Date.now()
  const tool = spawn(command, { env, shell: true, stdio: live ? 'inherit' : 'pipe' })
  let words = ''
  const listen = (text) => (words += text)
  tool.stdout?.on('data', listen)
  tool.stderr?.on('data', listen)
  return new Promise((resolve) =>
    tool.on('close', (code) => {
      const good = code === 0
      const [right, wrong] = tests()
      passed += right
      failed += good ? wrong : Math.max(wrong, 1)
      if (!good) console.log(words)
      console.log(`${good ? '✓' : '✗'} ${name} (${Math.round((Date.now() - start) / 1000)} s)`)
      resolve(good)
    }),
  )
}

/**
 * Reads from a test runner's report how many tests have passed and failed, so that the run doesn't count as a single
 * test.
 */
const counted = (file, read) => () => {
  try {
    return read(JSON.parse(readFileSync(file, 'utf8')))
  } catch {
    return [0, 0]
  }
}

for (const report of Object.values(reports)) rmSync(report, { force: true })

const [built] = await Promise.all([
  check('production build', 'vite build --emptyOutDir --logLevel warn'),
  check('types of the screens', 'vue-tsc --noEmit -p tsconfig.json'),
  check('types of simulator, stories and tools', 'tsc --noEmit -p tsconfig.node.json'),
  check('linter', 'eslint . --max-warnings 0'),
  check('formatting', 'prettier --check . --log-level warn'),
  check('rules', `vitest run --reporter=dot --reporter=json --outputFile.json=${reports.rules}`, {
    tests: counted(reports.rules, (report) => [report.numPassedTests, report.numFailedTests]),
  }),
])

if (built) {
  await check('contents of the build', 'node build/checkDist.js')
  await check('stories', 'playwright test --reporter=list,json', {
    live: true,
    tests: counted(reports.stories, ({ stats }) => [stats.expected + stats.flaky, stats.unexpected]),
  })
} else console.log('The stories need the production build and were not run.')

console.log(`\n${passed} passed, ${failed} failed`)
process.exitCode = failed ? 1 : 0
