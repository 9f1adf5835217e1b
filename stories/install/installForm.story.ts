import type { OrderRecord } from '../../src/api/install/orderRecord'
import type { Failure } from '../../simulator/backend/world'
import { expect, test } from '../fixture'
import {
  answer,
  button,
  codeField,
  command,
  passTimeUntil,
  photograph,
  pick,
  question,
  scan,
  search,
  sheet,
} from './deviceSteps'

const id = '0101-site'
const address = `#/orderInstall/${id}`
const record = 'InstallOrder/RecordOrder'
const complete = 'InstallOrder/CompleteOrder'
const [device, card] = ['有线定位终端 W200', '物联网卡']
const [deviceNo, cardNo] = ['860000000000051', '89860000000000000053']
const vin = 'LSVAB2BR6KN123456'
const vinField = '手动填写或上传三合一照片后自动识别'
const noAutoSave = { path: 'GetAutosaveSatatus', status: 200, body: false }

test('a device that is searched for is not replaced by one scanned before', async ({
  phone,
  world,
  page,
}) => {
  const path = 'GetCodeByModel'
  await world.fail(noAutoSave)
  await phone.open(address, { scans: [deviceNo, deviceNo] })
  await button(page, '确认').click()
  await expect(page.getByRole('tabpanel').getByText('苏州一级仓')).toBeVisible()
  async function scanThenSearch(code: string) {
    const scanned = page.waitForRequest((request) => request.url().includes(path))
    await scan(page, device)
    const reply = (await scanned).response()
    await search(page, device, code)
    return reply
  }

  await world.fail({ path, delay: 3000, times: 1 })
  await (await scanThenSearch('860000000000052'))?.finished()
  await page.clock.runFor(500)
  await expect(codeField(page, device)).toContainText('860000000000052')

  // The submit doesn't wait for the scanned code's lookup either, and no toast reports its failure.
  await world.fail({ path, delay: 5000, status: 400, times: 1 })
  const reply = scanThenSearch('860000000000053')
  await expect(codeField(page, device)).toContainText('860000000000053')
  await button(page, '提交').click()
  await expect(phone.toast).toContainText('请')
  await (await reply)?.finished()
  await page.clock.runFor(300)
  await expect(phone.toast).not.toContainText('编码获取失败')
})

test('a device is taken from stock, tested, paid for and handed in', async ({ phone, world, page }) => {
  await world.fail(noAutoSave)
  await phone.open(address)
  await button(page, '确认').click()
  await expect(phone.toast).toHaveText('保存成功')
  await expect(page.getByRole('tabpanel').getByText('苏州一级仓')).toBeVisible()
  await search(page, device, deviceNo)
  await expect(codeField(page, card)).toContainText(cardNo)
  await expect(button(page, '转平台')).toBeVisible()

  // Confirming the same fitter again keeps the entered codes.
  await button(page, '编辑').last().click()
  await button(page, '确认').click()
  await expect.poll(() => world.requests(record)).toHaveLength(2)
  await expect(codeField(page, device)).toContainText(deviceNo)

  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请填写实际安装车架号')
  await page.getByPlaceholder(vinField).fill('lsvab2br6kn123457')
  await button(page, '提交').click()
  await answer(page, '实际安装车架号与工单要求安装车架号不一致', '确认')
  await world.sent('WechatRoBotMsg')
  await page.getByPlaceholder(vinField).fill(vin.toLowerCase())
  await photograph(page, '附件', 2)
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('断油电未测试完成，无法提交工单')

  await command(page, '断油电')
  await page.getByText('出库一级仓').click()
  await expect(phone.toast).toHaveText('当前处于断油电测试过程中，无法修改出库一级仓')
  await command(page, '恢复油电')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择安装位置')
  await pick(page, '安装位置', '中控台内部')
  await photograph(page, '施工信息', 1)

  // After the payment the order is loaded again, and the submit waits until it is known how the power cut test ended.
  await button(page, '客户付款').click()
  await expect(button(page, '取消支付')).toBeVisible()
  await world.patchOrder(id, { record: { workFeeInfo: { payStatus: 1 } } })
  await page.clock.fastForward(5000)
  await world.fail({ path: 'GetOilCutTestStatus', delay: 1500, times: 1 })
  await button(page, '完成').click()
  await expect.poll(() => world.requests('GetCustConfigureByCust')).toHaveLength(2)
  await expect(page.getByText('已付款')).toBeVisible()

  await button(page, '提交').click()
  await expect(page.getByText('恢复成功，请打火测试')).toBeVisible()
  await expect(question(page)).toContainText('请在施工现场等候审核结果，10分钟后无审核结果，请联系：400')
  expect(await phone.calls('close')).toEqual([])
  await button(page, '我知道了').click()
  await phone.called('close')
  const { body } = await world.sent(complete)
  expect(body).not.toHaveProperty('ifSubmit')
  expect(body).toMatchObject({
    IsQnOrDsc: 1,
    workOrderInfo: { warehouseId: 'WH1' },
    workCarInfo: { actualVinNumber: vin },
    workGoodsInfo: [
      { workGoodsDetail: [{ materialNo: deviceNo, groupCode: 0, locationId: 'L4' }, { materialNo: cardNo }] },
    ],
  })
  await world.sent('SaveServicePersonLocation')
})

