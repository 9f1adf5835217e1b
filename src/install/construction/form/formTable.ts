import type { OrderRecord } from '@/api/install/orderRecord'
import type { Fault } from '@/shell/screen/checks'
import type { PhotoRules } from '../../photos/usePhotoRules'
import type { FeePolicy } from '../fee/policies'
import type { TeamPolicy } from '../team/policies'

type Maybe<T> = T | Promise<T>

/** Why the order is sent. `sheet`: by the button of an editing sheet; `pay`: before a payment. */
export type Occasion = 'save' | 'sheet' | 'autoSave' | 'back' | 'pay' | 'submit'

export type FormPage = 'work' | 'photos'

export const onPhotos = (text: string) => ({ text, page: 'photos' satisfies FormPage })
export const photosMissing = onPhotos('工单附件信息不完整')

/** What the toasts say. `notSaved` and `notSubmitted` are used when the server gives no reason. */
interface FormTexts {
  saved: string
  submitted: string
  notSaved?: string
  notSubmitted?: string
  /** Stands in front of the server's reason when the order can't be loaded. Without this text there is no toast. */
  notLoaded?: string
}

/** All in which one construction form differs from the others. Whatever is left out works as in most forms. */
export interface FormTable {
  texts: FormTexts
  /**
   * What follows when the back button has sent a save. Usually the form goes back to the detail with the response, or
   * closes the page a second later. `afterPause`: the detail waits that second, too, so that the toast can be read.
   * `atOnce`: the detail doesn't wait for the response. `stay`: the form stays open.
   */
  wayBack?: 'afterPause' | 'atOnce' | 'stay'
  /**
   * The form needs no location. The others close without one, and record where the user did the work if he did it
   * himself.
   */
  goesAnywhere?: true
  /** The form does without the token by which the servers recognise a repeated submit. */
  needsNoToken?: true
  /** A result can be submitted before the arrival has been signed. */
  needsNoArrival?: true
  hasNoRemark?: true
  /** The stored order that a save gives back takes the place of the one on the screen. */
  takesReply?: true
  /** A busy notice covers the form while it is being sent, except on the way back. */
  masksWhileSending?: true
  /** Once the user has agreed to overwrite somebody else's changes, a submit doesn't repeat checks and questions. */
  overwritesUnchecked?: true
  /** A toast tells when there are no photo rules, or when they can't be loaded. */
  tellsOfRules?: true
  /** For how many ms "保存" and "提交" stay busy at least. */
  buttonHold?: number
  /**
   * A form that is given up closes at once: without a location, on "关闭" in the team sheet, or when the user yields to
   * somebody else's changes.
   */
  closesAtOnce?: true
  /**
   * Whether the order is loaded again when the form is shown again; by default it is. After the detail, the visit and
   * the arrival are read in any case.
   */
  reloads?(): boolean

  // The form's own steps, in the order in which they run.

  /** Brings each record that comes from the servers into the shape that the form edits. */
  adjust?(): void
  /** Loads what else the form needs when a reading has replaced the order. Nothing is sent until it has succeeded. */
  loadMore?(): unknown
  /** Names of fields that the form keeps on the order's rows for itself: changing them is no entry of the user. */
  workingFields?: readonly string[]
  /** `BussinessTypeCode` of the request for the photo rules. */
  businessType?(): string

  team?: TeamPolicy
  /** Called before the team sheet opens again; false keeps it closed. */
  mayEditTeam?(): Maybe<boolean>
  teamConfirmed?(): void

  /** Without a policy the form has no fee card. */
  fee?: FeePolicy
  /** A further condition for the fee card. */
  showsFee?(): boolean
  /** What keeps the customer from paying; checked on "客户付款". */
  checkPayment?(rules: PhotoRules): Maybe<Fault | undefined>

  /** Brings the record up to date with the screen, before every sending and its checks. */
  prepare?(occasion: Occasion): void
  /** Why the order can't be submitted. A fault that names no page is on `work`. */
  check(rules: PhotoRules): Maybe<Fault | undefined>
  /** Asks the user something after the checks of a submit; false ends the submit without a notice. */
  confirm?(): Maybe<boolean>
  /** Called right before each request. False stops it; the step itself tells the user why. */
  maySend?(occasion: Occasion): Maybe<boolean>
  /** Gives the order in the servers' shape, where the form edits it in another. */
  toSend?(): OrderRecord
  /** Whether a save goes without its toast. */
  savesQuietly?(): boolean
  saved?(): void
  /** Tells the user, in place of the toast, why the servers refused a submit. `'save'`: a draft is saved then. */
  submitFailed?(failure: unknown): Maybe<'save' | void>
  /** Runs after a successful submit. The page closes when it has ended, and stays when it fails. */
  submitted?(): Maybe<unknown>

  /** Called when the user returns to the detail, or before the page closes (`phone`): the place to stop timers. */
  leaving?(to: 'detail' | 'phone'): void
}
