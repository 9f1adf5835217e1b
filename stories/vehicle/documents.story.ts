import type { Locator, Page, Route } from '@playwright/test'
import { expect, test } from '../fixture'
import { addVoucher, fillReturn } from './documentSteps'
import { answer, button, choose, fillResult, row } from './resultSteps'

const jon = { person: 'jon', camera: 1 }
const sheet = (page: Page, name: string) => page.getByRole('dialog', { name })
const place = (page: Page) => sheet(page, '请填写实际办理地点')
const agree = (page: Page) => button(page.locator('.van-dialog'), '确认').click()

test.describe('a receipt', () => {
  const receipt = '#/vehicleBusiness/receiveCredential/CW-3'

  test('begins with what came last time, and keeps its ticks over the examples', async ({
    page,
    phone,
    world,
  }) => {
    const receiveFileList = [{ fileName: '机动车登记证书' }, { fileName: '身份证复印件' }]
    await world.patchOrder('CW-3', {
      record: {
        policyInfo: { policyIsOnRecord: true },
        fileReceiveReturnInfo: { receiveLog: [{ receiveFileList }] },
      },
    })
    await phone.open(receipt, jon)
    await button(place(page), '确认').click()
    await expect(row(page, '资料是否集齐')).toContainText('未集齐')
    expect((await world.sent('GetPolicyFileList')).body).toMatchObject({
      provinceCode: '440000',
      areaName: '南山区',
      isOnRecord: true,
    })
    await page.getByText('机动车登记证书、身份证复印件').click()
    await page.getByRole('checkbox', { name: '抵押合同' }).click()
    await expect(page.getByRole('checkbox', { name: '全选' })).toBeChecked()
    await button(sheet(page, '选择已集齐文件'), '确认').click()
    await expect(row(page, '资料集齐时间')).toContainText('2026-12-26')

    await page.getByText('示例图').click()
    await expect(page).toHaveURL(/exampleDiagram\?type=receive/)
    await phone.back()
    await button(place(page), '确认').click()
    await expect(place(page)).toBeHidden()
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请上传收件凭证')
    await button(page, '添加照片').click()
    await button(page, '提交').click()
    await agree(page)
    await expect(phone.toast).toHaveText('收件成功')
    await phone.called('close')
    expect((await world.sent('FileReceive')).body).toMatchObject({
      type: 1,
      isCollectedFile: 1,
      collectedTime: '2026-12-26',
      missingMaterialList: null,
      selectedFile: [...receiveFileList, { fileName: '抵押合同', fileId: 'PF-抵押合同' }],
      receiveFile: [{ sourceType: 6, workOrderId: 'CW-3' }],
    })
  })

  test('without a policy is saved as it stands', async ({ page, phone, world }) => {
    await world.patchOrder('CW-3', { record: { orderInfo: { cityCode: '440100' } } })
    await phone.open(receipt, jon)
    await button(place(page), '确认').click()
    await answer(page, '资料是否集齐', '未集齐').click()
    await page.getByPlaceholder('请依次填写资料名称').fill('居住证')
    await button(page, '保存').click()
    await expect(phone.toast).toHaveText('保存成功')
    expect((await world.sent('FileReceive')).body).toEqual({
      type: 0,
      workOrderId: 'CW-3',
      receiveFile: [],
      selectedFile: [],
      isCollectedFile: 0,
      collectedTime: null,
      missingMaterialList: '居住证',
    })
    expect(await phone.calls('close')).toEqual([])
  })

  test('opens no regions over a place that is being checked', async ({ page, phone, world }) => {
    const late = new Promise<Route>((held) => void page.route('**/RegionSheet*', held))
    const regions = sheet(page, '请选择实际办理地点')
    await world.patchOrder('CW-3', { record: { policyInfo: { policyIsOnRecord: true } } })
    await phone.open(receipt, jon)
    await row(page, '实际办理地点').click()
    const script = await late
    await world.fail({ path: 'GetPolicyFileList', status: 400, body: ['系统繁忙'], held: true, times: 1 })
    await button(place(page), '确认').click()
    await world.sent('GetPolicyFileList')
    await expect(row(page, '实际办理地点')).toHaveCSS('pointer-events', 'none')
    const arrived = page.waitForResponse(/RegionSheet/)
    await script.continue()
    await (await arrived).finished()
    await world.release()
    await expect(phone.toast).toHaveText('系统繁忙')
    await expect(regions).toBeHidden()
    await row(page, '实际办理地点').click()
    await expect(regions).toBeVisible()
  })

  test('is left when no place is confirmed, or its policy is empty', async ({ page, phone, world }) => {
    await world.patchOrder('CW-3', { record: { orderInfo: { isAppoint: 1, areaCode: '440308' } } })
    await phone.open('#/vehicleBusiness/orderDetail/CW-3', jon)
    await button(page, '收件').click()
    await button(place(page), '关闭').click()
    await expect(page).toHaveURL(/orderDetail\/CW-3/)
    await button(page, '收件').click()
    await expect(place(page)).toBeVisible()

    await phone.open(receipt, jon)
    await button(place(page), '确认').click()
    await expect(page.getByText('Vellora维护文件为空，请前往Vellora维护。')).toBeVisible()
    await agree(page)
    await phone.called('close')
  })
})

