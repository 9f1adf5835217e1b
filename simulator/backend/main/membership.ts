import type { Controller } from '../api'
import { settings } from '../cipher'

export const membership: Controller = (on) => {
  on.post('Membership/GetUserAppRoles', {}, ({ person }) =>
    person.roles.map((role) => ({
      id: (settings as Record<string, string | undefined>)[role] ?? role,
      name: role,
    })),
  )
}
