import type { OrderRecord } from '@/api/install/orderRecord'
import type { Fault as ToldFault } from '@/shell/screen/checks'
import type { stopped } from '@/shell/screen/useAction'
import type { PhotoRules } from '../../photos/usePhotoRules'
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

/** The code that a form brings, in the order in which it runs. */
export interface FormSteps {
  /** Brings each record that comes from the servers into the shape that the form edits. */
  adjust?(): void
  /** Loads what else the form needs for a record that was read. Until it has succeeded, nothing is sent. */
  loadMore?(): Promise<unknown>
  /** Names of fields that the form keeps on the order's rows for itself: changing them is no entry of the user. */
  workingFields?: readonly string[]
  /** `BussinessTypeCode` of the request for the photo rules. */
  businessType?(): string

  team?: TeamPolicy
  /** Asked before the team sheet opens again. */
  mayEditTeam?(): Maybe<boolean>
  teamConfirmed?(): void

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
