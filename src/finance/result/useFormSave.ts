import { onBeforeRouteLeave } from 'vue-router'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { useScreenState } from '@/shell/screen/screenState'
import { stopped, useAction, type ButtonAction } from '@/shell/screen/useAction'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import { endTyping } from '@/shell/util/endTyping'
import { finishUploadsFirst } from '../orderSource'
import type { Visit } from './useVisit'

/** Leaving the form saves it without waiting for the answer. If that fails, the next screen still shows the entries. */
export function useServerSave({ id, screen, post }: Visit): ButtonAction {
  const screenState = useScreenState()
  const done = '工单保存成功'
  const failed = '工单保存失败,'

  async function saveOnLeaving() {
    // The result screen's next save may close the page, so it has to wait for these photos, too.
    const complete = await finishUploadsFirst(id, screenState)
    try {
      await post()
      // Otherwise the notice about the failed photo stays visible.
      if (complete) toast(done)
    } catch (failure) {
      if (failure !== stopped) failureToast(failed)(failure)
    }
  }

  onBeforeRouteLeave(() => {
    endTyping()
    if (screen.data) void saveOnLeaving()
  })

  // The user may go on entering meanwhile. Once he has left, the other save has taken over.
  const send = () => {
    if (screenState.left) throw stopped
    return post()
  }
  return useAction({ goesOn: () => true, send, done, failed })
}

/**
 * If the phone can't store the form, the first attempt to leave is stopped. The next one succeeds: a recording may be
 * running, and the user must get back to it.
 */
export function useDeviceSave({ screen, store }: Visit): ButtonAction {
  const save = () => !screen.data || store()
  let heldBack = false

  onBeforeRouteLeave(() => {
    endTyping()
    const goes = save() || heldBack
    heldBack = true
    return goes
  })
  // The phone's save button doesn't close the page here: that would end the recording.
  usePageFunction('saveFinanceOrder', save)

  return { running: false, run: save }
}
