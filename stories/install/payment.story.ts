import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'
import { staleOrder } from './gateway'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const question = (page: Page) => page.locator('.van-dialog')
const code = (page: Page) => page.getByAltText('付款码')

const onSite = '#/orderPayment/P-0101-6?orderType=0101&custId=J1&isCust=1&source=1'
const ofNewOrder = (custId: string, orderType = '0101', id = 'WO-5') =>
  `#/orderPayment/${id}?orderType=${orderType}&custId=${custId}&isCust=1`
const status = 'OnlinePayment/CheckPayStatus'

test.beforeEach(({ world }) => world.setClock('2026-12-26T09:00:00'))

test.describe('on site the customer', () => {
  test.beforeEach(async ({ phone, page }) => {
    await phone.open('#/orderDetail/P-0101-6?orderType=0101')
    await expect(page).toHaveTitle('工单详情')
    await phone.go(onSite)
    await expect(code(page)).toBeVisible()
  })

  test('scans, pays and is told so', async ({ phone, world, page }) => {
    await expect(page.getByText('￥260').first()).toBeVisible()
    await expect(page.locator('footer button')).toHaveText(['取消支付'])
    expect((await world.sent('OnlinePayment/GetPayOrder')).body).toEqual({
      type: 0,
      payWay: 0,
      businessModel: 1,
      workOrderId: 'P-0101-6',
    })
    expect(await world.requests('GetPayModeForadmin')).toEqual([])

    await world.patchOrder('P-0101-6', { record: { workFeeInfo: { payStatus: 1 } } })
    await page.clock.fastForward(5000)
    await expect(page.getByText('付款成功')).toBeVisible()
    const { length } = await world.requests(status)
    await page.clock.fastForward(15_000)
    expect(await world.requests(status)).toHaveLength(length)

    await button(page, '完成').dblclick()
    await expect(page).toHaveTitle('工单详情')
    await page.clock.fastForward(5000)
    await expect(page).toHaveTitle('工单详情')
    for (const service of ['paymentBack', 'close'] as const) expect(await phone.calls(service)).toEqual([])
    await expect(page.getByText('付款成功')).toBeVisible()
  })

  test('pays just before the code is left, and the order says so', async ({ phone, world, page }) => {
    await world.patchOrder('P-0101-6', { record: { workFeeInfo: { payStatus: 1 } } })
    await phone.back()
    await expect(page).toHaveTitle('工单详情')
    await expect(page.getByText('付款成功')).toBeVisible()
  })

  test('changes his mind; after a refusal the code still stands', async ({ phone, world, page }) => {
    const cancel = 'OnlinePayment/CancelPayOrder'
    const answer = async (text: string) => {
      await button(page, '取消支付').click()
      await question(page).getByText(text, { exact: true }).click()
    }
    await answer('取消')
    await expect(question(page)).toBeHidden()
    expect(await world.requests(cancel)).toEqual([])

    await world.fail({ path: cancel, status: 400, body: ['客户正在支付'], times: 1 })
    await answer('确认')
    await expect(phone.toast).toHaveText('客户正在支付')
    await expect(code(page)).toBeVisible()

    await answer('确认')
    await expect(phone.toast).toHaveText('支付二维码已失效！')
    await expect(page).toHaveTitle('工单详情')
    expect((await world.sent(cancel)).query).toEqual({ workOrderId: 'P-0101-6' })
  })

  test('pays while the cancelling is being confirmed', async ({ world, page }) => {
    await button(page, '取消支付').click()
    await expect(question(page)).toBeVisible()
    await world.patchOrder('P-0101-6', { record: { workFeeInfo: { payStatus: 1 } } })
    await page.clock.fastForward(5000)
    await expect(page.getByText('付款成功')).toBeVisible()
    await question(page).getByText('确认', { exact: true }).click()
    await expect(button(page, '完成')).toBeEnabled()
    expect(await world.requests('CancelPayOrder')).toEqual([])
  })

  test('has paid a moment before the cancelling is confirmed', async ({ phone, world, page }) => {
    await button(page, '取消支付').click()
    await expect(question(page)).toBeVisible()
    await world.patchOrder('P-0101-6', { record: { workFeeInfo: { payStatus: 1 } } })
    await question(page).getByText('确认', { exact: true }).click()
    await expect(phone.toast).toHaveText('客户已支付，无法取消')
    await page.clock.fastForward(5000)
    await expect(page.getByText('付款成功')).toBeVisible()
  })

  test('gets a new code, once for two taps', async ({ phone, world, page }) => {
    const old = await code(page).getAttribute('src')
    await world.setClock('2026-12-26T09:00:05')
    await page.getByText('若二维码已失效，请点击刷新').dblclick()
    await expect(phone.toast).toHaveText('二维码已刷新')
    await expect(code(page)).not.toHaveAttribute('src', old!)
    expect(await world.requests('GetPayOrder')).toHaveLength(2)
  })
})

