import { Channel, type NegotiationRecord } from '@/api/finance/negotiation'

export const channels = [
  { text: '通话', value: Channel.call },
  { text: '短信', value: Channel.sms },
  { text: '微信', value: Channel.weChat },
  { text: '其他', value: Channel.other },
]

export const isByPhone = ({ connectChannel }: NegotiationRecord) =>
  connectChannel === Channel.call || connectChannel === Channel.sms

export const isByChat = ({ connectChannel }: NegotiationRecord) => connectChannel === Channel.weChat

export function clearOtherChannels(record: NegotiationRecord): void {
  if (!isByPhone(record)) Object.assign(record, { userTel: null, userName: null })
  if (!isByChat(record)) Object.assign(record, { wxCode: null, wxRemark: null })
}

/** Anything but digits and hyphens empties the field. */
export const phoneText = (typed: string) => (/^[\d-]*$/.test(typed) ? typed : '')
