import { expect, test } from '../fixture'
import { button, choose, field, hana, pick, pickDay, row, sheet } from './actionSteps'

const ivan = { person: 'ivan' }
const somebodyElse = { actors: [{ id: 'a', userId: 'U31', fullName: '赵鹏', loginName: 'zhaopeng5521' }] }

test('a visitor accepts an order once, with a date only after the loan', async ({ phone, world, page }) => {
  await phone.open('#/financial/orderDetail/JR-3', hana)
  await button(page, '接单').click()
  await expect(row(page, '接单人员')).toHaveText('王磊(8888)')
  await expect(row(page, '服务地址')).toHaveText('借款人-户籍地址')
  await expect(row(page, '夜访费')).toHaveCount(0)
  await pickDay(page, '预计上门时间', '27日')
  await button(page, '接单').dblclick()
  await expect(phone.toast).toHaveText('接单成功')
  await phone.called('close')
  const facts = { workOrderId: 'JR-3', appCode: 'FN-JR-3', orderType: '8101', subjectCode: 'S-AL' }
  expect((await world.requests('AcceptOrder')).map(({ body }) => body)).toEqual([
    { ...facts, estimatedDepartureTime: '2026-12-27T00:00:00.000Z' },
  ])

  await world.fail({ path: 'GetOrderById', status: 400, body: ['稍后再试'], times: 1 })
  await phone.open('#/financial/orderAccept/JR-21', hana)
  await expect(button(page, '重新加载')).toBeVisible()
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('数据尚未完成加载，请稍后')
  await button(page, '重新加载').click()
  await expect(row(page, '夜访费')).toHaveText('50')
  await expect(field(page, '预计上门时间')).toHaveCount(0)
  await button(page, '接单').click()
  await phone.called('close')
  expect((await world.sent('GetRuntimeItem')).query).toMatchObject({ workflowItemCode: 'BeforeLoan' })
  expect((await world.sent('AcceptOrder')).body).not.toHaveProperty('estimatedDepartureTime')
  expect((await world.order('JR-21')).status).toBe(17)
})

test('without the right only a dispatcher from the area list stays, and joins the step first', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('JR-2', somebodyElse)
  await phone.open('#/financial/orderDistribute/JR-2', ivan)
  await expect(phone.toast).toHaveText('权限校验，无权操作')
  await phone.called('close')

  await world.fail({ path: 'GetRuntimeItem', status: 500, times: 1 })
  await phone.open('#/financial/orderDistribute/JR-2?areaOrder=financialArea', ivan)
  await expect(field(page, '接单人员')).toBeVisible()
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('请选择接单人员')
  await field(page, '接单人员').click()
  await sheet(page).getByText('王磊').click()
  await world.fail({ path: 'AddOperator', status: 400, body: ['失败'], times: 1 })
  await button(page, '分派').click()
  await world.sent('AddOperator')
  await button(page, '分派').click()
  await phone.called('close')
  const paths = (await world.requests()).map(({ path }) => path.split('/').pop())
  expect(paths.slice(paths.indexOf('LocalAddActors'))).toEqual([
    'LocalAddActors',
    'AddOperator',
    'AddOperator',
    'GetRuntimeItem',
    'DistributeOrder',
  ])
  const visitor = { userId: 'U8', userName: '王磊', loginName: 'wanglei8888' }
  expect((await world.sent('DistributeOrder')).body).toEqual({
    workOrderId: 'JR-2',
    appCode: 'FN-JR-2',
    orderType: '8101',
    subjectCode: 'S-AL',
    ...visitor,
  })

  await phone.open('#/financial/orderDistribute/JR-22', ivan)
  await button(page, '王磊').click()
  await button(page, '分派').click()
  await expect(phone.toast).toHaveText('分派成功')
  expect((await world.sent('DistributeOrder')).body).toMatchObject({ workOrderId: 'JR-22', ...visitor })
})

test('the frequency changes with a reason, and its history shows the newest first', async ({
  phone,
  world,
  page,
}) => {
  for (const [query, other, reason] of [
    ['', '低频跟进', '客户已承诺还款'],
    ['?followFrequency=0', '高频跟进', '承诺未兑现'],
  ] as const) {
    await phone.open(`#/financial/orderFrequency/JR-1${query}`, hana)
    await expect(button(page, '提交')).toBeDisabled()
    await choose(page, other)
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请填写修改原因')
    await page.getByRole('textbox').fill(reason)
    await button(page, '提交').dblclick()
    await phone.called('close')
  }
  expect((await world.requests('Visit/EditFrequency')).map(({ body }) => body)).toEqual([
    { followFrequency: 0, remark: '客户已承诺还款', workOrderId: 'JR-1' },
    { followFrequency: 1, remark: '承诺未兑现', workOrderId: 'JR-1' },
  ])
  await phone.open('#/financial/orderFrequency/JR-1', hana)
  await expect(page.getByRole('listitem')).toContainText(['修改原因 : 承诺未兑现', '客户已承诺还款'])
  await expect(page).toHaveTitle('陈志强')
})

