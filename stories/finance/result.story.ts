import type { FinanceOrder } from '../../src/api/finance/orders'
import { compose, expect, test } from '../fixture'
import {
  addPhoto,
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
  pick,
  row,
  startRecording,
  tab,
} from './visitSteps'

const hana = { person: 'hana' }
const recordOrder = 'Visit/RecordOrder'
const result = (id: string) => `#/financial/orderSubmit/${id}`

test('the record is filled in, and another address category empties what belonged to the old one', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(result('FR-new'), hana)
  await expect(page.getByRole('tab')).toHaveText(['访问结果', '附件'])
  await expect(page).toHaveTitle('张三')
  await expect(button(page, '提交')).toHaveCount(0)

  await page.getByText('地址信息', { exact: true }).click()
  await row(page, '1.地址信息').click()
  await button(page.getByRole('dialog'), '确认').click()
  await expect(row(page, '1.地址信息')).toContainText(/地址存在且有效\s本人居住/)
  await page.getByPlaceholder('请填写外部房屋构造').fill('六层板楼')
  await choice(page, '2.是否见人', '是').click()
  for (const name of ['见客户', '见亲属']) await page.getByRole('checkbox', { name }).click()
  await choice(page, '3.是否新增有效联系方式', '是').click()
  await button(page, '＋添加联系方式').first().click()
  await page.getByPlaceholder('请填写联系人电话').nth(1).fill('13900002222')
  await button(page, '删除联系人').first().click()
  await answer(page, '确认')
  await button(page, '现场询问情况').click()
  await choice(page, '询问物业情况', '已询问').click()
  await page.getByPlaceholder('请填写姓名').fill('李工')
  await page.getByPlaceholder('请填写电话').fill('+86 138 0013 8000')
  await expect(page.getByPlaceholder('请填写电话')).toHaveValue('13800138000')

  await choice(page, '地址类别', '农村').click()
  await answer(page, '取消')
  await expect(choice(page, '地址类别', '城市')).toBeChecked()
  await expect(page.getByPlaceholder('请填写姓名')).toHaveValue('李工')
  await choice(page, '地址类别', '农村').click()
  await expect(dialog(page)).toContainText('是否将地址类别更改为农村')
  await answer(page, '更改')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单保存成功')
  const sent = asRequest(await world.sent(recordOrder))
  expect(sent).toMatchObject({ feeInfo: null, ifPass: false, ifModify: false })
  expect(sent.recordInfo).toMatchObject({
    addressType: 1,
    AddressInfoTopCode: null,
    AddressInfoChildCode: null,
    Upholstery: null,
    FindWho: '见客户、见亲属',
    AccessCommonList: [{ ContactMethod: '13900002222', showAccessType: false }],
    onSiteInquiry: ['村委', '其他人'].map((inquiryPerson) => ({ inquiryPerson, Ifinquiry: null })),
  })
  expect(sent.recordInfo).not.toHaveProperty('IsFindCar')

  await phone.open(result('FR-new'), hana)
  await expect(choice(page, '地址类别', '农村')).toBeChecked()
  await button(page, '地址信息').click()
  await expect(page.getByRole('checkbox', { checked: true })).toHaveText(['见客户', '见亲属'])
})

