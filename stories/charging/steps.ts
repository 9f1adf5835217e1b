import { expect, type FrameLocator, type Locator, type Page } from '@playwright/test'

/** The app in a page of its own, or in the simulated phone's iframe. */
type App = Page | FrameLocator

export const button = (page: App | Locator, name: string) => page.getByRole('button', { name, exact: true })
export const sheet = (page: App) => page.getByRole('dialog').and(page.locator(':not(.van-toast)'))

/** Waits until the open sheet stands still: a tap on one that still slides in may miss. */
async function standing(page: App) {
  await expect(sheet(page)).toBeVisible()
  await expect(sheet(page)).toHaveCSS('transform', 'none')
}

/** The form's row with this label; the last one, if there are several. */
export const field = (page: App, label: string) =>
  page.locator('.van-field', { has: page.locator(`:text-is("${label}")`) }).last()

/** Opens a row's sheet, searches in it if need be, and takes an entry. */
export async function pick(page: App, label: string, entry: string, search?: string) {
  await field(page, label).click()
  await standing(page)
  if (search) await sheet(page).getByRole('searchbox').fill(search)
  await sheet(page).getByText(entry).click()
  await expect(sheet(page)).toHaveCount(0)
}

/** Opens a row's wheels, turns them to the entries from left to right, and confirms. */
export async function turn(page: App, label: string, ...entries: string[]) {
  await field(page, label).click()
  await standing(page)
  for (const entry of entries) {
    await sheet(page).getByText(entry, { exact: true }).dispatchEvent('click')
    await expect(sheet(page).locator('.van-picker-column__item--selected', { hasText: entry })).toBeVisible()
  }
  // The sheet can't be confirmed while a wheel still loads.
  await expect(sheet(page).locator('.van-loading')).toHaveCount(0)
  await button(page, '确认').click()
  await expect(sheet(page)).toHaveCount(0)
}

export async function fillVisit(page: App) {
  await page.getByPlaceholder('请输入姓名').fill('王先生')
  await page.getByPlaceholder('请输入电话').fill('13800138000')
  await turn(page, '服务地址', '广东省', '深圳市')
  await page.getByPlaceholder('请输入详细地址').fill('科技园南路 8 号')
}

async function takePhoto(page: App) {
  await standing(page)
  await page.getByText('拍照', { exact: true }).click()
}

export async function addPhoto(page: App) {
  await page
    .getByRole('button', { name: /添加|上传/ })
    .last()
    .click()
  await takePhoto(page)
}

export const choose = (page: App, label: string, name: string) =>
  page.getByRole('radiogroup', { name: label }).getByRole('radio', { name, exact: true }).click()

export const tab = (page: App, name: string) => page.getByRole('tab', { name }).click()

/** Takes the first photo that the tab of files asks for. */
export async function attach(page: App) {
  await tab(page, '附件信息')
  const files = page.getByRole('tabpanel').last()
  await files
    .getByRole('button', { name: /添加|上传/ })
    .first()
    .click()
  await takePhoto(page)
  await tab(page, '服务信息')
}

/** Enters that the user did the work himself, just now, and how far he drove. */
export async function fillWork(page: App, timeLabel: string, distance: string) {
  await button(page, '本人').click()
  await turn(page, timeLabel)
  await field(page, '单程服务距离（km）').getByRole('textbox').fill(distance)
}

export async function findCode(page: App, code: string) {
  await button(page, '请填写编码或扫码输入').click()
  await standing(page)
  await sheet(page).getByRole('searchbox').fill(code.slice(0, 2))
  await sheet(page).getByText(code).click()
  await expect(sheet(page)).toHaveCount(0)
}

/** Enters a pile that hangs on the wall and has two breakers. */
export async function fillMounting(page: App) {
  await choose(page, '车主是否自布线', '是')
  await choose(page, '安装方式', '壁挂')
  await button(page, '请选择品牌；请选择规格').click()
  await standing(page)
  await choose(page, '品牌', '安盾')
  await choose(page, '规格', '2P 40A')
  await sheet(page).getByRole('spinbutton').fill('2')
  await button(page, '确定').click()
  await expect(sheet(page)).toHaveCount(0)
}

export async function fillAddOn(page: App, fee: string) {
  await choose(page, '是否存在增项', '是')
  await field(page, '增项明细').getByRole('textbox').fill('电缆超线 5 米')
  await field(page, '车主增项费(元)').getByRole('textbox').fill(fee)
}

/** Options of `phone.open` for a pop-up on an order. Its status is read from the end of its id: 25 for CP-25. */
export const rowOf = (id: string, workstatus = Number(id.slice(-2))) => ({
  person: 'dora',
  row: { id, workstatus, currentnodecode: `N${workstatus}` },
})
