import { expect, test } from '../fixture'
import { answer, button, choose, fillResult, row } from './resultSteps'

const result = (id: string) => `#/vehicleBusiness/orderSubmit/${id}`
const post = 'CarAgentOrderRecord'
const jon = { person: 'jon', camera: 1 }

test.describe('the result of an errand', () => {
  test('is checked, and goes back whole, once', async ({ page, phone, world }) => {
    await world.patchOrder('CW-4', { record: { policyInfo: { x: 1 } } })
    await phone.open(result('CW-4'), jon)
    await expect(row(page, '实际抵押权人')).toContainText('华辰汽车金融有限公司')
    await world.fail({ path: 'GetRuntimeItem', held: true, times: 1 })
    await button(page, '提交').click()
    await phone.back()
    await expect(phone.toast).toHaveText('正在处理，请稍候')
    await world.release()
    await expect(phone.toast).toHaveText('请填写服务人员')
    expect((await world.sent('GetRuntimeItem')).query).toEqual({
      targetEntityId: 'CW-4',
      workflowItemCode: 'CarAgent001',
    })

    await fillResult(page)
    await button(page, '提交').dblclick()
    await expect(phone.toast).toHaveText('提交成功')
    await phone.back()
    await phone.called('close')
    const [sent, ...more] = await world.requests(post)
    expect(more).toEqual([])
    expect(sent!.body).toMatchObject({
      type: 1,
      bussinessJson: { x: 1 },
      recordServiceInfo: { serviceCode: 'liwei01', serviceName: '李伟', serviceId: 'U10', privoder: 0 },
      recordSubjectDetails: [{ serviceResult: 1 }],
      workOrderRecordInfo: {
        actualHandleTime: '2026-12-26',
        actualMortgagorCode: 'MG1',
        isOriginalPaper: 0,
        isUsedPaperVersion: 2,
        rejectReason: null,
      },
      stockFiles: [],
      reserveFundInfo: { applyFee: 0 },
      ruleTypeCode: 'RTC202211091019',
      recordResourceInfo: [{ sourceType: 12, resourceName: '登记证书', workOrderId: 'CW-4' }],
    })
    expect((await world.order('CW-4')).status).toBe(11)
  })

  test('leads on to the return, where the back button posts nothing', async ({ page, phone, world }) => {
    await phone.open(`${result('CW-8')}?type=2`, jon)
    await expect(button(page, '删除登记证书')).toBeVisible()
    await choose(page, '办理方式', '邮政网点')
    await answer(page, '是否申请备用金', '否').click()
    await button(page, '提交并归还').click()
    await expect(page).toHaveURL(/dataReturn\?id=CW-8&type=fromOrderList/)
    expect(await phone.answer('backAndSaveInfo')).toBe(false)
    expect(await phone.calls('close')).toEqual([])
    expect(await world.requests(post)).toMatchObject([
      { body: { type: 2, recordResourceInfo: [{ resourceName: '登记证书' }, { resourceName: '受理回执' }] } },
    ])
  })

  test('returns to the detail that has opened it', async ({ page, phone, world }) => {
    await phone.open('#/vehicleBusiness/orderDetail/CW-4', { ...jon, platform: 'ios' })
    await button(page, '提交结果').click()
    await fillResult(page)
    await phone.back()
    await expect(page).toHaveURL(/orderDetail\/CW-4/)
    expect(await world.requests(post)).toMatchObject([{ body: { type: 0 } }])

    await button(page, '提交结果').click()
    await button(page, '提交并归还').click()
    await expect(page).toHaveURL(/dataReturn\?id=CW-4&type=fromOrderDetail/)
  })

  test('that is half done wants a reason and a voucher', async ({ page, phone, world }) => {
    await phone.open(result('CW-R1'), { ...jon, roles: ['ROLES_YGCW'] })
    await expect(row(page, '服务人员')).toContainText('李伟（liwei01）')
    await fillResult(page)
    await answer(page, '处理结果', '部分完成').click()
    await answer(page, '已完成', '车辆过户').click()
    await expect(row(page, '实际抵押权人')).toBeHidden()
    await answer(page, '是否使用原件', '是').click()
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请选择营业执照')
    await choose(page, '营业执照', 'YJ-00533(申启融资租赁)')
    await page.getByPlaceholder('请输入退单的服务科目的原因').fill('缺结清证明')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请上传退单凭证')
    await page.evaluate(() => scrollTo(0, 0))
    await button(page, '提交').click()
    await expect(page.getByRole('heading', { name: '上传退单凭证' })).toBeInViewport()

    await button(page.locator('.form-card', { hasText: '退单情况' }), '添加照片').click()
    await expect(button(page, '删除其他照片')).toBeVisible()
    await page.getByRole('tab', { name: '附件' }).click()
    const others = page.getByRole('tabpanel', { name: '附件' })
    await button(others, '添加照片').click()
    await expect(button(others, '删除其他照片')).toBeVisible()
    await button(page, '提交').click()
    await phone.called('close')
    expect((await world.sent(post)).body).toMatchObject({
      recordSubjectDetails: [{ serviceResult: 2 }, { serviceResult: 1 }],
      workOrderRecordInfo: { rejectReason: '缺结清证明', isOriginalPaper: 1 },
      bussinessJson: { scriptInfo: { guNumber: 'YJ-00533', scriptId: 'OD-2' } },
      recordResourceInfo: [
        { sourceType: 12 },
        { sourceType: 13, goodsDetailId: null, showRemark: false },
        { sourceType: 7 },
      ],
    })
  })

  test('is saved by the back button, but never before it has loaded', async ({ page, phone, world }) => {
    await world.fail({ path: 'GetMortgageeList', status: 400, body: ['网关繁忙'], times: 1 })
    await phone.open(result('CW-4'), jon)
    await expect(phone.toast).toHaveText('获取抵押权人列表失败,网关繁忙')
    await button(page, '保存').click()
    await expect(phone.toast).toHaveText('未获取到附件规则，请退出重新进入页面')
    await phone.back()
    await phone.called('close')
    expect(await world.requests(post)).toEqual([])

    // Vouchers without an attachment rule are still part of the save.
    await world.fail({ path: 'GetExecuteResultByRules', status: 200, body: [{ ruleTypeCode: 'other' }] })
    await world.fail({ path: post, delay: 500, times: 1 })
    await phone.open(`${result('CW-8')}?type=2`, jon)
    await page.getByPlaceholder('请填写服务备注').fill('明天补照片')
    await button(page, '保存').click()
    await phone.back()
    await phone.called('close')
    const draft = {
      type: 0,
      recordServiceInfo: { remark: '明天补照片' },
      recordResourceInfo: [{ sourceType: 12 }, { sourceType: 12 }],
    }
    expect(await world.requests(post)).toMatchObject([
      { body: draft },
      { body: { ...draft, ruleTypeCode: null } },
    ])
  })

  test('is saved with a file that the phone hands over while the back button saves', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(result('CW-8'), { person: 'jon', camera: null })
    await button(page, '添加照片').last().click()
    await page.getByText('拍照', { exact: true }).click()
    await world.fail({ path: post, held: true, times: 1 })
    await phone.back()
    await world.sent(post)
    const late = { fileName: 'late.jpg', fileUrl: '/phone/files/late.jpg', fileType: 'jpg', fileSize: 1 }
    await phone.answer('getFileUploadUrl', [late])
    await world.sent('AddResourceItem')
    await world.release()
    await phone.called('close')
    expect((await world.sent(post)).body).toMatchObject({
      recordResourceInfo: [{}, {}, { filename: 'late' }],
    })
  })

  test('keeps its documents when the present subject is tapped again', async ({ page, phone, world }) => {
    const stockFiles = [{ id: 'SF-1', selectedNum: 2 }]
    const recordInfo = [
      { subjectName: '解除车辆抵押', serviceResult: 1 },
      { subjectName: '车辆过户', serviceResult: 2 },
    ]
    await world.patchOrder('CW-R1', { record: { stockFiles, recordInfo } })
    await phone.open(result('CW-R1'), jon)
    await answer(page, '已完成', '解除车辆抵押').click()
    await expect(page.getByText('份数：2')).toBeVisible()
    await answer(page, '已完成', '车辆过户').click()
    await expect(page.getByText('份数：2')).toBeHidden()
  })

  test('keeps its documents when it is left while it loads', async ({ page, phone, world }) => {
    const stockFiles = [{ id: 'SF-1', selectedNum: 2 }]
    await world.patchOrder('CW-4', { record: { stockFiles } })
    let letThrough = () => {}
    const held = new Promise<void>((resolve) => (letThrough = resolve))
    await page.route(/GetAgentOrderRecordDetail/, (route) => held.then(() => route.continue()))
    await phone.open('#/vehicleBusiness/orderDetail/CW-4', jon)
    await button(page, '提交结果').click()
    await expect(button(page, '保存')).toBeVisible()
    await phone.back()
    await expect(page).toHaveURL(/orderDetail\/CW-4/)
    letThrough()
    await world.sent('GetExecuteResultByRules')

    await button(page, '提交结果').click()
    await button(page, '保存').click()
    expect((await world.sent(post)).body).toMatchObject({ stockFiles })
  })

  test('that loads late leaves the documents of another order alone', async ({ page, phone, world }) => {
    const stockFiles = [{ id: 'SF-7', selectedNum: 1 }]
    await world.patchOrder('CW-4', { record: { stockFiles: [{ id: 'SF-1', selectedNum: 2 }] } })
    await world.patchOrder('CW-8', { record: { stockFiles, workOrderRecordInfo: { isUsedPaperVersion: 1 } } })
    let letThrough = () => {}
    const held = new Promise<void>((resolve) => (letThrough = resolve))
    await page.route(/GetAgentOrderRecordDetail.*CW-4/, (route) => held.then(() => route.continue()))
    await phone.open(result('CW-4'), jon)
    await expect(button(page, '保存')).toBeVisible()
    await phone.go(result('CW-8'))
    await world.sent('GetExecuteResultByRules')
    letThrough()
    await expect.poll(() => world.requests('GetExecuteResultByRules')).toHaveLength(2)

    await button(page, '保存').click()
    expect((await world.sent(post)).body).toMatchObject({ stockFiles })
  })

  test('of a mortgage asks one client for the plate date', async ({ page, phone, world }) => {
    const body = {
      recordBasicInfo: { customerId: 'CR0000028036' },
      recordSubjectDetails: [{ subjectName: '车辆抵押' }],
      funderRecordInfo: { proCode: '44', cityCode: '4403', areaCode: '440305' },
      workOrderId: 'CW-4',
    }
    await world.fail({ path: 'GetAgentOrderRecordDetail', status: 200, body })
    await phone.open(result('CW-4'), jon)
    await fillResult(page)
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请选择上牌时间')
    await row(page, '上牌时间').click()
    await page
      .getByRole('dialog')
      .getByRole('button', { name: /确[认定]/ })
      .click()
    await button(page, '提交').click()
    expect((await world.sent(post)).body).toMatchObject({ recordBasicInfo: { registerDate: '2026-12-26' } })
  })

  test('does not go in without a photo for which its new method has no place, unless the user knows', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(result('CW-4'), jon)
    await fillResult(page)
    const body = [{ ruleTypeCode: 'RTC202211091019', ruleName: '邮政网点', actionResult: [] }]
    await world.fail({ path: 'GetExecuteResultByRules', held: true, times: 1, status: 200, body })
    await choose(page, '办理方式', '邮政网点')
    await answer(page, '是否申请备用金', '否').click()
    await button(page, '提交').click()
    await world.sent('GetRuntimeItem')
    await world.release()
    await expect(phone.toast).toHaveText('附件要求已更新，请确认附件后重试')
    expect(await world.requests(post)).toEqual([])
    await button(page, '提交').click()
    await phone.called('close')
  })

  test('keeps a photo whose place goes while it is on its way, and isn’t saved behind the user’s back', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(result('CW-4'), jon)
    await fillResult(page)
    await world.fail({ path: 'AddResourceItem', held: true, times: 1 })
    await page.getByText('1-6张').click()
    await page.getByText('拍照').click()
    await world.sent('AddResourceItem')
    const body = [{ ruleTypeCode: 'RTC202211091019', ruleName: '邮政网点', actionResult: [] }]
    await world.fail({ path: 'GetExecuteResultByRules', times: 1, status: 200, body })
    await choose(page, '办理方式', '邮政网点')
    await phone.back()
    await expect(page.getByText('1-6张')).toHaveCount(0)
    await world.release()
    await expect(phone.toast).toHaveText('附件要求已更新，请确认附件后重试')
    expect(await world.requests(post)).toEqual([])

    await choose(page, '办理方式', '车管所')
    await expect(button(page, '删除登记证书')).toHaveCount(2)
    await phone.back()
    await phone.called('close')
    const photo = { sourceType: 12, workOrderId: 'CW-4' }
    expect((await world.sent(post)).body).toMatchObject({ recordResourceInfo: [photo, photo] })
  })

  test('of a filing follows the policy of its method', async ({ page, phone, world }) => {
    await world.fail({ path: 'GetRecordHandlePlace', status: 400, body: ['政策服务繁忙'], times: 1 })
    await phone.open(result('CW-R2'), jon)
    await choose(page, '办理方式', '邮政网点')
    await expect(phone.toast).toHaveText('政策服务繁忙')
    await choose(page, '办理方式', '邮政网点')
    await expect(row(page, '备案对象')).toContainText('备案公司')
    await expect(row(page, '备案人性质')).toBeHidden()
    await button(page, '保存').click()
    await expect.poll(async () => (await world.requests('GetCapitalRecordPersonInfo')).length).toBe(2)
    await expect(button(page, '保存')).toBeVisible()
    await expect(row(page, '备案营业执照编号')).toHaveCount(1)
    expect((await world.sent(post)).body).toMatchObject({
      funderRecordInfo: { handlePlaceCode: '2', funderRecorders: [{ recordHolderType: 3, sortOrder: 0 }] },
    })

    await choose(page, '办理方式', '车管所')
    await expect(row(page, '备案人手机号')).toContainText('13800000010')
    await button(page, '添加备案人').click()
    await expect(page.getByRole('button', { name: /^删除备案人/ })).toHaveCount(1)
    await choose(page, '备案人性质', 'Varnok', 1)
    await row(page, '备案人姓名').nth(1).click()
    await page.getByPlaceholder('请输入备案人姓名').fill('赵敏')
    await page.getByText('赵敏【zhaomn7788】').click()
    await expect(row(page, '备案人手机号').nth(1)).toContainText('13800000005')
    await choose(page, '办理方式', '车管所')
    await expect(row(page, '备案人手机号').nth(1)).toContainText('13800000005')

    await choose(page, '办理方式', '线上办理')
    await expect(phone.toast).toHaveText('备案政策没有当前办理方式，请前往Vellora维护后重新选择！')
    await expect(row(page, '办理方式')).toContainText('请选择办理方式')
    await expect(page.getByText('资方备案信息')).toBeHidden()
  })

  test('of a filing is not handed in before the policy of its new method has been read', async ({
    page,
    phone,
    world,
  }) => {
    const policy = 'GetCapitalRecordPersonInfo'
    await phone.open(result('CW-R2'), jon)
    await world.fail({ path: policy, status: 400, body: ['政策服务繁忙'] })
    await fillResult(page)
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('政策服务繁忙')
    await expect.poll(() => world.requests(policy)).toHaveLength(2)
    await expect(button(page, '提交')).toBeVisible()
    expect(await world.requests(post)).toEqual([])

    await world.recover()
    await world.fail({ path: post, status: 400, body: ['系统繁忙'], times: 1 })
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('提交失败,系统繁忙')
    await button(page, '提交').click()
    await phone.called('close')
    expect(await world.requests(policy)).toHaveLength(3)
    expect((await world.sent(post)).body).toMatchObject({
      funderRecordInfo: { handlePlaceCode: '1', funderRecorders: [{ sortOrder: 0 }] },
    })
  })

  test('of a filing goes in when there is no policy for it', async ({ page, phone, world }) => {
    await world.patchOrder('CW-R2', { record: { orderInfo: { mortgagee: null } } })
    await phone.open(result('CW-R2'), jon)
    await fillResult(page)
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('提交成功')
  })

  test('of a filing names the persons whom the user has sent, whatever the policy says meanwhile', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(result('CW-R2'), jon)
    await fillResult(page)
    await page.getByPlaceholder('请输入备案营业执照编号').fill('NEW')
    const body = { recordEnabled: true, recordObject: 1, funderRecorders: [{ id: 7 }] }
    await world.fail({ path: 'GetCapitalRecordPersonInfo', held: true, times: 1, status: 200, body })
    await button(page, '保存').click()
    await expect(phone.toast).toHaveText('保存成功')
    await world.fail({ path: 'GetRuntimeItem', delay: 500, times: 1 })
    await button(page, '提交').click()
    await world.sent('GetRuntimeItem')
    await world.release()
    await phone.called('close')
    expect((await world.sent(post)).body).toMatchObject({
      type: 1,
      funderRecordInfo: { funderRecorders: [{ recordBusinessLicenseNo: 'NEW' }] },
    })
  })

  test('of a filing without a policy at its new place does not keep the old one', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(result('CW-R2'), jon)
    await fillResult(page)
    await expect(row(page, '备案营业执照编号')).toBeVisible()
    await world.fail({ path: 'GetRecordHandlePlace', status: 200, body: { succeeded: false, message: '无' } })
    await choose(page, '办理方式', '邮政网点')
    await answer(page, '是否申请备用金', '否').click()
    await button(page, '提交').click()
    await phone.called('close')
    expect((await world.sent(post)).body).toMatchObject({
      funderRecordInfo: { handlePlaceCode: null, funderRecordId: null, funderRecorders: [] },
    })
  })

  test('is left while the policy behind its save is still being read', async ({ page, phone }) => {
    await phone.open(result('CW-R2'), jon)
    await choose(page, '办理方式', '邮政网点')
    await expect(row(page, '备案对象')).toBeVisible()
    await page.route(/GetRecordHandlePlace/, () => undefined)
    await button(page, '保存').click()
    await expect(phone.toast).toHaveText('保存成功')
    await phone.back()
    await phone.called('close')
  })

  test('applies for a reserve fund within its ceiling', async ({ page, phone, world }) => {
    await phone.open(result('CW-4'), jon)
    const yes = answer(page, '是否申请备用金', '是')
    await yes.click()
    await expect(phone.toast).toHaveText('获取失败，请填写实际办理地点/办理团队/办理方式后再次选择')
    await expect(yes).not.toBeChecked()

    await fillResult(page)
    await world.fail({ path: 'GetKvImprestFeesInfo', status: 400, body: ['费用政策繁忙'], times: 1 })
    await yes.click()
    await expect(phone.toast).toHaveText('费用政策繁忙')
    await yes.click()
    await choose(page, '费用用途', '工本费')
    // The present answer again begins the application anew.
    await yes.click()
    await expect(row(page, '费用用途')).toContainText('请选择费用用途')
    await choose(page, '费用用途', '工本费')
    await choose(page, '费用原因', '打印复印')
    const amount = page.getByPlaceholder('请输入费用金额(元)')
    await amount.fill('ab12.345')
    await expect(amount).toHaveValue('12.34')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('打印复印费用金额不允许超过12')

    await button(page, '保存').click()
    await world.sent(post)
    await phone.open(result('CW-4'), jon)
    await expect(amount).toHaveValue('12.34')
    await button(page, '添加费用').click()
    await choose(page, '费用用途', '工本费', 1)
    await row(page, '费用原因').nth(1).click()
    await expect(page.getByRole('dialog').locator('[aria-disabled]')).toHaveText('打印复印')
    await phone.back()
    await row(page, '实际办理地点').click()
    await button(page.getByRole('dialog'), '确认').click()
    await choose(page, '实际抵押权人', '华辰汽车金融有限公司')
    await choose(page, '费用用途', '工本费')
    await expect(amount.first()).toHaveValue('12.34')
    for (const change of [
      () => choose(page, '办理团队', '合作代办'),
      () => choose(page, '实际抵押权人', '南粤信托'),
      async () => {
        await row(page, '实际办理地点').click()
        await page.getByRole('dialog').getByText('福田区').click()
        await button(page.getByRole('dialog'), '确认').click()
      },
    ]) {
      await expect(row(page, '费用用途').first()).toBeVisible()
      await change()
      await expect(row(page, '费用用途')).toHaveCount(0)
      await expect(yes).not.toBeChecked()
      await yes.click()
    }
  })

  test('keeps its place and its fees when a town is confirmed that the picker knows by another code', async ({
    page,
    phone,
    world,
  }) => {
    const town = { cityCode: '441900', cityName: '东莞市', areaCode: '441900003', areaName: '东城街道' }
    await world.patchOrder('CW-4', { record: { orderInfo: town, addressInfo: [] } })
    await phone.open(result('CW-4'), jon)
    const no = answer(page, '是否申请备用金', '否')
    await no.click()
    await row(page, '实际办理地点').click()
    await button(page.getByRole('dialog'), '确认').click()
    await expect(page.getByRole('dialog')).toHaveCount(0)
    await expect(row(page, '实际办理地点')).toContainText('广东省东莞市东城街道')
    await expect(no).toBeChecked()
  })

  test('takes documents from stock', async ({ page, phone, world }) => {
    // The record knows the person only by his id, and the mortgagee only by name: both can be chosen all the same.
    const body = {
      recordServiceInfo: { serviceId: 'U23' },
      workOrderRecordInfo: { actualMortgagor: '华辰汽车金融有限公司' },
      recordSubjectDetails: [{ subjectName: '车辆抵押', subjectCode: 'S20201225145952240F11067' }],
      bussinessJson: { applyFee: 0 },
      workOrderId: 'CW-4',
    }
    await world.fail({ path: 'GetAgentOrderRecordDetail', status: 200, body })
    await phone.open(result('CW-4'), jon)
    await button(page, '添加文件明细').click()
    await expect(phone.toast).toHaveText('请先填写服务人员')
    await row(page, '服务人员').locator('.van-field__label').click()
    await page.getByPlaceholder('请选择服务人员').fill('李')
    await page.getByText('李志强（lizhiqi023）').click()
    await button(page, '添加文件明细').click()
    await expect(phone.toast).toHaveText('请先选择实际抵押权人')
    await choose(page, '实际抵押权人', '华辰汽车金融有限公司')
    await expect(answer(page, '是否申请备用金', '否')).toBeChecked()
    await button(page, '添加文件明细').click()
    await expect(page).toHaveURL(/fileAdd\/CW-4\?userName=LIZHIQI023&mortgageeId=MG1/)

    await expect(button(page, '确认')).toBeDisabled()
    const form = page.locator('.stock-row', { hasText: '抵押登记申请表' })
    await form.locator('.van-stepper__plus').click()
    await form.getByRole('checkbox').click()
    await page.getByText('营业执照复印件').evaluate((last) => last.scrollIntoView())
    await expect(page.getByText('解除抵押申请表')).toBeVisible()
    await expect(page.getByText('WS2026-0732')).toBeHidden()
    await page.getByRole('checkbox', { name: '营业执照复印件' }).click()
    await page.getByRole('checkbox', { name: '解除抵押申请表' }).click()
    const search = page.getByPlaceholder('请输入文件种类/资料编码')
    await search.fill('WS2026-0815')
    await search.press('Enter')
    await page.getByRole('checkbox', { name: '结清证明' }).click()
    await expect(page.getByText('没有更多了')).toBeVisible()
    // A double tap removes only the tapped document, not the next one as well, in this sheet and on the form.
    await page.getByText('已选：4份').click()
    await page.getByRole('dialog').getByText('营业执照复印件').dblclick()
    await button(page.getByRole('dialog'), '关闭').click()
    await expect(page.getByText('已选：3份')).toBeVisible()
    await button(page, '确认').click()
    await expect(page.getByText('份数：2')).toBeInViewport()
    await button(page, '删除解除抵押申请表').dblclick()

    await choose(page, '文件出货仓库', '录单人仓库')
    await button(page.locator('.van-dialog'), '取消').click()
    // The present one again changes nothing, and asks nothing.
    await choose(page, '文件出货仓库', '服务人员仓库')
    await choose(page, '文书资料来源', 'Tessary仓库文书')
    await expect(row(page, '文书资料来源')).toContainText('Tessary仓库文书')
    await button(page, '保存').click()
    expect((await world.sent(post)).body).toMatchObject({
      workOrderRecordInfo: { isUsedPaperVersion: 1, deliveryWarehouse: 1 },
      stockFiles: [
        { id: 'SF-1', selectedNum: 2 },
        { id: 'SF-7', selectedNum: 1 },
      ],
    })

    await choose(page, '文件出货仓库', '录单人仓库')
    await button(page.locator('.van-dialog'), '确认').click()
    await expect(page.getByText('份数：2')).toBeHidden()
    await button(page, '添加文件明细').click()
    await expect
      .poll(async () => (await world.sent('GetStockGoodList')).body)
      .toMatchObject({ personLoginName: 'LIWEI01', categoryNameOrGuNumber: '' })
  })

  test('of an extra order asks for little', async ({ page, phone, world }) => {
    await phone.open(result('CW-11'), jon)
    await button(page, '本人').click()
    await expect(page.getByText(/办理方式|文件消耗|费用信息|提交并归还|车架号/)).toHaveCount(0)
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('登记证书数量要求为1-6张，请上传')

    await button(page, '示例图').first().click()
    await expect(page.locator('.photos .photo')).toHaveCount(30)
    await button(page, '行驶证.jpg').first().click()
    await expect(page.locator('.van-image-preview .title')).toHaveText('行驶证.jpg')
    await expect(page.locator('.van-image-preview .van-swipe__indicator')).toHaveCount(12)
    expect(await world.requests(post)).toEqual([])
  })
})

