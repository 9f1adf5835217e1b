import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'
import { answer, button, row } from './resultSteps'

const jon = { person: 'jon' }
const post = 'CarAgentDistribute'
const dialog = (page: Page) => page.locator('.van-dialog')
const settings = (data: object) => ({ path: 'DeliveryReturnSettings', status: 200, body: { data } })
const me = { operId: 'U10', operCode: 'liwei01', operName: '李伟' }

test('a dispatched order is accepted as it was settled, once', async ({ page, phone, world }) => {
  const record = {
    orderInfo: { appCode: 'A', requireTime: '2026-03-22T15:00:00' },
    receiveMethod: 2,
    returnMethod: 2,
    returnInfo: { returnName: '甲' },
    x: 1,
  }
  await world.patchOrder('CW-2', { answers: { 'CarAgentOrder/GetVhsFileInfo': record } })
  await world.fail(settings({ deliveryType: '2', returnType: '2' }))
  await phone.open('#/vehicleBusiness/orderAccept/CW-2', jon)
  await expect(answer(page, '资料交付方式', '车管所会面')).toBeDisabled()
  await expect(answer(page, '资料归还方式', '现场归还')).toBeDisabled()
  await expect(row(page, '接单人员')).toContainText('李伟(liwei01)')
  await expect(page.getByText('资料收件')).toBeHidden()

  await world.fail({ path: 'GetOrderByRelationCode', status: 400, body: ['繁忙'] })
  await button(page, '接单').dblclick()
  await expect(phone.toast).toHaveText('接单成功')
  await phone.called('close')
  expect((await world.sent('CheckCommercialVehicle')).query).toEqual({ workOrderId: 'CW-2', userId: 'U10' })
  const [sent, ...more] = (await world.requests(post)).map(
    ({ body }) => body as { receiveInfo: typeof record },
  )
  expect(more).toEqual([])
  expect(sent).toEqual({
    type: 1,
    workOrderId: 'CW-2',
    operatingInfo: me,
    receivePersonInfo: {},
    receiveInfo: { ...record, returnInfo: expect.anything() },
  })
  expect(Object.values(sent!.receiveInfo.returnInfo)).toEqual(Array(9).fill(null))
})

test('an acceptance asks once more for the order, which names the receiver', async ({
  page,
  phone,
  world,
}) => {
  const receiveInfo = { receiveUserId: 'U5', receiveLoginName: 'zhaomn7788', receiveName: '赵敏' }
  await world.patchOrder('CW-2', { record: { fileReceiveReturnInfo: { receiveInfo } } })
  await world.fail({ path: 'GetVhsOrderDetail', status: 500, times: 1 })
  await phone.open('#/vehicleBusiness/orderAccept/CW-2', jon)
  await expect(page.getByText('部分信息加载失败，点击重试')).toBeVisible()
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('接单成功')
  expect((await world.sent(post)).body).toMatchObject({ receivePersonInfo: { operId: 'U5' } })
})

test('related orders are told of before the form is checked', async ({ page, phone, world }) => {
  await phone.open('#/vehicleBusiness/orderAccept/CW-T1', jon)
  await button(page, '接单').click()
  await expect(dialog(page)).toContainText(
    '本单为组合科目工单，接单/派单后请关注与本单关联的工单（工单编号CW20261223-CW-T2、车架号LFV2A21K8G4017753，需同一',
  )
  await button(page, 'LFV2A21K8G4017753').click()
  await expect(phone.toast).toHaveText('复制成功')
  await button(dialog(page), '确认').click()
  await expect(phone.toast).toHaveText('请选择资料交付方式')

  await world.patchOrder('CW-T3', {
    answers: { 'VehicleOrder/GetPostMortgageInfo': { relatedAppCode: 'A' } },
  })
  await phone.open('#/vehicleBusiness/orderAccept/CW-T3', jon)
  await button(page, '接单').click()
  await expect(dialog(page)).toContainText('本单为vu接力融工单，接单/派单后请关注与本单关联的工单需同一')
  await button(dialog(page), '取消').click()

  await world.patchOrder('CW-T3', { record: { orderInfo: { mortgageInfoJson: '{"Post' } } })
  await phone.open('#/vehicleBusiness/orderAccept/CW-T3', jon)
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('车务数据解析失败')
  expect(await world.requests(post)).toEqual([])
})

