import { expect, test } from '../fixture'
import { creating } from './creationSteps'
import { photograph } from './deviceSteps'

const number = 'AZ20261226000301'
const vin = 'LFV3A23C8K3000001'

test('an installation goes from its creation to the handed-in result, by looking and tapping', async ({
  page,
  world,
}) => {
  test.setTimeout(120_000)
  await page.clock.install()
  await page.setViewportSize({ width: 1366, height: 860 })
  const app = page.frameLocator('iframe')
  const { button, field, fill, choose, pick, pickStore, addProduct, fillVisit } = creating(app)
  const takePhone = (person: string) => page.goto(`/phone/?world=${world.name}&person=${person}`)
  const openOrder = () => page.getByText(number, { exact: true }).click()
  const backInList = () => expect(page.locator('iframe')).toHaveCount(0)

  // Customer service creates the order.
  await takePhone('gus')
  await expect(page.getByText('车辆设备')).toBeVisible()
  await page.getByRole('button', { name: '更多', exact: true }).click()
  await page.getByText('新增工单', { exact: true }).click()
  await pickStore()
  await addProduct()
  await button('下一步').click()
  await fillVisit()
  await fill('车架号', vin)
  await choose('新车')
  await button('提交').click()
  await backInList()

  // The fitter finds the order at the top of his list, accepts it and reports his arrival.
  await takePhone('anna')
  await expect(page.locator('.lists li').first()).toContainText(`${number}待派单`)
  await openOrder()
  await button('接单').click()
  await expect(app.getByRole('radio').first()).toBeVisible()
  await button('接单').click()
  await backInList()
  await openOrder()
  await button('到达').click()
  await expect(field('距离服务地址')).toContainText(/\d/)
  await button('确定').click()

  // He scans the device, which brings its SIM card's number, and tests cutting and restoring the power.
  await button('提交结果').click()
  await button('本人').click()
  await button('确认').click()
  await expect(app.getByRole('tabpanel').getByText('苏州一级仓')).toBeVisible()
  await button('扫码').first().click()
  await expect(app.getByRole('group', { name: '物联网卡' })).toContainText('89860000000000000053')
  await pick('安装位置', '中控台内部')
  for (const [command, answer] of [
    ['断油电', '断油电成功，请打火测试'],
    ['恢复油电', '恢复成功，请打火测试'],
  ] as const) {
    await button(command).click()
    await expect(async () => {
      await page.clock.fastForward(5000)
      await expect(app.getByText(answer)).toBeVisible({ timeout: 300 })
    }).toPass({ intervals: [0] })
  }
  await photograph(app, '施工信息', 1)
  await photograph(app, '附件', 2)
  await expect(app.getByPlaceholder('手动填写或上传三合一照片后自动识别')).toHaveValue(vin)
  await button('提交').click()
  await button('我知道了').click()
  await backInList()

  await expect(page.locator('.lists li').first()).toContainText(`${number}待审核`)
  expect((await world.order('NEW-301')).record).toMatchObject({
    signType: 2,
    workCarInfo: { plateNumber: '京A12345', actualVinNumber: vin },
    workGoodsInfo: [
      { workGoodsDetail: [{ materialNo: '860000000000051' }, { materialNo: '89860000000000000053' }] },
    ],
  })

  await takePhone('fay')
  const row = page.locator('.lists li', { hasText: number })
  await row.getByRole('button', { name: '审核通过' }).click()
  await expect(row).toContainText('已完成')
})
