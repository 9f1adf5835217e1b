import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'
import { staleOrder, timeOutOnce } from './gateway'

const detail = (id: string, orderType: string) => `#/orderDetail/${id}?orderType=${orderType}`
const dispatch = (id: string, more = '') => `#/distributeOrder/${id}?orderType=0102&isPermission=1${more}`

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const field = (page: Page, label: string) => page.locator('.van-field').filter({ hasText: label })
const team = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })
const question = (page: Page) => page.locator('.van-dialog')

async function pickReceiver(page: Page, name: string) {
  await field(page, '接单人员').click()
  await page.locator('.van-popup').getByText(name).click()
}

async function pickStore(page: Page, name: string) {
  await field(page, '门店').click()
  await page.locator('.van-popup').getByText(name).click()
}

const save = 'Order/DistributeOrder'
const audit = 'WorkflowRuntime/Audit'
const chain = [
  'Order/UpdateServiceProvider',
  'WorkflowRuntime/LocalDeleteAllActors',
  'WorkflowRuntime/LocalAddActors',
  'Operator/AddOperator',
  'Message/PushWXMsgByOrderId',
]

test('an order is given to a colleague', async ({ phone, world, page }) => {
  await phone.open(dispatch('WO-2'))
  await expect(field(page, '接单人员')).toContainText('请选择接单人员')
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('请选择接单人员')

  await field(page, '接单人员').click()
  const rows = page.locator('.van-popup .van-cell')
  await expect(rows.filter({ hasText: '王五【AB12】(空闲)' })).toBeVisible()
  await expect(rows.filter({ hasText: /^赵六\(忙碌\)$/ })).toBeVisible()
  expect((await world.sent('Order/GetCommonUsers')).body).toMatchObject({ mainUserId: 'U1' })
  await rows.filter({ hasText: '王五' }).click()

  await button(page, '分派').dblclick()
  await expect(phone.toast).toHaveText('工单分派成功')
  await phone.called('close')
  expect((await world.requests(save)).map(({ body }) => body)).toEqual([
    expect.objectContaining({
      workOrderInfo: expect.objectContaining({ id: 'WO-2' }),
      operatingInfo: {
        WorkOrderId: 'WO-2',
        AppCode: 'WO-2',
        OperId: 'U2',
        OperCode: 'wangwuab12',
        OperName: '王五',
      },
    }),
  ])
  const decisions = await world.requests(audit)
  expect(decisions.length).toBe(1)
  expect(decisions[0]!.body).toMatchObject({ statusCode: 'PASS', remark: '分派通过', isShow: true })
})

test('whoever takes a pushed order finds its store and unit filled in', async ({ phone, world, page }) => {
  await phone.open(detail('P-0101-3', '0101'))
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('门店信息为空，请联系运营人员补充完整')

  await phone.open(detail('P-0101-3', '0101'), { roles: ['ROLES_YWZH'] })
  await button(page, '接单').click()
  await expect(field(page, '门店')).toContainText('华岳金融杭州滨江直营中心')
  await expect(field(page, '结算单位')).toContainText('华岳汽车金融杭州分公司')
  expect((await world.sent('GetCustSettleId')).body).toEqual({ id: 'S3', SystemName: 1 })
  await world.sent('ProductCooperation/CheckSettleCoopProduct')

  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('工单接单，流程审核成功')
  await phone.called('close')

  const { body: update } = await world.sent('InstallOrder/UpdateOrder')
  expect(update).toMatchObject({
    workGoodsInfo: [{ workGoodsDetail: [{ materialNo: null }] }],
    workResourceInfo: [],
  })
  expect((await world.sent(save)).body).toMatchObject({
    workOrderInfo: { custStoreId: 'S3', custSettleId: 'J3' },
    operatingInfo: { OperId: 'U1' },
  })
  const { body: decision } = await world.sent(audit)
  expect(decision).toMatchObject({ statusCode: 'RECEIVE', remark: '直接接单通过', isShow: true })
  for (const key of ['auditStatus', 'workStatus']) expect(decision).not.toHaveProperty(key)
})