test('a warning that comes late asks nobody who has gone back meanwhile', async ({ page, phone, world }) => {
  await phone.open('#/vehicleBusiness/orderDetail/CW-T1', jon)
  await button(page, '接单').click()
  await expect(page).toHaveURL(/orderAccept/)
  await world.fail({ path: 'CheckCommercialVehicle', held: true, times: 1 })
  const asked = page.waitForRequest(/CheckCommercialVehicle/)
  await expect(page.getByText('资料交付方式')).toBeVisible()
  await button(page, '接单').click()
  const late = await asked
  await phone.back()
  await expect(page).toHaveURL(/orderDetail/)
  await world.release()
  await (await late.response())?.finished()
  await page.clock.runFor(1000)
  await expect(dialog(page)).toBeHidden()
})

test('nor does the last question before a dispatch', async ({ page, phone, world }) => {
  await world.patchOrder('CW-1', { record: { fileReceiveReturnInfo: { returnMethod: 3 } } })
  await phone.open('#/vehicleBusiness/orderDetail/CW-1', jon)
  await button(page, '分派').click()
  await expect(page).toHaveURL(/orderDistribute/)
  await answer(page, '资料交付方式', '快递邮寄').click()
  await button(page, '本人').click()
  await page.getByRole('button', { name: '赵敏【7788】' }).click()
  await world.fail({ path: 'CheckCommercialVehicle', held: true, times: 1 })
  const asked = page.waitForRequest(/CheckCommercialVehicle/)
  await button(page, '分派').click()
  const late = await asked
  await phone.back()
  await expect(page).toHaveURL(/orderDetail/)
  await world.release()
  await (await late.response())?.finished()
  await page.clock.runFor(1000)
  await expect(dialog(page)).toBeHidden()
})

test('a dispatch is checked first, then warned of, then confirmed', async ({ page, phone, world }) => {
  await world.patchOrder('CW-1', {
    record: { fileReceiveReturnInfo: { returnMethod: 3 }, orderInfo: { requireTime: null } },
    answers: { 'CarAgentOrder/CheckCommercialVehicle': { data: ['A', 'B'] } },
  })
  await phone.open('#/vehicleBusiness/orderDistribute/CW-1', jon)
  const refused = async (text: string) => {
    await button(page, '分派').click()
    await expect(phone.toast).toHaveText(text)
  }
  await expect(page.locator('.frequent button')).toHaveCount(5)
  await expect(page.getByLabel('归还人', { exact: true })).toBeDisabled()
  await expect(row(page, '归还地址')).toContainText('广东省深圳市南山区科苑路15号')
  await refused('请选择资料交付方式')
  await answer(page, '资料交付方式', '快递邮寄').click()
  await expect(row(page, '要求时间')).toContainText('2026-12-26 10:00')
  await refused('请选择收件人员')
  await expect(page.getByText('请选择收件人员').first()).toBeInViewport()
  await page.getByText('请选择收件人员').first().click()
  await page.getByRole('dialog').getByText('王五【AB12】').click()
  expect((await world.sent('GetBusinessPerson')).body).toEqual({
    areaCode: '440305',
    provider: 0,
    orderType: '7101',
    teamCode: '10030001',
  })
  await expect(row(page, '收件人员')).toContainText('王五')
  await button(page, '本人').click()
  await refused('请选择接单人员')
  expect([...(await world.requests('RelationCode')), ...(await world.requests('Commercial'))]).toEqual([])

  await page.getByRole('button', { name: '赵敏【7788】' }).click()
  await button(page, '分派').click()
  await expect(dialog(page)).toContainText('（车架号A、B)，')
  // While the question is open, the button must not say that the order is being dispatched.
  await expect(button(page, '分派')).toBeVisible()
  // The second of two taps doesn't answer the question that follows.
  await button(dialog(page), '确认').click({ trial: true })
  const { x, y } = (await button(dialog(page), '确认').boundingBox())!
  await page.mouse.click(x + 5, y + 5)
  await expect(dialog(page)).toContainText('您确定要分派此工单吗？')
  await page.mouse.click(x + 5, y + 5)
  await button(dialog(page), '确认').click()
  await expect(phone.toast).toHaveText('分派成功')
  await phone.called('close')
  const ofOrder = { workOrderId: 'CW-1', appCode: 'CW20261223-CW-1' }
  expect((await world.sent(post)).body).toMatchObject({
    type: 0,
    receiveInfo: { receiveMethod: 1, orderInfo: { requireTime: '2026-12-26T10:00:00.000Z' } },
    operatingInfo: { ...ofOrder, operId: 'U5', operCode: 'zhaomn7788', operName: '赵敏' },
    receivePersonInfo: { ...ofOrder, ...me },
  })
})

