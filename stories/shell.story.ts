import { resolve } from 'node:path'
import type { Page } from '@playwright/test'
import type { App } from 'vue'
import type { Router } from 'vue-router'
import { expect, test } from './fixture'
import { popup, row } from './general/officeSteps'

const order = '#/orderDetail/WO-1?orderType=0102'

test('an iPhone hands over an incomplete login, then a complete one', async ({ phone, world, page }) => {
  await phone.open(order, { platform: 'ios', login: { appOpenId: '' } })
  await expect(phone.toast).toHaveText('获取设备号失败')
  expect(await page.evaluate(() => sessionStorage.getItem('Authorization'))).toBeNull()
  expect(await world.requests()).toEqual([])

  await phone.set({ login: {} })
  await phone.logIn()
  const { headers } = await world.sent('OverhaulOrder/GetOrderInfo')
  expect(headers).toMatchObject({
    authorization: `${world.name}.anna`,
    appopenid: 'P-1',
    serviceprovidercode: '1003',
    trvlorigintag: '3',
  })
  expect(headers).not.toHaveProperty('encryption')
})

/** Plays a web view whose storage still holds an earlier login. */
const keepLogin = (page: Page, token: string) =>
  page.addInitScript((Authorization) => {
    Storage.prototype.clear = () => undefined
    for (const key of ['userName', 'displayName', 'userId', 'appOpenId', 'serviceProviderCode'])
      sessionStorage.setItem(key, 'earlier')
    sessionStorage.setItem('Authorization', Authorization)
  }, token)

for (const [what, login] of [
  ['is no JSON', '<html>'],
  ['never comes', null],
] as const)
  test(`a login that ${what} is waited for in silence`, async ({ phone, world, page }) => {
    await keepLogin(page, `${world.name}.ben`)
    await phone.open(order, { login })
    await page.clock.runFor(2000)
    await expect(phone.toast).toBeHidden()
    expect(await world.requests()).toEqual([])
  })

test('where no phone hands over a login, the one in the session counts', async ({ phone, world, page }) => {
  await keepLogin(page, `${world.name}.anna`)
  await page.addInitScript(() => {
    const withoutLogin = Object.defineProperty({}, 'getLoginInfo', { set: () => undefined })
    Object.assign(window, { NativeInterface: withoutLogin })
  })
  await phone.open(order)
  await world.sent('OverhaulOrder/GetOrderInfo')
})

test('encrypted requests and replies show the same order', async ({ phone, world, page }) => {
  const login = { isEncryption: true }
  await world.encrypt(true)
  await phone.open(order, { login })
  await expect(page.getByText('JX-1', { exact: true })).toBeVisible()
  const { headers, query } = await world.sent('OverhaulOrder/GetOrderInfo')
  expect(headers).toHaveProperty('encryption')
  expect(query).toEqual({ orderId: 'WO-1' })

  await phone.open('#/chargingPile/firstContact', { person: 'dora', row: { id: 'CP-21' }, login })
  await expect(page.locator('form-qn').getByText('立表进度')).toBeVisible()
})

test('an expired session calls for the login, and its reply brings the next token', async ({
  phone,
  world,
}) => {
  const expired = { status: 444, headers: { 'x-check-submit-repeat': 'T2' } }
  await world.fail({ path: 'OverhaulOrder/GetOrderInfo', ...expired, held: true, times: 1 })
  await phone.open(order)
  // Released after all other responses: a later one could bring a newer token.
  await expect.poll(async () => (await world.requests()).filter(({ status }) => status)).toHaveLength(4)
  await world.release()
  await phone.called('noticeHopLogin')

  const { length: before } = await world.requests()
  await phone.go('#/orderDetail/WO-2?orderType=0102')
  await expect.poll(async () => (await world.requests())[before]?.headers['x-check-submit-repeat']).toBe('T2')
})

test('servers that fail or stay silent are told apart', async ({ phone, world, page }) => {
  await world.fail({ path: 'OverhaulOrder/GetOrderInfo', status: 500, times: 1 })
  await phone.open(order)
  await expect(phone.toast).toHaveText('服务器异常,请稍后再试')

  await world.fail({ path: 'OverhaulOrder/GetOrderInfo', silent: true })
  await phone.go('#/orderDetail/WO-2?orderType=0102')
  await expect.poll(() => world.requests('OverhaulOrder/GetOrderInfo')).toHaveLength(2)
  await page.clock.runFor(10_000)
  await expect(phone.toast).toHaveText('请求超时,请稍后再试')
})

