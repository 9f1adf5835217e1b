import type { Locator, Page } from '@playwright/test'
import { expect } from '../fixture'

export const button = (within: Page | Locator, name: string) =>
  within.getByRole('button', { name, exact: true })
export const row = (page: Page, label: string) =>
  page.locator('.van-field').filter({ has: page.locator(`:text-is("${label}")`) })
export const answer = (page: Page, question: string, name: string) =>
  page.getByRole('radiogroup', { name: question }).getByRole('radio', { name })

/** Opens a field's sheet and taps one of its rows. */
export async function choose(page: Page, label: string, option: string, place = 0) {
  await row(page, label).nth(place).locator('.van-field__label').click()
  const sheet = page.getByRole('dialog', { name: label })
  await sheet.getByText(option, { exact: true }).click()
  await expect(sheet).toBeHidden()
}

/** Enters the least that an errand with one subject needs. */
export async function fillResult(page: Page) {
  await button(page, '本人').click()
  await choose(page, '办理方式', '车管所')
  await choose(page, '办理团队', '自营团队')
  await answer(page, '是否使用原件', '否').click()
  await choose(page, '文书资料来源', '客户自带')
  await answer(page, '是否申请备用金', '否').click()
  await page.getByText('1-6张').click()
  await page.getByText('拍照').click()
  await expect(button(page, '删除登记证书').first()).toBeVisible()
}
