import type { ListedOrder } from '../shared/orderList'
import type { Person } from '../shared/people'
import { general } from './seeds/general'
import { charging } from './seeds/generalCharging'
import { install } from './seeds/install'
import type { Step } from './workflow'
import type { DemoOrder, World } from './world'

/** A business line: its demo orders, and how the phone's own list shows them. */
export interface Line {
  title: string
  orders: (world: World) => DemoOrder[]
  /** The shared workflow, by the order's status; a line may keep its own instead. */
  steps?: Record<number, Step>
  /** Nothing when this person doesn't work with the order. */
  list: (order: DemoOrder, person: Person) => Omit<ListedOrder, 'id'> | undefined
}

export const lines: Record<string, Line> = { install, general, charging }
