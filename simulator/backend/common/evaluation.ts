import type { Evaluation } from '../../../src/api/finance/detail'
import { people } from '../../shared/people'
import type { Feature } from '../feature'
import { orderOf } from '../workflow'
import { inWorld } from '../world'

const evaluations = inWorld((world): (Evaluation & { workOrderId: string })[] => [
  {
    workOrderId: 'JR-12',
    evaluateTime: world.day(-1, '17:20'),
    evaluatePersonName: people.ivan.displayName,
    evaluatePersonRole: '服务主管',
    evaluateLevel: '优秀',
    evaluateRemark: '记录完整，照片清晰。',
  },
])

export default {
  controller(on) {
    on.get(
      'OrderEvaluate/GetOrderEvaluateInfo',
      { workOrderId: 'text', type: 'number' },
      ({ world, given }) => {
        const { id } = orderOf(world, given.workOrderId)
        const found = evaluations(world).filter(({ workOrderId }) => workOrderId === id)
        return { data: found.length ? found : null }
      },
    )
    on.post(
      'OrderEvaluate/AddOrderEvaluateInfo',
      { workOrderId: 'text', evaluateLevel: 'text', evaluateRemark: 'text?', ifCommonMessage: 'number' },
      ({ world, person, given }) => {
        const order = orderOf(world, given.workOrderId)
        order.isEvaluated = true
        evaluations(world).push({
          workOrderId: order.id,
          evaluateTime: world.now,
          evaluatePersonName: person.displayName,
          evaluatePersonRole: person.work,
          evaluateLevel: given.evaluateLevel,
          evaluateRemark: given.evaluateRemark || null,
        })
      },
    )
  },
} satisfies Feature
