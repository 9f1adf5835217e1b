import type { LoggedRequest } from '../shared/loggedRequest'
import { people, type Person } from '../shared/people'
import type { Catalog } from './feature'
import { uniqueMap } from './uniqueMap'

export type Wire = Record<string, unknown>

export type LineName = 'install' | 'finance' | 'vehicle' | 'general' | 'charging'

/** An order with all that the servers know of it. Tests may change any of it. */
export interface DemoOrder {
  id: string
  line: LineName
  orderType: string
  /** Its workflow, where the settings have none for the order type, or a different one. */
  workflowCode?: string
  /** Made for a story (a browser test); the phone lists it last. */
  fixture?: boolean
  /** A user has created it on the phone. */
  isNew?: boolean
  status: number
  /** The order's data as the main API returns it. */
  record: object
  /** Workflow log of the steps done, oldest first. */
  activities: Activity[]
  /** Who may handle the current step; if empty, everybody may. */
  actors: Actor[]
  /** Who was picked for the next step. */
  picked?: Actor
  /** Exception feedback and appointments, newest first. */
  feedback?: Wire[]
  /** Somebody has judged the work. */
  isEvaluated?: boolean
  /** When the customer was shown the code to pay by. */
  payAsked?: string
  /** Who has read or saved the record since its last change. */
  seenBy?: string[]
  /** Replaces fields of the runtime item, the record of the current step. Null: there is none. */
  step?: Wire | null
  /** Fixed answers of single endpoints about this order, by path. */
  answers?: Wire
}

export interface Actor {
  id: string
  userId: string
  fullName: string
  loginName: string
}

export interface Activity {
  stepType: string
  status: string
  message: string
  messageType?: string
  createdAt: string
  remark?: string
  fullName?: string
  actors?: Actor[]
}

export interface Failure {
  /** The failure hits every request whose path contains this. */
  path: string
  status?: number
  body?: unknown
  headers?: Record<string, string>
  /** A gateway's HTML page in place of the answer. */
  page?: string
  /** Milliseconds; with nothing else given, the true answer comes late. */
  delay?: number
  /** Waits for `World.release()` instead of a fixed time, so that a test works on slow machines, too. */
  held?: boolean
  /** Never answers. */
  silent?: boolean
  /** How many requests fail; without it all do. */
  times?: number
}

const demoDay = '2026-12-26T09:00:00'

/** A company of its own: two worlds never see each other's orders, log, failures or clock. */
export class World {
  readonly people: Record<string, Person> = structuredClone(people)
  readonly log: LoggedRequest[] = []
  /** How many requests there have been, also those that were wiped from the log. */
  asked = 0
  readonly listeners = new Set<(entry: LoggedRequest) => void>()
  /** Ids of the orders that were created or moved on, the latest last. */
  readonly moved: string[] = []
  failures: Failure[] = []
  /** One function for each response that is held back; calling it sends the response. */
  readonly held: (() => void)[] = []
  encrypts = false
  #orders?: Map<string, DemoOrder>
  #start = Date.now()
  #clock = demoDay
  #stands = false

  constructor(
    readonly name: string,
    readonly catalog: Catalog,
  ) {}

  /** Created when first read, so that their dates follow a clock that a test has set before. */
  get orders() {
    return (this.#orders ??= uniqueMap('order', this.catalog.features, ({ orders, fixtures }) =>
      [
        ...(orders?.(this) ?? []),
        ...(fixtures?.(this) ?? []).map((order) => ({ ...order, fixture: true })),
      ].map((order): [string, DemoOrder] => [order.id, order]),
    ))
  }

  add(order: DemoOrder) {
    this.orders.set(order.id, order)
    this.moved.push(order.id)
  }

  /** China time as the servers write it. Runs from the demo day on, and stands still once it was set. */
  get now() {
    const passed = this.#stands ? 0 : Date.now() - this.#start
    return new Date(Date.parse(`${this.#clock}Z`) + passed).toISOString().slice(0, 19)
  }

  set now(time: string) {
    this.#clock = new Date(`${time}Z`).toISOString().slice(0, 19)
    this.#stands = true
  }

  /** A time some days from today: `day(-1, '14:30')`. */
  day(days: number, time = '09:00') {
    const day = new Date(Date.parse(`${this.now.slice(0, 10)}T00:00:00Z`) + days * 86_400_000)
    return `${day.toISOString().slice(0, 10)}T${time}:00`
  }

  takeFailure(path: string): Failure | undefined {
    const failure = this.failures.find((one) => path.includes(one.path) && one.times !== 0)
    if (failure?.times) failure.times--
    return failure
  }

  /** Sends the responses that are held back; requests that come later are answered at once. */
  release() {
    for (const failure of this.failures) failure.held &&= false
    return this.held.splice(0).map((go) => go()).length
  }
}

/** Data that a controller keeps beside the orders, separate for each world: `const paid = inWorld(() => new Map())`. */
export function inWorld<T>(fresh: (world: World) => T): (world: World) => T {
  const kept = new WeakMap<World, T>()
  return (world) => {
    if (!kept.has(world)) kept.set(world, fresh(world))
    return kept.get(world) as T
  }
}
