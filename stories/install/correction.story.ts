import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'
import { staleOrder, timeOutOnce } from './gateway'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

test('a refused order is corrected and handed in again', async ({ phone, world, page }) => {
  await phone.open('#/orderDetail/C-0101-8?orderType=0101&type=4')
  await button(page, '录错修改').click()
  await expect(page.getByText('张三(n007)')).toBeVisible()
  await expect(page.getByText(/^修改(施工|附件|检测)/)).toHaveText([
    '修改施工人员',
    '修改施工信息',
    '修改附件',
  ])
  expect(await world.requests('ValidUserRolesByWrong')).toEqual([])

  await page.getByText('修改施工人员').click()
  const account = page.getByPlaceholder('请输入账号')
  await account.fill('qianwei02')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('施工人员姓名不能为空')
  await account.fill('qianwei025')
  await expect(page.getByText('该账号对应的施工人员已离职')).toBeVisible()
  expect(await world.requests('GetUserModelByLoginName')).toHaveLength(1)

  // The late response for this account must not fill in the name for the next one.
  await world.fail({ path: 'GetUserModelByLoginName', delay: 1000, times: 1 })
  await account.fill('ouyangjy22')
  await expect.poll(async () => (await world.requests('GetUserModelByLoginName')).length).toBe(2)
  await world.fail({ path: 'GetUserModelByLoginName', status: 400, body: ['用户中心维护中'], times: 1 })
  await account.fill('ayiguli024')
  await expect(phone.toast).toHaveText('用户中心维护中')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('施工人员姓名不能为空')
  expect(await world.requests('GetUserModelByLoginName')).toHaveLength(3)
  await account.fill('')
  await account.fill('ayiguli024')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('施工人员信息修改成功')
  expect((await world.sent('SaveService')).body).toMatchObject({
    workOrderId: 'C-0101-8',
    privoder: 0,
    serviceType: 4,
    serviceCode: 'ayiguli024',
    serviceName: '阿依古丽·买买提',
  })

  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交成功')
  await phone.called('close')
  expect((await world.sent('WorkflowRuntime/Audit')).body).toMatchObject({
    statusCode: 'RECEIVE',
    auditStatus: 1,
    remark: '通过',
    workStatus: 8,
  })

  // When the phone hasn't closed the page, another submit only asks it again.
  await page.clock.fastForward(4000)
  await button(page, '提交').click()
  await expect.poll(async () => (await phone.calls('close')).length).toBe(2)
  expect(await world.requests('WorkflowRuntime/Audit')).toHaveLength(1)
})

const busy = '正在处理，请稍候'

test('nobody steps back to the hand-in before his correction is saved', async ({ phone, world, page }) => {
  await phone.open('#/orderDetail/C-0101-8?orderType=0101&type=4')
  await button(page, '录错修改').click()
  await page.getByText('修改施工信息').click()
  await page.getByLabel('新施工备注').fill('更正备注')
  await world.fail({ path: 'SaveMateCode', status: 400, body: ['工单已锁定'], held: true, times: 1 })
  await button(page, '保存').click()
  await world.sent('SaveMateCode')
  await phone.back()
  await expect(phone.toast).toHaveText(busy)
  await world.release()
  await expect(phone.toast).toContainText('工单已锁定')

  await page.clock.pauseAt('2026-12-26T09:02:00+08:00')
  await button(page, '保存').click()
  await expect(phone.toast).toContainText('修改成功')
  await phone.back()
  await expect(page.getByText('修改附件')).toBeVisible()
  await expect(phone.toast).toContainText('修改成功')
  // The saved screen would have gone back by itself: after the user's own step back it must not.
  await page.clock.runFor(2000)
  await expect(page).toHaveURL(/orderRevise/)
})

test('a correction that is on its way is not handed in again by whoever comes back to it', async ({
  phone,
  world,
  page,
}) => {
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/WorkflowRuntime/Audit', (route) => held.then(() => route.continue()))
  await phone.open('#/orderDetail/C-0101-8?orderType=0101&type=4')
  await button(page, '录错修改').click()
  const submit = page.getByRole('button', { name: /^提交/ })
  const sent = page.waitForRequest('**/WorkflowRuntime/Audit')
  await submit.click()
  await sent
  await page.getByText('修改附件').click({ force: true })
  await expect(page).toHaveURL(/orderRevise/)

  await phone.back()
  await expect(phone.toast).toHaveText(busy)
  await phone.go('#/tools')
  await expect(page).toHaveURL(/tools/)
  await phone.back()
  await expect(page).toHaveURL(/orderRevise/)
  await submit.click()
  release()
  await expect(phone.toast).toHaveText('提交成功')
  await phone.called('close')
  expect(await world.requests('WorkflowRuntime/Audit')).toHaveLength(1)
})

test('nobody approves his own correction by tapping again after a time-out', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetRuntimeItem', status: 400, body: ['流程繁忙'], times: 1 })
  await timeOutOnce(page, 'WorkflowRuntime/Audit')
  await phone.open('#/orderRevise/C-0101-8?orderType=0101')
  for (const notice of ['流程繁忙', '服务器异常,请稍后再试', staleOrder]) {
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText(notice)
  }
  await phone.called('close')
  expect((await world.order('C-0101-8')).status).toBe(7)
})

test('a finished order needs no decision; a step of somebody else allows none', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/orderRevise/0101-9?orderType=0101')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('修改成功')
  await phone.called('close')

  await phone.open('#/orderRevise/C-0101-8?orderType=0101', { person: 'emil' })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('抱歉，您无权提交')
  expect(await world.requests('Audit')).toEqual([])
})

