import { expect, test } from './fixture'

test('the phone on the desk opens the real app from its list, and logs what is said', async ({
  page,
  world,
}) => {
  await page.setViewportSize({ width: 1366, height: 768 })
  await page.goto(`/phone/?world=${world.name}`)
  await page.getByText('JX-1', { exact: true }).click()

  const app = page.frameLocator('iframe')
  await expect(app.getByText('JX-1', { exact: true })).toBeVisible()
  await expect(page.getByText('getLoginInfo()')).toBeVisible()
  await expect(page.getByText('GET OverhaulOrder/GetOrderInfo')).toBeVisible()

  await page.getByTitle("The phone's back button").click()
  await expect(page.locator('iframe')).toHaveCount(0)

  await page.getByLabel('All requests').selectOption('expired')
  await page.getByText('iPhone', { exact: true }).click()
  await page.getByText('JX-1', { exact: true }).click()
  await expect(page.getByText('登录已过期')).toBeVisible()
  await page.getByLabel('All requests').selectOption('well')
  await page.getByText('重新登录').click()
  await expect(app.getByText('JX-1', { exact: true })).toBeVisible()

  // The servers tell of an unanswered request twice: once it has come, and once the page has given it up.
  await page.getByTitle("The phone's back button").click()
  await page.getByRole('button', { name: 'Clear' }).last().click()
  await page.getByLabel('All requests').selectOption('silent')
  await page.getByText('JX-1', { exact: true }).click()
  const unanswered = page.getByText('GET Appointment/GetWorkorderinfoById')
  await expect(unanswered).toBeVisible()
  await page.getByTitle("The phone's back button").click()
  await expect.poll(async () => (await world.requests('GetWorkorderinfoById')).pop()!.status).toBe(400)
  await page.getByLabel('All requests').selectOption('well')
  await page.getByText('JX-1', { exact: true }).click()
  await expect(page.getByText('GET OverhaulOrder/GetOrderInfo')).toBeVisible()
  await expect(unanswered).toHaveCount(2)
})
