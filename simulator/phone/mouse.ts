import '@vant/touch-emulator'

// A phone's scrollbars take no room from the page.
document.head.append(
  Object.assign(document.createElement('style'), { textContent: '* { scrollbar-width: none }' }),
)

const entryHeight = 44
let turned = 0

// Vant's picker columns react to touch only, so the mouse wheel clicks the next entry.
addEventListener(
  'wheel',
  (event) => {
    const column = (event.target as Element).closest('.van-picker-column')
    if (!column) return
    event.preventDefault()
    turned += event.deltaY
    if (Math.abs(turned) < entryHeight) return
    const picked = column.querySelector('.van-picker-column__item--selected')
    const next = turned > 0 ? picked?.nextElementSibling : picked?.previousElementSibling
    turned = 0
    if (next instanceof HTMLElement) next.click()
  },
  { passive: false },
)
