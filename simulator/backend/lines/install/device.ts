import type { Feature } from '../../feature'
import { settings } from '../../cipher'
import { Refusal } from '../../refusal'

export default {
  service: 'device',
  controller(on) {
    on.post(
      'v1/changeplatform/turnplatfrom',
      {
        customerId: 'text',
        custStoreId: 'text',
        custStoreName: 'text',
        deviceNumber: 'text',
        userName: 'text',
        loginName: 'text',
        operateAppKey: 'text',
      },
      ({ given }) => {
        if (given.operateAppKey !== settings.OPERATEAPPKEY) throw new Refusal('无权操作', 401)
        return { data: true }
      },
    )
  },
} satisfies Feature
