import type { Page } from '@playwright/test'
import { expect, test } from './fixture'

const at = '/phone/blocks'
const state = (page: Page, block: string, name: string) =>
  page.getByRole('region', { name: block, exact: true }).getByRole('group', { name, exact: true })

test.describe('photos', () => {
  const register = 'ResourceItem/AddResourceItem'

  test('go to the server side by side; a refused one is told and keeps none of the others', async ({
    phone,
    page,
    world,
  }) => {
    await phone.open('#/files', { at, camera: 9 })
    await world.fail({ path: register, held: true, status: 400, body: ['第一张照片已损坏'], times: 1 })
    const upload = state(page, 'PhotoUpload', 'empty')
    const photos = upload.getByRole('button', { name: '其他照片', exact: true })

    await upload.getByRole('button', { name: '添加照片' }).dblclick()
    expect(await phone.called('uploadImg')).toEqual([2, 9, false])
    expect(await phone.calls('uploadImg')).toHaveLength(1)
    await expect(photos).toHaveCount(8)
    // The last response is still missing, but the page can be used again.
    await expect(phone.toast).toBeHidden()
    await expect(upload.locator('.van-loading')).toBeVisible()
    await world.release()
    await expect(phone.toast).toHaveText('第一张照片已损坏')
    await expect(upload.locator('.van-loading')).toHaveCount(0)
    expect(await world.requests(register)).toHaveLength(9)
    await expect(photos).toHaveCount(8)
  })

  test('are waited for when the order is sent, and nothing goes without them', async ({
    phone,
    page,
    world,
  }) => {
    await phone.open('#/attachments', { at, camera: 1 })
    const order = state(page, 'AttachmentCards', 'what the rules want of an order')
    const submit = order.getByRole('button', { name: '提交' })
    const add = async () => {
      const underway = page.waitForRequest(`**/${register}`)
      await order.getByRole('button', { name: '添加照片' }).first().click()
      await page.getByText('相册', { exact: true }).click()
      await underway
    }
    await submit.click()
    await expect(phone.toast).toHaveText('现场照片数量要求为1-3张，请上传')

    await world.fail({ path: register, held: true, status: 400, body: ['存储已满'], times: 1 })
    await add()
    await submit.click()
    await world.release()
    await expect(phone.toast).toHaveText('存储已满')
    await expect(order.getByRole('button', { name: /^删除/ })).toHaveCount(0)

    await world.fail({ path: register, held: true, times: 1 })
    await add()
    await submit.click()
    await world.release()
    await expect(phone.toast).toHaveText('提交成功')
    await expect(order.getByRole('button', { name: /^删除/ })).toHaveCount(1)
  })

  test('and files can be added while others are being stored', async ({ phone, page, world }) => {
    await phone.open('#/files', { at, camera: 1 })
    const upload = state(page, 'FileUpload', 'any files, empty')
    const add = async () => {
      await upload.getByRole('button', { name: '上传' }).click()
      await page.getByText('相册', { exact: true }).click()
    }
    const stored = upload.getByRole('button', { name: '删除' })
    await world.fail({ path: register, held: true, times: 1 })
    await add()
    await expect(upload.locator('.van-loading')).toBeVisible()
    await add()
    await expect(stored).toHaveCount(1)
    await world.release()
    await expect(stored).toHaveCount(2)
    await expect(upload.locator('.van-loading')).toHaveCount(0)
  })

  test('are looked at one after the other, with their own title and remark, and saved in full', async ({
    phone,
    page,
  }) => {
    await phone.open('#/files', { at })
    const grid = state(page, 'PhotoGrid', 'named, with a video')
    await grid.getByRole('button', { name: '绕车一周视频' }).click()
    expect(await phone.called('showFile')).toEqual(['/phone/files/绕车一周.mp4'])

    const photo = grid.getByRole('button', { name: '车头45度照片' })
    // In a dead spot the viewer doesn't come. The next tap fetches it.
    await page.route('**/PictureSwiper-*', (route) => route.abort())
    await photo.click()
    await expect(phone.toast).toHaveText('页面加载失败，请检查网络后重试')
    await page.unroute('**/PictureSwiper-*')
    await photo.click()
    const viewer = page.locator('.van-image-preview')
    await expect(viewer.getByText('车头45度照片')).toBeVisible()
    await expect(viewer.getByText('左前方')).toBeVisible()
    await viewer.locator('.van-swipe').hover({ position: { x: 340, y: 330 } })
    await page.mouse.down()
    await page.mouse.move(20, 330, { steps: 8 })
    await page.mouse.up()
    await expect(viewer.getByText('前挡风玻璃下方')).toBeVisible()
    await expect(viewer.getByText('左前方')).toHaveCount(0)
    await viewer.getByRole('button', { name: '保存' }).click()
    expect(await phone.called('downloadImg')).toEqual(['/phone/files/车架号.jpg'])

    await viewer.locator('.van-image-preview__close-icon').click()
    await expect(viewer).toBeHidden()
    await expect(grid).toBeVisible()
  })
})

