import type { FinanceOrder } from '../../src/api/finance/orders'
import { expect, test } from '../fixture'
import {
  addPhoto,
  button,
  card,
  choice,
  description,
  finishRecording,
  openRecorder,
  row,
  tab,
} from './visitSteps'

const id = 'JR-2'

test('a visit is dispatched, accepted, worked without a network, ended and handed in', async ({
  page,
  world,
}) => {
  const app = page.frameLocator('iframe')
  const listed = page.getByRole('listitem').filter({ has: page.getByText(`FN-${id}`, { exact: true }) })
  const back = () => page.getByTitle("The phone's back button").click()
  const closed = () => expect(page.locator('iframe')).toHaveCount(0)
  async function openDetail(status: string) {
    await expect(listed).toContainText(status)
    await listed.getByText(`FN-${id}`).click()
  }
  test.setTimeout(90_000)
  await page.setViewportSize({ width: 1366, height: 900 })

  await page.goto(`/phone/?world=${world.name}&person=ivan`)
  await openDetail('待分派')
  await button(app, '分派').click()
  await row(app, '接单人员').click()
  await app.getByRole('dialog').getByText('王磊').click()
  await button(app, '分派').click()
  await closed()

  await page.getByRole('button', { name: /王磊/ }).first().click()
  await openDetail('待接单')
  await button(app, '接单').click()
  await expect(app.getByText('王磊(8888)')).toBeVisible()
  await button(app, '接单').click()
  await closed()
  await expect(listed).toContainText('待外访')

  await page.getByLabel('All requests').selectOption('silent')
  await page.getByLabel('Camera brings').selectOption('three photos')
  await button(listed, '离线外访').click()
  await button(app, '提交结果').click()
  await description(app).fill('单位已搬迁')
  await openRecorder(app)
  await button(app, '开始').click()
  await button(app, '表单').click()
  await button(app, '车辆情况').click()
  await choice(app, '是否见车', '否').click()
  await back()
  await expect(app.getByRole('timer')).not.toHaveText('00:00:00')
  await finishRecording(app)
  await tab(app, '照片').click()
  for (const title of ['1.定位截图', '2.通话截图', '3.与标志性建筑合影']) await addPhoto(card(app, title))
  await button(page, '保存').click()
  await closed()

  await page.getByLabel('All requests').selectOption('well')
  await button(listed, '结束外访').click()
  await openDetail('待提交')
  await button(app, '提交结果').click()
  await expect(description(app)).toHaveValue('单位已搬迁')
  await button(app, '提交').click()
  await expect(listed).toContainText('待审核')
  await expect(page.getByText('confirmUpdateSucceed()')).toHaveCount(1)

  const { recordModule, resourceModule, feeModule } = (await world.order(id)).record as FinanceOrder
  expect(JSON.parse(recordModule.recordJson!)).toMatchObject({
    Remark: '单位已搬迁',
    IsFindCar: 0,
    addressType: 2,
  })
  expect(resourceModule!.filter(({ sourceType }) => sourceType === 4)).toHaveLength(10)
  expect(feeModule!.amount).toBe(236)
  expect(recordModule.accessTime).toContain('2026-12-26')

  await page.getByRole('button', { name: /林芳/ }).first().click()
  await button(listed, '审核通过').click()
  await expect(listed).toContainText('已完成')
})
