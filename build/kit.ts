import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const home = fileURLToPath(new URL('../node_modules/vant/es', import.meta.url))

/**
 * All components of Vant, for the dev server to prepare at its start: if it found one later, it would reload the page.
 */
export const kitModules = readdirSync(home)
  .filter((folder) => existsSync(`${home}/${folder}/style/index.mjs`))
  .flatMap((folder) => [`vant/es/${folder}`, `vant/es/${folder}/style/index`])

/**
 * Imports `<van-action-sheet>` in a template from its own folder, so that the scripts hold only the components in use.
 */
export function kitComponent(tag: string) {
  if (!tag.startsWith('Van')) return
  const folder = tag.slice(3).replace(/\B[A-Z]/g, '-$&')
  const from = `vant/es/${folder.toLowerCase()}`
  return { from, sideEffects: `${from}/style/index` }
}
