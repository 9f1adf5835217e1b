import type { Page, Route } from '@playwright/test'
import { expect, test } from '../fixture'
import { addPhoto, button, field, fillVisit, pick, sheet, turn } from './steps'

const address = '#/generalBusiness/createOrder'
const creating = (typeCode: string) => ({ person: 'dora', row: { typeCode } })

async function pickStore(page: Page, store: string) {
  await pick(page, '客户', '云杉融资租赁有限公司', '云杉')
  await pick(page, '门店', store)
}

test('an installation is created once and goes on to its first contact', async ({ page, phone, world }) => {
  await phone.open(address, creating('9856'))
  const goOn = button(page, '提交并首联')
  await field(page, '门店').click()
  await expect(phone.toast).toHaveText('请选择客户')
  /** Submits from the foot of the form, and expects the page to scroll to the missing field. */
  const misses = async (text: string, label: string) => {
    await page.evaluate(() => scrollTo(0, document.body.scrollHeight))
    await expect(field(page, label)).not.toBeInViewport()
    await goOn.click()
    await expect(phone.toast).toHaveText(text)
    await expect(field(page, label)).toBeInViewport({ ratio: 1 })
  }
  await misses('请选择客户', '客户')
  await pickStore(page, '无锡滨湖店')
  await expect(field(page, '结算单位')).toHaveClass(/clickable/)
  await pick(page, '结算单位', '无锡滨湖二手车服务部')
  await pick(page, '功率(kw)', '11')
  await pick(page, '甲方结算套餐长度(m)', '30')
  await pick(page, '品牌标准', '澜图新能源', '澜')
  await misses('请选择充电桩类型', '充电桩类型')
  await pick(page, '充电桩类型', '交流桩')
  await misses('请输入联系人姓名', '联系人')
  await fillVisit(page)
  await turn(page, '上门时间', '27日', '10时', '15分')
  await page.getByRole('radio', { name: '服务人员' }).click()
  await goOn.click()
  await expect(phone.toast).toContainText('授权书数量要求为')

  await addPhoto(page)
  await world.sent('AddResourceItem')
  await goOn.dblclick()
  await expect(page).toHaveURL(/#\/chargingPile\/firstContact\?id=CN-101$/)
  await expect(page.getByText('首联结果')).toBeVisible()
  await expect(page.getByPlaceholder('请输入姓名')).toHaveValue('王先生')
  const [sent, ...more] = await world.requests('AddOrder')
  expect(more).toEqual([])
  expect(sent!.body).toMatchObject({
    createType: 2,
    sourceType: 0,
    orderType: '9856',
    seller: 1,
    goodsSource: null,
    firstContact: 2,
    custSettleId: 'J5',
    cityName: '深圳市',
    areaCode: '',
    requiredTime: '2026-12-27T10:15:00.000Z',
    serviceSubject: [{ subjectCode: 'SJ1', subjectName: '私桩安装' }],
    workGoodsInfoJson: {
      power: '11',
      chargerType: '交流桩',
      pileWarrantyPeriod: '2年',
      brandName: '澜图新能源',
    },
    workResourceInfo: [{ sourceType: 28, resourceName: '授权书' }],
    dynamicFormData: { data: { controlsData: { tb_chargersite: { wechatNumber: null } } } },
  })
  expect(sent!.body).not.toHaveProperty('appCode')
  expect(await phone.calls('pageLoaded')).toHaveLength(2)
  expect(await phone.calls('closePop')).toEqual([])

  await page.goBack()
  await expect(goOn).toBeDisabled()
  await expect(button(page, '保存')).toBeDisabled()
})

test('our own piles are offered by their source, and a draft needs nothing', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(address, creating('9856'))
  await page.getByPlaceholder('若不填写，创建后将自动生成').fill('ZC 0815 ')
  await pickStore(page, '南京一店')
  await page.getByRole('radio', { name: 'Varnok', exact: true }).click()
  await field(page, '桩商品').click()
  await expect(phone.toast).toHaveText('请选择桩来源')
  await button(page, '取消').click()
  await page.getByRole('radio', { name: '分仓' }).click()
  await pick(page, '桩商品', '标准版')
  await pick(page, '门店', '苏州工业园区门店')
  await expect(field(page, '桩商品')).toContainText('标准版')
  await page.getByRole('radio', { name: '批发' }).click()
  await expect(field(page, '桩商品')).toContainText('请选择')
  await field(page, '桩商品').click()
  await expect(sheet(page).locator('.option')).toHaveText(['7kW 交流桩（批发装）', '11kW 交流桩'])
  await sheet(page).getByText('批发装').click()
  expect(await world.requests('GetGoodsPriceList')).toHaveLength(1)

  await world.fail({ path: 'AddOrderSave', status: 400, body: ['工单编号已存在'], times: 1 })
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单编号已存在')
  await button(page, '保存').click()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.sent('AddOrderSave')).body).toMatchObject({
    appCode: 'ZC 0815',
    seller: 0,
    goodsSource: 1,
    saleName: '7kW 交流桩（批发装）',
    custSettleId: 'J1',
    workResourceInfo: [],
  })
})

