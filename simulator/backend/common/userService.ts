import type { Feature } from '../feature'
import { staff } from '../data/staff'
import { envelope } from '../envelope'

export default {
  service: 'user',
  controller(on) {
    on.get('Membership/GetUserModelByLoginName', { loginName: 'text' }, ({ given }) => {
      const member = staff.find(({ loginName }) => loginName === given.loginName)
      return member
        ? envelope({ Name: member.name, Enabled: !member.left, DepartId: `D-${member.id}` })
        : envelope(null, '该工号不存在，请核实')
    })
  },
} satisfies Feature
