import { expect, test } from '../fixture'
import { button, field, pick, turn } from './steps'

const firstContact = '#/chargingPile/firstContact'
const on = (id: string) => ({ person: 'dora', row: { id, currentnodecode: 'N21', appCode: 'CD-1' } })

test('the first contact waits for its status, and only then looks at the entries', async ({
  page,
  phone,
  world,
}) => {
  await world.patchOrder('CP-21', { status: 20 })
  await phone.open(firstContact, on('CP-21'))
  await pick(page, '跟进记录', '已预约')
  await expect(field(page, '上门时间')).toContainText('2026-12-27 14:30')
  await page.getByPlaceholder('请输入姓名').clear()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('工作流状态正在更新中，请稍后重试')
  expect(await world.requests('CheckCanAccept')).toEqual([])

  await world.patchOrder('CP-21', { status: 21 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请输入联系人姓名')
  await page.getByPlaceholder('请输入姓名').fill('高女士')
  await button(page, '提交').dblclick()
  expect(await phone.called('closePop')).toEqual([true])
  expect(await world.requests('GetOrderInfoById')).toHaveLength(3)
  expect(await world.requests('CheckCanAccept')).toHaveLength(2)
  expect((await world.requests('AddFirstContact')).map(({ body }) => body)).toMatchObject([
    {
      workOrderId: 'CP-21',
      workStatus: 21,
      currentNodeCode: 'N21',
      linkMan: '高女士',
      appointInfo: {
        AppointStatus: 11,
        appointSource: 1,
        failCode: 'Reserved',
        applyCode: 'Reserved',
        failText: '已预约',
        appointTime: '2026-12-27T14:30:00',
        nextContactTime: null,
        installConditionDate: null,
      },
    },
  ])
  expect((await world.order('CP-21')).status).toBe(24)
})

test('a visit that moves into the next year keeps its time of day', async ({ phone, page }) => {
  await phone.open(firstContact, on('CP-21'))
  await pick(page, '跟进记录', '已预约')
  await turn(page, '上门时间', '2027年', '01日')
  await expect(field(page, '上门时间')).toContainText('2027-01-01 14:30')
})

test('a first contact without a date for the visit names the days to come', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(firstContact, on('CP-21'))
  await pick(page, '跟进记录', '待预约')
  await turn(page, '下次跟进时间', '27日')
  await pick(page, '跟进记录', '待预约')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择具备安装条件日期')
  await turn(page, '具备安装条件日期', '30日')

  await world.patchOrder('CP-21', { status: 24 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('工作流状态变更，请返回列表页刷新')
  await world.patchOrder('CP-21', { status: 21 })
  await button(page, '提交').click()
  expect((await world.sent('AddFirstContact')).body).toMatchObject({
    appointInfo: {
      appointTime: null,
      nextContactTime: '2026-12-27T00:00:00.000Z',
      installConditionDate: '2026-12-30T00:00:00.000Z',
    },
  })
})

test('a first contact whose form could not be found, also at a second try, goes out without it', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetFormCode', status: 400, body: ['表单未发布'] })
  await phone.open(firstContact, on('CP-21'))
  await expect(phone.toast).toHaveText('表单未发布')
  await pick(page, '跟进记录', '已预约')
  await button(page, '提交').click()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.sent('AddFirstContact')).body).not.toHaveProperty('dynamicFormData')
  expect(await world.requests('GetFormCode')).toHaveLength(2)
})

test('the site is read, copied and closed; another row replaces it', async ({ page, phone, world }) => {
  await world.patchOrder('CP-24', {
    answers: { 'ChargerOrder/OnSiteSituation': { brandName: '甲牌', packageLength: 0 } },
  })
  await phone.open('#/chargingPile/siteSituation', { person: 'dora' })
  await phone.called('pageLoaded')
  await phone.answer('getNativeDeliveryData', '')
  await expect(page.locator('.row', { hasText: '品牌标准' })).toBeVisible()
  expect(await world.requests('OnSiteSituation')).toEqual([])
  await phone.answer('getNativeDeliveryData', JSON.stringify({ id: 'CP-32' }))
  await page.getByRole('link').click()
  await button(page, '复制').click()
  expect(await phone.called('copyText')).toEqual(await phone.called('toBrowser'))

  await phone.answer('getNativeDeliveryData', JSON.stringify({ id: 'CP-24' }))
  await expect(page.locator('.row', { hasText: '套包长度' })).toContainText('0')
  await expect(button(page, '复制')).toBeHidden()
  await button(page, '复制全部').click()
  const lines = String((await phone.called('copyText'))[0]).split('\n')
  expect(lines).toHaveLength(21)
  expect(lines.slice(0, 4)).toEqual(['品牌标准：甲牌', '品牌资料：', '充电桩类型：', '套包长度（m）：'])
  await button(page, '关闭').click()
  expect(await phone.called('closePop')).toEqual([true])
})