test('brands that could not be had offer another try', async ({ page, phone, world }) => {
  await world.fail({ path: 'GetiDictionaryByCode', status: 500 })
  await phone.open(address, creating('9856'))
  await field(page, '品牌标准').click()
  const retry = button(page, '加载失败，点击重试')
  await expect(retry).toBeVisible()
  await world.recover()
  await retry.click()
  await sheet(page).getByText('星驰汽车').click()
  await expect(field(page, '品牌标准')).toContainText('星驰汽车')
})

test('an order whose subjects can’t be read is saved without them, but not submitted', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetServiceAllSubjectList', status: 400, body: ['系统繁忙'] })
  await phone.open(address, creating('9856'))
  await expect(phone.toast).toHaveText('获取服务科目失败，系统繁忙')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择服务科目')
  await world.fail({ path: 'AddOrderSave', status: 400, body: ['请稍后再试'], times: 1 })
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('请稍后再试')
  expect((await world.sent('AddOrderSave')).body).toMatchObject({ serviceSubject: [] })

  await world.recover()
  await button(page, '保存').click()
  await phone.called('closePop')
  expect((await world.sent('AddOrderSave')).body).toMatchObject({ serviceSubject: [{ subjectCode: 'SJ1' }] })
})

test('the form by itself has no type and sends nothing', async ({ page, phone, world }) => {
  await phone.open('#/chargingPile/createOrder', { person: 'dora' })
  await pick(page, '功率(kw)', '11')
  await page.clock.runFor(2000)
  await expect(button(page, '保存')).toBeDisabled()
  expect(await world.requests('GeneralRule')).toEqual([])
})

test('shortly before midnight, the first visit offered is at midnight', async ({ page, phone }) => {
  await page.clock.setSystemTime('2026-12-26T23:50:00+08:00')
  await phone.open('#/chargingPile/createOrder', { person: 'dora' })
  await turn(page, '上门时间')
  await expect(field(page, '上门时间')).toContainText('2026-12-27 00:00')
})

