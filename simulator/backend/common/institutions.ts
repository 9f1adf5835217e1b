import { institutions } from '../data/institutions'
import type { Feature } from '../feature'

const fields = { name: 'text', code: 'text', paging: 'record' } as const
const named = (among: typeof institutions, text: string) => among.filter(({ name }) => name.includes(text))

export default {
  controller(on) {
    on.post('UserInfoManage/UserInfo/GetAllInstitutionalByProvider', fields, ({ given }) =>
      named(institutions, given.name),
    )
    // The manager may act for two institutions, everybody else for one.
    on.post('UserInfoManage/UserInfo/GetInstitutionalByRoleType', fields, ({ person, given }) =>
      named(institutions.slice(0, person.roles.includes('ROLES_YWZH') ? 2 : 1), given.name),
    )
    on.post('UserInfoManage/UserInfo/GetAllInstitutionalByLoginUser', fields, () => institutions.slice(0, 1))
  },
} satisfies Feature
