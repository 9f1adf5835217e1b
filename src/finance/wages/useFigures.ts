import { ref } from 'vue'
import { busyNotice } from '@/shell/notice'
import { useScreen } from '@/shell/screen/useScreen'

/** Figures that follow a choice; when a load fails, those that are shown stay. */
export function useFigures<Data>(find: (choice: number) => Promise<Data | null | undefined>) {
  const choice = ref(0)
  const screen = useScreen({ load: () => find(choice.value).finally(busyNotice()), failed: '' })

  function choose(chosen: number) {
    choice.value = chosen
    void screen.reload()
  }
  return { screen, choice, choose }
}
