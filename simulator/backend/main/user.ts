import type { Controller } from '../api'
import { staff } from '../seeds/staff'

export const user: Controller = (on) => {
  on.get('User/GetUserInfoByUserId', { userId: 'text' }, ({ given }) => {
    const member = staff.find(({ id }) => id === given.userId)
    return member && { userName: member.name, userTel: member.userTel }
  })
  on.get('User/ValidUserRolesByWrong', { orderId: 'text' }, () => ({ data: 1 }))
  on.get('UserArea/GetUserAreaByAreaCode', { AreaCode: 'text' }, () => ({
    userName: '陈静',
    userTel: '13800000006',
  }))
}
