/**
 * No screen of the app leads to the fee items' payment; it takes its order from the store. On the desk the address
 * names the order (`#/scanPayment?id=…&payBodyMsg=…&appCode=…`), and this puts it there before the screen starts.
 */
export function install() {
  let store: { getPayData?(order: object): void } | undefined

  function handOver() {
    const [path, query] = location.hash.split('?')
    if (path !== '#/scanPayment' || !query) return
    const { id, ...words } = Object.fromEntries(new URLSearchParams(query))
    store?.getPayData?.({ workOrderId: id, ...words })
  }

  addEventListener('popstate', handOver)
  Object.defineProperty(window, 'appStore', {
    get: () => store,
    set(loaded) {
      store = loaded
      handOver()
    },
  })
}