test('drafts are saved unasked, through a dead spot and over a change made elsewhere', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(address)
  await button(page, '确认').click()
  const banner = page.getByText(/^9:\d{1,2}:(0|[1-9]\d?) 已自动保存数据$/)
  await passTimeUntil(page, /已自动保存数据/)
  await expect(banner).toBeVisible()
  await expect(phone.toast).toBeHidden()

  await page.route(`**/${record}`, (route) => route.abort())
  await page.getByPlaceholder('请填写施工备注').fill('走线沿A柱')
  await passTimeUntil(page, '网络异常，请检查网络后重试')
  const lastSaved = await banner.textContent()
  await page.clock.fastForward(5000)
  await expect(banner).toHaveText(lastSaved!)

  await world.fail({ path: record, status: 200, body: { edited: true }, held: true, times: 1 })
  await page.unrouteAll()
  const draft = page.waitForRequest(`**/${record}`)
  await page.clock.fastForward(15_000)
  await draft
  // The power cut test waits for the draft and covers the page, but not the question that the draft brings up.
  await button(page, '断油电').click()
  await world.release()
  await expect(question(page)).toContainText('该数据已更新，请确认是否覆盖已更新数据')
  await question(page).getByText('是', { exact: true }).click({ trial: true, timeout: 5000 })
  const asked = (await world.requests(record)).length
  await page.clock.runFor(15_000)
  expect(await world.requests(record)).toHaveLength(asked)
  await answer(page, '该数据已更新', '是')
  await expect(banner).not.toHaveText(lastSaved!)
  const overwrite = (await world.requests(record))[asked]!
  expect(overwrite.headers.skipcheck).toBe('true')
  expect(overwrite.body).toMatchObject({ workServiceInfo: { remark: '走线沿A柱' } })
})

test('unknown codes, a silent device and another warehouse', async ({ phone, world, page }) => {
  await world.fail(noAutoSave)
  // The list of warehouses fails at first, and is loaded again when it is needed.
  await world.fail({ path: 'GetWareHouseByLoginName', status: 400, body: ['仓库服务繁忙'], times: 1 })
  await phone.open(address, { scans: ['860000000000058', '999999999', '860000000000057', deviceNo] })
  await button(page, '确认').click()
  await expect(page.getByRole('tabpanel').getByText('苏州一级仓')).toBeVisible()
  await scan(page, device)
  await expect(phone.toast).toHaveText('获取到的sim卡不在库,请手动输入')
  await scan(page, device)
  await expect(phone.toast).toHaveText('编码获取失败，请检查后重新扫码')
  await expect(codeField(page, device)).toContainText('860000000000058')
  await button(page, '断油电').click()
  await expect(phone.toast).toHaveText('请填写设备号/卡号')

  await scan(page, device)
  await expect(codeField(page, card)).toContainText('89860000000000000059')
  await button(page, '断油电').click()
  await button(page, '编辑').last().click()
  await expect(phone.toast).toHaveText('当前处于断油电测试过程中，无法修改处理人信息')
  await page.clock.fastForward(60_000)
  await expect(page.getByText('待测试')).toBeVisible()

  await scan(page, device)
  await expect(codeField(page, card)).toContainText(cardNo)
  await command(page, '断油电')
  await command(page, '恢复油电')
  await page.getByText('出库一级仓').click()
  await answer(page, '修改后需重新测试断油电，是否确定要继续修改？', '确定')
  await page.getByText('杭州一级仓').click()
  await expect(codeField(page, device)).toContainText('请填写编码或扫码输入')
  await expect(page.getByText('待测试')).toBeVisible()
  expect((await world.sent('ResetOilCutTestStatus')).body).toMatchObject({ deviceNumber: deviceNo })
})

