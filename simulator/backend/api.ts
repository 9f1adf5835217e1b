import type { Person } from '../shared/people'
import type { Fields, Given } from './fields'
import type { ServiceName } from './services'
import type { Wire, World } from './world'

/** A request as its handler meets it: decrypted, with the person who sent it. */
export interface Call {
  world: World
  person: Person
  query: Wire
  body: unknown
  header: (name: string) => string | undefined
}

export interface Env {
  Variables: { call: Call }
}

/** Returns the response. `given`: the query of a GET or the body of a POST, with the values of `:name` in the path. */
export type Answer<F extends Fields> = (call: Call & { given: Given<F> }) => unknown

export type Condition = (call: Call & { given: Wire }) => boolean

export interface Api {
  get: <F extends Fields>(path: string, fields: F, answer: Answer<F>) => void
  post: <F extends Fields>(path: string, fields: F, answer: Answer<F>) => void
}

export interface Registrar extends Api {
  /** For an endpoint that lines share: answers the requests that name an order of this file's line. */
  own: Api
  /** Answers only requests for which the condition is true; comes before `own`. */
  when: (applies: Condition) => Api
  /** The endpoints of another service. */
  at: (service: ServiceName) => Registrar
}

/** A controller registers its endpoints: `on.get('Order/GetOrderById', { id: 'text' }, ({ given, world }) => …)`. */
export type Controller = (on: Registrar) => void