test('an after-sale order takes materials from a warehouse', async ({ page, phone, world }) => {
  await phone.open(address, creating('9876'))
  await field(page, '服务科目').click()
  await page.getByText('充电桩检修').click()
  await expect(sheet(page)).toContainText('已选 1 项')
  await button(page, '确认').click()
  await expect
    .poll(async () => (await world.sent('GetFormCode')).query)
    .toMatchObject({ subjectCode: 'S20230904140819711A15178' })
  await expect(page.getByText('出货仓库')).toBeHidden()

  await pickStore(page, '南京一店')
  await expect(field(page, '结算单位')).toContainText('总部结算')
  await pick(page, '服务商品', '上门服务')
  // The price belongs to the settlement unit: another store clears the chosen product, the present one keeps it.
  await pickStore(page, '南京一店')
  await expect(field(page, '服务商品')).toContainText('上门服务')
  await pick(page, '门店', '苏州工业园区门店')
  await expect(field(page, '服务商品')).toContainText('请选择')
  await pick(page, '服务商品', '上门服务')
  await fillVisit(page)
  await page.locator('form-qn input').first().fill('无法启动充电')
  await button(page, '添加物料').click()
  await expect(phone.toast).toHaveText('请先选择出货仓库再选择物料')
  await pick(page, '出货仓库', '杭州萧山备件仓')

  const addBoard = async () => {
    await button(page, '添加物料').click()
    await pick(page, '新物料名称', '主控板')
  }
  await addBoard()
  await button(page, '请填写编码或扫码输入').click()
  await page.getByPlaceholder('请输入编码').fill('MB-0')
  await expect(phone.toast).toHaveText('抱歉,你查询的信息不存在')
  await world.sent('AppWebRenderLog')
  await page.getByPlaceholder('请输入编码').fill('MB')
  await sheet(page).getByText('MB-101').click()
  // The present choices confirmed again keep the row and its code.
  await pick(page, '新物料名称', '主控板')
  await pick(page, '出货仓库', '杭州萧山备件仓')
  await addBoard()
  await phone.set({ scans: ['MB-101'] })
  await button(page, '扫码').last().click()
  await expect(button(page, 'MB-101')).toHaveCount(2)
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('有编码同一物料下编码不可重复')

  await pick(page, '新物料名称', '防水密封圈')
  await field(page, '数量').locator('input').fill('1000')
  await button(page, '添加物料').click()
  await button(page, '删除物料3').click()
  await button(page, '确定').click()
  await button(page, '提交').click()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.sent('AddAfterSaleOrder')).body).toMatchObject({
    ifSubmit: true,
    workOrderInfo: { warehouseId: 'W1', orderType: '9876' },
    goodsInfoModelList: [
      {
        goodsInfoModel: { extraJsonModel: { chpShippingWarehouseId: 'W12' } },
        workGoodsDetailList: [
          { materialId: 'M-BOARD', amount: 1, materialNo: 'MB-101', warehouseId: 'W12' },
          { materialId: 'M-SEAL', amount: 999, materialNo: null },
        ],
      },
      { goodsInfoModel: { goodsType: 29, goodsPriceId: 'P31' } },
    ],
    ResourcesList: [],
  })
  expect(await phone.calls('pageLoaded')).toHaveLength(1)
})

test('a save waits for the settlement unit, and nothing is chosen behind it', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(address, creating('9876'))
  await field(page, '服务科目').click()
  await page.getByText('充电桩检修').click()
  await button(page, '确认').click()
  await expect(sheet(page)).toHaveCount(0)
  await pickStore(page, '南京一店')
  await pick(page, '出货仓库', '杭州萧山备件仓')
  await button(page, '添加物料').click()
  await world.fail({ path: 'GetCustSettleId', delay: 500, times: 1 })
  await pick(page, '门店', '苏州工业园区门店')
  const list = new Promise<Route>((held) => void page.route('**/GetOwnerStockMaterial*', held))
  await field(page, '新物料名称').click()
  const stock = await list
  await world.fail({ path: 'AddAfterSaleOrder', status: 400, body: ['系统繁忙'], held: true, times: 1 })
  await button(page, '保存').click()
  expect((await world.sent('AddAfterSaleOrder')).body).toMatchObject({
    workOrderInfo: { custSettleId: 'J1' },
  })
  const answered = page.waitForResponse(/GetOwnerStockMaterial/)
  await stock.continue()
  await (await answered).finished()
  await expect(button(page, '添加物料')).toHaveCSS('pointer-events', 'none')
  await world.release()
  await expect(phone.toast).toHaveText('系统繁忙')
  await expect(sheet(page)).toHaveCount(0)
})
