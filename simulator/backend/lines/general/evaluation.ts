import type { Feature } from '../../feature'
import { popup } from './order'

export default {
  buttons: (order) =>
    order.status === 9 && !order.isEvaluated
      ? [popup(order, '评价', `generalOrderEvaluate/${order.id}`, '')]
      : [],
} satisfies Feature
