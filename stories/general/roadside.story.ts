import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const carl = { person: 'carl' }
const popup = (page: string) => `#/generalBusiness/${page}`
const own = (page: string, id: string) => `#/vehicleAdministration/${page}/${id}`
const place = { lng: 120.21, lat: 30.18, permisson: true }

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const row = (page: Page, label: string) => page.locator(`dt:text-is("${label}") + dd`)

async function photograph(page: Page, item: string) {
  await page.getByRole('region', { name: item }).getByRole('button', { name: '添加照片' }).click()
  await expect(button(page, item)).toBeVisible()
}

test('a rescue is accepted, finished and looked at, in the pop-up pages', async ({ page, phone, world }) => {
  const opening = { ...carl, place, row: { id: 'R-1' } }
  await phone.open(popup('takerOrder'), opening)
  await page.getByText('星光大道').click()
  expect(await phone.called('jumpMap')).toEqual(['浙江省杭州市滨江区江南大道228号星光大道地下车库B2层'])
  await page.getByPlaceholder('请输入电话').fill('02012345678')
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('请填写正确的电话格式')
  await page.getByPlaceholder('请输入电话').fill('020-1234567')
  await button(page, '接单').dblclick()
  await expect(phone.toast).toHaveText('接单成功')
  await phone.called('close')
  expect(await phone.calls('closePop')).toEqual([])
  expect((await world.requests('AcceptOrder')).map(({ body }) => body)).toEqual([
    {
      workOrderId: 'R-1',
      orderType: '9201',
      appCode: 'JY202612260001',
      userId: 'U3',
      userName: '赵六',
      loginName: 'zhaoliu2031',
      signLng: 120.21,
      signLat: 30.18,
      rescuerName: '',
      rescuerTel: '020-1234567',
      rescuerPlateNumber: '',
    },
  ])

  await phone.open(popup('submitResult'), opening)
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('科目附件不能为空')
  await photograph(page, '前照')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('后照至少上传一张')
  await photograph(page, '后照')
  await page.getByPlaceholder('请填写备注').fill('已启动')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交成功')
  await phone.back()
  await phone.called('close')
  const stamp = { workOrderId: 'R-1', sourceType: 25, remindContent: '照片须清晰、完整' }
  expect((await world.requests('RecordOrder')).map(({ body }) => body)).toMatchObject([
    {
      type: 1,
      signLng: 120.21,
      signLat: 30.18,
      workSubjectRecordDetail: { serviceResult: 1 },
      recordResourceInfo: [
        { ...stamp, resourceName: '前照' },
        { ...stamp, resourceName: '后照', remark: '车尾' },
      ],
    },
  ])

  await phone.open(popup('orderDetail'), opening)
  await expect(row(page, '服务结果')).toHaveText('已完成')
  await expect(row(page, '服务备注')).toHaveText('已启动')
  await button(page, '展开完整日志信息').click()
  await expect(page.getByText('接单人: 赵六')).toBeVisible()
  await expect(page.getByText('审核通过')).toBeHidden()
  await row(page, '救援人').getByRole('button').click()
  expect(await phone.called('callPhone')).toEqual(['020-1234567'])
})

test('the way to the car can be looked up while the acceptance is sent', async ({ page, phone, world }) => {
  await phone.open(own('acceptOrder', 'R-1'), carl)
  await page.getByPlaceholder('请输入电话').fill('13812345678')
  const { x, y } = (await page.getByText('星光大道').boundingBox())!
  await world.fail({ path: 'AcceptOrder', held: true })
  await button(page, '接单').click()
  await world.sent('AcceptOrder')
  await page.mouse.click(x + 5, y + 5)
  await phone.called('jumpMap')
})

test('the page closes after a refused acceptance, and without the location', async ({ page, phone }) => {
  await phone.open(own('acceptOrder', 'R-3'), carl)
  await expect(page.getByText('市心北路')).toBeVisible()
  await page.getByPlaceholder('请输入电话').fill('13812345678')
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('接单失败，工单已被接单，请刷新列表')
  await phone.called('close')

  await phone.open(own('submitOrder', 'R-3'), {
    ...carl,
    platform: 'ios',
    place: { ...place, permisson: false },
  })
  await phone.called('close')
})

