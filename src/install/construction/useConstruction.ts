import { computed, onActivated, onDeactivated, reactive, ref } from 'vue'
import { getSubmitToken, recordResult } from '@/api/construction'
import { readOrder } from '@/api/installOrders'
import { closeCurrentPage } from '@/shell/bridge'
import { backOne, closePage } from '@/shell/exits'
import { ApiFailure, failureToast } from '@/shell/http'
import { canGoBack } from '@/shell/navigation'
import { ask, busyNotice, choose, toast } from '@/shell/notice'
import { session } from '@/shell/session'
import { useAction } from '@/shell/useAction'
import { useBackKey } from '@/shell/useBackKey'
import { useScreen } from '@/shell/useScreen'
import { mayLocate, recordPosition } from './position'
import type { ConstructionSpec } from './spec'
import { personAndPhotos } from './team/team'
import { useTeam } from './team/useTeam'
import { useEditedOrder } from './useEditedOrder'
import { useFee } from './useFee'
import { useTeamRules } from './useTeamRules'

type Outcome =
  | 'done'
  /** Saved over somebody else's changes. */
  | 'overwritten'
  /** Somebody else's changes stay as they are: the page closes. */
  | 'yielded'
  | 'refused'
  | 'unreached'
  /** Something is still to be done here. */
  | 'held'

/** The life of a construction form: opened, filled in, saved, paid, handed in, left. */
export function useConstruction(id: string, spec: ConstructionSpec) {
  const { order, load, send, settle, hasUnsaved } = useEditedOrder((fresh) => {
    spec.arrived?.(fresh)
    team.read()
  })
  const photos = useTeamRules(() => order.value!)
  const team = useTeam(() => order.value!, photos, spec.teamPolicy ?? personAndPhotos)
  const fee = useFee(id, () => order.value)

  const ready = ref(false)
  /** The result is in: from now on nothing is sent. */
  const ended = ref(false)
  let covered = false
  onDeactivated(() => (covered = true))
  onActivated(() => (covered = false))

  async function reload() {
    if (await load(() => readOrder(spec.orderType, id))) void photos.ask()
  }

  async function open() {
    getSubmitToken(id)
      .then((token) => token?.data && session.set('orderTimeStamp', token.data))
      .catch(failureToast(''))
    await Promise.all([reload(), team.askRoles().catch(() => undefined)])
    if (!order.value) return
    await team.preset()
    settle()
    ready.value = true
  }

  const screen = useScreen({
    load: () => (ready.value ? reload() : open()),
    shownAgain: () => !team.open.value,
  })

  async function post(submits: boolean, skipCheck: boolean): Promise<Outcome | 'edited'> {
    const texts = spec.texts(order.value!)
    const uncover = busyNotice(submits ? '提交中…' : '保存中…')
    try {
      const edited = await send((record) => recordResult(record, { submits, skipCheck }), spec.takesReply)
      uncover()
      if (edited) return 'edited'
      toast(submits ? texts.submitted : texts.saved)
      return skipCheck ? 'overwritten' : 'done'
    } catch (failure) {
      uncover()
      failureToast('', submits ? texts.notSubmitted : texts.notSaved)(failure)
      return failure instanceof ApiFailure && !failure.response ? 'unreached' : 'refused'
    }
  }

  /** Saves the order or hands it in, and tells the user what came of it. */
  async function record(submits = false, skipCheck = false): Promise<Outcome> {
    const wrong = submits && (await spec.wrong(order.value!, await photos.known()))
    if (wrong) {
      toast(wrong)
      return 'held'
    }
    const outcome = await post(submits, skipCheck)
    if (outcome !== 'edited') return outcome
    const answer = await choose({
      title: '提示',
      message: `该数据已更新，请确认是否覆盖已更新数据${submits ? '并提交' : ''}`,
      confirm: '是',
      cancel: '否',
    })
    if (answer === 'confirm') return record(submits, true)
    return answer === 'cancel' ? 'yielded' : 'held'
  }

  const isSaved = (outcome: Outcome) => outcome === 'done' || outcome === 'overwritten'
  const otherwise = (outcome: Outcome) => (outcome === 'yielded' ? closePage() : undefined)

  /** Whether the back button may leave the form after its attempt to save. */
  async function mayLeave(outcome: Outcome): Promise<boolean> {
    if (outcome === 'overwritten' || outcome === 'held' || spec.staysOpen?.(order.value!)) return false
    // Behind another screen the form stays alive, with all entries.
    if (outcome !== 'unreached' || canGoBack() || !hasUnsaved()) return true
    return ask({ title: '提示', message: '内容尚未保存，离开后将丢失，确认离开？', confirm: '离开' })
  }

  /** Back to the form from the screen that lay on top, unless that has gone by itself. */
  function uncover(outcome?: Outcome) {
    if (outcome === 'yielded') closeCurrentPage()
    else if (covered) backOne().leave()
  }

  const actions = {
    save: async () => otherwise(await record()),

    async submit() {
      const outcome = await record(true)
      if (!isSaved(outcome)) return otherwise(outcome)
      ended.value = true
      fee.forget()
      void recordPosition(order.value!)
      return closePage()
    },

    async pay() {
      const wrong = spec.unpayable?.(order.value!)
      if (wrong) return toast(wrong)
      const outcome = await record()
      if (!isSaved(outcome)) return otherwise(outcome)
      await fee.charge().catch(failureToast(''))
    },

    async back() {
      const wasCovered = covered
      const outcome = ready.value && !ended.value ? await record() : undefined
      if (wasCovered) return uncover(outcome)
      if (outcome === 'yielded') return closePage()
      if (outcome && !(await mayLeave(outcome))) return undefined
      return canGoBack() ? backOne() : closePage()
    },

    leave: () => closePage(),
  }

  const latest = ref<keyof typeof actions>()
  const { run, busy } = useAction({
    send(name: keyof typeof actions) {
      latest.value = name
      return actions[name]()
    },
    then: (exit) => exit,
  })
  useBackKey(() => run('back'))
  void mayLocate().then((may) => void (may || run('leave')))

  function confirmTeam() {
    team.open.value = false
    fee.follow()
  }

  return reactive({
    order,
    ready,
    ended,
    rules: photos.rules,
    team,
    confirmTeam,
    fee: fee.fee,
    isFeeFixed: fee.fixed,
    run,
    running: computed(() => (busy.value ? latest.value : undefined)),
    loading: screen.loading,
    failed: screen.failed,
    reload: screen.reload,
  })
}

export type ConstructionForm = ReturnType<typeof useConstruction>