test('no other store is chosen behind the checks of a dispatch', async ({ phone, world, page }) => {
  await world.fail({ path: 'GetRuntimeItem', held: true, times: 1 })
  await phone.open('#/distributeOrder/P-0101-3?orderType=0101&isPermission=1')
  await expect(field(page, '结算单位')).toContainText('华岳汽车金融杭州分公司')
  await pickReceiver(page, '王五')
  await field(page, '门店').click({ trial: true })
  const { x, y } = (await field(page, '门店').boundingBox())!
  await button(page, '分派').click()
  await page.mouse.click(x + 5, y + 5)
  await world.release()
  await expect(phone.toast).toHaveText('工单分派成功')
  await expect(page.getByRole('dialog', { name: '门店' })).toHaveCount(0)
})

test('a store that nobody can see on the screen stays as it is', async ({ phone, world, page }) => {
  const workOrderInfo = {
    custStoreId: 'S4',
    custStoreName: '云杉租赁无锡滨湖店',
    custSettleId: 'J5',
    custSettleName: '无锡滨湖二手车服务部',
  }
  await world.patchOrder('P-0101-3', { record: { workOrderInfo } })
  await phone.open('#/distributeOrder/P-0101-3?orderType=0101&isPermission=0')
  await pickReceiver(page, '王五')
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('工单分派成功')
  expect((await world.sent(save)).body).toMatchObject({ workOrderInfo })
})

test('the second of two quick taps takes no order on the next screen', async ({ phone, world, page }) => {
  await phone.open(detail('WO-2', '0102'))
  const { x, y, width, height } = (await button(page, '接单').boundingBox())!
  const tap = () => page.mouse.click(x + width / 2, y + height / 2)
  // The test moves the page's clock itself, so that the two taps are quick on a slow machine, too.
  await page.clock.pauseAt('2026-12-26T09:01:00+08:00')
  await tap()
  const next = button(page, '接单并异常反馈')
  await expect.poll(() => page.clock.runFor(10).then(() => next.isVisible())).toBe(true)
  await tap()
  await page.clock.resume()
  await phone.back()
  await expect(page).toHaveTitle('工单详情')
  expect(await world.requests(save)).toEqual([])
})

test('a team without anybody for the place gives the order back', async ({ phone, world, page }) => {
  await phone.open(detail('D-0102-5', '0102'))
  await button(page, '分派').click()
  await team(page, '客户').click()
  await expect(question(page)).toContainText(
    '施工团队由"Varnok团队"变更为"客户团队"，变更后，该工单将转由对应团队的负责人处理。',
  )
  await question(page).getByText('确认').click()
  await expect(phone.toast).toHaveText('重新获取到0个待办人')
  await expect(team(page, 'Varnok')).toBeChecked()
  expect((await world.sent('GetUsersBySchedpolicyh')).body).toMatchObject({ providerType: 1 })
  for (const path of chain) expect(await world.requests(path)).toEqual([])
})

test('another team takes the order over, and its detail is read again', async ({ phone, world, page }) => {
  await phone.open(detail('D-0102-5b', '0102'))
  await button(page, '分派').click()
  await team(page, '客户').click()
  await question(page).getByText('确认').click()
  await expect(phone.toast).toHaveText('更改待办人成功')
  await expect(page).toHaveURL(/orderDetail/)
  await expect(page.getByText('客户团队', { exact: true })).toBeVisible()

  const asked = (await world.requests()).filter(({ path }) => chain.includes(path))
  expect(asked.map(({ path }) => path)).toEqual(chain)
  const [provider, removed, added, entered] = asked
  expect(provider!.query).toEqual({ workOrderId: 'D-0102-5b', provider: '1' })
  expect(added!.body).toEqual({
    TargetEntityId: 'D-0102-5b',
    WorkflowItemCode: 'Overhaul001',
    users: [{ id: 'U5', name: '赵敏', loginName: 'zhaomn7788' }],
  })
  expect(removed!.body).toEqual(added!.body)
  expect(entered!.body).not.toHaveProperty('Retain')
})

test('another team takes no order from a colleague who has accepted it', async ({ phone, world, page }) => {
  await phone.open(dispatch('D-0102-5b'))
  await team(page, '客户').click()
  await world.decide('D-0102-5b', 'ben', 'RECEIVE')
  await question(page).getByText('确认').click()
  await expect(phone.toast).toHaveText('工单分派, 该工单不能进行分派操作')
  await phone.called('close')
  expect((await world.order('D-0102-5b')).actors).toMatchObject([{ fullName: '王五' }])
})

