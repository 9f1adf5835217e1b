import type { FrameLocator, Page } from '@playwright/test'
import { expect } from '../fixture'

export async function addVoucher(app: Page | FrameLocator) {
  await app.getByText('1-5张', { exact: true }).click()
  await app.getByText('拍照').click()
  await expect(app.getByRole('button', { name: '删除归还凭证' }).first()).toBeVisible()
}

/** Enters what every return of documents needs: today's date, a list of them and a photo of the voucher. */
export async function fillReturn(app: Page | FrameLocator) {
  await app.getByText('请选择资料归还时间').click()
  await app.getByRole('dialog', { name: '资料归还时间' }).getByRole('button', { name: '确认' }).click()
  await app.getByPlaceholder('请依次填写资料明细').fill('登记证书')
  await addVoucher(app)
}
