import { describe, expect, it } from 'vitest'
import type { Activity } from '@/api/workflow'
import { buildLog, mentions, type LogLine, type LogOrder, type LogProfile } from './log'

const zhao = { userId: 'U200', fullName: '赵敏', loginName: 'zhaomin7788' }
const lin = { userId: 'U100', fullName: '林涛', loginName: 'fw10203040' }
const at = (minute: string) => `2026-12-26T09:${minute}:30`

const nodes: LogProfile['nodes'] = [
  { label: '提交工单', steps: ['Submit'] },
  { label: '已接单', steps: ['Accept'] },
  {
    label: '审核通过',
    steps: ['Audit'],
    when: (activities, status) => status !== 9 || mentions(activities, 'QnAudit'),
  },
]
const plain: LogProfile = { nodes }

const submitted: Activity = {
  stepType: 'Submit',
  status: 'ACCEPTED',
  message: '提交工单',
  createdAt: at('01'),
  fullName: '客服',
}
const accepted: Activity = {
  stepType: 'Accept',
  status: 'ACCEPTED',
  message: '接单',
  createdAt: at('05'),
  actors: [lin],
}
const waiting = (...actors: Activity['actors'] & object): Activity => ({
  stepType: 'Audit',
  status: 'PROCESSING',
  message: '审核',
  createdAt: at('09'),
  actors,
  remark: '请尽快',
})

describe('the progress row', () => {
  it.each<[string, Activity[], LogOrder, [string, string | undefined][]]>([
    [
      'nothing known yet',
      [],
      {},
      [
        ['提交工单', undefined],
        ['已接单', undefined],
        ['审核通过', undefined],
      ],
    ],
    [
      'a running step lights its node, the last of a kind gives the time',
      [submitted, accepted, { ...accepted, createdAt: at('07') }, waiting()],
      { workStatus: 8 },
      [
        ['提交工单', '12-26 09:01'],
        ['已接单', '12-26 09:07'],
        ['审核通过', '12-26 09:09'],
      ],
    ],
    [
      'finished without an audit',
      [submitted, accepted],
      { workStatus: 9 },
      [
        ['提交工单', '12-26 09:01'],
        ['已接单', '12-26 09:05'],
      ],
    ],
    [
      'closed',
      [submitted],
      { workStatus: 10, closing: { closedAt: at('30') } },
      [['工单已关闭', '12-26 09:30']],
    ],
  ])('%s', (_, activities, order, shown) => {
    expect(buildLog(activities, order, plain).nodes.map(({ label, time }) => [label, time])).toEqual(shown)
  })

  it('names the year where the line wants it', () => {
    const { nodes: shown } = buildLog([submitted], {}, { ...plain, namesYear: true })
    expect(shown[0]?.time).toBe('2026-12-26 09:01')
  })
})

describe('the log', () => {
  const taken: LogProfile = { nodes, taker: (_, user) => user && `接单人:${user.userName}` }
  const general: LogProfile = {
    nodes,
    person: (activity) => activity,
    handover: { done: '指派完成', role: '处理人' },
  }
  const finance: LogProfile = {
    nodes,
    handover: { done: '指派成功', role: '待办人', byFormer: true, finished: true },
    marked: ({ message }) => message === '已到达',
  }
  const replaced = { ...lin, originName: '赵敏', createdAt: at('08'), reason: '请假' }
  const handedOver = { kind: 'event', time: '2026-12-26 09:08' } as const

  it.each<[string, LogProfile, Activity, LogOrder, Partial<LogLine>[]]>([
    [
      'a finished step',
      plain,
      submitted,
      {},
      [{ kind: 'step', time: '2026-12-26 09:01', name: '客服', text: '提交工单' }],
    ],
    [
      'the account of whoever finished the work',
      plain,
      { ...submitted, stepType: 'Build', message: '提交处理结果完成', actors: [lin] },
      {},
      [{ kind: 'event', name: '客服(fw10203040)' }],
    ],
    [
      'a refusal with its reason, by an actor',
      plain,
      { ...accepted, status: 'DECLINED', remark: '太远' },
      {},
      [{ name: '林涛', tone: 'refused', notes: ['太远'] }],
    ],
    ['who took the order', taken, accepted, { takers: [{ userName: '赵敏' }] }, [{ notes: ['接单人:赵敏'] }]],
    ['a taker still looked up', taken, accepted, {}, [{ notes: [] }]],
    [
      'one who is waited for',
      plain,
      waiting(lin),
      {},
      [{ kind: 'waiting', text: '待林涛(fw10203040)审核', notes: ['请尽快'] }],
    ],
    ['several who are waited for', plain, waiting(lin, zhao), {}, [{ text: '待审核' }]],
    [
      'a handed-over step',
      general,
      waiting(replaced),
      {},
      [
        {
          ...handedOver,
          name: '林涛',
          text: '指派完成',
          notes: ['处理人由 赵敏 变更为 林涛', '请假'],
        },
        { kind: 'waiting' },
      ],
    ],
    [
      'a finished step that was handed over',
      general,
      { ...accepted, actors: [replaced] },
      {},
      [{ name: undefined }],
    ],
    [
      'the same where such steps tell it',
      finance,
      { ...accepted, message: '已到达', actors: [replaced] },
      {},
      [
        {
          ...handedOver,
          name: '赵敏',
          text: '指派成功',
          notes: ['待办人由 赵敏 变更为 林涛', '请假'],
        },
        { text: '已到达', tone: 'marked' },
      ],
    ],
    [
      'who closed the order, and no waiting step',
      plain,
      waiting(lin),
      {
        workStatus: 10,
        closing: { closedAt: at('30'), closePersonName: '陈静', closeReasonName: '重复下单' },
      },
      [{ time: '2026-12-26 09:30', name: '陈静', text: '关闭工单完成', notes: ['重复下单'] }],
    ],
    ['an order closed by nobody known', plain, waiting(lin), { workStatus: 10 }, []],
  ])('%s', (_, profile, activity, order, lines) => {
    const shown = buildLog([activity], order, profile).lines
    expect(shown).toHaveLength(lines.length)
    expect(shown).toMatchObject(lines)
  })
})
