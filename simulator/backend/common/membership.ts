import type { Call } from '../api'
import type { Feature } from '../feature'
import { settings } from '../settings'

const rolesOf = ({ person }: Call) =>
  person.roles.map((role) => ({
    id: (settings as Record<string, string | undefined>)[role] ?? role,
    name: role,
  }))

export default {
  controller(on) {
    on.post('Membership/GetUserAppRoles', {}, rolesOf)
    on.get('Membership/GetUserRolesByProvider', { loginName: 'text', serviceProviderCode: 'text' }, rolesOf)
  },
} satisfies Feature
