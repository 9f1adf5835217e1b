import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const jon = { person: 'jon' }
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const kind = (page: Page, name: string) => page.getByRole('radio', { name })
const field = (page: Page, label: string) =>
  page.locator('.van-field').filter({ has: page.locator(`:text-is("${label}")`) })
const sheet = (page: Page) => page.locator('.van-popup:not(.van-toast):visible')

async function pick(page: Page, label: string, ...choices: string[]) {
  await field(page, label).click()
  for (const choice of choices) await sheet(page).getByText(choice, { exact: true }).click()
  await expect(sheet(page)).toHaveCount(0)
}

async function addPhoto(page: Page) {
  await page.getByRole('button', { name: /^添加/ }).first().click()
  await page.getByText('拍照').click()
  await expect(page.getByRole('button', { name: /^删除/ })).toHaveCount(1)
}

test('an errand gets a new date, and its records tell of it', async ({ phone, world, page }) => {
  await world.patchOrder('CW-3', { record: { orderInfo: { requireTime: '2026-12-27T10:30:00' } } })
  await phone.open('#/vehicleBusiness/orderDetail/CW-3', { ...jon, camera: 1 })
  await page.getByText('异常反馈').click()
  await field(page, '申请原因').click()
  await expect(phone.toast).toHaveText('请选择反馈类型')
  await kind(page, '改约').click()
  await expect(field(page, '联系时间')).toBeVisible()
  await pick(page, '申请原因', '已预约其他时间')
  await pick(page, '申请原因', '客户原因', '取消')
  await expect(field(page, '申请原因')).toContainText('客户原因-已预约其他时间')
  await expect(field(page, '联系时间')).toHaveCount(0)
  expect((await world.sent('GetVhsChangeDictionary')).query).toEqual({ code: 'MortgageChangeReason7101' })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('时间或地点至少修改一个')

  await pick(page, '改约时间', '确认')
  await expect(field(page, '改约时间')).toContainText('2026-12-27 10:00')
  await pick(page, '改约时间', '28日', '12时', '14时', '确认')
  await pick(page, '预约时间', '确认')
  await pick(page, '联系人', '其他')
  await page.getByPlaceholder('请填写联系人').fill('赵六')
  await page.getByPlaceholder('请填写联系结果').fill('<b>同意</b>')
  await page.evaluate(() => scrollTo(0, 0))
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请上传异常反馈附件')
  await expect(page.getByText('现场照片')).toBeInViewport()
  await addPhoto(page)
  await pick(page, '改约地点', '确认')
  await button(page, '提交').dblclick()
  await expect(phone.toast).toHaveText('异常反馈提交成功')
  await phone.called('close')
  const time = '2026-12-28T14:00:00.000Z'
  expect((await world.requests('AddAppointmentVehicle')).map(({ body }) => body)).toMatchObject([
    {
      workOrderId: 'CW-3',
      appointStatus: 1,
      appointSource: 3,
      appointTime: time,
      orderTime: time,
      failText: '客户原因',
      failCode: 'R1',
      applyReason: '已预约其他时间',
      applyCode: 'R1-1',
      remark: null,
      scheduledDate: '2026-12-26',
      linkTime: null,
      completeTime: null,
      appointLinkMan: '赵六',
      areaCode: '440305',
      installAddress: '西丽龙井路128号车管所',
      ruleTypeCode: 'RTC202208256448',
      resourceInfo: [{ workOrderId: 'CW-3', sourceType: 27 }],
    },
  ])

  await phone.open('#/vehicleBusiness/orderDetail/CW-3', jon)
  await page.getByText('更多反馈记录>>').click()
  await expect(page.locator('.row', { hasText: '改约内容' })).toContainText(
    '改为 2026-12-28 14:00 预约时间：2026-12-26 联系人：赵六 联系结果：<b>同意</b>',
  )
  await expect(button(page, '下载')).toHaveCount(1)
})

test('reasons that could not be had offer another try', async ({ phone, world, page }) => {
  await phone.open('#/vehicleBusiness/addFeedback/CW-3', jon)
  for (const [name, path, reason] of [
    ['改约', 'GetVhsChangeDictionary', '已预约其他时间'],
    ['等通知', 'GetChildDictionaryByCode', '客户出差'],
  ] as const) {
    await kind(page, name).click()
    await world.fail({ path, status: 500, times: 1 })
    await field(page, '申请原因').click()
    await button(page, '加载失败，点击重试').click()
    await sheet(page).getByText(reason, { exact: true }).click()
    await expect(field(page, '申请原因')).toContainText(reason)
  }
})

