import { expect, test } from '../fixture'
import {
  addPhoto,
  attach,
  button,
  choose,
  field,
  fillAddOn,
  fillMounting,
  fillVisit,
  fillWork,
  findCode,
  pick,
  turn,
} from './steps'

test('a pile goes from its order to the passed installation, between installer and inspector', async ({
  page,
  world,
}) => {
  test.setTimeout(90_000)
  await page.clock.install({ time: '2026-12-26T09:00:00+08:00' })
  await page.setViewportSize({ width: 1366, height: 900 })
  await page.goto(`/phone/?world=${world.name}&person=dora`)
  const app = page.frameLocator('iframe')
  const listed = page.getByRole('listitem').filter({ hasText: '科技园南路 8 号' })
  /** A tap on the order's card opens its next step. */
  const openOrder = () => listed.getByText('科技园南路 8 号').click()
  const takePhoneOf = (name: string) => page.getByText(name).first().click()

  async function finish(text: string, status: string) {
    await button(app, text).click()
    await expect(page.locator('iframe')).toHaveCount(0)
    await expect(listed).toContainText(status)
  }

  async function pass(status: string) {
    await takePhoneOf('何军')
    await openOrder()
    await button(app, '质检通过').click()
    await finish('确定', status)
    await takePhoneOf('孙琪')
  }

  // 孙琪 creates the order and notes her first call to the owner.
  await page.getByText('更多', { exact: true }).click()
  await page.getByText('创建充电桩工单').click()
  await pick(app, '客户', '云杉融资租赁有限公司', '云杉')
  await pick(app, '门店', '苏州工业园区门店')
  await pick(app, '功率(kw)', '11')
  await pick(app, '甲方结算套餐长度(m)', '30')
  await pick(app, '品牌标准', '星驰汽车')
  await pick(app, '充电桩类型', '交流桩')
  await fillVisit(app)
  await turn(app, '上门时间')
  await choose(app, '首联人', '服务人员')
  await addPhoto(app)
  await button(app, '提交并首联').click()
  await expect(page.getByRole('navigation')).toContainText('首联')
  await pick(app, '跟进记录', '已预约')
  await button(app, '提交').click()
  await expect(page.locator('iframe')).toHaveCount(0)
  // The phone has switched from its menu to the list with the new order.
  await expect(page.locator('.lists li').first()).toContainText(/待勘测\s*轮到孙琪.*科技园南路 8 号/)

  await openOrder()
  await choose(app, '勘测方式', '视频等远程勘测')
  await button(app, '本人').click()
  await turn(app, '勘测完成时间')
  await choose(app, '是否继续安装', '继续安装')
  await choose(app, '是否本人安装', '是')
  await attach(app)
  await finish('提交', '勘测待质检')
  await pass('待安装')
  await expect(listed).toContainText('轮到孙琪')

  // The pile is the client's; the owner pays for five more metres of cable.
  await openOrder()
  await fillWork(app, '安装完成时间', '8')
  await pick(app, '代管桩物料', '7kW 交流充电桩')
  await findCode(app, 'PC-003')
  await fillMounting(app)
  await attach(app)
  await fillAddOn(app, '225.50')
  await choose(app, '付款方式', '扫码支付')
  await button(app, '付款').click()
  await expect(app.getByRole('img', { name: '付款码' })).toBeVisible()
  await expect(page.getByText('the customer scans and pays')).toBeVisible()
  await page.getByLabel('Time there').fill('2026-12-26T09:30')
  await page.clock.runFor(5000)
  await expect(field(app, '付款状态')).toContainText('付款成功')
  await finish('提交', '安装待质检')
  await pass('已完成')

  await openOrder()
  await expect(app.getByText('已接单')).toBeVisible()
  await expect(app.locator('time', { hasText: '—' })).toHaveCount(0)
  await app.getByRole('tab', { name: '安装' }).click()
  await expect(app.getByText('PC-003')).toBeVisible()
  await app.getByRole('tab', { name: '结算' }).click()
  await expect(app.getByText('225.5')).toBeVisible()
})
