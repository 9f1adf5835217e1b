import type { Page } from '@playwright/test'
import { expect } from '../fixture'

export const hana = { person: 'hana' }

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
export const choose = (page: Page, name: string) => page.getByRole('radio', { name, exact: true }).click()
export const field = (page: Page, label: string) =>
  page.locator('.van-field').filter({ has: page.locator(`:text-is("${label}")`) })
/** The value beside a label. */
export const row = (page: Page, label: string) => page.locator(`dt:text-is("${label}") + dd`)
export const sheet = (page: Page) => page.locator('.van-popup--bottom:visible')

export async function pick(page: Page, label: string, option: string) {
  await field(page, label).click()
  await sheet(page).getByText(option, { exact: true }).click()
  await expect(sheet(page)).toHaveCount(0)
}

/** Picks a day of the month that the date picker shows. */
export async function pickDay(page: Page, label: string, day: string) {
  await field(page, label).click()
  await sheet(page).getByText(day, { exact: true }).click()
  await button(page, '确认').click()
  await expect(sheet(page)).toHaveCount(0)
}
