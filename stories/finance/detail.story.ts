import type { Page } from '@playwright/test'
import type { FinanceOrder } from '../../src/api/finance/orders'
import { expect, test } from '../fixture'

const detail = (id: string, query = '') => `#/financial/orderDetail/${id}${query}`
const hana = { person: 'hana' }

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click()
const footer = (page: Page) => page.locator('.place footer button')
/** The value beside a label. */
const row = (page: Page, label: string) => page.locator(`dt:text-is("${label}") + dd`)
const card = (page: Page, title: string) =>
  page.locator('section').filter({ has: page.getByRole('heading', { name: title, exact: true }) })

const firstTabs = ['工单', '信贷', '附件', '服务', '费用']

test('a swipe turns the tabs, which keep their state, and the bar stays in sight', async ({
  phone,
  page,
}) => {
  const shown = page.getByRole('tab', { selected: true })
  // Swipes over rows that react to no tap, because releasing the mouse can also count as a click.
  async function swipe(across: number, down = 0) {
    await page.mouse.move(190, 390)
    await page.mouse.down()
    await page.mouse.move(190 + across, 390 + down, { steps: 4 })
    await page.mouse.up()
  }
  await phone.open(detail('FD-1'), hana)
  await expect(row(page, '工单编号')).toBeVisible()
  await swipe(150)
  await swipe(-30)
  await swipe(-80, -200)
  await expect(shown).toHaveText('工单')

  await card(page, '预约信息')
    .getByRole('button', { name: /预约信息/ })
    .click()
  await page.evaluate(() => scrollTo(0, 9999))
  await expect(shown).toBeInViewport({ ratio: 1 })
  await swipe(-150)
  await expect(shown).toHaveText('信贷')
  await expect(page.getByRole('tabpanel').getByRole('heading').first()).toBeInViewport({ ratio: 1 })

  await openTab(page, '工单')
  await expect(card(page, '预约信息').getByRole('button', { expanded: false })).toBeVisible()
})