test('after a change of the team that broke off, the next one makes it good', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'LocalAddActors', status: 400, body: ['流程繁忙'], times: 1 })
  await phone.open(dispatch('D-0102-5b'))
  for (const [name, notice] of [
    ['客户', '添加工作流待办人失败,流程繁忙'],
    ['Varnok', '更改待办人成功'],
  ] as const) {
    await team(page, name).click()
    await question(page).getByText('确认').click()
    await expect(phone.toast).toHaveText(notice)
    await expect(team(page, name)).toBeChecked()
  }
  const asked = (await world.requests()).filter(({ path }) => chain.includes(path))
  expect(asked.map(({ path }) => path)).toEqual([...chain.slice(0, 3), ...chain])
})

test('a dispatch that breaks off half way is resumed, and saved anew for somebody else', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: audit, status: 400, body: ['流程繁忙'], times: 2 })
  await phone.open(dispatch('WO-2'))
  await pickReceiver(page, '王五')
  for (const tries of [1, 2]) {
    await button(page, '分派').click()
    await expect.poll(() => world.requests(audit)).toHaveLength(tries)
    await expect(phone.toast).toHaveText('接口异常请稍后再试,流程繁忙')
  }
  await expect(field(page, '接单人员')).toContainText('王五')
  expect(await world.requests(save)).toHaveLength(1)

  await field(page, '接单人员').click()
  await page.getByRole('searchbox').fill('赵六')
  await page.locator('.van-popup').getByText('赵六').click()
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('工单分派成功')
  expect((await world.requests(save)).map(({ body }) => body)).toMatchObject([
    { operatingInfo: { OperName: '王五' } },
    { operatingInfo: { OperName: '赵六' } },
  ])
})

test('a decision whose answer was lost is not sent again', async ({ phone, world, page }) => {
  await page.route(`**/${audit}`, async (route) => {
    await route.fetch()
    await route.abort()
  })
  await phone.open(dispatch('WO-2'))
  await pickReceiver(page, '王五')
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('网络异常，请检查网络后重试')

  await field(page, '接单人员').click()
  await page.getByRole('searchbox').fill('赵六')
  await page.locator('.van-popup').getByText('赵六').click()
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText(staleOrder)
  await phone.called('close')
  for (const path of [save, audit]) expect(await world.requests(path)).toHaveLength(1)
  expect((await world.order('WO-2')).status).toBe(4)
})

test('somebody else was quicker: nothing is overwritten, nothing claimed', async ({ phone, world, page }) => {
  await phone.open(dispatch('WO-2'))
  await pickReceiver(page, '王五')
  await world.patchOrder('WO-2', { status: 4 })
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('工单状态已变更，请刷新后重试')
  await expect(field(page, '接单人员')).toContainText('王五')
  expect(await world.requests(audit)).toEqual([])

  await phone.open(dispatch('WO-2'))
  await expect(phone.toast).toHaveText('工单分派, 该工单不能进行分派操作')
  await phone.called('close')
})

test('who has no right on the step joins it from the list of his area only', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('WO-2', { step: { isAllowUserAuit: false } })
  await phone.open(dispatch('WO-2'))
  await expect(phone.toast).toHaveText('权限校验，无权操作')
  await phone.called('close')

  await world.fail({ path: 'Operator/AddOperator', status: 400, body: ['人员繁忙'], times: 1 })
  await phone.open(dispatch('WO-2', '&areaOrder=areaOrder'))
  await pickReceiver(page, '王五')
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('添加工单待办人失败,人员繁忙')
  await world.patchOrder('WO-2', { step: { isAllowUserAuit: true } })
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('工单分派成功')

  const joined = await world.requests('LocalAddActors')
  expect(joined.map(({ body }) => body)).toEqual([
    {
      TargetEntityId: 'WO-2',
      WorkflowItemCode: 'Overhaul001',
      Users: [{ Id: 'U1', Name: '张三', LoginName: 'zhangsn007' }],
    },
  ])
  expect((await world.sent('Operator/AddOperator')).body).toMatchObject({ Retain: true })
  expect((await world.sent(audit)).body).toMatchObject({ statusCode: 'PASS', isAudit: true })
})

