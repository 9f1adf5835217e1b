import { expect, test } from '../fixture'
import { creating } from './creationSteps'
import { answer, passTimeUntil, question } from './deviceSteps'
import { timeOutOnce } from './gateway'

const address = '#/addOrder'
const add = 'InstallOrder/AddOrder'

test('an order of a cooperation product is created', async ({ page, phone, world }) => {
  const { button, field, fill, pick, pickStore, addProduct, fillVisit } = creating(page)
  await phone.open(address, { person: 'gus' })
  await button('添加').click()
  await expect(phone.toast).toHaveText('请选择结算单位')
  const settings = 'GetCustConfigureByCust'
  await world.fail({ path: settings, status: 500, times: 1 })
  await pickStore()
  const products = [
    { coopProductId: 'CP-0', coopProductName: null },
    { coopProductId: 'CP-1', coopProductName: '有线定位终端 W200' },
  ]
  await world.fail({ path: 'GetCoopProductsByModel', status: 200, body: products, times: 1 })
  await addProduct()
  expect((await world.sent('GetCustSettleId')).body).toEqual({ id: 'S1', systemName: 1 })
  expect((await world.sent('GetBrandNameByModel')).body).toEqual({
    custSettleId: 'J1',
    coopProductId: 'CP-1',
  })

  // The present product keeps its brand, another one of the same name doesn't.
  await button('添加').click()
  await pick('产品', '有线定位终端 W200')
  await expect(field('品牌')).toContainText('Varnok')
  const namesake = { ...products[1], coopProductId: 'CP-9' }
  await world.fail({ path: 'GetCoopProductsByModel', status: 200, body: [namesake], times: 1 })
  await pick('产品', '有线定位终端 W200')
  await expect(field('品牌')).toContainText('请选择')
  // Leaving the subjects' screen without confirming empties the list.
  await phone.back()
  await expect(page.getByText('暂无服务科目')).toBeVisible()
  await button('下一步').click()
  await expect(phone.toast).toHaveText('请添加服务科目')
  await addProduct()
  // Another store empties the list as well: its settlement unit may not offer the product. The present one keeps it,
  // and only has looked up again what could not be had.
  for (let time = 0; time < 2; time++) await pickStore()
  await expect(page.getByText('品牌 - Varnok')).toBeVisible()
  await expect.poll(() => world.requests(settings)).toHaveLength(2)
  await pick('门店', '云杉租赁南京一店')
  await expect(page.getByText('暂无服务科目')).toBeVisible()
  await addProduct()
  await fill('工单编号', 'AZ20261226000204')
  await button('下一步').click()
  await expect(phone.toast).toHaveText('同一客户下不能存在重复的工单编号')
  await fill('工单编号', '')
  await button('下一步').click()

  await button('提交').click()
  await expect(phone.toast).toHaveText('请填写联系人')
  await fillVisit()
  await expect(page.getByRole('radio', { name: '否' })).toBeChecked()
  await phone.back()
  await phone.back()
  await answer(page, '是否放弃所有的填写内容', '继续填写')
  await button('下一步').click()
  await expect(field('要求时间')).toContainText('2026-12-27 10:15')

  await button('提交').dblclick()
  await expect(phone.toast).toHaveText('提交成功')
  expect(await phone.called('paymentBack')).toEqual([false])
  const [sent, ...more] = await world.requests(add)
  expect(more).toEqual([])
  expect(sent!.body).toMatchObject({
    workCreditInfo: null,
    workServiceInfo: { privoder: 0, serviceType: 4 },
    workOrderInfo: { custSettleId: 'J1', installTime: '2026-12-27T10:15:00.000Z', areaName: '滨江区' },
    workFeeInfo: { payType: 2, payTypeName: '周期结算' },
    workGoodsInfo: [{ showGood: false, workGoodsInfo: { coopProductId: 'CP-1', goodsSource: 0 } }],
  })
  expect((await world.sent('WorkflowRuntime/Submit')).body).toEqual({
    TargetEntityId: 'NEW-301',
    WorkflowItemCode: 'Install001',
  })
})

