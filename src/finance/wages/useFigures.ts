import { computed } from 'vue'
import { busyNotice } from '@/shell/notice'
import { useScreen } from '@/shell/screen/useScreen'

/** Figures for a choice of the user. If they fail to load, the former figures stay, and so does the choice shown. */
export function useFigures<Figures>(find: (choice: number) => Promise<Figures | undefined>) {
  let wanted = 0
  const screen = useScreen({
    async load() {
      const choice = wanted
      const figures = await find(choice).finally(busyNotice())
      return figures === undefined ? undefined : { choice, figures }
    },
    failed: '',
  })
  const choice = computed({
    get: () => screen.data?.choice ?? 0,
    set(chosen) {
      wanted = chosen
      void screen.reload()
    },
  })
  return { screen, choice }
}
