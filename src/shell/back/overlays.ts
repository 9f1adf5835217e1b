/**
 * Whatever takes the back button before the screen does: open sheets, dialogs and viewers, running requests. The
 * uppermost is last.
 */
const overlays: { onBack: () => void }[] = []

/** Until the returned function is called, the back button goes to `onBack` and not to the screen. */
export function addOverlay(onBack: () => void): () => void {
  const overlay = { onBack }
  overlays.push(overlay)
  return () => {
    if (overlays.includes(overlay)) overlays.splice(overlays.indexOf(overlay), 1)
  }
}

export const topOverlay = () => overlays[overlays.length - 1]
