import { expect, type Page } from '@playwright/test'

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
export const sheet = (page: Page) => page.getByRole('dialog')

/** The row of a form with this label; of several the last. */
export const field = (page: Page, label: string) =>
  page.locator('.van-field', { has: page.getByText(label, { exact: true }) }).last()

/** Opens a row's sheet, searches in it if need be, and takes an entry. */
export async function pick(page: Page, label: string, entry: string, search?: string) {
  await field(page, label).click()
  if (search) await sheet(page).getByRole('searchbox').fill(search)
  await sheet(page).getByText(entry).click()
  await expect(sheet(page)).toHaveCount(0)
}

/** Turns the wheels of a row's sheet, from left to right. */
export async function turn(page: Page, label: string, ...entries: string[]) {
  await field(page, label).click()
  for (const entry of entries) {
    await sheet(page).getByText(entry, { exact: true }).dispatchEvent('click')
    await expect(sheet(page).locator('.van-picker-column__item--selected', { hasText: entry })).toBeVisible()
  }
  await button(page, '确认').click()
  await expect(sheet(page)).toHaveCount(0)
}

export async function fillVisit(page: Page) {
  await page.getByPlaceholder('请输入姓名').fill('王先生')
  await page.getByPlaceholder('请输入电话').fill('13800138000')
  await turn(page, '服务地址', '广东省', '深圳市')
  await page.getByPlaceholder('请输入详细地址').fill('科技园南路 8 号')
}

export async function addPhoto(page: Page) {
  await page
    .getByRole('button', { name: /添加|上传/ })
    .last()
    .click()
  await page.getByText('拍照', { exact: true }).click()
}
