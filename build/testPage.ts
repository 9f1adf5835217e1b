import { createRenderer, h, KeepAlive, nextTick, ref, type VNode } from 'vue'

const nothing = () => {}
const node = () => ({})

/** A renderer that draws nothing, so that tests need no DOM. */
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

/** For tests: screens in a `<KeepAlive>`, each given by its set-up function. `show` changes to one of them. */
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
