import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const record = 'CheckCarOrder/SaveCheckOrder'
const search = (page: Page) => page.getByPlaceholder('请输入关键字').locator('visible=true')
const button = (page: Page, name: string) =>
  page.getByRole('button', { name, exact: true }).locator('visible=true').last()
const tap = async (page: Page, ...names: string[]) => {
  for (const name of names) await page.getByText(name, { exact: true }).locator('visible=true').click()
}

test.beforeEach(async ({ phone, page }) => {
  await phone.open('#/orderDetect/1404-6')
  await button(page, '确认').click()
})

const choose = async (page: Page) => {
  await page.getByRole('button', { name: '编辑' }).nth(1).click()
  await expect(page).toHaveTitle('车型选择')
}

test('an inspected car gets the model that was chosen, or as much as is known of it', async ({
  phone,
  world,
  page,
}) => {
  const saved = async (shown: string) => {
    await expect(page).toHaveTitle('施工信息')
    await expect(page.getByText(shown, { exact: true })).toBeVisible()
    const before = (await world.requests(record)).length
    await button(page, '保存').click()
    await expect.poll(async () => (await world.requests(record)).length).toBe(before + 1)
    await expect(phone.toast).toHaveText('二手车检测工单，保存成功')
    return (await world.sent(record)).body
  }

  await choose(page)
  await tap(page, '大众')
  expect((await world.sent('GetChildListByParentId')).query).toEqual({ parentId: 'B-大众' })
  await search(page).fill('id ')
  await expect(page.getByText('上汽大众')).toBeVisible()
  await expect(page.getByText('一汽大众')).toBeHidden()
  await tap(page, 'ID.3')
  expect((await world.sent('YearInfoListBySeriesID')).query).toEqual({ seriesId: 'S-ID.3' })
  // The first tap leads back to the form: the second must not leave the form as well.
  await page.getByText('2023款 1.5T 自动豪华型').dblclick()
  expect(await saved('大众/ID.3/2023款 1.5T 自动豪华型')).toMatchObject({
    workCarInfo: {
      carBrandId: 'B-大众',
      carSeriesName: 'ID.3',
      carModelId: 'V-ID.3-2023-2',
      carModelName: '2023款 1.5T 自动豪华型',
    },
    bussinessJson: { carYear: 2023 },
  })

  // Leaving the selection without a choice, or halfway through it, doesn't change the car.
  await choose(page)
  await button(page, '取消').click()
  await choose(page)
  await tap(page, '奥迪', 'A6L')
  await phone.back()
  expect(await saved('大众/ID.3/2023款 1.5T 自动豪华型')).toMatchObject({
    workCarInfo: { carBrandId: 'B-大众', carModelId: 'V-ID.3-2023-2' },
  })

  await choose(page)
  await tap(page, '奥迪', 'A6L')
  await button(page, '取消').click()
  await tap(page, 'Q5L')
  await button(page, '确认').click()
  expect(await saved('奥迪/Q5L')).toMatchObject({
    workCarInfo: { carSeriesId: 'S-Q5L', carModelId: null, carModelName: null },
    bussinessJson: { carYear: null },
  })

  await choose(page)
  await tap(page, '奥迪', 'A4L', '未定义车型')
  expect(await saved('奥迪/A4L/未定义车型')).toMatchObject({
    workCarInfo: { carModelId: null, carModelName: '未定义车型' },
    bussinessJson: { carYear: 0 },
  })

  // The back button belongs to the form again, not to the selection.
  await phone.back()
  await phone.called('close')
})

test('lists that do not come can be asked for again, and a late one reaches nobody', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetTopGroupBrands', status: 400, body: ['服务繁忙'], times: 1 })
  await choose(page)
  await expect(phone.toast).toHaveText('获取车辆品牌失败服务繁忙')
  await button(page, '重新加载').click()

  await world.fail({ path: 'GetChildListByParentId', status: 400, body: ['服务繁忙'], times: 1 })
  await tap(page, '丰田')
  await expect(phone.toast).toHaveText('获取车系失败服务繁忙')
  await page.getByText('加载失败，点击重试').click()
  await expect(page.getByText('凯美瑞')).toBeVisible()
  await button(page, '取消').click()
  await tap(page, '捷豹')
  await expect(phone.toast).toHaveText('未获取到车系数据')
  await button(page, '取消').click()

  await world.fail({ path: 'GetChildListByParentId', status: 400, body: ['太迟了'], held: true, times: 1 })
  const late = page.waitForRequest(/GetChildListByParentId/)
  await tap(page, '丰田')
  await expect(phone.toast).toHaveText('加载中...')
  await phone.back()
  await expect(page).toHaveTitle('施工信息')
  await expect(phone.toast).toBeHidden()
  await choose(page)
  await tap(page, '本田')
  await expect(page.getByText('思域')).toBeVisible()
  await world.release()
  await (await late).response()
  await page.clock.runFor(500)
  await expect(phone.toast).toBeHidden()
  await expect(page.getByText('思域')).toBeVisible()
})
