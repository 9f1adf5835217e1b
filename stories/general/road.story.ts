import { expect, test } from '../fixture'
import { turn } from './officeSteps'

const number = 'TY-ROAD-1'

test('an order goes from its creation to its evaluation, on three phones', async ({
  page,
  context,
  world,
}) => {
  test.setTimeout(120_000)
  const [leader, worker, manager] = [page, await context.newPage(), await context.newPage()]
  for (const [person, desk] of Object.entries({ ben: leader, emil: worker, fay: manager })) {
    await desk.setViewportSize({ width: 1366, height: 860 })
    await desk.goto(`/phone/?world=${world.name}&person=${person}`)
  }

  let desk = leader
  // The browser draws a background tab only once a second: taps there are slow, and some miss.
  await desk.bringToFront()
  const app = () => desk.frameLocator('iframe')
  const card = () => desk.getByRole('listitem').filter({ hasText: number })
  const tap = (name: string) => app().getByRole('button', { name, exact: true }).click()
  const sheet = () => app().getByRole('dialog')
  const choose = (text: string | RegExp) => sheet().getByText(text, { exact: true }).click()
  async function takeUp(phone: typeof page, status: string) {
    desk = phone
    await desk.bringToFront()
    await desk.getByRole('button', { name: /^通用业务/ }).click()
    await expect(card()).toContainText(status)
  }
  const openCard = () => card().getByText(number).click()
  const open = (name: string) => card().getByRole('button', { name, exact: true }).click()
  async function finish(name: string) {
    await tap(name)
    await expect(desk.locator('iframe')).toHaveCount(0)
  }

  // The team leader enters the order.
  await desk.getByRole('button', { name: '更多', exact: true }).click()
  await desk.getByText('创建通用工单（新车交付）').click()
  await app().getByPlaceholder('若不填写，创建后将自动生成').fill(number)
  await app().getByText('请选择服务科目').click()
  await choose('交车讲解')
  await tap('确认')
  await expect(sheet()).toHaveCount(0)
  await app().getByPlaceholder('请输入姓名').fill('王先生')
  await app().getByPlaceholder('请输入电话').fill('13800138000')
  await turn(app(), '服务地址', '浙江省', '杭州市', '滨江区')
  await app().getByPlaceholder('请输入详细地址').fill('江南大道3688号')
  await finish('提交')

  // He gives it to 赵敏.
  await takeUp(leader, '待分派')
  await openCard()
  await app().getByText('请选择接单人').click()
  await sheet().getByRole('searchbox').fill('赵敏')
  await choose(/^赵敏/)
  await finish('分派')

  // She accepts it, and sets off once her phone allows the location.
  await takeUp(worker, '待接单')
  await openCard()
  await app().locator('form-qn input').first().fill('王先生')
  await app().getByLabel('地上').check()
  await finish('接单')
  const location = desk.getByLabel('Location is')
  await location.selectOption('not allowed')
  await open('出发')
  await expect(app().getByText('无法获取定位')).toBeVisible()
  await location.selectOption('杭州市滨江区')
  await tap('重新定位')
  await app().getByRole('radio', { name: '自驾', exact: true }).click()
  await expect(app().getByText(/预计\d+分钟/)).toBeVisible()
  await finish('确定')
  await open('到达')
  await expect(app().getByText(/0\.\d+/)).toBeVisible()
  await finish('确定')

  // She hands in the result with its two photos.
  await openCard()
  for (const count of [1, 2]) {
    await tap('添加照片')
    await choose('拍照')
    await expect(sheet()).toHaveCount(0)
    await expect(app().getByRole('button', { name: '现场照片', exact: true })).toHaveCount(count)
  }
  await finish('提交')

  // The manager approves the result, evaluates the order and reads its log.
  await takeUp(manager, '待审核')
  await open('审核通过')
  await open('评价')
  await app().getByRole('radio', { name: '优秀' }).click()
  await finish('提交')
  await openCard()
  await app().getByText('展开完整日志信息').click()
  await expect(app().getByText(/接单人: 赵敏/)).toBeVisible()
  expect((await world.sent('AddOrderEvaluateInfo')).body).toMatchObject({ evaluateLevel: '优秀' })
})
