// Runs in the browser before the scripts of either page: plays as much of the phone as they need, and tells the server
// when the order's text has been painted.
function witness({ ios, login, row, menus, text }) {
  const later = (act) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = act
    port2.postMessage('')
  }
  const pageLoaded = () => later(() => window.getNativeDeliveryData(JSON.stringify(row)))
  if (ios) {
    Object.defineProperty(navigator, 'userAgent', {
      value: 'Mozilla/5.0 (iPhone; CPU iPhone OS 15_0 like Mac OS X)',
    })
    window.webkit = { messageHandlers: { pageLoaded: { postMessage: pageLoaded } } }
    // An iPhone brings these unasked, as soon as the page has a function for them.
    const offers = {
      getLoginInfo: login,
      getBaseMenuItems: menus.general,
      getVehicleMenuItems: menus.vehicle,
    }
    for (const [name, value] of Object.entries(offers))
      Object.defineProperty(window, name, { configurable: true, set: (take) => later(() => take(value)) })
  } else {
    window.NativePopInterface = { pageLoaded }
    window.NativeInterface = {
      getLoginInfo: () => login,
      getBaseMenuItems: () => JSON.stringify(menus.general),
      getVehicleMenuItems: () => JSON.stringify(menus.vehicle),
      getFinancialMenuItems: () => JSON.stringify(menus.finance),
    }
  }

  requestAnimationFrame(function look() {
    const app = document.getElementById('app')
    if (!app?.textContent.includes(text)) return requestAnimationFrame(look)
    later(() => {
      const shown = { time: performance.now(), at: Date.now() }
      const tell = () =>
        fetch('/shown', { method: 'POST', body: JSON.stringify({ ...shown, text: app.innerText }) })
      setTimeout(tell, 400)
    })
  })
}

// Runs in the browser: waits for the phone as the app must, asks the servers step by step, and writes the text.
async function bare({ ios, popup, steps, text }) {
  const answer = (name) => new Promise((resolve) => (window[name] = resolve))
  if (ios) await answer('getLoginInfo')
  if (popup) {
    const row = answer('getNativeDeliveryData')
    if (ios) window.webkit.messageHandlers.pageLoaded.postMessage(null)
    else window.NativePopInterface.pageLoaded()
    await row
  }
  for (const step of steps)
    await Promise.all(step.map(({ url, ...request }) => fetch(url, request).then((reply) => reply.text())))
  document.getElementById('app').textContent = text
}

const script = (run, given) => `<script>(${run})(${JSON.stringify(given)})</script>`

export const withWitness = (html, phone) => html.replace('<head>', () => `<head>${script(witness, phone)}`)

export const barePage = (given) => `<!doctype html>
<html lang="zh-CN">
  <head><meta charset="utf-8" /><meta name="viewport" content="width=device-width" /><title></title></head>
  <body><div id="app" style="white-space: pre-line"></div>${script(bare, given)}</body>
</html>`

/**
 * The requests that were answered before the text appeared, grouped into steps: a step begins once the first request of
 * the step before has been answered.
 */
export function inSteps(requests, shownAt) {
  const steps = []
  let stepEnd = 0
  for (const { request, asked, answered } of requests.filter(({ answered }) => answered <= shownAt)) {
    if (asked >= stepEnd) {
      steps.push([])
      stepEnd = answered
    }
    steps.at(-1).push(request)
  }
  return steps
}
