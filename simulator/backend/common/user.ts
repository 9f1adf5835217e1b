import type { Feature } from '../feature'
import { staff } from '../data/staff'

export default {
  controller(on) {
    on.get('User/GetUserInfoByUserId', { userId: 'text' }, ({ given }) => {
      const member = staff.find(({ id }) => id === given.userId)
      return member && { userName: member.name, userTel: member.userTel }
    })
    on.get('UserInfoManage/OutInterface/GetUserBaseInfo', { loginName: 'text' }, ({ person }) => ({
      userTel: person.phone,
    }))
    on.get('User/ValidUserRolesByWrong', { orderId: 'text' }, () => ({ data: 1 }))
    on.get('UserArea/GetUserAreaByAreaCode', { AreaCode: 'text' }, () => ({
      userName: '陈静',
      userTel: '13800000006',
    }))
  },
} satisfies Feature