for (const screen of ['orderDistribute', 'orderDetail'])
  test(`a taker who is refused ends a dispatch that began at ${screen}`, async ({ page, phone, world }) => {
    await phone.open(`#/vehicleBusiness/${screen}/CW-6`, jon)
    if (screen === 'orderDetail') await button(page, '分派').click()
    await button(page, '本人').click()
    await page.getByRole('button', { name: '张三【N007】' }).click()
    await button(page, '分派').click()
    await expect(dialog(page)).toContainText('该人员没有商用车办理资质')
    await button(dialog(page), '确认').click()
    if (screen === 'orderDetail') await expect(page).toHaveURL(/orderDetail\/CW-6/)
    else await phone.called('close')
    expect(await world.requests(post)).toEqual([])
  })

test('who is being checked as the taker is also the one who is sent', async ({ page, phone, world }) => {
  await phone.open('#/vehicleBusiness/orderDistribute/CW-6', jon)
  await button(page, '本人').click()
  await page.getByRole('button', { name: '赵敏【7788】' }).click()
  const refused = page.getByRole('button', { name: '张三【N007】' })
  await refused.click({ trial: true })
  const { x, y } = (await refused.boundingBox())!
  await world.fail({ path: 'CheckCommercialVehicle', held: true, times: 1 })
  const asked = page.waitForRequest(/CheckCommercialVehicle/)
  await button(page, '分派').click()
  await asked
  await page.mouse.click(x + 5, y + 5)
  await world.release()
  await button(dialog(page), '确认').click()
  await expect(dialog(page)).toContainText('您确定要分派此工单吗？')
  await button(dialog(page), '确认').click()
  await expect(phone.toast).toHaveText('分派成功')
  expect((await world.sent(post)).body).toMatchObject({ operatingInfo: { operName: '赵敏' } })
})

test('another try for the settings changes nothing in a dispatch that is being checked', async ({
  page,
  phone,
  world,
}) => {
  const record = {
    orderInfo: { appCode: 'A', requireTime: '2026-12-28T10:00:00' },
    receiveMethod: 1,
    returnMethod: 2,
  }
  await world.patchOrder('CW-1', { answers: { 'CarAgentOrder/GetVhsFileInfo': record } })
  await world.fail({ path: 'DeliveryReturnSettings', status: 400, times: 1 })
  await world.fail(settings({ deliveryType: '2', returnType: '1' }))
  await phone.open('#/vehicleBusiness/orderDistribute/CW-1', jon)
  await button(page, '本人').click()
  await page.getByRole('button', { name: '赵敏【7788】' }).click()
  await world.fail({ path: 'CheckCommercialVehicle', held: true, times: 1 })
  await button(page, '分派').click()
  await world.sent('CheckCommercialVehicle')
  await page.getByText('部分信息加载失败，点击重试').click()
  await expect(answer(page, '资料交付方式', '车管所会面')).toBeVisible()
  await world.release()
  await button(dialog(page), '确认').click()
  await expect(phone.toast).toHaveText('分派成功')
  expect((await world.sent(post)).body).toMatchObject({ receiveInfo: { receiveMethod: 1, returnMethod: 2 } })
})

