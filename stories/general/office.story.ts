import { wanted } from '../../simulator/backend/data/attachments'
import { expect, test } from '../fixture'
import { addPhoto, button, field, pick, popup, row, sheet, turn } from './officeSteps'

const zhaomin = { operId: 'U5', operCode: 'zhaomn7788', operName: '赵敏' }

test.describe('an order', () => {
  test('is created for a town and a taker', async ({ page, phone, world }) => {
    await phone.open(popup('createOrder'), { person: 'gus', row: { typeCode: '9302' } })
    await expect(field(page, '服务机构')).toContainText('杭州服务中心')
    expect(await phone.calls('pageLoaded')).toHaveLength(2)
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请选择服务科目')

    await field(page, '服务科目').click()
    const tick = (name: string) => page.getByRole('checkbox', { name }).click()
    await tick('全选')
    await expect(page.getByText('已选：3项')).toBeVisible()
    await tick('交车讲解')
    for (const name of ['全选', '交车讲解', '临时牌照代办']) await tick(name)
    await button(page, '确认').click()
    await expect(sheet(page)).toHaveCount(0)
    await page.getByPlaceholder('请输入姓名').fill('王先生')
    await page.getByPlaceholder('请输入电话').fill('12000000000')
    await turn(page, '服务地址', '广东省', '东莞市', '东城街道')
    await page.getByPlaceholder('请输入详细地址').fill('东城大道 8 号')
    await pick(page, '接单人', '赵敏', '赵敏')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请输入含11位数手机号或者正确的电话号码')

    await page.getByPlaceholder('请输入电话').first().fill('020-1234567')
    await button(page, '提交').click()
    await button(page, '保存').click()
    expect(await phone.called('closePop')).toEqual([true])
    expect(await world.requests('SaveOrder')).toEqual([])
    expect((await world.sent('AddOrder')).body).toMatchObject({
      serviceSubject: [{ subjectCode: 'SJ9302-3', subjectName: '交车讲解' }, { subjectCode: 'SJ9302-2' }],
      orderType: '9302',
      areaName: '东城街道',
      institutionCode: '10670001',
      teamCode: '10670001',
      operatingInfo: zhaomin,
      distributeType: 1,
      ruleTypeCode: null,
      resourcesList: [],
    })
  })

  test('is saved with the user’s only institution, however late that is known', async ({
    page,
    phone,
    world,
  }) => {
    const path = 'GetInstitutionalByRoleType'
    await world.fail({ path, held: true, times: 1 })
    await phone.open(popup('createOrder'), { person: 'gus', row: { typeCode: '9302' } })
    await button(page, '保存').click()
    await world.sent(path)
    await page.clock.runFor(1000)
    await world.release()
    expect((await world.sent('SaveOrder')).body).toMatchObject({ institutionCode: '10670001' })
  })

  test('that was saved keeps its files, and is not saved before it has come', async ({
    page,
    phone,
    world,
  }) => {
    await world.fail({ path: 'GetOrderInfoById', status: 400, body: ['系统繁忙'], times: 1 })
    await phone.open(popup('editCommit'), { person: 'gus', row: row('G-31', '9301', 1) })
    await expect(phone.toast).toHaveText('获取工单信息失败，系统繁忙')
    await expect(button(page, '保存')).toHaveCount(0)
    await button(page, '重新加载').click()
    await expect(page.getByText('下单附件')).toBeVisible()

    await field(page, '服务科目').click()
    await button(page, '确认').click()
    await page.getByPlaceholder('请输入备注').fill('周六不营业')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('库存清单数量要求为2-6张，请上传')
    expect(await world.requests('GetExecuteResultByRules')).toHaveLength(2)
    await button(page, '保存').click()
    expect(await phone.called('closePop')).toEqual([true])
    expect((await world.sent('SaveOrder')).body).toMatchObject({
      id: 'G-31',
      serviceSubject: [{ id: 'G-31-S1' }],
      remark: '周六不营业',
      distributeType: 0,
      ruleTypeCode: 'RTC202209204082',
      resourcesList: [{ id: 'F-28-库存清单' }],
    })
  })

  test('that was saved keeps its files and their rule when it is saved again at once', async ({
    page,
    phone,
    world,
  }) => {
    const ruleTypeCode = 'RTC202209204082'
    await world.patchOrder('G-31', { record: { ruleTypeCode } })
    await world.fail({ path: 'GetExecuteResultByRules', held: true })
    await phone.open(popup('editCommit'), { person: 'gus', row: row('G-31', '9301', 1) })
    await button(page, '保存').click()
    expect((await world.sent('SaveOrder')).body).toMatchObject({
      ruleTypeCode,
      resourcesList: [{ id: 'F-28-库存清单' }],
    })
  })

  test('whose last change brings another rule isn’t submitted without its files unasked; a save takes them along', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(popup('editCommit'), { person: 'gus', row: row('G-31', '9301', 1) })
    const taken = page.locator('.photos').getByRole('button', { name: /^删除/ })
    await expect(taken).toHaveCount(1)
    const actionContent = { actionLists: [wanted('库存清单', '', 0, 6)] }
    const changeFor = async (name: string) => {
      const rule = { ruleTypeCode: 'RTC202209204082', ruleName: name }
      const body = [{ ...rule, actionResult: [{ actionType: 'Attachment', actionContent }] }]
      await world.fail({ path: 'GetExecuteResultByRules', status: 200, body, times: 1 })
      await page.getByPlaceholder('请输入详细地址').fill(`${name}路 8 号`)
      await button(page, name).click()
    }
    await changeFor('提交')
    await expect(taken).toHaveCount(0)
    await expect(phone.toast).toHaveText('附件要求已更新，请确认附件后重试')
    await addPhoto(page)
    await expect(taken).toHaveCount(1)
    await changeFor('保存')
    expect((await world.sent('SaveOrder')).body).toMatchObject({
      resourcesList: [{ resourceName: '库存清单' }],
    })
    expect(await world.requests('AddOrder')).toEqual([])
  })

  test('isn’t saved without a photo whose place has gone while it was on its way', async ({
    page,
    phone,
    world,
  }) => {
    await phone.open(popup('createOrder'), { person: 'gus', row: { typeCode: '9301' } })
    const place = page.getByRole('heading', { name: '库存清单' })
    await expect(place).toBeVisible()
    await world.fail({ path: 'AddResourceItem', held: true, times: 1 })
    await addPhoto(page)
    await world.sent('AddResourceItem')
    const body = [{ ruleTypeCode: 'RTC202209204082', ruleName: '无附件', actionResult: [] }]
    await world.fail({ path: 'GetExecuteResultByRules', status: 200, body })
    await page.getByPlaceholder('请输入详细地址').fill('科技园南路 8 号')
    await button(page, '保存').click()
    await expect(place).toHaveCount(0)
    await world.release()
    await expect(phone.toast).toHaveText('附件要求已更新，请确认附件后重试')
    expect(await world.requests('SaveOrder')).toEqual([])
  })

  test('of a charging pile is dispatched while it still waits', async ({ page, phone, world }) => {
    await world.patchOrder('CP-3', { record: { institutionCode: null, institutionName: null } })
    await phone.open(popup('dispatchOperation'), { person: 'dora', row: row('CP-3', '9856', '3') })
    await expect(field(page, '服务机构')).toContainText('杭州服务中心')
    await button(page, '分派').click()
    await expect(phone.toast).toHaveText('请选择接单人')
    await pick(page, '接单人', '赵敏', '赵敏')
    await button(page, '分派').click()
    expect(await phone.called('closePop')).toEqual([true])
    expect(await world.sent('CheckCanAccept')).toMatchObject({
      path: 'Order/CheckCanAccept',
      body: { workStatus: '3' },
    })
    expect((await world.sent('ChargerOrder/DistributeOrder')).body).toEqual({
      workOrderId: 'CP-3',
      appCode: 'TY-CP-3',
      orderType: '9856',
      workStatus: '3',
      currentNodeCode: 'N3',
      institutionCode: '10670001',
      teamCode: '10670001',
      distributeType: 1,
      operatingInfo: zhaomin,
    })

    await phone.open(popup('dispatchOperation'), { person: 'dora', row: row('CP-3', '9856', '3') })
    await expect(phone.toast).toHaveText('检测到工作流状态已更新，即将退出刷新列表')
    await expect(button(page, '分派')).toBeDisabled()
  })

  test('goes to any institution of the provider', async ({ page, phone, world }) => {
    await phone.open(popup('reassignMechanism'), { person: 'ben', row: row('G-32') })
    await expect(field(page, '原机构')).toContainText('杭州服务中心')
    await button(page, '确定').click()
    await expect(phone.toast).toHaveText('请选择服务团队')
    await field(page, '服务机构').click()
    await page.getByPlaceholder('请输入机构名').fill('拉萨')
    await expect(phone.toast).toHaveText('抱歉,你查询的机构不存在')
    await page.getByPlaceholder('请输入机构名').fill('宁波')
    await page.getByText('宁波北仑港区服务站').click()
    await button(page, '确定').click()
    expect(await phone.called('closePop')).toEqual([true])
    expect((await world.sent('Reassignment')).body).toEqual({
      workOrderId: 'G-32',
      institutionCode: '10670003',
    })
  })

  test('gets another handler once, however often his record fails', async ({ page, phone, world }) => {
    const agentActor = { fullName: '李志强', loginName: 'lizhiqi023' }
    const actors = [
      { id: 'a1', userId: 'U6', fullName: '陈静', loginName: 'chenjing0612', agentActor },
      { id: 'a2', userId: 'U1', fullName: '张三', loginName: 'zhangsn007' },
    ]
    await world.patchOrder('G-3', { actors })
    await phone.open(popup('designate'), { person: 'ben', row: row('G-3') })
    await page.getByText('李志强(lizhiqi023)').click()
    await sheet(page).getByText('张三(zhangsn007)').click()
    await pick(page, '选择人员', '李志强【lizhiqi023】(休假)', '李志')
    await button(page, '指派').click()
    await expect(phone.toast).toHaveText('指派人员已是处理人！')
    await pick(page, '选择人员', '赵敏', '赵敏')
    await page.getByPlaceholder('请输入指派原因').fill('张三请假')

    await world.fail({ path: 'AssignActor', status: 200, body: false, times: 1 })
    await button(page, '指派').click()
    await expect(phone.toast).toHaveText('指定处理人失败')
    // The next request arrives; only its response is lost.
    await page.route('**/AssignActor*', (route) => route.fetch().then(() => route.abort()), { times: 1 })
    await button(page, '指派').click()
    await expect(phone.toast).toHaveText('网络异常，请检查网络后重试')
    await world.fail({ path: 'AddOperator', status: 400, body: ['系统繁忙'], times: 1 })
    await button(page, '指派').click()
    await expect(phone.toast).toHaveText('系统繁忙')
    await button(page, '指派').click()
    expect(await phone.called('closePop')).toEqual([true])
    expect(await world.requests('AssignActor')).toHaveLength(2)
    expect((await world.sent('AssignActor')).body).toMatchObject({ orignActorId: 'a2', agentUserId: 'U5' })
    expect((await world.sent('AddOperator')).body).toMatchObject({
      updateServiceUser: true,
      Operatings: [
        { OperId: 'U5', AppCode: 'TY-G-3' },
        { OperId: 'U6', OperCode: 'chenjing0612' },
      ],
    })
  })
})