test('the phone steps back by itself: neither the screen nor its sheets answer the back button', async ({
  phone,
  page,
}) => {
  await phone.open(detail('WO-2', '0102'))
  await button(page, '分派').click()
  await field(page, '接单人员').click()
  await expect(page.locator('.van-popup')).toBeVisible()
  expect(await phone.answer('getBackAction')).toBe(false)
  await phone.back()
  await expect(page).toHaveTitle('工单详情')
  await expect(page.locator('.van-popup')).toBeHidden()
})

test('the unit that was chosen last is the one that is saved', async ({ phone, world, page }) => {
  await world.patchOrder('P-0101-3', { record: { workOrderInfo: { customerId: 'C1' } } })
  await phone.open(dispatch('P-0101-3'))
  await expect(phone.toast).toHaveText('未匹配到门店，请手动选择')
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('门店不能为空')

  await pickReceiver(page, '王五')
  await field(page, '门店').click()
  await page.getByText('云杉租赁无锡滨湖店').click()
  await field(page, '结算单位').click()
  await world.fail({ path: 'GetMultipleGoodsPriceByModel', delay: 1500 })
  await button(page, '云杉租赁无锡分公司').click()
  await field(page, '结算单位').click()
  await world.fail({ path: 'CheckSettleCoopProduct', delay: 500 })
  await button(page, '无锡滨湖二手车服务部').click()
  // The dispatch waits until the settlement unit has been checked.
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('工单分派成功')
  expect((await world.sent(save)).body).toMatchObject({
    workOrderInfo: { custStoreId: 'S4', custSettleId: 'J5', custSettleName: '无锡滨湖二手车服务部' },
  })
  // The store has changed, but only a returned order has codes and photos to clear for that.
  expect(await world.requests('InstallOrder/UpdateOrder')).toEqual([])
})

test('who has no right cannot change the team while the step is slow to say so', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('D-0102-5b', { step: { isAllowUserAuit: false } })
  let answer = () => {}
  const tapped = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/GetRuntimeItem*', (route) => tapped.then(() => route.continue()))
  await phone.open(dispatch('D-0102-5b'))
  await team(page, '客户').click()
  answer()
  await expect(phone.toast).toHaveText('权限校验，无权操作')
  await phone.called('close')
  await expect(question(page)).toBeHidden()
})

test('a look at the settlement units changes nothing, and another one costs codes and photos', async ({
  phone,
  world,
  page,
}) => {
  const workOrderInfo = {
    sourceType: 2,
    custStoreId: 'S3',
    custStoreName: '华岳金融杭州滨江直营中心',
    custSettleId: 'J1',
    custSettleName: '原结算单位',
  }
  await world.patchOrder('P-0101-3', { status: 5, record: { workOrderInfo } })
  const path = 'GetCustInfoListByStoreId'
  await world.fail({ path, status: 500, times: 1 })
  await world.fail({ path, status: 200, body: { Data: [{ Id: 'J3', CustName: '唯一的单位' }] } })
  await phone.open(dispatch('P-0101-3'))
  await field(page, '结算单位').click()
  await button(page, '加载失败，点击重试').click()
  await expect(page.locator('.van-popup').getByText('唯一的单位')).toBeVisible()
  await page.locator('.van-overlay').click({ position: { x: 20, y: 20 } })
  await pickStore(page, workOrderInfo.custStoreName)
  await expect(field(page, '结算单位')).toContainText('原结算单位')
  expect(await world.requests('CheckSettleCoopProduct')).toEqual([])

  // Picking another store clears the settlement unit, even when the new store's unit can't be loaded. Picking it once
  // more tries again.
  await world.fail({ path: 'GetCustSettleId', status: 500, times: 2 })
  for (const tries of [1, 2]) {
    await pickStore(page, '华岳金融合肥政务区')
    await expect.poll(() => world.requests('GetCustSettleId')).toHaveLength(tries)
    await expect(field(page, '结算单位')).toContainText('请补充完整')
  }
  await field(page, '结算单位').click()
  // While the chosen unit is being checked, the present store chosen again doesn't drop it.
  await world.fail({ path: 'CheckSettleCoopProduct', held: true, times: 1 })
  await page.locator('.van-popup').getByText('唯一的单位').click()
  await world.sent('CheckSettleCoopProduct')
  await pickStore(page, '华岳金融合肥政务区')
  await world.release()
  await pickReceiver(page, '王五')
  expect(await world.requests('GetCustSettleId')).toHaveLength(2)
  await world.fail({ path: 'InstallOrder/UpdateOrder', status: 400, body: ['系统繁忙'], times: 1 })
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('清空物料编码失败,系统繁忙')
  expect(await world.requests(save)).toEqual([])
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('工单分派成功')
  expect((await world.sent('InstallOrder/UpdateOrder')).body).toMatchObject({
    workGoodsInfo: [{ workGoodsDetail: [{ materialNo: null }] }],
    workResourceInfo: [],
  })
})

