import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const general = (id: string) => `#/orderGeneral/${id}`
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const question = (page: Page) => page.locator('.van-dialog')
/** A point of the overlay that the dialog in its middle doesn't cover. */
const beside = { position: { x: 20, y: 20 } }

const expert = {
  roles: ['ROLES_YG'],
  login: { userName: 'DEMO000007', displayName: '测试员', userId: 'U-7' },
}
const record = 'MultipleOrder/RecordNonSelfOrder'

test.beforeEach(async ({ world }) => {
  await world.patchOrder('R-6102-3', { status: 6 })
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
})

/** Fills in a partner's order, except for the device's code. */
async function fillIn(page: Page) {
  await button(page, '确认').click()
  await page.getByPlaceholder('请填写或点击右侧扫描编码').last().fill('14400000001')
  await page.getByPlaceholder('请填写安装位置').fill('仪表台左侧下方')
}

for (const platform of ['android', 'ios'] as const)
  test(`a partner order is recorded on site and handed in (${platform})`, async ({ phone, world, page }) => {
    await phone.open(general('R-6102-3'), { ...expert, platform, scans: ['860000000051'] })
    await expect(page).toHaveTitle('施工信息')
    const sheet = page.getByRole('dialog').filter({ hasText: '施工人员' })
    await expect(sheet).toContainText('测试员')
    await expect(button(page, '关闭')).toBeVisible()
    expect((await world.sent('Common/TimeStamp')).query).toEqual({ workOrderId: 'R-6102-3' })
    expect((await world.sent('GetMultipleOrderById')).query).toEqual({ id: 'R-6102-3' })
    expect((await world.sent('GetRuleByResource')).body).toMatchObject({
      OrderType: '6102',
      Provider: 0,
      NodeCode: '6',
    })

    await button(page, '确认').click()
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请输入编码')
    await page.getByPlaceholder('请填写或点击右侧扫描编码').last().fill('14400000001')
    await page.getByPlaceholder('请填写安装位置').fill('仪表台左侧下方')
    await button(page, '扫码').first().click()
    await expect(page.getByPlaceholder('请填写或点击右侧扫描编码').first()).toHaveValue('860000000051')
    expect(await world.requests(record)).toEqual([])

    await button(page, '提交').dblclick()
    await expect(phone.toast).toHaveText('工单备案成功')
    await phone.called('close')
    const [submit, ...more] = await world.requests(record)
    expect(more).toEqual([])
    expect(submit!.headers).toHaveProperty('x-check-submit-repeat')
    expect(submit!.body).toMatchObject({
      ifSubmit: true,
      workGoodsInfo: [
        { workGoodsDetailOther: [{ workGoodsDetailExtra: [{ materialNo: '860000000051' }, {}] }] },
      ],
    })
    expect((await world.sent('SaveServicePersonLocation')).body).toMatchObject({
      serviceCode: 'DEMO000007',
      serviceName: '测试员',
      workOrderId: 'R-6102-3',
      appCode: 'AZ20261226000118',
    })

    // The phone hasn't closed the page. The result is stored, so the back button only asks to close again.
    await page.clock.fastForward(3000)
    await phone.back()
    await page.clock.fastForward(1000)
    await expect.poll(async () => (await phone.calls('close')).length).toBe(2)
    await expect(button(page, '提交')).toBeDisabled()
    expect(await world.requests(record)).toHaveLength(1)
  })

for (const platform of ['android', 'ios'] as const)
  test(`who does not tell where he is can record nothing (${platform})`, async ({ phone, page }) => {
    await phone.open(general('R-6102-3'), {
      ...expert,
      platform,
      place: { lat: 0, lng: 0, permisson: false },
    })
    await phone.called('close')
    await expect(phone.toast).toBeHidden()
    await expect(page).toHaveTitle('施工信息')
  })

