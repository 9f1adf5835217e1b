import { defineAsyncComponent, type Component } from 'vue'

/** Loads a script soon after the screen, so that what it brings also opens without a network. */
export function loadSoon<Script>(load: () => Promise<Script>) {
  setTimeout(() => void load().catch(() => undefined), 1500)
  return load
}

/**
 * A component that its screen needs only at times. Its script is loaded soon after the screen. If that has failed,
 * loading is tried again every second once the component is needed.
 */
export const lazyComponent = <Part extends Component>(load: () => Promise<{ default: Part }>) =>
  defineAsyncComponent({ loader: loadSoon(load), onError: (_, retry) => void setTimeout(retry, 1000) })
