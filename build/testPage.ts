import { createRenderer, h, KeepAlive, nextTick, ref, type VNode } from 'vue'

const nothing = () => {}
const node = () => ({})

/** A page of which nothing is drawn. */
const { createApp } = createRenderer<object, object>({
  createElement: node,
  createText: node,
  createComment: node,
  parentNode: node,
  nextSibling: () => null,
  setText: nothing,
  setElementText: nothing,
  patchProp: nothing,
  insert: nothing,
  remove: nothing,
})

/** For tests: kept screens, given by their set-up, of which one is shown at a time. */
export function keptScreensPage<Name extends string>(setUps: Record<Name, () => unknown>) {
  const screens = new Map(
    Object.entries<() => unknown>(setUps).map(([name, setUp]) => [
      name,
      { setup: () => (setUp(), () => null) },
    ]),
  )
  const shown = ref<Name>()
  const view = (): VNode | null => (shown.value ? h(screens.get(shown.value)!, { key: shown.value }) : null)
  const app = createApp(() => h(KeepAlive, view))
  app.mount({})
  return { show: (name: Name) => ((shown.value = name), nextTick()), close: () => app.unmount() }
}
