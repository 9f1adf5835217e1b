/**
 * The payment screen for fee items takes its order from `window.appStore`, but no screen of the app puts one there and
 * opens it. On the desk the address names the order (`#/scanPayment?id=…&payBodyMsg=…&appCode=…`): this puts the order
 * into the store before the screen starts.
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