test('the present store chosen while another one is being matched stays', async ({ phone, world, page }) => {
  const custStoreName = '华岳金融杭州滨江直营中心'
  const workOrderInfo = { sourceType: 2, custStoreId: 'S3', custStoreName, custSettleId: 'J1' }
  await world.patchOrder('P-0101-3', { status: 3, record: { workOrderInfo } })
  const Data = [{ Id: 'S9', StoreName: '另一家门店', StoreCode: 'S9' }]
  await world.fail({ path: 'GetMatchStoreAsync', held: true, status: 200, body: { Data } })
  await phone.open(dispatch('P-0101-3'))
  await world.sent('GetMatchStoreAsync')
  await pickStore(page, custStoreName)
  expect((await world.sent('GetCustSettleId')).body).toMatchObject({ id: 'S3' })
  await world.release()
  await expect(field(page, '结算单位')).not.toContainText('核对中')
  await expect(field(page, '门店')).toContainText(custStoreName)
})

test('a store that an order knows by its name alone can be chosen', async ({ phone, world, page }) => {
  const custStoreName = '华岳金融杭州滨江直营中心'
  await world.patchOrder('P-0101-3', { status: 5, record: { workOrderInfo: { custStoreName } } })
  await phone.open(dispatch('P-0101-3'))
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('门店不能为空')
  await pickStore(page, custStoreName)
  await expect(field(page, '结算单位')).toContainText('华岳汽车金融杭州分公司')
})

test('an order without a VIN counts as accepted, too, before the servers say so', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('WO-2', { record: { workCarInfo: { vinNumber: null } } })
  const read = page.waitForResponse(/GetOrderById/).then((reply) => reply.json())
  await phone.open('#/acceptOrder/WO-2')
  await world.fail({ path: 'GetOrderById', status: 200, body: await read })
  await button(page, '接单并异常反馈').click()
  await page.getByRole('radio', { name: '改约' }).click()
  await expect(page.getByText('“取消接单”后可更改省/市。')).toBeVisible()
})

test('an accepted order can be reported at once', async ({ phone, page }) => {
  await phone.open(detail('WO-2', '0102'))
  await button(page, '接单').click()
  await button(page, '接单并异常反馈').click()
  await expect(page).toHaveURL(/addFeedback\?id=WO-2&orderType=0102&vinNumber=LSVAB2BR6KN123456/)
  await phone.back()
  await expect(button(page, '提交结果')).toBeVisible()
})

