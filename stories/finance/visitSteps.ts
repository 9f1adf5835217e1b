import type { FrameLocator, Locator, Page } from '@playwright/test'
import type { FinanceOrder } from '../../src/api/finance/orders'
import type { RecordRequest, VisitRecord } from '../../src/api/finance/visitRecord'
import { expect } from '../fixture'

/** The app in a page of its own, or in the simulated phone's iframe. */
type App = Page | FrameLocator
type Place = App | Locator

export const button = (place: Place, name: string) => place.getByRole('button', { name, exact: true })
export const tab = (page: App, name: string) => page.getByRole('tab', { name, exact: true })
export const card = (page: App, title: string) =>
  page.locator('.form-card').filter({ has: page.getByRole('heading', { name: title }) })
export const choice = (page: App, question: string, name: string) =>
  page.getByRole('radiogroup', { name: question }).getByRole('radio', { name, exact: true })
export const row = (page: App, label: string) => page.locator('.van-field').filter({ hasText: label })
export const description = (page: App) => page.getByPlaceholder('请填写逾期原因')
export const dialog = (page: App) => page.locator('.van-dialog:visible')

export async function answer(page: App, name: string) {
  await button(dialog(page), name).click()
  await expect(dialog(page)).toHaveCount(0)
}

export async function pick(page: App, label: string, option: string) {
  await row(page, label).click()
  await page.getByRole('dialog', { name: label }).getByText(option, { exact: true }).click()
}

export async function addPhoto(place: Locator) {
  const photos = place.getByRole('button', { name: /^删除/ })
  const before = await photos.count()
  await button(place, '添加照片').click()
  await expect.poll(() => photos.count()).toBeGreaterThan(before)
}

export async function openRecorder(page: App) {
  await tab(page, '附件').click()
  await tab(page, '录音').click()
  await button(page, '去录音').click()
  await expect(page.getByRole('timer')).toBeVisible()
}

/** Starts a recording on the recorder's screen, and lets three seconds pass. */
export async function startRecording(page: Page) {
  await button(page, '开始').click()
  await expect(button(page, '暂停')).toBeVisible()
  await page.clock.runFor(3000)
}

export async function finishRecording(page: App) {
  await button(page, '完成').click()
  await button(dialog(page), '确认').click()
  await expect(tab(page, '附件')).toHaveAttribute('aria-selected', 'true')
}

export const asRequest = ({ body }: { body?: unknown }) =>
  body as RecordRequest & { recordInfo: VisitRecord & { remark?: string } }

/** The order as the phone has stored it for offline work, with the visit's answers as an object. */
export async function storedOrder(page: Page, id: string) {
  const order = JSON.parse(await page.evaluate((key) => window.phone.offline[key]!, id)) as FinanceOrder
  return { ...order, answers: JSON.parse(order.recordModule.recordJson ?? '{}') as VisitRecord }
}

/** Options of `phone.open` for a phone that has stored this order for offline work. */
export function keeping({ id, record }: { id: string; record?: unknown }, more: Partial<FinanceOrder> = {}) {
  const text = JSON.stringify({ ...(record as FinanceOrder), workOrderId: id, ...more })
  return { person: 'hana', offline: { [id]: text } }
}
