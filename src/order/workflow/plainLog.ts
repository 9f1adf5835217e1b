import type { Activity } from '@/api/workflow'
import type { LogProfile } from './log'

/** How the details of the pop-up lines tell a log; each brings its nodes. */
export const plainLog: Omit<LogProfile, 'nodes'> = {
  person: ({ fullName, loginName }) => ({ fullName, loginName }),
  taker: (_, user) => user && `接单人: ${user.userName ?? ''} 电话: ${user.userTel ?? ''}`,
  namelessClosing: true,
  handover: { done: '指派完成', role: '处理人' },
}

/** The step behind an acceptance belongs to whoever has accepted. */
export const nextActor = (activities: Activity[], place: number) => activities[place + 1]?.actors?.[0]
