import { beforeEach, describe, expect, it, vi } from 'vitest'
import { answers, answerWith, refuse, sent } from '../../../build/testServers'
import { createChain } from './chain'
import { createDecisions } from './decisions'
import { decide, readStep, staleOrder, type DecisionName } from './step'

const toasts: string[] = []
vi.mock('@/shell/notice', () => ({
  toast: (text: string) => void toasts.push(text),
  busyNotice: () => () => {},
}))

beforeEach(() => void (toasts.length = 0))

describe('a decision about a step', () => {
  const item = {
    id: 'R1',
    isAllowUserAuit: true,
    currentStep: { workflowNodeCode: 'N1' },
    currentActor: { id: 'A1', originName: '赵敏' },
    handlingStatuses: [
      { handlingStatusType: 'ACCEPTED', code: 'RECEIVE' },
      { handlingStatusType: 'ACCEPTED', code: 'PASS' },
      { handlingStatusType: 'DECLINED', code: 'BACK' },
      { handlingStatusType: 'DECLINED', code: 'STOP' },
    ],
  }
  const base = {
    targetEntityId: 'WO-1',
    workflowItemCode: 'Overhaul001',
    runtimeItemId: 'R1',
    isAudit: true,
    runtimeActorId: 'A1',
    originName: '赵敏',
    stepNodeCode: 'N1',
  }
  const check = 'Order/WorkflowAuditByCheck'
  const audit = 'WorkflowRuntime/Audit'

  it.each<[DecisionName, object, string, object, string]>([
    [
      'acceptAssigned',
      { workStatus: 4 },
      check,
      { auditStatus: 1, remark: '分派后接单通过', workStatus: 4 },
      '操作成功',
    ],
    [
      'rejectAssigned',
      { workStatus: 4, remark: '太远' },
      check,
      { auditStatus: 0, remark: '太远', workStatus: 4 },
      '操作成功',
    ],
    [
      'cancelAcceptance',
      { workStatus: 6, remark: '请假' },
      audit,
      { statusCode: 'BACK', auditStatus: 0, remark: '请假', workStatus: 6 },
      '取消接单成功',
    ],
    [
      'submitCorrection',
      { workStatus: 8 },
      audit,
      { statusCode: 'RECEIVE', auditStatus: 1, remark: '通过', workStatus: 8 },
      '提交成功',
    ],
    ['dispatch', {}, audit, { statusCode: 'PASS', remark: '分派通过', isShow: true }, '工单分派成功'],
    [
      'accept',
      {},
      audit,
      { statusCode: 'RECEIVE', remark: '直接接单通过', isShow: true },
      '工单接单，流程审核成功',
    ],
    ['completePayment', {}, audit, { statusCode: 'RECEIVE', remark: '支付完成' }, '提交成功'],
  ])('%s sends exactly its own keys', async (action, own, path, body, text) => {
    answers['WorkflowRuntime/GetRuntimeItem'] = item
    const step = await readStep('WO-1', '0102')
    expect(await decide(step!, action, own)).toBe(text)
    expect(sent).toEqual([
      {
        path: 'WorkflowRuntime/GetRuntimeItem',
        data: { targetEntityId: 'WO-1', workflowItemCode: 'Overhaul001' },
      },
      { path, data: { ...base, ...body } },
    ])
  })

  it('leaves out an actor and an outcome that the step does not name', async () => {
    answers['WorkflowRuntime/GetRuntimeItem'] = { ...item, currentActor: undefined, handlingStatuses: [] }
    const step = await readStep('WO-1', '0102')
    await decide(step!, 'dispatch')
    const body = sent[1]!.data as object
    for (const key of ['runtimeActorId', 'originName', 'statusCode']) expect(body).not.toHaveProperty(key)
  })

  it('tells that the status no longer fits', async () => {
    answerWith({ 'WorkflowRuntime/GetRuntimeItem': item, [check]: 1 })
    const step = await readStep('WO-1', '0102')
    expect(await decide(step!, 'acceptAssigned')).toBe('当前工单状态异常，请稍后刷新列表重试！')
  })

  describe('that is tried again', () => {
    const read = 'WorkflowRuntime/GetRuntimeItem'
    const page = (status: number) => () =>
      new Response('<html></html>', { status, headers: { 'content-type': 'text/html' } })
    const failures: [string, unknown][] = [
      ['no reply', () => Promise.reject(new TypeError('offline'))],
      ["a gateway's time-out", page(504)],
      ['a page in place of the answer', page(200)],
      ['a refusal', refuse],
    ]

    async function secondTry(failure: unknown, itemByThen: object) {
      const decisions = createDecisions()
      const submit = () => decisions.decide('submitCorrection', async () => (await readStep('WO-1', '0102'))!)
      answerWith({ [read]: item, [audit]: failure })
      await expect(submit()).rejects.toThrow()
      answerWith({ [read]: itemByThen })
      return { notice: await submit(), audits: sent.filter(({ path }) => path === audit).length }
    }

    it.each(failures)('after %s goes to the same step', async (_, failure) => {
      expect(await secondTry(failure, item)).toEqual({ notice: '提交成功', audits: 2 })
    })

    it.each(failures)('after %s neither decides a later step nor claims success', async (_, failure) => {
      const next = { ...item, currentStep: { workflowNodeCode: 'N2' } }
      expect(await secondTry(failure, next)).toEqual({ notice: staleOrder, audits: 1 })
    })
  })

  it.each([null, { id: 'R1', isAllowUserAuit: true }])('finds no running step in %j', async (reply) => {
    answers['WorkflowRuntime/GetRuntimeItem'] = reply
    expect(await readStep('WO-1', '0102')).toBeUndefined()
  })
})

describe('a chain of requests', () => {
  it('goes on where it broke off, and starts anew with another input', async () => {
    const chain = createChain()
    const log: string[] = []
    const send = (name: string, fails = false) =>
      chain.once(name, async () => {
        log.push(name)
        if (fails) throw new Error('refused')
        return name + log.length
      })

    chain.begin({ person: 'U1' })
    expect(await send('create')).toBe('create1')
    await expect(send('start', true)).rejects.toThrow('refused')

    chain.begin({ person: 'U1' })
    expect(await send('create')).toBe('create1')
    expect(await send('start')).toBe('start3')

    chain.begin({ person: 'U2' })
    expect(await send('create')).toBe('create4')
  })
})
