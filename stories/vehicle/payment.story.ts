import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const jon = { person: 'jon' }
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const codes = (page: Page) => page.getByAltText('付款码')
const list = 'CarAgentOrder/GetCollectMoneyList'

test.beforeEach(({ world }) => world.setClock('2026-12-26T09:00:00'))

test('a contract is made, made again, and paid', async ({ phone, world, page }) => {
  await world.patchOrder('CW-3', { record: { carInfo: { userName: null, userTel: null } } })
  await phone.open('#/vehicleBusiness/orderSign/CW-3', jon)
  const refused = async (text: string) => {
    await button(page, '生成合同').click()
    await expect(phone.toast).toHaveText(text)
  }
  await refused('请输入姓名')
  await page.getByPlaceholder('请输入姓名').fill('郑海涛')
  await page.getByText('是否开票').click()
  await page.getByText('开票', { exact: true }).click()
  await refused('请输入手机号')
  await page.getByPlaceholder('请输入手机号').fill('12012345678')
  await refused('请正确填写手机号')
  await page.getByPlaceholder('请输入手机号').fill('13912345678')
  await button(page, '生成合同').click()
  const first = await codes(page).getAttribute('src')

  await button(page, '重新签约').click()
  await page.clock.fastForward(5000)
  await button(page, '生成合同').click()
  await expect(codes(page)).not.toHaveAttribute('src', first!)
  const contract = { workOrderId: 'CW-3', userName: '郑海涛', userTel: '13912345678', needInvoice: true }
  expect((await world.requests('CreateSignContract')).map(({ body }) => body)).toEqual([contract, contract])
  expect(await world.requests('GetSignDetail')).toEqual([])

  await world.fail({ path: 'GetSignDetail', status: 400, body: ['查询繁忙'], times: 1 })
  await page.clock.fastForward(5000)
  await expect(phone.toast).toHaveText('查询繁忙')
  await world.setClock('2026-12-26T09:01:00')
  await page.clock.fastForward(5000)
  await expect(page.getByRole('status')).toHaveText('收款成功¥380')
  await page.clock.fastForward(5000)
  await button(page, '完成').click()
  await phone.called('close')
  expect(await world.requests('GetSignDetail')).toHaveLength(2)
})

test('an answer without a status is no payment, and what is known of the customer stays', async ({
  phone,
  world,
  page,
}) => {
  const userTel = '010-12345678'
  await world.patchOrder('CW-3', {
    record: { carInfo: { userTel } },
    answers: { 'CarAgentOrder/CreateSignContract': { qrOssUrl: '/phone/files/qr.png' } },
  })
  await phone.open('#/vehicleBusiness/orderSign/CW-3', { ...jon, platform: 'ios' })
  await expect(page.getByLabel('姓名')).not.toBeEditable()
  // The iPhone's keypad for telephone numbers has no hyphen, which this number needs.
  await expect(page.getByLabel('电话')).toHaveAttribute('type', 'text')
  await button(page, '生成合同').click()
  expect((await world.sent('CreateSignContract')).body).toMatchObject({ userTel })
  await button(page, '刷新').click()
  await world.sent('GetSignDetail')
  await expect(phone.toast).toBeHidden()
  await expect(page.getByText('请扫码进行签约收款')).toBeVisible()
})

test('collections are followed until all have come in, and the detail knows it', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/vehicleBusiness/orderDetail/CW-3', jon)
  await button(page, '客户收款').click()
  await expect(codes(page)).toHaveCount(2)
  expect(await phone.called('showRefresh')).toEqual([1])
  for (const [time, left] of [
    ['09:01', 1],
    ['09:02', 0],
  ] as const) {
    await world.setClock(`2026-12-26T${time}:00`)
    await page.clock.fastForward(5000)
    await expect(codes(page)).toHaveCount(left)
  }
  await expect(page.getByRole('status')).toHaveText(['收款成功￥380', '收款成功￥35'])

  const asked = (await world.requests(list)).length
  await page.clock.fastForward(5000)
  await phone.answer('getCustomerChargeList')
  await expect(phone.toast).toHaveText('加载中...')
  await page.clock.fastForward(5000)
  await phone.back()
  await expect(page.getByText('已收款')).toBeVisible()
  await expect(button(page, '客户收款')).toHaveCount(0)
  expect(await phone.called('showRefresh')).toEqual([2])
  expect(await world.requests(list)).toHaveLength(asked + 1)
})

