import type { FinanceOrder } from '../../src/api/finance/orders'
import { compose, expect, test } from '../fixture'
import {
  addPhoto,
  answer,
  button,
  card,
  choice,
  description,
  dialog,
  finishRecording,
  keeping,
  openRecorder,
  row,
  startRecording,
  storedOrder,
  tab,
} from './visitSteps'

const id = 'FR-returned'

test('a result is recorded into the phone’s store, and no server is asked', async ({
  phone,
  world,
  page,
}) => {
  const order = await world.order(id)
  const { basicModule, feeModule, resourceModule } = order.record as FinanceOrder
  // An order may lack a module.
  basicModule.carInfo = undefined as never
  await phone.open(`#/financial/offlineSubmit/${id}`, { ...keeping(order), camera: ['QT_1.jpg'] })
  await expect(card(page, '退回记录')).toContainText('操作人: 乙')
  await description(page).fill('已见本人')
  await page.getByPlaceholder('请填写到达签到地址').fill('约在单位')
  await button(page, '客户情况').click()
  await choice(page, '客户本人', '已获取').click()
  await row(page, '单位性质').click()
  await page.getByRole('dialog', { name: '单位性质' }).getByRole('button').nth(1).click()
  for (const name of ['附件', '照片']) await tab(page, name).click()
  await addPhoto(card(page, '1.定位截图'))
  expect(await phone.called('uploadImg')).toEqual([1, 9, true, 0])

  await tab(page, '访问结果').click()
  await button(page, '更多记录>>').click()
  await expect(page.getByText(/^退回原因：/)).toHaveCount(3)
  await phone.back()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('保存成功')
  const stored = await storedOrder(page, id)
  expect(stored.answers).toMatchObject({ Remark: '已见本人', OffsetReason: '约在单位', FindWho: '' })
  expect(stored.answers.CustomerUnitProperties).toBeTruthy()
  expect(JSON.parse(stored.recordModule.onSiteInquiryJson!)).toHaveLength(4)
  expect(stored.basicModule).toEqual(basicModule)
  expect(stored.feeModule).toEqual(feeModule)
  expect(stored.resourceModule).toEqual([
    expect.objectContaining({
      filename: '其他_1.jpg',
      fileType: 'jpg',
      remark: '定位截图',
      sourceType: 4,
      resourceId: '',
      createTimeStamp: expect.stringMatching(/^\d{8}_\d{10,12}$/),
    }),
    ...resourceModule!,
  ])
  expect((await world.requests()).filter(({ path }) => !path.includes('GetUserAppRoles'))).toEqual([])

  await phone.set({ storeIsFull: true })
  await phone.back()
  await expect(phone.toast).toHaveText('保存失败')
  await phone.back()
  await page.clock.runFor(2000)
  expect(await phone.calls('back')).toEqual([])
  await phone.set({ storeIsFull: false })
  await phone.back()
  await phone.called('back')
})

test('without a stored order nothing is written', async ({ phone, world, page }) => {
  const address = `#/financial/offlineSubmit/${id}`
  await phone.open(address, keeping(await world.order(id)))
  await description(page).fill('已见本人')
  await page.evaluate((key) => delete window.phone.offline[key], id)
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('获取工单信息失败')
  await expect(description(page)).toHaveValue('已见本人')
  await phone.back()
  expect(await phone.calls('back')).toEqual([])
  await phone.back()
  await phone.called('back')

  await phone.open(address, { person: 'hana', offline: { [id]: '{broken' } })
  await expect(phone.toast).toHaveText('获取工单信息失败')
  expect(await phone.answer('saveOfflineFinanceOrder')).toBe(true)
  await phone.back()
  await phone.called('back')
  expect((await phone.calls()).filter(({ service }) => /^(save|close)/.test(service))).toEqual([])
})

