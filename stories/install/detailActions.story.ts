import type { Page, Route } from '@playwright/test'
import { expect, test } from '../fixture'
import { staleOrder, timeOutOnce } from './gateway'

const detail = (id: string, orderType: string, more = '') =>
  `#/orderDetail/${id}?orderType=${orderType}${more}`

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const question = (page: Page) => page.locator('.van-dialog')
const bar = (page: Page) => page.locator('footer button')

const step = 'WorkflowRuntime/GetRuntimeItem'

test('an order that was given to somebody is refused with a reason', async ({ phone, world, page }) => {
  await phone.open(detail('A-0101-4', '0101'))
  await button(page, '接单').click()
  const dialog = question(page)
  await expect(dialog).toBeVisible()
  expect((await world.sent(step)).query).toEqual({
    targetEntityId: 'A-0101-4',
    workflowItemCode: 'Install001',
  })

  // A tap beside the dialog decides nothing.
  await dialog.getByPlaceholder('请输入拒单备注').fill('再想想')
  await page.locator('.van-overlay').click({ position: { x: 20, y: 20 } })
  await expect(dialog).toBeHidden()
  await button(page, '接单').click()
  await dialog.getByText('拒单').click()
  await expect(phone.toast).toHaveText('拒单备注不能为空')
  await dialog.getByPlaceholder('请输入拒单备注').fill('距离太远')
  await dialog.getByText('拒单').dblclick()
  await expect(phone.toast).toHaveText('操作成功')
  await phone.called('close')

  const decisions = await world.requests('Order/WorkflowAuditByCheck')
  expect(decisions.map(({ body }) => body)).toEqual([
    expect.objectContaining({
      targetEntityId: 'A-0101-4',
      auditStatus: 0,
      remark: '距离太远',
      workStatus: 4,
    }),
  ])
  expect(decisions[0]!.body).not.toHaveProperty('statusCode')
})

test('a long reason leaves its end and the buttons in sight above the keyboard', async ({ phone, page }) => {
  await phone.open(detail('A-0101-4', '0101'))
  await button(page, '接单').click()
  const reason = question(page).getByPlaceholder('请输入拒单备注')
  await reason.fill('距离太远，当天无法往返。'.repeat(20))
  await page.setViewportSize({ width: 375, height: 330 })
  await expect(question(page).getByText('拒单')).toBeInViewport({ ratio: 1 })
  await reason.press('End')
  await page.keyboard.insertText('请改派')
  const hidden = () => reason.evaluate((field) => field.scrollHeight - field.clientHeight - field.scrollTop)
  await expect.poll(hidden).toBeLessThan(22)
})

test('a decision that comes too late says so and closes the page', async ({ phone, world, page }) => {
  await world.fail({ path: 'WorkflowAuditByCheck', status: 200, body: 1 })
  await phone.open(detail('A-0101-4', '0101'))
  await button(page, '接单').click()
  await question(page).getByText('接单').last().click()
  await expect(phone.toast).toHaveText(staleOrder)
  await phone.called('close')
})

test('an acceptance is taken back, after a refusal that loses no word', async ({ phone, world, page }) => {
  await world.fail({ path: 'WorkflowRuntime/Audit', status: 400, body: ['流程繁忙', '请稍后'], times: 1 })
  await phone.open(detail('A-0102-6', '0102'))
  const cancel = async () => {
    await page.getByText('更多', { exact: true }).click()
    await expect(page.getByRole('dialog', { name: '更多操作' }).locator('.option')).toHaveText([
      '取消接单',
      '指派',
    ])
    await button(page, '取消接单').click()
    return question(page)
  }

  let dialog = await cancel()
  await dialog.getByPlaceholder('请输入取消接单原因').fill('客户改期')
  await dialog.getByText('确认').click()
  await expect(phone.toast).toHaveText('流程繁忙,请稍后')
  await expect(dialog).toBeHidden()

  dialog = await cancel()
  await expect(dialog.getByPlaceholder('请输入取消接单原因')).toHaveValue('客户改期')
  await dialog.getByText('确认').click()
  await expect(phone.toast).toHaveText('取消接单成功')
  await phone.called('close')

  expect((await world.sent('OverhaulOrder/CheckOverhaulIsLock')).query).toEqual({ id: 'A-0102-6' })
  expect((await world.requests(step)).length).toBe(2)
  expect((await world.sent('WorkflowRuntime/Audit')).body).toMatchObject({
    statusCode: 'BACK',
    auditStatus: 0,
    workStatus: 6,
    remark: '客户改期',
    runtimeActorId: 'actor-U5',
    originName: '赵敏',
  })
})

