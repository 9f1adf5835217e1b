import type { FrameLocator, Page } from '@playwright/test'
import { expect } from '../fixture'

/** What a fitter does on the forms with devices. */

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
export const question = (page: Page) => page.locator('.van-dialog:visible')
export const sheet = (page: Page) => page.locator('.sheet:visible')
export const codeField = (page: Page, name: string) => page.getByRole('group', { name, exact: true })

export async function answer(page: Page, asked: string, given: string) {
  await expect(question(page)).toContainText(asked)
  await question(page).getByText(given, { exact: true }).click()
  await expect(page.locator('.van-dialog', { hasText: asked })).toBeHidden()
}

export async function pick(page: Page, label: string, option: string, place = 0) {
  await page.getByRole('tabpanel').locator(`:text-is("${label}")`).nth(place).click()
  await sheet(page).getByText(option, { exact: true }).click()
  await expect(sheet(page)).toHaveCount(0)
}

export async function scan(page: Page, name: string) {
  // The scan button ignores a second tap within half a second.
  await page.clock.runFor(500)
  await codeField(page, name).getByRole('button', { name: '扫码', exact: true }).click()
}

export async function search(page: Page, name: string, code: string) {
  await codeField(page, name).locator('.code').click()
  await sheet(page).getByPlaceholder('请输入编码').fill(code.slice(0, -1))
  await sheet(page).getByText(code).click()
  await expect(sheet(page)).toHaveCount(0)
}

/** Adds one photo each for the first `rules` attachment rules of a tab. */
export async function photograph(page: Page | FrameLocator, tab: '施工信息' | '附件', rules: number) {
  await page.getByRole('tab', { name: tab }).click()
  const panel = page.getByRole('tabpanel', { name: tab })
  for (let taken = 1; taken <= rules; taken++) {
    const free = panel.locator('section:not(:has(section))').filter({ hasNot: page.getByLabel(/^删除/) })
    await free.getByRole('button', { name: '添加照片' }).first().click()
    await expect(panel.getByRole('button', { name: /^删除/ })).toHaveCount(taken)
  }
}

/** Cuts or restores the car's power through the device, and lets time pass until the device has answered. */
export async function command(page: Page, name: '断油电' | '恢复油电') {
  await button(page, name).click()
  await passTimeUntil(page, name === '断油电' ? '断油电成功，请打火测试' : '恢复成功，请打火测试')
}

export const passTimeUntil = (page: Page, text: string | RegExp) =>
  expect(async () => {
    await page.clock.fastForward(5000)
    await expect(page.getByText(text)).toBeVisible({ timeout: 300 })
  }).toPass({ intervals: [0] })
