import type { FinanceOrder } from '../../src/api/finance/orders'
import { expect, test } from '../fixture'
import { addPhoto, button, card, choice, description, finishRecording, openRecorder, tab } from './visitSteps'

const id = 'JR-2'

test('a visit is dispatched, accepted, worked without a network, ended and handed in', async ({
  page,
  world,
}) => {
  const app = page.frameLocator('iframe')
  const listed = page.getByRole('listitem').filter({ has: page.getByText(`FN-${id}`, { exact: true }) })
  const back = () => page.getByTitle("The phone's back button").click()
  await page.setViewportSize({ width: 1366, height: 900 })

  await world.decide(id, 'ivan', 'PASS')
  await world.decide(id, 'hana', 'PASS')

  await page.goto(`/phone/?world=${world.name}&person=hana`)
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
  await expect(page.locator('iframe')).toHaveCount(0)

  await page.getByLabel('All requests').selectOption('well')
  await button(listed, '结束外访').click()
  await expect(listed).toContainText('待提交')
  await listed.getByText(`FN-${id}`).click()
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
})
