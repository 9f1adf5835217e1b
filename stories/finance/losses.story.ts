// The result screen and the recorder's form write the same record, over a network that is slow or drops answers.
import type { FinanceOrder } from '../../src/api/finance/orders'
import { expect, test } from '../fixture'
import {
  asRequest,
  button,
  choice,
  description,
  finishRecording,
  openRecorder,
  startRecording,
  tab,
} from './visitSteps'

const id = 'FR-ended'
const recordOrder = 'Visit/RecordOrder'

test.beforeEach(({ phone }) => phone.open(`#/financial/orderSubmit/${id}`, { person: 'hana' }))

test('a recording survives the form of the next one, begun while the order is still being read', async ({
  phone,
  world,
  page,
}) => {
  await openRecorder(page)
  await startRecording(page)
  await expect.poll(() => world.requests('GetOrderById')).toHaveLength(2)
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route('**/GetOrderById*', (route) => held.then(() => route.continue()), { times: 1 })
  await finishRecording(page)

  await openRecorder(page)
  await button(page, '表单').click()
  await expect(page).toHaveURL(/templateOrder/)
  await expect.poll(async () => (await world.requests('CheckAccommodationPass')).length).toBe(2)
  release()
  await description(page).fill('第二次谈话')
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(2)
  await phone.back()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(3)
  expect(((await world.order(id)).record as FinanceOrder).resourceModule).toMatchObject([{ resourceType: 1 }])
})

test('what the form adds to a save whose answer was lost is not taken back', async ({ phone, page }) => {
  const toll = page.getByLabel('路桥费(元)')
  await description(page).fill('无人应门')
  await tab(page, '费用信息').click()
  await toll.fill('8')
  await page.route(`**/${recordOrder}`, (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await openRecorder(page)

  await button(page, '表单').click()
  await expect(description(page)).toHaveValue('无人应门')
  await description(page).fill('无人应门，邻居说已搬走')
  await tab(page, '费用信息').click()
  await toll.fill('16')
  await phone.back()
  await expect(page.getByRole('timer')).toBeVisible()
  await phone.back()
  await tab(page, '访问结果').click()
  await expect(description(page)).toHaveValue('无人应门，邻居说已搬走')
  await tab(page, '费用信息').click()
  await expect(toll).toHaveValue('16')
})

test('the form goes on from what the result could not save, and the later entry holds', async ({
  phone,
  world,
  page,
}) => {
  const toll = page.getByLabel('路桥费(元)')
  await description(page).fill('无人应门')
  await tab(page, '费用信息').click()
  await toll.fill('8')
  await world.fail({ path: recordOrder, status: 400, body: ['系统繁忙'], times: 1 })
  await openRecorder(page)

  await button(page, '表单').click()
  await expect(description(page)).toHaveValue('无人应门')
  await description(page).fill('无人应门，邻居说已搬走')
  await tab(page, '费用信息').click()
  await expect(toll).toHaveValue('8')
  await toll.fill('16')
  await phone.back()
  await expect(page.getByRole('timer')).toBeVisible()
  await phone.back()
  await tab(page, '访问结果').click()
  await expect(description(page)).toHaveValue('无人应门，邻居说已搬走')
  await tab(page, '费用信息').click()
  await expect(toll).toHaveValue('16')
})

test('a workplace stays one, with its inquiries, when only the form’s save arrives', async ({
  phone,
  world,
  page,
}) => {
  await world.patchOrder('FR-new', {
    record: {
      basicModule: { appointmentInfo: { addressTypeCode: 204 } },
      recordModule: { addressType: null },
    },
  })
  await phone.open('#/financial/orderSubmit/FR-new', { person: 'hana' })
  await button(page, '现场询问情况').click()
  await choice(page, '询问同事/领导情况', '已询问').click()
  await world.fail({ path: recordOrder, status: 400, body: ['系统繁忙'], times: 1 })
  await openRecorder(page)
  await button(page, '表单').click()
  await expect(description(page)).toBeVisible()
  await phone.back()
  await expect(page.getByRole('timer')).toBeVisible()
  await phone.back()
  await tab(page, '访问结果').click()
  await button(page, '保存').click()
  await expect.poll(() => world.requests(recordOrder)).toHaveLength(3)
  expect(asRequest(await world.sent(recordOrder)).recordInfo).toMatchObject({
    addressType: 2,
    onSiteInquiry: [{ inquiryPerson: '同事/领导', Ifinquiry: '1' }, {}, {}, {}],
  })
})
