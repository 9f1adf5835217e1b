/**
 * For a button that opens the phone's camera: a double tap would open a second one, and the photos of the first would
 * be lost. Once the phone has answered, the next tap counts however soon it comes.
 */
export function oneCamera() {
  let opening: ReturnType<typeof setTimeout> | undefined

  function answered() {
    clearTimeout(opening)
    opening = undefined
  }

  /** Ask this right before the camera is opened. */
  function mayOpen(): boolean {
    if (opening) return false
    opening = setTimeout(answered, 500)
    return true
  }

  return { mayOpen, answered }
}
