import type { Controller } from '../api'
import { brandGroups } from '../seeds/cars'

export const support: Controller = (on) => {
  on.get('Support/GetTopGroupBrands', {}, () => brandGroups)
}