test('a store’s prepaid order is created once, whatever fails, and leads on to its payment', async ({
  page,
  phone,
  world,
}) => {
  const { button, field, choose, addProduct, fillVisit } = creating(page)
  await phone.open(address, { roles: ['ROLES_MD'] })
  await expect(field('门店')).toHaveText(/华岳金融杭州滨江直营中心/)
  await expect(field('门店')).toHaveClass(/disabled/)
  await addProduct()
  await choose('商用车')
  await button('下一步').click()
  await expect(button('提交')).toBeVisible()

  // Going back loads the store again: its late response must not empty the subjects that are being edited.
  await world.fail({ path: 'GetCustStoreInfoBydepartId', delay: 1500, times: 1 })
  await phone.back()
  await button('添加').click()
  await expect(button('删除')).toBeVisible()
  await expect
    .poll(async () => (await world.requests('GetChildStoreById')).map((request) => request.status))
    .toEqual([200, 200])
  await page.clock.runFor(500)
  await button('确认').click()
  await world.fail({ path: 'GetUserAppRoles', held: true, times: 1 })
  await button('下一步').click()

  await fillVisit()
  await choose('客户团队')
  // The submit waits for the user's roles, which decide whether he receives the order.
  await button('提交').click()
  await page.clock.runFor(1000)
  expect(await world.requests('CheckCustBalanceType')).toEqual([])
  await world.release()
  await expect(field('接单人')).toContainText('张三')

  // The back button closes the question without giving either answer.
  await expect(question(page)).toContainText('本单为预付款工单')
  await phone.back()
  await expect(question(page)).toHaveCount(0)
  expect(await world.requests(add)).toEqual([])

  await world.fail({ path: 'WorkflowRuntime/Submit', body: ['流程引擎繁忙'], times: 1 })
  await button('提交').click()
  await answer(page, '本单为预付款工单', '去付款')
  await expect(phone.toast).toHaveText('流程引擎繁忙')
  await world.fail({ path: 'CheckCanAccept', body: ['查询失败'], times: 1 })
  await button('提交').click()
  await expect(phone.toast).toHaveText('查询失败')
  await world.fail({ path: 'CheckCanAccept', status: 200, body: false, times: 2 })
  await button('提交').click()
  await expect(phone.toast).toHaveText('正在跳转，请稍等……')
  await button('提交中…').click({ force: true })
  // The payment also opens over another screen.
  await phone.go('#/tools')
  await passTimeUntil(page, /￥|¥/)
  await expect(page).toHaveURL(/orderPayment\/NEW-301\?id=NEW-301&orderType=0101&custId=J3&isCust=1$/)

  expect((await world.requests(add)).map(({ body }) => body)).toMatchObject([
    { lockStore: true, workTagInfo: { typeCode: 'SYC', typeName: '商用车' } },
  ])
  expect((await world.requests('StartReceiveByAuto')).map(({ body }) => body)).toEqual([
    { workOrderId: 'NEW-301', userId: 'U1', userName: '张三', loginName: 'zhangsn007', targetStatus: 6 },
  ])
  expect(await world.requests('WorkflowRuntime/Submit')).toHaveLength(2)
  await phone.back()
  await phone.called('close')
})