test.describe('the result of a toll tag', () => {
  const tollTag = (id: string) => `#/vehicleBusiness/etcOrderSubmit/${id}`

  test('wants the code and four photos of a tag that was fitted', async ({ page, phone, world }) => {
    await phone.open('#/vehicleBusiness/etcOrderDetail/ETC-3', { ...jon, scans: ['ETC77'], camera: 3 })
    await button(page, '提交结果').click()
    await choose(page, '服务结果', '客户拒绝安装')
    await button(page, '保存').click()
    expect((await world.sent('ETCRecord')).body).toMatchObject({
      type: 0,
      vhsEquipNo: null,
      recordResourceInfo: [],
    })

    await choose(page, '服务结果', '安装成功')
    await button(page, '扫码').click()
    await button(page, '添加照片').click()
    expect(await phone.called('uploadImg')).toEqual([2, 9, false])
    await expect(button(page, '删除其他照片')).toHaveCount(3)
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请至少上传4张照片')
    await phone.set({ camera: 1 })
    await world.fail({ path: 'AddResourceItem', held: true, times: 1 })
    await button(page, '添加照片').click()
    await expect.poll(() => world.requests('AddResourceItem')).toHaveLength(4)
    // The form stays open while the photo is being stored.
    await page.getByPlaceholder('请填写服务备注').click()
    await world.release()
    await expect(button(page, '删除其他照片')).toHaveCount(4)
    await button(page, '提交').click()
    await phone.called('close')
    expect((await world.sent('ETCRecord')).body).toMatchObject({
      type: 2,
      workOrderId: 'ETC-3',
      actualHandleTime: expect.any(String),
      installResult: 0,
      vhsEquipNo: 'ETC77',
      recordResourceInfo: Array(4).fill({ sourceType: 23, workOrderId: 'ETC-3' }),
    })
  })

  test('is not lost with the page when the back button’s save can’t be stored', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(tollTag('ETC-1'), jon)
    await page.getByPlaceholder('请填写服务备注').fill('车主改到周日')
    await page.route(/ETCRecord/, (route) => route.abort(), { times: 1 })
    await world.fail({ path: 'ETCRecord', status: 502 })
    for (const choice of ['取消', '离开']) {
      await phone.back()
      await expect(page.locator('.van-dialog')).toContainText('内容尚未保存，离开后可能丢失')
      expect(await phone.calls('close')).toEqual([])
      await button(page.locator('.van-dialog'), choice).click()
    }
    await phone.called('close')
  })

  test('is left by the back button whatever has failed', async ({ page, phone, world }) => {
    await world.fail({ path: 'GetAgentOrderRecordDetail', status: 400, body: ['服务繁忙'], times: 1 })
    await phone.open(tollTag('ETC-1'), jon)
    await expect(phone.toast).toHaveText('工单详情获取失败,服务繁忙')
    await phone.back()
    await phone.called('close')
    expect(await world.requests('ETCRecord')).toEqual([])

    await world.fail({ path: 'ETCRecord', status: 400, body: ['工单已关闭'] })
    await world.fail({ path: 'GetAgentOrderRecordDetail', status: 200, body: { workOrderId: 'ETC-1' } })
    await phone.open(tollTag('ETC-1'), jon)
    await choose(page, '服务结果', '安装成功')
    await expect(row(page, '设备编码')).toBeVisible()
    await choose(page, '服务结果', '客户拒绝安装')
    await expect(row(page, '实际办理时间')).toContainText('2026-12-26')
    await phone.back()
    await expect(phone.toast).toHaveText('保存失败,工单已关闭')
    await phone.called('close')
    expect(await world.requests('ETCRecord')).toMatchObject([{ body: { type: 0 } }])
  })
})

