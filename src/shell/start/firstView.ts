/** Milliseconds for which the first view waits for its answers before it shows itself without them. */
const patience = 100

const firstAnswers: Promise<unknown>[] = []
let shown: Promise<unknown> = Promise.resolve()

/** The first view would rather show this answer than a skeleton in its place. */
export const awaitInFirstView = (answer: Promise<unknown>) => void firstAnswers.push(answer)

/**
 * Keeps the browser from laying out a skeleton that is about to be replaced: on a slow phone that takes as long as
 * the answers do. What the page measures meanwhile is true, and a browser that lacks the means shows it at once.
 */
export function holdFirstView({ style }: HTMLElement): void {
  if (!firstAnswers.length) return
  style.setProperty('content-visibility', 'hidden')
  // Counted from the end of the work at hand, which mounts the page.
  const timeUp = new Promise((goOn) => queueMicrotask(() => setTimeout(goOn, patience)))
  shown = Promise.race([Promise.all(firstAnswers), timeUp]).then(() =>
    style.removeProperty('content-visibility'),
  )
}

/** Calls back when what stands on the page now has been painted. */
export function afterPaint(callback: () => void): void {
  void shown.then(() => requestAnimationFrame(() => requestAnimationFrame(callback)))
}