test('a screen doesn’t wait for the answer that the one before is still waiting for', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetOrderById', held: true, times: 1 })
  const asked = page.waitForRequest(/GetOrderById/)
  await phone.open('#/financial/orderSubmit/FR-ended', { person: 'hana' })
  const first = await asked
  await phone.go('#/financial/templateOrder/FR-ended')
  await expect(page.getByText('补充描述')).toBeVisible()
  expect(first.failure()).toBeNull()
})

test('order B never shows in the screen of order A', async ({ phone, page }) => {
  await phone.open(order)
  await expect(page).toHaveTitle('工单详情')
  await expect(page.getByText('JX-1', { exact: true })).toBeVisible()
  await page.mouse.wheel(0, 500)
  await expect.poll(() => page.evaluate(() => scrollY)).toBeGreaterThan(0)

  await phone.go('#/orderDetail/WO-2?orderType=0102')
  await expect(page.getByText('WO-2', { exact: true })).toBeVisible()
  await expect(page.getByText('JX-1', { exact: true })).toBeHidden()
  expect(await page.evaluate(() => scrollY)).toBe(0)
})

test('an uncaught error is reported to the servers', async ({ phone, world, page }) => {
  await phone.open('#/')
  await page.addScriptTag({ content: 'throw new Error("Broken on purpose")' })
  const { body } = await world.sent('Common/AppWebRenderLog')
  expect(body).toEqual({ log: 'Uncaught Error: Broken on purpose' })
  expect(phone.errors.splice(0)).toEqual(['Broken on purpose'])
})

test("a page on the phone's own disk opens, and names its errors to the servers", async ({ page }) => {
  await page.addInitScript(() => {
    Object.defineProperty(navigator, 'userAgent', { value: 'iPhone' })
    window.fetch = async (address, init) => {
      if (String(address).endsWith('Common/AppWebRenderLog')) document.title = String(init?.body)
      return new Response('{"workOrderInfo":{},"workResourceInfo":"no list"}')
    }
  })
  await page.goto(`file://${resolve(process.env.OUT_DIR!, 'index.html')}${order}`)
  const logIn = (token: string) =>
    page.evaluate((token) => {
      const names = ['userName', 'displayName', 'userId', 'appOpenId', 'serviceProviderCode']
      const menuItems = [{ NgUrl: '9', Widgets: [{ Id: 'attachmentInfo', Authorised: true }] }]
      const login = { ...Object.fromEntries(names.map((name) => [name, 'x'])), token, menuItems }
      setTimeout(Reflect.get(window, 'getLoginInfo'), 0, JSON.stringify(login))
    }, token)
  // Too long to be stored: the function that the phone calls throws.
  await logIn('x'.repeat(6_000_000))
  await expect(page).toHaveTitle(/Uncaught QuotaExceededError: /)
  await logIn('x')
  await expect(page).toHaveTitle(/Uncaught TypeError: .+ is not a function/)
})

test('the page fits the phone, and tells when the network is gone', async ({ phone, page, context }) => {
  await phone.open('#/')
  await expect(page.locator('html')).toHaveCSS('font-size', '37.5px')
  await page.setViewportSize({ width: 414, height: 736 })
  await expect(page.locator('html')).toHaveCSS('font-size', '41.4px')

  // The toast's styles come last: once they are there, it can also be shown without a network.
  await page.waitForFunction(() =>
    [...document.styleSheets].some(({ cssRules }) =>
      [...cssRules].some(({ cssText }) => cssText.startsWith('.van-toast__icon')),
    ),
  )
  await context.setOffline(true)
  await expect(phone.toast).toHaveText('网络已断开')
  // With this role, screen readers read the toast out.
  await expect(phone.toast).toHaveRole('alert')
})