test('a file whose renaming is cancelled too late shows its new name, and the next can be renamed', async ({
  phone,
  page,
  world,
}) => {
  await phone.open('#/files', { at })
  const rename = state(page, 'FileUpload', 'any files, filled').getByRole('button', { name: '编辑名称' })
  const dialog = page.locator('.van-dialog:visible')
  await world.fail({ path: 'EditFileName', held: true, times: 1 })
  await rename.first().click()
  await dialog.getByRole('textbox').fill('合同')
  await dialog.getByRole('button', { name: '确认' }).click()
  await dialog.getByRole('button', { name: '取消' }).click()
  await expect(dialog).toBeHidden()
  await rename.nth(1).click()
  await world.release()
  await expect(phone.toast).toHaveText('文件名称修改成功')
  await expect(page.getByText('合同.jpg')).toBeVisible()

  await dialog.getByRole('textbox').fill('发票')
  await dialog.getByRole('button', { name: '确认' }).click()
  await expect(dialog).toBeHidden()
  await expect(page.getByText('发票.mp3')).toBeVisible()
})

test('a search that was overtaken shows nothing; words are sought one by one', async ({
  phone,
  page,
  world,
}) => {
  const byName = 'ZupInterFace/GetCustActivesByNameText'
  await phone.open('#/pickers', { at })
  await world.fail({ path: byName, delay: 1200, times: 1 })
  await state(page, 'CustomerPicker', 'search for 云 or 有限公司').getByText('打开').click()
  const field = page.getByPlaceholder('请输入客户名称')
  await field.fill('云杉')
  expect((await world.sent(byName)).body).toEqual({
    customername: '云杉',
    paging: { pageIndex: 1, pageSize: 10, noCount: true },
  })
  await field.fill('华岳')
  await expect(page.getByText('华岳汽车金融股份有限公司')).toBeVisible()
  await expect
    .poll(async () => (await world.requests(byName)).map(({ status }) => status))
    .toEqual([200, 200])
  await expect(page.getByText('云杉融资租赁有限公司')).toHaveCount(0)
  await page.getByText('华岳汽车金融股份有限公司').click()
  await expect(field).toBeHidden()

  await state(page, 'StorePicker', "a customer's stores").getByText('打开').click()
  await expect(page.getByText('云杉租赁无锡滨湖店')).toBeVisible()
  await page.getByPlaceholder('请补充完整').fill(' 南京  一店 ')
  await expect(page.getByText('云杉租赁无锡滨湖店')).toHaveCount(0)
  await expect(page.getByText('云杉租赁南京一店')).toBeVisible()
  expect((await world.sent('GetCustStoreByCustId')).body).toMatchObject({ searchkeys: ['南京', '一店'] })
})

test('the second of two quick taps on a row hits neither the next row nor what lies beneath', async ({
  phone,
  page,
}) => {
  await phone.open('#/pickers', { at })
  const people = state(page, 'PersonPicker', 'everybody')
  await people.getByText('打开').click()
  const row = page.getByRole('dialog').getByText(/^陈静/)
  await row.waitFor()
  await page.evaluate(() => {
    const { body } = document
    body.addEventListener('click', () => (body.dataset.taps = String(Number(body.dataset.taps ?? 0) + 1)))
  })
  await row.dblclick()
  await expect(people.locator('output')).toContainText('陈静')
  await expect(page.locator('body')).toHaveAttribute('data-taps', '1')
})

test('the second of two taps neither closes the sheet that opens under the finger nor chooses from it', async ({
  phone,
  page,
}) => {
  await phone.open('#/pickers', { at })
  const people = state(page, 'PersonPicker', 'everybody')
  await people.getByText('打开').click({ trial: true })
  const { x, y } = (await people.getByText('打开').boundingBox())!
  const tap = () => page.mouse.click(x + 5, y + 5)
  // On a busy machine too much time would pass between the two.
  await page.clock.pauseAt('2026-12-26T10:00:00+08:00')
  await tap()
  await page.clock.runFor(300)
  const row = page.getByRole('dialog').getByText(/^陈静/)
  await row.waitFor()
  await tap()
  await page.clock.resume()
  await row.click()
  await expect(people.locator('output')).toContainText('陈静')
})

