// The result screen and the recorder's form write the same record, over a network that is slow or drops answers.
import type { Page } from '@playwright/test'
import type { FinanceOrder } from '../../src/api/finance/orders'
import { expect, test } from '../fixture'
import {
  answer,
  asRequest,
  button,
  card,
  choice,
  description,
  dialog,
  finishRecording,
  keeping,
  openRecorder,
  startRecording,
  tab,
} from './visitSteps'

const id = 'FR-ended'
const recordOrder = 'Visit/RecordOrder'

/** Holds the next request to this path back until the returned function is called. */
async function holdBack(page: Page, path: string) {
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route(`**/${path}*`, (route) => held.then(() => route.continue()), { times: 1 })
  return release
}

async function recordTalk(page: Page, remark?: string) {
  await startRecording(page)
  await button(page, '完成').click()
  if (remark) await dialog(page).getByRole('textbox').fill(remark)
  await answer(page, '确认')
}

/** The phone hands over no finished recording until the test does. */
const slowUploads = (page: Page) =>
  page.evaluate(() => {
    const { NativeInterfaceFinance: recorder } = window as unknown as Record<string, Record<string, unknown>>
    recorder!.completeRecord = () => {}
  })

test.beforeEach(({ phone }) => phone.open(`#/financial/orderSubmit/${id}`, { person: 'hana' }))

test('a recording survives the form of the next one, begun while the order is still being read', async ({
  phone,
  world,
  page,
}) => {
  await openRecorder(page)
  await startRecording(page)
  await expect.poll(() => world.requests('GetOrderById')).toHaveLength(2)
  const release = await holdBack(page, 'GetOrderById')
  await finishRecording(page)

  await openRecorder(page)
  await button(page, '表单').click()
  await expect(page).toHaveURL(/templateOrder/)
  await expect.poll(async () => (await world.requests('CheckAccommodationPass')).length).toBe(2)
  release()
  await description(page).fill('第二次谈话')
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(2)
  await phone.back()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(3)
  expect(((await world.order(id)).record as FinanceOrder).resourceModule).toMatchObject([{ resourceType: 1 }])
})

test('what is typed during a save is saved, too, when the recorder opens', async ({ world, page }) => {
  await description(page).fill('无人应门')
  const release = await holdBack(page, recordOrder)
  const asked = page.waitForRequest(/RecordOrder/)
  await button(page, '保存').click()
  await asked
  await description(page).fill('无人应门，邻居说已搬走')
  await openRecorder(page)
  release()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(2)
  expect(asRequest(await world.sent(recordOrder)).recordInfo.remark).toBe('无人应门，邻居说已搬走')
})