test('what was typed stays when the settings are refused again', async ({ page, phone, world }) => {
  const record = { orderInfo: { requireTime: '2026-12-28T10:00:00' }, receiveMethod: 1, returnMethod: 2 }
  await world.patchOrder('CW-1', { answers: { 'CarAgentOrder/GetVhsFileInfo': record } })
  await world.fail({ path: 'DeliveryReturnSettings', status: 400 })
  await world.fail({ path: 'GetVhsOrderDetail', status: 400, times: 1 })
  await phone.open('#/vehicleBusiness/orderAccept/CW-1', jon)
  await page.getByPlaceholder('请输入办理要求').fill('加急')
  // Asks once more for all that is missing.
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('请选择收件人员')
  await button(page, '本人').click()
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('接单成功')
  expect((await world.sent(post)).body).toMatchObject({
    receiveInfo: { orderInfo: { requirements: '加急' } },
  })
})

test('a settled order is accepted although the service with the settings is silent', async ({
  page,
  phone,
  world,
}) => {
  const record = { orderInfo: { requireTime: '2026-12-28T10:00:00' }, receiveMethod: 1, returnMethod: 2 }
  await world.patchOrder('CW-2', { answers: { 'CarAgentOrder/GetVhsFileInfo': record } })
  await page.route(/DeliveryReturnSettings/, (route) => route.abort())
  await phone.open('#/vehicleBusiness/orderAccept/CW-2', jon)
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('接单成功')
})

test('without settings nothing is offered, and without a record there is no form', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'DeliveryReturnSettings', status: 400, body: ['未配置'] })
  await world.fail({ path: 'GetVhsFileInfo', status: 400, body: ['繁忙'], times: 1 })
  await phone.open('#/vehicleBusiness/orderAccept/CW-1', jon)
  await expect(phone.toast).toHaveText('下单资料信息获取失败。')
  await button(page, '重新加载').click()
  await expect(phone.toast).toHaveText('Mirotan配置规则获取失败，未配置')
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('请选择资料交付方式')
  await expect(page.getByRole('radio')).toHaveCount(0)
  await world.recover()
  await world.fail({ path: 'GetVhsOrderDetail', status: 400, body: ['繁忙'], times: 1 })
  const retry = page.getByText('部分信息加载失败，点击重试')
  const byPost = answer(page, '资料交付方式', '快递邮寄')
  await retry.click()
  await byPost.click()
  await retry.click()
  await expect(page.getByText('部分信息')).toBeHidden()
  await expect(byPost).toBeChecked()

  const record = { orderInfo: { appCode: 'A' }, returnMethod: 1, returnInfo: {} }
  await world.patchOrder('CW-1', { answers: { 'CarAgentOrder/GetVhsFileInfo': record } })
  await world.fail({ path: 'GetVhsOrderDetail', status: 400, body: ['繁忙'], times: 1 })
  await phone.open('#/vehicleBusiness/orderAccept/CW-1', jon)
  const returnee = page.getByPlaceholder('请输入归还人', { exact: true })
  await returnee.fill('小明')
  await retry.click()
  await expect(page.getByText('部分信息')).toBeHidden()
  await expect(returnee).toHaveValue('小明')
})

