import type { Page, Route } from '@playwright/test'
import type { GoodsEntry } from '../../src/api/charging/orders'
import { expect, test } from '../fixture'
import {
  attach,
  button,
  choose,
  field,
  fillAddOn,
  fillMounting,
  fillWork,
  findCode,
  pick,
  rowOf,
  sheet,
  tab,
  turn,
} from './steps'

const address = '#/chargingPile/submitInstallResultOrder'
const unused = { notUsed: null, actualUsage: null, brand: null, brandRemark: null, specifications: null }
const code = (page: Page) => page.getByRole('img', { name: '付款码' })

async function prepareFee(page: Page, fee: string) {
  await button(page, '本人').click()
  await fillAddOn(page, fee)
  await choose(page, '付款方式', '扫码支付')
}

test('an installation is recorded with its pile and its accessories', async ({ page, phone, world }) => {
  await phone.open(address, rowOf('CP-32'))
  await fillWork(page, '安装完成时间', '12.345')
  await expect(field(page, '出货仓库')).toContainText('杭州余杭充电桩仓')
  await button(page, '提交').click()
  await expect(phone.toast).toContainText('桩编码不能为空')
  await findCode(page, 'PC-001')
  // The present choices confirmed again keep the code.
  await button(page, '本人').click()
  await pick(page, '出货仓库', '杭州余杭充电桩仓')
  expect((await world.sent('GetCodeByModel')).body).toEqual({
    type: 3,
    materialIds: ['M-PILE'],
    warehouseIds: ['W11'],
    MaterialNo: 'PC',
  })

  await choose(page, '安装方式', '立柱：厂家提供')
  const post = page.getByRole('group', { name: '充电桩立柱' })
  await expect(post.getByRole('spinbutton')).toHaveValue('1')
  await post.getByRole('spinbutton').fill('1000')
  await post.getByRole('spinbutton').blur()
  await expect(post.getByRole('spinbutton')).toHaveValue('999')
  await post.getByRole('spinbutton').fill('')
  await post.getByRole('spinbutton').pressSequentially('32.5')
  await post.getByRole('spinbutton').blur()
  await expect(post.getByRole('spinbutton')).toHaveValue('32')
  await fillMounting(page)
  await expect(post).toHaveCount(0)
  // A refused submit opens the tab in which something is missing.
  const openTab = page.getByRole('tab', { selected: true })
  await button(page, '提交').click()
  await expect(phone.toast).toContainText('数量要求为')
  await expect(openTab).toHaveText('附件信息')
  // This tab is short: the longer one, now hidden, must not make the page scroll.
  expect(await page.evaluate(() => document.documentElement.scrollHeight - innerHeight)).toBe(0)
  await attach(page)
  await page.getByRole('tab', { name: '服务信息' }).click()
  const distance = page.getByLabel('单程服务距离（km）')
  await distance.fill('')
  await page.getByRole('tab', { name: '附件信息' }).click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择单程服务距离')
  await expect(openTab).toHaveText('服务信息')
  await expect(distance).toBeInViewport()
  await distance.fill('12.3')
  await button(page, '提交').dblclick()
  expect(await phone.called('closePop')).toEqual([true])
  await expect(phone.toast).toHaveText('安装提交成功')
  expect((await world.sent('CheckCanAccept')).body).toEqual({ workOrderId: 'CP-32', workStatus: 32 })
  expect((await world.requests('InstallQualityOrder')).map(({ body }) => body)).toMatchObject([
    {
      operationType: 1,
      ifSubmit: true,
      currentNodeCode: 'N32',
      workOrderInfo: { warehouseId: 'W1' },
      workServiceInfo: { serviceCode: 'sunqi5510', serviceName: '孙琪', serviceId: 'U4' },
      chpWorkOrderInfo: { distance: '12.3', surveyMethod: 2 },
      goodsInfoModelList: [
        { workGoodsDetailList: [{ warehouseId: 'W11', materialNo: 'PC-001' }] },
        { goodsInfoModel: { goodsPriceId: 'P41-GONGL001', goodsPrice: 1200 } },
      ],
      workBussinessModel: {
        workBussinessJsonModel: {
          chpAccessories: [
            unused,
            unused,
            { actualUsage: 2, brand: '安盾', specifications: '2P 40A', unit: '个' },
            unused,
          ],
        },
      },
      resourcesList: [{ sourceType: 33 }],
    },
  ])
})

