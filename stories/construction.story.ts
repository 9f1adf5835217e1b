import type { Page } from '@playwright/test'
import { expect, test } from './fixture'

const general = (id: string) => `#/orderGeneral/${id}`
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const question = (page: Page) => page.locator('.van-dialog')
/** The kit's question lies in its own layer; a tap beside it lands here. */
const beside = { position: { x: 20, y: 20 } }

const expert = {
  roles: ['ROLES_YG'],
  login: { userName: 'DEMO000007', displayName: '测试员', userId: 'U-7' },
}
const record = 'MultipleOrder/RecordNonSelfOrder'

test.beforeEach(async ({ world }) => {
  await world.patchOrder('R-6102-3', { status: 6 })
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
})

/** A partner's order on which only the code is missing. */
async function fillIn(page: Page) {
  await button(page, '确认').click()
  await page.getByPlaceholder('请填写或点击右侧扫描编码').last().fill('14400000001')
  await page.getByPlaceholder('请填写安装位置').fill('仪表台左侧下方')
}

test('a partner order is recorded on site and handed in', async ({ phone, world, page }) => {
  await phone.open(general('R-6102-3'), { ...expert, scans: ['860000000051'] })
  await expect(page).toHaveTitle('施工信息')
  const sheet = page.getByRole('dialog').filter({ hasText: '施工人员' })
  await expect(sheet).toContainText('测试员')
  await expect(button(page, '关闭')).toBeVisible()
  expect((await world.sent('Common/TimeStamp')).query).toEqual({ workOrderId: 'R-6102-3' })
  expect((await world.sent('GetMultipleOrderById')).query).toEqual({ id: 'R-6102-3' })
  expect((await world.sent('GetRuleByResource')).body).toMatchObject({
    OrderType: '6102',
    Provider: 0,
    NodeCode: '6',
  })

  await button(page, '确认').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请输入编码')
  await page.getByPlaceholder('请填写或点击右侧扫描编码').last().fill('14400000001')
  await page.getByPlaceholder('请填写安装位置').fill('仪表台左侧下方')
  await button(page, '扫码').first().click()
  await expect(page.getByPlaceholder('请填写或点击右侧扫描编码').first()).toHaveValue('860000000051')
  expect(await world.requests(record)).toEqual([])

  await button(page, '提交').dblclick()
  await expect(phone.toast).toHaveText('工单备案成功')
  await phone.called('close')
  const [submit, ...more] = await world.requests(record)
  expect(more).toEqual([])
  expect(submit!.headers).toHaveProperty('x-check-submit-repeat')
  expect(submit!.body).toMatchObject({
    ifSubmit: true,
    workGoodsInfo: [
      { workGoodsDetailOther: [{ workGoodsDetailExtra: [{ materialNo: '860000000051' }, {}] }] },
    ],
  })
  expect((await world.sent('SaveServicePersonLocation')).body).toMatchObject({
    serviceCode: 'DEMO000007',
    serviceName: '测试员',
    workOrderId: 'R-6102-3',
    appCode: 'AZ20261226000118',
  })

  // A phone that doesn't close the page: the result is in, and the button only leaves.
  await page.clock.fastForward(3000)
  await phone.back()
  await page.clock.fastForward(1000)
  await expect.poll(async () => (await phone.calls('close')).length).toBe(2)
  await expect(button(page, '提交')).toBeHidden()
  expect(await world.requests(record)).toHaveLength(1)
})

test.describe('an order that was changed elsewhere', () => {
  const conflict = (times: number) => ({ path: record, status: 200, body: { edited: true }, times })
  const text = '该数据已更新，请确认是否覆盖已更新数据'

  test('is overwritten only when the user says so', async ({ phone, world, page }) => {
    await world.fail(conflict(2))
    await phone.open(general('R-6102-3'), expert)
    await fillIn(page)
    await button(page, '保存').click()
    await expect(question(page)).toContainText(text)
    await page.locator('.van-overlay').last().click(beside)
    await expect(question(page)).toBeHidden()

    await button(page, '保存').click()
    await question(page).getByText('是', { exact: true }).click()
    await expect(phone.toast).toHaveText('工单备案保存成功')
    const saves = await world.requests(record)
    expect(saves.map(({ headers }) => headers.skipcheck)).toEqual([undefined, undefined, 'true'])
    await expect(page.getByPlaceholder('请填写安装位置')).toHaveValue('仪表台左侧下方')

    await button(page, '保存').click()
    await expect.poll(async () => (await world.requests(record)).length).toBe(4)
    expect((await world.sent(record)).headers).not.toHaveProperty('skipcheck')
  })

  test('is handed in over the changes, or left to them', async ({ phone, world, page }) => {
    await world.fail(conflict(1))
    await phone.open(general('R-6102-3'), expert)
    await fillIn(page)
    await page.getByPlaceholder('请填写或点击右侧扫描编码').first().fill('860000000051')
    await button(page, '提交').click()
    await expect(question(page)).toContainText(`${text}并提交`)
    await question(page).getByText('否', { exact: true }).click()
    await phone.called('close')
    expect(await world.requests(record)).toHaveLength(1)
  })
})