test('lost answers create no second order, and a known VIN is told', async ({ page, phone, world }) => {
  const { button, field, fill, pick, pickStore, addProduct, fillVisit } = creating(page)
  await phone.open(address, { person: 'gus' })
  await pick('客户', '安桥国际融资租赁（天津）有限公司', '安桥')
  await fill('合同编号', 'AQ-1')
  await pickStore()
  await addProduct()
  await fill('工单编号', 'K-1')
  await button('下一步').click()
  await fillVisit()
  await fill('车架号', 'LSVAB2BR6KN123456')

  await timeOutOnce(page, add)
  await button('提交').click()
  await expect(phone.toast).toHaveText('服务器异常,请稍后再试')
  await button('提交').click()
  await expect(phone.toast).toHaveText('同一客户下不能存在重复的工单编号')
  expect((await world.requests(add)).map(({ body }) => body)).toMatchObject([{ custColumnInfo: [] }])

  await phone.back()
  await fill('工单编号', 'K-2')
  await button('下一步').click()
  const start = 'WorkflowRuntime/Submit'
  await timeOutOnce(page, start)
  await world.fail({ path: start, held: true, times: 1 })
  await button('提交').click()
  await expect(phone.toast).toContainText('工单车架号存在重复，已转交后台')
  await world.release()
  await expect(phone.toast).toHaveText('服务器异常,请稍后再试')
  await fill('详细地址', '江南大道1号')
  await button('提交').click()
  await expect(phone.toast).toHaveText('同一客户下不能存在重复的工单编号')
  await fill('详细地址', '江南大道3688号')
  await phone.back()
  await button('下一步').click()
  await button('提交').click({ trial: true })
  await page.clock.pauseAt('2026-12-26T10:00:00+08:00')
  await button('提交').click()
  await expect
    .poll(() => page.clock.runFor(10).then(() => phone.toast.allTextContents()))
    .toEqual(['提交成功'])
  expect(await world.requests(start)).toHaveLength(1)
  await expect(field('联系人').getByRole('textbox')).toHaveValue('王先生')
  await page.clock.resume()
  await phone.called('paymentBack')
  await expect(field('联系人').getByRole('textbox')).toHaveValue('')
})

test('a unit that is found late leaves the chosen way of settling alone', async ({ page, phone, world }) => {
  const { button, field, pick, pickStore, addProduct } = creating(page)
  const unit = 'GetCustSettleId'
  await phone.open(address, { person: 'fay' })
  await pickStore()
  await addProduct()
  await button('下一步').click()
  await expect(button('提交')).toBeVisible()
  // The user's roles are asked for again, too, but "下一步" waits for them only once.
  for (const path of [unit, 'GetUserAppRoles']) await world.fail({ path, held: true, times: 1 })
  await page.clock.pauseAt('2026-12-26T10:00:00+08:00')
  await phone.back()
  await page.clock.runFor(500)
  await button('下一步').click()
  await expect.poll(() => page.clock.runFor(10).then(() => button('提交').isVisible())).toBe(true)
  await page.clock.resume()
  await pick('结算方式', '货到付款')
  expect((await world.sent(unit)).status).not.toBe(200)
  await world.release()
  await expect.poll(async () => (await world.sent(unit)).status).toBe(200)
  await page.clock.runFor(100)
  await expect(field('结算方式')).toContainText('货到付款')
})

