import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const jon = { person: 'jon' }
const detail = (id: string) => `#/vehicleBusiness/orderDetail/${id}`
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const card = (page: Page, name: string) =>
  page.locator('section.card').filter({ has: page.getByRole('heading', { name, exact: true }) })
const row = (page: Page, label: string) =>
  page.locator('.row').filter({ has: page.locator(`:text-is("${label}")`) })
const sheet = (page: Page) => page.locator('.van-popup:not(.van-toast):visible')
const foot = (page: Page) => page.locator('footer button')

async function more(page: Page, entry: string) {
  await button(page, '更多').click()
  await sheet(page).getByText(entry).click()
}

for (const platform of ['android', 'ios'] as const)
  test(`an errand under way tells how far it is and whom to call (${platform})`, async ({
    phone,
    world,
    page,
  }) => {
    await phone.open(detail('CW-4'), { ...jon, platform })
    await expect(page.getByText('办理要求：请带齐登记证书原件')).toBeVisible()
    await expect(page.locator('.steps .passed')).toHaveText(['提交工单12-23 10:12', '已接单12-23 13:40'])
    await expect(card(page, '反馈记录')).toContainText('客户原因-已预约其他时间, 客户出差，周日回深圳')
    await expect(foot(page)).toHaveText(['电话', '更多', '提交结果'])
    await expect(page.locator('.trajectory')).toBeVisible()

    await button(page, '展开完整日志信息').click()
    await expect(page.getByText('接单人: 李伟')).toBeVisible()
    await expect(page.locator('.lines li').last()).toHaveText('待李伟(liwei01)提交处理结果')
    await button(page, '联系电话').click()
    await expect(sheet(page)).toContainText('调度人：13800000002')
    await sheet(page).getByText('接单人（ 李伟）：13800000010').click()
    expect(await phone.called('callPhone')).toEqual(['13800000010'])

    await page.getByText('更多反馈记录>>').click()
    await expect(page.getByText('现场反馈记录')).toBeVisible()
    await phone.back()
    await expect(button(page, '收起日志')).toBeVisible()
    expect(await phone.calls('showRefresh')).toHaveLength(2)
    for (const path of ['GetVhsOrderDetail', 'GetCarAgentLog', 'GetStaffCheckBasicInfo'])
      expect(await world.requests(path), path).toHaveLength(1)
  })

test('a finished errand shows its papers, their history and their way', async ({ phone, world, page }) => {
  const content = '派件中 <b>加急</b> 13912345678 或 0571-87654321'
  await world.patchOrder('CW-9', {
    record: { orderInfo: { allFundSide: [] } },
    answers: {
      'CarAgentOrder/ExpressManagement': { resultData: { data: [{ content, time: '12-24 08:15' }] } },
    },
  })
  await phone.open(detail('CW-9'), { ...jon, roles: ['ROLES_CWGLY'] })
  await expect(button(page, '收起日志')).toBeVisible()
  await expect(page.locator('section.card h2')).toHaveText(
    '工单进度 反馈记录 基础信息 预约信息 车辆信息 资料信息 服务人员 处理结果 费用信息 考核结果 附件信息'.split(
      ' ',
    ),
  )
  await expect(row(page, '超期天数')).toContainText('1天')
  await expect(page.getByRole('row').last()).toContainText('已集齐机动车登记证书、身份证复印件、抵押合同')
  await expect(card(page, '处理结果')).toContainText('有效期：2027-06-30')
  await expect(card(page, '费用信息')).toContainText('35元')

  await row(page, '抵押权人').getByText('变更记录').click()
  await expect(sheet(page).locator('del')).toHaveText(['申启融资租赁'])
  await button(page, '关闭').click()
  await row(page, '资金方').getByText('变更记录').click()
  await expect(sheet(page).locator('li')).toHaveText(['鹏城银行'])
  await expect(sheet(page).locator('del')).toHaveCount(0)
  await button(page, '关闭').click()

  await page.getByLabel('客户邮寄信息').getByText('物流查询').click()
  await expect(sheet(page).locator('li p')).toHaveText(content)
  await button(page, '0571-87654321').click()
  expect(await phone.called('callPhone')).toEqual(['0571-87654321'])
  expect((await world.sent('ExpressManagement')).body).toEqual({ workOrderId: 'CW-9', receiveType: 1 })
  await button(page, '关闭').click()
  await world.fail({ path: 'ExpressManagement', status: 400, body: ['单号有误'], times: 1 })
  await page.getByLabel('服务归还信息').getByText('物流查询').click()
  await expect(phone.toast).toHaveText('获取物流信息失败,单号有误')
  await expect(sheet(page)).toContainText('XD1402990272')
  await expect(sheet(page).locator('li')).toHaveCount(0)
  await button(page, '加载失败，点击重试').click()
  await expect(sheet(page).locator('li')).toHaveCount(1)
  expect((await world.sent('ExpressManagement')).body).toEqual({ workOrderId: 'CW-9', receiveType: 2 })
  await button(page, '关闭').click()
  await world.patchOrder('CW-9', { answers: { 'CarAgentOrder/ExpressManagement': { resultData: null } } })
  await page.getByLabel('服务归还信息').getByText('物流查询').click()
  await expect(sheet(page).getByText('未查询到物流信息')).toBeVisible()
  await button(page, '关闭').click()

  await button(page, '结清证明').click()
  expect(await phone.called('previewEnclosure')).toEqual(['/phone/files/结清证明.pdf', '结清证明', 1])
})

