import type { Page, Route } from '@playwright/test'
import { compose, expect, test, type Handset } from '../fixture'
import { button, choose, field, hana, pick, pickDay, sheet } from './actionSteps'

test('a negotiation is saved by the phone, completed and handed in once', async ({ phone, world, page }) => {
  const opening = { ...hana, camera: ['20240501_123456789.jpg'] }
  await phone.open('#/financial/orderNegotiation/JR-4', opening)
  await expect(field(page, '谈判时间')).toContainText('2026-12-26 09:00')
  await expect(page).toHaveTitle('郑海涛')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择沟通渠道')
  await pick(page, '沟通渠道', '通话')
  await page.getByLabel('手机号').fill('138a')
  await expect(page.getByLabel('手机号')).toHaveValue('')
  await page.getByLabel('手机号').fill('13800138000')
  await pick(page, '沟通渠道', '微信')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请输入微信号')
  await page.getByLabel('微信号').fill('zht88')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请至少上传1条录音/1张照片')
  await button(page, '上传录音').dblclick()
  await world.sent('AddResourceItem')
  expect(await phone.calls('choseRecordFile')).toHaveLength(1)
  await phone.back()
  await expect(phone.toast).toHaveText('保存成功')
  expect((await world.sent('AddNegotiationRecord')).body).toMatchObject({
    negotiatorTime: '2026-12-26 09:00:00',
    connectChannel: 3,
    userTel: null,
    ifSubmit: 0,
    appCode: 'FN-JR-4',
    visitorCode: 'wanglei8888',
  })

  await phone.open('#/financial/orderNegotiation/JR-4', opening)
  await expect(page.getByLabel('微信号')).toHaveValue('zht88')
  await choose(page, '照片')
  await button(page, '添加照片').click()
  expect(await phone.called('uploadImg')).toEqual([0, 9, true, 0])
  await expect(page.getByText(/20240501123456郑海涛\d{3}\.jpg/)).toBeVisible()
  await button(page, '提交').dblclick()
  await expect(phone.toast).toHaveText('提交成功')
  await phone.answer('saveFinanceOrder')
  await phone.called('close')
  expect(await world.requests('AddNegotiationRecord')).toHaveLength(2)
  expect((await world.sent('AddNegotiationRecord')).body).toMatchObject({
    id: 'TP-3',
    ifSubmit: 1,
    resourceList: [
      { resourceType: 0, sourceType: 20, GoodsDetailId: 'TP-3' },
      { resourceType: 1, sourceType: 20 },
    ],
  })
})

