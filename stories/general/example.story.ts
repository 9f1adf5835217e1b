import { expect, test } from '../fixture'

test('the example form shows what the rules ask for the facts and for each device', async ({
  page,
  phone,
  world,
}) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const pick = (text: string) => page.getByRole('dialog').getByText(text, { exact: true }).click()
  await phone.open('#/generalBusiness/enclosureExample')
  await expect(page.getByText('未获取附件要求。')).toHaveCount(3)

  await world.fail({ path: 'GetExecuteResultByRules', status: 200, body: null, times: 1 })
  await page.getByText('请选择类型').click()
  await pick('自营安装')
  await expect(phone.toast).toHaveText('抱歉,你查询的信息不存在')
  await page.getByRole('button', { name: '工单类型' }).click()
  await pick('自营安装')
  await expect(page.getByText('车架号照片')).toBeVisible()
  await button('提交').click()
  await expect(phone.toast).toHaveText('工单附件,车架号照片,至少上传1张')

  // Added files show once more below the upload: photos as pictures, not as files to share.
  const order = page.getByRole('region', { name: '工单附件' })
  await order.getByRole('button', { name: '添加照片' }).click()
  await pick('拍照')
  await expect(order.getByText(/^IMG_/)).toBeVisible()
  await expect(button('分享')).toHaveCount(0)
  // Each confirmed choice asks for the rules and begins anew, also the present one.
  await page.getByRole('button', { name: '工单类型' }).click()
  await pick('自营安装')
  await expect(order.getByText(/^IMG_/)).toHaveCount(0)

  // The second device's rules reach its card, although the first card is deleted before they come.
  await world.fail({ path: 'GetExecuteResultByRules', delay: 500, times: 1 })
  await page.getByText('添加设备').click()
  await page.getByText('请选择设备').last().click()
  const asked = page.waitForRequest(/GetExecuteResultByRules/)
  await pick('有线设备')
  await asked
  await button('删除设备1').click()
  await expect(page.getByText('接线照片')).toBeVisible()
  await page.getByRole('region', { name: '接线照片' }).getByRole('button', { name: '添加照片' }).click()
  await expect(button('其他照片')).toBeVisible()
  await button('提交').click()
  await expect(phone.toast).toHaveText('设备附件,设备照片,至少上传1张')
  expect((await world.sent('GetExecuteResultByRules')).body).toMatchObject({
    ruleTypeCode: 'RTC20220307827,RTC20220307358,RTC202203080001',
  })

  await phone.go('#/generalBusiness')
  await expect(button('提交')).toBeHidden()
  await phone.go('#/generalBusiness/enclosureExample')
  await expect(button('删除设备2')).toBeVisible()
  await expect(page.getByText('接线照片')).toBeVisible()
})

test('a type that is chosen before the rules can be asked for is looked up once it is chosen again', async ({
  page,
  phone,
  world,
}) => {
  await world.fail({ path: 'GetMapPropertyInfos', held: true })
  await phone.open('#/generalBusiness/enclosureExample')
  for (const answer of [world.release, () => expect(page.getByText('车架号照片')).toBeVisible()]) {
    await page.getByRole('button', { name: '工单类型' }).click()
    await page.getByRole('dialog').getByText('自营安装', { exact: true }).click()
    await page.clock.runFor(1000)
    await answer()
  }
})
