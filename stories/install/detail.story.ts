import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const detail = (id: string, orderType: string, more = '') =>
  `#/orderDetail/${id}?orderType=${orderType}${more}`

/** The value beside a label. */
const row = (page: Page, label: string) => page.locator(`dt:text-is("${label}") + dd`)
const card = (page: Page, title: string) =>
  page.locator('section').filter({ has: page.getByRole('heading', { name: title, exact: true }) })

const onlyBasics = [{ NgUrl: '9', Name: '工单详情', Widgets: [{ Id: 'basicInfo', Authorised: true }] }]

for (const platform of ['android', 'ios'] as const)
  test(`an order opens with all that is known of it (${platform})`, async ({ phone, world, page }) => {
    await phone.open(detail('WO-1', '0102'), { platform })
    await expect(page).toHaveTitle('工单详情')
    await expect(row(page, '工单编号')).toContainText('JX-1')
    await expect(row(page, '检修类别')).toHaveText('贷后预警检修')
    await expect(card(page, '反馈记录')).toContainText('2026-12-25 16:20 张三 反馈: 改约')

    expect((await world.sent('GetWorkorderinfoById')).query).toEqual({ id: 'WO-1' })
    expect((await world.sent('OverhaulOrder/GetOrderInfo')).query).toEqual({ orderId: 'WO-1' })
    expect((await world.sent('GetUserAppRoles')).body ?? null).toBeNull()
    const { headers } = await world.sent('Configuration/GetRuleByResource')
    expect(headers).toMatchObject({ serviceprovidercode: '1003', trvlorigintag: '3' })
    expect(headers).not.toHaveProperty('encryption')
  })

test('a finished install order shows its remarks, its own photos and what it cost', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetWorkorderinfoById', delay: 300, times: 1 })
  const talk: string[] = []
  page.on('response', (reply) => reply.url().includes('GetWorkorderinfoById') && talk.push('state answered'))
  page.on('request', (request) => request.url().includes('GetOrderInfoById') && talk.push('order asked'))
  await phone.open(detail('D-0101-7', '0101'))
  await expect(row(page, '客户推送门店')).toHaveText('推送门店')
  await expect(row(page, '车主')).toHaveText('李娜 138****5678')
  await expect(row(page, '客户备注')).toHaveText('提前电话；甲；乙')
  await expect(row(page, '本单费用')).toHaveText('￥260')
  await expect(row(page, '付款状态')).toHaveText('付款成功')
  await expect(card(page, '附件信息').locator('img')).toHaveCount(1)
  await card(page, '附件信息').getByRole('button', { name: '车头45度照片' }).click()
  await expect(page.locator('.van-image-preview')).toContainText('车头45度照片')

  const { body } = await world.sent('Configuration/GetRuleByResource')
  expect(body).toMatchObject({ Provider: 0, NodeCode: '6', OrderType: '0101' })
  expect(talk).toEqual(['state answered', 'order asked'])
})

test('the menu decides which cards the user sees', async ({ phone, page }) => {
  await phone.open(detail('D-0101-7', '0101'), { login: { menuItems: [{ NgUrl: '8' }] } })
  await expect(card(page, '费用信息')).toBeVisible()
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['费用信息'])

  await phone.open(detail('D-0101-7', '0101'), { login: { menuItems: JSON.stringify(onlyBasics) } })
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['基础信息', '费用信息'])
})

test('a used car without results lists the usual checks', async ({ phone, world, page }) => {
  await phone.open(detail('K-1404-7', '1404'))
  await expect(row(page, '上牌日期')).toHaveText('2019-6-18')
  await expect(row(page, '1、车身检测')).toHaveText('')
  await expect(row(page, '7、车况综述')).toBeVisible()
  await expect(card(page, '费用信息')).toBeHidden()
  expect((await world.sent('CheckCarOrder/GetOrderCheckDetail')).query).toEqual({ orderId: 'K-1404-7' })
})

test('devices that moved stand in groups, old beside new', async ({ phone, page }) => {
  await phone.open(detail('M-0104-7', '0104'))
  await expect(row(page, '是否更换设备')).toHaveText('是')
  await expect(row(page, '明细(旧)')).toHaveText([/860002/, /860010/, /860001/])
  await expect(row(page, '明细(新)')).toHaveText(['', '', /860005/])
  await expect(page.locator('dd', { hasText: '1440002' })).toBeVisible()
  await expect(page.getByText('延长线束')).toBeHidden()
  await expect(page.getByText('服务费', { exact: true })).toBeHidden()
})

for (const [side, lng] of [
  ['west', 120.206],
  ['east', 120.2141],
] as const)
  test(`on the map nothing covers how far the handler still has to go (${side})`, async ({
    phone,
    world,
    page,
  }) => {
    const track = { workStatus: 6, operaterList: [{ operCode: 'anna' }], workSigningList: [] }
    await world.patchOrder('WO-1', {
      answers: {
        'UserTrack/WorkOrderBasicInfo': { ...track, destinationLng: 120.21, destinationLat: 30.18 },
        'UserTrack/OperaterBasicInfo': { status: 0, deviceNum: 1, latestLocation: { lng, lat: 30.1803 } },
      },
    })
    await phone.open(detail('WO-1', '0102'))
    const isClear = await page.getByText('距离目的地0.4km').evaluate((label) => {
      const { left, width, top, height } = label.getBoundingClientRect()
      return [0.1, 0.3, 0.5, 0.7, 0.9].every(
        (part) => document.elementFromPoint(left + part * width, top + height / 2) === label,
      )
    })
    expect(isClear).toBe(true)
    await page.getByRole('button', { name: '提示' }).click()
    await expect(page.getByText('多台设备登录，无法正常获取。')).toBeVisible()
  })

