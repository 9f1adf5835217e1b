import { expect, test } from '../fixture'
import { answer, button, codeField, command, photograph, pick, scan, search, sheet } from './deviceSteps'

const save = 'OverhaulOrder/SaveRecordByChange'
const submit = 'OverhaulOrder/SubmitOverhaul'
const [device, card] = ['有线定位终端 W200(新)', '物联网卡(新)']

test('a device is replaced at the customer’s cost', async ({ phone, world, page }) => {
  const id = '0102-site'
  await phone.open(`#/orderOverhaul/${id}`)
  await button(page, '确认').click()
  await page.getByText('请选择故障诊断').click()
  await expect(phone.toast).toHaveText('请选择检修方案')

  await pick(page, '处理方案', '付费更换主机和卡')
  expect((await world.sent('GetGoodsPriceListByPay')).body).toEqual({
    PayListType: 1,
    MaterialTypeCode: '010101',
    CustSettleId: 'J1',
  })
  // The refused payment scrolls to the missing field: the second tap must not open a field that is now in its place.
  await button(page, '客户付款').dblclick({ delay: 60 })
  await expect(phone.toast).toHaveText('故障诊断不能为空')
  await page.clock.runFor(500)
  await expect(sheet(page)).toHaveCount(0)
  async function chooseFault() {
    await page.getByText('请选择故障诊断').click()
    await sheet(page).getByText('外部原因').click()
    await expect(sheet(page).locator('.option')).toHaveText(['设备被拆除', '设备进水'])
    await sheet(page).getByText('设备进水').click()
    await button(page, '确定').click()
  }
  await chooseFault()
  await pick(page, '安装位置', '副驾驶手套箱后方')
  await button(page, '客户付款').click()
  await expect(phone.toast).toHaveText('当前检修方案，必须选择付费更换商品')
  await pick(page, '付费补装商品', '有线定位终端 W200（含卡）')
  await scan(page, device)
  await expect(codeField(page, card)).toContainText('89860000000000000053')

  // The present choices tapped again empty nothing, but "确定" without a choice empties the fault.
  await pick(page, '处理方案', '付费更换主机和卡')
  await pick(page, '付费补装商品', '有线定位终端 W200（含卡）')
  await page.getByRole('tabpanel').getByText('设备进水').click()
  await button(page, '确定').click()
  await expect(sheet(page)).toHaveCount(0)
  await chooseFault()
  await expect(codeField(page, card)).toContainText('89860000000000000053')

  // The entries are not saved yet: a look at the reference files must not lose them.
  await page.getByText('参考附件').click()
  await expect(page).toHaveURL(/attachmentReferrence/)
  await page.goBack()
  await photograph(page, '施工信息', 1)
  expect(await world.requests('OverhaulOrder/GetOrderInfo')).toHaveLength(1)
  await photograph(page, '附件', 1)
  await page.getByRole('tab', { name: '施工信息' }).click()

  // The customer can pay before the power cut test.
  await button(page, '客户付款').click()
  await expect(button(page, '取消支付')).toBeVisible()
  const linked = { workFixGoodsId: '2-21-1', fixPlanCode: 'JX010200-F02', brandCode: 'PP001001' }
  expect((await world.sent('OverhaulOrder/AddFeeInfo')).body).toMatchObject({
    workGoodsInfo: [
      {
        fixGoodsInfos: [{ id: '2-21-1', goodsPriceId: 'PP1', fixType: 2 }],
        workGoodsDetail: [{ fixDetailInfo: linked }, { fixDetailInfo: linked }],
      },
    ],
  })
  expect(await world.requests(save)).toEqual([])
  await world.patchOrder(id, { record: { workFeeInfo: { payStatus: 1 } } })
  await page.clock.fastForward(5000)
  await button(page, '完成').click()
  await expect(page.getByText('已付款')).toBeVisible()

  // Opened anew, the form gets all entries back from the servers.
  await phone.open(`#/orderOverhaul/${id}`)
  await button(page, '确认').click()
  const form = page.getByRole('tabpanel')
  await expect(form).toContainText(/副驾驶手套箱后方.*设备进水.*（含卡）.*860000000000051/s)
  await expect(form.locator('.van-field--disabled', { hasText: '处理方案' })).toBeVisible()

  await search(page, card, '89860000000000000054')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('断油电未测试完成，无法提交工单')
  await command(page, '断油电')
  await codeField(page, card).click()
  await expect(phone.toast).toHaveText('当前处于断油电测试过程中，无法修改设备号/卡号')
  await command(page, '恢复油电')
  await button(page, '提交').click()
  await answer(page, '【89860000000000000054】与该设备获取的卡号不一致，请确认是否提交。', '提交')
  await phone.called('close')
  const newPiece = { newMaterialNo: '860000000000051', newLocationId: 'L2', fixDescCode: 'FixDesc030300' }
  expect((await world.sent(submit)).body).toMatchObject({
    workGoodsInfo: [{ workGoodsDetail: [{ materialNo: '860000000000009', fixDetailInfo: newPiece }, {}] }],
  })
})