test('an iPhone may tell again: the last place counts, and a refusal by then costs nobody his photos', async ({
  page,
  phone,
  world,
}) => {
  const tell = (told: object) => phone.answer('getLocation', JSON.stringify(told))
  await phone.open(own('submitOrder', 'R-3'), { ...carl, platform: 'ios', place })
  await photograph(page, '后照')
  await tell({ permisson: false })
  await page.clock.runFor(1500)
  expect(await phone.calls('close')).toEqual([])
  await tell({ ...place, lng: 120.25 })
  await button(page, '提交').click()
  expect((await world.sent('RecordOrder')).body).toMatchObject({ signLng: 120.25 })
})

test('the back button saves and closes after the answer, but saves no order that has not come', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetOrderById', status: 400, body: ['繁忙'], times: 1 })
  await phone.open(own('submitOrder', 'R-3'), carl)
  await expect(phone.toast).toHaveText('获取工单信息失败，繁忙')
  await phone.back()
  await phone.called('close')
  expect(await world.requests('RecordOrder')).toEqual([])

  // Without the attachment rules the stored photo isn't shown, but the save must still contain it.
  await world.fail({ path: 'GetExecuteResultByRules', status: 400, body: ['规则服务繁忙'] })
  await world.fail({ path: 'RecordOrder', held: true })
  await phone.open(own('submitOrder', 'R-3'), carl)
  await expect(phone.toast).toHaveText('规则服务繁忙')
  await page.getByPlaceholder('请填写备注').fill('等备胎')
  await phone.back()
  await phone.back()
  await expect(phone.toast).toHaveText('正在处理，请稍候')
  await page.clock.runFor(1500)
  expect(await phone.calls('close')).toEqual([])
  await world.release()
  await phone.called('close')
  expect((await world.sent('RecordOrder')).body).toMatchObject({
    type: 0,
    remark: '等备胎',
    recordResourceInfo: [{ resourceName: '前照' }],
  })
})

test('what was entered is not lost with the page when the back button’s save can’t be stored', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(own('submitOrder', 'R-3'), carl)
  await page.getByPlaceholder('请填写备注').fill('等备胎')
  await page.route(/RecordOrder/, (route) => route.abort(), { times: 1 })
  await world.fail({ path: 'RecordOrder', status: 502, body: ['系统繁忙'] })
  for (const [choice, reason] of [
    ['取消', '网络异常，请检查网络后重试'],
    ['离开', '系统繁忙'],
  ] as const) {
    await phone.back()
    await expect(page.getByText('内容尚未保存，离开后可能丢失')).toBeVisible()
    await expect(phone.toast).toHaveText(reason)
    expect(await phone.calls('close')).toEqual([])
    await button(page, choice).click()
  }
  await phone.called('close')
})

test.describe('a photo that the phone hands over while the back button saves', () => {
  test.beforeEach(async ({ page, phone, world }) => {
    await phone.open(own('submitOrder', 'R-3'), { ...carl, camera: null })
    await page.getByRole('region', { name: '后照' }).getByRole('button', { name: '添加照片' }).click()
    await world.fail({ path: 'RecordOrder', held: true, times: 1 })
    await phone.back()
    await world.sent('RecordOrder')
  })

  test('is saved, too', async ({ page, phone, world }) => {
    await phone.answer('getUploadImgUrl', ['/phone/files/late.jpg'])
    await expect(button(page, '后照')).toBeVisible()
    await world.release()
    await phone.called('close')
    expect((await world.sent('RecordOrder')).body).toMatchObject({
      recordResourceInfo: [{ resourceName: '前照' }, { resourceName: '后照' }],
    })
  })

  test('keeps the form if it is refused, and the others with it', async ({ page, phone, world }) => {
    await world.fail({ path: 'AddResourceItem', status: 400, body: ['照片过大'], delay: 1000, times: 1 })
    await phone.answer('getUploadImgUrl', ['/phone/files/1.jpg', '/phone/files/2.jpg'])
    await expect(button(page, '后照')).toBeVisible()
    await world.release()
    await expect(phone.toast).toHaveText('照片过大')
    expect(await phone.calls('close')).toEqual([])

    await phone.back()
    await phone.called('close')
    expect((await world.sent('RecordOrder')).body).toMatchObject({
      recordResourceInfo: [{ resourceName: '前照' }, { resourceName: '后照' }],
    })
  })
})

