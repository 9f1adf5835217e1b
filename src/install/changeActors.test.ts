import { beforeEach, describe, expect, it, vi } from 'vitest'
import { answers, answerWith, refuse, sent } from '../../build/testServers'
import { session } from '@/shell/session'
import { changeActors } from './changeActors'

const toasts: string[] = []
vi.mock('@/shell/notice', () => ({
  toast: (text: string) => void toasts.push(text),
  busyNotice: () => () => {},
}))

beforeEach(() => void (toasts.length = 0))

describe('a change of actors', () => {
  const steps = {
    find: 'SchedpolicyWorking/GetUsersBySchedpolicyh',
    team: 'Order/UpdateServiceProvider',
    remove: 'WorkflowRuntime/LocalDeleteAllActors',
    add: 'WorkflowRuntime/LocalAddActors',
    enter: 'Operator/AddOperator',
    push: 'Message/PushWXMsgByOrderId',
  }
  const order = {
    workOrderInfo: { id: 'WO-1', appCode: 'JX1', orderType: '0102', customerId: 'C1', areaCode: '330108' },
    workServiceInfo: { privoder: 1 },
  }
  const found = [
    { userCenterId: 'U200', userName: '赵敏', userLoginName: 'zhaomin7788' },
    { userCenterId: 'U300', userName: '周建国', userLoginName: 'zhoujianguo01' },
  ]
  const reason = '服务器的理由'
  const changed = '更改待办人成功'
  const former = { actors: 'former', done: false }
  const some = { actors: 'some', done: false }
  const untold = { actors: 'new', done: false }
  const done = { actors: 'new', done: true, includesMe: false }

  it.each<[string, object, 'dispatch' | 'accept' | undefined, object, string[], number]>([
    ['team, nobody found', { [steps.find]: [] }, 'dispatch', former, ['重新获取到0个待办人'], 1],
    ['place, nobody found', { [steps.find]: null }, undefined, former, ['重新获取到0个待办人'], 1],
    ['dispatch, no answer', { [steps.find]: refuse }, 'dispatch', former, ['获取区域待办人失败'], 1],
    ['accept, no answer', { [steps.find]: refuse }, 'accept', former, ['获取区域待办人失败，' + reason], 1],
    ['place, no answer', { [steps.find]: refuse }, undefined, former, ['获取区域待办人失败,' + reason], 1],
    ['team refused', { [steps.team]: refuse }, 'accept', former, ['施工团队变更失败'], 2],
    ['removal refused', { [steps.remove]: refuse }, 'accept', some, ['删除工作流待办人失败,' + reason], 3],
    ['actors refused', { [steps.add]: refuse }, 'accept', some, ['添加工作流待办人失败,' + reason], 4],
    ['entry refused', { [steps.enter]: refuse }, undefined, some, ['添加工单待办人失败,' + reason], 4],
    [
      'message refused',
      { [steps.push]: refuse },
      'accept',
      untold,
      [changed, '推送微信消息失败,' + reason],
      6,
    ],
    ['all done', {}, 'dispatch', done, [changed], 6],
    ['place, all done', {}, undefined, done, [changed], 5],
  ])('%s', async (_, given, teamChange, outcome, texts, requests) => {
    answerWith({ [steps.find]: found, ...given })
    expect(await changeActors(order, teamChange)).toEqual(outcome)
    expect(toasts).toEqual(texts)
    expect(sent.map(({ path }) => path)).toEqual(
      Object.values(steps)
        .filter((path) => teamChange || path !== steps.team)
        .slice(0, requests),
    )
  })

  it('asks for the new team and hands over to everybody found, the user among them', async () => {
    session.set('userId', 'U300')
    answers[steps.find] = found
    expect(await changeActors(order, 'dispatch')).toEqual({ ...done, includesMe: true })
    const body = Object.fromEntries(sent.map(({ path, data }) => [path, data]))
    expect(body[steps.find]).toEqual({
      customerId: 'C1',
      workOrderType: '0102',
      providerType: 1,
      areaCode: '330108',
    })
    expect(body[steps.team]).toEqual({ workOrderId: 'WO-1', provider: '1' })
    expect(body[steps.add]).toEqual({
      TargetEntityId: 'WO-1',
      WorkflowItemCode: 'Overhaul001',
      users: [
        { id: 'U200', name: '赵敏', loginName: 'zhaomin7788' },
        { id: 'U300', name: '周建国', loginName: 'zhoujianguo01' },
      ],
    })
    expect(body[steps.remove]).toEqual(body[steps.add])
    const entry = { WorkOrderId: 'WO-1', AppCode: 'JX1' }
    expect(body[steps.enter]).toEqual({
      Operatings: [
        { ...entry, OperId: 'U200', OperCode: 'zhaomin7788', OperName: '赵敏' },
        { ...entry, OperId: 'U300', OperCode: 'zhoujianguo01', OperName: '周建国' },
      ],
    })
  })
})