test('a pile in escrow follows its material and its power, and a transfer its proof', async ({
  page,
  phone,
  world,
}) => {
  // Of the two lists of piles, one fails at first: the field asks for it again.
  await page.route(
    ({ searchParams }) => searchParams.get('skuName') === '充电桩（含编码）_',
    (route) => route.fulfill({ status: 500 }),
    { times: 1 },
  )
  // The order has the code of its power, but not the name, which a choice of the same power adds.
  const { record } = await world.order('CP-132')
  const { parts } = record as { parts: { goodsInfoModelList: GoodsEntry[] } }
  parts.goodsInfoModelList[1]!.goodsInfoModel!.extraJsonModel!.power = null
  await world.patchOrder('CP-132', { record: { parts } })
  await phone.open(address, rowOf('CP-132'))
  await pick(page, '功率(kw)', '7')
  await expect(field(page, '功率(kw)')).toContainText('7')
  await fillWork(page, '安装完成时间', '0')
  await pick(page, '代管桩物料', '7kW 交流充电桩')
  await findCode(page, 'PC-002')
  await pick(page, '功率(kw)', '7')
  await pick(page, '代管桩物料', '7kW 交流充电桩')
  await expect(button(page, 'PC-002')).toBeVisible()
  await world.fail({ path: 'GetChildWarehouseInfo', status: 200, body: { Data: null } })
  await pick(page, '安装人员', '张三', '张')
  await expect(field(page, '出货仓库')).toContainText('请选择')
  await field(page, '出货仓库').click()
  await expect(sheet(page).getByText('暂无可选内容')).toBeVisible()
  await sheet(page).getByText('取消').click()
  await expect(sheet(page)).toHaveCount(0)
  await world.recover()
  await expect(page.getByText('PC-002')).toBeHidden()
  await button(page, '本人').click()

  await pick(page, '功率(kw)', '21')
  await expect(phone.toast).toHaveText('未获取到商品信息')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('车企套餐长度不能为空')
  await pick(page, '功率(kw)', '11')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择代管桩物料')
  await pick(page, '代管桩物料', '星驰 7kW 随车桩')
  await page.getByRole('group', { name: '代管桩编码' }).getByRole('textbox').fill('XC-77')

  await fillMounting(page)
  await fillAddOn(page, '80')
  await expect(page.getByText('请车主转账至公司对公账户')).toBeVisible()
  await field(page, '打款人').getByRole('textbox').fill('贺先生')
  await turn(page, '打款时间')
  await attach(page)
  await button(page, '提交').click()
  await expect(phone.toast).toContainText('转账凭证数量要求为')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('安装保存成功')
  expect((await world.sent('InstallQualityOrder')).body).toMatchObject({
    ifSubmit: false,
    goodsInfoModelList: [
      { workGoodsDetailList: [{ materialId: 'M-PLAIN', isCodeSingle: 0, materialNo: 'XC-77' }] },
      { goodsInfoModel: { goodsPriceId: 'P41-GONGL002', extraJsonModel: { power: '11' } } },
    ],
  })
})