test('a returned result is mended check by check and handed in', async ({ phone, world, page }) => {
  await phone.open(result('FR-returned'), hana)
  await expect(card(page, '退回记录')).toContainText(/14:23\s*2024-04-20\s*退回原因: 请说明偏移原因/)
  async function refused(text: string, next: string) {
    await tab(page, '访问结果').click()
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText(text)
    await expect(tab(page, next)).toHaveAttribute('aria-selected', 'true')
  }

  await refused('请填写地址偏移原因', '访问结果')
  await page.getByPlaceholder('请填写到达签到地址').fill('客户约在单位见面')
  await refused('请上传至少一张定位截图', '照片')
  await addPhoto(card(page, '1.定位截图'))
  expect(await phone.called('uploadImg')).toEqual([3, 9, true, 0])

  // Back from the list of earlier returns, the screen loads the order again, which must not undo the entries.
  await tab(page, '访问结果').click()
  await button(page, '更多记录>>').click()
  await expect(page.getByText(/^退回原因：/)).toHaveText([/偏移原因/, /听不清/, /门牌/])
  await phone.back()

  await refused('请上传至少一张通话截图', '照片')
  await addPhoto(card(page, '2.通话截图'))
  await refused('请上传至少一张与标志建筑合影', '照片')
  await addPhoto(card(page, '3.与标志性建筑合影'))
  await refused('请至少上传一条录音，每条录音上限2小时', '录音')
  await phone.set({ camera: null })
  await button(page, '添加').click()
  await phone.answer('getRecordUrl', [{ url: '/phone/files/a.mp3', duration: 61.7 }])
  await refused('请至少上传7张图片', '照片')
  await phone.set({ camera: 2 })
  await world.fail({ path: 'AddResourceItem', status: 400, body: ['存储失败'], times: 2 })
  await button(card(page, '4.其他图片'), '添加照片').click()
  await expect(phone.toast).toHaveText('存储失败')
  await addPhoto(card(page, '4.其他图片'))
  expect(await phone.called('uploadImg')).toEqual([3, 9, true, 3])

  await tab(page, '访问结果').click()
  await button(page, '提交').dblclick()
  await expect(phone.toast).toHaveText('工单提交成功')
  await phone.called('close')
  const [sent, ...more] = (await world.requests(recordOrder)).map(asRequest)
  expect(more).toEqual([])
  expect(sent).toMatchObject({
    ifPass: true,
    ifModify: false,
    workStatus: 12,
    customerId: 'CR0000000001',
    recordInfo: { OffsetReason: '客户约在单位见面' },
    feeInfo: { amount: 80, returnDistance: null, feedetailList: [{}, {}, {}] },
  })
  expect(sent!.resourceList[0]).toMatchObject({ duration: 61, resourceType: 1, sourceType: 4 })
  expect(sent!.resourceList.map(({ remark }) => remark).join()).toBe(
    '张三户籍地址录音,定位截图,形象照,形象照,通话截图,与标志性建筑合影,其他,其他',
  )
  expect(await phone.calls('confirmUpdateSucceed')).toEqual([])
})

test('a double tap on a refused button touches nothing on the page that opens', async ({ phone, page }) => {
  await phone.open(`${result('FR-returned')}?type=3`, hana)
  await page.getByPlaceholder('请填写到达签到地址').fill('客户约在单位见面')
  for (const name of ['附件', '照片']) await tab(page, name).click()
  await addPhoto(card(page, '1.定位截图'))
  await tab(page, '访问结果').click()
  await button(page, '保存').dblclick({ delay: 60 })
  await expect(tab(page, '照片')).toHaveAttribute('aria-selected', 'true')
  await page.clock.runFor(500)
  expect(await phone.calls('uploadImg')).toHaveLength(1)
})

test('a new recording is in sight though the save on the way to the recorder was refused', async ({
  phone,
  page,
}) => {
  await phone.open(`${result('FR-returned')}?type=3`, hana)
  await openRecorder(page)
  await expect(phone.toast).toHaveText('请填写地址偏移原因')
  await startRecording(page)
  await finishRecording(page)
})

test('a correction that waits for its order misses the photo that is deleted meanwhile', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(`${result('FR-done')}?type=3`, hana)
  await openRecorder(page)
  await world.sent(recordOrder)
  await world.fail({ path: 'GetOrderById', held: true, times: 1 })
  await phone.back()
  await tab(page, '访问结果').click()
  await button(page, '保存').click()
  for (const name of ['附件', '照片']) await tab(page, name).click()
  await page.getByRole('button', { name: /^删除/ }).first().click()
  await answer(page, '确认')
  await world.release()
  await expect(phone.toast).toHaveText(/^请.*上传/)
  expect(await world.requests(recordOrder)).toHaveLength(1)
})