test('the VIN is read from its photo, and no draft follows the result', async ({ phone, world, page }) => {
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [{ accessoryName: '三合一照片' }] })
  await world.patchOrder(id, {
    record: { workOrderInfo: { customerId: 'CR0000000281' }, workOrderTagInfo: [{ typeCode: 'SYC' }] },
  })
  await phone.open(address)
  await button(page, '确认').click()
  expect((await world.sent('GetRuleByResource')).body).toMatchObject({ BussinessTypeCode: 'SYC' })
  await expect(page.getByRole('tabpanel').getByText('苏州一级仓')).toBeVisible()
  await scan(page, device)
  await pick(page, '安装位置', '中控台内部')
  await photograph(page, '附件', 1)
  await expect(page.getByPlaceholder(vinField)).toHaveValue(vin)

  await world.fail({ path: complete, status: 400, body: ['无法获取安装人员头像'], times: 1 })
  await button(page, '提交').click()
  await answer(page, '请前往【企业微信-工作台-人脸采集】完善信息', '保存工单信息')
  await expect(phone.toast).toHaveText('保存成功')
  await page.clock.fastForward(10_000)
  await world.sent('Common/Arrive')

  await world.fail({ path: 'CheckByRecorded', status: 400, body: ['审核服务繁忙'] })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('审核服务繁忙')
  await page.clock.runFor(11_000)
  expect(await phone.calls('close')).toEqual([])
  await phone.back()
  await phone.called('close')
  expect((await world.requests('InstallOrder/')).pop()!.path).toContain(complete)
})

test('a photo that the phone hands over during the checks goes with the result', async ({
  phone,
  world,
  page,
}) => {
  await world.fail(noAutoSave)
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
  await world.patchOrder(id, { record: { workGoodsInfo: [], workCarInfo: { actualVinNumber: vin } } })
  await phone.open(address, { camera: null })
  await button(page, '确认').click()
  await page.getByRole('tab', { name: '附件' }).click()
  await button(page, '添加照片').click()

  await world.fail({ path: 'GetVinCheckCustomer', held: true, times: 1 })
  await button(page, '提交').click()
  await world.sent('GetVinCheckCustomer')
  await world.fail({ path: 'AddResourceItem', delay: 1000, times: 1 })
  await phone.answer('getUploadImgUrl', ['/phone/files/late.jpg'])
  await world.sent('AddResourceItem')
  await world.release()
  expect((await world.sent(complete)).body).toMatchObject({ workResourceInfo: [{ filename: 'late.jpg' }] })
})

