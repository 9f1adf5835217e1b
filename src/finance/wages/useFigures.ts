import { computed } from 'vue'
import { busyNotice } from '@/shell/notice'
import { useScreen } from '@/shell/screen/useScreen'

/** Figures that follow a choice. The choice shown is always theirs: when none come, both stay as they were. */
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