test('an invoice is applied for once, and its success locks the page', async ({ page, phone, world }) => {
  await world.setClock('2026-12-26T09:00:00')
  await phone.open('#/generalBusiness/invoiceApply', on('CP-9'))
  const number = page.getByRole('textbox')
  await number.fill('15400000000')
  await button(page, '申请开票').click()
  await expect(phone.toast).toHaveText('请输入含11位数手机号')
  await button(page, '获取工单中车主电话').click()
  await expect(number).toHaveValue('13777391233')
  const { x, y } = (await button(page, '申请开票').boundingBox())!
  const tap = () => page.mouse.click(x + 5, y + 5)
  await world.fail({ path: 'ApplyInvoicing', delay: 300 })
  await page.clock.pauseAt('2026-12-26T09:01:00+08:00')
  await tap()
  await tap()
  await expect(page.getByRole('listitem')).toHaveText('申请时间: 2026-12-26 09:00; 申请结果: 申请中')
  // Another quick tap, just after the response, must not apply again.
  await tap()
  await page.clock.resume()

  await number.fill('139')
  await world.setClock('2026-12-26T09:01:00')
  await button(page, '刷新申请结果').click()
  await expect(phone.toast).toHaveText('刷新成功')
  await expect(number).toHaveValue('13777391233')
  await expect(number).toBeDisabled()
  await expect(button(page, '申请开票')).toBeDisabled()
  expect((await world.requests('ApplyInvoicing')).map(({ body }) => body)).toEqual([
    { carUserTel: '13777391233', workOrderId: 'CP-9', appCode: 'CD-1' },
  ])
})

test('an order that has its invoice gets no second one while its log is slow', async ({
  page,
  phone,
  world,
}) => {
  const number = page.getByRole('textbox')
  for (const applied of ['13800138000', '13900000000']) {
    await phone.open('#/generalBusiness/invoiceApply', on('CP-9'))
    await number.fill(applied)
    await button(page, '申请开票').click()
    await world.sent('ApplyInvoicing')
    await world.setClock('2026-12-26T09:01:00')
    await world.fail({ path: 'GetOrderInvoiceLog', held: true })
  }
  await world.release()
  await expect(phone.toast).toHaveText('申请成功后无法再次申请')
  await expect(number).toHaveValue('13800138000')
  expect(await world.requests('ApplyInvoicing')).toHaveLength(1)
})

test('the order’s number does not replace the one that is being sent while the log is slow', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetOrderInvoiceLog', held: true, times: 1 })
  await phone.open('#/generalBusiness/invoiceApply', on('CP-9'))
  await page.getByRole('textbox').fill('13900000000')
  await world.fail({ path: 'GetCarUserTel', delay: 500, times: 1 })
  const answered = page.waitForResponse(/GetCarUserTel/)
  await button(page, '获取工单中车主电话').click()
  await button(page, '申请开票').click()
  await (await answered).finished()
  await world.release()
  expect((await world.sent('ApplyInvoicing')).body).toMatchObject({ carUserTel: '13900000000' })
})

test('the order’s number comes into an empty field, and not over the one that was sent', async ({
  page,
  phone,
  world,
}) => {
  await phone.open('#/generalBusiness/invoiceApply', on('CP-9'))
  const number = page.getByRole('textbox')
  await world.fail({ path: 'GetCarUserTel', held: true, times: 1 })
  await button(page, '获取工单中车主电话').click()
  await number.fill('139')
  await number.clear()
  await world.release()
  await expect(number).toHaveValue('13777391233')

  await number.fill('13900000000')
  await world.fail({ path: 'GetCarUserTel', held: true, times: 1 })
  const answered = page.waitForResponse(/GetCarUserTel/)
  await button(page, '获取工单中车主电话').click()
  await button(page, '申请开票').click()
  expect((await world.sent('ApplyInvoicing')).body).toMatchObject({ carUserTel: '13900000000' })
  await world.release()
  await (await answered).finished()
  await expect(page.getByRole('listitem')).toContainText('申请中')
  await expect(number).toHaveValue('13900000000')
})
