import { beforeEach, describe, expect, test } from 'vitest'
import { createBackend } from '.'
import { decrypt, encrypt, settings } from './cipher'

const backend = createBackend()
let world = ''
let worlds = 0
beforeEach(() => {
  world = `test${++worlds}`
})

const ask = async (path: string, body?: unknown, headers: Record<string, string> = {}, person = 'anna') => {
  const reply = await backend.request(path.startsWith('/') ? path : `/order/api/${path}`, {
    method: body === undefined ? 'GET' : 'POST',
    body: body === undefined ? undefined : JSON.stringify(body),
    headers: { Authorization: `${world}.${person}`, ...headers },
  })
  const text = await reply.text()
  return { status: reply.status, headers: reply.headers, body: text && JSON.parse(text) }
}
const control = async (path: string, body?: unknown) => (await ask(`/control/${world}/${path}`, body)).body

describe('conversation', () => {
  test('an encrypted request is understood and logged in plain, its answer encrypted', async () => {
    await control('encryption', { on: true })
    const headers = { Encryption: settings.ENCRYPTION_MARKER }
    const query = encodeURIComponent(encodeURIComponent(encrypt('workOrderId=工单&steps=1%2C2')))
    const got = await ask(`Common/TimeStamp?_params=${query}`, undefined, headers)
    expect(JSON.parse(decrypt(got.body._result))).toHaveProperty('data')
    await ask('Common/AppWebRenderLog', { _params: encrypt('{"log":"坏了"}') }, headers)
    expect(await control('requests')).toMatchObject([
      { path: 'Common/TimeStamp', query: { workOrderId: '工单', steps: '1,2' }, status: 200 },
      { path: 'Common/AppWebRenderLog', body: { log: '坏了' }, status: 200 },
    ])
  })

  test.each([
    ['no login', 'Common/TimeStamp', undefined, { Authorization: '' }, 401],
    ['missing field', 'Common/AppWebRenderLog', {}, {}, 400],
    ['wrong type', 'Common/AppWebRenderLog', { log: 5 }, {}, 400],
    ['unknown path', 'Common/Nothing', undefined, {}, 404],
    ['wrong method', 'Common/AppWebRenderLog', undefined, {}, 404],
    ['encrypted without its marker', 'Common/TimeStamp?_params=abc', undefined, {}, 400],
  ])('%s is refused with one text', async (_, path, body, headers, status) => {
    const refused = await ask(path, body, headers as Record<string, string>)
    expect(refused.status).toBe(status)
    expect(refused.body).toEqual([expect.any(String)])
  })

  test('failures hit as many requests as told, in their own world', async () => {
    await control('failures', { path: 'TimeStamp', status: 444, times: 1 })
    await control('failures', { path: 'TimeStamp', page: '<html>', times: 1 })
    expect((await ask('Common/TimeStamp', undefined, { Authorization: 'elsewhere' })).status).toBe(200)
    const expired = await ask('Common/TimeStamp')
    expect([expired.status, expired.headers.get('x-check-submit-repeat')]).toEqual([444, `TS-${world}-1`])
    const page = await backend.request('/order/api/Common/TimeStamp', { headers: { Authorization: world } })
    expect([page.status, await page.text()]).toEqual([200, '<html>'])
    expect((await ask('Common/TimeStamp')).status).toBe(200)
  })
})
