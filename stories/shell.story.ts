import { expect, test } from './fixture'

const order = '#/orderDetail/WO-1?orderType=0102'

test('an iPhone hands over an incomplete login, then a complete one', async ({ phone, world, page }) => {
  await phone.open(order, { platform: 'ios', login: { appOpenId: '' } })
  await expect(phone.toast).toHaveText('获取设备号失败')
  expect(await page.evaluate(() => sessionStorage.length)).toBe(0)
  expect(await world.requests()).toEqual([])

  await phone.set({ login: {} })
  await phone.logIn()
  expect((await world.sent('Membership/GetUserAppRoles')).headers).toMatchObject({
    authorization: `${world.name}.anna`,
    appopenid: 'P-1',
    serviceprovidercode: '1003',
    trvlorigintag: '3',
  })
})

for (const [what, login] of [
  ['is no JSON', '<html>'],
  ['never comes', null],
] as const)
  test(`a login that ${what} is waited for in silence`, async ({ phone, world, page }) => {
    await phone.open(order, { login })
    await page.clock.runFor(2000)
    await expect(phone.toast).toBeHidden()
    expect(await world.requests()).toEqual([])
  })

test('an uncaught error is reported to the servers', async ({ phone, world, page }) => {
  await phone.open('#/')
  await page.evaluate(
    () =>
      void setTimeout(() => {
        throw new Error('Broken on purpose')
      }),
  )
  expect((await world.sent('Common/AppWebRenderLog')).body).toEqual({
    log: 'Uncaught Error: Broken on purpose',
  })
  expect(phone.errors.splice(0)).toEqual(['Broken on purpose'])
})

test('the page fits the phone, and tells when the network is gone', async ({ phone, page, context }) => {
  await phone.open('#/')
  await expect(page.locator('html')).toHaveCSS('font-size', '37.5px')
  await page.setViewportSize({ width: 414, height: 736 })
  await expect(page.locator('html')).toHaveCSS('font-size', '41.4px')

  await context.setOffline(true)
  await expect(phone.toast).toHaveText('网络已断开')
})