test('paid goods that are found late open no sheet over another screen', async ({ phone, world, page }) => {
  const path = 'GetGoodsPriceListByPay'
  await phone.open('#/orderOverhaul/0102-site')
  await button(page, '确认').click()
  await world.fail({ path, status: 400, times: 1 })
  await pick(page, '处理方案', '付费更换主机和卡')
  await expect(phone.toast).toBeVisible()

  await world.fail({ path, held: true, times: 1 })
  const found = page.waitForResponse((reply) => reply.url().includes(path))
  await page.getByText('付费补装商品').click()
  await page.getByText('参考附件').click()
  await expect(page.getByText('原安装位置')).toBeVisible()
  await world.release()
  await (await found).finished()
  // The form has to read the answer before the user is back.
  await page.clock.runFor(300)
  await page.goBack()
  await expect(page.getByText('付费补装商品')).toBeVisible()
  await expect(sheet(page)).toHaveCount(0)

  // The same goods chosen again repeat only a lookup that has failed.
  const lookups = () => world.requests('GetGoodsPriceDetailByPay')
  await world.fail({ path: 'GetGoodsPriceDetailByPay', status: 400, body: ['商品服务繁忙'], times: 1 })
  await pick(page, '付费补装商品', '有线定位终端 W200（含卡）')
  await expect(phone.toast).toContainText('商品服务繁忙')
  await pick(page, '付费补装商品', '有线定位终端 W200（含卡）')
  await expect.poll(lookups).toHaveLength(2)
  await pick(page, '付费补装商品', '有线定位终端 W200（含卡）')
  await page.clock.runFor(500)
  expect(await lookups()).toHaveLength(2)
})

test('a fault is told in the fitter’s own words, and old data stand in the way', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
  await world.fail({ path: 'GetRuleByLocation', status: 400, body: ['配置服务繁忙'], times: 1 })
  await phone.open('#/orderOverhaul/0102-site')
  await button(page, '重新加载').click()
  await button(page, '确认').click()
  await pick(page, '处理方案', '现场修复')
  await page.getByText('请选择故障诊断').click()
  await page.getByText('其他', { exact: true }).click()
  await page.getByText('其他（可编辑）').click()
  await button(page, '确定').click()
  await expect(phone.toast).toHaveText('其他原因不能为空')
  await page.getByPlaceholder('请输入备注').fill('插头氧化')
  await button(page, '确定').click()

  await world.fail({ path: submit, status: 400, body: ['设备状态异常'] })
  await world.fail({ path: 'CheckOldMaterialExist', status: 200, body: { Data: false } })
  await button(page, '提交').click()
  await answer(page, '原设备中存在旧数据，请联系运维处理！', '确认')
  await phone.back()
  await phone.called('close')
  expect((await world.sent(save)).body).toMatchObject({
    workGoodsInfo: [
      { workGoodsDetail: [{ fixDetailInfo: { fixDescCode: 'FixDesc040300', fixDescName: '插头氧化' } }, {}] },
    ],
  })
})

