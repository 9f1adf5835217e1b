import { useBackKey } from '@/shell/back/useBackKey'
import { closePage } from '@/shell/screen/exits'
import type { ButtonAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import type { Screen } from '@/shell/screen/useScreen'
import { notLoaded } from '../loading'

/** Both of the phone's buttons save. A form that could not be loaded has nothing to save, and lets the user go. */
export function useShellSave(save: ButtonAction, screen: Screen): void {
  const leave = useLeave()
  usePageFunction('saveFinanceOrder', () => void save.run())
  useBackKey(
    () => (screen.data || screen.loading ? save.run() : leave(closePage(), notLoaded)),
    'saveFinanceOrderBack',
  )
}
