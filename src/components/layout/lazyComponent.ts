import { defineAsyncComponent, type Component } from 'vue'

/**
 * A component that its screen needs only at times. Its script is loaded soon after the screen, so that it also opens
 * without a network. If that has failed, loading is tried again every second once the component is needed.
 */
export function lazyComponent<Part extends Component>(load: () => Promise<{ default: Part }>) {
  setTimeout(() => void load().catch(() => undefined), 1500)
  return defineAsyncComponent({ loader: load, onError: (_, retry) => void setTimeout(retry, 1000) })
}
