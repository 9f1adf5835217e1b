import { expect, test } from './fixture'

test('an order is asked for once, the other screens are fetched when it stands', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/orderDetail/WO-1?orderType=0102')
  await expect(page.getByText('JX-1', { exact: true })).toBeVisible()
  expect(await world.requests('GetWorkorderinfoById')).toHaveLength(1)
  expect(await world.requests('OverhaulOrder/GetOrderInfo')).toHaveLength(1)

  const hints = page.locator('link[rel=prefetch]')
  await expect(hints).toHaveCount(0)
  await page.clock.runFor(3000)
  await expect(hints).not.toHaveCount(0)
})