test('a negotiation whose answer was lost is not filed a second time', async ({ phone, world, page }) => {
  const loseAnswer = () =>
    page.route('**/AddNegotiationRecord', (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await phone.open('#/financial/orderNegotiation/JR-4', hana)
  await pick(page, '沟通渠道', '其他')
  await button(page, '上传录音').click()
  await world.sent('AddResourceItem')
  await loseAnswer()
  await button(page, '保存').click()
  await expect(phone.toast).toContainText('网络异常')
  await loseAnswer()
  await button(page, '提交').click()
  await expect.poll(() => world.requests('AddNegotiationRecord')).toHaveLength(2)
  expect((await world.sent('AddNegotiationRecord')).body).toMatchObject({ id: 'TP-3', ifSubmit: 1 })

  // What was handed in takes no changes: the corrected talk is another one.
  await expect(button(page, '提交')).toBeEnabled()
  await pick(page, '沟通渠道', '微信')
  await page.getByLabel('微信号').fill('zht88')
  await loseAnswer()
  await button(page, '提交').click()
  await expect.poll(() => world.requests('AddNegotiationRecord')).toHaveLength(3)
  expect((await world.sent('AddNegotiationRecord')).body).not.toHaveProperty('id')

  await expect(button(page, '提交')).toBeEnabled()
  await phone.back()
  await expect(phone.toast).toHaveText('提交成功')
  await phone.called('close')
  expect(await world.requests('AddNegotiationRecord')).toHaveLength(3)
})

test('no negotiation is begun before the case is ours', async ({ phone, world }) => {
  await world.setClock('2027-03-01T09:00:00')
  await phone.open('#/financial/orderNegotiation/JR-4', hana)
  await expect(phone.toast).toHaveText('谈判时间超出委案期！')
  await phone.called('close')
})

test('a negotiation begins even if an empty text stands for the missing record', async ({ phone, page }) => {
  await page.route('**/GetNegotiationRecord?*', (route) => route.fulfill({ json: { data: '' } }))
  await phone.open('#/financial/orderNegotiation/JR-4', hana)
  await expect(field(page, '谈判时间')).toContainText('2026-12-26 09:00')
})

test('a second visit is not saved over a record that could not be read', async ({ phone, world, page }) => {
  await world.fail({ path: 'getSecondVisitUnSubmitInfo', status: 400, body: ['繁忙'], times: 1 })
  await phone.open('#/financial/secondUpload/JR-11', hana)
  await expect(phone.toast).toHaveText('获取谈判记录失败,繁忙')
  await phone.answer('saveFinanceOrder')
  await expect(phone.toast).toHaveText('数据尚未完成加载，请稍后')

  await button(page, '重新加载').click()
  await button(page, '上传录音').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请填写您二次访问的具体情况描述')
  await page.getByRole('textbox').fill('晚间见到本人')
  await button(page, '提交').click()
  await phone.called('close')
  expect((await world.requests('submitSecondVisit')).map(({ body }) => body)).toMatchObject([
    { id: 'EF-2', submitType: 1, submitRemark: '晚间见到本人', resourceList: [{ sourceType: 20 }] },
  ])
})

/** Hands in a second visit that reaches the servers, unless `lose` does something else, but whose answer is lost. */
async function loseVisit(
  phone: Handset,
  page: Page,
  id: string,
  lose: (route: Route) => Promise<void> = (route) => route.fetch().then(() => route.abort()),
) {
  await phone.open(`#/financial/secondUpload/${id}`, hana)
  await button(page, '上传录音').click()
  await page.getByRole('textbox').fill('晚间见到本人')
  await page.route('**/submitSecondVisit', lose, { times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toContainText('网络异常')
}

for (const [kind, id, askedSince] of [
  ['asked for', 'JR-11'],
  ['unasked', 'JR-12'],
  ['though another was asked for since', 'JR-12', { id: 'EF-9' }],
] as const)
  test(`a second visit whose answer was lost can still be left, ${kind}`, async ({ phone, world, page }) => {
    await loseVisit(phone, page, id)
    await expect(button(page, '提交')).toBeEnabled()
    if (askedSince) await world.fail({ path: 'getSecondVisitUnSubmitInfo', status: 200, body: askedSince })
    await phone.back()
    await expect(phone.toast).toHaveText('提交成功')
    await phone.called('close')
    expect(await world.requests('submitSecondVisit')).toHaveLength(1)
  })

test('a second visit that is changed after its answer was lost can still be handed in', async ({
  phone,
  world,
  page,
}) => {
  await loseVisit(phone, page, 'JR-11')
  await page.getByRole('textbox').fill('晚间见到本人，答应还款')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交成功')
  expect((await world.sent('submitSecondVisit')).body).toMatchObject({
    submitRemark: '晚间见到本人，答应还款',
  })
})

test('a second visit goes out again if the servers refuse to say whether it has arrived', async ({
  phone,
  world,
  page,
}) => {
  await loseVisit(phone, page, 'JR-12')
  await page.route('**/getSecondVisitInfo*', (route) => route.abort(), { times: 1 })
  const lookup = page.waitForRequest(/getSecondVisitInfo/)
  await button(page, '提交').click()
  await lookup
  await expect(button(page, '提交')).toBeEnabled()
  expect(await world.requests('submitSecondVisit')).toHaveLength(1)

  await world.fail({ path: 'getSecondVisitInfo', status: 400, body: ['系统繁忙'] })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交成功')
})

test('a second visit that a colleague hands in first becomes one of its own', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/financial/secondUpload/JR-11', hana)
  await button(page, '上传录音').click()
  await page.getByRole('textbox').fill('晚间见到本人')
  const colleagueFirst = async (route: Route) => {
    const visit = route.request().postDataJSON() as object
    await route.fetch({ postData: { ...visit, submitRemark: '同事已上门' } })
    await route.continue()
  }
  await page.route('**/submitSecondVisit', colleagueFirst, { times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('该二访已提交或不存在')
  await phone.back()
  await expect(phone.toast).toHaveText('保存成功')
  await phone.called('close')
  expect((await world.sent('submitSecondVisit')).body).toMatchObject({ submitRemark: '晚间见到本人' })
})

test('a second visit that arrives while it is looked for is not filed twice', async ({
  phone,
  world,
  page,
}) => {
  let arrive: (() => Promise<unknown>) | undefined
  await loseVisit(phone, page, 'JR-11', (route) => {
    arrive = () => route.fetch()
    return route.abort()
  })

  // The list is read just before the visit arrives, and the open visit late.
  await page.route('**/getSecondVisitInfo*', async (route) => {
    const response = await route.fetch()
    await arrive?.()
    arrive = undefined
    await route.fulfill({ response })
  })
  await page.route('**/getSecondVisitUnSubmitInfo*', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 500))
    await route.continue()
  })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('该二访已提交或不存在')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交成功')
  expect((await world.requests('submitSecondVisit')).map(({ body }) => body)).toMatchObject([
    { id: 'EF-2' },
    { id: 'EF-2' },
  ])
})

test('an appointment is booked with its proof, and only saved from then on', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/financial/orderAppointment/JR-9', { person: 'ivan' })
  await expect(phone.toast).toHaveText('权限校验, 无权操作')
  await phone.called('close')

  await phone.open('#/financial/orderAppointment/JR-9', { ...hana, camera: 1 })
  await button(page, '预约').click()
  await expect(phone.toast).toHaveText('请至少上传1条录音/1张照片')
  await pickDay(page, '预计上门时间', '27日')
  await choose(page, '照片')
  await button(page, '添加照片').click()
  await world.sent('AddResourceItem')
  await page.locator('footer').getByText('预约').click()
  await expect(phone.toast).toHaveText('预约成功')
  expect((await world.sent('BeforeLoan/Appointment')).body).toMatchObject({
    appointTime: '2026-12-27T00:00:00.000Z',
    ifSubmit: true,
    subjectCode: 'S-BL',
    resourceList: [{ sourceType: 18, remark: '预约' }],
  })

  await phone.open('#/financial/orderAppointment/JR-9', hana)
  await expect(field(page, '预计上门时间')).toContainText('2026-12-27')
  await world.fail({ path: 'BeforeLoan/Appointment', silent: true })
  const asked = page.waitForRequest(/BeforeLoan\/Appointment/)
  await button(page, '保存').click()
  await asked
  await page.clock.runFor(10_000)
  await expect(phone.toast).toHaveText('当前网络状态不佳，无法进行操作')
  await phone.called('close')
})

test('a photo that the phone hands over while the step is still being read is booked, too', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetRuntimeItem', held: true })
  await phone.open('#/financial/orderAppointment/JR-9', { ...hana, camera: null })
  await button(page, '上传录音').click()
  await phone.answer('getRecordUrl', [{ url: '/phone/files/a.mp3', duration: 3 }])
  await expect(page.getByRole('group', { name: 'a.mp3' })).toBeVisible()
  await choose(page, '照片')
  await button(page, '添加照片').click()
  await button(page, '预约').click()
  await world.fail({ path: 'AddResourceItem', delay: 1000, times: 1 })
  await phone.answer('getUploadImgUrl', '/phone/files/late.jpg')
  await expect.poll(() => world.requests('AddResourceItem')).toHaveLength(2)
  await world.release()
  expect((await world.sent('BeforeLoan/Appointment')).body).toMatchObject({ resourceList: [{}, {}] })
})

