import type { Locator, Page } from '@playwright/test'
import { expect, test } from '../fixture'

const accept = '#/generalBusiness/takerOrder'
const result = '#/generalBusiness/submitResult'
const detail = '#/generalBusiness/orderDetail'
const row = (id: string, ordertype: string, workstatus: number | string, operationCode: string) => ({
  id,
  ordertype,
  workstatus,
  appcode: `TY-${id}`,
  currentnodecode: 'N4',
  operationInfo: { operationCode },
})

test.describe('accepting an order', () => {
  test('takes the answers of the published form along, once', async ({ page, phone, world }) => {
    await phone.open(accept, { row: row('G-2', '9301', 4, '1000_0002') })
    const button = page.getByRole('button', { name: '接单' })
    await expect(page.getByText('张三(zhangsn007)')).toBeVisible()
    await button.click()
    await expect(phone.toast).toHaveText('表单中填写的内容不符合要求，请修改后重新提交。')

    await page.locator('form-qn input').first().fill('孙经理')
    await page.getByLabel('地上').check()
    await button.dblclick()
    expect(await phone.called('closePop')).toEqual([true])
    const sent = await world.requests('DistributeOrder')
    expect(sent).toHaveLength(1)
    expect(sent[0]).toMatchObject({
      path: 'GeneralOrderForm/DistributeOrder',
      body: {
        operatingInfo: { operId: 'U1', operCode: 'zhangsn007', operName: '张三' },
        distributeType: 1,
        workOrderId: 'G-2',
        workStatus: 4,
        orderType: '9301',
        appCode: 'TY-G-2',
        institutionCode: '10670001',
        dynamicFormData: {
          formCode: 'GeneralServiceForm',
          data: { controlsData: { ServiceSite: { contact: '孙经理', parking: '地上' } } },
        },
      },
    })
    expect(sent[0]!.body).not.toHaveProperty('currentNodeCode')
  })

  test('of a charging pile asks first whether it still waits', async ({ page, phone, world }) => {
    const answer = (may: boolean) => world.patchOrder('C-1', { answers: { 'Order/CheckCanAccept2': may } })
    await answer(false)
    await phone.open(accept, { person: 'dora', row: row('C-1', '9856', '4', '') })
    const button = page.getByRole('button', { name: '接单' })
    await button.click()
    await expect(phone.toast).toHaveText('工作流状态变更，请返回列表页刷新')
    expect(await world.requests('DistributeOrder')).toEqual([])

    await answer(true)
    await button.click()
    expect(await phone.called('closePop')).toEqual([true])
    expect(await world.sent('DistributeOrder')).toMatchObject({
      path: 'ChargerOrder/DistributeOrder',
      body: { currentNodeCode: 'N4', workStatus: '4' },
    })
  })

  test('that has moved on returns to a fresh list', async ({ page, phone, world }) => {
    await world.patchOrder('C-1', { status: 21 })
    await phone.open(accept, { person: 'dora', row: row('C-1', '9856', '4', '') })
    await expect(phone.toast).toHaveText('检测到工作流状态已更新，即将退出刷新列表')
    await expect(page.getByRole('button', { name: '接单' })).toBeDisabled()
    expect(await phone.called('closePop')).toEqual([true])
  })

  test('that could not be read offers another try', async ({ page, phone, world }) => {
    await world.fail({ path: 'GetOrderInfoById', status: 400, body: ['服务繁忙'], times: 1 })
    await phone.open(accept, { row: row('G-2', '9301', 4, '') })
    await expect(phone.toast).toHaveText('获取工单详情失败，服务繁忙')
    await expect(page.getByRole('button', { name: '接单' })).toBeDisabled()
    await page.getByRole('button', { name: '重新加载' }).click()
    await expect(page.getByRole('button', { name: '接单' })).toBeEnabled()
  })
})

