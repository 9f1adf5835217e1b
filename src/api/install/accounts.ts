import { $api } from '@/shell/http'

/** The holder of a staff account, or why there is none. */
export interface AccountReply {
  Data?: { Name?: string | null; Enabled?: boolean | null; DepartId?: string | null } | null
  AllMessages?: string | null
}

export const findAccount = (loginName: string) =>
  $api.get<AccountReply | null>(
    `${config.USERCENTER_BASEURL}Membership/GetUserModelByLoginName`,
    { loginName },
    config.USERCENTER_APPKEY,
  )
