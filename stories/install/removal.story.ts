import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const id = '0103-return'
const address = `#/orderDismantle/${id}`
const record = 'DismantleOrder/RecordOrder'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const choice = (page: Page, name: string) => page.getByRole('radio', { name, exact: true })
const question = (page: Page) => page.locator('.van-dialog')

test('a device that stays in the car is recorded, and returned goods are brought back', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(address, { camera: ['IMG_1.jpg'] })
  await button(page, '确认').click()
  await page.getByPlaceholder('请填写施工备注').fill('饰板完好')

  await world.fail({
    path: 'UsableCarCheck',
    status: 200,
    body: { Data: false, AllMessages: '设备仍在使用' },
    times: 1,
  })
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('设备仍在使用')
  expect((await world.sent('UsableCarCheck')).body).toEqual({ Data: ['860000000021', '1440000000021'] })
  expect(await world.requests(record)).toEqual([])

  // The back button on the reference files saves the form and returns to it.
  await button(page, '参考附件').first().click()
  await button(page, '走线说明').click()
  expect(await phone.called('playMedia')).toEqual([expect.stringContaining('走线说明.MP4')])
  await phone.back()
  await expect(phone.toast).toHaveText('拆除备案保存成功')
  await expect(page.getByPlaceholder('请填写施工备注')).toHaveValue('饰板完好')
  expect(await phone.calls('close')).toEqual([])
  expect(await world.requests('DismantleOrder/GetOrderInfo')).toHaveLength(1)
  expect(await world.requests('UsableCarCheck')).toHaveLength(1)

  // Our brand is known by its name here, whatever its code.
  const offered = ['Varnok', '其他品牌'].map((brandName, place) => ({ brandId: `DD${place}`, brandName }))
  await world.fail({ path: 'GetBrandNameByModel', status: 200, body: offered, times: 1 })
  await page.getByText('品牌', { exact: true }).last().click()
  const brands = page.getByRole('dialog', { name: '品牌' })
  await expect(brands.getByText('其他品牌')).toBeVisible()
  await expect(brands.getByText('Varnok')).toBeHidden()
  await brands.getByText('其他品牌').click()
  await choice(page, '成功').last().click()
  await choice(page, '失败').first().click()
  await page.getByText('失败原因', { exact: true }).click()
  await page.getByText('其他原因').click()
  await expect(page.getByText('其它', { exact: true })).toBeVisible()
  for (const place of [0, 1]) {
    await button(page, '添加照片').nth(place).click()
    await expect(page.getByRole('button', { name: /^删除/ })).toHaveCount(place + 1)
  }
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('工单附件信息不完整')
  await page.getByRole('tabpanel', { name: '附件' }).getByRole('button', { name: '添加照片' }).first().click()
  await expect(
    page.getByRole('tabpanel', { name: '附件' }).getByRole('button', { name: /^删除/ }),
  ).toHaveCount(1)
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择或填写失败原因')
  await page.getByPlaceholder('请填写失败原因').fill('线束已与原车线路并线')
  // The present reason tapped again keeps the words.
  await page.getByRole('tabpanel').getByText('失败原因', { exact: true }).click()
  await page.getByText('其他原因').click()

  // Confirming the overwrite sends the result again at once, without another question about the goods.
  await world.fail({ path: record, status: 200, body: { edited: true }, times: 1 })
  await button(page, '提交').click()
  await expect(question(page)).toContainText(
    '商品带回提示, 本单中定位终端商品申请了退货，施工人员需将商品带回。',
  )
  await question(page).getByText('确认', { exact: true }).click()
  await question(page).getByText('是', { exact: true }).click()
  await expect(phone.toast).toHaveText('拆除工单，提交成功')
  await phone.called('close')

  const submit = await world.sent(record)
  expect(submit.headers.skipcheck).toBe('true')
  const failed = {
    tearResult: 0,
    reasonCode: 'DFR01',
    reason: '线束已与原车线路并线',
    materialNo: '860000000021',
  }
  const photos = [{ resourceName: '拆除后照片', goodsDetailId: 'D-1-860000000021' }]
  expect(submit.body).toMatchObject({
    ifSubmit: true,
    workOrderInfo: { warehouseId: 'WH1' },
    workResourceInfo: [{ resourceName: '车头45度照片' }],
    workGoodsInfo: [
      { workGoodsDetail: [{ ...failed, workResourceInfo: photos, attachmentReferrence: [{}, {}, {}] }, {}] },
      { workGoodsInfo: { brandName: '其他品牌' }, workGoodsDetail: [{ tearResult: 1 }] },
    ],
  })
  expect(await world.requests('GetServiceWarehouseByModel')).toHaveLength(1)
  await world.sent('SaveServicePersonLocation')
})

