import TrajectoryCard from '@/components/map/TrajectoryCard.vue'
import { block } from '../../block'

export default block(TrajectoryCard, {
  'on the way': { orderId: 'WO-1' },
  arrived: { orderId: 'D-0101-7' },
})