test('what the form adds to a save whose answer was lost is not taken back', async ({ phone, page }) => {
  const toll = page.getByLabel('路桥费(元)')
  await description(page).fill('无人应门')
  await tab(page, '费用信息').click()
  await toll.fill('8')
  await page.route(`**/${recordOrder}`, (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await openRecorder(page)

  await button(page, '表单').click()
  await expect(description(page)).toHaveValue('无人应门')
  await description(page).fill('无人应门，邻居说已搬走')
  await tab(page, '费用信息').click()
  await toll.fill('16')
  await phone.back()
  await expect(page.getByRole('timer')).toBeVisible()
  await phone.back()
  await tab(page, '访问结果').click()
  await expect(description(page)).toHaveValue('无人应门，邻居说已搬走')
  await tab(page, '费用信息').click()
  await expect(toll).toHaveValue('16')
})

test('the form goes on from what the result could not save, and the later entry holds', async ({
  phone,
  world,
  page,
}) => {
  const toll = page.getByLabel('路桥费(元)')
  await description(page).fill('无人应门')
  await tab(page, '费用信息').click()
  await toll.fill('8')
  await world.fail({ path: recordOrder, status: 400, body: ['系统繁忙'], times: 1 })
  await openRecorder(page)

  await button(page, '表单').click()
  await expect(description(page)).toHaveValue('无人应门')
  await description(page).fill('无人应门，邻居说已搬走')
  await tab(page, '费用信息').click()
  await expect(toll).toHaveValue('8')
  await toll.fill('16')
  await phone.back()
  await expect(page.getByRole('timer')).toBeVisible()
  await phone.back()
  await tab(page, '访问结果').click()
  await expect(description(page)).toHaveValue('无人应门，邻居说已搬走')
  await tab(page, '费用信息').click()
  await expect(toll).toHaveValue('16')
})

test('a workplace stays one, with its inquiries, when only the form’s save arrives', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('FR-new', {
    record: {
      basicModule: { appointmentInfo: { addressTypeCode: 204 } },
      recordModule: { addressType: null },
    },
  })
  await phone.open('#/financial/orderSubmit/FR-new', { person: 'hana' })
  await button(page, '现场询问情况').click()
  await choice(page, '询问同事/领导情况', '已询问').click()
  await world.fail({ path: recordOrder, status: 400, body: ['系统繁忙'], times: 1 })
  await openRecorder(page)
  await button(page, '表单').click()
  await expect(description(page)).toBeVisible()
  await phone.back()
  await expect(page.getByRole('timer')).toBeVisible()
  await phone.back()
  await tab(page, '访问结果').click()
  await button(page, '保存').click()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(3)
  expect(asRequest(await world.sent(recordOrder)).recordInfo).toMatchObject({
    addressType: 2,
    onSiteInquiry: [{ inquiryPerson: '同事/领导', Ifinquiry: '1' }, {}, {}, {}],
  })
})

test('a contact that is deleted while the order is read again stays away', async ({ phone, page }) => {
  await button(page, '地址信息').click()
  await choice(page, '3.是否新增有效联系方式', '是').click()
  await button(page, '＋添加联系方式').first().click()
  const numbers = page.getByPlaceholder('请填写联系人电话')
  await numbers.nth(1).fill('13900002222')
  await phone.go('#/financial/returnBack')
  await expect(page.getByText('暂无退回记录')).toBeVisible()
  const release = await holdBack(page, 'GetOrderById')
  await phone.back()
  await button(page, '地址信息').click()
  await button(page, '删除联系人').first().click()
  const orderRead = page.waitForResponse(/GetUserByGroups/)
  release()
  await orderRead
  await answer(page, '确认')
  await expect(numbers.first()).toHaveValue('13900002222')
})

test('the form is saved on leaving, even if a photo comes only then and can’t be stored', async ({
  phone,
  world,
  page,
}) => {
  await phone.set({ camera: null })
  await openRecorder(page)
  await world.fail({ path: 'GetUserByGroups', held: true })
  await button(page, '表单').click()
  await description(page).fill('无人应门')
  await tab(page, '费用信息').click()
  await button(card(page, '费用附件'), '添加照片').click()
  await phone.back()
  await expect(page.getByRole('timer')).toBeVisible()
  await world.fail({ path: 'AddResourceItem', delay: 1000, status: 400, body: ['存储失败'] })
  await phone.answer('getUploadImgUrl', '/phone/files/late.jpg')
  await world.sent('AddResourceItem')
  await world.release()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(2)
  expect(asRequest(await world.sent(recordOrder)).recordInfo.remark).toBe('无人应门')
})

const onTheirWay = {
  async 'fee photo'(page: Page) {
    await button(page, '表单').click()
    await tab(page, '费用信息').click()
    const asked = page.waitForRequest(/AddResourceItem/)
    await button(card(page, '费用附件'), '添加照片').click()
    await asked
    await page.evaluate(() => window.phone.back())
    await expect(page.getByRole('timer')).toBeVisible()
  },
  async recording(page: Page) {
    await startRecording(page)
    const asked = page.waitForRequest(/AddResourceItem/)
    await button(page, '完成').click()
    await answer(page, '确认')
    await asked
  },
}

for (const [what, make] of Object.entries(onTheirWay))
  test(`the page stays until a ${what} is stored whose screen has been left`, async ({
    phone,
    world,
    page,
  }) => {
    const release = await holdBack(page, 'AddResourceItem')
    await openRecorder(page)
    await make(page)
    await phone.back()
    await expect(tab(page, '附件')).toBeVisible()
    await phone.back()
    await page.clock.runFor(1000)
    expect(await phone.calls('back')).toEqual([])
    release()
    await phone.called('back')
    expect(asRequest(await world.sent(recordOrder)).resourceList).toHaveLength(1)
  })

test('a result that waits for a recording doesn’t go without it', async ({ phone, world, page }) => {
  const release = await holdBack(page, 'AddResourceItem')
  await openRecorder(page)
  await onTheirWay.recording(page)
  await phone.back()
  await tab(page, '访问结果').click()
  const before = (await world.requests(recordOrder)).length
  await button(page, '保存').click()
  await world.fail({ path: 'AddResourceItem', status: 400, body: ['存储失败'] })
  release()
  await expect(phone.toast).toHaveText('录音上传失败,存储失败')
  await expect(button(page, '保存')).toBeVisible()
  expect(await world.requests(recordOrder)).toHaveLength(before)
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单保存成功')
})

test('a result doesn’t go without a recording that comes late and can’t be stored', async ({
  phone,
  world,
  page,
}) => {
  await openRecorder(page)
  await slowUploads(page)
  await recordTalk(page)
  await phone.back()
  await expect.poll(() => world.requests('GetUserByGroups')).toHaveLength(2)
  const before = (await world.requests(recordOrder)).length
  await world.fail({ path: 'AddResourceItem', status: 400, body: ['存储失败'], held: true })
  await phone.answer('getRecordUrl', [{ url: '/phone/files/a.mp3', duration: 3 }])
  await world.sent('AddResourceItem')
  await phone.back()
  await world.release()
  await expect(phone.toast).toHaveText('录音上传失败,存储失败')
  await page.clock.runFor(1000)
  expect(await world.requests(recordOrder)).toHaveLength(before)
})

test('recordings that the phone is slow to upload are not left behind unasked', async ({
  phone,
  world,
  page,
}) => {
  await openRecorder(page)
  await slowUploads(page)
  for (const remark of ['客户', '邻居']) {
    await recordTalk(page, remark)
    await expect(page.getByText('保存中…')).toBeVisible()
  }
  await phone.back()
  await expect(page.getByText('上传中…')).toBeVisible()
  await phone.back()
  await expect(dialog(page)).toContainText('录音尚未保存完成，仍要离开吗？')
  await answer(page, '取消')

  for (const name of ['a', 'b'])
    await phone.answer('getRecordUrl', [{ url: `/phone/files/${name}.mp3`, duration: 3 }])
  await expect(page.getByRole('group', { name: 'b.mp3' })).toContainText('邻居')
  await phone.back()
  await phone.called('back')
  expect(asRequest(await world.sent(recordOrder)).resourceList).toMatchObject([
    { filename: 'a.mp3', remark: '客户' },
    { filename: 'b.mp3', remark: '邻居' },
  ])
})

for (const [where, returns] of [
  ['', false],
  [', in a recorder that was opened anew', true],
] as const)
  test(`a remark that is being written stays when the former recording comes${where}`, async ({
    phone,
    world,
    page,
  }) => {
    await openRecorder(page)
    await slowUploads(page)
    await recordTalk(page)
    if (returns) {
      await phone.back()
      await openRecorder(page)
    }
    await startRecording(page)
    await button(page, '完成').click()
    await dialog(page).getByRole('textbox').fill('邻居说已搬走')
    await world.fail({ path: 'AddResourceItem', held: true })
    const stored = page.waitForResponse(/AddResourceItem/)
    await phone.answer('getRecordUrl', [{ url: '/phone/files/a.mp3', duration: 3 }])
    await world.sent('AddResourceItem')
    await page.clock.runFor(500)
    await expect(phone.toast).toBeHidden()
    await world.release()
    await stored
    await page.clock.runFor(500)
    await expect(dialog(page).getByRole('textbox')).toHaveValue('邻居说已搬走')
  })

test('a recording that the phone never hands over is replaced by a picked file', async ({ phone, page }) => {
  await openRecorder(page)
  await slowUploads(page)
  await recordTalk(page)
  await phone.back()
  await expect(page.getByText('可点击右下角的添加按钮选择上传')).toBeVisible()
  await openRecorder(page)
  await recordTalk(page)
  await phone.answer('getRecordUrl', [{ url: '/phone/files/second.mp3', duration: 3 }])
  await expect(page.getByRole('group', { name: 'second.mp3' })).toBeVisible()

  await button(page, '添加').click()
  await expect(page.getByRole('group')).toHaveCount(2)
  await phone.back()
  await phone.called('back')
})

test('a file can be picked while a recording is on its way', async ({ phone, page }) => {
  await openRecorder(page)
  await slowUploads(page)
  await recordTalk(page, '邻居')
  await phone.back()
  await phone.set({ camera: null })
  await button(page, '添加').click()
  for (const name of ['recorded', 'picked']) {
    await phone.answer('getRecordUrl', [{ url: `/phone/files/${name}.mp3`, duration: 3 }])
    await expect(page.getByRole('group', { name: `${name}.mp3` })).toBeVisible()
  }
  await expect(page.getByRole('group', { name: 'recorded.mp3' })).toContainText('邻居')
})

test('a recording that is stored after its recorder has been left disturbs nobody', async ({
  phone,
  page,
}) => {
  await openRecorder(page)
  await startRecording(page)
  const release = await holdBack(page, 'AddResourceItem')
  await button(page, '完成').click()
  await answer(page, '确认')
  await phone.back()
  await phone.go('#/financial/returnBack')
  const stored = page.waitForResponse(/AddResourceItem/)
  release()
  await stored
  await page.clock.runFor(500)
  await expect(page.getByText('暂无退回记录')).toBeVisible()
  await phone.back()
  await expect(page.getByText('张三户籍地址录音')).toBeVisible()
})

test('a recording that comes late turns no page under the user’s hands', async ({ phone, page }) => {
  await openRecorder(page)
  await slowUploads(page)
  await recordTalk(page)
  await phone.back()
  await tab(page, '访问结果').click()
  await description(page).pressSequentially('无人')
  const stored = page.waitForResponse(/AddResourceItem/)
  await phone.answer('getRecordUrl', [{ url: '/phone/files/a.mp3', duration: 3 }])
  await stored
  await page.clock.runFor(500)
  await page.keyboard.type('应门')
  await expect(description(page)).toHaveValue('无人应门')
  await tab(page, '附件').click()
  await expect(page.getByRole('group', { name: 'a.mp3' })).toBeVisible()
})

test('a form that was opened before the result leaves the phone’s copy to it', async ({
  phone,
  world,
  page,
}) => {
  const order = await world.order(id)
  const { recordModule } = order.record as FinanceOrder
  const copy = keeping(order, { recordModule: { ...recordModule, recordJson: '{"Remark":"离线备注"}' } })
  await phone.open(`#/financial/recording/${id}`, copy)
  await startRecording(page)
  await button(page, '表单').click()
  await expect(description(page)).toBeVisible()
  await phone.back()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(1)
  expect(await phone.calls('confirmUpdateSucceed')).toEqual([])
  await finishRecording(page)
  await tab(page, '访问结果').click()
  await expect(description(page)).toHaveValue('离线备注')
})
