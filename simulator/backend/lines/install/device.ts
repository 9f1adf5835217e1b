import type { Feature } from '../../feature'
import { cardIn } from '../../data/stock'
import { Refusal } from '../../refusal'
import { settings } from '../../settings'

const whose = {
  customerId: 'text',
  custStoreId: 'text',
  custStoreName: 'text',
  deviceNumber: 'text',
  operateAppKey: 'text',
} as const

function admit(operateAppKey: string) {
  if (operateAppKey !== settings.OPERATEAPPKEY) throw new Refusal('无权操作', 401)
}

export default {
  service: 'device',
  controller(on) {
    // Only devices from our own stock can be moved to another platform.
    on.post('v1/changeplatform/turnplatformcondition', { ...whose, deviceType: 'text' }, ({ given }) => {
      admit(given.operateAppKey)
      return { data: !!cardIn(given.deviceNumber) }
    })
    on.post(
      'v1/changeplatform/turnplatfrom',
      { ...whose, userName: 'text', loginName: 'text' },
      ({ given }) => {
        admit(given.operateAppKey)
        return { data: true }
      },
    )
  },
} satisfies Feature