test('warehouse and payee that could not be had are asked for again, and nobody is stuck', async ({
  page,
  phone,
  world,
}) => {
  for (const path of ['GetChildWarehouseInfo', 'GetAdditionalFeePayeeByUserName'])
    await world.fail({ path, status: 400, body: ['未登记'] })
  await phone.open(address, rowOf('CP-132'))
  await fillWork(page, '安装完成时间', '1')
  await pick(page, '功率(kw)', '11')
  await pick(page, '代管桩物料', '星驰 7kW 随车桩')
  await page.getByRole('group', { name: '代管桩编码' }).getByRole('textbox').fill('XC-77')
  await fillMounting(page)
  await fillAddOn(page, '80')
  await attach(page)
  await button(page, '提交').click()
  await expect(page.getByText('增项费收款方获取失败，仍要提交吗？')).toBeVisible()
  await button(page, '取消').click()
  await expect(sheet(page)).toHaveCount(0)
  await world.recover()
  await button(page, '提交').click()
  // The payee has loaded: it is our own company, so the owner's transfer must be entered.
  await expect(phone.toast).toHaveText('请输入打款人')
  await field(page, '出货仓库').click()
  await expect(sheet(page).getByText('杭州余杭充电桩仓')).toBeVisible()
  await sheet(page).getByText('取消').click()
  await expect(field(page, '出货仓库')).toContainText('杭州余杭充电桩仓')
  // Another installer may have another payee: while it is unknown, no transfer is asked for.
  await world.fail({ path: 'GetAdditionalFeePayeeByUserName', status: 400, body: ['未登记'] })
  await pick(page, '安装人员', '张三', '张')
  await expect(phone.toast).toHaveText('增项费收款方获取失败,未登记')
  await expect(field(page, '打款人')).toHaveCount(0)
  // The same installer chosen again repeats what has failed.
  await world.recover()
  const asked = await world.requests('GetAdditionalFeePayeeByUserName')
  await pick(page, '安装人员', '张三', '张')
  await expect.poll(() => world.requests('GetAdditionalFeePayeeByUserName')).toHaveLength(asked.length + 1)

  // An empty answer leaves the payee as he is.
  await button(page, '本人').click()
  await expect(field(page, '打款人')).toBeVisible()
  await world.fail({ path: 'GetAdditionalFeePayeeByUserName', status: 200, body: null })
  const answered = page.waitForResponse(/GetAdditionalFeePayeeByUserName/)
  await pick(page, '安装人员', '张三', '张')
  await answered
  await expect(field(page, '打款人')).toBeVisible()
})

test('a code that is scanned before the warehouse is known is sought there, too', async ({
  page,
  phone,
  world,
}) => {
  const nextSearch = () =>
    new Promise<Route>((held) => void page.route('**/GetCodeByModel*', held, { times: 1 }))
  const first = nextSearch()
  await world.fail({ path: 'GetChildWarehouseInfo', held: true })
  await phone.open(address, { ...rowOf('CP-32'), scans: ['PC-001', 'PC-001'] })
  await button(page, '本人').click()
  await button(page, '扫码').click()
  const early = await first
  await world.release()
  await expect(field(page, '出货仓库')).toContainText('杭州余杭充电桩仓')
  await early.continue()
  await expect(page.getByText('PC-001')).toBeVisible()
  expect((await world.sent('GetCodeByModel')).body).toMatchObject({ warehouseIds: ['W11'] })

  // Another installer has no warehouse yet: a scan from before must not bring him a code out of just any.
  const second = nextSearch()
  // The scanner opens at most twice a second.
  await page.clock.runFor(500)
  await button(page, '扫码').click()
  const late = await second
  await pick(page, '安装人员', '张三', '张')
  await late.continue()
  await expect(button(page, '扫码').locator('.van-loading')).toHaveCount(0)
  await expect(button(page, '请填写编码或扫码输入')).toBeVisible()
})

test('the rules wait for a slow price, and the stored photos for the rules', async ({
  page,
  phone,
  world,
}) => {
  const price = new Promise<Route>((held) => void page.route('**/GetChargeGoodsPriceInfo*', held))
  // No fee is transferred here, so the form must not wait for the rules of the transfer's proof.
  await page.route('**/GetExecuteResultByRules*', (route) =>
    route.request().postData()?.includes('RTC202304109445') ? route.abort() : route.continue(),
  )
  await phone.open(address, rowOf('CP-31'))
  const held = await price
  await page.clock.runFor(3000)
  await expect(button(page, '保存')).toBeDisabled()
  await held.continue()
  await button(page, '保存').click()
  expect((await world.sent('InstallQualityOrder')).body).toMatchObject({
    resourcesList: [{ sourceType: 34 }, { sourceType: 33 }],
  })
  expect(await world.requests('GetExecuteResultByRules')).toHaveLength(2)
})

