import { $api } from '@/shell/http'

export interface Institution {
  name?: string | null
  code?: string | null
  teamCode?: string | null
}

const paths = {
  /** The institutions that the user's roles allow. */
  role: 'UserInfoManage/UserInfo/GetInstitutionalByRoleType',
  /** All institutions of the user's provider. */
  provider: 'UserInfoManage/UserInfo/GetAllInstitutionalByProvider',
  /** The institutions to which the user belongs. */
  user: 'UserInfoManage/UserInfo/GetAllInstitutionalByLoginUser',
}

export const findInstitutions = async (among: keyof typeof paths, name = ''): Promise<Institution[]> =>
  (await $api.post<Institution[] | null>(paths[among], {
    name,
    code: '',
    paging: { pageIndex: 1, pageSize: 100, noCount: true },
  })) ?? []