test('the recorder’s clock follows the phone, also under the form', async ({ phone, world, page }) => {
  const clock = page.getByRole('timer')
  await phone.open(`#/financial/offlineRecording/${id}`, keeping(await world.order(id)))
  await button(page, '完成').click()
  await expect(phone.toast).toHaveText('请先开始录音')
  await startRecording(page)
  await button(page, '重录').click()
  await expect(clock).toHaveText('00:00:00')

  // When the phone's recorder refuses to start, the clock must not run.
  await page.evaluate(() => {
    const { NativeInterfaceFinance: recorder } = window as unknown as Record<string, Record<string, unknown>>
    const { startRecord } = recorder!
    recorder!.startRecord = () => {
      recorder!.startRecord = startRecord
      setTimeout(() => window.phone.answer('getRecordState', 2, false), 1500)
    }
  })
  await button(page, '开始').click()
  await page.clock.runFor(3000)
  await expect(clock).toHaveText('00:00:00')

  await startRecording(page)
  await button(page, '照相').click()
  await phone.called('openWaterRemarkPhoto')
  await button(page, '表单').click()
  await expect(card(page, '退回记录')).toContainText('操作人: 甲')
  // The phone's screen is off for 20 minutes, in which the page's timers stand still.
  await page.clock.setSystemTime(await page.evaluate(() => Date.now() + 20 * 60_000))
  await phone.answer('getRecordState', 5, true)
  await phone.called('pauseRecord')
  await phone.back()
  await expect(button(page, '开始')).toBeEnabled()
  await expect(clock).toHaveText(/^00:20:/)

  await button(page, '完成').click()
  await expect(dialog(page).getByRole('textbox')).toHaveValue('张三户籍地址录音')
  await answer(page, '确认')
  await page.getByRole('button', { name: '播放' }).click()
  await expect(phone.toast).toHaveText('网络获取失败，无法播放录音')
  await phone.answer('saveOfflineFinanceOrder')
  await phone.called('close')
  expect((await storedOrder(page, id)).resourceModule![0]).toMatchObject({
    resourceType: 1,
    sourceType: 4,
    resourceId: null,
    fileType: 'mp3',
    remark: '张三户籍地址录音',
  })
})

test('a running recording outlives the way back', async ({ phone, world, page }) => {
  await phone.open(`#/financial/offlineSubmit/${id}`, keeping(await world.order(id)))
  await openRecorder(page)
  await startRecording(page)
  await phone.back()
  await expect(tab(page, '附件')).toBeVisible()
  await tab(page, '访问结果').click()
  await phone.back()
  await expect(phone.toast).toHaveText('保存成功')
  await expect(page.getByText(/录音中 00:00:\d\d，离开前请先完成/)).toBeVisible()
  await phone.answer('saveOfflineFinanceOrder')
  await button(page, '回到录音').click()
  await finishRecording(page)
  expect([...(await phone.calls('back')), ...(await phone.calls('close'))]).toEqual([])
  await phone.back()
  await phone.called('back')
  expect((await storedOrder(page, id)).resourceModule![0]).toMatchObject({ resourceType: 1 })
})

test('the form saves when it is left, and holds on to what the phone refuses', async ({
  phone,
  world,
  page,
}) => {
  const order = await world.order(id)
  await phone.open(`#/financial/offlineRecording/${id}`, { ...keeping(order), storeIsFull: true })
  await button(page, '表单').click()
  await choice(page, '地址类别', '农村').click()
  await answer(page, '更改')
  await button(page, '现场询问情况').click()
  await choice(page, '询问村委情况', '已询问').click()
  await page.getByPlaceholder('请填写电话').fill('0755-86001234-801')
  await phone.back()
  await expect(phone.toast).toHaveText('保存失败')
  await expect(page).toHaveURL(/offlineTemplateOrder/)
  await expect(page.getByPlaceholder('请填写电话')).toBeVisible()
  await phone.back()
  await button(page, '表单').click()

  await expect(choice(page, '地址类别', '农村')).toBeChecked()
  await compose(description(page), '已见本人')
  await phone.set({ storeIsFull: false })
  await phone.back()
  await expect(phone.toast).toHaveText('保存成功')
  const stored = await storedOrder(page, id)
  expect(stored.recordModule.addressType).toBe(1)
  expect(stored.answers).toMatchObject({
    addressType: 1,
    Remark: '已见本人',
    onSiteInquiry: [{ Tel: '0755-86001234-801' }, {}],
  })
  expect(stored.resourceModule).toEqual((order.record as FinanceOrder).resourceModule)
})