test('a step is handed to another person, with a reason', async ({ phone, world, page }) => {
  await phone.open(detail('A-0102-6', '0102'))
  await page.getByText('更多', { exact: true }).click()
  // The form opens although the present handler can't be read. He is asked for again before anything is sent.
  await world.fail({ path: 'GetCurrentStepActors', status: 400, body: ['流程繁忙'], times: 1 })
  await button(page, '指派').click()
  await expect(page).toHaveTitle('指派')
  await expect(phone.toast).toHaveText('流程繁忙')

  const assign = page.locator('footer').getByRole('button', { name: '指派' })
  const pick = async (name: string) => {
    await field(page, '处理人员').click()
    await page.locator('.van-popup').getByText(name).click()
  }
  await assign.click()
  await expect(phone.toast).toHaveText('请选择处理人员')
  await expect(page.getByText('赵敏（7788）')).toBeVisible()
  await pick('赵敏')
  await assign.click()
  await expect(phone.toast).toHaveText('指派的接单人等于当前处理人')
  await pick('王五')
  await assign.click()
  await expect(phone.toast).toHaveText('请填写指派原因')
  expect(await world.requests('Order/GetCommonUsers')).toEqual([])

  await page.getByPlaceholder('请输入指派原因').fill('请假')
  await world.fail({ path: 'Operator/AddOperator', status: 400, body: ['人员繁忙'], times: 1 })
  await assign.click()
  await expect(phone.toast).toHaveText('指定处理人失败,人员繁忙')
  await assign.click()
  await expect(phone.toast).toHaveText('成功指定处理人！')
  await phone.called('close')

  const assigned = await world.requests('WorkflowRuntime/AssignOperator')
  expect(assigned.map(({ body }) => body)).toEqual([
    {
      targetEntityId: 'A-0102-6',
      workflowItemCode: 'Overhaul001',
      orignActorId: 'actor-U5',
      agentUserId: 'U2',
      agentName: '王五',
      agentLoginName: 'wangwuab12',
      reason: '请假',
    },
  ])
  expect((await world.sent('Operator/AddOperator')).body).toEqual({
    Operatings: [
      {
        WorkOrderId: 'A-0102-6',
        AppCode: 'A-0102-6',
        OperId: 'U2',
        OperCode: 'wangwuab12',
        OperName: '王五',
      },
    ],
  })
})

test('a reassignment counts only once it has happened, and happens once', async ({ phone, world, page }) => {
  const reassign = 'WorkflowRuntime/AssignOperator'
  const assignTo = async (name: string) => {
    await field(page, '处理人员').click()
    await page.locator('.van-popup').getByText(name).click()
    await page.locator('footer').getByRole('button', { name: '指派' }).click()
  }
  await world.fail({ path: reassign, status: 400, times: 1 })
  await phone.open('#/personAssign/A-0102-6?orderType=0102')
  await page.getByPlaceholder('请输入指派原因').fill('请假')
  await assignTo('王五')
  await expect(phone.toast).toHaveText('指定处理人失败')
  await assignTo('赵敏')
  await expect(phone.toast).toHaveText('指派的接单人等于当前处理人')

  await timeOutOnce(page, reassign)
  await assignTo('王五')
  await expect(phone.toast).toHaveText('指定处理人失败')
  // A colleague now stands before 王五 in the step: the retry must still see that 王五 already has it.
  const { actors } = await world.order('A-0102-6')
  await world.patchOrder('A-0102-6', { actors: [{ id: 'actor-U21', userId: 'U21' }, ...actors] })
  await assignTo('王五')
  await expect(phone.toast).toHaveText('成功指定处理人！')
  expect((await world.order('A-0102-6')).actors.map(({ userId }) => userId)).toEqual(['U21', 'U2'])
  expect(await world.requests(reassign)).toHaveLength(2)
})

test('the review of a result that a colleague has handed in is given to nobody', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(detail('A-0102-6', '0102'))
  await page.getByText('更多', { exact: true }).click()
  await world.decide('A-0102-6', 'emil', 'PASS')
  await button(page, '指派').click()
  await expect(phone.toast).toHaveText(staleOrder)
  await phone.called('close')
})

test('nobody is sent to an order that could not be read', async ({ phone, world, page }) => {
  const path = 'Order/GetOrderById'
  await world.fail({ path, status: 400, body: ['工单读取失败'], times: 1 })
  // All that the screen needs: a reply without the order's status doesn't close it.
  const workOrderInfo = { appCode: 'A-0102-6', areaCode: '320104' }
  await world.fail({ path, status: 200, body: { workOrderInfo, workServiceInfo: { privoder: 0 } } })
  await phone.open('#/personAssign/A-0102-6?orderType=0102')
  await expect(page.getByText('工单读取失败')).toBeVisible()
  await expect(button(page, '指派')).toBeHidden()
  await button(page, '重新加载').click()
  await expect(button(page, '指派')).toBeVisible()
})
