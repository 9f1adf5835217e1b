import { onBeforeRouteLeave } from 'vue-router'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { useScreenState } from '@/shell/screen/screenState'
import { stopped, useAction, type ButtonAction } from '@/shell/screen/useAction'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import { filesInTurn } from '../orderSource'
import type { Visit } from './useVisit'

/** Leaving doesn't wait for the servers; what they refuse stays in the draft, which the next screen shows. */
export function useServerSave({ id, screen, post }: Visit): ButtonAction {
  const screenState = useScreenState()
  const done = '工单保存成功'
  const failed = '工单保存失败,'

  async function saveOnLeaving() {
    // In turn: the result, which may close the page, waits for the photos, too.
    const complete = await filesInTurn(id, screenState)
    try {
      await post()
      // The word of a photo that has not arrived stays in sight.
      if (complete) toast(done)
    } catch (failure) {
      if (failure !== stopped) failureToast(failed)(failure)
    }
  }

  onBeforeRouteLeave(() => {
    if (screen.data) void saveOnLeaving()
  })

  return useAction({ send: () => post(), done, failed })
}

/** When the phone refuses, the form stays once; the next time it goes anyway, as a recording may be running. */
export function useDeviceSave({ screen, store }: Visit): ButtonAction {
  const save = () => !screen.data || store()
  let heldBack = false

  onBeforeRouteLeave(() => {
    const goes = save() || heldBack
    heldBack = true
    return goes
  })
  // Closing the page would end the recording.
  usePageFunction('saveFinanceOrder', save)

  return { running: false, run: save }
}