test('a result whose answer was lost is not handed in again', async ({ phone, world, page }) => {
  await page.route(
    `**/${record}`,
    async (route) => {
      await route.fetch()
      await route.abort()
    },
    { times: 1 },
  )
  await phone.open(general('R-6102-3'), expert)
  await fillIn(page)
  await page.getByPlaceholder('请填写或点击右侧扫描编码').first().fill('860000000051')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('网络异常，请检查网络后重试')
  expect(await phone.calls('close')).toEqual([])

  // The servers have stored the result: the back button notices it, too, and sends no draft.
  await phone.back()
  await expect(phone.toast).toHaveText('工单备案成功')
  await phone.called('close')
  expect(await world.requests(record)).toHaveLength(1)
})

test('a result that never arrived does not count because the order was closed', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(general('R-6102-3'), expert)
  await fillIn(page)
  await page.getByPlaceholder('请填写或点击右侧扫描编码').first().fill('860000000051')
  await page.route(`**/${record}`, (route) => route.abort(), { times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('网络异常，请检查网络后重试')
  await world.patchOrder('R-6102-3', { status: 10 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('工单状态已变更，请刷新后重试')
  expect(await phone.calls('close')).toEqual([])
})

test('the form opens without the roles, and goes in without photo rules that nobody can name', async ({
  phone,
  world,
  page,
}) => {
  await world.recover()
  await world.fail({ path: 'GetRuleByResource', status: 400, body: ['规则服务不可用'], times: 1 })
  await world.patchOrder('R-6102-3', {
    record: { workServiceInfo: { serviceCode: 'wangwuab12', serviceName: '王五' } },
  })
  await page.route('**/GetUserAppRoles', () => undefined)
  await phone.open(general('R-6102-3'), expert)
  await fillIn(page)
  await page.getByPlaceholder('请填写或点击右侧扫描编码').first().fill('860000000051')
  await button(page, '提交').click()
  // Rules that come only at the submit count.
  await expect(phone.toast).toHaveText('工单附件信息不完整')
  expect(await world.requests(record)).toEqual([])

  await world.fail({ path: 'GetRuleByResource', status: 400, body: ['规则服务不可用'] })
  await phone.open(general('R-6102-3'), expert)
  await fillIn(page)
  await page.getByPlaceholder('请填写或点击右侧扫描编码').first().fill('860000000051')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('工单备案成功')
})

test.describe('an order that was changed elsewhere', () => {
  const conflict = (times: number) => ({ path: record, status: 200, body: { edited: true }, times })
  const text = '该数据已更新，请确认是否覆盖已更新数据'

  test('is overwritten only when the user says so', async ({ phone, world, page }) => {
    await world.fail(conflict(2))
    await phone.open(general('R-6102-3'), expert)
    await fillIn(page)
    await button(page, '保存').click()
    await expect(question(page)).toContainText(text)
    await page.locator('.van-overlay').last().click(beside)
    await expect(question(page)).toBeHidden()

    await button(page, '保存').click()
    await question(page).getByText('是', { exact: true }).click()
    await expect(phone.toast).toHaveText('工单备案保存成功')
    const saves = await world.requests(record)
    expect(saves.map(({ headers }) => headers.skipcheck)).toEqual([undefined, undefined, 'true'])
    await expect(page.getByPlaceholder('请填写安装位置')).toHaveValue('仪表台左侧下方')

    await button(page, '保存').click()
    await expect.poll(async () => (await world.requests(record)).length).toBe(4)
    expect((await world.sent(record)).headers).not.toHaveProperty('skipcheck')
  })

  test('is handed in over the changes, or left to them', async ({ phone, world, page }) => {
    await world.fail(conflict(1))
    await phone.open(general('R-6102-3'), expert)
    await fillIn(page)
    await page.getByPlaceholder('请填写或点击右侧扫描编码').first().fill('860000000051')
    await button(page, '提交').click()
    await expect(question(page)).toContainText(`${text}并提交`)
    await question(page).getByText('否', { exact: true }).click()
    await phone.called('close')
    expect(await world.requests(record)).toHaveLength(1)
  })
})

test.describe('the back button', () => {
  const closings = async (phone: { calls(service: 'close'): Promise<unknown[]> }) =>
    (await phone.calls('close')).length

  test('saves once and closes the page', async ({ phone, world, page }) => {
    await world.fail({ path: record, held: true, times: 1 })
    await phone.open(general('R-6102-3'), expert)
    await fillIn(page)
    await phone.back()
    await phone.back()
    await expect(phone.toast).toHaveText('正在处理，请稍候')
    await world.release()
    await expect(phone.toast).toHaveText('工单备案保存成功')
    await phone.called('close')
    const [save, ...more] = await world.requests(record)
    expect(save!.body).toMatchObject({ ifSubmit: false })
    expect(more).toEqual([])
  })

  test('lets nobody else be named in the open team sheet while it saves', async ({ phone, world, page }) => {
    await world.fail({ path: record, held: true, times: 1 })
    await phone.open(general('R-6102-3'), expert)
    const account = page.getByPlaceholder('请输入工号')
    await expect(account).toHaveCSS('pointer-events', 'auto')
    await phone.back()
    await world.sent(record)
    await expect(account).toHaveCSS('pointer-events', 'none')
    await world.release()
    await phone.called('close')
  })

  test('leaves an order that never came, and sends nothing', async ({ phone, world, page }) => {
    await world.fail({ path: 'GetMultipleOrderById', status: 400, body: ['无权查看'] })
    await phone.open(general('R-6102-3'), expert)
    await expect(page.getByText('无权查看')).toBeVisible()
    await phone.back()
    await phone.called('close')
    expect(await world.requests(record)).toEqual([])
  })

  test('asks before entries get lost, however the save has failed', async ({ phone, world, page }) => {
    await world.fail({ path: record, status: 500 })
    await phone.open(general('R-6102-3'), expert)
    await fillIn(page)
    await phone.back()
    await expect(question(page)).toContainText('内容尚未保存')
    await question(page).getByText('取消').click()
    await expect(page.getByPlaceholder('请填写安装位置')).toHaveValue('仪表台左侧下方')
    expect(await closings(phone)).toBe(0)

    await expect(question(page)).toBeHidden()
    await phone.back()
    await button(page, '离开').click()
    await phone.called('close')
  })

  test('returns to the detail, from where the form opens as it was left', async ({ phone, world, page }) => {
    await phone.open('#/orderDetail/R-6102-3?orderType=6102', expert)
    await button(page, '提交结果').click()
    await fillIn(page)
    await phone.back()
    await expect(page).toHaveTitle('工单详情')
    expect(await closings(phone)).toBe(0)

    // On the detail the back button is the phone's own again, and saves nothing.
    await phone.back()
    expect(await world.requests(record)).toHaveLength(1)

    await button(page, '提交结果').click()
    await expect(page.getByPlaceholder('请填写安装位置')).toHaveValue('仪表台左侧下方')
    await expect(button(page, '确认')).toBeHidden()
    await expect.poll(async () => (await world.requests('GetMultipleOrderById')).length).toBeGreaterThan(2)
    expect(await world.requests(record)).toHaveLength(1)
  })
})

test.describe('several services in one order', () => {
  const save = 'MultipleOrder/RecordMultipleOrder'
  const amounts = (page: Page) => page.locator('.van-stepper__input')

  test.beforeEach(({ world }) =>
    world.patchOrder('6101-6', {
      record: {
        signType: 2,
        workServiceInfo: { carServiceRelation: 0 },
        workFeeInfo: { payType: 1, payStatus: 0, price: null, payAblePrice: null },
        workGoodsInfo: ['车辆年检代办', '钥匙寄存'].map((goodsName) => ({ workGoodsInfo: { goodsName } })),
      },
    }),
  )

  test('are counted, and paid for on site', async ({ phone, world, page }) => {
    await phone.open(general('6101-6'), expert)
    await button(page, '确认').click()
    await expect(page.getByText('点击客户付款进行查看')).toBeVisible()
    await button(page, '客户付款').click()
    await expect(phone.toast).toHaveText('请填写商品数量')
    await amounts(page).first().fill('120')
    await amounts(page).last().fill('120')
    await amounts(page).last().blur()
    await expect(phone.toast).toHaveText('所有商品数量之和不可大于200')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('提交失败，所有商品数量之和不可大于200')
    await button(page, '客户付款').click()
    await expect(phone.toast).toHaveText('所有商品数量之和不可大于200')
    expect(await world.requests(save)).toEqual([])

    await amounts(page).last().fill('80')
    // An empty answer doesn't say that there is nothing to pay.
    await world.fail({ path: 'MultipleOrder/AddFeeInfo', status: 200, body: {}, times: 1 })
    await button(page, '客户付款').click()
    await expect(phone.toast).toHaveText('服务器异常,请稍后再试')
    await world.fail({ path: 'MultipleOrder/AddFeeInfo', status: 200, body: { payType: 2 }, times: 1 })
    await button(page, '客户付款').click()
    await expect(phone.toast).toHaveText('本单无需在线支付')

    await button(page, '客户付款').dblclick()
    await expect(page).toHaveURL(/orderPayment\/6101-6\?orderType=6101&custId=\w+&isCust=\d&source=1$/)
    expect((await world.requests(save)).map(({ body }) => body)).toMatchObject([
      { ifSubmit: false },
      { ifSubmit: false },
      { ifSubmit: false },
    ])
    expect(await world.requests('MultipleOrder/AddFeeInfo')).toHaveLength(3)

    await expect(button(page, '取消支付')).toBeVisible()
    await world.patchOrder('6101-6', { record: { workFeeInfo: { payStatus: 1, price: 90 } } })
    await page.clock.fastForward(5000)
    await button(page, '完成').click()
    await expect(page.getByText('已付款')).toBeVisible()
    await expect(page.getByText('￥90')).toBeVisible()
    await expect(amounts(page).first()).toBeDisabled()
    await expect(button(page, '客户付款')).toBeHidden()
  })

  test('stay on the screen when the back button saves them', async ({ phone, world, page }) => {
    await phone.open(general('6101-6'), expert)
    await button(page, '确认').click()
    await amounts(page).first().fill('2')
    await amounts(page).last().fill('1')
    await phone.back()
    await expect(phone.toast).toHaveText('综合服务备案保存成功')
    await expect(amounts(page).first()).toHaveValue('2')

    // A refused draft doesn't keep the customer from paying.
    await world.fail({ path: save, status: 400, body: ['备注含有敏感词'], times: 1 })
    await button(page, '客户付款').click()
    await expect(phone.toast).toHaveText('备注含有敏感词')
    await expect(amounts(page).first()).toBeHidden()
    await phone.back()
    await expect(page).toHaveTitle('施工信息')
    await expect(amounts(page).first()).toHaveValue('2')
    expect(await phone.calls('close')).toEqual([])
    expect(await world.requests(save)).toHaveLength(3)
  })
})

test('what is written while a request runs stays', async ({ phone, world, page }) => {
  await phone.open(general('R-6102-3'), expert)
  await fillIn(page)
  const place = page.getByPlaceholder('请填写安装位置')
  await world.fail({ path: record, delay: 800, times: 1 })
  await button(page, '保存').click()
  await place.focus()
  await page.keyboard.type('，靠近保险盒')
  await expect(phone.toast).toHaveText('工单备案保存成功')
  await expect(place).toHaveValue('仪表台左侧下方，靠近保险盒')

  await button(page, '保存').click()
  await expect.poll(async () => (await world.requests(record)).length).toBe(2)
  expect((await world.sent(record)).body).toMatchObject({
    workGoodsInfo: [
      {
        workGoodsDetailOther: [{ workGoodsDetailOtherInfo: { locationName: '仪表台左侧下方，靠近保险盒' } }],
      },
    ],
  })
})
