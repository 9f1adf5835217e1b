import { recordResult } from '@/api/install/construction'
import { readOrder } from '@/api/install/orders'
import { hasResult } from '@/api/workStatus'
import { topOverlay } from '@/shell/back/overlays'
import { failureToast, isOutcomeUnknown, isUnanswered } from '@/shell/http'
import { busyNotice, choiceDialog, toast } from '@/shell/notice'
import type { Fault } from '@/shell/screen/checks'
import { useScreenState } from '@/shell/screen/screenState'
import { useFaultNotice } from '@/shell/screen/tellFault'
import { saveWithLateFiles, stopped, waitForPendingTasks } from '@/shell/screen/useAction'
import { asFormOrder } from './formOrder'
import type { Occasion } from './formTable'
import type { FormParts } from './useConstructionForm'

export type Outcome =
  | 'saved'
  | 'submitted'
  /** The user lets somebody else's changes stand. */
  | 'yielded'
  | 'failed'
  /** A check or a question keeps the user on the form. */
  | 'stopped'

export const endsForm = (outcome: Outcome) => outcome === 'submitted' || outcome === 'yielded'

/** Saves or submits the order, and tells the user what came of it. `sends` is called right before each request. */
export function useSending(parts: FormParts, sends: (occasion: Occasion) => void) {
  const { order, table, edited, rules } = parts
  const tellFault = useFaultNotice()
  const screen = useScreenState()
  /** Set after a submit of which nobody knows whether it has arrived: the status that the order had then. */
  let doubt: { status?: number | null } | undefined

  /**
   * `overwrites`: the user has agreed to overwrite what somebody else has changed. `leaves`: the form ends after this
   * save, so a photo that comes meanwhile needs another one.
   */
  async function send(occasion: Occasion, { overwrites = false, leaves = false } = {}): Promise<Outcome> {
    const submits = occasion === 'submit'
    try {
      await parts.upToDate()
    } catch (failure) {
      return tellFailure(failure, submits)
    }
    // A sheet that was opened meanwhile has kept the form from taking over what was read.
    if (occasion === 'autoSave' && topOverlay()) return 'stopped'
    table.prepare?.(occasion)
    const checksFirst = submits && !(overwrites && table.overwritesUnchecked)
    if (checksFirst && !(await maySubmit())) return 'stopped'

    const masked = table.masksWhileSending && occasion !== 'back'
    const unmask = masked ? busyNotice(submits ? '提交中…' : '保存中…') : undefined
    const sendOnce = () => post(occasion, overwrites)
    const sending = leaves ? saveWithLateFiles(screen, sendOnce, (given) => given === 'saved') : sendOnce()
    let outcome: Outcome | 'edited'
    try {
      outcome = await sending.finally(unmask)
    } catch (failure) {
      return failure === stopped ? 'stopped' : tellFailure(failure, submits)
    }

    if (outcome === 'edited') return askToOverwrite(occasion)
    if (outcome === 'submitted') toast(table.texts.submitted)
    if (outcome === 'saved' && !table.savesQuietly?.()) toast(table.texts.saved)
    return outcome
  }

  async function maySubmit(): Promise<boolean> {
    const hadRules = await rules.settled()
    stopOn(await table.check(rules))
    // Once the car is gone, a missing photo can't be taken any more: rules that come only now count as well.
    if (!hadRules && (await rules.known())) stopOn(await table.check(rules))
    return table.confirm?.() ?? true
  }

  function stopOn(fault: Fault | undefined): void {
    if (!fault) return
    const { text, page = 'work', field } = typeof fault === 'string' ? { text: fault } : fault
    tellFault({ text, page, field })
    throw stopped
  }

  /** `edited`: somebody else has changed the order since it was read, so the servers have stored nothing. */
  async function post(occasion: Occasion, skipCheck: boolean): Promise<Outcome | 'edited'> {
    if (await hasResultArrived()) return 'submitted'
    if (table.maySend && !(await table.maySend(occasion))) return 'stopped'
    const submits = occasion === 'submit'
    // The phone may have handed over more photos meanwhile.
    if (submits) await waitForPendingTasks(screen)
    sends(occasion)
    const endSave = edited.beginSave()
    const reply = await recordResult(table.toSend?.() ?? order, { submits, skipCheck }).catch((failure) => {
      if (submits && isOutcomeUnknown(failure)) doubt = { status: order.workOrderInfo.workStatus }
      throw failure
    })
    if (reply?.edited) return 'edited'
    endSave(table.takesReply ? asFormOrder(reply) : undefined)
    if (submits) return 'submitted'
    table.saved?.()
    return 'saved'
  }

  /** Whether the submit in `doubt` has arrived after all. If so, nothing more is sent, not even a draft. */
  async function hasResultArrived(): Promise<boolean> {
    if (!doubt) return false
    const { orderType, id } = order.workOrderInfo
    const status = (await readOrder(orderType, id))?.workOrderInfo.workStatus
    const arrived = hasResult(status) && status !== doubt.status
    doubt = undefined
    return arrived
  }

  async function tellFailure(failure: unknown, submits: boolean): Promise<Outcome> {
    if (!submits || !table.submitFailed || isUnanswered(failure))
      failureToast('', submits ? table.texts.notSubmitted : table.texts.notSaved)(failure)
    else if ((await table.submitFailed(failure)) === 'save') return send('save')
    return 'failed'
  }

  async function askToOverwrite(occasion: Occasion): Promise<Outcome> {
    const answer = await choiceDialog({
      title: '提示',
      message: `该数据已更新，请确认是否覆盖已更新数据${occasion === 'submit' ? '并提交' : ''}`,
      confirm: '是',
      cancel: '否',
    })
    if (answer !== 'confirm') return answer === 'cancel' ? 'yielded' : 'stopped'
    if (occasion !== 'back') return send(occasion, { overwrites: true })
    // On the way back this is an ordinary save, and the form stays open.
    const outcome = await send('save', { overwrites: true })
    return endsForm(outcome) ? outcome : 'stopped'
  }

  return { send, stopOn }
}
