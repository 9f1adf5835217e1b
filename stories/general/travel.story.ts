import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const popup = (page: string) => `#/generalBusiness/${page}`
const row = (id: string, workstatus = 6, ordertype = '9302') => ({
  id,
  ordertype,
  workstatus,
  appcode: `TY-${id}`,
})
const at = (lng: number, lat: number) => ({
  lng,
  lat,
  address: '市心北路',
  cityName: '杭州市',
  permisson: true,
})
/** 0.3 km and 1.1 km from the address of order G-3: inside and outside the 500 m for an arrival. */
const near = at(120.2645, 30.1865)
const far = at(120.2645, 30.1938)
const refused = { lng: 0, lat: 0, permisson: false }

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const field = (page: Page, label: string) => page.locator('.van-field', { hasText: label })

async function addPhoto(page: Page) {
  await button(page, '添加照片').click()
  await page.getByText('拍照', { exact: true }).click()
  await expect(button(page, '车辆照片')).toBeVisible()
}

test('setting off needs a place and a way to travel; the trip can be taken back', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(popup('setOff'), { row: row('G-3'), place: refused })
  await expect(phone.toast).toHaveText('未获取定位授权')
  await expect(field(page, '服务地址')).toContainText('市心北路857号')
  await button(page, '确定').click()
  await expect(phone.toast).toHaveText('未获取到当前位置信息')

  await phone.set({ place: far })
  await button(page, '重新定位').click()
  await button(page, '确定').click()
  await expect(phone.toast).toHaveText('请选择出行方式')
  await expect(field(page, '导航距离')).toContainText('-km，预计-分钟')
  await page.getByRole('radio', { name: '非自驾' }).click()
  await expect(field(page, '导航距离')).toContainText('1.4km，预计6分钟')
  await button(page, '确定').dblclick()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.requests('GeneralOrderForm/SignIn')).map(({ body }) => body)).toEqual([
    {
      workOrderId: 'G-3',
      orderType: '9302',
      IMEI: 'P-1',
      signType: 0,
      tripMode: 2,
      signLng: far.lng,
      signLat: far.lat,
      signAddr: '市心北路',
      cityName: '杭州市',
    },
  ])

  await phone.open(popup('travelCancel'), { row: row('G-3') })
  await expect(button(page, '确认')).toBeDisabled()
  await page.getByPlaceholder('请输入备注').fill('车坏了')
  await button(page, '确认').dblclick()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.requests('CancelOrder')).map(({ body }) => body)).toEqual([
    { remark: '车坏了', workOrderId: 'G-3', orderType: '9302' },
  ])
})