test.describe('a photo that the phone hands over while the way back saves', () => {
  test.beforeEach(async ({ phone, world, page }) => {
    await world.fail(noAutoSave)
    await phone.open(address, { camera: null })
    await button(page, '确认').click()
    await expect(phone.toast).toHaveText('保存成功')
    await page.getByRole('tab', { name: '附件' }).click()
    await button(page, '添加照片').first().click()
  })

  test('is saved, too', async ({ phone, world, page }) => {
    await world.fail({ path: record, held: true, times: 1 })
    await phone.back()
    await expect.poll(() => world.requests(record)).toHaveLength(2)
    await phone.answer('getUploadImgUrl', ['/phone/files/late.jpg'])
    await expect(page.getByRole('button', { name: /^删除/ })).toHaveCount(1)
    await world.release()
    await phone.called('close')
    expect((await world.sent(record)).body).toMatchObject({ workResourceInfo: [{ filename: 'late.jpg' }] })
    expect(await world.requests(record)).toHaveLength(3)
  })

  test('is not lost without a word', async ({ phone, world, page }) => {
    const photoDuring = async (photo: Failure, save: Failure) => {
      const saves = (await world.requests(record)).length
      await world.fail({ ...save, held: true, times: 1 })
      await phone.back()
      await expect.poll(() => world.requests(record)).toHaveLength(saves + 1)
      await world.fail({ ...photo, times: 1 })
      await phone.answer('getUploadImgUrl', ['/phone/files/late.jpg'])
    }

    // The save succeeds, but what the user has to read is why his photo was refused.
    await photoDuring({ path: 'AddResourceItem', status: 400, body: ['照片过大'] }, { path: record })
    await expect(phone.toast).toHaveText('照片过大')
    await world.release()
    await expect(button(page, '保存')).toBeVisible()
    await expect(phone.toast).toHaveText('照片过大')

    await button(page, '添加照片').first().click()
    await photoDuring(
      { path: 'AddResourceItem', delay: 1000 },
      { path: record, status: 400, body: ['工单被锁定'] },
    )
    await world.sent('AddResourceItem')
    await world.release()
    await expect(question(page)).toContainText('内容尚未保存，离开后可能丢失')
    expect(await phone.calls('close')).toEqual([])
  })
})

test.describe('devices that were entered before', () => {
  test.beforeEach(async ({ world }) => {
    await world.fail(noAutoSave)
    await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
    // Whether the client wants the power cut test can't be had: the order goes without it.
    await world.fail({ path: 'GetCustConfigureByCust', status: 500 })
    const [{ workGoodsInfo, workGoodsDetail: rows }] = ((await world.order(id)).record as OrderRecord)
      .workGoodsInfo!
    const stored = [
      { ...rows![0], materialNo: deviceNo, locationName: '中控台内部' },
      { ...rows![1], materialNo: 'other', actualMaterialId: 'M-SIM', actualMaterialName: card },
    ]
    await world.patchOrder(id, {
      record: {
        workOrderInfo: { warehouseId: 'WH1' },
        workCarInfo: { actualVinNumber: vin },
        workGoodsInfo: [{ workGoodsInfo, workGoodsDetail: stored }],
      },
    })
  })

  test('are asked about if the card is another, however late that is known', async ({
    phone,
    world,
    page,
  }) => {
    await world.fail({ path: 'GetSimInfo', held: true, times: 1 })
    await phone.open(address)
    await button(page, '确认').click()
    await expect(phone.toast).toHaveText('保存成功')
    await button(page, '提交').click()
    await world.sent('GetVinCheckCustomer')
    await page.clock.runFor(1000)
    await world.release()
    await answer(page, '【other】与该设备获取的卡号不一致，请确认是否提交。', '修改')
    expect(await world.requests(complete)).toEqual([])
  })

  test('are not handed in before their warehouse is known to be allowed', async ({ phone, world, page }) => {
    await world.patchOrder(id, { record: { workOrderInfo: { warehouseId: 'gone' } } })
    await world.fail({ path: '/GetWareHouseByLoginName', held: true, times: 1 })
    await phone.open(address)
    await button(page, '确认').click()
    await expect(phone.toast).toHaveText('保存成功')
    await button(page, '提交').click()
    await page.clock.runFor(1000)
    await world.release()
    await expect(phone.toast).toHaveText('请选择出货仓库')
    expect(await world.requests(complete)).toEqual([])
  })
})