test('the visit time goes out as a bare day', async ({ phone, world, page }) => {
  await world.fail({ path: 'GetOperateListById', status: 400, body: ['繁忙'], times: 1 })
  await phone.open('#/financial/updateVisitTime/JR-1?appointTime=null', hana)
  await expect(phone.toast).toHaveText('获取更新记录失败,繁忙')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请填写预计上门时间')
  await pickDay(page, '预计上门时间', '28日')
  await button(page, '提交').click()
  await phone.called('close')

  await phone.open('#/financial/updateVisitTime/JR-1?appointTime=2026-12-28', hana)
  await expect(page.getByRole('listitem')).toContainText('王磊 从 未填写 改为了 2026-12-28')
  await button(page, '提交').click()
  await phone.called('close')
  const sent = { workOrderId: 'JR-1', appointTime: '2026-12-28', reason: '' }
  expect((await world.requests('UpdateAppointTime')).map(({ body }) => body)).toEqual([sent, sent])
})

test('an evaluation ends where it was opened', async ({ phone, world, page }) => {
  await phone.open('#/financial/orderDetail/JR-12', ivan)
  await button(page, '评价').click()
  await choose(page, '瑕疵')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请填写您对该工单服务质量的评价或建议')
  await page.getByPlaceholder('评价或建议*').fill('缺少门牌照片')
  await page.route('**/AddOrderEvaluateInfo', (route) => route.abort(), { times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toContainText('网络异常')
  await button(page, '提交').click()
  await page.getByRole('tab', { name: '评价' }).click()
  await expect(page.getByText('瑕疵，缺少门牌照片')).toBeVisible()
  expect(await phone.calls('close')).toEqual([])
  expect(await world.requests('AddOrderEvaluateInfo')).toHaveLength(1)

  await phone.open('#/financial/evalueateOrder/JR-12', { login: null })
  await expect(page.getByRole('radio', { name: '合格' })).toBeChecked()

  await phone.open('#/generalBusiness/generalOrderEvaluate/G-5')
  await choose(page, '瑕疵')
  await phone.go('#/financial/myWages')
  await expect(page.getByText('我的星级')).toBeVisible()
  await phone.back()
  await expect(page.getByRole('radio', { name: '合格' })).toBeChecked()
  await button(page, '提交').click()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.sent('AddOrderEvaluateInfo')).body).toEqual({
    evaluateLevel: '合格',
    evaluateRemark: '',
    ifCommonMessage: 1,
    workOrderId: 'G-5',
  })
})

test('wages lead to the settlements of the chosen month', async ({ phone, world, page }) => {
  await phone.open('#/financial/myWages', hana)
  await expect(row(page, '工单数量')).toHaveText('3')
  await world.fail({ path: 'getMySalaryInfo', status: 400, body: ['结算尚未生成'], times: 1 })
  await page.getByText('当月预结算明细').click()
  await page.getByRole('menuitem', { name: '上月结算明细' }).click()
  await expect(phone.toast).toHaveText('结算尚未生成')
  await expect(row(page, '工单数量')).toHaveText('3')
  await expect(page.getByRole('menuitem', { name: '上月结算明细' })).toBeHidden()
  await page.locator('.period').getByText('当月预结算明细').click()
  await page.getByRole('menuitem', { name: '上月结算明细' }).click()
  await expect(row(page, '工单数量')).toHaveText('2')
  await expect(page.locator('.period')).toHaveText('上月结算明细')

  await button(page, '结算明细查看').click()
  await expect(row(page, '服务对象')).toHaveText(['叶志明(借款人/承租人)', '梁淑芬(借款人/承租人)'])
  await world.fail({ path: 'getMySalaryDetail', status: 400, body: ['繁忙'], times: 1 })
  await pick(page, '结算周期', '上月退案非上月完成')
  await expect(phone.toast).toHaveText('繁忙')
  await expect(field(page, '结算周期')).toContainText('全部')
  await pick(page, '结算周期', '上月退案非上月完成')
  await expect(field(page, '结算周期')).toContainText('上月退案非上月完成')
  await expect(page.getByText('暂无结算明细')).toBeVisible()
  expect((await world.sent('getMySalaryDetail')).body).toEqual({ type: '1', settlementType: 3 })
})
