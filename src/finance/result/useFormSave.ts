import { onBeforeRouteLeave } from 'vue-router'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { pendingTasksDone, useScreenState } from '@/shell/screen/screenState'
import { useAction, type ButtonAction } from '@/shell/screen/useAction'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import { awaitedByLoads } from '../orderSource'
import type { Visit } from './useVisit'

/** Leaving doesn't wait for the servers; whoever reads the order next does. */
export function useServerSave({ id, screen, post, leaveBehind }: Visit): ButtonAction {
  const screenState = useScreenState()
  const done = '工单保存成功'
  const failed = '工单保存失败,'
  const save = useAction({ send: () => post(), done, failed })
  let running: Promise<unknown> = Promise.resolve()

  async function saveOnLeaving() {
    await running
    const complete = await pendingTasksDone(screenState)
    try {
      await post()
      // The word of a photo that has not arrived stays in sight.
      if (complete) toast(done)
    } catch (failure) {
      failureToast(failed)(failure)
      leaveBehind()
    }
  }

  onBeforeRouteLeave(() => {
    if (screen.data) running = awaitedByLoads(id, saveOnLeaving())
  })

  return { running: save.running, run: () => save.busy.value || (running = save.run()) }
}

/** When the phone refuses, the form stays once; the next time it goes anyway, as a recording may be running. */
export function useDeviceSave({ screen, store, leaveBehind }: Visit): ButtonAction {
  const save = () => !screen.data || store()
  let heldBack = false

  onBeforeRouteLeave(() => {
    if (save()) return true
    if (heldBack) leaveBehind()
    const goes = heldBack
    heldBack = true
    return goes
  })
  // Closing the page would end the recording.
  usePageFunction('saveFinanceOrder', save)

  return { running: false, run: save }
}
