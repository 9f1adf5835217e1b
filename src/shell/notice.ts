const kit = () => import('./noticeKit')

/** Fetches what notices need, so that they can also tell that the network is gone. */
export const prepareNotices = () => void kit()

/** Counts what was shown, so that a notice that ends late closes nothing newer. */
let shown = 0

/** A short text over the page; one at a time, the newest stays. */
export function toast(text: string, duration = 2000): void {
  if (!text) return
  shown++
  void kit().then(({ showToast }) => showToast({ message: text, duration, wordBreak: 'break-all' }))
}

/** Covers the page while something runs that the user must wait for; call the result when it has ended. */
export function busyNotice(text = '加载中…'): () => void {
  const own = ++shown
  void kit().then(({ showToast }) => {
    if (own === shown) showToast({ type: 'loading', message: text, duration: 0, forbidClick: true })
  })
  return () => {
    if (own !== shown) return
    shown++
    void kit().then(({ closeToast }) => closeToast())
  }
}

export interface Question {
  title?: string
  message: string
  confirm?: string
  cancel?: string
}

/** Asks and tells whether the user agreed. */
export async function ask({ title, message, confirm = '确认', cancel = '取消' }: Question): Promise<boolean> {
  const { showConfirmDialog } = await kit()
  const texts = { title, message, confirmButtonText: confirm, cancelButtonText: cancel }
  return showConfirmDialog(texts).then(
    () => true,
    () => false,
  )
}

/** Tells something that the user has to confirm before going on. */
export async function tell({ title, message, confirm = '确认' }: Question): Promise<void> {
  const { showDialog } = await kit()
  await showDialog({ title, message, confirmButtonText: confirm }).catch(() => undefined)
}
