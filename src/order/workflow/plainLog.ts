import type { Activity } from '@/api/workflow'
import type { LogProfile } from './log'

/** How general and charging-pile orders show their log; each line adds its own `nodes`. */
export const plainLog: Omit<LogProfile, 'nodes'> = {
  person: ({ fullName, loginName }) => ({ fullName, loginName }),
  taker: (_, user) => user && `接单人: ${user.userName ?? ''} 电话: ${user.userTel ?? ''}`,
  namelessClosing: true,
  handover: { done: '指派完成', role: '处理人' },
}

/** Who accepted the order: the next step belongs to him. The acceptance has his name, but not his user id. */
export const nextActor = (activities: Activity[], place: number) => activities[place + 1]?.actors?.[0]