test('goods of the mall get their insurance, and the insurance its premium', async ({
  page,
  phone,
  world,
}) => {
  const { button, sheet, field, fill, choose, take, pick, pickStore, fillVisit } = creating(page)
  const lastPrices = async () => (await world.sent('GetGoodsPriceListByMall')).body
  await phone.open(address, { person: 'fay' })
  await pickStore('云杉租赁无锡滨湖店')
  await expect(field('结算单位')).toHaveClass(/clickable/)
  await pick('结算单位', '云杉租赁无锡分公司')
  await button('添加').click()
  await choose('批发货品')
  await button('添加').click()
  await take('无线长待机版 N35')
  await button('确认').click()
  await button('添加').click()
  await field('商品').click()
  await sheet.getByRole('searchbox').fill('w2')
  await take('有线保障版 W200')
  expect(await lastPrices()).toMatchObject({
    custSettleId: 'J4',
    orderType: 2,
    goodsType: 0,
    priceTypes: [0, 1],
  })
  await button('确认').click()
  await expect(phone.toast).toHaveText('请选择保险')
  await phone.back()
  await button('下一步').click()
  await expect(phone.toast).toHaveText('请选择保险')
  await button('添加').click()

  await field('保险').click()
  await pick('保险类型', 'Pavono服务')
  await page.getByText('请选择具体保险').click()
  await take('Pavono安心版')
  // The present type chosen again keeps the insurance.
  await field('保险类型').click()
  await page.getByRole('dialog', { name: '保险类型' }).getByText('Pavono服务').click()
  expect(await lastPrices()).toEqual({
    custSettleId: 'J4',
    goodsType: 27,
    minValidityTime: expect.any(String),
  })
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect(sheet).toHaveCount(0)
  await choose('分仓货品')
  await answer(page, '是否更换设备来源', '取消')
  await expect(page.getByRole('radio', { name: '批发货品' })).toBeChecked()
  // The present source pressed again forgets which insurance was chosen, until it is chosen anew.
  await choose('批发货品')
  await page.getByRole('button', { name: '保险 请选择' }).click()
  await pick('保险类型', 'Pavono服务')
  await page.getByText('请选择具体保险').click()
  await take('Pavono安心版')
  await sheet.getByRole('button', { name: '确认' }).click()
  await expect(sheet).toHaveCount(0)
  await button('确认').click()
  await expect(page.getByText('保险 - Pavono安心版')).toBeVisible()
  await world.fail({ path: 'GetAuthorizationByNameAndCust', status: 500, times: 2 })
  await button('下一步').click()

  await fillVisit()
  await fill('车主', '李娜')
  await fill('车主电话', '138****5678')
  await choose('新车')
  await choose('身份证')
  await fill('证件号', '32010219900101123x')
  await fill('开票价格（元）', '150000.5')
  await fill('贷款金额（元）', '100000')
  await field('第一受益人').click()
  await sheet.getByRole('button', { name: '加载失败，点击重试' }).click()
  await take('苏南银行无锡分行')
  await pick('结算方式', '货到付款')
  const pickModel = async (model: string) => {
    await field('车型').click()
    for (const name of ['奥迪', 'A4L', model])
      await page.locator('.van-cell:visible').getByText(name, { exact: true }).click()
    await expect(field('车型')).toContainText(model)
  }
  await pickModel('未定义车型')
  await button('提交').click()
  await expect(phone.toast).toHaveText('包含保险时请选择具体车型')
  await pickModel('2025款 1.5T 自动豪华型')

  await pick('贷款期限（月）', '18')
  await expect(field('保险期限（年）')).toHaveText(/2$/)
  await choose('全款')
  await choose('分期')
  await expect(field('贷款期限（月）')).toContainText('请选择')
  await button('提交').click()
  await expect(phone.toast).toHaveText('请选择贷款期限')
  await pick('贷款期限（月）', '18')
  await button('提交').click()
  await expect(phone.toast).toHaveText('请填写结算方式修改原因')
  await page.getByPlaceholder('请输入修改原因').fill('客户要求')
  await button('提交').click()
  await phone.called('paymentBack')
  expect((await world.sent('GetZXPriceByFormula')).body).toMatchObject({
    compenUnitId: 'B1',
    goodsType: 27,
    serviceYears: 2,
    loanAmount: '100000',
    invoicingPrice: '150000.5',
  })
  expect((await world.sent(add)).body).toMatchObject({
    goodsSource: 1,
    insuranceType: 27,
    settleMark: true,
    remarkInfo: { type: 6, remark: '客户要求' },
    workFeeInfo: { payType: 1 },
    workGoodsInfo: [
      { groupCode: 1, workGoodsInfo: { goodsId: 'G3', goodsPriceId: 'P-G3' } },
      { groupCode: 1, workInsurInfo: { insuranceType: 27, insurancePeriod: 2, liabilityPrice: 88 } },
    ],
  })
})

