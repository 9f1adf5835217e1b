import { onActivated } from 'vue'
import { useTimeout } from '@/shell/screen/timers'
import { appStore } from './store'

/** Notes how far the page is scrolled, before another screen opens. */
export const keepScroll = (scrollPositionY = window.scrollY) =>
  appStore.setScrollPosition({ scrollPositionX: 0, scrollPositionY })

/** Scrolls a kept screen to the noted place when it is shown again. */
export function useScrollBack() {
  const scrollBack = useTimeout(() => {
    const top = appStore.scrollPosition.scrollPositionY
    if (top) window.scrollTo({ top, behavior: 'smooth' })
  }, 100)
  onActivated(scrollBack.start)
}