test('a payment that comes in after the way back is known to the detail, too', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/vehicleBusiness/orderDetail/CW-3', jon)
  await button(page, '客户收款').click()
  await expect(codes(page)).toHaveCount(2)
  await world.setClock('2026-12-26T09:01:00')
  await page.clock.fastForward(5000)
  await expect(codes(page)).toHaveCount(1)
  await phone.back()
  await expect(button(page, '客户收款')).toBeVisible()
  await world.setClock('2026-12-26T09:02:00')
  await page.clock.fastForward(5000)
  await expect(page.getByText('已收款')).toBeVisible()
})

test('without collections there are words and another try', async ({ phone, world, page }) => {
  await world.fail({ path: list, status: 400, body: ['系统繁忙'], times: 1 })
  await world.fail({ path: list, status: 200, body: [], times: 1 })
  await phone.open('#/vehicleBusiness/customerCharge/CW-3', jon)
  await expect(page.getByText('系统繁忙').first()).toBeVisible()
  await button(page, '重新加载').click()
  await expect(page.getByText('抱歉,你查询的信息不存在')).toBeVisible()
  await button(page, '重新加载').click()
  await expect(codes(page)).toHaveCount(2)
  await world.setClock('2026-12-26T09:01:00')
  await page.clock.fastForward(5000)
  await expect(codes(page)).toHaveCount(1)
})

test('a time-out does not end the asking while another answer is on its way', async ({
  phone,
  world,
  page,
}) => {
  const held: (() => void)[] = []
  await page.route(`**/${list}*`, (route) => void held.push(() => void route.continue()), { times: 2 })
  await phone.open('#/vehicleBusiness/customerCharge/CW-3', jon)
  await expect.poll(() => held.length).toBe(1)
  await page.clock.runFor(5000)
  await expect.poll(() => held.length).toBe(2)
  await page.clock.runFor(5000)
  await expect(phone.toast).toHaveText('请求超时,请稍后再试')
  held[1]!()
  await expect(codes(page)).toHaveCount(2)
  await world.setClock('2026-12-26T09:01:00')
  await page.clock.fastForward(5000)
  await expect(codes(page)).toHaveCount(1)
})

test('an old "unpaid" brings no code back, and a failure takes none away', async ({ phone, world, page }) => {
  await phone.open('#/vehicleBusiness/customerCharge/CW-3', jon)
  await expect(codes(page)).toHaveCount(2)

  let deliver = () => {}
  const held = new Promise<void>((resolve) => (deliver = resolve))
  await page.route(
    `**/${list}*`,
    async (route) => {
      const response = await route.fetch()
      await held
      await route.fulfill({ response })
    },
    { times: 1 },
  )
  await phone.answer('getCustomerChargeList')
  await expect.poll(() => world.requests(list)).toHaveLength(2)
  await world.setClock('2026-12-26T09:01:00')
  await phone.answer('getCustomerChargeList')
  await expect(codes(page)).toHaveCount(1)
  await Promise.all([page.waitForEvent('requestfinished'), deliver()])

  await world.fail({ path: list, status: 400, body: ['系统繁忙'] })
  await phone.answer('getCustomerChargeList')
  await expect(phone.toast).toHaveText('获取收款列表失败,系统繁忙')
  await expect(codes(page)).toHaveCount(1)
})

test('a contract that needs no payment is known to the detail at once', async ({ phone, world, page }) => {
  await world.patchOrder('CW-4', {
    record: { orderInfo: { signUpStatus: 0 } },
    answers: { 'CarAgentOrder/CreateSignContract': { payStatus: 1 } },
  })
  await phone.open('#/vehicleBusiness/orderDetail/CW-4', jon)
  await button(page, '签约').click()
  await button(page, '生成合同').click()
  await expect(button(page, '完成')).toBeVisible()
  await world.patchOrder('CW-4', { record: { orderInfo: { signUpStatus: 1 } } })
  await phone.back()
  await expect(button(page, '提交结果')).toBeVisible()
  expect(await world.requests('GetSignDetail')).toEqual([])
})
