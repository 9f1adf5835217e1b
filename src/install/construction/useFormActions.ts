import { computed, onActivated, onDeactivated, ref, type Ref } from 'vue'
import { closeCurrentPage } from '@/shell/bridge'
import { backOne, closePage, type Exit } from '@/shell/screen/exits'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { failureToast } from '@/shell/http'
import { canGoBack } from '@/shell/router/navigation'
import { confirmDialog, toast } from '@/shell/notice'
import { useAction } from '@/shell/screen/useAction'
import { blockingBack, useBackKey } from '@/shell/back/useBackKey'
import { recordPosition } from './position'
import { hasPart, type FormDescription } from './description'
import type { useEditedOrder } from './useEditedOrder'
import type { useFee } from './useFee'
import { isSaved, type Outcome, type useResultRequests } from './useResultRequests'

/** What the user does with a filled-in form: save, collect the fee, hand in, leave. One at a time. */
export function useFormActions(
  description: FormDescription,
  { order, hasUnsaved }: ReturnType<typeof useEditedOrder>,
  record: ReturnType<typeof useResultRequests>,
  fee: ReturnType<typeof useFee>,
  ready: Ref<boolean>,
) {
  const screenState = useScreenState()
  /** The result is in: from now on nothing is sent. */
  const ended = ref(false)
  let covered = false
  onDeactivated(() => (covered = true))
  onActivated(() => (covered = false))

  /** How the form ends after an attempt to save, if it does. */
  function endAfter(outcome: Outcome): Exit | undefined {
    if (outcome === 'yielded') return closePage()
    if (outcome !== 'handedIn') return undefined
    ended.value = true
    fee.forget()
    if (hasPart(description, 'position')) void recordPosition(order.value!)
    description.submitted?.()
    return closePage()
  }

  /** Whether the back button may leave the form after its attempt to save. */
  async function mayLeave(outcome: Outcome): Promise<boolean> {
    if (outcome === 'overwritten' || outcome === 'held' || description.staysOpen?.(order.value!)) return false
    if (outcome !== 'unreached' || !hasUnsaved()) return true
    return confirmDialog({
      title: '提示',
      message: '内容尚未保存，离开后可能丢失，确认离开？',
      confirm: '离开',
    })
  }

  /** Back to the form from the screen that lay on top, unless that has gone by itself. */
  const uncover = () => void (covered && backOne().leave())

  /** Saves while the user is on his way back; until that has ended, he stays in the page. */
  async function saveBehind(): Promise<boolean> {
    const outcome = await blockingBack(record)
    endAfter(outcome)
    const again =
      outcome === 'unreached' &&
      (await confirmDialog({
        title: '提示',
        message: '网络异常，施工信息尚未保存，是否重试？',
        confirm: '重试',
      }))
    return again ? saveBehind() : true
  }

  const actions = {
    save: async () => endAfter(await record()),
    submit: async () => endAfter(await record({ submits: true })),

    async pay() {
      const fault = description.unpayable?.(order.value!)
      if (fault) return toast(fault)
      const outcome = await record()
      if (!isSaved(outcome)) return endAfter(outcome)
      await fee.charge().catch(failureToast(''))
    },

    async back() {
      const saves = ready.value && !ended.value
      if (saves && description.leavesAtOnce && canGoBack()) {
        addPendingTask(screenState, saveBehind())
        return backOne()
      }
      const wasCovered = covered
      const outcome = saves ? await record({ notice: '保存中…' }) : undefined
      const end = outcome && endAfter(outcome)
      if (wasCovered) return end ? closeCurrentPage() : uncover()
      if (end) return end
      if (outcome && !(await mayLeave(outcome))) return undefined
      return canGoBack() ? backOne() : closePage()
    },

    leave: () => closePage(),
  }

  const latest = ref<keyof typeof actions>()
  const { run, running } = useAction({
    send(name: keyof typeof actions) {
      latest.value = name
      return actions[name]()
    },
    then: (exit) => exit,
  })
  useBackKey(() => run('back'))

  return { run, running: computed(() => (running.value ? latest.value : undefined)), ended }
}