test('the price of another power may decide that the owner pays us', async ({ page, phone, world }) => {
  const payees = 'GetAdditionalFeePayeeByUserName'
  const methods = page.getByRole('radiogroup', { name: '付款方式' })
  const body = { Data: { GoodspriceExtra: { PayPath: 'C端->Varnok->B端' } } }
  const weCollect = () => world.fail({ path: 'GetChargeGoodsPriceInfo', status: 200, body })
  await world.setClock('2026-12-26T09:00:00')
  await phone.open(address, rowOf('CP-32'))
  await pick(page, '安装人员', '张三', '张')
  await fillAddOn(page, '100')
  await expect(methods).toHaveCount(0)
  await weCollect()
  await pick(page, '功率(kw)', '11')
  await choose(page, '付款方式', '扫码支付')

  // The next price is slow, and says that somebody else collects: the owner isn't asked to pay us after all.
  await world.recover()
  await world.fail({ path: 'GetChargeGoodsPriceInfo', held: true })
  await world.fail({ path: payees, status: 400, body: ['未登记'] })
  await pick(page, '功率(kw)', '7')
  await button(page, '付款').click()
  await page.clock.runFor(1000)
  await world.release()
  await expect(phone.toast).toHaveText('增项费收款方获取失败,未登记')
  await expect(methods).toHaveCount(0)

  await world.recover()
  await weCollect()
  await pick(page, '功率(kw)', '11')
  await button(page, '付款').click()
  await expect(code(page)).toBeVisible()
  expect(await world.requests('PayOrder')).toHaveLength(1)
  // He pays just as the code is closed: yet another power changes nothing about that.
  await world.setClock('2026-12-26T09:01:00')
  const check = new Promise<Route>((held) => void page.route('**/CheckPayment*', held, { times: 1 }))
  await page.clock.runFor(5000)
  const held = await check
  await button(page, '取消').click()
  await expect(sheet(page)).toHaveCount(0)
  await world.recover()
  await pick(page, '功率(kw)', '7')
  await expect(methods).toHaveCount(0)
  await held.continue()
  await expect(field(page, '付款状态')).toContainText('付款成功')
  await pick(page, '功率(kw)', '11')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('安装保存成功')
  expect((await world.sent('InstallQualityOrder')).body).toMatchObject({ additionalFeePayee: 'Varnok收款' })
})

test('the add-on fee is ordered once, and watched until it is paid', async ({ page, phone, world }) => {
  await world.setClock('2026-12-26T09:00:00')
  await phone.open(address, rowOf('CP-32'))
  await prepareFee(page, '123.456')
  // The payment begins a second after the last tap.
  await page.clock.pauseAt('2026-12-26T10:00:00+08:00')
  await button(page, '付款').click()
  await page.clock.runFor(600)
  await button(page, '付款').click()
  await page.clock.runFor(600)
  expect(await world.requests('GetSettleIdBySettleName')).toEqual([])
  await page.clock.resume()
  await expect(code(page)).toBeVisible()
  expect((await world.sent('InstallQualityOrder')).body).toMatchObject({
    ifSubmit: false,
    workFeeItemList: [{ price: '123.45' }],
  })
  expect((await world.requests('PayOrder')).map(({ body }) => body)).toMatchObject([
    {
      paymentMethodId: 0,
      balanceType: 3,
      businessModel: 6,
      documentOnly: 'CP-32',
      pirce: 123.45,
      custSettleId: 'J1F',
    },
  ])
  expect(await world.requests('CheckCanAccept')).toEqual([])

  await page.clock.runFor(5000)
  await world.sent('CheckPayment')
  await world.setClock('2026-12-26T09:01:00')
  await page.clock.runFor(5000)
  await expect(field(page, '付款状态')).toContainText('付款成功')
  await expect(sheet(page)).toHaveCount(0)
  await expect(field(page, '车主增项费(元)').getByRole('textbox')).toBeDisabled()
  await expect(button(page, '本人')).toBeHidden()
  await page.clock.runFor(20_000)
  expect(await world.requests('CheckPayment')).toHaveLength(2)
})

test('a wrong amount can be corrected while the save before the payment still runs', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(address, rowOf('CP-32'))
  await prepareFee(page, '100')
  await world.fail({ path: 'InstallQualityOrder', held: true, times: 1 })
  await button(page, '付款').click()
  await expect(code(page)).toBeVisible()
  await button(page, '取消').click()
  const fee = field(page, '车主增项费(元)').getByRole('textbox')
  // The save is given up after ten seconds.
  await fee.click({ timeout: 5000 })
  await fee.fill('80')
  await button(page, '付款').click()
  await world.release()
  await expect(code(page)).toBeVisible()
  expect((await world.requests('PayOrder')).map(({ body }) => body)).toMatchObject([
    { pirce: 100 },
    { pirce: 80 },
  ])
})

