/**
 * Ends what a keyboard still composes, such as a Chinese word, which is not in the record before. A tap in the page does
 * so by itself, the phone's own buttons don't.
 */
export function endTyping(): void {
  const focused = document.activeElement as HTMLElement | null
  focused?.blur()
}