test('only the fees of a finished order are corrected', async ({ phone, world, page }) => {
  const address = `${result('FR-done')}?type=3&onlyFee=true`
  const photo = { createTimeStamp: '1', url: '/phone/files/a.jpg', resourceType: 0, sourceType: 4 }
  await phone.open(address, keeping(await world.order('FR-done'), { resourceModule: [photo] }))
  await expect(page.getByRole('tab')).toHaveText(['费用'])
  await expect(choice(page, '出行方式', '非自驾')).toBeDisabled()
  await page.getByLabel('路桥费(元)').fill('12.5')
  await expect(page.getByRole('status')).toHaveText('92.50')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单保存成功')
  const sent = asRequest(await world.sent(recordOrder))
  expect(sent).toMatchObject({
    recordInfo: null,
    ifModify: true,
    ifPass: false,
    feeInfo: { amount: '92.50' },
  })
  expect([sent.resourceList.length, sent.feeInfo!.feedetailList!.length]).toEqual([8, 16])
  // The phone must keep its copy of the order: the visit's record in it has not been sent.
  expect(await phone.calls('confirmUpdateSucceed')).toEqual([])

  await world.fail({ path: recordOrder, status: 400, body: ['该工单已确认不通过，请重新备案。'], times: 1 })
  await button(page, '保存').click()
  await phone.called('close')

  await world.patchOrder('FR-done', { record: { resourceModule: sent.resourceList.slice(1) } })
  await phone.open(address, hana)
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('请至少上传一条录音，每条录音上限2小时')
  expect(await world.requests(recordOrder)).toHaveLength(2)
})

test('the fees follow the trip mode, and a late reckoning leaves a typed toll alone', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(result('FR-ended'), hana)
  await tab(page, '费用信息').click()
  await expect(page.getByRole('status')).toHaveText('236.00')
  const reckonings = async () => (await world.requests('GetOrderFeeInfoForRecord')).length
  await world.fail({ path: 'GetOrderFeeInfoForRecord', status: 400, body: ['系统繁忙'], times: 1 })
  await choice(page, '出行方式', '非自驾').click()
  await answer(page, '更改')
  await expect(phone.toast).toHaveText('获取费用信息失败,系统繁忙')
  await page.getByLabel('打车费(元)').fill('40')
  // The present trip mode tapped again asks the same question, and has its fees worked out anew.
  for (const agreed of ['取消', '更改']) {
    await choice(page, '出行方式', '非自驾').click()
    await expect(dialog(page)).toContainText('是否将出行方式更改为非自驾')
    await answer(page, agreed)
  }
  await expect(page.getByRole('status')).toHaveText('240.00')

  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/GetOrderFeeInfoForRecord', (route) => held.then(() => route.continue()))
  await choice(page, '出行方式', '自驾').click()
  await answer(page, '更改')
  await page.getByLabel('路桥费(元)').fill('8')
  await page.getByPlaceholder('请输入费用备注').fill('绕行高速')
  await addPhoto(card(page, '费用附件'))
  await phone.answer('saveFinanceOrder')
  release()
  await phone.called('close')
  expect(await reckonings()).toBe(4)
  const { feeInfo, tripMode, resourceList } = asRequest(await world.sent(recordOrder))
  expect(tripMode).toBe(0)
  expect(feeInfo).toMatchObject({ amount: '244.00', remark: '绕行高速', reimbursableDistance: 18.6 })
  expect(feeInfo!.feedetailList).toContainEqual(
    expect.objectContaining({ priceTypeCode: 'TaxiFare', feeValue: 0 }),
  )
  expect(resourceList).toMatchObject([{ sourceType: 3, resourceType: 0, workOrderId: 'FR-ended' }])
})

test('a photo that the phone hands over while the fees are worked out is saved before the page closes', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetOrderFeeInfoForRecord', held: true })
  await phone.open(result('FR-ended'), { ...hana, camera: null })
  await tab(page, '费用信息').click()
  await button(card(page, '费用附件'), '添加照片').click()
  await phone.answer('saveFinanceOrder')
  await world.fail({ path: 'AddResourceItem', delay: 1000, times: 1 })
  await phone.answer('getUploadImgUrl', '/phone/files/late.jpg')
  await world.sent('AddResourceItem')
  await world.release()
  await phone.called('close')
  const [sent, ...more] = (await world.requests(recordOrder)).map(asRequest)
  expect(more).toEqual([])
  expect(sent!.resourceList).toMatchObject([{ filename: 'late.jpg' }])
})

