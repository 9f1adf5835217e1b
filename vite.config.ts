import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import pxToRem from 'postcss-pxtorem'
import components from 'unplugin-vue-components/vite'
import type { UserConfig } from 'vite'
import { defineConfig } from 'vitest/config'
import { chunks } from './build/chunks.ts'
import { iconFont } from './build/iconFont.ts'
import { kitComponent, kitModules } from './build/kit.ts'
import { pages } from './build/pages.ts'
import { scripts } from './build/scripts.ts'
import { asDefines, readSettings, settingFaults } from './build/settings.ts'
import { simulator } from './simulator/plugin.ts'

const settings = readSettings(process.env)

/** The options with which the sources in src are built, for the app and for the simulator's page of blocks. */
const screens = (): UserConfig => ({
  define: asDefines(settings),
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  plugins: [
    vue({
      features: { optionsAPI: false },
      template: { compilerOptions: { isCustomElement: (tag) => tag === 'form-qn' } },
    }),
    components({ dts: false, dirs: [], resolvers: [kitComponent] }),
  ],
  css: {
    // Sizes are written in px for a page 375 px wide; the root font size is a tenth of the page's width.
    postcss: { plugins: [pxToRem({ rootValue: 37.5, propList: ['*'], minPixelValue: 1.01 })] },
  },
})

export default defineConfig({
  ...screens(),
  base: './',
  plugins: [
    ...screens().plugins!,
    pages(fileURLToPath(new URL('./pages', import.meta.url)), settings),
    {
      name: 'settings',
      apply: 'build',
      buildStart() {
        for (const fault of settingFaults(settings)) this.warn(fault)
      },
    },
    iconFont(),
    scripts(),
    simulator(screens),
  ],
  optimizeDeps: { entries: 'index.html', include: ['vant', ...kitModules] },
  server: {
    port: Number(process.env.PORT ?? 5173),
    watch: { ignored: ['**/dist/**', '**/.cache/**'] },
  },
  cacheDir: process.env.CACHE_DIR ? `${process.env.CACHE_DIR}/vite` : undefined,
  build: {
    outDir: process.env.OUT_DIR ?? 'dist',
    target: ['chrome80', 'ios14'],
    reportCompressedSize: false,
    // The licences of the packages in the scripts ask for their notices to be passed on with them.
    license: { fileName: 'licenses.md' },
    rolldownOptions: {
      output: chunks(),
      // The debug console evaluates what its user types.
      checks: { eval: false, pluginTimings: false, bundlerTimings: false },
    },
  },
  test: { include: ['{src,build,simulator}/**/*.test.ts'], setupFiles: 'build/testSetup.ts' },
})