test('an answer that comes after the screen was left starts nothing', async ({ phone, world, page }) => {
  await world.fail({ path: 'GetPayOrder', delay: 500, times: 1 })
  await world.fail({ path: 'GetPayModeForadmin', delay: 500, status: 400, body: ['结算中心维护中'] })
  await phone.open('#/orderDetail/P-0101-6?orderType=0101')
  for (const screen of [onSite, ofNewOrder('J1')]) {
    await phone.go(screen)
    await expect(page.getByText('加载中…')).toBeVisible()
    await page.goBack()
    await expect(page).toHaveTitle('工单详情')
  }
  await expect
    .poll(async () => (await world.requests('GetPay')).map((request) => request.status))
    .toEqual([200, 400])
  await page.clock.fastForward(10_000)
  await expect(page).toHaveTitle('工单详情')
  expect(await world.requests(status)).toEqual([])
  for (const service of ['paymentBack', 'close'] as const) expect(await phone.calls(service)).toEqual([])
})

test('only a payment that is due shows a code, and one without a link its other ways', async ({
  phone,
  world,
  page,
}) => {
  const answer = (body: object) => world.fail({ path: 'GetPayOrder', status: 200, body, times: 1 })
  await answer({ payStatus: 2, payInfo: { payUrl: 'https://pay.example.com/1' } })
  await phone.open(onSite)
  await expect(page.getByText('退款中')).toBeVisible()
  await expect(code(page)).toBeHidden()

  await answer({ payStatus: 0, payInfo: { payUrl: null } })
  await phone.open(ofNewOrder('J1'))
  await expect(phone.toast).toHaveText('二维码获取错误')
  await expect(button(page, '已通过其他方式支付')).toBeVisible()
  await page.getByText('若二维码已失效，请点击刷新').click()
  await expect(code(page)).toBeVisible()
})

test.describe('a new order', () => {
  const modes = 'GetPayModeForadmin'

  for (const [orderType, asked] of [
    ['0102', { isBefore: false, afterSaleType: 2 }],
    ['6103', { isBefore: true }],
  ] as const)
    test(`of type ${orderType} is paid by code where nothing else is allowed`, async ({
      phone,
      world,
      page,
    }) => {
      await phone.open(ofNewOrder('J3', orderType), { roles: ['ROLES_QYYY'] })
      await expect(code(page)).toBeVisible()
      await expect(page.locator('footer')).toBeHidden()
      expect((await world.sent(modes)).body).toEqual({ custId: 'J3', isCustomer: 1, ...asked })

      await world.patchOrder('WO-5', { record: { workFeeInfo: { payStatus: 1 } } })
      await page.clock.fastForward(5000)
      await button(page, '完成').dblclick()
      expect(await phone.called('paymentBack')).toEqual([true])
    })

  test('can have been paid elsewhere, or by code after all', async ({ phone, page }) => {
    await phone.open(ofNewOrder('J1'))
    await button(page, '已通过其他方式支付').click()
    await expect(page).toHaveTitle('上传费用附件')
    await expect(page).toHaveURL(/paymentOther\/WO-5\?orderType=0101&isCust=1&custSettleId=J1$/)
    await button(page, '扫码支付').click()
    await expect(code(page)).toBeVisible()
    await expect(page).toHaveURL(/orderPayment\/WO-5\?orderType=0101&custId=J1&isCust=1$/)
  })

  test('that can only be paid by transfer never shows a code', async ({ phone, world, page }) => {
    await phone.open(ofNewOrder('J6'))
    await expect(page).toHaveURL(/paymentOther\/WO-5\?orderType=0101&isCust=1&onlyOnline=true$/)
    await expect(page.locator('footer button')).toHaveText(['提交'])
    await page.goBack()
    expect(await phone.called('paymentBack')).toEqual([false])
    await expect(page).toHaveTitle('上传费用附件')
    expect(await world.requests('GetPayOrder')).toEqual([])
  })

  for (const [why, reply, text] of [
    ['that nobody may pay here', { Data: [{ PayModeName: '周期结算' }] }, '无可用的付款方式，请至PC端操作'],
    ['of an unknown unit', { HasErrors: true, AllMessages: '未找到结算单位' }, '未找到结算单位'],
  ] as const)
    test(`${why} says so and ends`, async ({ phone, world, page }) => {
      await world.fail({ path: modes, status: 200, body: reply })
      await phone.open(ofNewOrder('J1'))
      await expect(page.getByText(text)).toBeVisible()
      if (!('HasErrors' in reply)) await question(page).getByText('确认').click()
      expect(await phone.called('paymentBack')).toEqual([false])
      expect(await world.requests('GetPayOrder')).toEqual([])
    })
})

