import type { VNode } from 'vue'
import type { Answer } from './openQuestion'
import { addOverlay } from '../back/overlays'
import { ignoreSecondTap } from '../router/navigation'

const kit = () => import('./kit')

/** Loads the script for toasts early: the toast that says that the network is gone needs it. */
export const prepareNotices = () => void kit()

/** Numbers the toasts, so that a busy notice that ends late does not close a newer one. */
let shown = 0

/** Makes a screen reader read the notice out; with Vant's own role it does so only if the notice has the focus. */
const spoken = { role: 'alert' }

/** The keyboard of iOS lies over the page's foot instead of pushing it up. */
const footIsCovered = () => innerHeight - (window.visualViewport?.height ?? innerHeight) > 100

/** A short text just above the foot bar; one at a time, the newest stays. */
export function toast(text: string, duration = 2000): void {
  if (!text) return
  shown++
  kit().then(
    ({ showToast }) =>
      showToast({
        ...spoken,
        message: text,
        duration,
        wordBreak: 'break-all',
        position: footIsCovered() ? 'middle' : 'bottom',
      }),
    () => undefined, // The network was lost before the toasts' script had come.
  )
}

let uncover = () => {}

/** Ends the busy notice: a screen that the user has left must not cover the next one. */
export const uncoverPage = () => uncover()

/** Covers the page with a notice while the user has to wait; the returned function removes it. */
export function busyNotice(text = '加载中…'): () => void {
  const own = ++shown
  void kit().then(({ showToast }) => {
    if (own === shown)
      showToast({ ...spoken, type: 'loading', message: text, duration: 0, forbidClick: true })
  })
  return (uncover = () => {
    if (own !== shown) return
    shown++
    void kit().then(({ closeToast }) => closeToast())
  })
}

interface Question {
  title?: string
  /** A text, or a function that renders one with links in it. */
  message: string | (() => VNode)
  confirm?: string
  cancel?: string
  /** For a message of several sentences. */
  align?: 'left'
}

/** Shows a dialog. Its promise always settles: a dialog that is left or replaced by another counts as closed. */
async function answerTo(
  { title, message, align, confirm = '确认', cancel }: Question,
  closeOnClickOverlay = false,
) {
  const { closeDialog, openQuestion, showDialog } = await kit()
  openQuestion.value?.('close')
  // A busy notice blocks all taps, and the work for which it is shown may be waiting for this very answer.
  uncoverPage()
  return new Promise<Answer>((resolve) => {
    const removeOverlay = addOverlay(closeDialog)
    const end = (given: Answer) => {
      removeOverlay()
      ignoreSecondTap()
      if (openQuestion.value === end) openQuestion.value = undefined
      resolve(given)
    }
    openQuestion.value = end
    let answer: Answer = 'close'
    const dialog = {
      title,
      message,
      messageAlign: align,
      closeOnClickOverlay,
      confirmButtonText: confirm,
      showCancelButton: !!cancel,
      cancelButtonText: cancel,
      beforeClose(action: Answer) {
        answer = action
        return true
      },
      onClose: () => end(answer),
    }
    // The second tap of a double tap must neither answer the question unread nor, once it has closed, hit what lies
    // beneath.
    ignoreSecondTap()
    showDialog(dialog).catch(() => undefined)
  })
}

/** Asks and tells whether the user agreed. */
export const confirmDialog = async (question: Question): Promise<boolean> =>
  (await answerTo({ cancel: '取消', ...question })) === 'confirm'

/**
 * Offers two ways to go on, `confirm` and `cancel`. The back button gives `close`, and so does a tap beside the
 * question, unless it `stays`.
 */
export const choiceDialog = (question: Question, { stays = false } = {}) => answerTo(question, !stays)

/** Tells something that the user has to confirm before going on. */
export const alertDialog = async (question: Question): Promise<void> => void (await answerTo(question))