test('a toll tag is reassigned in its own workflow, to somebody else', async ({ page, phone, world }) => {
  // The step is handled by a deputy: the request must name the person to whom it was given.
  const deputy = { id: 'deputy', userId: 'U10', fullName: '李伟', loginName: 'liwei01' }
  await world.fail({ path: 'GetCurrentStepActors', status: 200, body: [deputy], times: 1 })
  await phone.open('#/vehicleBusiness/etcOrderDetail/ETC-1', jon)
  await button(page, '更多').click()
  // Of the order, the screen needs only its kind and its area.
  const orderInfo = { orderType: '7102', areaCode: '440305' }
  await world.fail({ path: 'GetVhsOrderDetail', status: 200, body: { orderInfo }, times: 1 })
  // The form opens although it can't be read whom this replaces. That is asked for again before anything is sent.
  await world.fail({ path: 'OriginActors', status: 400, body: ['流程繁忙'], times: 1 })
  await button(page, '指派').click()
  await expect(phone.toast).toHaveText('流程繁忙')
  await expect(page.getByText('李伟（EI01）')).toBeVisible()
  await page.getByText('请选择处理人员').click()
  await page.getByPlaceholder('请选择接单人员').fill('liwei')
  await page.getByRole('dialog').getByText('李伟【EI01】').click()
  await button(page, '指派').click()
  await expect(phone.toast).toHaveText('指派的接单人等于当前处理人')
  await world.sent('GetOrderByRelationCode')
  await page.getByRole('button', { name: '赵敏【7788】' }).click()
  await button(page, '指派').click()
  await expect(phone.toast).toHaveText('请填写指派原因')
  await page.getByPlaceholder('请输入指派原因').fill('请假')
  await world.fail({ path: 'OrderReassignment', held: true, times: 1 })
  await button(page, '指派').click()
  await world.sent('OrderReassignment')
  await phone.back()
  await expect(phone.toast).toHaveText('正在处理，请稍候')
  await world.release()
  await phone.called('close')
  // The phone hasn't closed the page: going back shows the detail with its new handler.
  await phone.back()
  await button(page, '展开完整日志信息').click()
  await expect(page.locator('.lines li').last()).toContainText('赵敏')
  const step = { targetEntityId: 'ETC-1', workflowItemCode: 'CarAgentETC' }
  expect((await world.requests('GetCurrentStep')).map(({ query }) => query)).toEqual(Array(4).fill(step))
  expect((await world.sent('OrderReassignment')).body).toEqual({
    ...step,
    orignActorId: 'actor-U10',
    reason: '请假',
    agentUserId: 'U5',
    agentName: '赵敏',
    agentLoginName: 'zhaomn7788',
  })
})

test('a reservation settles what is still open', async ({ page, phone, world }) => {
  await phone.open('#/vehicleBusiness/orderReservation/CW-T4', jon)
  await answer(page, '资料交付方式', '快递邮寄').click()
  await answer(page, '资料归还方式', '快递邮寄').click()
  await page.getByPlaceholder('请输入归还人', { exact: true }).fill('刘静')
  await page.getByPlaceholder('请输入归还人电话').fill('内线8')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择归还省市区')
  await page.getByText('请选择省市区').click()
  await expect(page.getByText('东城区')).toBeVisible()
  await button(page.getByRole('dialog'), '确认').click()
  await page.getByPlaceholder('详细地址').fill('1号')
  await page.getByPlaceholder('请填写预约备注').fill('上午到')
  await world.fail({ path: 'MakeAppointment', status: 400, body: ['繁忙'], times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交失败,繁忙')
  expect((await world.sent('MakeAppointment')).body).toMatchObject({
    workOrderId: 'CW-T4',
    receiveInfo: {
      receiveMethod: 1,
      returnMethod: 1,
      orderInfo: { id: 'CW-T4', appointRemark: '上午到' },
      returnInfo: { returnName: '刘静', returnAreaName: '东城区', returnAddress: '1号' },
    },
  })

  await answer(page, '资料归还方式', '现场归还').click()
  await button(page, '提交').click()
  await phone.called('close')
  expect((await world.sent('MakeAppointment')).body).toMatchObject({
    receiveInfo: { returnMethod: 2, returnInfo: { returnName: null, returnAreaName: null } },
  })
})

test('a reservation lets the user complete what it locks', async ({ page, phone, world }) => {
  const returnInfo = { returnName: '刘静', returnProCode: '44', returnCityCode: '4403', returnAddress: '1号' }
  const body = {
    orderInfo: { requireTime: '2026-12-28T10:00:00' },
    receiveMethod: 2,
    returnMethod: 1,
    returnInfo,
  }
  await world.fail({ path: 'GetVhsFileInfo', status: 200, body })
  await phone.open('#/vehicleBusiness/orderReservation/CW-T4', jon)
  await expect(page.getByLabel('归还人电话')).toBeDisabled()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请填写归还人电话')
  await page.getByLabel('归还人电话').fill('13800000000')
  await button(page, '提交').click()
  expect((await world.sent('MakeAppointment')).body).toMatchObject({
    receiveInfo: { returnInfo: { ...returnInfo, returnTel: '13800000000' } },
  })
})
