import { computed, ref, unref, type Ref } from 'vue'
import { topOverlay } from '@/shell/back/overlays'
import { agreesToLose, tellBusy } from '@/shell/back/useBackKey'
import { failureToast } from '@/shell/http'
import { canGoBack } from '@/shell/router/navigation'
import { backOne, closePage, type Exit } from '@/shell/screen/exits'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { useTimeout } from '@/shell/screen/timers'
import { useAction, waitForPendingTasks, type ButtonAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { recordPosition } from './position'
import type { Occasion } from './formTable'
import type { FormParts } from './useConstructionForm'
import { endsForm, useSending, type Outcome } from './useSending'

/** The buttons of a construction form: save, submit, collect the fee, go back. Only one action runs at a time. */
export function useFormActions(parts: FormParts) {
  const { order, table, edited, rules, fee, isReady } = parts
  const screen = useScreenState()
  const leaveBy = useLeave()
  const closeDelay = table.closesAtOnce ? 0 : 1000
  const holds = { save: useHold(table.buttonHold), submit: useHold(table.buttonHold) }
  const { send, stopOn } = useSending(parts, (occasion) => occasion === 'submit' && holds.submit.start())
  /** The result is submitted, or the user has let somebody else's changes stand: nothing is sent any more. */
  const ended = ref(false)
  const canSend = () => isReady() && !ended.value

  const actions = {
    async save() {
      holds.save.start()
      return endAfter(await send('save'))
    },

    saveFromSheet: async () => endAfter(await send('sheet')),

    submit: async () => endAfter(await send('submit')),

    async pay() {
      await rules.settled()
      await parts.upToDate()
      stopOn(await table.checkPayment?.(rules))
      const draft = fee.draftBeforePayment()
      if (draft === 'none') table.prepare?.('pay')
      else {
        const outcome = await send('pay')
        const mayCharge = outcome === 'saved' || (outcome === 'failed' && draft === 'tried')
        if (!mayCharge) return endAfter(outcome)
      }
      await fee.charge()
      return undefined
    },

    async back() {
      if (screen.left) return backFromAbove()
      if (!canSend()) return leave()
      if (table.wayBack === 'atOnce' && canGoBack()) {
        void sendBehind('back')
        return leave()
      }
      const outcome = await send('back', { leaves: table.wayBack !== 'stay' })
      if (endsForm(outcome)) return endAfter(outcome)
      if (outcome === 'stopped' || table.wayBack === 'stay') return undefined
      if (outcome === 'failed') {
        // A photo that is still being uploaded would be lost, too.
        await waitForPendingTasks(screen)
        if (edited.hasUnsaved() && !(await agreesToLose())) return undefined
      }
      return leave()
    },
  }

  /** Back from the payment or the reference files, which cover the form: saves the form, then closes them. */
  async function backFromAbove(): Promise<undefined> {
    const exit = canSend() ? await endAfter(await send('back')) : undefined
    if (exit) take(exit)
    else if (screen.left) backOne().leave()
    return undefined
  }

  /** After a submit, or when the user has yielded to somebody else's changes: ends the form and gives its exit. */
  async function endAfter(outcome: Outcome): Promise<Exit | undefined> {
    if (!endsForm(outcome)) return undefined
    ended.value = true
    if (outcome === 'yielded') return close(closeDelay)
    if (!table.goesAnywhere) void recordPosition(order)
    await table.submitted?.()
    return close()
  }

  function close(wait?: number): Exit {
    fee.stopPoll()
    table.leaving?.('phone')
    return closePage(wait)
  }

  function leave(): Exit {
    if (!canGoBack()) return close()
    fee.stopPoll()
    table.leaving?.('detail')
    return backOne(isReady() && table.wayBack === 'afterPause' ? 1000 : 0)
  }

  /** Closes the page of an ended form, even if another screen covers it: `leaveBy` would do nothing then. */
  function take(exit: Exit) {
    if (screen.left) setTimeout(exit.leave, exit.wait)
    else leaveBy(exit)
  }

  /** Sends in the background, without locking the screen. An action that begins meanwhile waits for the response. */
  function sendBehind(occasion: Occasion): Promise<Outcome> {
    const sending = send(occasion).then(async (outcome) => {
      const exit = await endAfter(outcome).catch(failureToast(''))
      if (exit) take(exit)
      return outcome
    })
    addPendingTask(
      screen,
      sending.then((outcome) => !endsForm(outcome)),
    )
    return sending
  }

  /** Saves a draft in the background, unless anything else runs or covers the form; tells whether it has. */
  async function autoSave(): Promise<boolean> {
    if (!canSend() || screen.busy || screen.left || screen.pendingTasks.size || topOverlay()) return false
    return (await sendBehind('autoSave')) === 'saved'
  }

  type ActionName = keyof typeof actions
  const action = useAction({
    send: (name: ActionName) => (name === 'back' || canSend() ? actions[name]() : undefined),
    then: (exit) => exit,
  })

  /** A button spins while its own action runs or one of `others`, which have no button, and during its `hold`. */
  function button(name: ActionName, others: ActionName[] = [], hold?: { held: Ref<boolean> }): ButtonAction {
    const watched = [name, ...others].map((one) => action.with(one))
    const isBusy = () => hold?.held.value || watched.some(({ running }) => unref(running))
    return { run: () => action.run(name), running: computed(() => !ended.value && isBusy()) }
  }

  return {
    buttons: {
      save: button('save', ['saveFromSheet', 'back'], holds.save),
      submit: button('submit', [], holds.submit),
      pay: button('pay'),
    },
    saveFromSheet: () => action.run('saveFromSheet'),
    autoSave,
    back: () => (screen.action ? tellBusy() : action.run('back')),
    giveUp: () => leaveBy(close(closeDelay)),
    ended,
  }
}

/** Keeps a button busy for a while, however soon its request has answered. */
function useHold(duration = 0) {
  const held = ref(false)
  const release = useTimeout(() => (held.value = false), duration, { whileCovered: true })
  function start() {
    held.value = duration > 0
    release.start()
  }
  return { held, start }
}