test('another brand’s device is repaired with parts, or replaced by a typed number', async ({
  phone,
  world,
  page,
}) => {
  const address = '#/orderOverhaul/0102-other'
  const savedRow = async () => {
    await button(page, '保存').click()
    await expect(phone.toast).toHaveText('检修备案保存成功')
    const { body } = await world.sent(save)
    return (body as { workGoodsInfo: { workGoodsDetail: object[] }[] }).workGoodsInfo[0]!.workGoodsDetail[0]
  }
  await phone.open(address)
  await button(page, '确认').click()
  await pick(page, '处理方案', '付费维修')
  await page.getByText('其他配件', { exact: true }).click()
  for (const part of ['电源', '保险丝', '保险丝', '扎带'])
    await sheet(page).locator('.van-cell').getByText(part, { exact: true }).click()
  await button(page, '确定').click()
  await page.getByText('维修项目').click()
  await page.getByText('更换备用电池').click()
  await button(page, '确定').last().click()
  expect(await savedRow()).toMatchObject({
    fixDetailParts: '保险丝*2，扎带*1',
    otherGoodsInfos: [{ GoodsId: 'G12', GoodsPriceId: 'P12', FixType: 0 }],
    fixDetailInfo: { newLocationId: 'locationsign', newLocationName: '后备箱备胎槽' },
  })

  // A look at the list takes away no repair that the mall no longer sells.
  const others = { Data: [{ GoodsId: 'G99', GoodsName: '更换天线' }] }
  await world.fail({ path: 'GetGoodsPriceList', status: 200, body: others, times: 1 })
  await page.getByText('更换备用电池').click()
  await expect(page.getByText('更换天线')).toBeVisible()
  await button(page, '确定').last().click()
  await expect(page.getByText('更换天线')).toHaveCount(0)
  await expect(page.getByText('更换备用电池')).toBeVisible()

  await phone.open(address)
  await button(page, '确认').click()
  await page.getByText('其他配件', { exact: true }).click()
  await sheet(page).locator('.van-button', { hasText: '保险丝' }).first().click()
  await button(page, '确定').click()
  await pick(page, '处理方案', '更换设备')
  await pick(page, '品牌(新)', '其他品牌')
  await page.getByPlaceholder('请填写编码或扫码输入').fill('T30001')
  expect(await savedRow()).toMatchObject({
    fixDetailParts: '保险丝*1，扎带*1',
    otherGoodsInfos: [],
    fixDetailInfo: { brandCode: 'PP001002', newMaterialNo: 'T30001', newMaterialTypeCode: '010101' },
  })

  // Without the list of plans, the saved work is still there.
  await page.route('**/GetListByPreCode?code=JX', (route) => route.fulfill({ status: 400, json: [] }))
  await phone.open(address)
  await expect(phone.toast).toHaveText('抱歉,你查询的信息不存在')
  await button(page, '确认').click()
  await expect(page.getByText('更换设备', { exact: true })).toBeVisible()
})

test.describe('a form that is opened once more', () => {
  const lookup = 'GetRuleByLocation'

  test.beforeEach(async ({ phone, world, page }) => {
    await phone.open('#/orderDetail/0102-site?orderType=0102')
    await button(page, '提交结果').click()
    await button(page, '确认').click()
    await phone.back()
    await expect(page).toHaveTitle('工单详情')
    await world.fail({ path: lookup, status: 500, held: true, times: 1 })
  })

  test('is not shown without its devices if they could not be read, however soon it is opened again', async ({
    phone,
    world,
    page,
  }) => {
    await button(page, '提交结果').click()
    await expect.poll(() => world.requests(lookup)).toHaveLength(2)
    // Unlike `phone.back()`, this step back doesn't call the form's back function.
    await page.goBack()
    await expect(page).toHaveTitle('工单详情')
    await page.route(
      '**/OverhaulOrder/GetOrderInfo?*',
      async (route) => {
        await world.release()
        await expect(phone.toast).toContainText('服务器异常')
        await route.continue()
      },
      { times: 1 },
    )
    await button(page, '提交结果').click()
    await expect(page.getByText('处理方案')).toBeVisible()
  })

  test('keeps what is entered while it still looks up its devices, though that fails', async ({
    phone,
    world,
    page,
  }) => {
    const remark = page.getByPlaceholder('请填写施工备注')
    await world.fail({ path: 'OverhaulOrder/GetOrderInfo', delay: 2000, times: 1 })
    await button(page, '提交结果').click()
    await page.getByText('参考附件').click()
    await expect(page).toHaveURL(/attachmentReferrence/)
    await expect.poll(() => world.requests(lookup)).toHaveLength(2)
    await page.goBack()
    await remark.fill('走线沿A柱')
    await world.release()
    await button(page, '重新加载').click()
    await expect(remark).toHaveValue('走线沿A柱')
    // It is still unsaved.
    await world.fail({ path: save, status: 400, times: 1 })
    await phone.back()
    await answer(page, '内容尚未保存', '取消')
    await expect(remark).toHaveValue('走线沿A柱')
  })
})