test('a filing shows who is on file, a closed order who closed it', async ({ phone, world, page }) => {
  await world.patchOrder('CW-10', { record: { orderInfo: { mortgageInfoJson: '{"vhs' } } })
  await phone.open(detail('CW-10'), jon)
  await expect(card(page, '备案信息')).toContainText('91440300MA5F8K2X7L')
  await expect(card(page, '车辆信息')).toHaveCount(0)
  await expect(button(page, '归还')).toBeVisible()

  await world.fail({ path: 'GetRecordHandlePlace', status: 500 })
  await phone.open(detail('CW-10'), jon)
  await expect(phone.toast).toHaveText('获取备案信息失败')

  await phone.open(detail('CW-12'), jon)
  await expect(page.locator('.steps li')).toContainText(['工单已关闭'])
  await button(page, '展开完整日志信息').click()
  await expect(page.locator('.lines li').last()).toContainText('关闭工单完成')
  await expect(page.getByText('异常反馈')).toHaveCount(0)
})

test('without its order or its menus the detail offers nothing', async ({ phone, world, page }) => {
  await world.fail({ path: 'GetVhsOrderDetail', status: 400, body: ['系统繁忙'], times: 1 })
  const menus = { install: [], general: [], finance: [], vehicle: undefined as never }
  await phone.open(detail('CW-1'), { ...jon, platform: 'ios', menus })
  await expect(phone.toast).toHaveText('获取工单详情失败,系统繁忙')
  await button(page, '重新加载').click()
  await expect(phone.toast).toHaveText('获取车务菜单权限失败')
  await expect(card(page, '基础信息')).toContainText('CW-1')
  await expect(foot(page)).toHaveText(['电话'])
})

test('an acceptance is cancelled with a reason, which a withdrawal needs too', async ({
  phone,
  world,
  page,
}) => {
  // Null stands for a user without menus: he can still act on his orders.
  const menus = { install: [], general: [], finance: [], vehicle: null as never }
  await phone.open(detail('CW-3'), { ...jon, menus })
  await more(page, '取消接单')
  await button(page, '确认').click()
  await expect(phone.toast).toHaveText('取消接单原因不能为空')
  await page.getByPlaceholder('请输入取消接单原因').fill('客户改期')
  // It doesn't depend on whether the order's status can be read.
  await world.fail({ path: 'GetVhsOrderDetail', status: 500, times: 1 })
  await button(page, '确认').dblclick()
  await expect(phone.toast).toHaveText('取消接单成功')
  await phone.called('close')
  expect((await world.requests('WorkflowRuntime/Audit')).map(({ body }) => body)).toMatchObject([
    {
      targetEntityId: 'CW-3',
      workflowItemCode: 'CarAgent001',
      runtimeItemId: 'CW-3/3',
      isAudit: true,
      stepNodeCode: 'Build',
      runtimeActorId: 'actor-U10',
      statusCode: 'CANCEL',
      auditStatus: 0,
      remark: '客户改期',
    },
  ])

  await world.fail({ path: 'WithdrawRecord', status: 400, body: ['质检员正在处理'], times: 1 })
  await phone.open(detail('CW-7'), jon)
  await button(page, '撤回').click()
  await page.getByPlaceholder('请输入撤回原因').fill('照片传错')
  await button(page, '确认').click()
  await expect(phone.toast).toHaveText('质检员正在处理')
  await button(page, '撤回').click()
  await button(page, '确认').click()
  await expect(phone.toast).toHaveText('撤回成功')
  expect((await world.order('CW-7')).activities.pop()).toMatchObject({ remark: '照片传错' })

  // The answer to a withdrawal is lost, and somebody has gone on with the order since.
  await world.patchOrder('CW-7', { status: 11 })
  await world.fail({ path: 'WithdrawRecord', status: 502, times: 1 })
  await phone.open(detail('CW-7'), jon)
  await button(page, '撤回').click()
  await page.getByPlaceholder('请输入撤回原因').fill('照片传错')
  await button(page, '确认').click()
  await expect(phone.toast).toBeVisible()
  await world.patchOrder('CW-7', { status: 9 })
  await button(page, '撤回').click()
  await button(page, '确认').click()
  await expect(phone.toast).toContainText('当前工单状态异常')
  expect(await world.requests('WithdrawRecord')).toHaveLength(3)
})