test('an order opens with its nine tabs and leads to its result', async ({ phone, world, page }) => {
  await phone.open(detail('FD-1'), hana)
  await expect(page.getByRole('tab')).toHaveText([...firstTabs, '谈判', '催记', '评价', '二访'])
  await expect(page.locator('.trajectory')).toBeVisible()
  await expect(footer(page)).toHaveText(['提交结果', '回款提报'])
  expect((await world.sent('GetWorkflowActivities')).query).toEqual({
    targetEntityId: 'FD-1',
    workflowItemCode: 'FinanceServiceVisit',
  })
  expect((await world.sent('GetOtherOrderInfo')).query).toEqual({ WorkOrderId: 'FD-1' })
  expect((await world.sent('GetUrgeInfo')).query).toEqual({ AppCode: 'FN-FD-1' })
  await world.sent('getSecondVisitInfo')
  expect(await world.requests('FinanceCommon/GetOrderById')).toHaveLength(1)
  expect(await page.evaluate(() => sessionStorage.getItem('distributeFinancial'))).toBe('real')

  await button(page, '展开完整日志信息').click()
  await expect(card(page, '工单进度')).toContainText('接单人:王磊')
  await expect(card(page, '工单进度')).toHaveText(/待王磊\(wanglei8888\)外访收起日志/)
  await openTab(page, '服务')
  await expect(row(page, '补充描述')).toBeAttached()
  const uncovered = () => document.body.scrollHeight - document.getElementById('waterMark')!.offsetHeight
  await expect.poll(() => page.evaluate(uncovered)).toBeLessThanOrEqual(3)

  await button(page, '回款提报').click()
  await expect(phone.toast).toHaveText('回款提报已关闭，请激活后再操作')
  await button(page, '提交结果').click()
  await expect(page).toHaveURL(/#\/financial\/orderSubmit\/FD-1$/)

  await phone.open(detail('FD-1', '?showButton=1&afcCompleteType=3'), hana)
  await expect(page.getByRole('tab')).toHaveText(['工单', '信贷', '费用', '谈判', '催记', '评价', '二访'])
  await expect(footer(page)).toHaveCount(0)
  await openTab(page, '费用')
  await expect(card(page, '费用明细').locator('dt')).toHaveCount(4)
})

test('a finished visit shows its record, files, talks and evaluation', async ({ phone, page }) => {
  await phone.open(detail('JR-12', '?type=2&arrivalSignTime=2026-12-25T09:30:00'), hana)
  await expect(footer(page)).toHaveText(['回款提报', '录错修改'])
  // The opened log pushes the tabs down to the foot's buttons: the tabs must not cover them.
  await button(page, '展开完整日志信息').click()
  await button(page, '录错修改').click({ trial: true })
  await openTab(page, '服务')
  await expect(card(page, '客户情况')).toContainText('单位性质：民营企业')

  await openTab(page, '附件')
  const references = card(page, '参考附件')
  await references.getByRole('button', { name: '分享' }).click()
  expect(await phone.called('wxShare')).toEqual(['/phone/files/外访委托书.pdf', '外访委托书.pdf', 2])
  await page.getByRole('button', { name: /^通话截图\.jpg/ }).click()
  await expect(page.locator('.van-image-preview')).toContainText('通话截图.jpg')
  await expect(button(page, '保存')).toBeHidden()
  await page.locator('.van-image-preview__close-icon').click()

  await openTab(page, '谈判')
  await expect(card(page, '谈判记录 2')).toContainText('dyk_1988')
  await button(page, '通话录音.mp3').click()
  expect(await phone.called('playRecord')).toEqual(['/phone/files/通话录音.mp3', '通话录音.mp3'])
  await openTab(page, '评价')
  await expect(card(page, '评价信息')).toContainText('评价内容: 优秀，记录完整')
  await openTab(page, '二访')
  await expect(row(page, '确认二访')).toHaveText('确认')

  await button(page, '录错修改').click()
  await expect(page).toHaveURL(/orderSubmit\/JR-12\?type=3&onlyFee=true$/)
})

test('a before-loan visit has its own cards, and its video plays', async ({ phone, world, page }) => {
  await phone.open(detail('FD-4'), hana)
  await expect(page.getByRole('tab')).toHaveText([...firstTabs, '谈判', '评价'])
  await expect(card(page, '预约信息')).toBeVisible()
  await expect(card(page, '其他子单信息')).toBeHidden()
  await openTab(page, '附件')
  await expect(card(page, '预约附件')).toContainText('预约.amr')
  await button(page, '播放').click()
  expect(await phone.called('playVideo')).toEqual(['/phone/files/走访.mp4'])
  await openTab(page, '服务')
  await expect(row(page, '访问详情')).toHaveText('本人在家')
  await expect(row(page, '风险等级')).toHaveText('高')
  expect(await world.requests('GetUrgeInfo')).toEqual([])
})

test('fees that are worked out late appear in the open tab', async ({ phone, world, page }) => {
  let answer = () => {}
  const held = new Promise<void>((resolve) => (answer = resolve))
  await page.route('**/GetOrderFeeInfoForRecord', (route) => held.then(() => route.continue()))
  await phone.open(detail('JR-5'), hana)
  await openTab(page, '费用')
  await expect(row(page, '总费用（元）')).toHaveText('0')
  await expect(row(page, '油费（元）')).toHaveText('')
  answer()
  await expect(row(page, '油费（元）')).toHaveText('19')
  await expect(row(page, '应报销去程公里数（km）')).toHaveText('18.6')
  await expect(row(page, '总费用（元）')).toHaveText('224')
  await expect(row(page, '去程公里数（km）')).toBeHidden()
  await expect(card(page, '费用申请')).toBeVisible()
  expect((await world.sent('GetOrderFeeInfoForRecord')).body).toEqual({
    workOrderId: 'JR-5',
    mode: 0,
    isNightVisit: 0,
    proCode: '440000',
  })
})

test('the fees that the servers work out replace an incomplete list', async ({ phone, world, page }) => {
  const feedetailList = [
    { priceTypeCode: 'RoadBridgePrice', feeValue: 30 },
    { priceTypeCode: 'OilPrice', feeValue: 5 },
  ]
  const order = { basicModule: { basicInfo: { workStatus: 12, tripMode: 0 } }, feeModule: { feedetailList } }
  await world.fail({ path: 'GetOrderById', status: 200, body: order })
  const workedOut = { oilPrice: 19, roadBridgePrice: 12 }
  await world.fail({ path: 'GetOrderFeeInfoForRecord', status: 200, body: workedOut })
  await phone.open(detail('JR-5'), hana)
  await openTab(page, '费用')
  await expect(row(page, '路桥费（元）')).toHaveText('12')
  await expect(row(page, '总费用（元）')).toHaveText('31')
})

test('only he whose step it is gets to accepting the order, and can read on until that is known', async ({
  phone,
  world,
  page,
}) => {
  await phone.open(detail('JR-3'), { person: 'ivan' })
  await button(page, '接单').click()
  await expect(phone.toast).toHaveText('权限校验, 无权操作')
  await phone.open(detail('JR-3'), hana)
  await world.fail({ path: 'GetRuntimeItem', held: true, times: 1 })
  await button(page, '接单').click()
  await world.sent('GetRuntimeItem')
  await openTab(page, '信贷')
  await expect(page.getByRole('tabpanel', { name: '信贷' })).toHaveCSS('pointer-events', 'auto')
  await world.release()
  await expect(page).toHaveURL(/orderAccept\/JR-3$/)

  await phone.open(detail('JR-3'), hana)
  await openTab(page, '费用')
  await world.fail({ path: 'GetRuntimeItem', held: true, times: 1 })
  await button(page, '接单').click()
  await button(page, '新增费用申请').click()
  await expect(page).toHaveURL(/feeApplication\/JR-3/)
})

test('without rights or without the order, what is known still shows', async ({ phone, world, page }) => {
  await phone.open(detail('JR-2'), { person: 'ivan', platform: 'ios' })
  await expect(phone.toast).toHaveText('获取金融菜单权限失败')
  await expect(row(page, '工单编号')).toContainText('FN-JR-2')
  await expect(footer(page)).toHaveCount(0)

  await world.fail({ path: 'FinanceCommon/GetOrderById', status: 400, body: ['工单不存在'] })
  await phone.open(detail('JR-1'), hana)
  await expect(phone.toast).toHaveText('工单信息获取失败,工单不存在')
  await expect(page.getByRole('tab')).toHaveText(firstTabs)
  await expect(card(page, '其他子单信息')).toContainText('2、地址类型')
  await expect(footer(page)).toHaveCount(0)
  await world.recover()
  await world.fail({ path: 'FinanceCommon/GetOrderById', held: true, times: 1 })
  await button(page, '重新加载').click()
  await expect(button(page, '加载中…')).toBeDisabled()
  await world.release()
  await expect(row(page, '工单编号')).toContainText('FN-JR-1')
  await expect(button(page, '重新加载')).toHaveCount(0)

  await world.fail({ path: 'FinanceCommon/GetOrderById', status: 200, body: null, times: 1 })
  await phone.open(detail('JR-1'), hana)
  await expect(button(page, '重新加载')).toBeVisible()
})

test('a call is confirmed first, unless the user has silenced that for thirty days', async ({
  phone,
  world,
  page,
}) => {
  const dialog = page.getByRole('dialog')
  const mobile = button(page, '13800138000')
  const silence = () =>
    page.evaluate(() => ['neverNotifyFlag', 'timeFlag'].map((key) => localStorage.getItem(key)))
  await phone.open(detail('FD-2'), hana)
  await expect(row(page, '备注')).toContainText('<b>急</b>')
  await mobile.dblclick({ delay: 60 })
  await expect(dialog).toContainText('确定使用手机号138****0008进行拨打？')
  await world.patchPerson('hana', { phone: '13900001111' })
  await button(page, '修改').click()
  await expect(dialog).toBeHidden()
  await mobile.click()
  await expect(dialog).toContainText('确定使用手机号139****1111进行拨打？')
  expect(await phone.calls('callPhone')).toEqual([])

  await dialog.getByRole('checkbox').click()
  await expect(phone.toast).toHaveText('如需修改请到个人主页修改手机号')
  await dialog.getByRole('checkbox').click()
  expect(await silence()).toEqual([null, null])
  await dialog.getByRole('checkbox').click()
  await button(page, '确认').click()
  expect(await phone.called('callPhone')).toEqual(['13800138000'])
  await button(page, '0755-12345678-12').dblclick()
  expect(await phone.called('callPhone')).toEqual(['075512345678-12'])

  await page.clock.setSystemTime('2027-01-25T09:05:00+08:00')
  await mobile.click()
  await expect(dialog.getByRole('checkbox')).not.toBeChecked()
  expect(await silence()).toEqual([null, null])
  await page.locator('.van-overlay').click({ position: { x: 10, y: 10 } })

  await page.clock.setSystemTime('2027-06-01T09:00:00+08:00')
  await mobile.click()
  await expect(phone.toast).toHaveText('工单已退案，无法进行拨打')
  expect(await phone.calls('callPhone')).toHaveLength(2)
})

test('the phone’s copy opens without servers or login', async ({ phone, world, page }) => {
  const order = (await world.order('FD-3')).record as FinanceOrder
  const picture = (name: string) => ({ resourceType: 0, filename: name, url: `/phone/files/${name}` })
  order.basicModule.appointmentInfo.addressTypeCode = 204
  order.basicModule.basicInfo.remark = '电13812345678、13812345678<b>急</b>'
  order.recordModule.addressType = null
  order.resourceModule = [
    { resourceId: 'R1', sourceType: 2, resourceType: 3, filename: '合同.pdf', url: 'file:///c.pdf' },
    { resourceId: 'R2', sourceType: 2, ...picture('近照.jpg') },
    { resourceId: '', sourceType: 4, createTimeStamp: '20261226_0900001123', ...picture('门牌.jpg') },
    { resourceId: 'R3', sourceType: 4, ...picture('已传.jpg') },
    {
      sourceType: 4,
      resourceType: 1,
      createTimeStamp: '1',
      filename: '坏.mp3',
      url: ' JavaScript:alert(1)//.mp3',
    },
    {
      sourceType: 4,
      resourceType: 1,
      createTimeStamp: '2',
      filename: '谈话.mp3',
      url: '/phone/files/谈话.mp3',
    },
  ]
  const stored = {
    ...hana,
    login: null,
    offline: { 'FD-3': JSON.stringify({ ...order, workOrderId: 'FD-3' }) },
  }

  await phone.open('#/financial/offlineDetail/FD-3', stored)
  await expect(button(page, '13812345678')).toHaveCount(2)
  await expect(row(page, '备注')).toContainText('<b>急</b>')
  await button(page, '13812345678').first().click()
  expect(await phone.called('callPhone')).toEqual(['13812345678'])

  await openTab(page, '附件')
  await expect(card(page, '参考附件').locator('h3')).toHaveText(['PDF文件', '图片'])
  await expect(card(page, '备案附件').getByRole('listitem')).toHaveText(['门牌.jpg', '坏.mp3', '谈话.mp3'])
  await button(page, '合同.pdf').click()
  expect(await phone.called('previewFinanceFile')).toEqual(['file:///c.pdf', '合同.pdf', 3])
  await button(page, '坏.mp3').click()
  await phone.called('playRecord')

  await openTab(page, '服务')
  await expect(row(page, '地址类别')).toHaveText('单位')
  await expect(row(page, '3.客户变故情况')).toHaveText('借贷人涉案,车辆抵债')
  await expect(page.locator('#waterMark')).toHaveCount(0)
  expect(await world.requests()).toEqual([])
  await button(page, '提交结果').click()
  await expect(page).toHaveURL(/offlineSubmit\/FD-3$/)

  // Opened over the recorder, the detail must not leave the page to play a file: a recording may be running.
  await phone.open('#/financial/offlineDetail/FD-3?showButton=1', stored)
  await openTab(page, '附件')
  await button(page, '谈话.mp3').click()
  expect(await phone.called('playRecord')).toEqual(['/phone/files/谈话.mp3', '谈话.mp3'])

  await phone.open('#/financial/offlineDetail/FD-9?showButton=1', stored)
  await expect(phone.toast).toHaveText('获取工单信息失败')
  await expect(button(page, '提交结果')).toBeHidden()
})
