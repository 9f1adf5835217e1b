import { spawn } from 'node:child_process'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { needChromium } from '../build/chromium.js'

const phone = { width: 375, height: 667, deviceScaleFactor: 2, mobile: true }

/**
 * Chromium with a profile on disk, so that its caches outlast a page, controlled through a pipe. Test tools watch every
 * request and script, which would slow the app down more than the bare page; this one only opens pages.
 */
export async function openBrowser() {
  const profile = mkdtempSync(join(tmpdir(), 'bench-'))
  const chromium = spawn(
    needChromium(),
    [
      '--headless',
      '--remote-debugging-pipe',
      '--no-first-run',
      '--disable-background-networking',
      '--disable-component-update',
      '--disable-sync',
      // Chromium would start processes for its address bar, which a web view lacks.
      '--disable-features=WebUIOmniboxPopup,WebUIOmniboxAimPopup',
      ...(process.getuid?.() === 0 ? ['--no-sandbox'] : []),
      `--user-data-dir=${profile}`,
      '--user-agent=Mozilla/5.0 (Linux; Android 10) AppleWebKit/537.36 Chrome/80.0 Mobile Safari/537.36',
      'about:blank',
    ],
    { stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'] },
  )
  const [, , , input, output] = chromium.stdio
  const answers = new Map()
  let asked = 0
  let heard = ''
  output.setEncoding('utf8').on('data', (text) => {
    const messages = (heard + text).split('\0')
    heard = messages.pop()
    for (const { id, result, error } of messages.map((message) => JSON.parse(message)))
      if (id) answers.get(id)(error ? Promise.reject(new Error(error.message)) : result)
  })
  const ask = (method, params, sessionId) =>
    new Promise((resolve) => {
      answers.set(++asked, resolve)
      input.write(JSON.stringify({ id: asked, method, params, sessionId }) + '\0')
    })

  return {
    /**
     * Opens a page. `slower`: how many times the processor is slowed; `cold`: with an empty cache. Returns a function
     * that closes the page.
     */
    async open(url, { slower, cold }) {
      const { targetId } = await ask('Target.createTarget', { url: 'about:blank' })
      const { sessionId } = await ask('Target.attachToTarget', { targetId, flatten: true })
      if (cold) await ask('Network.clearBrowserCache', {}, sessionId)
      await ask('Emulation.setDeviceMetricsOverride', phone, sessionId)
      await ask('Emulation.setCPUThrottlingRate', { rate: slower }, sessionId)
      await ask('Page.navigate', { url }, sessionId)
      return () => ask('Target.closeTarget', { targetId })
    },
    async close() {
      const ended = new Promise((resolve) => chromium.on('exit', resolve))
      void ask('Browser.close')
      await ended
      rmSync(profile, { recursive: true, force: true })
    },
  }
}
