import type { OrderRecord } from '@/api/orderRecord'
import type { TeamPolicy } from './team/team'
import type { PhotoRules } from './useTeamRules'

type Maybe<T> = T | Promise<T>

/** What the user is told; of failures only where the server gives no reason. */
export interface ConstructionTexts {
  saved: string
  notSaved: string
  submitted: string
  notSubmitted: string
}

/** What sets one construction form apart from the others. */
export interface ConstructionSpec {
  /** A type that the form serves; those of one form are read alike. */
  orderType: string
  texts: (order: OrderRecord) => ConstructionTexts
  /** Completes each record that comes from the servers. */
  arrived?: (order: OrderRecord) => void
  /** What keeps the result from being handed in. */
  wrong: (order: OrderRecord, rules: PhotoRules) => Maybe<string | undefined>
  /** What keeps the customer from paying. */
  unpayable?: (order: OrderRecord) => string | undefined
  teamPolicy?: TeamPolicy
  /** The stored order that a save gives back takes the place of the one on the screen. */
  takesReply?: boolean
  /** The back button saves, and the form stays open. */
  staysOpen?: (order: OrderRecord) => boolean
}