test('an old acceptance stands', async ({ phone, world, page }) => {
  await phone.open(detail('A-0102-6b', '0102'))
  await page.getByText('更多', { exact: true }).click()
  await button(page, '取消接单').click()
  await expect(phone.toast).toHaveText('历史工单不允许取消接单')
  expect(await world.requests('CheckOverhaulIsLock')).toEqual([])
})

test('an order is withdrawn from whoever has it, even if its status cannot be read', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'Order/GetOrderById', status: 500, times: 1 })
  await phone.open(detail('A-0102-6', '0102', '&type=3'))
  await page.getByText('更多', { exact: true }).click()
  await button(page, '撤回').click()
  await page.getByPlaceholder('请输入撤回原因').fill('改派他人')
  await question(page).getByText('确认').click()
  await expect(phone.toast).toHaveText('撤回成功')
  await phone.called('close')
  expect((await world.sent('WorkflowRuntime/CancelToPreStep')).body).toEqual({
    targetEntityId: 'A-0102-6',
    workflowItemCode: 'Overhaul001',
    remark: '改派他人',
  })
})

test('a withdrawal leaves a result alone that has been handed in meanwhile', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(detail('A-0102-6', '0102', '&type=3'))
  await page.getByText('更多', { exact: true }).click()
  await button(page, '撤回').click()
  await world.decide('A-0102-6', 'emil', 'PASS')
  await page.getByPlaceholder('请输入撤回原因').fill('改派他人')
  await question(page).getByText('确认').click()
  await expect(phone.toast).toHaveText(staleOrder)
  await phone.called('close')
  expect((await world.order('A-0102-6')).status).toBe(7)
})

test('a withdrawal whose answer was lost does not take the order back a second step', async ({
  phone,
  world,
  page,
}) => {
  const withdraw = async () => {
    await page.getByText('更多', { exact: true }).click()
    await button(page, '撤回').click()
  }
  await timeOutOnce(page, 'CancelToPreStep')
  await phone.open(detail('A-0102-6', '0102', '&type=3'))
  await withdraw()
  await page.getByPlaceholder('请输入撤回原因').fill('改派他人')
  await question(page).getByText('确认').click()
  await expect(phone.toast).toHaveText('服务器异常,请稍后再试')
  await withdraw()
  await expect(phone.toast).toHaveText(staleOrder)
  await phone.called('close')
  expect(await world.requests('CancelToPreStep')).toHaveLength(1)
})

test('a slow answer leaves those alone who have gone on to another screen', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(detail('WO-2', '0102'))
  await world.fail({ path: step, held: true, times: 1 })
  const answer = page.waitForResponse(/GetRuntimeItem/)
  await button(page, '分派').click()
  await page.getByText('异常反馈').click()
  await expect(page).toHaveURL(/addFeedback/)
  await world.release()
  await answer
  await page.clock.runFor(1000)
  await expect(page).toHaveURL(/addFeedback/)
  await page.goBack()
  await expect(page).toHaveURL(/orderDetail/)
  await button(page, '分派').click()
  await expect(page).toHaveURL(/distributeOrder/)
})

