import { onScopeDispose, watch } from 'vue'
import { claim, giveBack } from './backOwners'
import { backOne } from '../screen/exits'
import { confirmDialog } from '../notice'
import { useAction } from '../screen/useAction'

/**
 * Before the phone's back button takes away what was entered and not sent, the user is asked. For screens that are
 * not kept alive; the others lose nothing.
 */
export function useUnsent(hasEntries: () => unknown): void {
  const { run } = useAction({
    confirm: () =>
      confirmDialog({ title: '提示', message: '内容尚未提交，离开后将丢失，确认离开？', confirm: '离开' }),
    send: () => undefined,
    then: backOne(),
  })
  const owner = { handler: () => void run() }
  watch(
    () => !!hasEntries(),
    (some) => (some ? claim(owner) : giveBack(owner)),
  )
  onScopeDispose(() => giveBack(owner))
}
