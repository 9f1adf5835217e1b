/**
 * What the build puts into the screens. `deployment` holds what differs from one installation to the next:
 * each value comes from the environment under its own key, with a harmless demo value for the simulator.
 * `codes` holds what the master data of the servers fix. docs/settings.md explains every key.
 */
const deployment = {
  URL: '/backend/order/api/',
  BODY_CIPHER_KEY: 'demo-body-key-24-bytes!!',
  ENCRYPTION_MARKER: '00000000-0000-4000-8000-00000000ec00',
  ROLES_KZTGLY: '00000000-0000-4000-8000-0000000000d1',
}

const codes = {
  VERSION: '0.1.0',
}

export type Settings = typeof deployment & typeof codes

export function readSettings(environment: Record<string, string | undefined>): Settings {
  const settings: Record<string, string> = { ...deployment, ...codes }
  for (const key of Object.keys(deployment)) settings[key] = environment[key] ?? settings[key]
  return settings as Settings
}

/** `config.KEY` in the sources becomes the value itself, so that a screen carries no more than it reads. */
export function asDefines(settings: Settings): Record<string, string> {
  return Object.fromEntries(
    Object.entries(settings).map(([key, value]) => [`config.${key}`, JSON.stringify(value)]),
  )
}
