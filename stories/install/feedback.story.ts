import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const result = (page: Page, name: string) => page.getByRole('radio', { name })
const field = (page: Page, label: string) => page.locator('.van-field').filter({ hasText: label })
const sheet = (page: Page) => page.locator('.van-popup:visible')
const remark = (page: Page) => page.getByPlaceholder('请填写具体原因')

async function pick(page: Page, label: string, ...choices: string[]) {
  await field(page, label).click()
  for (const choice of choices) await sheet(page).getByText(choice, { exact: true }).click()
}

const post = 'Appointment/AddAppointment'
const chain = [
  'SchedpolicyWorking/GetUsersBySchedpolicyh',
  'WorkflowRuntime/LocalDeleteAllActors',
  'WorkflowRuntime/LocalAddActors',
  'Operator/AddOperator',
  'Message/PushWXMsgByOrderId',
  post,
]

test('an order waits for its customer', async ({ phone, world, page }) => {
  await phone.open('#/orderDetail/F-0101-6?orderType=0101')
  await page.getByText('异常反馈').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择反馈类型')

  await result(page, '等通知').click()
  await pick(page, '下次联系时间', '确认')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('下次联系时间不可早于当前时间')
  await pick(page, '下次联系时间', '27日', '确认')
  await expect(field(page, '下次联系时间')).toContainText('2026-12-27 09:00')
  await pick(page, '申请原因', '客户出差')
  await remark(page).pressSequentially('客户出差😀①')
  await expect(remark(page)).toHaveValue('客户出差')

  await button(page, '提交').dblclick()
  await expect(phone.toast).toHaveText('异常反馈提交成功')
  await expect(page).toHaveURL(/orderDetail/)
  await expect(page.getByText('下次联系时间: 2026-12-27 09:00')).toBeVisible()
  expect((await world.requests(post)).map(({ body }) => body)).toEqual([
    {
      appCode: 'F-0101-6',
      workOrderId: 'F-0101-6',
      appointStatus: 2,
      appointSource: 3,
      appointTime: '2026-12-28T10:30:00',
      orderTime: '2026-12-28T10:30:00',
      nextContactTime: '2026-12-27T09:00:00.000Z',
      failCode: 'InstallWaitNotice000',
      failText: '客户出差',
      remark: '客户出差',
      proCode: '320000',
      proName: '江苏省',
      cityCode: '320500',
      cityName: '苏州市',
      areaCode: '320506',
      areaName: '吴中区',
      installAddress: '东吴北路299号吴中大厦地下停车场B2层',
      resourcesList: [],
    },
  ])
})

test('an overdue visit that moves to another day keeps its time of day', async ({ phone, world, page }) => {
  await world.patchOrder('F-0101-6', { record: { workOrderInfo: { installTime: '2026-12-25T08:30:00' } } })
  await phone.open('#/addFeedback?id=F-0101-6')
  await result(page, '改约').click()
  await pick(page, '改约时间', '27日', '确认')
  await expect(field(page, '改约时间')).toContainText('2026-12-27 08:30')
})

test('a new date is proven, and stays in the city of an accepted order', async ({ phone, world, page }) => {
  await world.patchOrder('F-0101-6', { answers: { 'Configuration/GetAppointTimeRule': 48 } })
  await phone.open('#/addFeedback?id=F-0101-6')
  await result(page, '改约').click()
  await expect(page.getByText('“取消接单”后可更改省/市。')).toBeVisible()
  await pick(page, '改约时间', '确认')
  await expect(field(page, '改约时间')).toContainText('2026-12-28 09:00')
  await pick(page, '改约地点', '暂不选择', '确认')
  await button(page, '提交').click()
  await expect(phone.toast).toContainText('改约地点省市区必填')
  await field(page, '改约地点').click()
  await expect(sheet(page).locator('.van-picker-column')).toHaveCount(1)
  await sheet(page).getByText('虎丘区').click()
  await sheet(page).getByText('确认').click()

  await pick(page, '申请原因', '客户临时有事，要求改约')
  await remark(page).fill('客户周一上午在公司')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请上传改约附件')
  await page.getByRole('button', { name: '添加照片' }).click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('异常反馈提交成功')
  await phone.called('close')

  const { body } = await world.sent(post)
  expect(body).toMatchObject({
    appointStatus: 1,
    areaName: '虎丘区',
    appointTime: '2026-12-28T09:00:00.000Z',
    resourcesList: [{ workOrderId: 'F-0101-6', resourceName: '改约截图', sourceType: 31 }],
  })
  expect(await world.requests(chain[1])).toEqual([])
})

