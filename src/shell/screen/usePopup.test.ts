import { createRenderer, defineComponent, h } from 'vue'
import { expect, it, vi } from 'vitest'
import { acceptLogin } from '../session'
import { usePopup } from './usePopup'

vi.mock('../notice', () => ({ toast: vi.fn() }))

const page = globalThis as unknown as {
  getNativeDeliveryData: (row?: unknown) => void
  NativePopInterface: { pageLoaded(): void }
}

/** A page of which nothing is drawn. */
const { createApp } = createRenderer<object, object>({
  createElement: () => ({}),
  createText: () => ({}),
  createComment: () => ({}),
  setText() {},
  setElementText() {},
  patchProp() {},
  insert() {},
  remove() {},
  parentNode: () => ({}),
  nextSibling: () => null,
})

it('hands the row to a screen inside another too, and passes over what is no row', () => {
  const names = [
    'token',
    'userName',
    'displayName',
    'userId',
    'menuItems',
    'appOpenId',
    'serviceProviderCode',
  ]
  acceptLogin(JSON.stringify(Object.fromEntries(names.map((name) => [name, 'x']))))
  // This phone answers within the call.
  let deliveries = 0
  page.NativePopInterface = { pageLoaded: () => page.getNativeDeliveryData(`{"id":"${++deliveries}"}`) }

  const taken: [by: string, row: object][] = []
  const inner = defineComponent(() => {
    usePopup((row) => taken.push(['inner', row]))
    return () => null
  })
  const outer = defineComponent(() => {
    const { row } = usePopup((row) => taken.push(['outer', row]))
    return () => row.value && h(inner)
  })
  createApp(outer).mount({})

  return vi.waitFor(() => {
    for (const nothing of ['', '<html>', undefined, null]) page.getNativeDeliveryData(nothing)
    expect(taken).toEqual([
      ['outer', { id: '1' }],
      ['inner', { id: '2' }],
    ])
  })
})
