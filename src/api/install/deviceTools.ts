import { $api } from '@/shell/http'
import { session } from '@/shell/session'

/** What a device is asked for: 0 its position, 1 its track. */
export type ToolKind = 0 | 1

interface PastQuestion {
  sendMessage: string
  /** HTML. */
  replyMessage: string
  mapUrl?: string | null
}

interface DeviceReply {
  /** HTML. */
  replyContent: string
  replyMapURL?: string | null
}

export const getQuestions = (type: ToolKind) =>
  $api.get<PastQuestion[] | null>('AppManagement/GetReplyMessages', { type })

export const askDevice = (replyType: ToolKind, txtContent: string) =>
  $api.post<DeviceReply | null>('AppManagement/DeviceMessageReply', { replyType, txtContent })

/** Moves a device that has no customer yet to the device platform, under the company's own store. */
export const initialiseDevice = (deviceNumber: string) =>
  $api.post<unknown>(`${config.CIRROWAVEMS}v1/changeplatform/turnplatfrom`, {
    customerId: config.DEVICEINITALIZATION_CUSTOMERID,
    custStoreId: config.DEVICEINITALIZATION_CUSTSTOREID,
    custStoreName: config.DEVICEINITALIZATION_CUSTSTORENAME,
    deviceNumber,
    userName: session.get('displayName'),
    loginName: session.get('userName'),
    operateAppKey: config.OPERATEAPPKEY,
  })

export const findDevice = (imei: string) =>
  $api.get<{ address?: string | null } | null>('Common/CheckPositionByImei', { imei })