test.describe('the result of an order', () => {
  const subject = (page: Page, name: string) => page.locator('.form-card', { hasText: name })
  const taken = (card: Locator) => card.locator('.photos').getByRole('button', { name: /^删除/ })

  test('is saved as it is, and submitted with all that its rules want', async ({ page, phone, world }) => {
    await phone.open(result, { row: row('G-3', '9302', 6, '1000_0005') })
    const first = subject(page, '车辆外观与随车物品核对')
    await expect(first.getByRole('radio', { name: '完成', exact: true })).toBeChecked()
    await expect(subject(page, '临时牌照代办').getByRole('radio', { name: '未完成' })).toBeChecked()
    await expect(taken(first)).toHaveCount(1)

    await page.getByRole('button', { name: '提交' }).click()
    await expect(phone.toast).toHaveText('现场照片数量要求为2-9张，请上传')
    await page.getByRole('button', { name: '保存' }).click()
    await expect(phone.toast).toHaveText('保存成功')
    expect(await phone.calls('closePop')).toEqual([])

    await first.getByText('2-9张').click()
    await page.getByText('拍照').click()
    await expect(taken(first)).toHaveCount(2)
    await page.getByRole('button', { name: '提交' }).click()
    expect(await phone.called('closePop')).toEqual([true])
    const photo = { sourceType: 29, goodsDetailId: 'G-3-S1', resourceName: '现场照片', workOrderId: 'G-3' }
    expect((await world.sent('/RecordOrder')).body).toMatchObject({
      workOrderId: 'G-3',
      orderType: '9302',
      ruleTypeCode: null,
      serviceSubject: [
        { id: 'G-3-S1', serviceResult: 1, attachmentConfig: { actionLists: [{ minNum: 2 }] } },
        { id: 'G-3-S2', serviceResult: 0, remark: '车管所系统维护，明日再办', ruleName: null },
      ],
      resourcesList: [photo, photo],
    })
  })

  test('turns to the subject that lacks photos', async ({ page, phone }) => {
    await phone.open(result, { row: row('G-3', '9302', 6, '') })
    const lacking = taken(subject(page, '车辆外观与随车物品核对'))
    const second = subject(page, '临时牌照代办')
    await second.getByText('完成', { exact: true }).click()
    await expect(second.getByText('2-9张')).toBeVisible()
    await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
    await expect(lacking).not.toBeInViewport()
    await page.getByRole('button', { name: '提交' }).click()
    await expect(lacking).toBeInViewport()
  })

  test('follows another rule when a subject’s result changes, and has its files when it is changed back', async ({
    page,
    phone,
    world,
  }) => {
    const rules = 'GetExecuteResultByRules'
    await phone.open(result, { row: row('G-3', '9302', 6, '') })
    const first = subject(page, '车辆外观与随车物品核对')
    await expect(taken(first)).toHaveCount(1)
    await expect.poll(() => world.requests(rules)).toHaveLength(3)
    await world.fail({ path: rules, status: 500, times: 1 })
    await first.getByText('未完成').click()
    await expect(first.getByText('现场照片')).toHaveCount(0)
    await page.getByRole('button', { name: '保存' }).click()
    expect((await world.sent('SaveRecordOrder')).body).toMatchObject({ resourcesList: [] })
    await expect(phone.toast).toHaveText('保存成功')
    await first.getByText('完成', { exact: true }).click()
    await expect(taken(first)).toHaveCount(1)
  })

  test('keeps a photo that is still being stored when a subject’s result is changed and changed back', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(result, { row: row('G-3', '9302', 6, ''), camera: 1 })
    const first = subject(page, '车辆外观与随车物品核对')
    await expect(taken(first)).toHaveCount(1)
    await world.fail({ path: 'AddResourceItem', held: true, times: 1 })
    await first.getByRole('button', { name: /^添加/ }).first().click()
    await page.getByText('拍照', { exact: true }).click()
    await world.sent('AddResourceItem')
    await first.getByText('未完成').click()
    await expect(first.getByText('现场照片')).toHaveCount(0)
    await first.getByText('完成', { exact: true }).click()
    await expect(taken(first)).toHaveCount(1)
    await world.release()
    await expect(taken(first)).toHaveCount(2)
  })

  test('keeps to a result that was changed before the first rule was known', async ({
    page,
    phone,
    world,
  }) => {
    const photo = (id: string, goodsDetailId: string) => {
      return { id, goodsDetailId, sourceType: 29, resourceName: '现场照片', url: `/phone/files/${id}.jpg` }
    }
    await world.patchOrder('G-3', {
      record: { resourcesList: [photo('F-1', 'G-3-S1'), photo('F-2', 'G-3-S2'), photo('F-3', 'G-3-S2')] },
    })
    await world.fail({ path: 'GetExecuteResultByRules', delay: 1500, times: 1 })
    await phone.open(result, { row: row('G-3', '9302', 6, '') })
    const second = subject(page, '临时牌照代办')
    await second.getByText('完成', { exact: true }).click()
    await second.getByText('2-9张').click()
    await page.getByText('拍照').click()
    await expect(taken(second)).toHaveCount(1)
    await page.getByRole('button', { name: '保存' }).click()
    const { resourcesList } = (await world.sent('SaveRecordOrder')).body as { resourcesList: object[] }
    expect(resourcesList).toMatchObject([{ id: 'F-1' }, { goodsDetailId: 'G-3-S2' }])
    expect(resourcesList[1]).not.toMatchObject({ id: 'F-2' })
  })

  test('keeps the stored photos when it is sent early or nobody knows the rules', async ({
    page,
    phone,
    world,
  }) => {
    await world.fail({ path: 'GetOrderInfoById', delay: 700 })
    await world.fail({ path: 'GetExecuteResultByRules', status: 500 })
    await phone.open(result, { row: row('G-3', '9302', 6, '') })
    await page.getByRole('button', { name: '保存' }).click()
    expect((await world.sent('SaveRecordOrder')).body).toMatchObject({
      serviceSubject: [{ id: 'G-3-S1' }, { id: 'G-3-S2' }],
      resourcesList: [{ resourceName: '现场照片', sourceType: 29 }],
    })
  })

  test('asks once more for rules and form that failed, and goes out without them', async ({
    page,
    phone,
    world,
  }) => {
    await world.fail({ path: 'GetExecuteResultByRules', status: 500 })
    await world.fail({ path: 'GetFormCode', status: 500 })
    await phone.open(result, { row: row('G-3', '9302', 6, '1000_0005') })
    await page.getByRole('button', { name: '提交', exact: true }).click()
    expect((await world.sent('/RecordOrder')).body).toMatchObject({
      resourcesList: [{ resourceName: '现场照片', sourceType: 29 }],
    })
    expect(await world.requests('GetExecuteResultByRules')).toHaveLength(6)
    expect(await world.requests('GetFormCode')).toHaveLength(2)
  })

  test('takes an empty answer of the rule service for no rule', async ({ page, phone, world }) => {
    await world.fail({ path: 'GetExecuteResultByRules', status: 200, body: [] })
    await phone.open(result, { row: row('G-3', '9302', 6, '') })
    await page.getByRole('button', { name: '提交', exact: true }).click()
    await world.sent('/RecordOrder')
    await expect(page.getByText('点击重试')).toHaveCount(0)
  })

  test('is not sent without its order', async ({ page, phone, world }) => {
    await world.fail({ path: 'GetOrderInfoById', status: 400, body: ['服务繁忙'] })
    await phone.open(result, { row: row('G-3', '9302', 6, '') })
    await expect(phone.toast).toHaveText('获取工单基础信息失败，服务繁忙')
    await page.getByRole('button', { name: '提交' }).click()
    await expect(phone.toast).toHaveText('获取工单基础信息失败')
    expect(await world.requests('RecordOrder')).toEqual([])
  })
})