test.describe('the proof of a payment', () => {
  const proof = (unit = 'C1') => `#/paymentOther/WO-5?orderType=0101&custSettleId=${unit}&isCust=1`
  const payment = 'InstallOrder/SubmitPaymentWorkOrder'
  const audit = 'WorkflowRuntime/Audit'

  const photograph = async (page: Page) => {
    const photos = button(page, '其他照片')
    const before = await photos.count()
    await button(page, '添加照片').click()
    await expect(photos.nth(before)).toBeVisible()
  }

  test('is handed in with its pictures, and the order goes on', async ({ phone, world, page }) => {
    await phone.open(proof(), { camera: 2 })
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请上传费用附件')

    await photograph(page)
    expect(await phone.called('uploadImg')).toEqual([2, 9, false])
    await button(page, '提交').dblclick()
    await expect(phone.toast).toHaveText('提交成功')
    expect(await phone.called('paymentBack')).toEqual([false])

    expect((await world.sent('GetRuntimeItem')).query).toEqual({
      targetEntityId: 'WO-5',
      workflowItemCode: 'Install001',
    })
    const sent = (await world.requests()).slice(-3)
    expect(sent.map(({ path }) => path)).toEqual(['InstallOrder/CheckPayment', payment, audit])
    const picture = {
      workOrderId: 'WO-5',
      sourceType: 11,
      resourceId: expect.any(String),
      resourceName: '',
      remindContent: '',
      remark: '',
      url: expect.stringMatching(/\?x-oss-process=image\/resize,p_50$/),
    }
    expect(sent[1]!.body).toEqual({
      workOrderId: 'WO-5',
      payType: 0,
      payTypeName: '预付账款',
      paySource: 2,
      workResourceInfo: [expect.objectContaining(picture), expect.objectContaining(picture)],
    })
    expect(sent[2]!.body).toMatchObject({ statusCode: 'PASS', remark: '支付完成', stepNodeCode: 'Pay' })
    expect(sent[2]!.body).not.toHaveProperty('auditStatus')
    expect((await world.order('WO-5')).status).toBe(3)
  })

  test('accepts no order that has gone on without it', async ({ phone, world, page }) => {
    await phone.open(proof())
    await photograph(page)
    await world.decide('WO-5', 'ben', 'PASS')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('当前流程已被处理，请刷新后重试')
    expect((await world.order('WO-5')).status).toBe(3)
  })

  test('goes to the servers although the step that it completes cannot be read', async ({
    phone,
    world,
    page,
  }) => {
    await world.fail({ path: 'GetRuntimeItem', status: 500, times: 2 })
    await phone.open(proof())
    await photograph(page)
    // After the first failure the order may have gone on: only a refusal lets its step be read again.
    for (const [status, notice] of [
      [500, '系统异常'],
      [400, '流程繁忙'],
    ] as const) {
      await world.fail({ path: audit, status, body: [notice], times: 1 })
      await button(page, '提交').click()
      await expect(phone.toast).toHaveText(notice)
      expect((await world.sent(audit)).body).toEqual({
        targetEntityId: 'WO-5',
        workflowItemCode: 'Install001',
      })
      expect(await world.requests('GetRuntimeItem')).toHaveLength(2)
    }
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('提交成功')
    expect(await world.requests(payment)).toHaveLength(1)
  })

  test('takes along a picture that the phone hands over late', async ({ phone, world, page }) => {
    await phone.open(proof())
    await photograph(page)
    await phone.set({ camera: null })
    await button(page, '添加照片').click()

    await world.fail({ path: 'CheckPayment', held: true, times: 1 })
    await button(page, '提交').click()
    await world.sent('CheckPayment')
    await world.fail({ path: 'AddResourceItem', delay: 1000, times: 1 })
    await phone.answer('getUploadImgUrl', ['/phone/files/late.jpg'])
    await expect.poll(() => world.requests('AddResourceItem')).toHaveLength(2)
    await world.release()
    expect((await world.sent(payment)).body).toMatchObject({
      workResourceInfo: [{}, { filename: 'late.jpg' }],
    })
  })

  test('is sent once, however often the order fails to go on', async ({ phone, world, page }) => {
    await world.fail({ path: audit, status: 400, body: ['流程繁忙'], times: 2 })
    await phone.open(proof())
    await photograph(page)
    for (const tries of [1, 2]) {
      await button(page, '提交').click()
      await expect.poll(async () => (await world.requests(audit)).length).toBe(tries)
      await expect(phone.toast).toHaveText('流程繁忙')
    }
    await expect(button(page, '其他照片')).toHaveCount(1)
    await expect(page.getByRole('button', { name: /^(添加照片|删除|扫码支付)/ })).toHaveCount(0)

    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('提交成功')
    await phone.called('paymentBack')
    for (const path of ['CheckPayment', payment]) expect(await world.requests(path)).toHaveLength(1)
  })

  test('is not sent again when its answers get lost, nor is the next step decided', async ({
    phone,
    world,
    page,
  }) => {
    await phone.open(proof())
    await photograph(page)
    const loseAnswer = async (path: string) => {
      await world.fail({ path, held: true, times: 1 })
      await button(page, '提交').click()
      await world.sent(path)
      await page.clock.runFor(10_000)
      await expect(phone.toast).toHaveText('请求超时,请稍后再试')
      await world.release()
      await expect.poll(async () => (await world.sent(path)).status).toBe(200)
    }
    await loseAnswer(payment)
    await loseAnswer(audit)
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText(staleOrder)
    await phone.called('paymentBack')
    for (const path of [payment, audit]) expect(await world.requests(path)).toHaveLength(1)
  })

  test('holds the page until all is sent', async ({ phone, world, page }) => {
    await world.fail({ path: 'SubmitPaymentOrder', held: true })
    await world.patchOrder('0103-6', { status: 16, record: { workFeeInfo: { payStatus: 0 } } })
    await phone.open(ofNewOrder('J1', '0103', '0103-6'))
    await button(page, '已通过其他方式支付').click()
    await photograph(page)
    await button(page, '提交').click()
    await world.sent('OnlinePayment/SubmitPaymentOrder')
    await page.evaluate(() => history.back())
    await expect(phone.toast).toHaveText('正在处理，请稍候')
    await phone.back()
    await world.release()
    await expect(phone.toast).toHaveText('提交成功')
    await page.evaluate(() => history.back())
    await expect(page).toHaveTitle('上传费用附件')
    expect((await world.sent('SubmitPaymentOrder')).body).toMatchObject({
      workResourceInfo: [{ sourceType: 2 }],
    })
    await phone.called('paymentBack')
  })

  test('is not needed when the customer has paid by code meanwhile', async ({ phone, world, page }) => {
    await phone.open(proof('J1'))
    await photograph(page)
    await world.patchOrder('WO-5', { record: { workFeeInfo: { payStatus: 1 } } })
    await button(page, '提交').click()
    await expect(page.getByText('付款成功')).toBeVisible()
    expect(await world.requests(payment)).toEqual([])

    // Without a payment code to go back to, the page closes and doesn't say that the payment succeeded.
    await phone.open(`${proof('J6')}&onlyOnline=true`)
    await photograph(page)
    await button(page, '提交').click()
    await phone.called('paymentBack')
    expect(await page.getByText('付款成功').count()).toBe(0)
    expect(await world.requests(payment)).toEqual([])
  })
})