test('a VIN that was copied with the blanks beside it is that of the car', async ({
  phone,
  world,
  page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await phone.open('#/orderRevise/C-0101-8?orderType=0101')
  await page.getByText('修改附件').click()
  const vin = page.getByPlaceholder('手动填写或上传三合一照片后自动识别')
  await page.evaluate(() => navigator.clipboard.writeText(' lsvab2br6kn123456 \u200b'))
  await vin.press('ControlOrMeta+V')
  await expect(vin).toHaveValue('LSVAB2BR6KN123456')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('附件信息修改成功')
  expect(await world.requests('WechatRoBotMsg')).toEqual([])
})

test('photos and the VIN that they prove are corrected', async ({ phone, world, page }) => {
  await phone.open('#/orderRevise/C-0101-8?orderType=0101', { camera: ['IMG_1.jpg'] })
  await page.getByText('修改附件').click()
  const vin = page.getByPlaceholder('手动填写或上传三合一照片后自动识别')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('请填写实际安装车架号')

  await vin.fill('lsvab2br6kn12345o')
  await vin.blur()
  await expect(phone.toast).toHaveText('车架号不可输入空格/O/Q/I，请修改')
  await vin.fill('lsvab2br6kn999999')
  await expect(vin).toHaveValue('LSVAB2BR6KN999999')
  await button(page, '保存').click()
  await expect(page.getByText('实际安装车架号与工单要求安装车架号不一致')).toBeVisible()
  await world.sent('WechatRoBotMsg')
  await button(page, '确认').click()

  await button(page, '识别').click()
  await expect(vin).toHaveValue('LSVAB2BR6KN123456')
  const device = page
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: 'W200' }) })
    .first()
  await device.getByRole('button', { name: /^删除/ }).click()
  await button(page, '确认').click()
  await expect(device.getByRole('button', { name: /^删除/ })).toHaveCount(0)
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('有要求图片未上传(参考示例图)')
  await device.getByRole('button', { name: '添加照片' }).click()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('附件信息修改成功')
  expect((await world.sent('SaveResourceByCorrect')).body).toMatchObject({
    workOrderId: 'C-0101-8',
    workOrderType: '0101',
    appCode: 'C-0101-8',
    actualVinNumber: 'LSVAB2BR6KN123456',
    verifyVinNumber: '',
    detailList: [{ resourceList: [{ resourceName: '设备安装位置照片', workOrderId: 'C-0101-8' }] }],
  })

  // After a save, the screen loads the files again.
  await page.getByText('修改附件').click()
  await expect.poll(async () => (await world.requests('GetResouceInfoByCorrect')).length).toBe(2)
})

test('a photo that is still on its way does not cover the screen to which the user goes back', async ({
  phone,
  page,
}) => {
  await page.route('**/AddResourceItem', () => undefined)
  await phone.open('#/orderRevise/C-0101-8?orderType=0101', { camera: 1 })
  await page.getByText('修改附件').click()
  await page.getByRole('button', { name: /^添加/ }).first().click()
  await expect(phone.toast).toHaveText('上传中…')
  // With this role, screen readers read the toast out.
  await expect(phone.toast).toHaveRole('alert')
  await phone.back()
  await expect(page.getByText('修改附件')).toBeVisible()
  await expect(phone.toast).toBeHidden()
})

test('a photo tells the VIN unless it is typed', async ({ phone, world, page }) => {
  const rule = { accessoryName: '人车三合一照片', isMultiImg: 1 }
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [rule] })
  await world.fail({ path: 'GetImgVinByUrl', delay: 1500, times: 1 })
  await phone.open('#/resourceRevise/C-0101-8', { camera: ['IMG_1.jpg'] })
  const vin = page.getByPlaceholder('手动填写或上传三合一照片后自动识别')
  const [asked, answered] = [page.waitForRequest(/GetImgVinByUrl/), page.waitForResponse(/GetImgVinByUrl/)]
  const addPhoto = () => button(page, '添加照片').first().click()

  await addPhoto()
  await asked
  await vin.fill('LSVAB2BR6KN999999')
  await answered
  await button(page, '保存').click()
  await expect(page.getByText('实际安装车架号与工单要求安装车架号不一致')).toBeVisible()
  await button(page, '确认').click()

  await vin.fill('')
  await addPhoto()
  await expect(vin).toHaveValue('LSVAB2BR6KN123456')
})

test('the results of an inspection are corrected', async ({ phone, world, page }) => {
  await phone.open('#/orderRevise/K-1404-8?orderType=1404', { camera: ['IMG_1.jpg'] })
  await expect(page.getByText('修改施工信息')).toHaveCount(0)
  await page.getByText('修改检测结果').click()
  const body = page.locator('section').filter({ has: page.getByRole('heading', { name: '1、车身检测' }) })
  await body.getByText('存在异常').click()
  await body.getByText('左后视镜').click()
  await body.getByText('中网').click()
  await body.getByPlaceholder('请说明各部件异常情况').fill('镜壳开裂')
  await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('请上传[车身检测]异常照片')
  await expect(body.getByRole('button', { name: '添加照片' })).toBeInViewport({ ratio: 1 })
  await body.getByRole('button', { name: '添加照片' }).click()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('检测结果信息修改成功')
  const { checkOrderResultList: results } = (await world.sent('SaveCheckOrderByCorrect')).body as {
    checkOrderResultList: { checkDetailJson: string; resultResouceInfo: object[] }[]
  }
  expect(results.map(({ resultResouceInfo }) => resultResouceInfo.length).join('')).toBe('100000000')
  expect(JSON.parse(results[0]!.checkDetailJson)).toMatchObject({
    parts: [3, 1],
    partsString: '左后视镜,中网',
  })
  await expect(page.getByText('修改检测结果')).toBeVisible()
})
