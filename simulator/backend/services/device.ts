import type { Controller } from '../api'
import { settings } from '../cipher'
import { Refusal } from '../refusal'

export const device: Controller = (on) => {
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
}