test.describe('the detail of a general order', () => {
  test('tells how far it is, and what was answered when it was taken', async ({ page, phone, world }) => {
    const taken = row('G-2', '9301', 4, '1000_0002')
    await phone.open(accept, { row: taken })
    await page.locator('form-qn input').first().fill('前台小郑')
    await page.getByLabel('地下', { exact: true }).check()
    await page.getByRole('button', { name: '接单' }).click()
    await phone.called('closePop')

    await phone.open(detail, { row: { ...taken, operationInfo: { operationCode: '1000_0009' } } })
    await expect(page.locator('form-qn')).toContainText('前台小郑')
    await expect(page.getByText('暂时没有反馈记录~')).toBeVisible()
    await page.getByText('展开完整日志信息').click()
    await expect(page.getByText('接单人: 张三 电话: 13800000001')).toBeVisible()
    await expect(page.getByText('待张三(zhangsn007)提交处理结果')).toBeVisible()
    expect((await world.sent('GetWorkflowActivities')).query).toEqual({
      targetEntityId: 'G-2',
      workflowItemCode: 'General001',
    })
    expect(await phone.calls('closePop')).toEqual([])
  })

  test('shows the results with their files, and only what the menus allow', async ({ page, phone }) => {
    const menus = { general: [], install: [], vehicle: [], finance: [] }
    await phone.open(detail, { platform: 'ios', menus, row: row('G-5', '9301', 9, '') })
    const results = page.locator('section', { hasText: '处理结果' })
    await expect(results).toContainText(/车辆盘点.*完成.*科目附件.*现场照片.*钥匙与合格证核对.*未完成/)
    await expect(page.locator('section', { hasText: '附件信息' })).toContainText(
      /下单附件.*库存清单.*到达附件.*到店照片.*服务结果附件.*盘点表/,
    )
    await expect(page.getByRole('heading').first()).toHaveText('基础信息')
    await expect(page.getByText('TY202612260005')).toHaveCSS('font-weight', '600')

    // So far the iPhone has handed over an empty list of menus.
    await phone.answer('getBaseMenuItems', [
      { NgUrl: '9', Widgets: [{ Id: 'logProgressBar', Authorised: true }] },
    ])
    await expect(page.getByRole('heading').first()).toHaveText('工单进度')
  })
})

