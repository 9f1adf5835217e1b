import { until } from '@vueuse/core'
import { computed, ref, unref } from 'vue'
import { agreesToLose, tellBusy, useBackKey } from '@/shell/back/useBackKey'
import { failureToast, isOutcomeUnknown } from '@/shell/http'
import { toast } from '@/shell/notice'
import { cameFrom } from '@/shell/router/navigation'
import { backOne, closePage } from '@/shell/screen/exits'
import { useScreenState } from '@/shell/screen/screenState'
import { saveWithLateFiles, stopped, useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import type { Screen } from '@/shell/screen/useScreen'
import { session } from '@/shell/session'

interface Saving<Form> {
  /** The path of the detail to which the back button returns, if the user has come from there. */
  detail: string
  post: (form: Form) => Promise<unknown>
  /** Runs after a save. The button stays busy until it has ended; leaving the screen doesn't wait for it. */
  saved?: (form: Form) => unknown
  /** The notice when the form hasn't been loaded. */
  unloaded?: string
}

/**
 * The button "保存", and the phone's back button: it saves, too, and leaves the screen even if the save was refused.
 * If the servers can't be reached or have broken down, it asks first: the page would close with all entries.
 */
export function useSave<Form>(screen: Screen<Form>, { detail, post, saved, unloaded = '' }: Saving<Form>) {
  const exit = cameFrom(detail) ? backOne(1000) : closePage()
  const leave = useLeave()
  const screenState = useScreenState()
  const following = ref(false)

  async function follow(form: Form) {
    following.value = true
    await saved?.(form)
    following.value = false
  }

  const save = useAction({
    async send(leaves: boolean) {
      const form = screen.data
      if (!form) {
        toast(unloaded)
        throw stopped
      }
      try {
        await (leaves ? saveWithLateFiles(screenState, () => post(form)) : post(form))
        toast('保存成功')
        void follow(form)
      } catch (failure) {
        if (failure === stopped) throw failure
        failureToast('保存失败,')(failure)
        if (leaves && isOutcomeUnknown(failure) && !(await agreesToLose())) throw stopped
      }
      return leaves
    },
    then: (leaves) => (leaves ? exit : undefined),
  })
  const button = save.with(false)

  useBackKey(async () => {
    if (!session.get('Authorization')) return leave(closePage())
    if (!screen.data) return leave(exit)
    await until(button.running).toBe(false)
    // A save now could overwrite the result that is being submitted.
    if (screenState.action) return tellBusy()
    await save.run(true)
  }, 'backAndSaveInfo')

  return {
    run: () => following.value || button.run(),
    running: computed(() => following.value || unref(button.running)),
  }
}