test("the client's team chooses where the goods go, and hears of old data", async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
  await world.patchOrder(id, {
    record: { friendlyDevices: 1, workOrderInfo: { customerId: 'CR0000018046' } },
  })
  await phone.open(address)
  await expect(question(page)).toContainText('该单存在三方设备拆机，请联系运营人员协助提交')
  await button(page, '我知道了').click()
  await choice(page, '客户').click()
  await expect(question(page)).toContainText('变更后将清空施工人员、附件信息，确认变更？')
  await question(page).getByText('确认', { exact: true }).click()
  await expect(question(page)).toBeHidden()
  await page.getByPlaceholder('请输入姓名').pressSequentially('李四')
  await button(page, '确认').click()
  expect((await world.sent('ClosePaymentLink')).body).toEqual({ uniqueValue: id })
  await expect(page.getByText('现场收款')).toBeVisible()
  await expect(button(page, '客户付款')).toBeHidden()

  await page.getByText('品牌', { exact: true }).last().click()
  await page.getByText('其他品牌').click()
  for (const result of await choice(page, '成功').all()) await result.click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('无法获取退回仓库')
  await page.getByText('退货仓库').click()
  await page.getByText('杭州一级仓').click()
  expect((await world.requests('GetOutWarehouseByOrderIds')).map(({ body }) => body)).toEqual([
    { OrderIds: ['MO-1'] },
  ])

  await world.fail({ path: record, status: 400, body: ['设备状态异常'] })
  const submit = async () => {
    await button(page, '提交').click()
    await question(page).getByText('确认', { exact: true }).click()
  }
  await submit()
  await expect(phone.toast).toHaveText('提交失败设备状态异常')
  await world.fail({ path: 'CheckOldMaterialExist', status: 200, body: { Data: false } })
  await submit()
  await expect(question(page)).toContainText('原设备中存在旧数据，请联系运维处理！')
  expect((await world.sent('CheckOldMaterialExist')).body).toEqual(['860000000021', '1440000000021'])
  expect((await world.sent(record)).body).toMatchObject({ workOrderInfo: { warehouseId: 'WH9' } })
})

test('an order that comes after its form was left warns when the user returns', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder(id, {
    record: { friendlyDevices: 1, workOrderInfo: { customerId: 'CR0000018046' } },
  })
  const order = 'DismantleOrder/GetOrderInfo'
  await world.fail({ path: order, held: true })
  await phone.open('#/tools')
  const answered = page.waitForResponse(`**/${order}*`)
  await phone.go(address)
  await world.sent(order)
  await phone.back()
  await expect(page).toHaveURL(/tools/)
  await world.release()
  await answered
  await page.clock.runFor(1000)
  await expect(question(page)).toBeHidden()
  await phone.go(address)
  await expect(question(page)).toContainText('该单存在三方设备拆机')
})

test('the fee is paid without a draft, and the form follows the payment', async ({ phone, world, page }) => {
  await phone.open(address)
  await button(page, '确认').click()
  await button(page, '客户付款').click()
  await expect(button(page, '取消支付')).toBeVisible()
  expect(await world.requests('DismantleOrder/AddFeeInfo')).toHaveLength(1)
  await world.patchOrder(id, { record: { workFeeInfo: { payStatus: 1, price: 90 } } })
  await page.clock.fastForward(5000)
  await button(page, '完成').click()
  await expect(page.getByText('已付款')).toBeVisible()
  await expect(page.getByText('￥90')).toBeVisible()
  expect(await world.requests(record)).toEqual([])
})

test('goods are not brought back to the warehouse of the person before', async ({ phone, world, page }) => {
  const warehouse = 'GetServiceWarehouseByModel'
  await phone.open(address)
  await world.sent(warehouse)
  await world.fail({ path: warehouse, status: 500 })
  await page.getByPlaceholder('请输入工号').fill('wangwuab12')
  await button(page, '确认').click()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('拆除备案保存成功')
  expect((await world.sent(record)).body).toMatchObject({ workOrderInfo: { warehouseId: null } })
})

test('a photo that the phone hands over during the last check goes with the result', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
  await world.patchOrder(id, { record: { workGoodsInfo: [] } })
  await phone.open(address, { camera: null })
  await button(page, '确认').click()
  await page.getByRole('tab', { name: '附件' }).click()
  await button(page, '添加照片').click()

  await world.fail({ path: 'UsableCarCheck', held: true, times: 1 })
  await button(page, '提交').click()
  await world.sent('UsableCarCheck')
  await world.fail({ path: 'AddResourceItem', delay: 1000, times: 1 })
  await phone.answer('getUploadImgUrl', ['/phone/files/late.jpg'])
  await world.sent('AddResourceItem')
  await world.release()
  expect((await world.sent(record)).body).toMatchObject({ workResourceInfo: [{ filename: 'late.jpg' }] })
})