test('a photo that the phone hands over during the last save is saved by another one', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(result('FR-ended'), { ...hana, camera: null })
  await tab(page, '费用信息').click()
  await button(card(page, '费用附件'), '添加照片').click()
  await world.fail({ path: recordOrder, held: true })
  await phone.answer('saveFinanceOrder')
  await world.sent(recordOrder)
  await phone.answer('getUploadImgUrl', '/phone/files/late.jpg')
  await world.sent('AddResourceItem')
  await world.release()
  await phone.called('close')
  expect(asRequest(await world.sent(recordOrder)).resourceList).toMatchObject([{ filename: 'late.jpg' }])
})

test('fees that could not be worked out are not saved as zeros, and come beside the toll the next time', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetOrderFeeInfoForRecord', status: 400, body: ['系统繁忙'], times: 2 })
  await phone.open(result('FR-ended'), hana)
  await expect(phone.toast).toHaveText('获取费用信息失败,系统繁忙')
  await tab(page, '费用信息').click()
  await page.getByLabel('路桥费(元)').fill('8')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单保存成功')
  expect(asRequest(await world.sent(recordOrder)).feeInfo).toMatchObject({
    amount: '8.00',
    feedetailList: [{ priceTypeCode: 'RoadBridgePrice', feeValue: '8' }],
  })

  await phone.open(result('FR-ended'), hana)
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单保存成功')
  expect(asRequest(await world.sent(recordOrder)).feeInfo).toMatchObject({ amount: 244 })
})

test('who hands a visit in or corrects it without its fees is asked first', async ({
  phone,
  world,
  page,
}) => {
  const ways = [
    [11, '?type=2', '保存'],
    [15, '', '提交'],
  ] as const
  for (const [status, query, last] of ways) {
    await world.patchOrder('FR-done', { status, record: { feeModule: { feedetailList: [] } } })
    await world.fail({ path: 'GetOrderFeeInfoForRecord', status: 400, body: ['系统繁忙'], times: 2 })
    await phone.open(result('FR-done') + query, hana)
    await button(page, last).click()
    await expect(dialog(page)).toContainText(`费用信息获取失败，仍要${last}吗？`)
    await answer(page, '取消')
    expect(await world.requests(recordOrder)).toEqual([])
  }

  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('工单提交成功')
  expect(asRequest(await world.sent(recordOrder)).feeInfo).toMatchObject({ amount: 236 })
})

test('no fee application opens over a result that is being handed in', async ({ phone, world, page }) => {
  await world.patchOrder('FR-done', { status: 15 })
  await phone.open(result('FR-done'), hana)
  await tab(page, '费用信息').click()
  await world.fail({ path: 'GetEnableFeeItem', held: true })
  await button(page, '新增费用申请').click()
  await world.fail({ path: recordOrder, delay: 1000 })
  await button(page, '提交').click()
  await world.sent(recordOrder)
  await world.release()
  await phone.called('close')
})

test('a correction without its fees is saved before a recording without a question, and whole after it', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('FR-done', { status: 11, record: { feeModule: { feedetailList: [] } } })
  await world.fail({ path: 'GetOrderFeeInfoForRecord', status: 400, body: ['系统繁忙'], times: 2 })
  await world.fail({ path: recordOrder, held: true, times: 1 })
  await phone.open(`${result('FR-done')}?type=2`, hana)
  await description(page).fill('改过的描述')
  await openRecorder(page)
  expect(asRequest(await world.sent(recordOrder))).toMatchObject({ recordInfo: { remark: '改过的描述' } })
  await startRecording(page)
  await button(page, '暂停').click()
  await phone.back()
  await tab(page, '访问结果').click()
  // Until the servers have answered, the button shows that it takes no taps.
  await expect(button(page, '保存中…')).toBeVisible()
  await world.release()
  await button(page, '保存').click()
  await expect
    .poll(async () =>
      (await world.requests(recordOrder)).map((request) => asRequest(request).feeInfo?.amount),
    )
    .toContain(236)
})

