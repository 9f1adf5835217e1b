import { FeedbackKind, type Agreement, type Reason, type VehicleAppointment } from '@/api/vehicle/feedback'
import type { ResourceItem } from '@/api/resource'
import { placeFields } from '@/components/fields/region'
import { day, minute, toWire } from '@/shell/display'
import { atField, type Check } from '@/shell/screen/checks'
import { somebodyElse, type Target, type Visit } from './target'

/** What the user enters into the feedback form. */
export interface Report {
  kind?: number
  visit: Visit
  reason?: Reason
  /** The second level of a reason for a new date. */
  detail?: Reason
  remark: string
  /** Which of the `days` the form asks for: it depends on the reason. */
  askedDay: DayName
  days: Pick<Agreement, DayName>
  contact: string
  contactName: string
  linkResult: string
}

export type DayName = 'scheduledDate' | 'completeTime' | 'linkTime'

export const emptyReport = ({ visit }: Target): Report => ({
  visit: { ...visit },
  remark: '',
  askedDay: 'linkTime',
  days: {},
  contact: '',
  contactName: '',
  linkResult: '',
})

const firstLevel = (reason?: Reason) => reason?.text?.split('-')[0]

export const reasonText = ({ reason, detail }: Report) =>
  detail ? `${firstLevel(reason)}-${detail.text}` : reason?.text

export const dayAskedBy = (reason: string): DayName =>
  reason.includes('已预约') ? 'scheduledDate' : reason.includes('已完成') ? 'completeTime' : 'linkTime'

const isWhole = (reason?: Reason) => !!reason?.code && !!reason.text

/** Places are compared by their codes: the picker may name them otherwise than the order. */
const isSameVisit = (one: Visit, other: Visit) =>
  minute(one.requireTime) === minute(other.requireTime) &&
  (['proCode', 'cityCode', 'areaCode'] as const).every((code) => (one[code] ?? '') === (other[code] ?? ''))

export function checksOf(report: Report, target: Target): Check[] {
  const { kind, visit, reason, detail, askedDay, days, contact } = report
  const lacks = (name: DayName) => () => askedDay === name && !days[name]
  const reasonCheck = { fails: () => !isWhole(reason), text: '请选择申请原因' }
  if (kind !== FeedbackKind.reschedule)
    return [
      { fails: () => !kind, text: '请选择反馈类型', field: 'kind' },
      ...atField('reason', [reasonCheck, { fails: () => !report.remark, text: '请填写异常反馈的具体原因' }]),
    ]
  return [
    ...atField('visit', [
      { fails: () => !visit.requireTime, text: '请选择改约时间' },
      { fails: () => !target.isBatch && isSameVisit(visit, target.visit), text: '时间或地点至少修改一个' },
      { fails: () => visit.requireTime! < toWire(new Date()), text: '改约时间不可早于当前时间' },
      { fails: () => !visit.proCode || !visit.cityCode, text: '改约地点需选择省市' },
    ]),
    ...atField('reason', [
      reasonCheck,
      { fails: () => !isWhole(detail), text: '请完善申请原因' },
      { fails: lacks('scheduledDate'), text: '请选择预约时间' },
      { fails: lacks('completeTime'), text: '请选择完成时间' },
    ]),
    ...atField('contact', [
      { fails: () => !contact, text: '请选择联系人' },
      { fails: () => contact === somebodyElse && !report.contactName, text: '请填写联系人' },
      { fails: lacks('linkTime'), text: '请选择联系时间' },
      { fails: () => !report.linkResult, text: '请填写联系结果' },
    ]),
  ]
}

const noAgreement = {
  scheduledDate: null,
  completeTime: null,
  linkTime: null,
  appointLinkMan: null,
  linkResult: null,
}

const agreementOf = ({ askedDay, days, contact, contactName, linkResult }: Report): Agreement => ({
  ...noAgreement,
  [askedDay]: day(days[askedDay]),
  appointLinkMan: contact === somebodyElse ? contactName : contact,
  linkResult,
})

/** One record for each order. A single order that isn't rescheduled keeps its own time and place. */
export function appointmentsOf(
  report: Report,
  target: Target,
  attached: { ruleTypeCode: string | null; files: ResourceItem[] },
): VehicleAppointment[] {
  const moves = report.kind === FeedbackKind.reschedule
  const visit = moves || target.isBatch ? report.visit : target.visit
  const { requireTime = null, address } = visit
  return target.orders.map(({ id: workOrderId, appCode }) => ({
    appCode,
    workOrderId,
    appointStatus: report.kind,
    appointSource: 3,
    appointTime: requireTime,
    orderTime: requireTime,
    failText: firstLevel(report.reason),
    failCode: report.reason?.code,
    applyReason: report.detail?.text ?? null,
    applyCode: report.detail?.code ?? null,
    ...placeFields(visit),
    installAddress: address,
    address,
    ...(moves ? agreementOf(report) : noAgreement),
    remark: report.remark || null,
    ruleTypeCode: attached.ruleTypeCode,
    resourceInfo: attached.files.map((file) => ({ ...file, workOrderId })),
  }))
}