test.describe('arriving', () => {
  test('beyond the radius takes a cause and a photo', async ({ page, phone, world }) => {
    // The address that failed to load is requested again: the distance can't be measured without it.
    await world.fail({ path: 'GetAddressNavigatInfo', status: 500, times: 1 })
    await phone.open(popup('arrive'), { row: row('G-3'), place: far, platform: 'ios' })
    await expect(phone.toast).toContainText('获取服务地址信息失败')
    await button(page, '确定').click()
    await expect(phone.toast).toHaveText('请输入异常签到原因')
    await expect(field(page, '距离服务地址')).toContainText('1.11km')
    await expect(page.getByText('请在目的地500米内')).toBeVisible()
    await page.getByPlaceholder('若在范围外签到').fill('园区封闭')
    await button(page, '确定').click()
    await expect(phone.toast).toHaveText('车辆照片数量要求为1-3张，请上传')
    await addPhoto(page)
    await button(page, '确定').click()
    expect(await phone.called('closePop')).toEqual([true])
    expect((await world.sent('GeneralOrderForm/SignIn')).body).toMatchObject({
      signType: 2,
      distance: 1.11,
      exSignCause: '园区封闭',
      ruleTypeCode: 'RTC202210118979',
      resourcesList: [{ workOrderId: 'G-3', sourceType: 27, resourceName: '车辆照片' }],
    })
  })

  test('beyond it, rules that failed are asked for once more; without them the cause is enough', async ({
    page,
    phone,
    world,
  }) => {
    const signIn = async (failures: number) => {
      await world.fail({ path: 'GetExecuteResultByRules', status: 500, times: failures })
      await phone.open(popup('arrive'), { row: row('G-3'), place: far })
      await expect(page.getByText('附件要求加载失败，点击重试')).toBeVisible()
      await page.getByPlaceholder('若在范围外签到').fill('园区封闭')
      await button(page, '确定').click()
    }
    await signIn(1)
    await expect(phone.toast).toHaveText('车辆照片数量要求为1-3张，请上传')
    expect(await world.requests('GeneralOrderForm/SignIn')).toEqual([])
    await signIn(2)
    expect((await world.sent('GeneralOrderForm/SignIn')).body).toMatchObject({
      exSignCause: '园区封闭',
      resourcesList: [],
    })
  })

  test('takes a cause, too, when the user has moved on while it was checked', async ({
    page,
    phone,
    world,
  }) => {
    await world.fail({ path: 'GetFormCode', held: true })
    const operationInfo = { operationCode: '1000_0009' }
    await phone.open(popup('arrive'), { row: { ...row('G-3'), operationInfo }, place: near, platform: 'ios' })
    await expect(field(page, '距离服务地址')).toContainText('0.3km')
    await button(page, '确定').click()
    await phone.answer('getLocation', JSON.stringify(far))
    await world.release()
    await expect(phone.toast).toHaveText('请输入异常签到原因')
    expect(await world.requests('GeneralOrderForm/SignIn')).toEqual([])
  })

  test('within it sends neither, whatever was entered before', async ({ page, phone, world }) => {
    await phone.open(popup('arrive'), { row: row('G-3'), place: far })
    await page.getByPlaceholder('若在范围外签到').fill('园区封闭')
    await addPhoto(page)
    await phone.set({ place: near })
    await button(page, '重新定位').click()
    await expect(page.getByText('已超出签到范围')).toHaveCount(0)
    await button(page, '确定').click()
    const { body } = await world.sent('GeneralOrderForm/SignIn')
    expect(body).toMatchObject({ signType: 1, distance: 0.3 })
    for (const name of ['exSignCause', 'resourcesList', 'appointment']) expect(body).not.toHaveProperty(name)
  })

  test('from an install order measures to a changed address, and opens the way to the result', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open('#/orderDetail/WO-1?orderType=0102', { place: at(120.5853, 31.3089) })
    await button(page, '到达').click()
    await expect(field(page, '距离服务地址')).toContainText('1.11km')
    await expect(page.getByText('已超出签到范围')).toHaveCount(0)

    await field(page, '改约地址').click()
    await page.getByText('暂不选择').click()
    await button(page, '确认').click()
    await expect(field(page, '改约地址')).toHaveText('改约地址江苏省苏州市')

    // The new address can't be located: the distance to the former one must not be sent in its place.
    await world.fail({ path: 'GetAddressNavigatInfo', status: 500, delay: 300 })
    await page.getByPlaceholder('详细地址').fill('人民路1号')
    await button(page, '确定').click()
    const { body } = await world.sent('Order/VeSignIn')
    expect(body).toMatchObject({
      workOrderId: 'WO-1',
      orderType: '0102',
      areaName: '暂不选择',
      address: '人民路1号',
      appointment: { cityName: '苏州市', areaCode: '', areaName: '暂不选择', installAddress: '人民路1号' },
    })
    for (const name of ['distance', 'signType']) expect(body).not.toHaveProperty(name)
    expect((await world.sent('GetExecuteResultByRules')).body).toMatchObject({ orgCode: '1001' })
    await expect(button(page, '提交结果')).toBeVisible()
    await expect(button(page, '到达')).toBeHidden()
  })

  test('in a city without districts offers its towns, though the order has them under other codes', async ({
    page,
    phone,
    world,
  }) => {
    const city = { proCode: '440000', proName: '广东省', cityCode: '441900', cityName: '东莞市' }
    const town = { areaCode: '441900003', areaName: '东城街道' }
    await world.patchOrder('WO-1', { record: { workOrderInfo: { ...city, ...town } } })
    await phone.open('#/orderDetail/WO-1?orderType=0102', { place: at(113.78, 23.03) })
    await button(page, '到达').click()
    await field(page, '改约地址').click()
    await button(page, '确认').click()
    await expect(field(page, '改约地址')).toHaveText('改约地址广东省东莞市东城街道')
    expect(await world.requests('GetAddressNavigatInfo')).toHaveLength(1)

    await field(page, '改约地址').click()
    await page.getByText('中堂镇').click()
    await button(page, '确认').click()
    await expect(field(page, '改约地址')).toHaveText('改约地址广东省东莞市中堂镇')
    await button(page, '确定').click()
    expect((await world.sent('Order/VeSignIn')).body).toMatchObject({ appointment: { areaName: '中堂镇' } })
  })

  test('that was opened on the way is measured anew when it is opened at the car', async ({
    page,
    phone,
  }) => {
    await phone.open('#/orderDetail/WO-1?orderType=0102', { place: at(120.5853, 31.3989) })
    await button(page, '到达').click()
    await expect(field(page, '距离服务地址')).toContainText('11.12km')
    await phone.back()
    await phone.set({ place: at(120.5853, 31.3089) })
    await page.clock.runFor(500)
    await button(page, '到达').click()
    await expect(field(page, '距离服务地址')).toContainText('1.11km')
    await expect(page.getByText('已超出签到范围')).toHaveCount(0)
  })

  test('goes out though the address is changed while it is asked for again', async ({
    page,
    phone,
    world,
  }) => {
    const asked = async () => (await world.requests('GetAddressNavigatInfo')).length
    await world.fail({ path: 'GetAddressNavigatInfo', status: 500, times: 1 })
    await phone.open('#/orderDetail/WO-1?orderType=0102', { place: at(120.5853, 31.3089) })
    await button(page, '到达').click()
    await expect(phone.toast).toContainText('获取服务地址信息失败')
    await world.fail({ path: 'GetAddressNavigatInfo', silent: true, times: 1 })
    await button(page, '确定').click()
    await expect.poll(asked).toBe(2)
    await page.getByPlaceholder('详细地址').fill('人民路1号')
    await page.getByPlaceholder('详细地址').blur()
    expect((await world.sent('Order/VeSignIn')).body).toMatchObject({ address: '人民路1号', signType: 1 })
  })

  test('lets a result be handed in whose form was opened before', async ({ page, phone, world }) => {
    await phone.open('#/orderDetail/0101-6?orderType=0101', { place: at(120.2103, 30.1875) })
    await button(page, '提交结果').click()
    await expect(button(page, '确认')).toBeVisible()
    await phone.back()

    await button(page, '到达').click()
    await button(page, '确定').click()
    await world.sent('Order/VeSignIn')
    await button(page, '提交结果').click()
    await button(page, '确认').click()
    await expect(button(page, '提交')).toBeVisible()
  })

  test('a silent phone can be asked again, also after the screen was left and opened once more', async ({
    page,
    phone,
  }) => {
    await phone.open('#/orderDetail/WO-1?orderType=0102', { platform: 'ios' })
    await page.evaluate(() => Object.defineProperty(window, 'getLocation', { set() {}, configurable: true }))
    await button(page, '到达').click()
    await expect(field(page, '服务地址').first()).toContainText('苏州市')
    await expect(button(page, '重新定位')).toHaveCount(0)
    await phone.back()
    await page.clock.runFor(500)
    await button(page, '到达').click()
    await expect(field(page, '服务地址').first()).toContainText('苏州市')
    await page.clock.runFor(10_000)
    await expect(button(page, '重新定位')).toBeVisible()
  })

  test('sends no address that was never read, and asks for it again before it does without', async ({
    page,
    phone,
    world,
  }) => {
    const open = () =>
      phone.open(popup('arrive?source=detail&id=WO-1&orderType=0102&code=1001'), {
        place: at(120.5853, 31.3089),
      })
    await world.fail({ path: 'GeneralOrderForm/GetOrderInfoById', status: 400, body: ['系统繁忙'] })
    await open()
    await expect(field(page, '距离服务地址')).toContainText('1.11km')
    await page.getByPlaceholder('详细地址').fill('人民路1号')
    await button(page, '确定').click()
    await expect(phone.toast).toHaveText('到达签到成功')
    const { body } = await world.sent('Order/VeSignIn')
    expect(body).toMatchObject({ distance: 1.11 })
    for (const name of ['appointment', 'address']) expect(body).not.toHaveProperty(name)

    await world.recover()
    await world.fail({
      path: 'GeneralOrderForm/GetOrderInfoById',
      status: 400,
      body: ['系统繁忙'],
      times: 1,
    })
    await open()
    await expect(phone.toast).toHaveText('系统繁忙')
    await page.getByPlaceholder('详细地址').fill('人民路1号')
    await button(page, '确定').click()
    await expect.poll(async () => (await world.requests('Order/VeSignIn')).length).toBe(2)
    expect((await world.sent('Order/VeSignIn')).body).toMatchObject({
      cityName: '苏州市',
      address: '人民路1号',
      appointment: { cityName: '苏州市', installAddress: '人民路1号' },
    })
  })
})