test('the back button loses nothing under a submit that has not left yet', async ({ page, phone, world }) => {
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/GetExecuteResultByRules', (route) => held.then(() => route.continue()))
  await phone.open(own('submitOrder', 'R-3'), carl)
  await page.getByPlaceholder('请填写备注').fill('已换备胎')
  await button(page, '提交').click()
  await phone.back()
  await page.clock.runFor(1500)
  expect(await phone.calls('close')).toEqual([])

  release()
  await expect(phone.toast).toHaveText('后照至少上传一张')
  await phone.back()
  await phone.called('close')
  expect(await world.requests('RecordOrder')).toMatchObject([{ body: { type: 0, remark: '已换备胎' } }])
})

test('a rescue whose rules can’t be had is handed in with at least one photo', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetExecuteResultByRules', status: 400, body: ['规则服务繁忙'] })
  for (const [id, text] of [
    ['R-1', '科目附件不能为空'],
    ['R-3', '提交成功'],
  ] as const) {
    await phone.open(own('submitOrder', id), carl)
    await expect(phone.toast).toHaveText('规则服务繁忙')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText(text)
  }
})

test('the back button waits for a submit; without a rule no photo is needed', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetExecuteResultByRules', status: 200, body: [] })
  await world.fail({ path: 'RecordOrder', status: 400, body: ['系统繁忙'], held: true, times: 1 })
  await world.patchOrder('R-3', { record: { workResourceInfo: [] } })
  await phone.open(own('submitOrder', 'R-3'), carl)
  await expect(page.getByText('暂无附件要求')).toBeVisible()
  await page.getByPlaceholder('请填写备注').fill('已启动')
  await button(page, '提交').click()
  await world.sent('RecordOrder')
  await phone.back()
  await expect(phone.toast).toHaveText('正在处理，请稍候')
  await world.release()
  await expect(phone.toast).toHaveText('系统繁忙')
  await page.clock.runFor(1500)
  expect(await phone.calls('close')).toEqual([])

  await button(page, '提交').click()
  await phone.called('close')
  await page.clock.runFor(5000)
  await phone.back()
  await page.clock.runFor(1500)
  expect((await world.requests('RecordOrder')).map(({ body }) => body)).toMatchObject([
    { type: 1 },
    { type: 1, remark: '已启动' },
  ])
})

test('a rescue whose rules failed asks for them again before it is handed in', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetExecuteResultByRules', status: 400, body: ['规则服务繁忙'], times: 1 })
  await phone.open(own('submitOrder', 'R-3'), carl)
  await expect(phone.toast).toHaveText('规则服务繁忙')
  await page.getByRole('button', { name: '提交' }).click()
  await expect(phone.toast).toHaveText('后照至少上传一张')
  expect(await world.requests('RecordOrder')).toEqual([])
})

test('a closed order tells its closing; with the special mark it has no progress', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(own('detailOrder', 'R-5'), carl)
  await expect(page.locator('ol').first()).toHaveText(/^工单已关闭2026-12-26 07:53$/)
  await button(page, '展开完整日志信息').click()
  await expect(page.getByText('车辆已出售，不再需要安装', { exact: true })).toBeVisible()

  await world.patchOrder('R-5', {
    record: { hasSpecialMark: true, workBussinessJsonInfo: { bussinessJson: '{' } },
  })
  await phone.open(own('detailOrder', 'R-5'), carl)
  await expect(row(page, '救援人')).toHaveText('')
  await expect(page.getByText('工单已关闭')).toBeHidden()
})