test('a question whose script comes late is not asked on the next screen', async ({ phone, page }) => {
  const late = new Promise<Route>(
    (held) => void page.route('**/install.DecisionDialog-*', held, { times: 1 }),
  )
  const withdraw = async () => {
    await page.getByText('更多', { exact: true }).click()
    await button(page, '撤回').click()
  }
  await phone.open(detail('A-0102-6', '0102', '&type=3'))
  await withdraw()
  await page.getByText('异常反馈').click()
  await expect(page).toHaveURL(/addFeedback/)
  const arrived = page.waitForEvent('requestfinished', (request) => request.url().includes('DecisionDialog'))
  await (await late).continue()
  await arrived
  await page.clock.runFor(1000)
  await expect(question(page)).toBeHidden()
  await page.goBack()
  await withdraw()
  await expect(question(page)).toBeVisible()
})

test('an order without a store goes on only with somebody who may complete it', async ({ phone, page }) => {
  await phone.open(detail('P-0101-3', '0101'))
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('门店信息为空，请联系运营人员补充完整')
  await expect(page).toHaveURL(/orderDetail/)

  await phone.open(detail('P-0101-3', '0101'), { roles: ['ROLES_YWZH'] })
  await button(page, '接单').click()
  await expect(page).toHaveURL(/acceptOrder\/P-0101-3\?areaOrder=&isPermission=1$/)
})

test('whoever looks after the area hands orders on, but does not work on them', async ({
  phone,
  world,
  page,
}) => {
  for (const id of ['WO-2', 'A-0102-6']) await world.patchOrder(id, { step: { isAllowUserAuit: false } })
  await phone.open(detail('WO-2', '0102'))
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('权限校验, 无权操作')

  await phone.open(detail('WO-2', '0102', '&type=1'))
  await button(page, '分派').click()
  await expect(page).toHaveURL(/distributeOrder\/WO-2\?orderType=0102&areaOrder=areaOrder&isPermission=1$/)

  await phone.open(detail('A-0102-6', '0102', '&type=1'))
  for (const name of ['到达', '提交结果']) {
    await button(page, name).click()
    await expect(phone.toast).toHaveText('权限校验, 无权操作')
    await expect(phone.toast).toBeHidden()
  }
})

test('the work begins: on the way, then on site', async ({ phone, page }) => {
  await phone.open(detail('WO-1', '0102'))
  await expect(bar(page)).toHaveText(['电话', '更多', '到达', '提交结果'])
  await button(page, '到达').click()
  await expect(page).toHaveURL(/generalBusiness\/arrive\?source=detail&id=WO-1&orderType=0102&code=1001$/)
  await page.goBack()
  await button(page, '提交结果').click()
  await expect(page).toHaveURL(/orderOverhaul\/WO-1$/)
})

test('a finished order is corrected, unless its photos were refused', async ({ phone, world, page }) => {
  await phone.open(detail('D-0101-7', '0101'))
  await world.fail({ path: 'VerifyQIRejectCanCorrect', status: 200, body: { data: false }, times: 1 })
  await button(page, '录错修改').click()
  await expect(phone.toast).toHaveText('该工单照片审核不合格，需前往Corvamo重新提交！')
  await world.fail({ path: 'ValidUserRolesByWrong', status: 200, body: { data: 0 }, times: 1 })
  await button(page, '录错修改').click()
  await expect(phone.toast).toHaveText('权限校验，无权操作')
  await button(page, '录错修改').click()
  await expect(page).toHaveURL(/orderRevise\/D-0101-7\?orderType=0101$/)
})

test('the log tells who did what, and who is waited for', async ({ phone, page }) => {
  await phone.open(detail('A-0102-6', '0102'))
  const log = page.locator('ol').last().getByRole('listitem')
  await expect(page.locator('ol').first()).toContainText('已接单2024-05-20 12:12')
  await page.getByText('展开完整日志信息').click()
  await expect(log.nth(1)).toContainText('接单人:赵敏')
  await expect(log.last()).toHaveText('待赵敏(zhaomn7788)提交处理结果')
  await page.getByText('收起日志').click()
  await expect(log.last()).not.toContainText('待赵敏')

  await phone.open(detail('A-0102-6', '0102'), { roles: ['ROLES_CDGLY'] })
  await expect(log.last()).toHaveText('待赵敏(zhaomn7788)提交处理结果')
})