test('a screen whose scripts do not arrive says so, and opens on the next try', async ({ phone, page }) => {
  await page.route('**/install.OrderDetail-*', (route) => route.abort())
  await phone.open(order)
  await expect(page.getByText('页面加载失败，请检查网络后重试').first()).toBeVisible()
  await page.unroute('**/install.OrderDetail-*')
  await page.getByText('重新加载').click()
  await expect(page.getByText('JX-1', { exact: true })).toBeVisible()
})

test('a pop-up whose scripts do not arrive says so, and opens once they can be had', async ({
  phone,
  page,
}) => {
  await page.route('**/general.CancelTrip-*', (route) => route.abort())
  await phone.open(popup('travelCancel'), { row: row('G-3') })
  await expect(page.getByText('页面加载失败，请检查网络后重试')).toBeVisible()
  // The whole page can't be had either: its reload would end on the browser's own error page.
  await page.route('**/?token=*', (route) => route.abort())
  await page.getByText('重新加载').click()
  await page.unroute('**/general.CancelTrip-*')
  await page.clock.runFor(1000)
  await expect(page.getByPlaceholder('请输入备注')).toBeVisible()
  await expect(page.getByText('页面加载失败，请检查网络后重试')).toBeHidden()
})

test('a page whose framework does not arrive says so, and opens on the next try', async ({ phone, page }) => {
  await page.route('**/assets/app-*', (route) => route.abort())
  await phone.open(order)
  await expect(page.getByText('页面加载失败，请检查网络后重试')).toBeVisible()
  await page.unroute('**/assets/app-*')
  await page.getByText('重新加载').click()
  await expect(page.getByText('JX-1', { exact: true })).toBeVisible()
})

test('what a dead spot kept away comes with the next tap, and the phone list opens in it', async ({
  phone,
  page,
  context,
}) => {
  await phone.open(order)
  await expect(page.getByText('JX-1', { exact: true })).toBeVisible()
  await page.clock.runFor(1500)
  await page.waitForLoadState('networkidle')

  await context.setOffline(true)
  await page.getByText('异常反馈').click()
  await expect(phone.toast).toHaveText('页面加载失败，请检查网络后重试')
  await page.getByRole('button', { name: '联系电话' }).click()
  await page.getByText('13800000006（当地负责人陈静）').click()
  await phone.called('callPhone')

  await context.setOffline(false)
  await page.getByText('异常反馈').click()
  await expect(page).toHaveURL(/addFeedback/)
})

test('a picture whose viewer comes late opens neither over the next screen nor over a question', async ({
  phone,
  page,
  world,
}) => {
  const photo = { resourceName: '车头45度照片', url: '/phone/files/1.jpg', fileType: 'jpg', sourceType: 0 }
  await world.patchOrder('A-0101-4', { record: { workResourceInfo: [photo] } })
  const button = (name: string) => page.getByRole('button', { name, exact: true }).first()
  for (const [goOn, shown] of [
    [() => phone.go('#/tools'), '查询'],
    [() => button('接单').click(), '拒单'],
  ] as const) {
    let arrive = () => {}
    const due = new Promise<void>((resolve) => (arrive = resolve))
    await page.route('**/PictureSwiper-*', (route) => due.then(() => route.continue()), { times: 1 })
    await phone.open('#/orderDetail/A-0101-4?orderType=0101')
    await button('车头45度照片').click()
    await goOn()
    await expect(button(shown)).toBeVisible()

    const arrived = page.waitForEvent('requestfinished', (request) => request.url().includes('PictureSwiper'))
    arrive()
    await arrived
    await page.clock.runFor(1000)
    await expect(page.locator('.van-image-preview')).toBeHidden()
  }
})

test('a component that crashes, and a timer that throws, fail their story', async ({ page, phone }) => {
  await phone.open('#/tools')
  await page.getByRole('button', { name: '查询' }).first().waitFor()
  await page.evaluate(() => {
    const { __vue_app__: app } = document.querySelector('#app') as unknown as { __vue_app__: App }
    const crash = (where: string) => () => {
      throw new TypeError(where)
    }
    const router = app.config.globalProperties.$router as Router
    router.addRoute({ path: '/broken', component: { render: crash('In a template') } })
    setTimeout(crash('In a timer'))
    return router.push('/broken')
  })
  await expect.poll(() => [...phone.errors].sort()).toEqual(['In a template', 'In a timer'])
  phone.errors.length = 0
})