test('a fee that turns out to be paid is not ordered once more', async ({ page, phone, world }) => {
  await world.setClock('2026-12-26T09:00:00')
  await phone.open(address, rowOf('CP-32'))
  await prepareFee(page, '100')
  await world.fail({ path: 'InstallQualityOrder', held: true, times: 1 })
  await button(page, '付款').click()
  await expect(code(page)).toBeVisible()
  await world.setClock('2026-12-26T09:01:00')
  const check = new Promise<Route>((held) => void page.route('**/CheckPayment*', held, { times: 1 }))
  await page.clock.runFor(5000)
  const held = await check
  await button(page, '取消').click()
  await button(page, '付款').click()
  // The second payment waits for the save of the first.
  await page.clock.runFor(1000)
  await held.continue()
  await expect(field(page, '付款状态')).toContainText('付款成功')
  await world.release()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('安装保存成功')
  expect(await world.requests('PayOrder')).toHaveLength(1)
})

test('a fee whose save has failed is saved again as soon as it is paid', async ({ page, phone, world }) => {
  await world.setClock('2026-12-26T09:00:00')
  await phone.open(address, rowOf('CP-32'))
  await prepareFee(page, '100')
  await world.fail({ path: 'InstallQualityOrder', status: 500, times: 1 })
  await button(page, '付款').click()
  await expect(code(page)).toBeVisible()
  await world.setClock('2026-12-26T09:01:00')
  await page.clock.runFor(5000)
  await expect.poll(async () => (await world.requests('InstallQualityOrder')).length).toBe(2)
  expect((await world.sent('InstallQualityOrder')).body).toMatchObject({
    workFeeItemList: [{ price: '100', payItemStatus: 1, extraJsonModel: { isExistsAdditionFee: '1' } }],
  })
})

test('a payment that comes after its code was left is found by the next try', async ({
  page,
  phone,
  world,
}) => {
  await world.setClock('2026-12-26T09:00:00')
  await phone.open(address, rowOf('CP-32'))
  await prepareFee(page, '100000')
  await world.fail({ path: 'GetSettleIdBySettleName', status: 500, times: 1 })
  await button(page, '付款').click()
  await expect(phone.toast).toHaveText('未获取到客户中心结算单位信息')
  await world.sent('InstallQualityOrder')
  expect(await world.requests('PayOrder')).toEqual([])

  await button(page, '付款').click()
  await expect(sheet(page).getByRole('alert')).toHaveText('付款二维码获取失败,超出单笔支付限额')
  await button(page, '取消').click()
  await fillAddOn(page, '0.10')
  await button(page, '付款').click()
  await code(page).click()
  await expect
    .poll(() => world.requests('PayOrder'))
    .toMatchObject([99999, 0.1, 0.1].map((pirce) => ({ body: { pirce } })))
  await button(page, '取消').click()
  await world.setClock('2026-12-26T09:01:00')
  await page.clock.runFor(20_000)
  expect(await world.requests('CheckPayment')).toEqual([])
  // The owner was asked for 0.10: what the field says by now doesn't count.
  const fee = field(page, '车主增项费(元)').getByRole('textbox')
  await fee.fill('250')
  const saves: Route[] = []
  await page.route('**/InstallQualityOrder*', (route) => void saves.push(route))
  await button(page, '付款').click()
  await expect(phone.toast).toHaveText('您已付款成功')
  await expect(button(page, '付款')).toBeHidden()
  await expect(fee).toHaveValue('0.10')
  await saves[0]!.continue()
  await expect.poll(() => saves.length).toBe(2)
  // The user's own save waits until the corrected fee has been saved.
  await button(page, '保存').click()
  await page.clock.runFor(1000)
  expect(await world.requests('CheckCanAccept')).toEqual([])
  await saves[1]!.continue()
  await world.sent('CheckCanAccept')
  expect((await world.sent('InstallQualityOrder')).body).toMatchObject({
    workFeeItemList: [{ price: '0.10' }],
  })
})

