import type { ResourceItem } from '@/api/resource'

export interface ViewerOptions {
  pictures: ResourceItem[]
  titleOf?: (picture: ResourceItem) => string
  captionOf?: (picture: ResourceItem) => string
  urlOf?: (picture: ResourceItem) => string
  /** Offers to save the picture on the phone; the slot `button` offers something else. */
  save?: boolean
}