test('a result that a colleague has handed in is not rejected by cancelling the acceptance', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(detail('CW-4'), jon)
  await expect(button(page, '提交结果')).toBeVisible()
  await world.decide('CW-4', 'ben', 'PASS')
  await more(page, '取消接单')
  await page.getByPlaceholder('请输入取消接单原因').fill('客户改期')
  await button(page, '确认').click()
  await expect(phone.toast).toContainText('当前工单状态异常')
  await phone.called('close')
  expect((await world.order('CW-4')).status).toBe(11)
})

test('a result waits for the right, the money and the toll tag', async ({ phone, world, page }) => {
  await phone.open(detail('CW-5'))
  await button(page, '提交结果').click()
  await expect(phone.toast).toHaveText('权限校验, 无权操作')

  await world.patchOrder('CW-4', { record: { orderInfo: { customerPayStatus: 0 } } })
  await phone.open(detail('CW-4'), jon)
  await button(page, '提交结果').click()
  await expect(phone.toast).toHaveText('请先进行客户收款')

  await phone.open(detail('CW-5'), jon)
  await button(page, '提交结果').click()
  await expect(phone.toast).toHaveText('请先提交ETC结果，再提交车务代办结果')
  await button(page, '提交ETC').click()
  await expect(page).toHaveURL(/etcOrderSubmit\/CW-5-ETC$/)

  await phone.open(detail('CW-8'), jon)
  await button(page, '录错修改').click()
  await expect(page).toHaveURL(/orderSubmit\/CW-8\?type=2$/)
})

test('a trailer is not for everybody to take, and is handed on after a warning', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(detail('CW-6'))
  await button(page, '接单').click()
  await expect(sheet(page)).toContainText('该人员没有商用车办理资质，不能接单')
  await button(page, '确认').click()
  await phone.called('close')
  await expect(page).toHaveURL(/orderDetail/)

  await world.fail({ path: 'CheckCommercialVehicle', status: 400, body: ['无资质'] })
  await phone.open(detail('CW-6'))
  await button(page, '分派').click()
  await expect(page).toHaveURL(/orderDistribute\/CW-6$/)

  await world.patchOrder('CW-3', { record: { orderInfo: { isCommercialVehicle: 1 } } })
  await phone.open(`${detail('CW-3')}?type=1`)
  await more(page, '指派')
  await expect(page.getByText('本车为商用车带挂')).toBeVisible()
  await button(page, '确认').click()
  await expect(page).toHaveURL(/orderAssign\/CW-3$/)
})

for (const late of ['GetVhsOrderDetail', 'GetCarAgentLog'])
  test(`a toll tag that nobody has checked has three steps, when ${late} comes last`, async ({
    phone,
    world,
    page,
  }) => {
    const { activities } = await world.order('ETC-2')
    const url = '/phone/files/设备.jpg?x-oss-process=image/watermark,text_a'
    await world.patchOrder('ETC-2', {
      activities: activities.slice(0, -1),
      record: { resourceInfo: [{ sourceType: 23, url, fileType: 'jpg' }] },
    })
    await world.fail({ path: late, delay: 300 })
    await phone.open('#/vehicleBusiness/etcOrderDetail/ETC-2', jon)
    await expect(row(page, '服务结果')).toContainText('安装成功')
    await expect(page.locator('.steps .passed')).toHaveCount(3)
    await expect(page.locator('.steps li')).toHaveCount(3)
    await expect(page.getByLabel('附件').locator('img')).toHaveAttribute('src', `${url}/resize,p_10`)
    await expect(foot(page)).toHaveText(['电话'])
  })

for (const path of ['orderDetail/CW-4?type=1', 'etcOrderDetail/ETC-1'])
  test(`the inspection of a result is not handed on from ${path}`, async ({ phone, world, page }) => {
    await phone.open(`#/vehicleBusiness/${path}`, jon)
    await button(page, '更多').click()
    await world.decide(/\w+-\d/.exec(path)![0], 'ben', 'PASS')
    await button(page, '指派').click()
    await expect(phone.toast).toContainText('当前工单状态异常')
    await phone.called('close')
  })

test('a toll tag is handed on or in without a check', async ({ phone, page }) => {
  await phone.open('#/vehicleBusiness/etcOrderDetail/ETC-1')
  await more(page, '指派')
  await expect(page).toHaveURL(/orderAssign\/ETC-1$/)
  await phone.open('#/vehicleBusiness/etcOrderDetail/ETC-3')
  await button(page, '提交结果').click()
  await expect(page).toHaveURL(/etcOrderSubmit\/ETC-3\?type=2$/)
})
