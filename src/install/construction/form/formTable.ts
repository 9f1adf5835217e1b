import type { OrderRecord } from '@/api/install/orderRecord'
import type { Fault as ToldFault } from '@/shell/screen/checks'
import type { stopped } from '@/shell/screen/useAction'
import type { PhotoRules } from '../../photos/usePhotoRules'
import type { FeePolicy } from '../fee/policies'
import type { TeamPolicy } from '../team/policies'

type Maybe<T> = T | Promise<T>

/** Why the order is sent. `sheet`: a sheet's own button saves it. */
export type Occasion = 'save' | 'sheet' | 'autoSave' | 'back' | 'pay' | 'submit'

export type FormPage = 'work' | 'photos'

/**
 * What keeps the order from being sent. Unless it names its page, it is mended on the page of the work. `stopped`: the
 * check has told the user itself.
 */
export type Fault = ToldFault | typeof stopped

export const onPhotos = (text: string) => ({ text, page: 'photos' satisfies FormPage })
export const photosMissing = onPhotos('工单附件信息不完整')

/** What the user is told. The texts of failures stand in where the server gives no reason. */
interface FormTexts {
  saved: string
  submitted: string
  notSaved?: string
  notSubmitted?: string
  /** In front of the server's reason when the order can't be read; without one there is no toast. */
  notLoaded?: string
}

/** All in which one construction form differs from the others. What it leaves out is as usual. */
export interface FormTable {
  texts: FormTexts
  /**
   * What the back button does besides saving. Usually it leaves when the save has answered; `afterPause`: with a second
   * to read the answer also on the way to the detail; `atOnce`: it returns to the detail while the save runs, and only
   * the closing of the page waits for it.
   */
  wayBack?: 'afterPause' | 'atOnce' | 'stay'
  /** It also opens where the user can't be located. Of the others, who did the work himself leaves word of where. */
  goesAnywhere?: true
  /** It does without the token by which the servers tell a repeated submit. */
  needsNoToken?: true
  /** A result can be handed in before the arrival has been signed. */
  needsNoArrival?: true
  hasNoRemark?: true
  /** The stored order that a save gives back takes the place of the one on the screen. */
  takesReply?: true
  /** A notice covers the form while it is sent. */
  masksWhileSending?: true
  /** A submit over somebody else's changes doesn't run its checks and questions again. */
  overwritesUnchecked?: true
  /** The user hears when no photos are asked for, or nobody can say. */
  tellsOfRules?: true
  /** For how many ms "保存" and "提交" stay busy at least. */
  buttonHold?: number
  /** Given up for want of a location, by the team sheet's cross or to somebody else's changes, the page closes at once. */
  closesAtOnce?: true
  /** Whether the order is read again when the form is shown again; it always is without this. */
  reloads?(): boolean

  // What the form does itself, in the order in which it runs.

  /** Brings each record that comes from the servers into the shape that the form edits. */
  adjust?(): void
  /** Loads what else the form needs for a record that was read. Until it has succeeded, nothing is sent. */
  loadMore?(): unknown
  /** Names of fields that the form keeps on the order's rows for itself: changing them is no entry of the user. */
  workingFields?: readonly string[]
  /** `BussinessTypeCode` of the request for the photo rules. */
  businessType?(): string

  team?: TeamPolicy
  /** Asked before the team sheet opens again. */
  mayEditTeam?(): Maybe<boolean>
  teamConfirmed?(): void

  /** A form without a policy knows no fee. */
  fee?: FeePolicy
  /** A condition of the form's own for the fee card. */
  showsFee?(): boolean
  checkPayment?(rules: PhotoRules): Maybe<Fault | undefined>

  /** Brings the record up to date with the screen, before every sending and its checks. */
  prepare?(occasion: Occasion): void
  check(rules: PhotoRules): Maybe<Fault | undefined>
  /** A question after the checks of a submit; false stops it without a word. */
  confirm?(): Maybe<boolean>
  /** The last word before the request; false stops it, and has told the user why. */
  maySend?(occasion: Occasion): Maybe<boolean>
  /** The order as the servers want it, where the form edits it in another shape. */
  toSend?(): OrderRecord
  /** Whether a save goes without its toast. */
  savesQuietly?(): boolean
  saved?(): void
  /** Tells of a submit that the servers have refused, in place of the toast; `'save'` saves a draft then. */
  submitFailed?(failure: unknown): Maybe<'save' | void>
  /** Runs after a successful submit. The page closes when it has ended, and stays when it fails. */
  submitted?(): Maybe<unknown>

  /** The form is left for the detail, or the page is about to close: the time to stop timers. */
  leaving?(to: 'detail' | 'phone'): void
}