test('an arrival shows its time before the way can be read', async ({ phone, world, page }) => {
  await world.fail({ path: 'GetHistoricalTrackPoints', status: 400, times: 1 })
  await phone.open(detail('D-0101-7', '0101'))
  await expect(phone.toast).toHaveText('轨迹获取失败')
  await expect(page.getByText('全程0km，用时45分钟')).toBeVisible()
  await page.getByRole('button', { name: '刷新' }).click()
  await expect(page.getByText(/^全程[1-9][\d.]*km，用时45分钟$/)).toBeVisible()
})

test('a value can be copied', async ({ phone, page, context }) => {
  await context.grantPermissions(['clipboard-read'])
  await phone.open(detail('WO-1', '0102'))
  await row(page, '车牌号').getByText('复制').click()
  await expect(phone.toast).toHaveText('苏E7K2M9 复制成功')
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('苏E7K2M9')
})

test.describe('when something is wrong', () => {
  const answers = {
    'a gateway answers with its own page': [
      { page: '<html><body>502 Bad Gateway</body></html>' },
      '加载失败，请稍后再试',
    ],
    'the server refuses': [{ status: 400, body: ['无权查看'] }, '无权查看'],
  } as const
  for (const [what, [answer, reason]] of Object.entries(answers))
    for (const path of ['GetWorkorderinfoById', 'OverhaulOrder/GetOrderInfo'])
      test(`${what} to ${path}: the user can try again`, async ({ phone, world, page }) => {
        await world.fail({ path, ...answer, times: 1 })
        await phone.open(detail('WO-1', '0102'))
        await expect(page.getByText(reason)).toBeVisible()
        await page.getByRole('button', { name: '重新加载' }).click()
        await expect(row(page, '工单编号')).toContainText('JX-1')
      })

  test('an order that nobody knows is not shown as an empty one', async ({ phone, world, page }) => {
    await phone.open(detail('NOPE', '0102'))
    await expect(page.getByText('工单 NOPE 不存在')).toBeVisible()

    const nothing = page.getByText('抱歉,你查询的信息不存在')
    await world.fail({ path: 'OverhaulOrder/GetOrderInfo', status: 200, body: null, times: 1 })
    await phone.open(detail('WO-1', '0102'))
    await expect(nothing).toBeVisible()
    await phone.open(detail('WO-1', '9999'))
    await expect(nothing).toBeVisible()
  })

  test('the order shows without its feedback and its log, which can be asked for again', async ({
    phone,
    world,
    page,
  }) => {
    await world.fail({ path: 'GetApppointmentListById', status: 400, times: 1 })
    await world.fail({ path: 'GetWorkflowActivities', status: 400, times: 1 })
    await phone.open(detail('WO-1', '0102'))
    await expect(row(page, '工单编号')).toContainText('JX-1')
    await expect(card(page, '反馈记录')).toContainText('暂时没有反馈记录~')
    await expect(page.getByText('审核通过')).toBeHidden()

    // The cards below stay in their place while these two load again.
    const place = await card(page, '基础信息').boundingBox()
    for (const [name, path] of [
      ['反馈记录', 'GetApppointmentListById'],
      ['自营检修', 'GetWorkflowActivities'],
    ] as const) {
      await world.fail({ path, held: true, status: 400, times: 1 })
      await card(page, name).getByText('重新加载').click()
      await expect(card(page, name).getByText('加载中…')).toBeDisabled()
      expect(await card(page, '基础信息').boundingBox()).toEqual(place)
      await world.release()
      await expect(card(page, name).getByText('重新加载')).toBeEnabled()
    }

    await card(page, '反馈记录').getByText('重新加载').click()
    await expect(card(page, '反馈记录')).toContainText('张三 反馈: 改约')
    await card(page, '自营检修').getByText('重新加载').click()
    await expect(card(page, '自营检修')).toContainText('已接单2024-05-20')
  })

  test('coming back from the arrival reads the order again and hides nothing meanwhile', async ({
    phone,
    world,
    page,
  }) => {
    const read = 'OverhaulOrder/GetOrderInfo'
    await phone.open(detail('WO-1', '0102'))
    await expect(row(page, '工单编号')).toContainText('JX-1')
    await phone.go('#/tools')
    await expect(page).toHaveTitle('小工具')
    await page.goBack()
    await expect(row(page, '工单编号')).toContainText('JX-1')
    expect(await world.requests(read)).toHaveLength(1)

    await phone.go('#/generalBusiness/arrive?source=detail&id=WO-1')
    await expect(row(page, '工单编号')).toBeHidden()
    await world.fail({ path: read, status: 400, times: 1 })
    await page.goBack()
    await expect(page.getByText('刷新失败')).toBeVisible()
    await expect(row(page, '工单编号')).toContainText('JX-1')

    await world.patchOrder('WO-1', { record: { workOrderInfo: { appCode: 'JX-2' } } })
    const place = await row(page, '工单编号').boundingBox()
    await world.fail({ path: read, held: true, times: 1 })
    await page.getByText('刷新失败').click()
    await expect(page.getByRole('button', { name: '刷新失败' })).toBeDisabled()
    expect(await row(page, '工单编号').boundingBox()).toEqual(place)
    await world.release()
    await expect(row(page, '工单编号')).toContainText('JX-2')
    await expect(page.getByText('刷新失败')).toBeHidden()
    expect(await world.requests('GetApppointmentListById')).toHaveLength(1)
  })
})
