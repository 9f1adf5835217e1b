/** Pixels that a finger must travel. */
const far = 50

/**
 * Whether `from`, or an element between it and the area, needs the swipe itself: a sheet, a focused field, or a box
 * that scrolls sideways.
 */
function isTaken(from: Element | null, area: EventTarget | null): boolean {
  if (!from || from === area) return false
  const { position, overflowX } = getComputedStyle(from)
  if (position === 'fixed' || from.matches('input:focus, textarea:focus')) return true
  if (/auto|scroll/.test(overflowX) && from.scrollWidth > from.clientWidth) return true
  return isTaken(from.parentElement, area)
}

/** The listeners of an area in which a swipe to the left turns one step on, and one to the right one step back. */
export function sideSwipe(turn: (step: 1 | -1) => void) {
  let first: Touch | undefined
  let last: Touch | undefined
  return {
    touchstartPassive({ touches }: TouchEvent) {
      first = touches.length === 1 ? touches[0] : undefined
      last = undefined
    },
    // Tabs inside the area stop the `touchmove` events that turn their own pages, so these don't arrive here.
    touchmovePassive: ({ touches }: TouchEvent) => (last = touches[0]),
    touchend({ target, currentTarget }: TouchEvent) {
      if (!first || !last) return
      const across = last.clientX - first.clientX
      const isSwipe = Math.abs(across) > Math.max(far, 2 * Math.abs(last.clientY - first.clientY))
      if (isSwipe && !isTaken(target as Element, currentTarget)) turn(across < 0 ? 1 : -1)
    },
  }
}
