import { expect, type FrameLocator, type Page } from '@playwright/test'

/** The steps of creating an order, with the app in a page of its own or in the simulated phone's iframe. */
export function creating(app: Page | FrameLocator) {
  const button = (name: string) => app.getByRole('button', { name, exact: true })
  const sheet = app.locator('.sheet:visible').last()
  const field = (label: string) =>
    app.locator('.van-field', { has: app.locator(`:text-is("${label}")`) }).last()
  const fill = (label: string, text: string) => field(label).getByRole('textbox').fill(text)
  const choose = (name: string) => app.getByRole('radio', { name, exact: true }).click()

  /** Taps an entry of the open sheet, and waits until that sheet has closed. */
  async function take(entry: string) {
    const row = app.locator('.sheet:visible').getByText(entry, { exact: true })
    const name = await app
      .locator('.sheet:visible', { has: app.getByText(entry, { exact: true }) })
      .getAttribute('aria-label')
    await row.click()
    await expect(app.getByRole('dialog', { name: name!, exact: true })).toHaveCount(0)
  }

  async function pick(label: string, entry: string, search?: string) {
    await field(label).click()
    if (search) await sheet.getByRole('searchbox').fill(search)
    await take(entry)
  }

  async function turn(label: string, ...entries: string[]) {
    await field(label).click()
    for (const entry of entries) {
      await sheet.getByText(entry, { exact: true }).dispatchEvent('click')
      await expect(sheet.locator('.van-picker-column__item--selected', { hasText: entry })).toBeVisible()
    }
    await button('确认').click()
    await expect(sheet).toHaveCount(0)
  }

  async function pickStore(store = '云杉租赁苏州工业园区门店') {
    await pick('客户', '云杉融资租赁有限公司', '云杉')
    await pick('门店', store)
  }

  async function addProduct() {
    await expect(field('结算单位')).not.toContainText('请选择')
    await button('添加').click()
    await expect(app.getByText('(最多10个)')).toBeVisible()
    await button('添加').click()
    await take('有线定位终端 W200')
    await pick('品牌', 'Varnok')
    await expect(field('设备来源')).toContainText('分仓货品')
    await button('确认').click()
    await expect(app.getByText('品牌 - Varnok')).toBeVisible()
  }

  async function fillVisit() {
    await choose('Varnok团队')
    await fill('联系人', '王先生')
    await fill('联系人电话', '13900001111')
    await turn('要求时间', '27日', '10时', '15分')
    await turn('服务地址', '浙江省', '杭州市', '滨江区')
    await fill('详细地址', '江南大道3688号')
    await fill('车牌号', '京A12345')
  }

  return { button, sheet, field, fill, choose, take, pick, pickStore, addProduct, fillVisit }
}
