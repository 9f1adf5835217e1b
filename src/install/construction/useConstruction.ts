import { computed, onActivated, onDeactivated, reactive, ref } from 'vue'
import { getSubmitToken } from '@/api/construction'
import { readOrder } from '@/api/installOrders'
import { closeCurrentPage } from '@/shell/bridge'
import { backOne, closePage } from '@/shell/exits'
import { runErrand, useFrame } from '@/shell/frame'
import { failureToast } from '@/shell/http'
import { canGoBack } from '@/shell/navigation'
import { ask, toast } from '@/shell/notice'
import { session } from '@/shell/session'
import { useAction } from '@/shell/useAction'
import { useBackKey } from '@/shell/useBackKey'
import { useScreen } from '@/shell/useScreen'
import { mayLocate, recordPosition } from './position'
import type { ConstructionSpec, FramePart } from './spec'
import { personAndPhotos } from './team/team'
import { useTeam } from './team/useTeam'
import { useEditedOrder } from './useEditedOrder'
import { useFee } from './useFee'
import { isSaved, useRecording, type Outcome } from './useRecording'
import { useTeamRules } from './useTeamRules'

/** The life of a construction form: opened, filled in, saved, paid, handed in, left. */
export function useConstruction(id: string, spec: ConstructionSpec) {
  const has = (part: FramePart) => !spec.without?.includes(part)

  const edited = useEditedOrder((fresh) => {
    spec.arrived?.(fresh)
    team.read()
  })
  const { order } = edited
  const photos = useTeamRules(() => order.value!, { tells: spec.tellsRules })
  const team = useTeam(() => order.value!, photos, spec.teamPolicy ?? personAndPhotos)
  const fee = useFee(id, () => (has('fee') ? order.value : undefined))
  const record = useRecording(edited, photos, spec)

  const ready = ref(false)
  /** The result is in: from now on nothing is sent. */
  const ended = ref(false)
  let covered = false
  onDeactivated(() => (covered = true))
  onActivated(() => (covered = false))

  async function read() {
    const found = readOrder(spec.orderType, id)
    if (spec.notLoaded) found.catch(failureToast(spec.notLoaded))
    if (await edited.load(() => found)) void photos.ask()
  }

  async function open() {
    if (has('token'))
      getSubmitToken(id)
        .then((token) => token?.data && session.set('orderTimeStamp', token.data))
        .catch(failureToast(''))
    await Promise.all([read(), team.askRoles().catch(() => undefined)])
    if (!order.value) return
    await team.preset()
    edited.settle()
    ready.value = true
  }

  const screen = useScreen({
    load: () => (ready.value ? read() : open()),
    shownAgain: () => has('reload') && !team.open.value,
  })

  const otherwise = (outcome: Outcome) => (outcome === 'yielded' ? closePage() : undefined)

  /** Whether the back button may leave the form after its attempt to save. */
  async function mayLeave(outcome: Outcome): Promise<boolean> {
    if (outcome === 'overwritten' || outcome === 'held' || spec.staysOpen?.(order.value!)) return false
    // Behind another screen the form stays alive, with all entries.
    if (outcome !== 'unreached' || canGoBack() || !edited.hasUnsaved()) return true
    return ask({ title: '提示', message: '内容尚未保存，离开后将丢失，确认离开？', confirm: '离开' })
  }

  /** Back to the form from the screen that lay on top, unless that has gone by itself. */
  function uncover(outcome?: Outcome) {
    if (outcome === 'yielded') closeCurrentPage()
    else if (covered) backOne().leave()
  }

  const frame = useFrame()
  const actions = {
    save: async () => otherwise(await record()),

    async submit() {
      const outcome = await record({ submits: true })
      if (!isSaved(outcome)) return otherwise(outcome)
      ended.value = true
      fee.forget()
      if (has('position')) void recordPosition(order.value!)
      spec.submitted?.()
      return closePage()
    },

    async pay() {
      const fault = spec.unpayable?.(order.value!)
      if (fault) return toast(fault)
      const outcome = await record()
      if (!isSaved(outcome)) return otherwise(outcome)
      await fee.charge().catch(failureToast(''))
    },

    async back() {
      const saves = ready.value && !ended.value
      if (saves && spec.leavesAtOnce && canGoBack()) {
        runErrand(
          frame,
          record().then(() => true),
        )
        return backOne()
      }
      const wasCovered = covered
      const outcome = saves ? await record({ notice: '保存中…' }) : undefined
      if (wasCovered) return uncover(outcome)
      if (outcome === 'yielded') return closePage()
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
  if (has('location')) void mayLocate().then((may) => void (may || run('leave')))

  function confirmTeam() {
    team.open.value = false
    fee.follow()
  }

  return reactive({
    has,
    order,
    ready,
    ended,
    rules: photos.rules,
    team,
    confirmTeam,
    fee: fee.fee,
    isFeeFixed: fee.fixed,
    run,
    running: computed(() => (running.value ? latest.value : undefined)),
    loading: screen.loading,
    failed: screen.failed,
    reason: screen.reason,
    reload: screen.reload,
  })
}

export type ConstructionForm = ReturnType<typeof useConstruction>
