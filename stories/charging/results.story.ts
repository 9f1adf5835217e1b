import { expect, test } from '../fixture'
import { attach, button, choose, field, fillWork, rowOf, sheet, tab, turn } from './steps'

const survey = '#/chargingPile/submitSurveyResultOrder'
const inspection = '#/generalBusiness/qualityInspection'

test('a survey is saved as it stands, and handed in when it is whole', async ({ page, phone, world }) => {
  await phone.open(survey, rowOf('CP-26'))
  await expect(page.getByRole('radio', { name: '单独上门勘测' })).toBeDisabled()
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('保存工单成功')
  const saved = (await world.sent('SurveySave')).body
  expect(saved).toMatchObject({ operationType: 0, resourcesInfo: [{ resourceName: '车位照片' }] })
  expect(saved).toHaveProperty('chpWorkOrderInfo', { id: 'CP-26' })

  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('勘测人员不能为空')
  await button(page, '本人').click()
  await turn(page, '勘测完成时间')
  await choose(page, '是否继续安装', '继续安装')
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('是否继续安装不能为空')
  await choose(page, '是否本人安装', '否')
  await expect(page.getByText('提示：非本人安装')).toBeVisible()
  await button(page, '提交').dblclick()
  expect(await phone.called('closePop')).toEqual([true])
  expect((await world.requests('SurveySubmit')).map(({ body }) => body)).toMatchObject([
    {
      id: 'CP-26',
      surveyCode: 'sunqi5510',
      surveyResult: true,
      isInstalledSelf: false,
      operationType: 0,
      surveyTime: '2026-12-26T09:00:00.000Z',
      currentNodeCode: 'N26',
      addressfullName: '330000,330100,330110',
      chpWorkOrderInfo: { id: 'CP-26', lastAuditRejectRemark: '' },
      dynamicFormData: { data: { controlsData: { tb_chargersite: { powerPointLocation: null } } } },
    },
  ])
})

test('a save leaves the stored photos alone when the rule has no place for them', async ({
  page,
  phone,
  world,
}) => {
  const actionResult = [{ actionType: 'Attachment', actionContent: { remark: '无需拍照' } }]
  const body = [{ ruleTypeCode: 'RTC202304086527', ruleName: '远程勘测', actionResult }]
  await world.fail({ path: 'GetExecuteResultByRules', status: 200, body })
  await phone.open(survey, rowOf('CP-26'))
  await button(page, '保存').click()
  await expect(phone.toast).toHaveText('保存工单成功')
  expect((await world.sent('SurveySave')).body).not.toHaveProperty('resourcesInfo')
  await tab(page, '附件信息')
  await expect(page.getByText('无需拍照')).toBeVisible()
})

test('a row that is out of date closes the result', async ({ page, phone }) => {
  await phone.open(survey, rowOf('CP-26', 24))
  await expect(phone.toast).toHaveText('检测到工作流状态已更新，即将退出刷新列表')
  await page.clock.runFor(2000)
  expect(await phone.called('closePop')).toEqual([true])
  await expect(button(page, '保存')).toBeDisabled()
})

test('a survey is not passed without a yes, and fails without a reason', async ({ page, phone, world }) => {
  await phone.open(inspection, rowOf('CP-25'))
  await expect(page.getByText('LXC3E2EA8P1038846')).toBeVisible()
  await button(page, '质检通过').click()
  await button(page, '取消').click()
  await expect(sheet(page)).toHaveCount(0)
  await button(page, '质检不通过').click()
  await button(page, '确定').click()
  await phone.called('closePop')
  expect((await world.requests('SurveySubmit')).map(({ body }) => body)).toMatchObject([
    { operationType: 3, chpWorkOrderInfo: { lastAuditRejectRemark: '' } },
  ])
  expect((await world.order('CP-25')).status).toBe(24)
})

test('the solution of a repair decides its photos', async ({ page, phone, world }) => {
  // The order still has a material, but its client uses none any more: it is hidden, not checked and not changed.
  const { record } = await world.order('AS-12')
  const [pile, service] = (record as { parts: { goodsInfoModelList: object[] } }).parts.goodsInfoModelList
  const left = { materialId: 'M-SEAL', isCodeSingle: 0, amount: 0 }
  const goodsInfoModelList = [{ ...pile, workGoodsDetailList: [left] }, service]
  await world.patchOrder('AS-12', { record: { parts: { goodsInfoModelList } } })
  await phone.open('#/generalBusiness/submitResult', { ...rowOf('AS-12'), scans: ['SN1'] })
  await fillWork(page, '施工完成时间', '-5')
  await page.getByRole('group', { name: '故障件SN' }).getByRole('button', { name: '扫码' }).click()
  await page.getByRole('group', { name: '新物料SN' }).getByRole('textbox').fill('SN2')
  const form = page.locator('form-qn')
  await expect(form.getByRole('combobox').first()).toHaveCSS('pointer-events', 'none')
  await form.getByRole('textbox').first().fill('无法启动')
  const ruled = page.waitForResponse(/GetExecuteResultByRules/)
  await form.getByRole('combobox').last().selectOption('更换配件')
  await ruled
  await attach(page)
  // Another solution has photos of its own. Those of the former one are there again with it.
  await form.getByRole('combobox').last().selectOption('更换整桩')
  await tab(page, '附件信息')
  await expect(page.getByText('新桩铭牌')).toBeVisible()
  await expect(page.getByRole('button', { name: /^删除/ })).toHaveCount(0)
  await tab(page, '服务信息')
  await form.getByRole('combobox').last().selectOption('更换配件')
  await expect(page.getByText('新桩铭牌')).toHaveCount(0)

  await world.fail({ path: 'AfterSaleQualityOrder', status: 400, body: ['库存不足'], times: 1 })
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('提交失败,库存不足')
  // Once the rules are known, a later lookup that fails holds nothing back.
  await world.fail({ path: 'GetExecuteResultByRules', status: 500 })
  await form.getByRole('combobox').last().selectOption('更换整桩')
  await button(page, '提交').click()
  expect(await phone.called('closePop')).toEqual([true])
  expect(await phone.calls('pageLoaded')).toHaveLength(2)
  expect((await world.sent('AfterSaleQualityOrder')).body).toMatchObject({
    operationType: 1,
    ifSubmit: true,
    chpWorkOrderInfo: { distance: '5' },
    workBussinessModel: { workBussinessJsonModel: { chpMaterialSN: 'SN1' } },
    goodsInfoModelList: [
      {
        goodsInfoModel: { extraJsonModel: { chpNewMaterialSN: 'SN2' } },
        workGoodsDetailList: [{ amount: 0 }],
      },
      {},
    ],
    resourcesList: [{ sourceType: 33, resourceName: '维修后照片', workOrderId: 'AS-12' }],
  })
})