test('a visit that was moved stays where it is, whatever was opened before', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/orderDetail/0301-6?orderType=0301', {
    camera: ['IMG_1.jpg'],
    place: { lng: 120.2103, lat: 30.1875, address: '市心北路' },
  })
  await button(page, '到达').click()
  await expect(page.getByPlaceholder('详细地址')).not.toHaveValue('')
  await phone.back()
  await button(page, '提交结果').click()
  await button(page, '确认').click()
  await phone.back()

  await page.getByRole('link', { name: '异常反馈' }).click()
  await result(page, '改约').click()
  await page.getByPlaceholder(/详细地址/).fill('狮山路28号')
  await pick(page, '申请原因', '客户临时有事，要求改约')
  await remark(page).fill('车在公司')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('异常反馈提交成功')

  const saves = (await world.requests('order/RecordOrder')).length
  await expect(button(page, '提交结果')).toBeVisible()
  await world.fail({ path: 'Order/GetOrderById', status: 500, times: 1 })
  await button(page, '提交结果').click()
  await expect(page).toHaveURL(/orderAutoFilm/)
  await phone.back()
  await expect.poll(async () => (await world.requests('order/RecordOrder')).length).toBe(saves + 1)
  const moved = { installAddress: '狮山路28号' }
  expect((await world.sent('order/RecordOrder')).body).toMatchObject({ workOrderInfo: moved })
  await button(page, '到达').click()
  await button(page, '确定').click()
  expect((await world.sent('Order/VeSignIn')).body).toMatchObject({ appointment: moved })
})

/** Reports that the customer of WO-2, which nobody has accepted yet, wants the visit in Wuxi. */
async function moveToWuxi(phone: { open(hash: string): Promise<void> }, page: Page) {
  await phone.open('#/addFeedback?id=WO-2')
  await result(page, '改约').click()
  await pick(page, '改约时间', '确认')
  await remark(page).fill('车辆已开到无锡')
  await pick(page, '申请原因', '客户临时有事，要求改约')
  await pick(page, '改约地点', '无锡市')
  await sheet(page).getByText('锡山区').click()
  await sheet(page).getByText('确认').click()
  await button(page, '提交').click()
}

test('an order that nobody has taken goes to the people of its new place', async ({ phone, world, page }) => {
  const sent = async () =>
    (await world.requests()).map(({ path }) => path).filter((path) => chain.includes(path))

  await world.patchOrder('WO-2', { record: { workServiceInfo: { privoder: 1 } } })
  await moveToWuxi(phone, page)
  await expect(phone.toast).toHaveText('重新获取到0个待办人')
  expect(await sent()).toEqual([chain[0]])
  await world.patchOrder('WO-2', { record: { workServiceInfo: { privoder: 0 } } })
  await world.fail({ path: post, status: 400, body: ['系统繁忙'], times: 1 })
  await moveToWuxi(phone, page)
  await expect(phone.toast).toHaveText('提交失败，系统繁忙')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('异常反馈提交成功')
  expect(await sent()).toEqual([chain[0], ...chain, ...chain])
  expect((await world.sent(chain[0]!)).body).toMatchObject({ cityCode: '320200', providerType: 0 })
})

test('a screenshot that the phone hands over late goes with the report', async ({ phone, world, page }) => {
  await world.fail({
    path: 'GetChildDictionaryByCode',
    status: 200,
    body: [{ code: 'InstallAppointFail000', name: '客户临时有事，要求改约' }],
  })
  await moveToWuxi(phone, page)
  await expect(phone.toast).toHaveText('请上传改约附件')
  await button(page, '添加照片').click()
  await expect(page.getByRole('button', { name: /^删除/ })).toHaveCount(1)
  await phone.set({ camera: null })
  await button(page, '添加照片').click()

  await world.fail({ path: 'LocalAddActors', held: true, times: 1 })
  await button(page, '提交').click()
  await world.sent('LocalAddActors')
  await world.fail({ path: 'AddResourceItem', delay: 1000, times: 1 })
  await phone.answer('getUploadImgUrl', ['/phone/files/late.jpg'])
  await expect.poll(() => world.requests('AddResourceItem')).toHaveLength(2)
  await world.release()
  expect((await world.sent(post)).body).toMatchObject({ resourcesList: [{}, { filename: 'late.jpg' }] })
})

test('an order that has lost its people gets them back with its former place', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'LocalAddActors', status: 400, body: ['系统繁忙'], times: 1 })
  await moveToWuxi(phone, page)
  await expect(phone.toast).toHaveText('添加工作流待办人失败,系统繁忙')
  expect((await world.order('WO-2')).actors).toEqual([])
  await pick(page, '改约时间', '29日', '确认')
  await pick(page, '改约地点', '苏州市')
  await sheet(page).getByText('吴中区').click()
  await sheet(page).getByText('确认').click()
  await world.fail({ path: post, status: 400, body: ['系统繁忙'], times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交失败，系统繁忙')
  expect((await world.sent(chain[0]!)).body).toMatchObject({ cityCode: '320500' })
  expect((await world.order('WO-2')).actors).not.toEqual([])
  // From then on they keep the order.
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('异常反馈提交成功')
  expect(await world.requests(chain[0]!)).toHaveLength(2)
})

