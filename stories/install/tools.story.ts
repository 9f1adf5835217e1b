import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'

const ask = 'AppManagement/DeviceMessageReply'
const chat = (page: Page, name = '定位') => page.getByRole('tabpanel', { name })
const code = (page: Page) => chat(page).getByPlaceholder('请输入物料编码')
const search = (page: Page) => chat(page).getByRole('button', { name: '查询' })

test('a scanned device answers with its place, in the format of the server and without its scripts', async ({
  phone,
  world,
  page,
}) => {
  await phone.open('#/tools', { scans: ['860000000000053'] })
  const rows = chat(page).getByRole('listitem')
  await expect(rows).toHaveCount(4)
  await expect(rows.last()).toBeInViewport()
  await search(page).click()
  await expect(phone.toast).toHaveText('输入内容不能为空')

  await chat(page).getByRole('button', { name: '扫码' }).click()
  await expect(code(page)).toHaveValue('860000000000053')
  expect(await world.requests(ask)).toEqual([])
  await phone.answer('getScanResult', '860000000000054')
  await expect(code(page)).toHaveValue('860000000000053')

  const replyContent = `<b>在线</b><img src="/none.png" onerror="document.title = 'run'"><script>document.title = 'run'</script>
    <a href="javascript:document.title = 'run'">详情</a><style>ol { display: none }</style>
    <form action="/elsewhere"><button>登录</button></form>
    <a href="https://map.example.com/2" class="van-overlay" style="position: fixed; inset: 0; color: red">轨迹</a>`
  await world.fail({
    path: ask,
    status: 200,
    body: { replyContent, replyMapURL: 'https://map.example.com/1' },
  })
  await search(page).click()
  expect((await world.sent(ask)).body).toEqual({ replyType: 0, txtContent: '860000000000053' })
  await expect(rows).toHaveCount(6)
  await expect(rows.last().locator('b')).toHaveText('在线')
  await expect(rows.last()).toBeInViewport()
  await expect(code(page)).toHaveValue('')
  await rows.last().getByText('详情').click()
  await expect(rows.last().locator('script, style, form, [onerror], [href^=javascript]')).toHaveCount(0)
  await expect(page).toHaveTitle('小工具')

  const link = rows.last().getByText('轨迹')
  await expect(link).toHaveCSS('position', 'static')
  await expect(link).toHaveCSS('color', 'rgb(255, 0, 0)')
  await link.click()
  expect(await phone.called('openTemplateUrl')).toEqual(['https://map.example.com/2'])

  await rows.last().getByText('查看地图').click()
  expect(await phone.called('openTemplateUrl')).toEqual(['https://map.example.com/1'])
})

test('several questions are on their way at once, and what is typed meanwhile stays', async ({
  phone,
  world,
  page,
}) => {
  await world.fail({ path: 'GetReplyMessages', status: 400, body: ['历史记录读取失败'] })
  await phone.open('#/tools')
  await expect(phone.toast).toHaveText('历史记录读取失败')
  const rows = chat(page).locator('.sent, .answer')

  await world.fail({ path: ask, held: true, times: 1 })
  await code(page).fill('860000000000051')
  await search(page).click()
  await expect(rows).toHaveText(['860000000000051'])
  await code(page).fill('860000')
  await code(page).press('Enter')
  await expect(phone.toast).toHaveText('未查询到该设备，请核对编码')
  await expect(code(page)).toHaveValue('')
  await code(page).fill('8600000000')
  await world.release()
  await expect(rows).toHaveText(['860000000000051', '860000', /860000000000051 在线/])
  await expect(code(page)).toHaveValue('8600000000')

  await page.getByRole('tab', { name: '追踪' }).click()
  const track = chat(page, '追踪')
  await track.getByPlaceholder('请输入物料编码').fill('860000000000052')
  await track.getByRole('button', { name: '查询' }).click()
  await expect(track.getByText('今日行驶')).toBeVisible()
  await expect(track.getByText('查看地图')).toBeHidden()
  expect((await world.sent(ask)).body).toMatchObject({ replyType: 1 })
  await page.getByRole('tab', { name: '定位' }).click()
  await expect(rows).toHaveCount(3)
})

test('a device is moved to the platform and tested there', async ({ phone, world, page }) => {
  await phone.open('#/tools', { at: '/phone/blocks', scans: ['860000000000053'] })
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await expect(button('初始化')).toBeDisabled()
  await expect(button('测试')).toBeDisabled()
  await button('扫码').click()
  await button('初始化').click()
  await expect(phone.toast).toContainText('初始化成功，请点击【测试】按钮进行验证。')
  expect((await world.sent('turnplatfrom')).body).toMatchObject({
    deviceNumber: '860000000000053',
    userName: '张三',
    loginName: 'zhangsn007',
  })
  await button('测试').click()
  await expect(phone.toast).toContainText('设备定位验证成功，江苏省')

  await page.getByPlaceholder('请填写编码或扫码输入').fill('1')
  await world.fail({ path: 'turnplatfrom', status: 500 })
  await button('初始化').click()
  await expect(phone.toast).toContainText('初始化失败，请重新尝试或联系后台处理。')
  await button('测试').click()
  await expect(phone.toast).toHaveText('未查询到该设备定位')
})

test("the arrow over an iPhone's keyboard doesn't lead into the other tab", async ({ phone, page }) => {
  await phone.open('#/tools', { platform: 'ios' })
  for (const name of ['追踪', '定位']) {
    await page.getByRole('tab', { name }).click()
    await expect(chat(page, name).getByPlaceholder('请输入物料编码')).toBeInViewport({ ratio: 1 })
  }
  await page.getByPlaceholder('请输入物料编码').last().focus()
  await expect(code(page)).toBeInViewport({ ratio: 1 })
})

test('a swipe brings in the other tab as it will stand there', async ({ phone, page }) => {
  await phone.open('#/tools')
  await page.getByRole('tab', { name: '追踪' }).click()
  await expect(page.getByRole('tabpanel', { includeHidden: true }).first()).toHaveClass(/inactive/)
  const [shown, hidden] = await page
    .locator('.chat')
    .evaluateAll((chats) => chats.map((chat) => chat.getBoundingClientRect().height).reverse())
  expect(hidden).toBe(shown)
})
