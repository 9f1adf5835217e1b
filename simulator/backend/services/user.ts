import type { Controller } from '../api'
import { staff } from '../seeds/staff'
import { envelope } from './envelope'

export const user: Controller = (on) => {
  on.get('Membership/GetUserModelByLoginName', { loginName: 'text' }, ({ given }) => {
    const member = staff.find(({ loginName }) => loginName === given.loginName)
    return member
      ? envelope({ Name: member.name, Enabled: !member.left })
      : envelope(null, '该工号不存在，请核实')
  })
}