test('a correction sends all files of the order, and none before it has them', async ({
  page,
  phone,
  world,
}) => {
  const files = [5, 6, 12, 13].map((sourceType) => ({
    sourceType,
    resourceId: `R${sourceType}`,
    url: '/phone/files/a.jpg',
  }))
  await world.patchOrder('CW-Q1', { record: { resourceInfo: files } })
  await world.fail({ path: 'GetVhsOrderDetail', status: 400, body: ['服务繁忙'], times: 1 })
  await phone.open('#/vehicleBusiness/modifyInfo/CW-Q1', jon)
  await expect(phone.toast).toHaveText('基础信息获取失败,服务繁忙')
  await button(page, '保存').click()
  await world.fail({ path: 'GetStaffCheckBasicInfo', status: 400, body: ['质检繁忙'], times: 1 })
  await button(page, '重新加载').click()
  await expect(phone.toast).toHaveText('质检信息获取失败,质检繁忙')
  await button(page, '保存').click()
  await button(page, '重新加载').click()
  await expect(button(page, '删除登记证书')).toBeVisible()

  const chargeback = page.locator('.order-photos', { hasText: '退单凭证' })
  await button(chargeback, '删除其他照片').click()
  await button(page, '确认').click()
  await expect(button(chargeback, '删除其他照片')).toBeHidden()
  await button(page, '提交').click()
  await expect(phone.toast).toHaveText('请上传退单凭证')
  await button(chargeback, '添加照片').click()
  await expect(button(chargeback, '删除其他照片')).toBeVisible()
  await page.getByPlaceholder('请填写修改备注').fill('已重拍')
  await button(page, '提交').click()
  await phone.called('close')
  const resourceInfo = [6, 12, 13, 5].map((sourceType) => ({ sourceType }))
  expect(await world.requests('ExamineChange')).toMatchObject([
    { body: { examineType: 3, workOrderId: 'CW-Q1', modifyRemark: '已重拍', resourceInfo } },
  ])
})

test('a correction demands no receipts that it does not show', async ({ page, phone, world }) => {
  await world.patchOrder('CW-Q1', { record: { resourceInfo: [{ sourceType: 12, resourceId: 'R12' }] } })
  const passed = { receiptAuditState: 1, resultAuditState: 1 }
  await world.fail({ path: 'GetStaffCheckBasicInfo', status: 200, body: passed })
  await phone.open('#/vehicleBusiness/modifyInfo/CW-Q1', jon)
  await expect(page.getByText('收件信息')).toBeHidden()
  await button(page, '提交').click()
  await phone.called('close')
})
