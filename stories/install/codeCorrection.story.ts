import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const codeField = (page: Page, name: string) => page.getByRole('group', { name })
const wired = '有线定位终端 W200'

/** Lets time pass until the device's answer shows. */
const deviceSays = (page: Page, text: string) =>
  expect(async () => {
    await page.clock.runFor(1000)
    await expect(page.getByText(text, { exact: true })).toBeVisible({ timeout: 100 })
  }).toPass({ intervals: [0] })

test('a device is found by its code, however that was written where it was copied', async ({
  phone,
  page,
}) => {
  await phone.open('#/orderDetail/C-0101-8?orderType=0101&type=4')
  await button(page, '录错修改').click()
  await page.getByText('修改施工信息').click()
  await codeField(page, wired).getByText('请填写编码或扫码输入').click()
  const search = page.getByPlaceholder('请输入编码')
  const found = page.getByText('860000000000052')
  for (const copied of [
    '860000000000052 ',
    '\u202d8600 0000 0000 052\u202c',
    '８６０００００００００００５２',
  ]) {
    await search.fill(copied)
    await page.clock.runFor(500)
    await expect.soft(found, copied).toBeVisible()
    await search.fill('')
    await expect(found).toBeHidden()
  }
})

test('a new device is found in stock, located, tested and saved', async ({ phone, world, page }) => {
  await phone.open('#/orderDetail/C-0101-8?orderType=0101&type=4')
  await button(page, '录错修改').click()
  await page.getByText('修改施工信息').click()
  const device = codeField(page, wired)
  await button(page, '断油电').click()
  await expect(phone.toast).toHaveText('未修改设备号/卡号，无需测试断油电')
  await button(page, '测试').click()
  await expect(phone.toast).toHaveText('请先输入定位设备号')

  await device.getByText('请填写编码或扫码输入').click()
  const search = page.getByPlaceholder('请输入编码')
  await expect(search).toBeFocused()
  await search.fill('8600')
  await page.clock.runFor(500)
  await search.fill('86000')
  await expect(page.getByText('860000000000052')).toBeVisible()
  expect((await world.requests('GetCodeByModel')).map(({ body }) => body)).toEqual([
    { MaterialNo: '86000', warehouseIds: ['WH1'], materialIds: ['M-GPS-W', 'M-GPS-W2'], Type: 1, Count: 10 },
  ])
  await search.fill('860009999')
  await expect(phone.toast).toHaveText('抱歉,你查询的信息不存在')
  expect(JSON.stringify((await world.sent('AppWebRenderLog')).body)).toContain('860009999')
  await page.getByText('860000000000052').click()

  await world.fail({ path: 'turnplatfrom', body: { errorMessages: ['设备未激活'] }, times: 1 })
  await button(page, '转平台').click()
  await expect(phone.toast).toHaveText('设备未激活')
  await button(page, '转平台').click()
  await expect(phone.toast).toContainText('设备已转平台')
  await button(page, '测试').click()
  await expect(page.getByText(/坐标:31.2583,120.6321, 定位时间:/)).toBeVisible()
  await button(page, '确认').click()

  await page.getByText('新安装位置').click()
  await page.getByPlaceholder('请输入安装位置').fill('后')
  await expect(page.getByRole('dialog', { name: '选择安装位置' }).getByText(/方|内/)).toHaveText([
    '副驾驶手套箱后方',
    '后备箱左侧内衬',
  ])
  await page.getByText('后备箱左侧内衬').click()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('断油电未测试完成，无法保存修改！')

  await button(page, '断油电').click()
  await expect(page.getByRole('button', { name: /^\d+s$/ })).toBeDisabled()
  await deviceSays(page, '断油电成功，请打火测试')
  expect((await world.sent('Order/OilCutTest')).body).toEqual({
    type: 0,
    workOrderId: 'C-0101-8',
    deviceNumber: '860000000000052',
    simNumber: '1440009',
  })
  await device.locator('.box').click()
  await expect(phone.toast).toHaveText('当前处于断油电测试过程中，无法修改设备号/卡号')

  // The device's test goes on while the user is back on the list of corrections.
  await button(page, '恢复油电').click()
  await phone.back()
  await page.getByText('修改施工信息').click()
  await deviceSays(page, '恢复成功，请打火测试')

  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('加装工单施工信息修改成功')
  const saved = (await world.sent('InstallOrder/SaveMateCode')).body
  expect(saved).toMatchObject({
    applyName: '张三',
    detailList: [
      { materialNo: '860009', newMaterialNo: '860000000000052', newWarehouseId: 'WH1', newLocationId: 'L5' },
      {},
    ],
  })
  expect(JSON.stringify(saved)).not.toMatch(/codeQuery|oilElectric|locationList/)

  await page.getByText('修改施工信息').click()
  await expect(page.getByText(`${wired}：860000000000052`)).toBeVisible()
  await expect(page.getByText('待测试')).toBeVisible()
})