test.describe('a return', () => {
  test('checks its parcel, keeps its voucher over the examples, and sends no parcel on site', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open('#/vehicleBusiness/dataReturn?id=CW-7', { ...jon, scans: ['SF-77'] })
    const refused = async (text: string) => {
      await button(page, '提交').click()
      await expect(phone.toast).toHaveText(text)
    }
    await button(page, '复制').click()
    await expect(phone.toast).toHaveText(
      '刘静 13655557788 广东省深圳市福田区深南大道6011号绿景大厦18楼 复制成功',
    )
    const number = page.getByPlaceholder('请填写快递单号')
    const tel = page.getByPlaceholder('请填写收/寄件人电话')
    await number.fill('SF-12 3')
    await expect(number).toHaveValue('SF123')
    await expect(tel).toHaveValue('13800000010')
    await tel.fill('12012345678')
    await refused('请正确填写收/寄件人电话')
    await tel.fill('0755-86001234')
    await button(page, '扫码').click()
    await expect(number).toHaveValue('SF-77')
    await refused('请正确填写快递单号')

    await fillReturn(page)
    await page.getByRole('link', { name: '示例图' }).click()
    await expect(page).toHaveURL(/exampleDiagram\?type=return/)
    await phone.back()
    await expect.poll(async () => (await world.requests('GetExecuteResultByRules')).length).toBe(2)
    await number.fill('SF77')
    await button(page, '删除归还凭证').click()
    await agree(page)
    await page.evaluate(() => scrollTo(0, 0))
    await refused('归还凭证数量要求为1-5张，请上传')
    await expect(page.getByText('1-5张', { exact: true })).toBeInViewport()
    await addVoucher(page)
    await choose(page, '实际归还方式', '现场归还')
    await button(page, '提交').click()
    await agree(page)
    await expect(phone.toast).toHaveText('归还提交成功')
    await phone.called('close')
    expect((await world.sent('FileReturn')).body).toMatchObject({
      workOrderId: 'CW-7',
      actualReturnMethod: 2,
      returnTime: '2026-12-26',
      actualReturnDetail: {
        expressCompany: null,
        operTel: null,
        expressNumber: null,
        monthlySettleNo: null,
        fileDetail: '登记证书',
      },
      receiveFile: [{ sourceType: 8, workOrderId: 'CW-7', resourceName: '归还凭证' }],
    })
  })

  for (const screen of ['orderDetail', 'orderSubmit'])
    test(`behind a result that began at ${screen} never goes back to that result`, async ({
      page,
      phone,
      world,
    }) => {
      await phone.open(`#/vehicleBusiness/${screen}/CW-4`, jon)
      if (screen === 'orderDetail') await button(page, '提交结果').click()
      await fillResult(page)
      await button(page, '提交并归还').click()
      await page.getByRole('link', { name: '示例图' }).click()
      await expect(page).toHaveURL(/exampleDiagram/)
      await phone.back()
      await expect(page.getByText('填写归还凭证')).toBeVisible()
      await phone.back()
      if (screen === 'orderDetail') await expect(button(page, '撤回')).toBeVisible()
      else await phone.called('close')
      expect(await world.requests('GetAgentOrderRecordDetail')).toHaveLength(1)
    })
})

