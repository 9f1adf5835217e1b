import { cpSync, readFileSync, writeFileSync } from 'node:fs'
import { pathToFileURL } from 'node:url'
import type { Page } from '@playwright/test'
import { expect, test } from './fixture'

const install = '#/orderDetail/WO-1?orderType=0102'
const general = '#/generalBusiness/orderDetail'
const row = (id: string) => ({ id, ordertype: '9301' })

const scriptsOf = (page: Page, selector: string) =>
  page.locator(selector).evaluateAll((hints) => hints.map((hint) => hint.getAttribute('href')).join())

test('an order is asked for once; its line’s screens are fetched when it stands, the others later', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(install)
  await expect(page.getByText('JX-1', { exact: true })).toBeVisible()
  for (const path of ['GetWorkorderinfoById', 'OverhaulOrder/GetOrderInfo', 'GetApppointmentListById'])
    expect(await world.requests(path)).toHaveLength(1)

  await page.clock.runFor(3000)
  const soon = await scriptsOf(page, 'link[rel=prefetch]')
  expect(soon).toContain('/install.AddFeedback')
  expect(soon).not.toContain('/general.')
  await page.clock.runFor(30_000)
  expect(await scriptsOf(page, 'link[rel=prefetch]')).toContain('/general.GeneralDetail')
})

test('a pop-up announces itself and asks for its order before the framework has come', async ({
  phone,
  world,
  page,
}) => {
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/assets/app-*', (route) => held.then(() => route.continue()))
  const opened = phone.open(general, { platform: 'ios', row: row('G-5') })
  await world.sent('GetApppointmentListById')
  await world.sent('GeneralOrderForm/GetOrderInfoById')
  release()
  await opened

  await expect(page.getByText('工单编号')).toBeVisible()
  expect(await phone.calls('pageLoaded')).toHaveLength(1)
  expect(await world.requests('GeneralOrderForm/GetOrderInfoById')).toHaveLength(1)
})

test('a first view whose answers are late shows itself without them', async ({ phone, page }) => {
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route(/GetVhsOrderDetail/, (route) => held.then(() => route.continue()))
  await phone.open('#/vehicleBusiness/orderDetail/CW-4', { person: 'jon' })
  await page.getByRole('button', { name: '展开完整日志信息' }).click()
  await expect(page.getByRole('button', { name: '联系电话' })).toBeVisible()

  release()
  await expect(page.getByText('CW20261223-CW-4')).toBeVisible()
  // A changed address opens its screen, although the router has not learned that route yet.
  await page.evaluate(() => (location.hash = '#/tools'))
  await expect(page.getByRole('tab', { name: '定位' })).toBeVisible()
})

test('the way back finds its screen after the page has been loaded anew', async ({ phone, page }) => {
  await phone.open('#/vehicleBusiness/orderDetail/CW-4', { person: 'jon' })
  await expect(page.getByText('CW20261223-CW-4')).toBeVisible()
  await page.evaluate(() => (location.hash = '#/tools'))
  await page.reload()
  await expect(page.getByRole('tab', { name: '定位' })).toBeVisible()
  await page.goBack()
  await expect(page.getByText('CW20261223-CW-4')).toBeVisible()
})

for (const [name, address, opening, last] of [
  ['an install order', install, {}, /05-20 12:12/],
  ['a general order that was reached', general, { row: row('G-5') }, /全程/],
  ['a general order without a way', general, { row: row('G-2') }, /12-25 16:20/],
] as const)
  test(`the cards of ${name} stay where they were painted`, async ({ phone, page }) => {
    // The log and the map's data arrive only after the order is shown.
    let release = () => {}
    const held = new Promise<void>((resolve) => (release = resolve))
    await page.route(/WorkflowRuntime|UserTrack/, (route) => held.then(() => route.continue()))
    await phone.open(address, opening)
    await expect(page.getByText(/暂时没有反馈记录|更多反馈记录/)).toBeVisible()
    const card = page.getByRole('heading', { name: '基础信息' })
    const painted = await card.boundingBox()

    release()
    await expect(page.getByText(last).first()).toBeVisible()
    await expect.poll(() => card.boundingBox()).toEqual(painted)
  })

test('the build starts from the phone’s own disk, without any network', async ({ phone, page, request }) => {
  const entry = test.info().outputPath('app/index.html')
  cpSync(process.env.OUT_DIR!, test.info().outputPath('app'), { recursive: true })
  writeFileSync(test.info().outputPath('app/device.js'), await (await request.get('/phone/device.js')).text())
  writeFileSync(
    entry,
    readFileSync(entry, 'utf8').replace('<head>', '<head><script src="device.js"></script>'),
  )

  await page.context().setOffline(true)
  await page.goto(`${pathToFileURL(entry)}#/tools`)
  await expect(page).toHaveTitle('小工具')
  await expect(page.locator('#app')).toContainText('输入或扫描物料编码')
  await expect(page.locator('html')).toHaveCSS('font-size', '37.5px')

  await phone.go(install)
  await expect(phone.toast).toHaveText('网络异常，请检查网络后重试')
  await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible()
})

test('an address that only leads to others shows a placeholder; the map’s logo is hidden', async ({
  phone,
  page,
}) => {
  await phone.open('#/financial')
  await expect(page.getByText('请从工单列表打开页面')).toBeVisible()
  await page.evaluate(() => document.body.insertAdjacentHTML('beforeend', '<a class="map-logo">logo</a>'))
  await expect(page.locator('.map-logo')).toHaveCSS('display', 'none')
})
