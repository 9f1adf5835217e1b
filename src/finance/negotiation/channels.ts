import { Channel, type NegotiationRecord } from '@/api/finance/negotiation'
import { minuteOrBlank, type CodeTable } from '@/shell/display'

export const channels: CodeTable<number> = [
  [Channel.call, '通话'],
  [Channel.sms, '短信'],
  [Channel.weChat, '微信'],
  [Channel.other, '其他'],
]

export const isByPhone = ({ connectChannel }: NegotiationRecord) =>
  connectChannel === Channel.call || connectChannel === Channel.sms

export const isByChat = ({ connectChannel }: NegotiationRecord) => connectChannel === Channel.weChat

export function clearOtherChannels(record: NegotiationRecord): void {
  if (!isByPhone(record)) {
    record.userTel = null
    record.userName = null
  }
  if (!isByChat(record)) {
    record.wxCode = null
    record.wxRemark = null
  }
}

const entries = ['connectChannel', 'userTel', 'userName', 'wxCode', 'wxRemark', 'remark'] as const

const contentsOf = (talk: NegotiationRecord) =>
  JSON.stringify([
    minuteOrBlank(talk.negotiatorTime),
    entries.map((entry) => talk[entry] ?? ''),
    talk.resource?.map(({ resourceId }) => resourceId).sort() ?? [],
  ])

export const isSameTalk = (one: NegotiationRecord, other: NegotiationRecord) =>
  contentsOf(one) === contentsOf(other)

/** Anything but digits and hyphens empties the field. */
export const numberOrNothing = (typed: string) => (/^[\d-]*$/.test(typed) ? typed : '')
