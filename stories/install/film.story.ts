import type { OrderRecord } from '../../src/api/install/orderRecord'
import { expect, test } from '../fixture'

const record = 'order/RecordOrder'

test('films are chosen, photographed and handed in', async ({ phone, world, page }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await phone.open('#/orderAutoFilm/0301-6', { camera: ['IMG_1.jpg'] })
  await button('确认').click()

  // When the list of films is refused or empty, it can't be confirmed: the order would lose its films.
  for (const body of [{ HasErrors: true, AllMessages: '结算单位已停用' }, { Data: [] }]) {
    await world.fail({ path: 'GetGoodsPriceList', status: 200, body, times: 1 })
    await page.getByText('前挡隔热膜/侧后挡隔热膜').click()
    await expect(page.getByText(body.AllMessages ?? '抱歉,你查询的信息不存在')).toBeVisible()
    await expect(button('确定')).toBeDisabled()
    await button('取消').click()
  }
  await page.getByText('前挡隔热膜/侧后挡隔热膜').click()
  expect((await world.sent('GetGoodsPriceList')).body).toMatchObject({ goodsTypes: ['13'], orderType: 1 })
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(2)

  // The films that were ticked already, confirmed once more, stay as they are.
  const { workGoodsInfo } = (await world.order('0301-6')).record as OrderRecord
  await button('确定').click()
  await button('保存').click()
  await expect(phone.toast).toHaveText('备案保存成功')
  expect((await world.sent(record)).body).toMatchObject({ workGoodsInfo })
  await page.getByText('前挡隔热膜/侧后挡隔热膜').click()
  await page.getByText('侧后挡隔热膜', { exact: true }).click()
  await page.getByText('全车漆面保护膜').click()
  await button('确定').click()
  await expect(page.getByText('前挡隔热膜/全车漆面保护膜')).toBeVisible()

  // Nothing ticked means no films, also where the mall no longer lists those of the order.
  const others = { Data: [{ GoodsId: 'G99', GoodsName: '天窗膜' }] }
  await world.fail({ path: 'GetGoodsPriceList', status: 200, body: others, times: 1 })
  await page.getByText('前挡隔热膜/全车漆面保护膜').click()
  await expect(page.getByText('天窗膜')).toBeVisible()
  await button('确定').click()
  await button('提交').click()
  await expect(phone.toast).toHaveText('商品项目不能为空')
  await page.getByText('请选择', { exact: true }).click()
  await page.getByText('前挡隔热膜', { exact: true }).click()
  await page.getByText('全车漆面保护膜').click()
  await button('确定').click()

  await button('编辑').first().click()
  await page.getByPlaceholder('请输入车架号').fill('lsvaa4187e2100001')
  // A tap beside the sheet, meant to hide the keyboard, costs nothing of what was typed.
  await page.locator('.van-overlay:visible').click({ position: { x: 180, y: 60 } })
  await expect(page.getByText('lsvaa4187e2100001')).toBeVisible()
  await button('编辑').first().click()
  await button('保存').last().click()
  await expect(phone.toast).toHaveText('备案保存成功')
  await button('提交').click()
  await expect(phone.toast).toHaveText('工单附件信息不完整')

  // The refused submit has opened the tab in which the photos are missing.
  await expect(page.getByRole('tab', { name: '附件' })).toHaveAttribute('aria-selected', 'true')
  for (const place of [0, 0]) {
    await button('添加照片').nth(place).click()
    await expect(page.getByText('上传中…')).toBeHidden()
  }
  await expect(page.getByRole('button', { name: /^删除/ })).toHaveCount(2)
  await button('提交').click()
  await expect(phone.toast).toHaveText('备案提交成功')
  await phone.called('close')
  expect((await world.sent(record)).body).toMatchObject({
    ifSubmit: true,
    workCarInfo: { vinNumber: 'LSVAA4187E2100001' },
    workGoodsInfo: ['G13', 'G15'].map((goodsId) => ({ workGoodsInfo: { goodsId, brandId: 'DD0999999991' } })),
    workResourceInfo: [{ resourceName: '车头45度照片', remark: '需拍到完整车牌' }, {}],
  })
  expect(await world.requests('Common/')).toEqual([])
})

test('the way back to the detail does not wait for the answer', async ({ phone, world, page }) => {
  await phone.open('#/orderDetail/0301-6?orderType=0301')
  await expect(page.getByRole('button', { name: '提交结果' })).toBeVisible()
  // A form that could not be loaded is asked for again when it is shown again.
  await world.fail({ path: 'Order/GetOrderById', status: 500, times: 1 })
  await page.getByRole('button', { name: '提交结果' }).click()
  await expect(page.getByRole('button', { name: '重新加载' })).toBeVisible()
  await phone.back()
  await page.getByRole('button', { name: '提交结果' }).click()
  await page.getByRole('button', { name: '确认', exact: true }).click()
  await page.getByPlaceholder('请填写施工备注').fill('右后门有旧划痕')
  await world.fail({ path: record, delay: 1500, times: 1 })
  await phone.back()
  await expect(page.getByRole('button', { name: '提交结果' })).toBeVisible()
  await expect(phone.toast).toHaveText('备案保存成功')
  expect((await world.sent(record)).body).toMatchObject({ workServiceInfo: { remark: '右后门有旧划痕' } })

  // When the save fails, the user still gets back to the detail. A toast tells him, and the form keeps his entries,
  // even if he opens the arrival in between.
  await page.getByRole('button', { name: '提交结果' }).click()
  await page.getByPlaceholder('请填写施工备注').fill('已补拍')
  await page.route(`**/${record}`, (route) => route.abort(), { times: 1 })
  await phone.back()
  await expect(page).toHaveTitle('工单详情')
  await expect(phone.toast).toHaveText('网络异常，请检查网络后重试')
  await page.getByRole('button', { name: '到达', exact: true }).click()
  await expect(page).toHaveURL(/arrive/)
  await phone.back()
  await page.getByRole('button', { name: '提交结果' }).click()
  await expect(page.getByPlaceholder('请填写施工备注')).toHaveValue('已补拍')
})