test('closing is asked for on purpose, and nothing is lost when it fails', async ({ phone, world, page }) => {
  await world.fail({ path: 'GetChildDictionaryByCode', status: 400, body: ['系统繁忙'], times: 2 })
  await phone.open('#/addFeedback?id=F-0101-6')
  await result(page, '请求关闭').click()
  await expect(phone.toast).toHaveText('接口异常,请稍后再试,系统繁忙')
  await remark(page).fill('客户已提前还款')
  // The sheet loads the failed list again when it opens, and after that whenever the user taps for it.
  await page.getByText('请选择申请原因').click()
  await sheet(page).getByText('加载失败，点击重试').click()
  await sheet(page).getByText('客户取消贷款').click()

  const question = page.locator('.van-dialog')
  await button(page, '提交').click()
  await expect(question).toContainText('您请求了关闭工单，该工单将移交后台处理')
  await question.getByText('取消').click()
  await expect(question).toBeHidden()
  expect(await world.requests(post)).toEqual([])

  await world.fail({ path: post, status: 400, body: ['已有未处理的申请'], times: 1 })
  await button(page, '提交').click()
  await question.getByText('确认').click()
  await expect(phone.toast).toHaveText('提交失败，已有未处理的申请')
  await expect(remark(page)).toHaveValue('客户已提前还款')
  await expect(button(page, '提交')).toBeEnabled()
})

test('whoever asked for a closing takes it back', async ({ phone, world, page }) => {
  await phone.open('#/orderDetail/F-0102-6?orderType=0102')
  await page.getByText('更多反馈记录').click()
  await expect(page.getByText('申请原因')).toHaveCount(2)
  await expect(page.getByText(/^时间从/)).toHaveText(
    /^时间从\s2026-12-26 10:00\n改为\s2026-12-28 10:30\n地点从\s苏州市姑苏区\n改为\s苏州市吴中区$/,
    { useInnerText: true },
  )
  await expect(page.getByText('客服预约记录')).toBeVisible()

  const withdraw = page.getByRole('button', { name: '撤回申请' })
  const path = 'Appointment/TimeUpLogCancel'
  await withdraw.click()
  await page.locator('.van-overlay').click({ position: { x: 20, y: 20 } })
  await expect(page.locator('.van-dialog')).toBeHidden()
  expect(await world.requests(path)).toEqual([])

  await world.fail({ path, status: 400, body: ['系统繁忙'], times: 1 })
  await withdraw.click()
  await page.getByText('确认', { exact: true }).click()
  await expect(phone.toast).toHaveText('撤回申请失败，系统繁忙')
  await page.getByText('确认', { exact: true }).click()
  await expect(phone.toast).toHaveText('撤回申请成功')
  await expect(page.getByText(/张三 撤回申请$/)).toBeVisible()
  await expect(withdraw).toBeHidden()
  expect((await world.sent(path)).body).toEqual({ appointmentId: 'F3', auditStatus: 2, remark: '' })

  await page.goBack()
  await expect(page.getByText('异常反馈')).toBeVisible()
})

test('a closed order has nothing to take back', async ({ phone, page }) => {
  await phone.open('#/feedbackRecord?id=F-0102-6&workStatus=10')
  await expect(page.getByText('客户取消贷款')).toBeVisible()
  await expect(page.getByText('撤回申请')).toBeHidden()
})

test('the files that explain a device are looked at or played', async ({ phone, page }) => {
  await phone.open('#/orderDetail/F-0102-6?orderType=0102')
  await page.getByText('参考附件').click()
  await expect(button(page, '安装示意图')).toBeVisible()
  await button(page, '安装教学视频').click()
  expect(await phone.called('playMedia')).toEqual(['/phone/files/安装教学视频.MP4'])
  await button(page, '现场录音').click()
  await expect(phone.toast).toHaveText('该文件格式不支持播放')
  // A video whose address has a query stands among the pictures.
  await button(page, '接线演示').click()
  expect(await phone.called('showFile')).toEqual(['/phone/files/接线演示.mp4'])

  // A panel that the user has closed is still closed when he comes back.
  await page.getByText('照片', { exact: true }).click()
  await expect(button(page, '安装示意图')).toBeHidden()
  await page.goBack()
  await page.getByText('参考附件').click()
  await expect(button(page, '现场录音')).toBeVisible()
  await expect(button(page, '安装示意图')).toBeHidden()
})
