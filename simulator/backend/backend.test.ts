import { beforeEach, describe, expect, test } from 'vitest'
import { createBackend } from '.'
import type { OrderList } from '../shared/orderList'
import { decrypt, encrypt } from './cipher'
import { appKeys } from './services'
import { settings } from './settings'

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
    ['another site', '/control/test/failures', { page: '<script>' }, { 'Sec-Fetch-Site': 'cross-site' }, 403],
    ['no key for a side service', '/customer/api/ZupInterFace/GetCustSettleId', { id: 'S1' }, {}, 401],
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

  test('what a request brings stays in the record that it changes', async () => {
    const body = '{"__proto__":{"spread":true}}'
    const { status } = await backend.request(`/control/${world}/people/anna`, { method: 'PATCH', body })
    expect([status, 'spread' in {}]).toEqual([200, false])
  })

  test('failures hit as many requests as told, in their own world', async () => {
    await control('failures', { path: 'TimeStamp', status: 444, times: 1 })
    await control('failures', { path: 'TimeStamp', page: '<html>', times: 1 })
    expect(
      (await ask('Common/TimeStamp?workOrderId=1', undefined, { Authorization: 'elsewhere' })).status,
    ).toBe(200)
    const expired = await ask('Common/TimeStamp?workOrderId=1')
    expect([expired.status, expired.headers.get('x-check-submit-repeat')]).toEqual([444, `TS-${world}-1`])
    const page = await backend.request('/order/api/Common/TimeStamp', { headers: { Authorization: world } })
    expect([page.status, await page.text()]).toEqual([200, '<html>'])
    expect((await ask('Common/TimeStamp?workOrderId=1')).status).toBe(200)
  })
})

describe('an order', () => {
  const id = 'R-6102-3'
  const step = { targetEntityId: id, workflowItemCode: 'Install-NonSelf' }
  const item = async (person: string) =>
    (await ask(`WorkflowRuntime/GetRuntimeItem?${new URLSearchParams(step)}`, undefined, {}, person)).body
  const audit = async (person: string, runtimeItemId: string, statusCode: string, workStatus?: number) => {
    const decision = { ...step, runtimeItemId, statusCode, stepNodeCode: 'x', remark: '好', workStatus }
    return (await ask('WorkflowRuntime/Audit', decision, {}, person)).status
  }
  const read = async (person: string) =>
    (await ask(`MultipleOrder/GetMultipleOrderById?id=${id}`, undefined, {}, person)).body
  const save = async (person: string, record: object, ifSubmit: boolean, headers = {}) =>
    (await ask('MultipleOrder/RecordNonSelfOrder', { ...record, ifSubmit }, headers, person)).body

  test('travels its road from dispatch to submission, and its log grows', async () => {
    const [{ id: first }, order] = [await item('ben'), await read('ben')]
    const operatingInfo = { OperId: 'U1', OperCode: 'zhangsn007', OperName: '张三' }
    expect((await ask('Order/DistributeOrder', { ...order, operatingInfo }, {}, 'ben')).status).toBe(200)
    expect(await audit('ben', first, 'PASS')).toBe(200)

    expect(await item('ben')).toMatchObject({ isAllowUserAuit: false, currentActor: { originName: '张三' } })
    const accept = { ...step, auditStatus: 1, remark: '分派后接单通过' }
    expect((await ask('Order/WorkflowAuditByCheck', { ...accept, workStatus: 3 })).body).toBe(1)
    expect((await ask('Order/WorkflowAuditByCheck', { ...accept, workStatus: 4 })).body).toBe(0)

    await ask('MultipleOrder/AddFeeInfo', await read('anna'))
    await control('clock', { now: '2026-12-26T10:00:00' })
    await ask('OnlinePayment/GetPayOrder', { workOrderId: id, type: 0, payWay: 0, businessModel: 5 })
    const payment = async () => (await ask(`OnlinePayment/CheckPayStatus?workOrderId=${id}`)).body.payStatus
    expect(await payment()).toBe(0)
    await control('clock', { now: '2026-12-26T10:00:20' })
    expect(await payment()).toBe(1)

    const handedIn = await save('anna', await read('anna'), true)
    expect(handedIn).toMatchObject({ workOrderInfo: { workStatus: 7 }, workFeeInfo: { payStatus: 1 } })
    const log = (await ask(`WorkflowRuntime/GetWorkflowActivities?${new URLSearchParams(step)}`)).body
    expect(log.map(({ message }: { message: string }) => message)).toEqual([
      '提交工单完成',
      '派单完成',
      '接单完成',
      '提交处理结果完成',
      '审核',
    ])
    expect(await save('anna', handedIn, true)).toEqual(['工单状态已变更，请刷新后重试'])
  })

  test('refuses a decision about a step that is over', async () => {
    const { id: stale } = await item('anna')
    expect(await audit('ben', stale, 'RECEIVE')).toBe(200)
    expect(await audit('anna', stale, 'RECEIVE')).toBe(400)
    expect(await audit('ben', (await item('ben')).id, 'PASS', 3)).toBe(400)
  })

  test('tells who saves over the work of somebody else', async () => {
    await audit('anna', (await item('anna')).id, 'RECEIVE')
    const [hers, his] = [await read('anna'), await read('ben')]
    await save('anna', hers, false)
    expect(await save('anna', hers, false)).not.toHaveProperty('edited')
    expect(await save('ben', his, false)).toEqual({ edited: true })
    expect(await save('ben', his, false, { SkipCheck: 'true' })).not.toHaveProperty('edited')
  })

  test('belongs to its world', async () => {
    await ask(`/control/${world}/orders/${id}`)
    await audit('anna', (await item('anna')).id, 'RECEIVE')
    expect((await read('anna')).workOrderInfo.workStatus).toBe(6)
    world += '-other'
    expect((await read('anna')).workOrderInfo.workStatus).toBe(3)
  })
})

test('a general order has a journey from the moment in which somebody sets off to it', async () => {
  const order = { workOrderId: 'G-3', orderType: '9302', remark: '车坏了' }
  const place = { IMEI: 'P-1', signLng: 120.21, signLat: 30.18, signAddr: '江南大道' }
  const signs = async () => (await ask('UserTrack/WorkOrderBasicInfo?id=G-3')).body.workSigningList
  expect(await signs()).toEqual([])
  await ask('GeneralOrderForm/SignIn', { ...order, ...place, signType: 0, tripMode: 2 })
  expect(await signs()).toEqual([{ signType: 0, signLng: 120.21, signLat: 30.18 }])
  await ask('GeneralOrderForm/CancelOrder', order)
  expect(await signs()).toEqual([])
})

test('the phone lists what a person can go on with first, and fixtures last', async () => {
  const [{ orders }] = (await control('orders?person=anna')) as OrderList[]
  const ids = orders.map(({ id }) => id)
  expect(ids[0]).toBe('R-6102-3')
  expect(ids.indexOf('6105-3')).toBeLessThan(ids.indexOf('0101-9'))
  expect(ids.indexOf('0101-9')).toBeLessThan(ids.indexOf('C-0101-8'))
})

test('every address in the settings leads to a simulated service', () => {
  const named = Object.values(settings).flatMap((value) => /^\/backend\/(\w+)\/api\//.exec(value)?.[1] ?? [])
  expect(new Set(named)).toEqual(new Set(Object.keys(appKeys)))
})