test('the user’s provider decides which screen a pop-up shows', async ({ page, phone, world }) => {
  for (const address of [accept, result, detail]) {
    await phone.open(address, { person: 'carl', row: row('R-3', '9201', 4, '') })
    await expect(page.getByText(/救援人员|科目附件/)).toBeVisible()
  }
  expect(await world.requests('GeneralOrderForm')).toEqual([])
})

test('a pop-up whose scripts could not come shows itself as soon as they can', async ({ page, phone }) => {
  await page.route(/AcceptOrder.*js/, (route) => route.abort(), { times: 1 })
  await phone.open(accept, { row: row('G-2', '9301', 4, '') })
  await expect(page.getByRole('button', { name: '接单' })).toBeEnabled()
})

test('a pop-up waits for a row that it can read, and keeps it', async ({ page, phone, world }) => {
  await phone.open(accept, { platform: 'ios' })
  await phone.called('pageLoaded')
  await phone.answer('getNativeDeliveryData', '')
  await phone.answer('getNativeDeliveryData', '<html>')
  await expect(page.getByText('接单人')).toHaveCount(0)

  await phone.answer('getNativeDeliveryData', JSON.stringify(row('G-2', '9301', 4, '')))
  await expect(page.getByRole('button', { name: '接单' })).toBeEnabled()
  await expect(phone.toast).toBeHidden()
  await phone.answer('getNativeDeliveryData', row('G-4', '9301', 6, ''))
  await phone.answer('getNativeDeliveryData')
  await page.getByRole('button', { name: '接单' }).click()
  expect((await world.sent('DistributeOrder')).body).toMatchObject({ workOrderId: 'G-2' })
})

test('the phone refreshes its list when a pop-up has done something', async ({ page, world }) => {
  await page.setViewportSize({ width: 1366, height: 768 })
  await page.goto(`/phone/?world=${world.name}`)
  await page.getByRole('button', { name: '通用业务' }).click()
  const order = page.locator('li', { hasText: '孙经理' })
  await order.click()
  const app = page.frameLocator('iframe')
  await app.locator('form-qn input').first().fill('孙经理')
  await app.getByLabel('地上').check()
  await app.getByRole('button', { name: '接单' }).click()
  await expect(page.locator('iframe')).toHaveCount(0)
  await expect(order).toContainText('已接单')
})
