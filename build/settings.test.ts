import { readdirSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { asDefines, readSettings, settingFaults } from './settings'

it('has every key with its value on the settings page', () => {
  const page = readFileSync('docs/settings.md', 'utf8').split('\n')
  const missing = Object.entries(readSettings({})).filter(
    ([key, value]) => !page.some((row) => row.startsWith(`| \`${key}\` `) && row.endsWith(` \`${value}\` |`)),
  )
  expect(missing).toEqual([])
})

it('has every setting that a page asks for', () => {
  const pages = ['index.html', ...readdirSync('pages').map((name) => `pages/${name}`)]
  const asked = pages.flatMap((page) => [...readFileSync(page, 'utf8').matchAll(/%([A-Z_]+)%/g)])
  expect(Object.keys(readSettings({}))).toEqual(expect.arrayContaining(asked.map(([, key]) => key)))
})

it('takes deployment settings from the environment, but no codes and no secrets', () => {
  const environment = { URL: 'https://a.example/api/', SUITCODE: 'other', OSS_ACCESSKEY: 'secret' }
  const defines = asDefines(readSettings(environment))
  expect(defines['config.URL']).toBe('"https://a.example/api/"')
  expect(defines['config.SUITCODE']).toBe('"AttatchmentRule"')
  expect(JSON.stringify(defines)).not.toContain('secret')
})

it.each(['', ' '])('lets nobody hold a role that is set to "%s"', (ROLES_CDGLY) => {
  const role = readSettings({ ROLES_CDGLY }).ROLES_CDGLY
  expect('4f5d8a52-0000-4000-8000-000000000001'.startsWith(role.toLowerCase())).toBe(false)
  expect(''.startsWith(role)).toBe(false)
})

it('tells a deployment what it has forgotten or cut short, and the simulator nothing', () => {
  expect(settingFaults(readSettings({ BODY_CIPHER_KEY: 'short' }))).toEqual([])
  const environment = {
    URL: 'https://a.example/api',
    MRT_BASEURL: 'https://b.example/api/',
    PICTURE_HOSTS: 'pictures.example',
    EXAMPLE_PICTURES: 'https://pictures.example/examples',
    BODY_CIPHER_KEY: 'short',
  }
  const faults = settingFaults(readSettings(environment))
  expect(faults).toEqual(
    expect.arrayContaining([
      'URL must end in "/"',
      'ARCHIVECLOUD is not set',
      'EXAMPLE_PICTURES must end in "/"',
      'BODY_CIPHER_KEY must have 24 characters',
    ]),
  )
  expect(faults.join()).not.toMatch(/MRT_BASEURL|PICTURE_HOSTS|SERVICE_HOTLINE|SIMCENTER_BASEURL/)
})