test.describe('a fee with several payees', () => {
  const address = '#/scanPayment?id=P-0101-6&payBodyMsg=安装服务费&appCode=JX-6'
  const links = 'WeChat/GetPayCodeUrl'
  const queries = 'WeChat/GetPayOrderInfo'
  const tab = (page: Page, place: number) => page.getByRole('tab').nth(place)
  const codeOf = (page: Page, place: number) =>
    page.locator('.van-tab__panel').nth(place).getByAltText('付款码')

  test('is paid item by item, each with its own code', async ({ phone, world, page }) => {
    await phone.open(address)
    await expect(page.getByRole('tab')).toHaveText(['Varnok', 'Zelmo电子', '付款码'])
    await expect(tab(page, 1)).toHaveAttribute('aria-selected', 'true')
    await expect(codeOf(page, 1)).toBeVisible()
    expect((await world.sent(links)).body).toEqual({
      OutTradeNo: 'P-0101-6-F2-2',
      Body: '安装服务费',
      Attach: 'P-0101-6-F2,JX-6',
      TotalFee: 1990,
      ProductId: 'P-0101-6-F2',
      GoodsTag: '流量服务一年',
      PayPlatform: 0,
    })

    // The customer may be scanning the code: a tap on the present item's tab leaves it alone.
    await tab(page, 1).click()
    // The third item's code arrives only after the user has gone back to the second item.
    await world.fail({ path: links, held: true, times: 1 })
    await tab(page, 2).click()
    await expect.poll(async () => (await world.requests(links)).length).toBe(2)
    await tab(page, 1).click()
    await expect(codeOf(page, 1)).toBeVisible()
    const answers = expect.poll(async () => (await world.requests(links)).map(({ status }) => status))
    await answers.toEqual([200, 0, 200])
    const shown = await codeOf(page, 1).getAttribute('src')
    await world.release()
    await answers.toEqual([200, 200, 200])
    expect(await codeOf(page, 1).getAttribute('src')).toBe(shown)
    await expect(codeOf(page, 2)).toBeHidden()

    await world.setClock('2026-12-26T09:00:12')
    await page.clock.fastForward(5000)
    await expect(phone.toast).toHaveText('付款成功')
    expect((await world.sent(queries)).query).toMatchObject({ outTradeNo: 'P-0101-6-F2-3', payPlatform: '0' })
    const { length } = await world.requests(queries)
    await page.clock.fastForward(15_000)
    expect(await world.requests(queries)).toHaveLength(length)
  })

  test('is waited for two minutes', async ({ phone, world, page }) => {
    await phone.open('#/orderDetail/P-0101-6?orderType=0101')
    await expect(page).toHaveTitle('工单详情')
    await phone.go(address)
    await expect(codeOf(page, 1)).toBeVisible()
    for (let asked = 1; asked <= 24; asked++) {
      await expect(page).toHaveTitle('本单费用')
      await page.clock.fastForward(5000)
      // One more than `asked`: the first query was sent before the code was shown.
      await expect.poll(async () => (await world.requests(queries)).length).toBe(asked + 1)
    }
    await expect(phone.toast).toHaveText('二维码超时')
    await expect(page).toHaveTitle('工单详情')
  })

  test('shows no code for what is free', async ({ phone, world, page }) => {
    const free = { id: 'F1', platformType: 1, payAblePrice: 0, payItemStatus: 0, workFeeDetail: [] }
    const due = { ...free, id: 'F2', payAblePrice: 5 }
    await world.fail({ path: 'GetFeeInfoByPay', status: 200, body: { workFeeItems: [free, due] } })
    await phone.open(address)
    await expect(page.getByText('您当前支付金额为0元, 无需付款！')).toBeVisible()
    await tab(page, 0).click()
    await expect(code(page)).toBeHidden()
    expect(await world.requests('WeChat/')).toEqual([])
  })
})