test('a device that is not in stock, one that stays silent, and a test that is given up', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/codingRevise/C-0101-8', {
    scans: ['860000000000071', '860000000000057', '860000000000051'],
  })
  const device = codeField(page, wired)
  const scan = device.getByLabel('扫码')
  await scan.click()
  await expect(phone.toast).toHaveText('编码获取失败，请检查后重新扫码')
  await page.clock.runFor(500)
  await scan.click()
  await expect(device).toContainText('860000000000057')
  await button(page, '断油电').click()
  await world.sent('GetOilCutTestStatus')
  await expect(scan).toBeDisabled()
  await page.clock.fastForward(60_000)
  await expect(page.getByText('待测试')).toBeVisible()

  await scan.click()
  await expect(device).toContainText('860000000000051')
  await button(page, '断油电').click()
  await deviceSays(page, '断油电成功，请打火测试')
  await button(page, '恢复油电').click()
  await deviceSays(page, '恢复成功，请打火测试')
  await codeField(page, '物联网卡').locator('.box').click()
  await expect(page.getByText('修改后需重新测试断油电，是否确定要继续修改？')).toBeVisible()
  await button(page, '确定').click()
  await expect(scan).toBeEnabled()
  expect((await world.sent('ResetOilCutTestStatus')).body).toMatchObject({ deviceNumber: '860000000000051' })
})

test('a new code and a new place can be taken back', async ({ phone, world, page }) => {
  await phone.open('#/codingRevise/C-0101-8', { scans: ['860000000000057', '860000000000051'] })
  const device = codeField(page, wired)
  await device.getByLabel('扫码').click()
  await expect(device).toContainText('860000000000057')
  // A second code is still being looked up when the first is taken out: it must not come after that.
  await page.clock.runFor(500)
  await world.fail({ path: 'GetCodeByModel', held: true, times: 1 })
  await device.getByLabel('扫码').click()
  await expect.poll(async () => (await world.requests('GetCodeByModel')).length).toBe(2)
  await device.getByLabel('清除').click()
  await world.release()
  for (const place of ['后备箱左侧内衬', '仪表台左侧下方']) {
    await page.getByText('新安装位置').click()
    await page.getByRole('dialog', { name: '选择安装位置' }).getByText(place).click()
  }
  await page.getByLabel('新施工备注').fill('已复查')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('加装工单施工信息修改成功')
  const saved = JSON.stringify((await world.sent('InstallOrder/SaveMateCode')).body)
  expect(saved).not.toMatch(/"new(Material|Warehouse|Location)\w*":"/)
})

test('after a failed lookup of the devices the remark stays, and another try brings them', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetRuleByLocation', status: 500, times: 1 })
  await phone.open('#/codingRevise/C-0101-8')
  await page.getByLabel('新施工备注').fill('已复查')
  await button(page, '施工信息加载失败，点击重试').click()
  await expect(codeField(page, wired)).toBeVisible()
  await expect(page.getByLabel('新施工备注')).toHaveValue('已复查')
})

test('codes of other brands and of partners are plain text; other work has only its remark', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/codingRevise/C-0102-8')
  await codeField(page, wired).getByRole('textbox').fill('350002')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('新编码不能与旧编码相同')
  await codeField(page, wired).getByRole('textbox').fill('350003')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('自营检修工单施工信息修改成功')
  await world.sent('OverhaulOrder/SaveMateCode')

  await phone.open('#/codingRevise/C-6102-8', { scans: ['DV2024002'] })
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('请至少修改一项')
  await button(page, '扫码').click()
  await expect(codeField(page, '设备编码').getByRole('textbox')).toHaveValue('DV2024002')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('施工信息修改成功')
  expect((await world.sent('NonselfOrderCorrect')).body).toMatchObject({
    correctType: 3,
    materialInfoList: [
      {
        detailInfoOtherId: 'O-行车记录仪',
        newLocationName: '',
        nonselfCorrectDetailExtraList: [{ detailExtraId: 'O-行车记录仪-0', newMaterialNo: 'DV2024002' }],
      },
    ],
  })

  await phone.open('#/codingRevise/C-0103-8')
  await page.getByLabel('新施工备注').fill('已拆除，线束已恢复')
  await world.fail({ path: 'SaveServiceRemark', body: ['工单已锁定'], times: 1 })
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('工单已锁定')
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('施工备注修改成功')
  expect((await world.sent('SaveServiceRemark')).body).toMatchObject({
    remark: '已拆除',
    newRemark: '已拆除，线束已恢复',
  })
})