test('plate colours that could not be had are asked for again', async ({ phone, world, page }) => {
  await world.patchOrder(id, {
    record: { workOrderInfo: { customerId: 'CR0000040606' }, workCarInfo: { plateColor: '1' } },
  })
  await world.fail({ path: 'PlateColors', status: 500 })
  await phone.open(address)
  await expect(phone.toast).toHaveText('获取车牌颜色失败')
  const colour = page.locator('.van-cell', { hasText: '车牌颜色' })
  await expect(colour).toContainText('1')
  await world.recover()
  await button(page, '确认').click()
  await colour.click()
  await sheet(page).getByText('白色').click()
  await expect(colour).toContainText('白色')
  await button(page, '保存').click()
  // The team's confirmation has sent a save, too.
  await expect
    .poll(async () => (await world.sent(record)).body)
    .toMatchObject({ workCarInfo: { plateColor: '2' } })
})

test('every device has its place and photos, and its card is waited for', async ({ phone, world, page }) => {
  await world.fail(noAutoSave)
  await world.fail({
    path: 'GetRuleByResource',
    status: 200,
    body: [{ accessoryName: '设备', isBunding: 1 }],
  })
  await world.fail({ path: 'GetVinCheckCustomer', status: 200, body: { vinCustomerIds: [] } })
  const [{ workGoodsInfo: goods, workGoodsDetail: rows }] = ((await world.order(id)).record as OrderRecord)
    .workGoodsInfo!
  const others = [
    { ...rows![0], id: 'second', materialName: '备用终端', actualMaterialName: null },
    { ...rows![1], id: 'lost', groupCode: 9 },
  ]
  // A brand that is known by its name alone must still be chosen, and can be.
  const unbranded = { ...goods, brandId: null, brandCode: null, brandName: 'Varnok' }
  await world.patchOrder(id, {
    record: {
      workCarInfo: { carType: null },
      workFeeInfo: { payStatus: 1 },
      workGoodsInfo: [
        { workGoodsInfo: unbranded, workGoodsDetail: [...rows!, ...others] },
        { workGoodsInfo: { goodsType: 25 }, workGoodsDetail: [] },
      ],
    },
  })
  await world.fail({ path: 'GetRuleByLocation', status: 400, body: ['配置服务繁忙'], times: 2 })
  await phone.open(address, { scans: ['860000000000053', deviceNo, '860000000000052'] })
  await button(page, '确认').click()
  await expect(page.getByRole('tabpanel').getByText('苏州一级仓')).toBeVisible()

  // A paid fee locks the car's type and the brand, unless they are still empty.
  await page.getByText('车辆类型').click()
  await sheet(page).getByText('新车').click()
  await expect(sheet(page)).toHaveCount(0)
  await pick(page, '品牌', 'Varnok')

  // The present choices tapped again keep the codes.
  await scan(page, device)
  await expect(codeField(page, card)).toContainText('89860000000000000055')
  await pick(page, '品牌', 'Varnok')
  await pick(page, '出库一级仓', '苏州一级仓')
  await expect(codeField(page, device)).toContainText('860000000000053')

  for (const path of ['GetCodeByModel', 'GetSimInfo']) await world.fail({ path, delay: 1000 })
  await scan(page, device)
  await button(page, '断油电').click()
  expect((await world.sent('OilCutTest')).body).toMatchObject({ deviceNumber: deviceNo, simNumber: cardNo })
  await passTimeUntil(page, '断油电成功，请打火测试')
  await command(page, '恢复油电')

  await scan(page, '备用终端')
  await expect(codeField(page, device).last()).toContainText('860000000000052')
  // Install locations that are loaded for one device are there for the other, too.
  const otherPlace = page.getByRole('tabpanel').locator(':text-is("安装位置")').last()
  const close = async () => {
    await sheet(page).getByText('取消').click()
    await expect(sheet(page)).toHaveCount(0)
  }
  await otherPlace.click()
  await expect(sheet(page).getByText('加载失败，点击重试')).toBeVisible()
  await close()
  await pick(page, '安装位置', '中控台内部')
  await otherPlace.click()
  await sheet(page).getByRole('searchbox').fill('车顶')
  await expect(sheet(page).getByText('没有匹配的结果')).toBeVisible()
  await sheet(page).getByRole('searchbox').fill('')
  await close()

  // A refused submit opens the devices' tab and scrolls to the missing field.
  const missing = page.locator('.van-field', { hasText: '安装位置' }).last()
  await page.evaluate(() => scrollTo(0, 0))
  await expect(missing).not.toBeInViewport()
  await page.getByRole('tab', { name: '附件' }).click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择安装位置')
  await expect(missing).toBeInViewport({ ratio: 1 })
  await pick(page, '安装位置', '中控台内部', 1)
  await photograph(page, '施工信息', 2)
  await button(page, '提交').click()
  await button(page, '我知道了').click()
  const place = { groupCode: 0, locationId: 'L4' }
  expect((await world.sent(complete)).body).toMatchObject({
    workGoodsInfo: [{ workGoodsDetail: [place, { materialNo: cardNo }, place, { materialNo: null }] }, {}],
  })
})

