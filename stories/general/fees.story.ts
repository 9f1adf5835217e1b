import type { Page } from '@playwright/test'
import { expect, test } from '../fixture'
import { addPhoto, button, field, pick, popup, row, sheet, turn } from './officeSteps'

const list = popup('feeApply')
const amount = (page: Page) => field(page, '申请金额(元)').getByRole('textbox')
const answersIn = (body: unknown) =>
  (
    JSON.parse((body as { dynamicFormJson: string }).dynamicFormJson) as {
      fieldProperty: { defaultValue: unknown }
    }[]
  ).map(({ fieldProperty }) => fieldProperty.defaultValue)

async function withdraw(page: Page) {
  await button(page, '撤回申请').click()
  await sheet(page).getByRole('textbox').fill('金额填错')
  await button(page, '确认').click()
}

test('a fee is applied for, refused, sent again, withdrawn and filed anew', async ({
  page,
  phone,
  world,
}) => {
  // The status may come as text.
  await page.route('**/FeeApplyHis*', async (route) => {
    const response = await route.fetch()
    const body = (await response.text()).replace(/("auditStatus":)(\d)/g, '$1"$2"')
    await route.fulfill({ response, body })
  })
  await phone.open(list, { row: row('G-3') })
  await button(page, '+ 新增费用申请').click()
  await expect(field(page, '收款人')).toContainText('张三')
  await expect(button(page, '提交')).toBeDisabled()
  await pick(page, '费用项目', '交通费')
  await page.getByRole('radio', { name: '其他' }).click()
  await amount(page).pressSequentially('128.456')
  await expect(amount(page)).toHaveValue('128.45')
  await page.getByPlaceholder('往返合计').fill('86.5')
  await pick(page, '费用项目', '交通费')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('发票,上传文件数量至少为1')
  await addPhoto(page)
  await turn(page, '发生日期', '25日')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('交通方式，请补充其他项信息')
  await page.getByRole('textbox', { name: '其他' }).fill('轮渡')

  await world.fail({ path: 'AddFeeApply', status: 400, body: ['超出本月额度'], times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('费用申请失败,超出本月额度')
  await expect(page.getByRole('radio', { name: '其他' })).toBeChecked()
  await button(page, '提交').dblclick()
  await expect(page.getByText('费用项目: 交通费')).toBeVisible()
  const sent = await world.requests('AddFeeApply')
  expect(sent).toHaveLength(2)
  expect(sent[1]!.body).toMatchObject({
    version: '2.0',
    id: '',
    workOrderId: 'G-3',
    feeItemId: 'FI-2',
    applyFee: '128.45',
    payeeCode: 'zhangsn007',
    ruleActionLogId: 'RL-FI-2',
    applyWorkStatus: 6,
    settleMethod: null,
  })
  expect(answersIn(sent[1]!.body)).toMatchObject(['轮渡', '86.5', '2026-12-25', [{ loading: 2 }]])

  await page.getByText('待审核').click()
  await expect(amount(page)).toBeDisabled()
  await expect(page.getByRole('listitem').last()).toHaveText('待审核')
  await withdraw(page)
  await page.getByText('已撤回').click()
  await expect(page.getByRole('textbox', { name: '其他' })).toHaveValue('轮渡')
  await amount(page).fill('99.9')
  await button(page, '重新提交').click()
  await expect(page.getByText('费用项目: 交通费')).toHaveCount(1)
  expect((await world.sent('AddFeeApply')).body).toMatchObject({
    id: expect.stringMatching(/^FA-/),
    applyFee: '99.9',
  })
})

test('a deduction goes out negative, and only the newest computation counts', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(list, { row: row('G-4', '9301') })
  await page.getByText('已通过').click()
  await expect(amount(page)).toHaveValue('80')
  await expect(page.getByRole('contentinfo')).toHaveCount(0)
  await phone.back()

  await button(page, '+ 新增费用申请').click()
  await pick(page, '费用项目', '远程费')
  await expect(amount(page)).toHaveValue('86.4')
  await expect(amount(page)).toBeDisabled()
  let release = () => {}
  const held = new Promise<void>((resolve) => (release = resolve))
  await page.route(/GetFeeByFeeItemRule/, (route) => held.then(() => route.continue()), { times: 1 })
  await pick(page, '费用项目', '交通费')
  await expect(button(page, '提交')).toBeDisabled()
  await pick(page, '费用项目', '服务扣款')
  await expect(page.getByText('扣款说明')).toBeVisible()
  const late = page.waitForResponse(/GetFeeByFeeItemRule/)
  release()
  await late
  await amount(page).pressSequentially('4.35')
  await expect(amount(page)).toHaveValue('-4.35')
  await button(page, '提交').click()
  expect((await world.sent('AddFeeApply')).body).toMatchObject({
    id: '',
    applyFee: -4.35,
    ruleActionLogId: 'RL-FI-3',
  })

  await expect(page.getByText('费用项目: 服务扣款')).toHaveCount(2)
  await page.getByText('费用项目: 服务扣款').first().click()
  await withdraw(page)
  await page.getByText('已撤回').click()
  await expect(amount(page)).toHaveValue('-30.5')
  await button(page, '重新提交').click()
  await expect(page.getByText('待审核')).toHaveCount(2)
  expect((await world.sent('AddFeeApply')).body).toMatchObject({ id: 'FA-2', applyFee: -30.5 })
})

test('what is entered while the rule is still being asked stays', async ({ page, phone, world }) => {
  const distance = page.getByPlaceholder('往返合计')
  await phone.open(list, { person: 'dora', row: row('G-3') })
  await button(page, '+ 新增费用申请').click()
  await world.fail({ path: 'GetFeeByFeeItemRule', delay: 1000, times: 2 })
  await pick(page, '费用项目', '交通费')
  await amount(page).fill('128.45')
  await distance.fill('54')
  await expect(amount(page)).toHaveValue('128.45')

  // Another payee has a rule of his own.
  await pick(page, '收款人', '赵敏', '赵敏')
  await distance.fill('86.5')
  await amount(page).fill('99')
  await expect(button(page, '提交')).toBeEnabled()
  await expect(distance).toHaveValue('86.5')
})

test('a step back waits for a fee that is on its way, and finds it in the list', async ({
  page,
  phone,
  world,
}) => {
  await phone.open(list, { row: row('G-3') })
  await button(page, '+ 新增费用申请').click()
  await pick(page, '费用项目', '远程费')
  await world.fail({ path: 'AddFeeApply', delay: 1500, times: 1 })
  await button(page, '提交').click()
  await phone.back()
  await expect(page.getByText('费用项目: 远程费')).toBeVisible()
})

test('a list that could not be had is asked for again, and says so', async ({ page, phone, world }) => {
  await world.fail({ path: 'FeeApplyHis', status: 500, times: 1 })
  await phone.open(list, { row: row('G-3') })
  const retry = button(page, '申请记录加载失败，点击重试')
  await expect(retry).toBeVisible()
  await world.fail({ path: 'FeeApplyHis', held: true, status: 500, times: 1 })
  await retry.click()
  await expect(button(page, '申请记录加载中…')).toBeDisabled()
  await world.release()
  await retry.click()
  await expect(page.getByText('加载')).toHaveCount(0)
})

test('choices and periods are kept as their rule describes them', async ({ page, phone, world }) => {
  await phone.open(list, { row: row('G-3') })
  await button(page, '+ 新增费用申请').click()
  await pick(page, '费用项目', '驻场补贴')
  await turn(page, '开始时间', '08时')
  await turn(page, '结束时间', '11时')
  await amount(page).fill('200')
  await pick(page, '班次', '夜班')
  await page.getByRole('checkbox', { name: '午餐' }).click()
  await field(page, '工作内容').click()
  for (const name of ['看护', '盘点']) await page.getByRole('checkbox', { name }).click()
  await expect(page.getByText('已选 2 项')).toBeVisible()
  await button(page, '确认').click()
  await expect(field(page, '工作内容')).toContainText('看护,盘点')
  await turn(page, '结算月份', '11月')
  await button(page, '提交').click()
  expect(answersIn((await world.sent('AddFeeApply')).body)).toEqual([
    { startDate: '2026-12-26 08', endDate: '2026-12-26 11' },
    '夜班',
    ['午餐'],
    ['看护', '盘点'],
    '2026-11',
  ])
})

test('a fee whose items or whose computation failed asks again for them', async ({ page, phone, world }) => {
  await world.fail({ path: 'GetFeeItemByFeeRule', status: 400, body: ['系统繁忙'], times: 1 })
  await phone.open(list, { row: row('G-3') })
  await expect(phone.toast).toHaveText('系统繁忙')
  await world.fail({ path: 'GetAllInstitutionalByLoginUser', status: 400, body: ['系统繁忙'], times: 1 })
  await button(page, '+ 新增费用申请').click()
  await field(page, '收款人').click()
  await sheet(page).getByRole('searchbox').fill('赵')
  await sheet(page).getByText('赵敏').click()
  await pick(page, '费用项目', '驻场补贴')
  await expect(page.getByText('班次', { exact: true })).toBeVisible()
  await world.fail({ path: 'GetFeeByFeeItemRule', status: 400, body: ['规则服务繁忙'], times: 2 })
  await pick(page, '费用项目', '交通费')
  await expect(phone.toast).toHaveText('规则服务繁忙')
  await amount(page).fill('128')
  await pick(page, '费用项目', '交通费')
  await expect.poll(async () => (await world.requests('GetFeeByFeeItemRule')).length).toBe(3)
  await expect(page.getByText('发票')).toHaveCount(0)
  await pick(page, '费用项目', '交通费')
  await expect(page.getByText('发票')).toBeVisible()
  await expect(amount(page)).toHaveValue('128')

  // An amount whose rule can't be had is applied for alone, with nothing of the former item's rule.
  await world.fail({ path: 'GetFeeByFeeItemRule', status: 400, body: ['规则服务繁忙'], times: 1 })
  await pick(page, '费用项目', '服务扣款')
  await expect(button(page, '提交')).toBeDisabled()
  await amount(page).fill('30')
  // When the fee items can't be loaded again, the list from before stays in use.
  await world.fail({ path: 'GetFeeItemByFeeRule', status: 400, body: ['系统繁忙'] })
  await button(page, '提交').click()
  expect((await world.sent('AddFeeApply')).body).toMatchObject({
    feeItemId: 'FI-3',
    applyFee: -30,
    computeModeName: '',
    ruleActionLogId: '',
    applyWorkStatus: null,
    dynamicFormJson: '[]',
  })
  await expect(phone.toast).toHaveText('系统繁忙')
  const asked = await world.requests('GetFeeItemByFeeRule')
  await button(page, '+ 新增费用申请').click()
  await pick(page, '费用项目', '交通费')
  expect(await world.requests('GetFeeItemByFeeRule')).toHaveLength(asked.length)
})

test("a charging pile's fee needs the payee's settle method", async ({ page, phone, world }) => {
  await phone.open(list, { person: 'dora', row: row('CP-32', '9856', 32) })
  await button(page, '+ 新增费用申请').click()
  await expect(amount(page)).toHaveValue('86.4')
  await expect(page.getByRole('radio', { name: '月结' })).toBeChecked()
  expect((await world.sent('GetFeeByFeeItemRule')).body).toMatchObject({
    FeeItemId: 'FI-1',
    LoginName: 'hzdz001',
  })

  await pick(page, '收款人', '赵敏', '赵敏')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请选择服务商结算方式')
  await page.getByRole('radio', { name: '周结' }).click()
  await pick(page, '收款人', '赵敏', '赵敏')
  await button(page, '提交').click()
  expect((await world.sent('AddFeeApply')).body).toMatchObject({
    payeeCode: 'zhaomn7788',
    settleMethod: '周结',
    applyFee: 86.4,
    operatingInfo: {},
  })
})

test('the only item of a visit’s fees is applied for even when it comes late', async ({
  page,
  phone,
  world,
}) => {
  const body = { data: [{ id: 'FI-V2', feeItemName: '拖车费' }] }
  await world.fail({ path: 'GetEnableFeeItem', held: true, status: 200, body })
  await phone.open(popup('feeApplication/JR-6?isOperator=true'), { person: 'hana' })
  await page.getByPlaceholder('请填写申请原因').fill('车辆无法启动')
  await button(page, '提交').click()
  await world.sent('GetEnableFeeItem')
  await world.release()
  expect((await world.sent('AddFeeApply')).body).toMatchObject({ feeItemId: 'FI-V2', feeItemName: '拖车费' })
})

test("a visit's fees are the visitor's to apply for, withdraw and delete", async ({ page, phone, world }) => {
  for (const status of [1, 3]) {
    const address = `feeApplication/JR-6?feeId=FA-3&auditStatus=${status}&isOperator=false`
    await phone.open(popup(address), { person: 'ivan' })
    await expect(field(page, '费用项目')).toContainText('拖车费')
    await expect(page.getByRole('contentinfo')).toHaveCount(0)
  }

  await phone.open('#/financial/orderDetail/JR-6', { person: 'hana' })
  const openFees = () => page.getByRole('tab', { name: /费用/ }).click()
  await openFees()
  await page.getByText('新增费用申请').click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('费用项目不能为空')
  await pick(page, '费用项目', '住宿费')
  await expect(field(page, '住宿时间')).toContainText('2026-12-26')
  await page.getByPlaceholder('请填写申请原因').fill('当天无法返程')
  await button(page, '提交').click()
  await openFees()
  expect((await world.sent('AddFeeApply')).body).toEqual({
    workOrderId: 'JR-6',
    feeItemId: 'FI-V1',
    feeItemName: '住宿费',
    applyReason: '当天无法返程',
    feeApplyTime: '2026-12-26T09:00:00',
  })

  await page.getByText('费用项目: 住宿费').click()
  await withdraw(page)
  await openFees()
  await page.getByText('已撤回').click()
  await expect(button(page, '重新提交')).toBeVisible()
  await button(page, '删除').click()
  await button(page, '确认').click()
  await openFees()
  await expect(page.getByText(/^费用项目: /)).toHaveText(['费用项目: 拖车费'])
})