test.describe('feedback', () => {
  const feedback = popup('abnormalFeedback')

  test('that moves an accepted order to another district gives it back', async ({ page, phone, world }) => {
    // The servers need not repeat the id that they were asked for.
    await page.route('**/GetOrderInfoById*', async (route) => {
      const response = await route.fetch()
      await route.fulfill({ response, json: { ...(await response.json()), id: undefined } })
    })
    await phone.open(feedback, { row: row('G-3') })
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请选择反馈类型。')
    // An address that was entered for one kind of feedback is dropped when the user changes to another.
    await page.getByRole('radio', { name: '改约' }).click()
    await turn(page, '改约地址', '滨江区')
    await page.getByRole('radio', { name: '跟进记录' }).click()
    await pick(page, '申请原因', '客户待定')
    await turn(page, '下次跟进时间', '28日')

    await page.getByRole('radio', { name: '改约' }).click()
    await pick(page, '申请原因', '客户要求改期')
    await page.getByPlaceholder('请填写具体原因').fill('车已开到滨江店')
    await turn(page, '改约时间')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请修改：改约时间或者改约地址')
    await field(page, '改约地址').click()
    await sheet(page).getByText('滨江区').click()
    await button(page, '确认').click()
    await world.fail({ path: 'CancelOrder', delay: 300 })
    await button(page, '提交').click()
    expect(await phone.called('closePop')).toEqual([true])
    expect((await world.order('G-3')).status).toBe(4)
    expect((await world.sent('AddAppointmentCommon')).body).toMatchObject({
      WorkOrderId: 'G-3',
      AppointStatus: 1,
      AppointSource: 1,
      ApplyReason: '客户要求改期',
      AreaName: '滨江区',
      OldAreaName: '萧山区',
      PcaMsg: '浙江省-杭州市-萧山区',
      nextContactTime: null,
    })
    expect((await world.sent('CancelOrder')).body).toMatchObject({
      orderType: '9302',
      remark: '地址发生变更，需重新调度',
    })
  })

  test('asks again for an order that could not be read before it moves it', async ({
    page,
    phone,
    world,
  }) => {
    await world.fail({ path: 'GetOrderInfoById', status: 400, body: ['系统繁忙'], times: 2 })
    await phone.open(feedback, { row: row('G-3') })
    await page.getByRole('radio', { name: '改约' }).click()
    await pick(page, '申请原因', '客户要求改期')
    await page.getByPlaceholder('请填写具体原因').fill('车已开到滨江店')
    await turn(page, '改约地址', '浙江省', '杭州市', '滨江区')
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('获取工单信息失败')

    // The order's street doesn't lie in the new district, so the user must enter another.
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请输入详细地址')
    expect(await world.requests('AddAppointmentCommon')).toEqual([])
    await page.getByPlaceholder('请输入详细地址').fill('江南大道228号')
    await button(page, '提交').click()
    await phone.called('closePop')
    expect((await world.sent('AddAppointmentCommon')).body).toMatchObject({
      AreaName: '滨江区',
      OldAreaName: '萧山区',
      AppointTime: '2026-12-26T14:30:00',
    })
    expect((await world.order('G-3')).status).toBe(4)
  })

  test('tells last that the order could not be given back', async ({ page, phone, world }) => {
    await phone.open(feedback, { row: row('G-3') })
    await page.getByRole('radio', { name: '改约' }).click()
    await pick(page, '申请原因', '客户要求改期')
    await page.getByPlaceholder('请填写具体原因').fill('车已开到滨江店')
    await field(page, '改约地址').click()
    await sheet(page).getByText('滨江区').click()
    await button(page, '确认').click()
    await world.fail({ path: 'CancelOrder', status: 400, body: ['工单已锁定'] })
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('工单已锁定')
    expect(await phone.calls('closePop')).toEqual([])
    expect(await phone.called('closePop')).toEqual([true])
  })

  test('on a charging pile is a follow-up, then a request to close that is taken back', async ({
    page,
    phone,
    world,
  }) => {
    const opening = { person: 'dora', row: row('CP-24', '9856', 24) }
    await world.fail({ path: 'GetOrderInfoById', status: 400, body: ['系统繁忙'], times: 1 })
    await phone.open(feedback, opening)
    await page.getByRole('radio', { name: '跟进记录' }).click()
    await pick(page, '申请原因', '待预约')
    await field(page, '下次跟进时间').click()
    await expect(sheet(page).getByText(/^\d+日$/)).toHaveText(['26日', '27日'])
    await button(page, '确认').click()
    await button(page, '提交').click()
    await expect(phone.toast).toHaveText('请选择具备安装条件日期')
    await turn(page, '具备安装条件日期', '28日')
    await pick(page, '申请原因', '待预约')
    await addPhoto(page)
    await button(page, '提交').click()
    await phone.called('closePop')
    expect((await world.sent('AddAppointmentCommon')).body).toMatchObject({
      AppCode: 'CD202612260024',
      AppointStatus: 11,
      AppointTime: null,
      Remark: '',
      installConditionDate: '2026-12-28T00:00:00.000Z',
      resourcesList: [{ sourceType: 31, workOrderId: 'CP-24', resourceName: '沟通记录' }],
    })

    await phone.open(`${feedback}?id=CP-24&ordertype=9856`, { person: 'dora' })
    await page.getByRole('radio', { name: '请求关闭' }).click()
    expect(await phone.calls('pageLoaded')).toHaveLength(1)
    await pick(page, '申请原因', '重复下单')
    await button(page, '提交').click()
    await expect(page.getByText('您请求关闭当前工单，该工单将移交后台处理')).toBeVisible()
    await button(page, '确认').click()
    await phone.called('closePop')
    expect((await world.sent('AddAppointmentCommon')).body).toMatchObject({
      AppointStatus: 3,
      AppointTime: null,
    })

    const { feedback: stored = [] } = await world.order('CP-24')
    const others = { appointStatus: 3, appointSource: 1, failText: '早先的申请' }
    await world.patchOrder('CP-24', {
      feedback: [
        { ...others, id: 'r0', appointSource: 2, failText: '客服' },
        ...stored,
        { ...others, id: 'r2' },
      ],
    })
    await phone.open(popup('feedbackRecord?id=CP-24'), { person: 'dora' })
    await expect(page.getByText('2026-12-28', { exact: true })).toBeVisible()
    await expect(page.getByText('沟通记录.jpg')).toBeVisible()
    await expect(page.getByText('客服')).toHaveCount(0)
    await button(page, '撤回申请').click()
    await sheet(page).getByRole('textbox').fill('不是重复单')
    await button(page, '确认').click()
    await expect(page.getByText(/孙琪 撤回申请/)).toBeVisible()
    await expect(button(page, '撤回申请')).toHaveCount(0)
    expect((await world.sent('TimeUpLogCancel')).body).toEqual({
      appointmentId: stored[0]!.id,
      auditStatus: 2,
      remark: '不是重复单',
    })
  })
})