test('a save that still waits for its order asks nothing over the recorder', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('FR-done', { status: 11, record: { feeModule: { feedetailList: [] } } })
  await world.fail({ path: 'GetOrderFeeInfoForRecord', status: 400, body: ['系统繁忙'] })
  await phone.open(`${result('FR-done')}?type=2`, hana)
  await openRecorder(page)
  await world.sent(recordOrder)
  await world.fail({ path: 'GetOrderById', held: true, times: 1 })
  await phone.back()
  await tab(page, '访问结果').click()
  await button(page, '保存').click()
  await openRecorder(page)
  await world.release()
  // The tapped save and the one before the recording: a question would hold both back.
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(3)
})

test('the result can be worked on while one of its other photos is being stored', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(result('FR-new'), hana)
  for (const name of ['附件', '照片']) await tab(page, name).click()
  await world.fail({ path: 'AddResourceItem', held: true })
  await button(card(page, '4.其他图片'), '添加照片').click()
  await world.sent('AddResourceItem')
  await tab(page, '访问结果').click()
  await description(page).fill('无人应门')
  await world.release()
  await button(page, '保存').click()
  expect(asRequest(await world.sent(recordOrder)).resourceList).toHaveLength(1)
})

test('the phone’s save button does not wait for a picture that has not come yet', async ({
  phone,
  world,
  page,
}) => {
  await page.route('**/PictureSwiper-*', () => undefined)
  await phone.open(result('FR-new'), hana)
  for (const name of ['附件', '照片']) await tab(page, name).click()
  await addPhoto(card(page, '4.其他图片'))
  await card(page, '4.其他图片').locator('img').click()
  await phone.answer('saveFinanceOrder')
  await world.sent(recordOrder)
})

test('the phone’s save buttons wait for the order, and for a picture to be closed', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetOrderById', status: 400, body: ['系统繁忙'], times: 1 })
  await phone.open(result('FR-new'), hana)
  await expect(phone.toast).toHaveText('获取工单信息失败,系统繁忙')
  await phone.answer('saveFinanceOrder')
  await expect(dialog(page)).toContainText('数据尚未加载完成，是否返回列表？')
  await answer(page, '取消')

  await button(page, '重新加载').click()
  for (const name of ['附件', '照片']) await tab(page, name).click()
  await addPhoto(card(page, '4.其他图片'))
  await card(page, '4.其他图片').locator('img').click()
  await expect(page.locator('.van-image-preview')).toBeVisible()
  await phone.answer('saveFinanceOrder')
  await phone.back()
  await expect(page.locator('.van-image-preview')).toBeHidden()
  expect(await world.requests(recordOrder)).toEqual([])
  await phone.back()
  await phone.called('back')
  expect(asRequest(await world.sent(recordOrder)).resourceList).toHaveLength(1)
})

test('a colleague’s save keeps what the visitor has saved since he opened the result', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(result('FR-returned'), { person: 'ivan' })
  await page.getByPlaceholder('请填写到达签到地址偏移').fill('道路封闭')
  const photo = { resourceId: 'R-door', sourceType: 4, resourceType: 0, remark: '其他', url: 'door.jpg' }
  const recordModule = { recordJson: JSON.stringify({ Remark: '已见本人' }) }
  await world.patchOrder('FR-returned', { record: { recordModule, resourceModule: [photo] } })

  await world.fail({ path: 'GetOrderById', status: 400, body: ['系统繁忙'], times: 1 })
  await phone.back()
  await expect(phone.toast).toHaveText('获取工单信息失败,系统繁忙')
  expect(await world.requests(recordOrder)).toEqual([])
  await phone.back()
  await phone.called('back')
  expect(asRequest(await world.sent(recordOrder))).toMatchObject({
    recordInfo: { remark: '已见本人', OffsetReason: '道路封闭' },
    resourceList: [{ resourceId: 'R-door' }],
  })
})