test.describe('a batch', () => {
  const order = (page: Page | Locator, id: string) =>
    page.getByRole('checkbox', { name: `CW20261223-${id} ` }).first()
  const all = (page: Page) => page.getByRole('checkbox', { name: '全选' }).first()
  async function search(page: Page, text: string) {
    await page.getByRole('searchbox').fill(text)
    await page.getByRole('searchbox').press('Enter')
  }

  test('is chosen over pages and searches, and returned together or not at all', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open('#/vehicleBusiness/batchReturn', jon)
    await expect(button(page, '确认')).toBeDisabled()
    await expect(async () => {
      await page.mouse.wheel(0, 3000)
      await expect(page.getByText('没有更多了')).toBeVisible({ timeout: 300 })
    }).toPass()
    await expect(order(page, 'CW-10')).toContainText('车架号：无')
    await order(page, 'CW-7').click()
    await order(page, 'CW-10').click()
    await search(page, 'N40315')
    await expect(page.locator('.van-list').getByRole('checkbox')).toHaveCount(1)
    await expect(all(page)).not.toBeChecked()
    await order(page, 'CW-B5').click()
    await page.getByText('已选：3份').click()
    // The first tap takes the order off the list: the second must not take off the next one.
    await order(sheet(page, '已选工单'), 'CW-10').dblclick()
    await expect(sheet(page, '已选工单').getByText(/^CW2026/)).toHaveText([/CW-7/, /CW-B5/])
    await button(sheet(page, '已选工单'), '确认').click()

    await expect(row(page, '实际归还方式')).toContainText('现场归还')
    await phone.back()
    await expect(order(page, 'CW-B5')).toBeChecked()
    await expect(sheet(page, '已选工单')).toBeHidden()
    await button(page, '确认').click()
    await fillReturn(page)
    await world.patchOrder('CW-B5', { status: 6 })
    await button(page, '提交').click()
    await agree(page)
    await expect(phone.toast).toHaveText('批量归还提交失败,工单CW20261223-CW-B5没有待归还的资料')
    await world.patchOrder('CW-B5', { status: 9 })
    await button(page, '提交').click()
    await agree(page)
    await expect(phone.toast).toHaveText('批量归还提交成功')
    expect((await world.sent('BatchReturn')).body).toMatchObject({
      workOrderId: ['CW-7', 'CW-B5'],
      receiveFile: [{ sourceType: 8 }],
    })
  })

  test('keeps its parcel without the order that a colleague has returned', async ({ page, phone, world }) => {
    await phone.open('#/vehicleBusiness/batchReturn', jon)
    await order(page, 'CW-7').click()
    await order(page, 'CW-10').click()
    await button(page, '确认').click()
    await choose(page, '实际归还方式', '快递邮寄')
    await page.getByPlaceholder('请填写快递单号').fill('SF123')
    await fillReturn(page)
    await world.patchOrder('CW-10', { record: { fileReceiveReturnInfo: { returnState: 1 } } })
    await button(page, '提交').click()
    await agree(page)
    await expect(phone.toast).toHaveText('批量归还提交失败,工单CW20261223-CW-10没有待归还的资料')
    await phone.back()
    await order(page, 'CW-10').click()
    await button(page, '确认').click()
    await button(page, '提交').click()
    await agree(page)
    await expect(phone.toast).toHaveText('批量归还提交成功')
    expect((await world.sent('BatchReturn')).body).toMatchObject({
      workOrderId: ['CW-7'],
      actualReturnDetail: { expressNumber: 'SF123' },
      receiveFile: [{ sourceType: 8 }],
    })
  })

  test('keeps its parcel over the examples, and another one starts afresh', async ({ page, phone }) => {
    const number = page.getByPlaceholder('请填写快递单号')
    const vouchers = page.getByRole('button', { name: '删除归还凭证' })
    await phone.open('#/vehicleBusiness/batchReturn', jon)
    await order(page, 'CW-7').click()
    await order(page, 'CW-10').click()
    await button(page, '确认').click()
    await choose(page, '实际归还方式', '快递邮寄')
    await number.fill('SF123')
    await fillReturn(page)
    await page.getByRole('link', { name: '示例图' }).click()
    await expect(page).toHaveURL(/exampleDiagram/)
    await phone.back()
    await expect(vouchers).toHaveCount(1)
    await expect(row(page, '实际归还方式')).toContainText('快递邮寄')
    await expect(number).toHaveValue('SF123')

    await phone.back()
    await order(page, 'CW-7').dblclick()
    await button(page, '确认').click()
    await expect(vouchers).toHaveCount(1)
    await expect(number).toHaveValue('SF123')

    await phone.back()
    await search(page, 'N40315')
    await order(page, 'CW-B5').click()
    await button(page, '确认').click()
    await expect(row(page, '实际归还方式')).toContainText('现场归还')
    await expect(vouchers).toHaveCount(0)
    await choose(page, '实际归还方式', '快递邮寄')
    await expect(number).toHaveValue('')
  })

  test('is rescheduled only when the servers allow it, with their contacts', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open('#/vehicleBusiness/batchFeedback', jon)
    await world.sent('GetCurrentUserOrder')
    await search(page, '鹏运')
    await expect(page.locator('.van-list').getByRole('checkbox')).toHaveCount(4)
    await all(page).click()
    await order(page, 'CW-B2').click()
    await world.fail({
      path: 'CheckBatchRescheduling',
      status: 400,
      body: ['请选择同一城市的工单'],
      held: true,
      times: 1,
    })
    await button(page, '确认').click()
    await expect(button(page, '确认')).toBeDisabled()
    await world.release()
    await expect(phone.toast).toHaveText('请选择同一城市的工单')
    await button(page, '确认').click()
    await answer(page, '反馈类型', '改约').click()
    expect((await world.sent('CheckBatchRescheduling')).body).toEqual({
      workOrderIds: ['CW-B1', 'CW-B3', 'CW-B4'],
    })
    await row(page, '联系人').click()
    await expect(sheet(page, '联系人').locator('.option')).toHaveText(['张先生'])

    await phone.back()
    await expect(order(page, 'CW-B1')).not.toBeChecked()
    await expect(page.getByRole('searchbox')).toHaveValue('')
  })
})
