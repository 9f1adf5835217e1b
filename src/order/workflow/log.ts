import type { Activity, Actor, CloseInfo } from '@/api/workflow'
import type { UserInfo } from '@/api/operators'
import { WorkStatus } from '@/api/workStatus'
import { joined, minute, shortMinute } from '@/shell/display'
import type { HistoryEntry } from '@/components/cards/historyEntry'
import { plainNameWithLogin } from '@/components/pickers/people'

/** What the log must know besides the activities. */
export interface LogOrder {
  workStatus?: number | null
  closing?: CloseInfo | null
  /** Who took the order, beside the activity in which it was taken. */
  takers?: (UserInfo | undefined)[]
}

interface NodeRow {
  label: string
  /** The kinds of step that light the node. */
  steps: string[]
  when?: (activities: Activity[], workStatus?: number | null) => boolean
}

/** Whether any entry of the log is of one of these kinds. */
export const mentions = (activities: Activity[], ...types: string[]) =>
  activities.some(({ messageType }) => !!messageType && types.includes(messageType))

/** How a business line tells the story of its orders. */
export interface LogProfile {
  /** The progress row, from left to right. */
  nodes: NodeRow[]
  /** Who acted; by default the activity's own name, else its first actor's. */
  person?: (activity: Activity) => Pick<Actor, 'fullName' | 'loginName'>
  /** Who took the order, as the line of its acceptance says it. */
  taker?: (activity: Activity, user?: UserInfo) => string | null | undefined
  /** How a step that went from one actor to another is told; left out, such changes aren't shown. */
  handover?: {
    done: string
    role: string
    /** Names the one who had the step, not the one who has it now. */
    byFormer?: true
    /** Also the changes of finished steps, not only those of the waiting one. */
    finished?: true
  }
  /** A closing is told also when nobody is named for it. */
  namelessClosing?: true
  /** A closing is told by its remark alone, without its reason. */
  reasonlessClosing?: true
  marked?: (activity: Activity) => boolean
  /** Of the entries that light a node, those that the log draws as steps; by default all. */
  isStep?: (activity: Activity) => boolean
}

export interface LogNode {
  label: string
  passed: boolean
  time?: string
}

export type LogLine = HistoryEntry & { notes: string[] }

interface WorkflowLog {
  nodes: LogNode[]
  lines: LogLine[]
  closed: boolean
}

const timeOf = (text?: string | null, form = minute) => (text ? form(text) : undefined)
const isWaiting = ({ status }: Activity) => status === 'PROCESSING' || status === 'SUSPENDED'
const lights = (steps: string[], { stepType }: Activity) => !!stepType && steps.includes(stepType)
const filled = (texts: (string | undefined | null)[]) => texts.filter((text): text is string => !!text)

const firstPerson = ({ fullName, actors }: Activity) => ({
  fullName: fullName || actors?.[0]?.fullName,
  loginName: actors?.[0]?.loginName,
})

/** Whoever finishes the work is shown with his account. */
function nameOf(activity: Activity, { person = firstPerson }: LogProfile) {
  const { fullName, loginName } = person(activity)
  const account = activity.message === '提交处理结果完成' && loginName
  return account ? plainNameWithLogin(fullName, loginName) : fullName
}

/** A finished entry may itself be the change of an actor. */
const isHandover = (activity: Activity, { handover }: LogProfile) =>
  !!handover?.finished && !!activity.originName && !isWaiting(activity)

function handovers(activity: Activity, profile: LogProfile): LogLine[] {
  const { handover } = profile
  if (!handover || !(handover.finished || isWaiting(activity))) return []
  const { done, role, byFormer } = handover
  const changed: Actor[] = activity.actors?.filter(({ originName }) => originName) ?? []
  if (isHandover(activity, profile)) changed.push(activity)
  return changed.map(({ createdAt, originName, fullName, reason, remark }) => ({
    kind: 'event',
    time: timeOf(createdAt),
    name: byFormer ? originName : fullName,
    text: done,
    notes: filled([`${role}由 ${originName} 变更为 ${fullName ?? ''}`, reason, remark]),
  }))
}

function waitingLine({ actors, message, remark }: Activity): LogLine {
  const actor = actors?.length === 1 && plainNameWithLogin(actors[0].fullName, actors[0].loginName)
  return { kind: 'waiting', text: joined(['待', actor, message]), notes: filled([remark]) }
}

const closingLine = (
  { closedAt, closePersonName, closeReasonName, remark }: CloseInfo,
  { reasonlessClosing }: LogProfile,
): LogLine => ({
  kind: 'event',
  time: timeOf(closedAt),
  name: closePersonName,
  text: '关闭工单完成',
  notes: filled([filled([reasonlessClosing ? '' : closeReasonName, remark]).join('')]),
})

/** The progress row and the log of an order, told the way its business line tells them. */
export function buildLog(activities: Activity[], order: LogOrder, profile: LogProfile): WorkflowLog {
  const { workStatus, closing, takers } = order
  const closed = workStatus === WorkStatus.closed
  const shown = profile.nodes.filter(({ when }) => !when || when(activities, workStatus))
  const steps = profile.nodes.flatMap((node) => node.steps)

  // A step that still runs lights its node, too; of several the last one gives the time.
  const nodes = shown.map(({ label, steps }) => {
    const reached = activities.filter((activity) => lights(steps, activity)).pop()
    return { label, passed: !!reached, time: timeOf(reached?.createdAt, shortMinute) }
  })

  const finished = activities.flatMap((activity, place): LogLine[] => {
    if (isWaiting(activity) || isHandover(activity, profile)) return handovers(activity, profile)
    const { stepType, status, message, createdAt, remark } = activity
    const taker = stepType === 'Accept' ? profile.taker?.(activity, takers?.[place]) : undefined
    return [
      ...handovers(activity, profile),
      {
        kind: lights(steps, activity) && (profile.isStep?.(activity) ?? true) ? 'step' : 'event',
        time: timeOf(createdAt),
        name: nameOf(activity, profile),
        text: message ?? '',
        tone: status === 'DECLINED' ? 'refused' : profile.marked?.(activity) ? 'marked' : undefined,
        notes: filled([taker, remark]),
      },
    ]
  })

  const waiting = activities.filter(isWaiting).pop()
  const tellsClosing = closing && (closing.closePersonName || profile.namelessClosing)
  const last = closed ? tellsClosing && closingLine(closing, profile) : waiting && waitingLine(waiting)
  return {
    closed,
    nodes: closed
      ? [{ label: '工单已关闭', passed: true, time: timeOf(closing?.closedAt, shortMinute) }]
      : nodes,
    lines: last ? [...finished, last] : finished,
  }
}