test('a repair is not passed before it is known whether its materials count', async ({
  page,
  phone,
  world,
}) => {
  const { record } = await world.order('AS-11')
  const { parts } = record as { parts: { goodsInfoModelList: { workGoodsDetailList: object[] }[] } }
  Object.assign(parts.goodsInfoModelList[0]!.workGoodsDetailList[1]!, { amount: 0 })
  await world.patchOrder('AS-11', { record: { parts } })
  await world.fail({ path: 'GetApolloValue', delay: 3000 })
  await phone.open(inspection, rowOf('AS-11'))
  await button(page, '质检通过').click()
  await expect(phone.toast).toHaveText('数量不能为0')

  // If the servers can't tell, they don't.
  await world.recover()
  await world.fail({ path: 'GetApolloValue', status: 500 })
  await phone.open(inspection, rowOf('AS-11'))
  await button(page, '质检通过').click()
  await expect(sheet(page)).toContainText('确定质检通过？')
})

test('the reason for failing a repair is asked for last', async ({ page, phone, world }) => {
  await phone.open(inspection, rowOf('AS-11'))
  async function fail(reason: string) {
    await button(page, '质检不通过').click()
    await sheet(page).getByRole('textbox').fill(reason)
    await button(page, '确定').click()
    await expect(sheet(page)).toHaveCount(0)
  }
  const amount = field(page, '数量').getByRole('textbox')
  await amount.fill('0')
  await fail('')
  await expect(phone.toast).toHaveText('数量不能为0')
  await amount.fill('3')
  await fail('')
  await expect(phone.toast).toHaveText('请填写不通过原因')
  await fail('配件不符')
  await expect(phone.toast).toHaveText('质检不通过成功')
  expect((await world.sent('AfterSaleQualityOrder')).body).toMatchObject({
    operationType: 3,
    chpWorkOrderInfo: { lastAuditRejectRemark: '配件不符' },
    goodsInfoModelList: [
      { workGoodsDetailList: [{ codeModel: { materialids: ['M-BOARD'] } }, { amount: 3 }] },
      {},
    ],
    resourcesList: [{ resourceName: '维修后照片' }],
  })
})

for (const [id, stages] of [
  ['CP-31', [32, 34, 33]],
  ['CP-25', [32]],
  ['AS-11', [33]],
] as const)
  test(`the corrected files of ${id} are sent stage by stage`, async ({ page, phone, world }) => {
    await phone.open(`#/chargingPile/editPictureOrder?id=${id}`, rowOf('CP-24'))
    await button(page, '提交').click()
    expect(await phone.called('closePop')).toEqual([true])
    expect((await world.sent('UpdateOrderInfo')).body).toMatchObject({
      changeType: 0,
      workOrderInfo: { id },
      resourcesList: stages.map((sourceType) => ({ sourceType })),
    })
  })

test('a correction wants its files, and waits for the rules', async ({ page, phone, world }) => {
  await world.fail({ path: 'GetExecuteResultByRules', status: 200, body: [], times: 1 })
  await phone.open('#/chargingPile/reSubmitOrder', rowOf('CP-24'))
  const retry = page.getByText('附件要求加载失败')
  await expect(retry).toBeVisible()
  await expect(button(page, '提交')).toBeDisabled()
  await retry.click()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('车位照片数量要求为1-3张，请上传')
})

test('the other page can be read while a save runs', async ({ page, phone, world }) => {
  await phone.open(survey, rowOf('CP-26'))
  await world.fail({ path: 'SurveySave', held: true, times: 1 })
  await button(page, '保存').click()
  await world.sent('SurveySave')
  await tab(page, '附件信息')
  const add = page.getByRole('button', { name: /添加|上传/ }).first()
  await expect(add).toHaveCSS('pointer-events', 'none')
  await world.release()
  await expect(add).toHaveCSS('pointer-events', 'auto')
})