test('the phone’s back button says that a save still runs', async ({ phone, world, page }) => {
  for (const [address, path] of [
    [result('FR-new'), recordOrder],
    ['#/financial/orderNegotiation/JR-4', 'AddNegotiationRecord'],
  ] as const) {
    await world.fail({ path, held: true, times: 1 })
    await phone.open(address, hana)
    await button(page, '保存').click()
    await world.sent(path)
    await phone.back()
    await expect.soft(phone.toast, path).toHaveText('正在处理，请稍候')
    await world.release()
  }
})

test('a question that is open when the phone saves is not answered any more', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(result('FR-new'), hana)
  await choice(page, '地址类别', '农村').click()
  await expect(dialog(page)).toContainText('是否将地址类别更改为农村')
  await world.fail({ path: recordOrder, status: 400, body: ['系统繁忙'], held: true, times: 1 })
  await phone.answer('saveFinanceOrder')
  await world.sent(recordOrder)
  await expect(dialog(page)).toHaveCount(0)
  await world.release()
  await expect(phone.toast).toHaveText('系统繁忙')
})

test('the form runs no answer’s rules on loading, and the result keeps what only the form asks', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(result('FR-promise'), hana)
  await expect(page.getByText('客户情况')).toHaveCount(0)
  await openRecorder(page)
  await button(page, '表单').click()
  await button(page, '现场询问情况').click()
  await choice(page, '询问邻居情况', '其他').click()
  await button(page, '客户情况').click()
  await expect(page.getByLabel('承诺还款人姓名')).toHaveValue('李四')
  await expect(row(page, '承诺还款方式')).toContainText('未确定')
  await page.getByLabel('承诺还款金额(元)').fill('12.345')
  await pick(page, '7.客户态度', '其他')
  await compose(page.getByPlaceholder('请简要描述客户态度'), '避而不谈')

  // Two quick steps back: the result must not read the order from before the form's save.
  await world.fail({ path: recordOrder, delay: 500, times: 1 })
  await phone.back()
  await expect(page.getByRole('timer')).toBeVisible()
  await phone.back()
  await tab(page, '访问结果').click()
  await button(page, '保存').click()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(3)
  const [, ofForm, ofResult] = (await world.requests(recordOrder)).map(asRequest)
  expect(ofForm).not.toHaveProperty('ifModify')
  expect(ofForm).not.toHaveProperty('workStatus')
  expect(ofForm!.recordInfo).toMatchObject({
    RepayName: '李四',
    RepayAmount: '12.34',
    RepayMethod: 3,
    CustomerAccidentList: [],
    CustomerCommitmentDate: '2027-06-01T00:00:00.000',
    ConductInfoRemark: '避而不谈',
  })
  expect(ofResult!.recordInfo).toEqual(ofForm!.recordInfo)
})

test('nothing is lost when the servers fail around a recording, and a correction stays one', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(`${result('FR-ended')}?type=2`, hana)
  await description(page).fill('先写的描述')
  await world.fail({ path: recordOrder, status: 400, body: ['系统繁忙'], times: 2 })
  await openRecorder(page)
  await startRecording(page)
  await button(page, '表单').click()
  await button(page, '车辆情况').click()
  await choice(page, '是否见车', '是').click()
  await tab(page, '费用信息').click()
  await page.getByLabel('路桥费(元)').fill('15')
  expect(await phone.answer('saveFinanceOrder')).toBe(false)
  await phone.back()
  await expect(phone.toast).toHaveText('工单保存失败,系统繁忙')
  await expect(button(page, '暂停')).toBeVisible()
  await expect.poll(() => world.requests('GetOrderById')).toHaveLength(4)

  await world.fail({ path: 'GetOrderById', status: 400, body: ['系统繁忙'], times: 1 })
  await finishRecording(page)
  await expect(page.getByText('张三户籍地址录音')).toBeInViewport()
  await tab(page, '访问结果').click()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单保存成功')
  expect(asRequest(await world.sent(recordOrder))).toMatchObject({
    ifModify: true,
    recordInfo: { remark: '先写的描述', IsFindCar: 1 },
    feeInfo: { amount: '251.00' },
    resourceList: [{ resourceType: 1, remark: '张三户籍地址录音', duration: expect.any(Number) }],
  })
})

