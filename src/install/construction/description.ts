import type { OrderRecord } from '@/api/install/orderRecord'
import type { TeamPolicy } from './team/team'
import type { PhotoRules } from './useTeamRules'

type Maybe<T> = T | Promise<T>

/** A form has two pages. */
export type FormPage = 'work' | 'photos'

/** What keeps a result from being handed in; `photos`: something is missing on their page. */
export type Fault = string | { photos: string }

export const photosMissing: Fault = { photos: '工单附件信息不完整' }

/** What the user is told; of failures only where the server gives no reason. */
export interface ConstructionTexts {
  saved: string
  notSaved: string
  submitted: string
  notSubmitted: string
}

/** What most forms do; some have no use for it. */
export type FramePart =
  /** The form opens only where the user can be located. */
  | 'location'
  /** A token keeps the servers from taking a result twice. */
  | 'token'
  | 'fee'
  | 'remark'
  /** A result can be handed in once the arrival has been signed. */
  | 'arrival'
  /** Whoever did the work leaves word of where that was. */
  | 'position'
  /** The order is read again when the form is shown again. */
  | 'reload'

/** What sets one construction form apart from the others. */
export interface FormDescription {
  /** A type that the form serves; those of one form are read alike. */
  orderType: string
  without?: FramePart[]
  texts: (order: OrderRecord) => ConstructionTexts
  /** In front of the server's reason when the order can't be read. */
  notLoaded?: string
  /** The user hears when no photos are asked for, or nobody can say. */
  tellsRules?: boolean
  /** Completes each record that comes from the servers. */
  arrived?: (order: OrderRecord) => void
  /** The order as the servers want it, where the form edits it in another shape. */
  toSend?: (order: OrderRecord) => OrderRecord
  wrong: (order: OrderRecord, rules: PhotoRules) => Maybe<Fault | undefined>
  /** What keeps the customer from paying. */
  unpayable?: (order: OrderRecord) => string | undefined
  submitted?: () => void
  teamPolicy?: TeamPolicy
  /** The stored order that a save gives back takes the place of the one on the screen. */
  takesReply?: boolean
  /** The back button saves, and the form stays open. */
  staysOpen?: (order: OrderRecord) => boolean
  /** The way back to the detail doesn't wait until the order is saved. */
  leavesAtOnce?: boolean
}

export const hasPart = ({ without }: FormDescription, part: FramePart) => !without?.includes(part)
