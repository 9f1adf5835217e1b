import { expect, test } from '../fixture'

const record = 'CheckCarOrder/SaveCheckOrder'

test('a used car is inspected', async ({ phone, world, page }) => {
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  const card = (title: string) =>
    page.locator('section').filter({ has: page.getByRole('heading', { name: title }) })
  await world.fail({ path: 'GetRuleByResource', status: 200, body: [] })
  await world.patchOrder('1404-6', {
    record: {
      workCarInfo: { color: '', engineNumber: '' },
      workServiceInfo: { serviceType: 5, ifDoortoDoor: 1 },
      custColumnInfo: [
        { typeCode: 'registerDate', typeName: '上牌日期' },
        { typeCode: 'extra', typeName: '合同编号', value: 'keep' },
      ],
    },
  })
  await phone.open('#/orderDetect/1404-6', { camera: ['IMG_1.jpg'] })
  // A visit at the client's door counts as "否", but is recorded otherwise until that is tapped.
  await page.getByRole('radio', { name: '否', exact: true }).click()
  await button('确认').click()

  const body = card('1、车身检测')
  const fault = async () => {
    await body.getByText('存在异常').click()
    await body.getByText('轮胎').click()
    await body.getByText('中网').click()
    await body.getByRole('button', { name: '添加照片' }).click()
    await expect(body.getByRole('button', { name: /^删除/ })).toHaveCount(1)
  }
  // Any tap on an answer begins the check anew, also one on the present answer.
  for (const answers of [['未检测', '存在异常'], ['存在异常']]) {
    await fault()
    for (const answer of answers) await body.getByText(answer).click()
    await expect(body.getByRole('checkbox', { checked: true })).toHaveCount(0)
    await expect(body.getByRole('button', { name: /^删除/ })).toHaveCount(0)
    await page.clock.runFor(500)
  }
  await fault()
  await body.getByPlaceholder('请说明各部件异常情况').fill('左前轮鼓包')

  await button('提交').click()
  await expect(phone.toast).toHaveText('请填写车身颜色')
  await button('编辑').nth(2).click()
  await page.getByPlaceholder('请输入车身颜色').fill('珍珠白')
  await button('保存').last().click()
  await expect(phone.toast).toHaveText('二手车检测工单，保存成功')
  await page.getByPlaceholder('请输入', { exact: true }).fill('EA888')
  await page.getByText('上牌日期').click()
  await button('确认').last().click()

  for (const title of ['2、漆面', '3、事故', '4、泡水', '6、发动机'])
    await card(title).getByText('检测无异常').click()
  // This card is taller than the screen: the refused submit must scroll to its photo button, not to its head.
  const inside = card('5、内部')
  await inside.getByText('存在异常').click()
  await inside.getByText('座椅', { exact: true }).click()
  await inside.getByPlaceholder('请说明各部件异常情况').fill('破损')
  await page.evaluate(() => scrollTo(0, 0))
  await button('提交').click()
  await expect(phone.toast).toHaveText('请上传[内部检测]异常照片')
  await expect(inside.getByRole('button', { name: '添加照片' })).toBeInViewport({ ratio: 1 })
  await inside.getByText('检测无异常').click()
  await page.getByPlaceholder('请填写车况综述').fill('车况良好')
  await card('8、车辆等级').getByRole('radio', { name: 'A' }).click()
  await page.getByPlaceholder('（万元）').fill('12345678901')
  await button('提交').click()
  await expect(phone.toast).toHaveText('评估价格最多可输入10位整数')
  await page.getByPlaceholder('（万元）').fill('12.5')
  await button('提交').click()
  await expect(phone.toast).toHaveText('二手车检测工单，提交成功')
  await phone.called('close')

  const sent = (await world.sent(record)).body as {
    workServiceInfo: object
    checkOrderResultList: { checkDetailJson: string }[]
    custColumnInfo: { value: string }[]
  }
  expect(sent.workServiceInfo).toMatchObject({ serviceType: 4, ifDoortoDoor: 0 })
  expect(JSON.parse(sent.checkOrderResultList[0]!.checkDetailJson)).toMatchObject({
    exceptionCode: '2',
    parts: [5, 1],
    partsString: '轮胎,中网',
    remark: '左前轮鼓包',
  })
  expect(sent.checkOrderResultList[0]).toMatchObject({ resultResouceInfo: [{ id: null }] })
  expect(sent.custColumnInfo).toMatchObject([{ value: '2026-12-26' }, { value: 'keep' }])
})