test.describe('a form that is opened once more', () => {
  test.beforeEach(async ({ phone, world, page }) => {
    await world.fail(noAutoSave)
    await phone.open(`#/orderDetail/${id}?orderType=0101`)
    await button(page, '提交结果').click()
    await button(page, '确认').click()
    await expect(phone.toast).toHaveText('保存成功')
    await phone.back()
    await expect(page).toHaveTitle('工单详情')
  })

  for (const [outcome, status] of Object.entries({ succeeds: undefined, fails: 400 }))
    test(`keeps a photo of a device that is being taken while the order is read again, which ${outcome}`, async ({
      phone,
      world,
      page,
    }) => {
      const path = 'GetOrderInfoById'
      await phone.set({ camera: null })
      await world.fail({ path, held: true, status, times: 1 })
      await button(page, '提交结果').click()
      await page.getByRole('button', { name: '添加照片' }).first().click()
      await phone.called('uploadImg')
      const reading = page.waitForResponse((reply) => reply.url().includes(path))
      await world.release()
      await (await reading).finished()
      // The phone may take its time: a save meanwhile must not replace the device's row either.
      const saves = (await world.requests(record)).length
      await button(page, '保存').click()
      await expect.poll(() => world.requests(record)).toHaveLength(saves + 1)
      await phone.answer('getUploadImgUrl', 'http://p/a.jpg')
      await expect(page.getByRole('button', { name: /^删除/ })).toHaveCount(1)
    })

  test('keeps a sheet in which the user is typing while the order is read again', async ({ world, page }) => {
    const path = 'GetOrderInfoById'
    await world.fail({ path, held: true, times: 1 })
    await button(page, '提交结果').click()
    await codeField(page, device).locator('.code').click()
    await sheet(page).getByPlaceholder('请输入编码').fill('8600')
    const reading = page.waitForResponse((reply) => reply.url().includes(path))
    await world.release()
    await (await reading).finished()
    // The form has to read the answer first.
    await page.clock.runFor(300)
    await expect(sheet(page).getByPlaceholder('请输入编码')).toHaveValue('8600')
  })

  for (const [reading, failure] of Object.entries({
    'is refused': { status: 400 },
    'brings nothing': { status: 200, body: null },
    'comes while a sheet is open': { held: true },
  }))
    test(`saves no former data over newer when its reading ${reading}`, async ({ world, page }) => {
      const path = 'GetOrderInfoById'
      const changed = {
        workOrderInfo: { installTime: '2026-12-30T10:00:00' },
        workServiceInfo: { remark: '客户改约' },
      }
      await world.patchOrder(id, { record: changed })
      await world.fail({ path, ...failure, times: 1 })
      const reply = page.waitForResponse((one) => one.url().includes(path))
      await button(page, '提交结果').click()
      await codeField(page, device).locator('.code').click()
      await world.release()
      await (await reply).finished()
      // The form has to read the answer first.
      await page.clock.runFor(300)
      await sheet(page).getByText('取消').click()
      await expect(sheet(page)).toHaveCount(0)
      const saves = (await world.requests(record)).length
      await button(page, '保存').click()
      await expect.poll(() => world.requests(record)).toHaveLength(saves + 1)
      expect((await world.sent(record)).body).toMatchObject(changed)
      await expect(page.getByText('刷新失败')).toBeHidden()
    })
})