test('a photo that the phone hands over while the back button saves an appointment is saved, too', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/financial/orderAppointment/JR-9', { ...hana, camera: null })
  await choose(page, '照片')
  await button(page, '添加照片').click()
  await world.fail({ path: 'BeforeLoan/Appointment', held: true, times: 1 })
  await phone.back()
  await world.sent('BeforeLoan/Appointment')
  await phone.answer('getUploadImgUrl', '/phone/files/late.jpg')
  await world.sent('AddResourceItem')
  await world.release()
  await phone.called('close')
  expect((await world.sent('BeforeLoan/Appointment')).body).toMatchObject({ resourceList: [{}] })
})

test('the phone’s own save button takes the word that is being typed', async ({ phone, world, page }) => {
  await phone.open('#/financial/orderNegotiation/JR-4', hana)
  await compose(page.getByPlaceholder('请填写谈判跟进的具体情况'), '已还')
  await phone.answer('saveFinanceOrder')
  await phone.called('close')
  expect((await world.sent('AddNegotiationRecord')).body).toMatchObject({ remark: '已还' })
})

test('while the phone saves a talk nothing can be chosen, but its sound can be stopped', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/financial/orderNegotiation/JR-4', hana)
  await button(page, '上传录音').click()
  await button(page, '播放').click()
  await page.evaluate(() => (document.querySelector('audio')!.loop = true))
  await field(page, '沟通渠道').click()
  await expect(sheet(page)).toContainText('微信')
  await world.fail({ path: 'AddNegotiationRecord', status: 400, body: ['系统繁忙'], held: true, times: 1 })
  await phone.answer('saveFinanceOrder')
  await world.sent('AddNegotiationRecord')
  await expect(sheet(page)).toHaveCount(0)
  await button(page, '暂停').click()
  await expect(button(page, '播放')).toBeVisible()
  await world.release()
  await expect(phone.toast).toHaveText('系统繁忙')
})
