/** Milliseconds for which the first view waits for its answers before it shows itself without them. */
const patience = 100

const firstAnswers: Promise<unknown>[] = []
let shown: Promise<unknown> = Promise.resolve()

/** Lets the first view wait for this answer, so that it needs no skeleton in its place. */
export const awaitInFirstView = (answer: Promise<unknown>) => void firstAnswers.push(answer)

/**
 * Hides the page until its first answers are there, but no longer than `patience`: on a slow phone, laying out a
 * skeleton that is about to be replaced takes as long as the answers do. Sizes that are measured meanwhile are right,
 * and a browser without `content-visibility` shows the page at once.
 */
export function holdFirstView({ style }: HTMLElement): void {
  if (!firstAnswers.length) return
  style.setProperty('content-visibility', 'hidden')
  // The wait is counted from the end of the current task, which mounts the page.
  const timeUp = new Promise((goOn) => queueMicrotask(() => setTimeout(goOn, patience)))
  shown = Promise.race([Promise.all(firstAnswers), timeUp]).then(() =>
    style.removeProperty('content-visibility'),
  )
}

/** Calls back when what stands on the page now has been painted. */
export function afterPaint(callback: () => void): void {
  void shown.then(() => requestAnimationFrame(() => requestAnimationFrame(callback)))
}
