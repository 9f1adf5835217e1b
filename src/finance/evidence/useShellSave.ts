import { tellBusy, useBackKey } from '@/shell/back/useBackKey'
import { closePage } from '@/shell/screen/exits'
import { useScreenState } from '@/shell/screen/screenState'
import type { ButtonAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import type { Screen } from '@/shell/screen/useScreen'
import { closeSheet } from '../closeSheet'
import { notLoaded } from '../loading'

/** The phone's save and back buttons both save the form. If it could not be loaded, the back button just leaves. */
export function useShellSave(save: ButtonAction, screen: Screen): void {
  const leave = useLeave()
  const screenState = useScreenState()
  const run = () => (screenState.action ? tellBusy() : save.run())
  usePageFunction('saveFinanceOrder', () => {
    closeSheet(screenState)
    void run()
  })
  useBackKey(
    () => (screen.data || screen.loading ? run() : leave(closePage(), notLoaded)),
    'saveFinanceOrderBack',
  )
}