test('the switch of a long log stays under the finger that folds it', async ({ phone, world, page }) => {
  const entry = { stepType: 'Build', status: 'ACCEPTED', message: '已到达', createdAt: '2026-12-25T10:00:00' }
  await world.fail({ path: 'GetWorkflowActivities', status: 200, body: Array(20).fill(entry) })
  await phone.open(detail('A-0102-6', '0102'))
  // As on an iPhone, which doesn't scroll back by itself when something above the visible part goes away.
  await page.addStyleTag({ content: 'html { overflow-anchor: none }' })
  await page.getByText('展开完整日志信息').click()
  await page.getByText('收起日志').click()
  await expect(page.getByText('展开完整日志信息')).toBeInViewport()
})

test('a closed order tells who closed it and why', async ({ phone, world, page }) => {
  await world.patchOrder('A-0102-6', { status: 10 })
  await phone.open(detail('A-0102-6', '0102'))
  await expect(page.locator('ol').first()).toHaveText(/^工单已关闭2024-05-20 12:12$/)
  await page.getByText('展开完整日志信息').click()
  await expect(page.locator('ol').last().getByRole('listitem').last()).toContainText(
    '关闭工单完成客户取消贷款，车辆已出售，不再需要安装',
  )
})

test('an order entered after the work has two times and no log', async ({ phone, world, page }) => {
  const workOrderTagInfo = [{ typeCode: 'Special_Supplement' }]
  await world.patchOrder('D-0101-7', { record: { workOrderTagInfo } })
  await phone.open(detail('D-0101-7', '0101'))
  await expect(page.locator('ol').first()).toHaveText(/^提交工单2024-05-20 09:12施工完成2024-05-20 15:12$/)
  await page.getByText('展开完整日志信息').click()
  await expect(page.getByText('暂无日志')).toBeVisible()
  expect(await world.requests('GetWorkflowActivities')).toEqual([])
})

test('calls go to whoever can help, and to the client through a hidden number', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('A-0101-4', { record: { workOrderInfo: { customerId: 'CR0000000575' } } })
  await phone.open(detail('A-0101-4', '0101'))
  await page.getByText('点击拨打虚拟号').click()
  expect(await phone.called('getVirtualNumber')).toEqual(['A-0101-4', 'CR0000000575'])

  await button(page, '联系电话').click()
  await page.getByText('13800000006（当地负责人陈静）').click()
  expect(await phone.called('callPhone')).toEqual(['13800000006'])
})

test('a position that is found late opens nothing on the next screen', async ({ phone, world, page }) => {
  const position = 'CommonCheckPosition'
  await phone.open('#/tools')
  await phone.go(detail('WO-1', '0102'))
  await world.fail({ path: position, held: true })
  const answered = page.waitForResponse(`**/${position}`)
  await page.getByText('定位', { exact: true }).click()
  await world.sent(position)
  await page.goBack()
  await expect(page).toHaveURL(/tools/)
  await world.release()
  await (await answered).finished()
  await page.clock.runFor(1000)
  await expect(question(page)).toBeHidden()
})

test('a fitted device tells where it is', async ({ phone, world, page }) => {
  await phone.open(detail('WO-1', '0102'))
  await page.getByText('定位', { exact: true }).click()
  await expect(question(page)).toContainText('东吴北路299号 坐标:31.2583,120.6321, 定位时间:2026-12-26')
  await question(page).getByText('确认').click()
  expect((await world.sent('CommonCheckPosition')).body).toMatchObject({
    workOrderId: 'WO-1',
    brandCode: 'PP001001',
    materialNo: '860003',
  })
  await world.fail({ path: 'CommonCheckPosition', status: 200, body: { success: false } })
  await page.getByText('定位', { exact: true }).click()
  await expect(phone.toast).toHaveText('860003 定位失败')

  await phone.open(detail('WO-1', '0102'), { roles: ['ROLES_YG'] })
  await expect(page.getByText('施工信息')).toBeVisible()
  await expect(page.getByText('定位', { exact: true })).toBeHidden()
})
