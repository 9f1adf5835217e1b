import type { Feature } from '../../feature'
import { onAccept } from '../general/generalOrderForm'

export default {
  controller(on) {
    onAccept(on, 'ChargerOrder/DistributeOrder', { currentNodeCode: 'text' })
  },
} satisfies Feature
