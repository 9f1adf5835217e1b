import type { Page } from '@playwright/test'
import { compose, expect, test } from '../fixture'
import { button, field, hana, row, sheet } from './actionSteps'

const report = (retreatTime = '2027-03-01T00:00:00') =>
  `#/financial/paymentReport/JR-4?appCode=FN-JR-4&caseTime=2026-11-01T00:00:00&retreatTime=${retreatTime}`

const addPhotos = (page: Page, card: number) => button(page, '添加照片').nth(card).click()

test('a report is saved on the way back, comes again whole, is handed in and can be read', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/financial/orderDetail/JR-4', hana)
  await button(page, '回款提报').click()
  await expect(field(page, '存款时间')).toContainText('2026-12-26')
  await field(page, '回款类型').click()
  await expect(sheet(page)).toContainText('结清')
  await expect(sheet(page)).not.toContainText('未还款')
  await sheet(page).getByText('降期').click()
  await page.getByLabel('降期期数').pressSequentially('2.5')
  await page.getByLabel('提报金额').pressSequentially('12.341')
  await phone.back()
  await page.getByRole('dialog').getByRole('button', { name: '保存' }).click()
  await expect(phone.toast).toHaveText('回款保存成功')
  await phone.called('close')
  expect((await world.sent('AddPaymentReport')).body).toMatchObject({
    returnedId: null,
    declinePeriod: 3,
    presentMoney: '12.34',
    ifSubmit: false,
    appCode: 'FN-JR-4',
    presentName: '王磊',
    presentCode: 'wanglei8888',
  })

  await phone.open(report(), { ...hana, camera: 1 })
  await expect(page.getByLabel('降期期数')).toHaveValue('3')
  const refused = async (text: string) => {
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText(text)
  }
  await refused('请选择还款方式')
  await field(page, '还款方式').click()
  await expect(sheet(page)).toContainText(/扣款卡.*对公账户.*其他/)
  await sheet(page).getByText('其他').click()
  await refused('请输入备注')
  await page.getByPlaceholder('请填写还款方式备注').fill('现金')
  await refused('请输入补充描述')
  await page.getByPlaceholder('请对还款信息进行补充描述').fill('当面收取')
  await expect(page.getByText('最多9张')).toHaveCount(0)
  await addPhotos(page, 2)
  await refused('请上传至少一张还款凭证')
  await addPhotos(page, 0)
  await refused('请上传至少一张谈判记录')
  await addPhotos(page, 1)
  await expect(page.locator('.remove')).toHaveCount(3)
  expect((await phone.calls('uploadImg')).map(({ args }) => args)).toEqual([
    [3, 10, false, 3],
    [3, 9, false, 1],
    [3, 8, false, 2],
  ])
  await page.route('**/AddPaymentReport', (route) => route.abort(), { times: 1 })
  await refused('当前无网状态，无法进行保存')
  await page.clock.runFor(3000)
  await expect(phone.toast).toBeHidden()
  // The next request arrives; only its response is lost.
  await page.route('**/AddPaymentReport', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await refused('当前无网状态，无法进行保存')
  await button(page, '提交').dblclick()
  await expect(phone.toast).toHaveText('回款提交成功')
  await phone.called('close')
  expect(await world.requests('AddPaymentReport')).toHaveLength(2)
  expect((await world.sent('AddPaymentReport')).body).toMatchObject({
    returnedId: 'HK-JR-4-1',
    declinePeriod: 3,
    ifSubmit: true,
    resourceList: [14, 15, 16].map((sourceType) => ({ sourceType, GoodsDetailId: 'HK-JR-4-1' })),
  })

  await phone.open('#/financial/paymentDetail/HK-JR-4-1', hana)
  await expect(page.getByRole('listitem')).toContainText('待审核')
  await expect(row(page, '地址类型')).toHaveText('户籍地址')
  await expect(row(page, '降期期数')).toHaveText('3')
  await expect(row(page, '备注')).toHaveText('现金')
  await expect(page.locator('.photo')).toHaveCount(3)
})

test('a report whose answer was lost is not filed a second time', async ({ phone, world, page }) => {
  await phone.open(report(), hana)
  await page.getByLabel('提报金额').fill('500')
  await page.route('**/AddPaymentReport', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('当前无网状态，无法进行保存')
  await page.getByLabel('提报金额').fill('600')
  await button(page, '保存').click()
  await phone.called('close')
  expect((await world.requests('AddPaymentReport')).map(({ body }) => body)).toMatchObject([
    { returnedId: null, presentMoney: '500' },
    { returnedId: 'HK-JR-4-1', presentMoney: '600' },
  ])
})

test('a saved report can be handed in although its way to pay has no name yet', async ({
  phone,
  world,
  page,
}) => {
  const saved = {
    id: 'HK-1',
    returnedTypeCode: 'RT000',
    presentMoney: 12,
    repaymentMethodCode: 'RW000',
    remark: '当面收取',
    resourceList: [{ sourceType: 14 }, { sourceType: 15 }],
  }
  await world.fail({ path: 'GetPaymentReport', status: 200, body: saved })
  await world.fail({ path: 'GetChildDictionaryByCode', status: 400 })
  await world.fail({ path: 'AddPaymentReport', held: true })
  await phone.open(report(), hana)
  await expect(page.getByLabel('提报金额')).toHaveValue('12')
  await button(page, '提交').click()
  await phone.back()
  await expect(phone.toast).toHaveText('正在处理，请稍候')
  await world.release()
  expect((await world.sent('AddPaymentReport')).body).toMatchObject({ returnedId: 'HK-1', ifSubmit: true })
})

test('going back asks only when something would be lost', async ({ phone, world, page }) => {
  await phone.open(report(), hana)
  await expect(field(page, '存款时间')).toBeVisible()
  await phone.back()
  await phone.called('close')

  await phone.open(report(), hana)
  await compose(page.getByPlaceholder('请对还款信息进行补充描述'), '当面收取')
  await phone.back()
  await button(page, '返回').click()
  await phone.called('close')

  await phone.open(report(), { ...hana, camera: 10 })
  await addPhotos(page, 2)
  await expect(page.locator('.remove')).toHaveCount(10)
  await addPhotos(page, 0)
  await expect(phone.toast).toHaveText('最多上传10张图片')
  await phone.back()
  await button(page, '返回').click()
  await phone.called('close')
  expect(await world.requests('AddPaymentReport')).toEqual([])
})

test('no report is begun after the case has ended, or over one that could not be read', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(report('2026-12-26T00:00:00'), hana)
  await expect(phone.toast).toHaveText('存款时间超出委案期，请重新选择！')
  await phone.called('close')

  await world.fail({ path: 'GetPaymentReport', status: 400, body: ['繁忙'] })
  await phone.open(report(), hana)
  await expect(phone.toast).toHaveText('回款信息,繁忙')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('数据尚未完成加载，请稍后')
})