test('an insurance period that could not be read is asked for with the next choice', async ({
  page,
  phone,
  world,
}) => {
  const { button, sheet, field, choose, take, pick, pickStore } = creating(page)
  await phone.open(address, { person: 'fay' })
  await pickStore('云杉租赁无锡滨湖店')
  await expect(field('结算单位')).toHaveClass(/clickable/)
  await pick('结算单位', '云杉租赁无锡分公司')
  await button('添加').click()
  await choose('批发货品')
  await button('添加').click()
  await take('有线标准版 W200')
  await button('确认').click()
  const insure = async (type: string, name: string) => {
    await button('添加').click()
    await page.locator('.van-field:visible', { hasText: '保险' }).click()
    await pick('保险类型', type)
    await page.getByText('请选择具体保险').click()
    await take(name)
    await sheet.getByRole('button', { name: '确认' }).click()
    await expect(sheet).toHaveCount(0)
    await button('确认').click()
  }
  await insure('责信险', '责信险标准版')
  const Data = { GoodsDetails: [{ MaterialId: 'M-POLICY', MaterialTypeCode: '030102' }] }
  await world.fail({ path: 'GetGoodsDetailsById', held: true, status: 500, times: 1 })
  await world.fail({ path: 'GetGoodsDetailsById', status: 200, body: { Data } })
  await world.fail({ path: 'v1/material/', status: 500, times: 1 })
  await button('下一步').click()
  // The submit waits for the lookup, and a step back for the submit.
  await button('提交').click()
  await phone.back()
  await expect(phone.toast).toHaveText('正在处理，请稍候')
  await world.release()
  await pick('贷款期限（月）', '12')
  await expect(phone.toast).toHaveText('获取保险期限失败')
  await expect(field('保险期限（年）')).toContainText('加载失败，点击重试')
  await pick('贷款期限（月）', '18')
  await expect(field('保险期限（年）')).toHaveText(/3$/)

  // The insurance of the car itself keeps its chosen period, also when the periods can't be loaded again.
  await button('上一步').click()
  await insure('盗抢险', '盗抢险三年期')
  await world.recover()
  await world.fail({ path: 'GetGoodsDetailsById', held: true, times: 1 })
  await button('下一步').click()
  // The loan decides only until the insurance's own period is known.
  await pick('贷款期限（月）', '12')
  await expect(field('保险期限（年）')).toHaveText(/1$/)
  await button('上一步').click()
  await world.release()
  await button('下一步').click()
  await expect(field('保险期限（年）')).toHaveText(/3$/)
  await pick('保险期限（年）', '2')
  await button('上一步').click()
  await button('下一步').click()
  await field('保险期限（年）').click()
  await expect(sheet.getByText('3', { exact: true })).toBeVisible()
  await sheet.getByText('取消').click()
  await expect(field('保险期限（年）')).toHaveText(/2$/)
  await button('上一步').click()
  await world.recover()
  await world.fail({ path: 'GetGoodsDetailsById', status: 500 })
  await button('下一步').click()
  await expect(phone.toast).toHaveText('服务器异常,请稍后再试')
  await expect(field('保险期限（年）')).toHaveText(/2$/)

  // Without a material, the loan decides the period, also when the form is shown again.
  await world.recover()
  await world.fail({ path: 'GetGoodsDetailsById', status: 400 })
  await pick('贷款期限（月）', '18')
  await expect(field('保险期限（年）')).toHaveText(/2$/)
  await button('上一步').click()
  await button('下一步').click()
  await pick('保险期限（年）', '1')

  // A chosen period also stays when the next choices repeat a failed lookup, whether that fails again or not.
  await button('上一步').click()
  await world.recover()
  const details = 'GetGoodsDetailsById'
  await world.fail({ path: details, status: 500, times: 2 })
  const before = (await world.requests(details)).length
  await button('下一步').click()
  for (const [place, months] of ['24', '36'].entries()) {
    await expect.poll(() => world.requests(details)).toHaveLength(before + place + 1)
    await expect(phone.toast).toHaveText('服务器异常,请稍后再试')
    await pick('贷款期限（月）', months)
    await expect(field('保险期限（年）')).toHaveText(/1$/)
  }
  await field('保险期限（年）').click()
  await expect(sheet.getByText('3', { exact: true })).toBeVisible()
})