test('a new installation can be saved without its price, but not handed in without its accessories', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetChargeGoodsPriceInfo', status: 500, times: 2 })
  await phone.open(address, rowOf('CP-32'))
  const retry = page.getByText('商品信息加载失败，点击重试')
  await expect(retry).toBeVisible()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('安装保存成功')
  // Without the goods' price it isn't known either which unit the owner pays, so he can't pay yet.
  await prepareFee(page, '100')
  await pick(page, '功率(kw)', '11')
  await button(page, '付款').click()
  await page.clock.runFor(1000)
  await expect(phone.toast).toHaveText('未获取到商品信息')
  await tab(page, '附件信息')
  await expect(page.getByText('桩体照片')).toBeVisible()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('未获取到商品信息')
  await expect(retry).toBeInViewport()
  await retry.click()
  await expect(retry).toBeHidden()
  await expect(page.getByRole('group', { name: '漏保' })).toBeVisible()
  expect(await world.requests('PayOrder')).toEqual([])
})

test('an owner can pay though the mall has no price for the power', async ({ page, phone, world }) => {
  await phone.open(address, rowOf('CP-32'))
  await prepareFee(page, '100')
  await world.fail({ path: 'GetChargeGoodsPriceInfo', status: 200, body: { Data: null } })
  await pick(page, '功率(kw)', '11')
  await expect(phone.toast).toHaveText('未获取到商品信息')
  await button(page, '付款').click()
  await expect(code(page)).toBeVisible()
  // Nothing has changed about who collects the fee, so nobody asks for it again.
  expect(await world.requests('GetAdditionalFeePayeeByUserName')).toHaveLength(1)
  await button(page, '取消').click()
  // Once there is a price, the same power chosen again brings it.
  await world.recover()
  await pick(page, '功率(kw)', '11')
  const length = field(page, '车企套餐长度(m)')
  await expect(length).toContainText('30')
  // An earlier request for the same power that fails only now takes nothing away.
  const first = new Promise<Route>(
    (held) => void page.route('**/GetChargeGoodsPriceInfo*', held, { times: 1 }),
  )
  await pick(page, '功率(kw)', '7')
  const late = await first
  for (const power of ['11', '7']) await pick(page, '功率(kw)', power)
  await expect.poll(async () => (await world.requests('GetChargeGoodsPriceInfo')).length).toBe(5)
  await late.fulfill({ status: 500 })
  await expect(phone.toast).toContainText('商品信息获取失败')
  await expect(length).toContainText('30')
})

test('the first page tells that the buttons wait for the rules of the files, and asks again', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetExecuteResultByRules', status: 500, times: 3 })
  await phone.open(address, rowOf('CP-31'))
  const retry = page.getByRole('tabpanel').getByText('附件要求加载失败，点击重试').first()
  await expect(retry).toBeInViewport()
  await expect(button(page, '保存')).toBeDisabled()
  await world.fail({ path: 'GetExecuteResultByRules', delay: 1000, times: 3 })
  await retry.click()
  await expect(page.getByRole('tabpanel').getByText('附件要求加载中…').first()).toBeInViewport()
  await expect(button(page, '保存')).toBeEnabled()
  await expect(retry).toBeHidden()
})

test('an inspector fails an installation only with his reasons, and it keeps its code', async ({
  page,
  phone,
  world,
}) => {
  // The order already names the payee, so the failing request for it doesn't matter.
  await world.fail({ path: 'GetAdditionalFeePayeeByUserName', status: 400, body: ['未登记'] })
  await phone.open('#/generalBusiness/qualityInspection', rowOf('CP-31'))
  await button(page, '质检不通过').click()
  const confirm = button(page, '确定')
  await confirm.click()
  await expect(phone.toast).toHaveText('请选择安装驳回原因')
  await page.getByRole('checkbox', { name: '编码不符' }).click()
  await confirm.click()
  await expect(phone.toast).toHaveText('请填写不通过原因')
  await sheet(page).getByRole('textbox').fill('铭牌与编码不一致')
  await world.fail({ path: 'InstallQualityOrder', status: 500, times: 1 })
  await confirm.click()
  await expect(phone.toast).toHaveText('质检不通过失败')
  await confirm.click()
  expect(await phone.called('closePop')).toEqual([true])
  await expect(sheet(page)).toHaveCount(0)
  expect((await world.sent('InstallQualityOrder')).body).toMatchObject({
    operationType: 3,
    rejection: ['Reject001'],
    chpWorkOrderInfo: { lastAuditRejectRemark: '铭牌与编码不一致' },
    goodsInfoModelList: [{ workGoodsDetailList: [{ materialNo: 'PC-004' }] }, {}],
    resourcesList: [{ sourceType: 34 }, { sourceType: 33 }],
  })
})
