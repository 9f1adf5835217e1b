import { computed, shallowRef, type ComputedRef, type MaybeRef } from 'vue'
import type { Fault } from './checks'
import type { Exit } from './exits'
import { pendingTasksDone, useScreenState, type ScreenState } from './screenState'
import { tellFault } from './tellFault'
import { endScreen } from './useLeave'
import { ApiFailure, failureToast } from '../http/failure'
import { toast } from '../notice'
import { ignoreSecondTap } from '../router/navigation'
import { reportUncaught } from '../util/reportUncaught'

/** Thrown by any step: ends the action without a notice, since the user knows why. */
export const stopped = Symbol('stopped')

/** For one request among several: tells what failed and ends the action there. */
export const stopWith =
  (context: string) =>
  (failure: unknown): never => {
    failureToast(context)(failure)
    throw stopped
  }

function stopIfLeft({ ending, left, action }: ScreenState) {
  if (ending || (left && !action?.sendsWhenLeft)) throw stopped
}

/**
 * For an action that asks a question or opens another screen in the middle of a step. Call this in set-up, and the
 * returned function just before the question: it ends the action if the user has left the screen since his tap.
 */
export function useStopIfLeft(): () => void {
  const screen = useScreenState()
  return () => stopIfLeft(screen)
}

/**
 * Waits for photos that are still being uploaded and for the screen's other pending tasks, and ends the action if one
 * has failed since it last waited. A `send` that makes other requests first calls this just before it sends the files.
 */
export async function waitForPendingTasks(screen: ScreenState): Promise<void> {
  const haveSucceeded = await pendingTasksDone(screen)
  // A task that ended before this wait is no longer among the pending ones.
  const begun = await Promise.all(screen.action?.newTasks.splice(0) ?? [])
  if (!haveSucceeded || begun.includes(false)) throw stopped
}

/**
 * Carries out the save with which the user leaves a form. If the phone hands over a photo meanwhile, which would be lost
 * with the form, `save` is called again; if such a photo is refused, the action ends and the form stays. `isSaved`:
 * whether `save` has succeeded, if it doesn't throw after a failure.
 */
export async function saveWithLateFiles<Result>(
  screen: ScreenState,
  save: () => Promise<Result>,
  isSaved: (result: Result) => boolean = () => true,
): Promise<Result> {
  const result = await save()
  if (!screen.action!.newTasks.length || !isSaved(result)) return result
  await waitForPendingTasks(screen)
  return saveWithLateFiles(screen, save, isSaved)
}

/** What has changed by itself since the newest tap. */
let unseen: string | undefined

/**
 * For a late answer that takes away what the user has entered: an action that is still being checked sends nothing and
 * shows this text, so that he sees the form first.
 */
export const tellBeforeSending = (text: string) => void (unseen = text)

type Maybe<T> = T | Promise<T>

export interface ActionSteps<Args extends unknown[], Result> {
  /** Gives what is wrong, if anything: the result of `firstFailure` or `allFailures`. */
  checks?: (...args: Args) => Maybe<Fault | undefined | void>
  confirm?: (...args: Args) => Maybe<boolean>
  /**
   * Whether the user may go on working while this runs: his entries stay open, and the request is sent even if he has
   * gone to another screen since his tap.
   */
  goesOn?: (...args: Args) => boolean
  send: (...args: Args) => Maybe<Result>
  /** The toast after a success, or a callback. */
  done?: string | ((result: Result) => unknown)
  /** The toast after a failure, completed by the servers' reason; or a callback that reports the failure itself. */
  failed?: string | ((failure: unknown) => unknown)
  /**
   * How the screen ends after a success; left out, the screen stays. A step back has to wait from `send` until the
   * exit, or with `backOne` only until the response.
   */
  then?: Exit | ((result: Result) => Exit | undefined | void)
  /** In place of `then`: how the screen ends whatever the servers say. */
  thenAnyway?: Exit
}

/** What an `ActionButton` needs of an action. */
export interface ButtonAction {
  run(): unknown
  running: MaybeRef<boolean>
}

interface Action<Args extends unknown[] = []> {
  run(...args: Args): Promise<void>
  /** An action of the screen is running, or the screen is ending. */
  busy: ComputedRef<boolean>
  /** This action is running, or the screen is ending after it. */
  running: ComputedRef<boolean>
  /**
   * For one of several buttons that share the action: runs it with these arguments, and `running` is true only for
   * them.
   */
  with(...args: Args): ButtonAction
}

/**
 * Carries out one tap: checks, question, request, notice, exit. A screen has one lock for all its actions: further taps
 * are ignored while an action runs, and after its last response until the page has gone. Photos that are still being
 * uploaded are waited for; if one fails, nothing is sent.
 */
export function useAction<Args extends unknown[], Result>(steps: ActionSteps<Args, Result>): Action<Args> {
  const screenState = useScreenState()
  const self = Symbol('action')
  const lastArgs = shallowRef<unknown[]>([])

  async function carryOut(args: Args): Promise<Exit | undefined | void> {
    await waitForPendingTasks(screenState)
    stopIfLeft(screenState)
    const wrong = await steps.checks?.(...args)
    stopIfLeft(screenState)
    if (wrong) return tellFault(screenState, wrong)
    if (unseen) {
      // The second tap of a double tap would send all the same.
      ignoreSecondTap()
      return toast(unseen)
    }
    if (steps.confirm && !(await steps.confirm(...args))) return
    // The phone may have handed over more photos meanwhile.
    await waitForPendingTasks(screenState)
    stopIfLeft(screenState)
    screenState.action!.holds = !!(steps.then || steps.thenAnyway)
    const result = await steps.send(...args)
    if (typeof steps.done === 'string') toast(steps.done)
    else await steps.done?.(result)
    if (steps.thenAnyway) return steps.thenAnyway
    return typeof steps.then === 'function' ? steps.then(result) : steps.then
  }

  function report(failure: unknown) {
    if (failure === stopped) return
    if (typeof steps.failed === 'function') steps.failed(failure)
    else if (failure instanceof ApiFailure) failureToast(steps.failed ?? '')(failure)
    else reportUncaught(failure)
  }

  async function run(...args: Args) {
    if (screenState.busy) return
    unseen = undefined
    const goesOn = !!steps.goesOn?.(...args)
    screenState.action = {
      by: self,
      sendsWhenLeft: screenState.left || goesOn,
      freezes: !goesOn,
      newTasks: [],
    }
    lastArgs.value = args
    try {
      const exit = await carryOut(args)
      if (exit) endScreen(screenState, exit, self)
    } catch (failure) {
      report(failure)
      if (failure !== stopped && steps.thenAnyway) endScreen(screenState, steps.thenAnyway, self)
    } finally {
      if (screenState.action?.by === self) screenState.action = undefined
    }
  }

  const running = computed(() => screenState.action?.by === self || screenState.ending?.by === self)
  return {
    run,
    busy: computed(() => screenState.busy),
    running,
    with: (...args) => ({
      run: () => run(...args),
      running: computed(() => running.value && args.every((arg, place) => arg === lastArgs.value[place])),
    }),
  }
}