test('a store with branches picks among them, and leaves unasked while nothing is entered', async ({
  page,
  phone,
  world,
}) => {
  const { sheet, field, take } = creating(page)
  await phone.open(address, { person: 'ben', roles: ['ROLES_MDCK'] })
  await expect(field('客户')).toContainText('云杉融资租赁有限公司')
  await phone.back()
  await phone.called('close')

  const Data = [
    { Id: 'S0', StoreName: null, StoreCode: null },
    { Id: 'S2', StoreName: '云杉租赁南京一店', StoreCode: 'S2' },
  ]
  await world.fail({ path: 'GetChildStoreById', status: 200, body: { Data } })
  await phone.open(address, { person: 'ben' })
  await expect(field('客户')).toContainText('云杉融资租赁有限公司')
  await expect(field('门店')).toHaveClass(/clickable/)
  await field('门店').click()
  await expect(sheet.getByText(/^云杉租赁/)).toHaveText(['云杉租赁苏州工业园区门店', '云杉租赁南京一店'])
  await take('云杉租赁南京一店')
  await expect(field('结算单位')).toContainText('总部结算')
  expect(await world.requests('GetCustStoreByCustId')).toEqual([])
  await phone.back()
  await answer(page, '是否放弃所有的填写内容', '返回')
  await phone.called('close')
})

test('a store’s own people get their store, also while they choose and after a failure', async ({
  page,
  phone,
  world,
}) => {
  const { button, sheet, field, take } = creating(page)
  const own = /华岳金融杭州滨江直营中心/
  await world.fail({ path: 'GetUserAppRoles', held: true })
  await phone.open(address, { roles: ['ROLES_MD'] })
  await field('客户').click()
  await sheet.getByRole('searchbox').fill('云杉')
  await world.release()
  await expect(field('门店')).toHaveText(own)
  await take('云杉融资租赁有限公司')
  await expect(field('门店')).toHaveText(own)

  await world.fail({ path: 'GetCustStoreInfoBydepartId', status: 500, times: 1 })
  await phone.open(address)
  await button('客户信息加载失败，点击重试').click()
  await expect(field('门店')).toHaveText(own)
})

test('a client’s own people are asked for the number that it wants', async ({ page, phone, world }) => {
  const Data = { Id: 'CR0000000575', CustName: '安桥国际融资租赁（天津）有限公司' }
  await world.fail({ path: 'GetCustActivesInfoByDepartId', status: 200, body: { Data } })
  await world.fail({ path: 'GetUserAppRoles', held: true })
  const { button, field, fill, pickStore, addProduct } = creating(page)
  await phone.open(address, { roles: ['ROLES_KU'] })
  // Another customer's store, chosen before their roles are known, doesn't stay under their own name. "下一步" waits for
  // that: the second part would send the order without a store.
  await pickStore()
  await addProduct()
  await button('下一步').click()
  await page.clock.runFor(1000)
  await world.release()
  await expect(phone.toast).toHaveText('请选择门店')
  await fill('合同编号', 'AQ-1')
  await expect(field('门店')).toContainText('请选择')
})

test('a store whose name is missing at the servers can order, too', async ({ page, phone, world }) => {
  const { button, addProduct } = creating(page)
  const Data = { Id: 'S3', StoreName: null, StoreCode: 'S3', CustomerId: 'C2', CustName: '华岳汽车金融' }
  await world.fail({ path: 'GetCustStoreInfoBydepartId', status: 200, body: { Data } })
  await phone.open(address, { roles: ['ROLES_MD'] })
  await addProduct()
  await button('下一步').click()
  await expect(button('提交')).toBeVisible()
})
