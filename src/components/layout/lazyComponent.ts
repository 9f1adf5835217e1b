import { defineAsyncComponent, type Component } from 'vue'

/**
 * A part that its screen needs only at times. It follows the screen, so that it opens without a network, too; if it
 * could not, it comes as soon as it can.
 */
export function lazyComponent<Part extends Component>(load: () => Promise<{ default: Part }>) {
  setTimeout(() => void load().catch(() => undefined), 1500)
  return defineAsyncComponent({ loader: load, onError: (_, retry) => void setTimeout(retry, 1000) })
}
