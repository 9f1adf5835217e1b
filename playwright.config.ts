import { readdirSync, statSync } from 'node:fs'
import { join } from 'node:path'
import { defineConfig } from '@playwright/test'
import { needChromium } from './build/chromium.js'

// Runs at the same time need a port each, and a folder each: set OUT_DIR for that. Both values are kept in the
// environment, since each worker reads this file again and must find the same ones.
const port = (process.env.PORT ??= String(20_000 + (process.pid % 20_000)))
const out = (process.env.OUT_DIR ??= '.cache/dist')

const changed = (path: string) => statSync(path, { throwIfNoEntry: false })?.mtimeMs ?? 0
const sources = ['index.html', 'vite.config.ts', 'src', 'pages', 'build'].flatMap((path) =>
  statSync(path).isFile()
    ? path
    : readdirSync(path, { recursive: true }).map((name) => join(path, String(name))),
)
const isBuilt = changed(join(out, 'index.html')) > Math.max(...sources.map(changed))
const serve = `npx vite preview --port ${port} --strictPort --bypass-lock`

const unwanted = [
  // For the window of each story, Chromium would start processes for an address bar and for a spare page.
  ...['WebUIOmniboxPopup', 'WebUIOmniboxAimPopup', 'SpareRendererForSitePerProcess'],
  // From Playwright's own list, which this one replaces.
  ...['AvoidUnnecessaryBeforeUnloadCheckSync', 'AvoidCorsURLLoaderRestartOnRedirect', 'PaintHolding'],
  ...['DestroyProfileOnBrowserClose', 'ThirdPartyStoragePartitioning', 'HttpsUpgrades', 'MediaRouter'],
  ...['HttpsFirstBalancedModeAutoEnable', 'LensOverlay', 'OptimizationHints', 'AimEnabled'],
  ...['NetworkTimeServiceQuerying', 'PreconnectToSearch', 'SuppressFullscreenFromUnfocusedView'],
]

export default defineConfig({
  testDir: 'stories',
  testMatch: '*.story.ts',
  outputDir: `${out}-results`,
  fullyParallel: true,
  timeout: 60_000,
  forbidOnly: !!process.env.CI,
  // In CI the machine may be busy, so a story that fails gets a second try; if that succeeds, it is listed as flaky.
  retries: process.env.CI ? 1 : 0,
  expect: { timeout: 10_000 },
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 375, height: 667 },
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: { executablePath: needChromium(), args: [`--disable-features=${unwanted.join()}`] },
    screenshot: 'only-on-failure',
  },
  webServer: {
    command: isBuilt ? serve : `npx vite build --emptyOutDir --logLevel warn && ${serve}`,
    url: `http://localhost:${port}/phone/device.js`,
    timeout: 120_000,
  },
})