test('a scanned code is taken as it is, or only when one warehouse knows it', async ({
  phone,
  page,
  world,
}) => {
  await phone.open('#/scan', { at, scans: ['860001', '999', '860000000000051'] })
  const scan = (name: string) =>
    state(page, 'ScanButton', name).getByRole('button', { name: '扫码' }).dblclick()
  const code = (name: string) => state(page, 'ScanButton', name).getByPlaceholder('请扫描或输入设备号')

  await scan('any code')
  await expect(code('any code')).toHaveValue('860001')
  expect(await phone.calls('openScan')).toHaveLength(1)
  expect(await phone.answer('getScanResult', '860002')).toBe(false)
  expect(await world.requests('GetCodeByModel')).toHaveLength(0)

  await scan('a code of the warehouse')
  await expect(phone.toast).toHaveText('编码获取失败，请检查后重新扫码')
  await expect(code('a code of the warehouse')).toHaveValue('')
  await page.clock.runFor(500)
  await scan('a code of the warehouse')
  await expect(code('a code of the warehouse')).toHaveValue('860000000000051')
})

test('the watermark follows the page as it grows and shrinks, and goes with its screen', async ({
  phone,
  page,
}) => {
  await phone.open('#/screen', { at })
  const mark = page.locator('#waterMark')
  // The watermark starts 3 px from the top, and on a short page still reaches the foot of the screen.
  const uncovered = () =>
    mark.evaluate((layer) => Math.max(document.body.scrollHeight, innerHeight - 3) - layer.clientHeight)
  await expect(mark).toHaveCSS('background-image', /image\/png/)
  for (const tap of ['展开', '收起']) {
    await page.getByText(tap).click()
    await expect.poll(uncovered).toBe(0)
  }
  await phone.go('#/')
  await expect(mark).toHaveCount(0)
})

test('a region is preselected, sought, reset, or taken from a copied address', async ({ phone, page }) => {
  await phone.open('#/pickers', { at, clipboard: '吉林省长春市朝阳区前进大街1号' })
  const sheet = page.getByRole('dialog', { name: '请选择省市区' })
  const columns = sheet.locator('.van-picker-column__item--selected')
  const button = (name: string) => page.getByRole('button', { name, exact: true })

  const full = state(page, 'RegionPicker', 'search, notice, hot cities and reset')
  await full.getByText('打开').click()
  await expect(columns).toHaveText(['浙江省', '杭州市', '滨江区'])
  await expect(sheet.getByRole('button', { pressed: true })).toHaveText('杭州市')
  await button('苏州市').click()
  await expect(columns).toHaveText(['江苏省', '苏州市', '虎丘区'])
  await sheet.getByRole('heading').click()
  await page.keyboard.insertText('南山区')
  await expect(columns).toHaveText(['黑龙江省', '鹤岗市', '南山区'])
  await expect(sheet.getByRole('button', { pressed: true })).toHaveCount(0)
  await button('重置').click()
  await button('西湖区').click()
  await expect(full.locator('output')).toContainText('change {"columnIndex":2')
  await button('确认').click()
  await expect(full.locator('output')).toHaveText(/^confirm .*330000.*330100.*"西湖区","code":"330106"/)
  await expect(sheet).toBeHidden()

  await state(page, 'RegionPicker', 'offers a copied address').getByText('打开').click()
  await button('使用').click()
  await expect(columns).toHaveText(['吉林省', '长春市', '朝阳区'])
})

test('a table of regions that does not arrive says so, and opens only with the next tap', async ({
  phone,
  page,
}) => {
  await page.route('**/RegionSheet-*', (route) => route.abort())
  await phone.open('#/pickers', { at })
  const open = state(page, 'RegionPicker', 'as it comes').getByText('打开')
  await open.click()
  await expect(phone.toast).toHaveText('页面加载失败，请检查网络后重试')
  await page.unroute('**/RegionSheet-*')
  await page.clock.runFor(2000)
  const sheet = page.getByRole('dialog', { name: '请选择省市区' })
  await expect(sheet).toBeHidden()
  await open.click()
  await expect(sheet).toBeVisible()
})

test('of two regions that are tapped while their table loads, the second opens', async ({ phone, page }) => {
  let arrive = () => {}
  const due = new Promise<void>((resolve) => (arrive = resolve))
  await page.route('**/RegionSheet-*', (route) => due.then(() => route.continue()))
  await phone.open('#/pickers', { at })
  for (const tapped of ['as it comes', 'type 2: provinces and cities'])
    await state(page, 'RegionPicker', tapped).getByText('打开').click()
  arrive()
  const sheet = page.getByRole('dialog', { name: '请选择省市区' })
  await expect(sheet.locator('.van-picker-column__item--selected')).toHaveText(['北京市', '北京市'])
})

