import { existsSync, readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const home = fileURLToPath(new URL('../node_modules/vant/es', import.meta.url))

/** All of the kit, for the dev server: a part found later reloads the page under the developer's hands. */
export const kitModules = readdirSync(home)
  .filter((folder) => existsSync(`${home}/${folder}/style/index.mjs`))
  .flatMap((folder) => [`vant/es/${folder}`, `vant/es/${folder}/style/index`])

/** `<van-action-sheet>` in a template comes from its own folder: a screen's scripts hold no more than it shows. */
export function kitComponent(tag: string) {
  if (!tag.startsWith('Van')) return
  const folder = tag.slice(3).replace(/\B[A-Z]/g, '-$&')
  const from = `vant/es/${folder.toLowerCase()}`
  return { from, sideEffects: `${from}/style/index` }
}