test('a correction stays one when the phone loads the recorder’s page anew', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(`${result('FR-ended')}?type=2`, hana)
  await openRecorder(page)
  await page.reload()
  await startRecording(page)
  await finishRecording(page)
  await tab(page, '访问结果').click()
  await button(page, '保存').click()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(2)
  expect((await world.requests(recordOrder)).map((request) => asRequest(request).ifModify)).toEqual([
    true,
    true,
  ])
})

test('the phone’s copy is taken over, and given up only when all its files have arrived', async ({
  phone,
  world,
  page,
}) => {
  const order = await world.order('FR-sounds')
  const { recordModule } = order.record as FinanceOrder
  const photo = { createTimeStamp: '20240503_090000123456', resourceId: '', filename: 'A.jpg' }
  const copy = keeping(order, {
    recordModule: {
      ...recordModule,
      recordJson: '{"IsFindPerson":1,"FindWho":"见客户","Remark":"离线备注"}',
    },
    resourceModule: [
      { ...photo, url: '/phone/files/a.jpg', resourceType: 0, sourceType: 4, remark: '定位截图' },
    ],
  })
  await world.fail({ path: 'AddResourceItem', status: 400, body: ['存储失败'], times: 2 })
  await phone.open(result('FR-sounds'), copy)
  await expect(phone.toast).toHaveText('附件上传失败,存储失败')
  for (const name of ['附件', '照片', '访问结果']) await tab(page, name).click()
  await button(page, '保存').click()
  await expect.poll(() => world.requests('AddResourceItem')).toHaveLength(2)

  await phone.go('#/financial/returnBack')
  await expect(description(page)).toBeHidden()
  await phone.back()
  await expect(description(page)).toHaveValue('离线备注')
  expect(await world.requests(recordOrder)).toEqual([])
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单保存成功')
  expect((await world.sent('AddResourceItem')).body).toEqual({
    FileName: 'A.jpg',
    FileType: 'jpg',
    Url: '/phone/files/a.jpg',
  })
  const { recordInfo, resourceList } = asRequest(await world.sent(recordOrder))
  expect(recordInfo).toMatchObject({ remark: '离线备注', FindWho: '见客户' })
  expect(resourceList.map(({ resourceId }) => !!resourceId)).toEqual([true, true, true, true])
  expect(await phone.calls('confirmUpdateSucceed')).toHaveLength(1)

  // A phone that missed the confirmation hands the same copy over again: its files must not be added twice.
  await phone.open(result('FR-sounds'), copy)
  await button(page, '保存').click()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(2)
  expect(asRequest(await world.sent(recordOrder)).resourceList).toHaveLength(4)
})

test('who submits during a recording is told so at once, and can get back to it', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/financial/beforeLoadSubmit/FR-application', { ...hana, camera: ['BAFJ_1.mp4'] })
  await tab(page, '附件').click()
  await openRecorder(page)
  await startRecording(page)
  await phone.back()
  await tab(page, '照片').click()
  await world.fail({ path: 'AddResourceItem', held: true, times: 1 })
  await button(page, '添加照片').click()
  await world.sent('AddResourceItem')
  await tab(page, '访问结果').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请先完成录音')
  await button(page, '回到录音').click()
  await expect(page).toHaveURL(/financial\/recording/)
  await world.release()
})