test('a district’s sheet stands still while it loads, and takes a wheel that spins as its entries go', async ({
  phone,
  page,
}) => {
  await page.setViewportSize({ width: 430, height: 800 })
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/GetTopDistrict*', (route) => held.then(() => route.continue()))
  await phone.open('#/fields', { at })
  const field = state(page, 'DistrictField', 'filled')
  await field.getByText('施工地区').click()
  const sheet = page.getByRole('dialog', { name: '施工地区' })
  const confirm = sheet.getByRole('button', { name: '确认' })
  const chosen = sheet.locator('.van-picker-column__item--selected')
  await expect(sheet).toHaveCSS('transform', 'none')
  await confirm.click()
  await expect(phone.toast).toHaveText('正在加载中,请稍候')
  const place = await confirm.boundingBox()
  release()
  await expect(sheet.locator('.van-loading')).toHaveCount(0)
  expect.soft(await confirm.boundingBox()).toEqual(place)

  // The cities' wheel is flicked, and still spins when the province changes.
  await sheet.evaluate((within) => {
    const target = within.querySelectorAll('.van-picker-column')[1]!
    const touch = (type: string, clientY: number) =>
      target.dispatchEvent(Object.assign(new Event(type), { touches: [{ clientX: 0, clientY }] }))
    touch('touchstart', 200)
    touch('touchmove', 100)
    touch('touchend', 100)
    ;[...within.querySelectorAll('li')].find((one) => one.textContent === '江苏省')!.click()
  })
  await expect(chosen).toHaveText(['江苏省', '南京市', '玄武区'])
  await confirm.click()
  await expect(sheet).toBeHidden()
  await expect(field).toContainText(/江苏省.?南京市.?玄武区/)
})

test('a number is typed anywhere on its row, and kept within its limits', async ({ phone, page }) => {
  await phone.open('#/fields', { at })
  const money = state(page, 'NumberField', 'money')
  await money.getByText('元', { exact: true }).click()
  await page.keyboard.type('a12.345')
  await expect(money.getByRole('textbox')).toHaveValue('12.34')
  await money.getByRole('textbox').fill('100000')
  await expect(money.getByRole('textbox')).toHaveValue('99999')

  const distance = state(page, 'NumberField', 'as a number').getByRole('textbox')
  await distance.pressSequentially('1.05')
  await expect(distance).toHaveValue('1.05')
})

test('a text that is pasted as others have written it becomes what the servers know', async ({
  phone,
  page,
}) => {
  await phone.open('#/fields', { at })
  for (const [name, pasted, kept] of [
    ['short telephone', '5500123 5500124', '5500123 550'],
    // What is left of a number that doesn't fit must not pass for another one.
    ['short telephone', '0571 8600 1234', '0571 8600 1'],
    ['short telephone', '0138 0013 8000', '0138 0013 8'],
    ['short telephone', '01088888 8889', '01088888 88'],
    ['short telephone', '010-88888888', '01088888888'],
    ['short telephone', '010-88888888-801', '01088888888'],
    ['short telephone', '\u202d+86 138 0013 8000\u202c', '13800138000'],
    ['short telephone', '138-0013-8000', '13800138000'],
    ['short telephone', '138 0013 8000 ', '13800138000'],
    ['short telephone', '１３８００１３８０００', '13800138000'],
    ['short telephone', '021-5500123', '021-5500123'],
    ['short telephone', '021 5500 1234', '02155001234'],
    ['telephone', '+86 138 0013 8000', '+8613800138000'],
    ['telephone', '021-5500 1234', '021-55001234'],
    ['telephone', '021-55001234 801', '021-55001234 801'],
    ['telephone', '13800138000 13900139000', '13800138000 13900139000'],
    ['code', ' 8600 0000 ００52\u200b', '860000000052'],
    ['capitals', 'ｌsvab2br6kn123456\ufeff', 'LSVAB2BR6KN123456'],
    ['capitals', 'lsv ab2 ', 'LSV AB2'],
    ['empty', '\u200e张三 (👨‍👩‍👧)', '张三 (👨‍👩‍👧)'],
  ] as const) {
    const field = state(page, 'TextField', name).getByRole('textbox')
    await field.clear()
    await field.fill(pasted)
    await expect.soft(field, `${name}: ${pasted}`).toHaveValue(kept)
  }

  const vin = state(page, 'TextField', 'capitals').getByRole('textbox')
  await vin.press('Home')
  await page.keyboard.type('ab')
  await expect(vin).toHaveValue('ABLSV AB2')

  const short = state(page, 'TextField', 'short telephone').getByRole('textbox')
  await short.clear()
  await short.pressSequentially('0571-86001234')
  await expect(short).toHaveValue('0571-860012')

  const telephone = state(page, 'TextField', 'telephone').getByRole('textbox')
  await telephone.fill('021 55009 1234')
  await telephone.evaluate((input: HTMLInputElement) => input.setSelectionRange(9, 9))
  await telephone.press('Backspace')
  await telephone.press('Backspace')
  await page.keyboard.type('8')
  await expect(telephone).toHaveValue('02155081234')
})