test('without the right an order can only be asked to close, and not without its rules', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetExecuteResultByRules', status: 500 })
  const menus = { install: [], general: [], finance: [], vehicle: [{ NgUrl: '7' }] }
  await phone.open('#/vehicleBusiness/addFeedback/CW-2', { ...jon, platform: 'ios', menus, camera: 1 })
  await expect(page.getByRole('radio')).toHaveText(['请求关闭'])
  const only = [{ name: '重复下单', code: 'C1' }]
  await world.fail({ path: 'GetChildDictionaryByCode', status: 200, body: only, times: 1 })
  await pick(page, '申请原因')
  await expect(field(page, '申请原因')).toContainText('重复下单')
  await page.getByPlaceholder('请填写具体原因').fill('与上一单相同')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('未获取到附件规则，请退出重新进入页面')

  await world.recover()
  await page.getByText('附件要求加载失败，点击重试').click()
  await addPhoto(page)
  await button(page, '提交').click()
  await expect(sheet(page)).toContainText('您请求了关闭工单，该工单将移交后台处理')
  await button(page, '确认').click()
  await phone.called('close')

  await phone.open('#/vehicleBusiness/orderDetail/CW-2', jon)
  await expect(page.getByText('重复下单, 与上一单相同')).toBeVisible()
  await expect(page.locator('footer button')).toHaveText(['电话'])
})

test('photos taken while nobody knows the rules move to the items of the next answer', async ({
  phone,
  world,
  page,
}) => {
  const photos = page.getByRole('button', { name: /^删除/ })
  const retry = page.getByText('附件要求加载失败，点击重试')
  await phone.open('#/vehicleBusiness/addFeedback/CW-3', { ...jon, camera: 1 })
  await kind(page, '改约').click()
  await expect(page.getByText('现场照片')).toBeVisible()
  await world.fail({ path: 'GetExecuteResultByRules', status: 500 })
  await pick(page, '改约地点', '福田区', '确认')
  await expect(retry).toBeVisible()
  await addPhoto(page)
  await retry.click()
  await expect(retry).toBeVisible()
  await expect(photos).toHaveCount(1)

  await world.recover()
  await retry.click()
  await expect(retry).toHaveCount(0)
  await expect(photos).toHaveCount(1)

  // Another kind of feedback starts without them.
  await kind(page, '请求关闭').click()
  await expect(photos).toHaveCount(0)
  await kind(page, '改约').click()
  await expect(photos).toHaveCount(1)
})

test('a photo that is still being stored stays when a kind of feedback is chosen', async ({
  phone,
  world,
  page,
}) => {
  const photos = page.getByRole('button', { name: /^删除/ })
  await phone.open('#/vehicleBusiness/addFeedback/CW-3', { ...jon, camera: 1 })
  await world.fail({ path: 'AddResourceItem', held: true, times: 1 })
  await page.getByRole('button', { name: /^添加/ }).click()
  await page.getByText('拍照').click()
  await world.sent('AddResourceItem')
  await kind(page, '等通知').click()
  await expect(page.getByText('现场照片')).toBeVisible()
  await world.release()
  await expect(photos).toHaveCount(1)
})

test('a batch waits together, each order with its own copy of the files', async ({ phone, world, page }) => {
  const batch = '#/vehicleBusiness/addFeedback?id=batchFeedback'
  await phone.open(batch, { ...jon, camera: 1 })
  await expect(phone.toast).toHaveText('未获取到工单信息，请退出重新进入页面')

  const place = { proCode: '440000', proName: '广东省', cityCode: '440300', cityName: '深圳市' }
  const feedbackOrderList = ['CW-3', 'CW-4'].map((id) => ({ id, appCode: id, workStatus: 6, ...place }))
  await page.evaluate(
    `Object.assign(appStore, ${JSON.stringify({ feedbackOrderList, linkManList: ['张先生'] })})`,
  )
  await button(page, '重新加载').click()
  await kind(page, '改约').click()
  await field(page, '联系人').click()
  await expect(sheet(page).locator('.option')).toHaveText(['张先生'])
  await sheet(page).getByText('张先生').click()

  await kind(page, '等通知').click()
  await pick(page, '申请原因', '客户出差')
  await page.getByPlaceholder('请填写具体原因').fill('下周回来')
  await addPhoto(page)
  await world.fail({ path: 'VehicleBatch', status: 400, body: ['CW-3已挂起', 'CW-4已挂起'], times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交失败,CW-3已挂起,CW-4已挂起')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('批量异常反馈提交成功')
  expect((await world.sent('VehicleBatch')).body).toMatchObject(
    feedbackOrderList.map(({ id: workOrderId }) => ({
      workOrderId,
      appointStatus: 2,
      appointTime: null,
      appointLinkMan: null,
      ...place,
      areaName: '',
      resourceInfo: [{ workOrderId, sourceType: 27 }],
    })),
  )
})

test('a reminder is answered once', async ({ phone, world, page }) => {
  await phone.open('#/vehicleBusiness/reminderNotice/CW-3', jon)
  await expect(page.getByText('接单后三天未预约')).toBeVisible()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请填写催单回复')
  await page.getByPlaceholder('请填写催单回复').fill('今天下午联系')
  await button(page, '提交').dblclick()
  await phone.called('close')
  expect(await world.requests('ReminderReply')).toHaveLength(1)

  await world.fail({ path: 'GetReminderInfo', status: 500, times: 1 })
  await phone.open('#/vehicleBusiness/reminderNotice/CW-3', jon)
  await expect(page.getByPlaceholder('请填写催单回复')).toBeEditable()
  await button(page, '催单内容加载失败，点击重试').click()
  await expect(page.getByText('今天下午联系')).toBeVisible()
  await expect(button(page, '提交')).toHaveCount(0)
})