test('a visit before the loan is recorded, filmed and handed in', async ({ phone, world, page }) => {
  await phone.open('#/financial/beforeLoadSubmit/FR-application', { ...hana, camera: ['BAFJ_1.mp4'] })
  await page.getByPlaceholder('请填写贷前外访详细信息').fill('住所属实')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请上传至少一张图片/视频')
  for (const name of ['附件', '照片']) await tab(page, name).click()
  await addPhoto(page.getByRole('tabpanel', { name: '照片' }))
  expect(await phone.called('uploadImg')).toEqual([4, 9, true, 4])
  expect((await world.sent('AddResourceItem')).body).toMatchObject({ FileName: '备案图片_1.mp4' })
  await button(page, '其他照片').click()
  const [url] = await phone.called('playVideo')
  expect(url).toMatch(/BAFJ_1\.mp4$/)

  // The recorder opens the right form even when it can't load the order.
  await world.fail({ path: 'GetOrderById', status: 400, body: ['系统繁忙'], times: 1 })
  await openRecorder(page)
  await startRecording(page)
  await button(page, '表单').click()
  await expect(page).toHaveURL(/templateBeforeLoadOrder/)
  await choice(page, '风险等级', '高').click()
  await phone.back()
  await phone.back()
  await tab(page, '访问结果').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请先完成录音')
  await tab(page, '访问结果').click()
  await phone.back()
  await button(page, '回到录音').click()
  await finishRecording(page)
  await tab(page, '访问结果').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('工单提交成功')
  await phone.called('close')
  expect(await phone.calls('back')).toEqual([])
  const sent = asRequest(await world.sent('BeforeLoan/RecordOrder'))
  expect(sent).not.toHaveProperty('customerId')
  expect(sent).toMatchObject({ ifPass: true, resourceList: [{ resourceType: 1 }, { sourceType: 19, url }] })
  expect(sent.recordInfo).toEqual({
    accessTime: '2026-12-25T09:30:00',
    addressType: 0,
    AccessDetail: '住所属实',
    RiskLevel: 2,
  })
})

test('without its order, the result before the loan is left by the back button alone', async ({
  phone,
  world,
}) => {
  await world.fail({ path: 'GetOrderById', status: 400, body: ['系统繁忙'], times: 1 })
  await phone.open('#/financial/beforeLoadSubmit/FR-application', hana)
  await expect(phone.toast).toHaveText('获取工单信息失败,系统繁忙')
  await phone.answer('saveFinanceOrder')
  await expect(phone.toast).toHaveText('数据尚未完成加载，请稍后')
  expect(await phone.calls('back')).toEqual([])
  await phone.back()
  await phone.called('back')
})

test('one recording plays at a time; others go to the phone, get a remark or are deleted', async ({
  phone,
  world,
  page,
}) => {
  const sound = (name: string) => page.getByRole('group', { name })
  const plays = () =>
    page.evaluate(() => [...document.querySelectorAll('audio')].map(({ paused }) => !paused))
  await phone.open(result('FR-sounds'), hana)
  await tab(page, '附件').click()
  await expect(sound('上门录音')).toContainText('00:00:02')
  await page.evaluate(() => document.querySelectorAll('audio').forEach((audio) => (audio.loop = true)))
  await button(sound('上门录音'), '播放').click()
  await expect.poll(plays).toEqual([true, false])
  await button(sound('电话'), '播放').click()
  await expect.poll(plays).toEqual([false, true])
  await button(sound('旧录音'), '播放').click()
  expect(await phone.called('playRecord')).toEqual(['/phone/files/旧录音.amr', '旧录音.amr'])

  await button(sound('上门录音'), '更多操作').click()
  await phone.back()
  await expect(page.getByRole('menuitem', { name: '删除录音' })).toBeHidden()
  await button(sound('上门录音'), '更多操作').click()
  await page.getByRole('menuitem', { name: '删除录音' }).click()
  await answer(page, '删除')
  await expect.poll(plays).toEqual([true])
  await button(sound('电话'), '更多操作').click()
  await page.getByRole('menuitem', { name: '添加备注' }).click()
  await dialog(page).getByRole('textbox').fill('与配偶通话')
  await answer(page, '确认')
  await phone.back()
  expect(asRequest(await world.sent(recordOrder)).resourceList).toMatchObject([
    { remark: '与配偶通话', playStatus: false },
    { filename: '旧录音.amr' },
  ])
})
