import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { noticeHopLogin, session } from '../session'
import { encryptByDeAES, encryptByEnAES } from './cipher'
import { $api, ApiFailure, dfClient, failureToast, firstMessage } from '.'

const toast = vi.hoisted(() => vi.fn())
vi.mock('../notice', () => ({ toast }))
vi.mock('../session', async (original) => ({
  ...(await original<typeof import('../session')>()),
  noticeHopLogin: vi.fn(),
}))

const api = config.URL
const encrypted = (value: unknown) => ({ _result: encryptByEnAES(JSON.stringify(value)) })

interface Sent {
  url: string
  headers: Record<string, string>
  body?: Record<string, unknown>
  cache?: RequestCache
}
let sent: Sent[]
let answer: (signal: AbortSignal | null | undefined) => Response | Promise<Response>

const reply = (body: unknown, status = 200, headers: Record<string, string> = {}) =>
  new Response(typeof body === 'string' ? body : JSON.stringify(body), { status, headers })

beforeEach(() => {
  sessionStorage.clear()
  vi.clearAllMocks()
  sent = []
  answer = () => reply('')
  vi.stubGlobal('fetch', async (url: string, { headers, body, signal, cache }: RequestInit) => {
    const text = body as string | undefined
    sent.push({ url, headers: headers as Sent['headers'], body: text ? JSON.parse(text) : undefined, cache })
    return answer(signal)
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it.each([
  [
    'targetEntityId=WO-1001&workflowItemCode=Overhaul001',
    '2gAyjaze0rzh1MjnXxEw2AIOoeQ+g74XB30YR/NrbXpa9K8jTOev5BlsJ/LisUQxtXaV6Lu+uN8EYCXWKU7QGg==',
  ],
  ['{"id":"WO-1001","remark":"工单"}', 'IHVaMg34U8B1eil37KKo1qn1UTZPDE7J15V9SFnvRlrbGzkLYaZjkeGTu73YnNZc'],
])('encrypts %s as the servers do', (text, cipherText) => {
  expect(encryptByEnAES(text)).toBe(cipherText)
  expect(encryptByDeAES(cipherText)).toBe(text)
})

describe('a request', () => {
  it('carries the login, the token against double submits and the application key', async () => {
    await $api.get('Order/GetOrderById')
    expect(sent[0]!.headers).toEqual({
      'Content-Type': 'application/json',
      'X-Requested-With': 'XMLHttpRequest',
      platform: '0',
      TRVLOriginTag: '3',
      ServiceProviderCode: '1067',
    })
    const stored = {
      Authorization: 'T-1',
      appOpenId: 'P-1',
      serviceProviderCode: '1003',
      orderTimeStamp: 'T2',
    } as const
    for (const [key, value] of Object.entries(stored)) session.set(key as keyof typeof stored, value)
    await $api.post(`${config.MALLCENTER_BASEURL}Goods`, {}, 'K-1')
    expect(sent[1]!.headers).toMatchObject({
      Authorization: 'T-1',
      AppOpenId: 'P-1',
      ServiceProviderCode: '1003',
      'X-Check-Submit-Repeat': 'T2',
      appKey: 'K-1',
    })
  })

  it.each([
    [{ id: 'WO 1', empty: null, none: undefined }, 'id=WO%201', 'id=WO%201'],
    [{ ids: [1, 2], name: '张' }, 'ids=1&ids=2&name=%E5%BC%A0', 'ids=1%2C2&name=%E5%BC%A0'],
  ])('writes the query %j', async (query, plain, inside) => {
    await $api.get('Order/Find', query)
    session.set('isEncryption', 'true')
    await $api.get('Order/Find', query)
    expect(sent[0]!.url).toBe(`${api}Order/Find?${plain}`)
    const cipherText = decodeURIComponent(decodeURIComponent(sent[1]!.url.split('?_params=')[1]!))
    expect(encryptByDeAES(cipherText)).toBe(inside)
  })

  it.each([
    [{ id: 'WO-1' }, 'SVowkCZyYaGrfb3pOIgUmA%253D%253D'],
    [{ orderId: 'WO-1' }, 'DOvy3xKMGvDoLD5ZvzwkOQ%253D%253D'],
  ])('percent-encodes the encrypted query %j twice', async (query, params) => {
    session.set('isEncryption', 'true')
    await $api.get('Order/Find', query)
    expect(sent[0]!.url).toBe(`${api}Order/Find?_params=${params}`)
  })

  it.each([
    ['Order/Save', true],
    [`${api}Order/Save`, true],
    [`${config.WAREHOUSECENTER_BASEURL}Stock/Find`, false],
    ['https://elsewhere.example/api/Stock/Find', false],
    [`/warehouse${api}Stock/Find`, false],
    [`${api}v1/dynamicform/formdatas`, false],
  ])('to %s is encrypted: %s', async (url, hidden) => {
    session.set('isEncryption', 'true')
    await $api.post(url, { remark: '工单' })
    const { headers, body } = sent[0]!
    expect(headers.Encryption).toBe(hidden ? config.ENCRYPTION_MARKER : undefined)
    expect(hidden ? JSON.parse(encryptByDeAES(body!._params as string)) : body).toEqual({ remark: '工单' })
  })

  it.each([
    ['SwitchOrder/RecordOrder', true, 'true'],
    ['SwitchOrder/RecordOrder', false, undefined],
    ['FinanceOrder/Visit/RecordOrder', true, undefined],
  ])('to %s with skipCheck %s asks to save over a change: %s', async (path, skipCheck, header) => {
    await $api.post(path, { skipCheck })
    expect(sent[0]!.headers.SkipCheck).toBe(header)
    expect(sent[0]!.body).toEqual({ skipCheck })
  })
})

it.each([
  ['a silent line', () => Promise.reject(new TypeError('Failed to fetch')), '网络异常，请检查网络后重试'],
  ['a broken server', () => reply('', 500), '服务器异常,请稍后再试'],
  ['a refusal', () => reply(['存储已满'], 400), undefined],
])('tells of %s, and never sends a request again', async (_, response, text) => {
  answer = response
  await expect($api.post('Photo/Add', {})).rejects.toBeInstanceOf(ApiFailure)
  expect(sent).toHaveLength(1)
  expect(toast.mock.calls.flat()).toEqual(text ? [text] : [])
})

it('passes the browser’s cache by only for a GET whose answer is already awaited', async () => {
  await Promise.all([$api.get('Order/GetOrderById'), $api.get('Order/GetOrderById')])
  await $api.get('Order/GetOrderById')
  await Promise.all([$api.post('Photo/Add', {}), $api.post('Photo/Add', {})])
  expect(sent.map(({ cache }) => cache)).toEqual(['default', 'no-store', 'default', 'default', 'default'])
})

it('does not put a fault of our own down to the network', async () => {
  const circular: { self?: object } = {}
  circular.self = circular
  await expect($api.post('Order/Save', circular)).rejects.toBeInstanceOf(TypeError)
  expect(toast).not.toHaveBeenCalled()
})

describe('a reply', () => {
  const failing = (response: typeof answer) => {
    answer = response
    return $api.post('Order/Save', {}).then(
      () => expect.unreachable(),
      (failure: unknown) => failure as ApiFailure,
    )
  }

  it('is decrypted, also when the requests are plain', async () => {
    answer = () => reply(encrypted({ id: 'WO-1' }))
    expect(await $api.get('Order/Find')).toEqual({ id: 'WO-1' })
    expect((await dfClient.get('Order/Find')).data).toHaveProperty('_result')
  })

  it('brings the token against double submits, even with a refusal', async () => {
    await failing(() => reply(['重复提交'], 400, { 'x-check-submit-repeat': 'T9' }))
    answer = () => reply('')
    await $api.get('Order/Find')
    expect(sent[1]!.headers['X-Check-Submit-Repeat']).toBe('T9')
  })

  const html = '<html><body>Bad gateway</body></html>'
  it.each([
    ['a refusal', reply(['工单已关闭', 'x'], 400), ['保存失败,工单已关闭']],
    ['an encrypted refusal', reply(encrypted(['工单已关闭']), 400), ['保存失败,工单已关闭']],
    ['a refusal of a side service', reply({ AllMessages: '无此客户' }, 400), ['保存失败,无此客户']],
    ['a refusal without words', reply({ code: 7 }, 400), ['保存失败']],
    ['an error of the server', reply(['出错了'], 500), ['服务器异常,请稍后再试', '保存失败,出错了']],
    ["a gateway's page", reply(html, 502), ['保存失败']],
    ["a gateway's page that claims success", reply(html, 200, { 'content-type': 'text/html' }), ['保存失败']],
    ['an unreadable text', reply({ _result: 'bm90IGEgY2lwaGVy' }, 500), ['保存失败']],
  ])('with %s is told in the words of the server', async (_, response, texts) => {
    failureToast('保存失败,')(await failing(() => response))
    expect(toast.mock.calls.flat()).toEqual(texts)
  })

  it('without any words, to a request without a context, still is a failure', async () => {
    failureToast('')(await failing(() => reply(html, 502)))
    expect(toast.mock.calls.flat()).toEqual(['服务器异常,请稍后再试'])
  })

  it('without a body answers nothing, not a text', async () => {
    answer = () => new Response(null, { status: 204 })
    expect(await $api.get('Order/Find')).toBeNull()
  })

  it('that ends the session asks the phone for its login', async () => {
    const failure = await failing(() => reply(['登录已过期'], 444))
    expect(noticeHopLogin).toHaveBeenCalledOnce()
    expect(firstMessage(failure)).toBe('登录已过期')
  })

  it('that never comes is told once, by the client', async () => {
    failureToast('保存失败,')(await failing(() => Promise.reject(new TypeError('Failed to fetch'))))
    vi.useFakeTimers()
    const silent = failing(
      (signal) => new Promise((_, reject) => signal!.addEventListener('abort', () => reject(signal!.reason))),
    )
    await vi.advanceTimersByTimeAsync(9_999)
    expect(toast.mock.calls.flat()).toEqual(['网络异常，请检查网络后重试'])
    await vi.advanceTimersByTimeAsync(1)
    failureToast('保存失败,')(await silent)
    expect(toast.mock.calls.flat()).toEqual(['网络异常，请检查网络后重试', '请求超时,请稍后再试'])
  })

  it('that comes while the phone has put the page to sleep is read once it wakes', async () => {
    vi.useFakeTimers()
    let arrive = () => {}
    answer = (signal) =>
      new Promise((resolve, reject) => {
        arrive = () => resolve(reply(['WO-1']))
        signal!.addEventListener('abort', () => reject(signal!.reason))
      })
    const found = $api.get('Order/Find')
    await vi.advanceTimersByTimeAsync(0)
    const wakes = performance.now() + 60_000
    vi.stubGlobal('performance', { now: () => wakes })
    await vi.advanceTimersByTimeAsync(10_000)
    arrive()
    expect(await found).toEqual(['WO-1'])
  })
})
