import type { Feature } from '../feature'
import { brandGroups } from '../data/cars'

export default {
  controller(on) {
    on.get('Support/GetTopGroupBrands', {}, () => brandGroups)
  },
} satisfies Feature
