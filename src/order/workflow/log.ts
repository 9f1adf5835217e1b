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
  /** Who took the order; each stands at the index of the activity in which he accepted it. */
  takers?: (UserInfo | undefined)[]
}

interface NodeRow {
  label: string
  /** The node counts as passed when an activity has one of these `stepType`s. */
  steps: string[]
  when?: (activities: Activity[], workStatus?: number | null) => boolean
}

/** Whether any entry of the log has one of these `messageType`s. */
export const mentions = (activities: Activity[], ...types: string[]) =>
  activities.some(({ messageType }) => !!messageType && types.includes(messageType))

/** How a business line shows the progress and the log of its orders. */
export interface LogProfile {
  /** The progress row, from left to right. */
  nodes: NodeRow[]
  /** The times of the progress row name the year, too. */
  namesYear?: true
  /** Who acted; by default the person whom the activity names, else its first actor. */
  person?: (activity: Activity) => Pick<Actor, 'fullName' | 'loginName'>
  /** The note under an acceptance that says who took the order. */
  taker?: (activity: Activity, user?: UserInfo) => string | null | undefined
  /** How the log words the reassignment of a step to somebody else; without this, reassignments aren't shown. */
  handover?: {
    done: string
    role: string
    /** The entry begins with the name of the former actor, not of the new one. */
    byFormer?: true
    /** Also shows reassignments of finished steps, not only of the one that is waited for. */
    finished?: true
  }
  /** Shows the closing of an order also when the servers don't say who closed it. */
  namelessClosing?: true
  /** Shows only the remark of a closing, not its reason. */
  reasonlessClosing?: true
  marked?: (activity: Activity) => boolean
  /** Which of the activities that pass a node are drawn as steps, not as mere events; by default all. */
  isStep?: (activity: Activity) => boolean
}

export interface LogNode {
  label: string
  passed: boolean
  time?: string
  /** Its time has a year, and so takes two lines. */
  hasYear?: boolean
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

/** The name of the person who acted; the entry that finishes the work adds the login name. */
function nameOf(activity: Activity, { person = firstPerson }: LogProfile) {
  const { fullName, loginName } = person(activity)
  const account = activity.message === '提交处理结果完成' && loginName
  return account ? plainNameWithLogin(fullName, loginName) : fullName
}

/** Whether a finished activity is itself a reassignment, instead of a step that was reassigned. */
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

/** Builds the progress row and the log of an order, as the profile of its business line wants them. */
export function buildLog(activities: Activity[], order: LogOrder, profile: LogProfile): WorkflowLog {
  const { workStatus, closing, takers } = order
  const closed = workStatus === WorkStatus.closed
  const shown = profile.nodes.filter(({ when }) => !when || when(activities, workStatus))
  const steps = profile.nodes.flatMap((node) => node.steps)

  const nodeTime = profile.namesYear ? minute : shortMinute

  // A node is passed as soon as its step runs. When several activities match, the last one gives the time.
  const nodes = shown.map(({ label, steps }) => {
    const reached = activities.filter((activity) => lights(steps, activity)).pop()
    return {
      label,
      passed: !!reached,
      time: timeOf(reached?.createdAt, nodeTime),
      hasYear: profile.namesYear,
    }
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
      ? [{ label: '工单已关闭', passed: true, time: timeOf(closing?.closedAt, nodeTime) }]
      : nodes,
    lines: last ? [...finished, last] : finished,
  }
}
