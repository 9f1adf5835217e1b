import {
  defineComponent,
  hasInjectionContext,
  inject,
  markRaw,
  onActivated,
  onBeforeUnmount,
  onDeactivated,
  provide,
  reactive,
  shallowReactive,
  toRaw,
  type Component,
  type InjectionKey,
} from 'vue'
import { onBeforeRouteLeave, type RouteLocationNormalizedLoaded } from 'vue-router'
import { tellBusy } from '../back/useBackKey'
import { goesBack } from '../router/navigation'
import type { RouteName } from '../router/screenRow'

/** What the parts of one shown screen share. */
export interface ScreenState {
  /** The lock: an action runs, or the screen is ending. */
  readonly busy: boolean
  /** The entries take no taps: what is sent must be what was checked, and what the user sees when it has arrived. */
  readonly frozen: boolean
  /**
   * A step back has to wait, from the request with which the screen ends until the exit: the previous screen would
   * work with old data.
   */
  readonly held: boolean
  /** The running action. */
  action?: {
    by: symbol
    /** It sends its request even if the user has left the screen by then. */
    sendsWhenLeft: boolean
    /** The entries must not change meanwhile. */
    freezes: boolean
    /** It has reached its `send`, after which the screen ends. */
    holds?: boolean
    /** The pending tasks that have begun since it last waited for them. */
    newTasks: Promise<boolean | void>[]
  }
  /** From the moment in which the screen's exit is settled until the page has gone. */
  ending?: { by?: symbol; holds: boolean; timer: ReturnType<typeof setTimeout> }
  /** Another screen is shown by now; late answers must not open or close anything there. */
  left: boolean
  /** Turns to a page of the screen's form. */
  turnTo?: (page: string) => void
  /** Work that every action waits for, such as photos on their way to the server; `false`: it did not go well. */
  pendingTasks: Set<Promise<boolean | void>>
}

const newState = () =>
  reactive<ScreenState>({
    get busy() {
      return !!(this.action || this.ending)
    },
    get frozen() {
      return !!(this.action?.freezes || this.ending)
    },
    get held() {
      return !!(this.ending ?? this.action)?.holds
    },
    left: false,
    pendingTasks: markRaw(new Set()),
  })

const stateKey: InjectionKey<ScreenState> = Symbol('screen')
const hosts = new Map<string, Component>()

/** The screens that stay alive while others are shown, by name. */
export const keptScreens = shallowReactive(new Set<string>())

/** A kept screen belongs to its route and its order: order B must not open in the screen of order A. */
const nameOf = (route: string, id?: unknown) => `${route}:${encodeURIComponent(String(id ?? ''))}`
export const screenName = (route: RouteLocationNormalizedLoaded) =>
  nameOf(String(route.name), route.params.id || route.query.id)

/** Wraps a screen in a component with a name, since `<KeepAlive>` keeps and drops components by name. */
export function hostOf(route: RouteLocationNormalizedLoaded): Component {
  const name = screenName(route)
  const known = hosts.get(name)
  if (known) return known
  const host = defineComponent({
    name,
    setup(_, { slots }) {
      const shared = newState()
      provide(stateKey, shared)
      const leave = () => (shared.left = true)
      // A kept screen that is shown again has not ended after all. An action that still runs keeps the lock.
      onActivated(() => {
        if (!shared.left) return
        clearTimeout(shared.ending?.timer)
        shared.ending = undefined
        shared.left = false
      })
      onDeactivated(leave)
      onBeforeUnmount(leave)
      onBeforeRouteLeave(() => {
        if (!shared.held || !goesBack()) return true
        // Without a running action all is saved, and the toast that says so must stay in sight.
        if (shared.action) tellBusy()
        return false
      })
      return () => slots.default?.()
    },
  })
  hosts.set(name, host)
  return host
}

/** The state of the screen that is being set up; outside of one, a state of its own. */
export const useScreenState = (): ScreenState =>
  (hasInjectionContext() && inject(stateKey, undefined)) || newState()

export function addPendingTask(screen: ScreenState, task: Promise<boolean | void>): void {
  // Raw, so that an effect which adds a task doesn't run again with the next action.
  const { pendingTasks, action } = toRaw(screen)
  action?.newTasks.push(task)
  pendingTasks.add(task)
  void task.finally(() => pendingTasks.delete(task))
}

/**
 * Waits for all pending tasks, those too that begin meanwhile; false when one of them failed. An action calls
 * `waitForPendingTasks`, which then ends it.
 */
export async function pendingTasksDone({ pendingTasks }: ScreenState): Promise<boolean> {
  let well = true
  while (pendingTasks.size) well = !(await Promise.all(pendingTasks)).includes(false) && well
  return well
}

/** Drops a kept screen whose contents are out of date, with its timers: the next opening loads it afresh. */
export const dropScreen = (route: RouteName, id?: string) => keptScreens.delete(nameOf(route, id))