test('an acceptance of a charging pile is given back only while the row is true', async ({
  page,
  phone,
  world,
}) => {
  await world.patchOrder('C-1', { status: 21, answers: { 'Order/CheckCanAccept': false } })
  await phone.open(popup('cancelOrder'), { person: 'dora', row: row('C-1', 21, '9856') })
  await expect(button(page, '提交')).toBeDisabled()
  await page.getByPlaceholder('请输入备注').fill('请假')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('工作流状态变更，请返回列表页刷新')
  expect(await world.requests('CancelOrder')).toEqual([])

  await world.patchOrder('C-1', { answers: { 'Order/CheckCanAccept': true } })
  await button(page, '提交').click()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.sent('CancelOrder')).body).toMatchObject({
    appCode: 'TY-C-1',
    workStatus: 21,
    remark: '请假',
  })
})

test('a result is withdrawn once, and a refusal keeps the remark', async ({ page, phone, world }) => {
  await phone.open(popup('withdrawOperation'), { row: row('G-3', 7) })
  await page.getByPlaceholder('请输入备注').fill('漏了照片')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('当前步骤不允许撤回')
  await world.patchOrder('G-3', { status: 7 })
  await button(page, '提交').dblclick()
  await expect(phone.toast).toHaveText('撤回成功')
  expect(await phone.called('closePop')).toEqual([true])
  const sent = await world.requests('CancelToPreStep')
  expect(sent).toHaveLength(2)
  expect(sent[1]!.body).toEqual({
    appCode: 'TY-G-3',
    remark: '漏了照片',
    workOrderId: 'G-3',
    orderType: '9302',
  })
})

test('a status is brought into line; the pop-up can be left while that runs', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(popup('syncOrderStatus'), { row: row('G-21', 4) })
  await button(page, '确 定').click()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.order('G-21')).status).toBe(6)

  await world.fail({ path: 'SyncOrderStatusById', silent: true })
  await phone.open(popup('syncOrderStatus'), { row: row('G-21', 4) })
  await button(page, '确 定').click()
  await button(page, '取 消').click()
  expect(await phone.called('closePop')).toEqual([false])
})