for (const [reading, isRefusedFirst] of Object.entries({
  'first reading': false,
  'reading before an auto-save': true,
}))
  test(`a sheet that keeps a form from taking over its ${reading} also holds up the auto-save`, async ({
    phone,
    world,
    page,
  }) => {
    const path = 'GetOrderInfoById'
    const changed = { workServiceInfo: { remark: '客户改约' } }
    await phone.open(`#/orderDetail/${id}?orderType=0101`)
    await button(page, '提交结果').click()
    await button(page, '确认').click()
    await expect(phone.toast).toHaveText('保存成功')
    await phone.back()
    await expect(page).toHaveTitle('工单详情')

    await world.patchOrder(id, { record: changed })
    if (isRefusedFirst) await world.fail({ path, status: 400, times: 1 })
    else await world.fail({ path, held: true, times: 1 })
    let reply = page.waitForResponse((one) => one.url().includes(path))
    await button(page, '提交结果').click()
    if (isRefusedFirst) {
      await expect(page.getByText('刷新失败')).toBeVisible()
      await world.fail({ path, held: true, times: 1 })
      const request = page.waitForRequest((one) => one.url().includes(path))
      reply = page.waitForResponse((one) => one.url().includes(path))
      await page.clock.runFor(6000)
      await request
    }
    await codeField(page, device).locator('.code').click()
    const saves = (await world.requests(record)).length
    await world.release()
    await (await reply).finished()
    await page.clock.runFor(6000)
    await sheet(page).getByText('取消').click()
    await expect(sheet(page)).toHaveCount(0)
    await page.clock.runFor(6000)
    await expect.poll(async () => (await world.requests(record)).length).toBeGreaterThan(saves)
    expect((await world.requests(record))[saves]!.body).toMatchObject(changed)
  })

test.describe('a form that is left before it has loaded', () => {
  test.beforeEach(async ({ phone, world, page }) => {
    const settings = 'GetCustConfigureByCust'
    await world.fail({ path: settings, held: true, times: 1 })
    await phone.open(`#/orderDetail/${id}?orderType=0101`)
    await button(page, '提交结果').click()
    await world.sent(settings)
    await phone.back()
    await expect(page).toHaveTitle('工单详情')
  })

  test('holds no entries when it is opened again', async ({ phone, world, page }) => {
    await button(page, '提交结果').click()
    await expect(page).toHaveTitle('施工信息')
    await world.release()
    await expect(button(page, '确认')).toBeVisible()
    // Without entries, nothing asks whether to leave after a failed save.
    await world.fail({ path: record, status: 400, times: 1 })
    await phone.back()
    await expect(page).toHaveTitle('工单详情')
  })

  test('does not cover the detail with its team sheet', async ({ world, page }) => {
    // The form is loaded once it knows its devices.
    const loaded = page.waitForResponse((reply) => reply.url().includes('/material/'))
    await world.release()
    await loaded
    await button(page, '提交结果').click({ timeout: 5000 })
    await expect(button(page, '确认')).toBeVisible()
  })
})

test('a form whose order came while the phone took a photo for another screen shows it whole', async ({
  phone,
  world,
  page,
}) => {
  const path = 'GetOrderInfoById'
  await phone.open(`#/orderDetail/${id}?orderType=0101`, { camera: null })
  await world.fail({ path, held: true, times: 1 })
  const reading = page.waitForRequest((request) => request.url().includes(path))
  await button(page, '提交结果').click()
  await reading
  await phone.back()
  await page.getByRole('link', { name: '异常反馈' }).click()
  await page.getByRole('radio', { name: '改约' }).click()
  await page.locator('.van-field', { hasText: '申请原因' }).click()
  await sheet(page).getByText('客户临时有事，要求改约').click()
  await page.getByRole('button', { name: '添加照片' }).click()
  await phone.called('uploadImg')
  await world.release()
  await (await (await reading).response())?.finished()
  await phone.back()
  await button(page, '提交结果').click()
  await expect(codeField(page, device)).toBeVisible()
})
