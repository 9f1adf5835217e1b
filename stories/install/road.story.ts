import type { FrameLocator, Page } from '@playwright/test'
import { expect, test } from '../fixture'

const number = 'AZ20261226000118'
const id = 'R-6102-3'

const button = (app: FrameLocator, name: string) => app.getByRole('button', { name, exact: true })

test('an order goes from its dispatch to the handed-in result, on two phones', async ({
  page: leader,
  context,
  world,
}) => {
  test.setTimeout(120_000)
  const worker = await context.newPage()
  const phones = { ben: leader, emil: worker }
  for (const [person, page] of Object.entries(phones)) {
    await page.setViewportSize({ width: 1366, height: 860 })
    await page.goto(`/phone/?world=${world.name}&person=${person}`)
  }
  async function openOrder(page: Page) {
    // The browser draws a background tab only once a second, which slows every tap.
    await page.bringToFront()
    await page.getByText(number, { exact: true }).click()
  }

  // The team leader gives the order to 赵敏.
  await openOrder(leader)
  let app = leader.frameLocator('iframe')
  await button(app, '分派').click()
  await app.getByText('请选择接单人员').click()
  await app.getByText(/^赵敏【7788】/).click()
  await button(app, '分派').click()
  await expect(leader.locator('iframe')).toHaveCount(0)

  // She accepts it.
  await openOrder(worker)
  app = worker.frameLocator('iframe')
  await button(app, '接单').click()
  await app.getByRole('dialog').getByRole('button', { name: '接单', exact: true }).click()
  await expect(worker.locator('iframe')).toHaveCount(0)

  // On site she records the work, and the customer pays.
  await openOrder(worker)
  await button(app, '提交结果').click()
  await button(app, '确认').click()
  await button(app, '客户付款').click()
  await expect(app.getByText('取消支付')).toBeVisible()
  await world.patchOrder(id, { record: { workFeeInfo: { payStatus: 1 } } })
  await button(app, '完成').click()

  await app.getByRole('button', { name: '扫码' }).first().click()
  const codes = app.getByPlaceholder('请填写或点击右侧扫描编码')
  await expect(codes.first()).toHaveValue(/^86/)
  await codes.last().fill('89860000053')
  await app.getByPlaceholder('请填写安装位置').fill('仪表台左侧下方')
  await button(app, '提交').click()
  await expect(app.getByText('工单附件信息不完整')).toBeVisible()

  await app.getByRole('tab', { name: '附件' }).click()
  for (const photo of ['车头45度照片', '安装位置照片']) {
    const rule = app.locator('section, li, article').filter({ hasText: photo }).last()
    await rule.getByRole('button', { name: /添加|拍/ }).click()
  }
  await button(app, '提交').click()
  await expect(worker.locator('iframe')).toHaveCount(0)

  // The leader sees the finished order with its log.
  await openOrder(leader)
  app = leader.frameLocator('iframe')
  await expect(app.getByText('施工完成').first()).toBeVisible()
  await app.getByText('展开完整日志信息').click()
  await expect(app.getByText(/赵敏/).first()).toBeVisible()
  expect((await world.order(id)).status).toBeGreaterThanOrEqual(7)
  expect(await world.requests('Order/DistributeOrder')).toHaveLength(1)
  const saves = await world.requests('RecordNonSelfOrder')
  expect(saves.filter(({ body }) => (body as { ifSubmit?: boolean }).ifSubmit)).toHaveLength(1)
})
