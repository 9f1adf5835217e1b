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
  /** A step back has to wait: what ends the screen is on its way, and the one behind would work with old data. */
  readonly held: boolean
  /** The action that runs; `goesOn` where it doesn't need the user here, `holds` once it sends what ends the screen. */
  action?: { by: symbol; goesOn: boolean; holds?: boolean }
  /** From the moment in which the screen's exit is settled until the page has gone. */
  ending?: { by?: symbol; holds: boolean; timer: ReturnType<typeof setTimeout> }
  /** Another screen is shown by now; what comes late must not reach it. */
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

/** Order B never meets the screen of order A: a screen belongs to its route and its order. */
const nameOf = (route: string, id?: unknown) => `${route}:${encodeURIComponent(String(id ?? ''))}`
export const screenName = (route: RouteLocationNormalizedLoaded) =>
  nameOf(String(route.name), route.params.id || route.query.id)

/** The named component in which the router view puts a screen, so that it can be kept or dropped by name. */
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
      // A kept screen that returns has not ended after all. What still runs keeps its lock.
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
        // Once all is saved, the word of it stays in sight.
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

export function addPendingTask({ pendingTasks }: ScreenState, task: Promise<boolean | void>): void {
  pendingTasks.add(task)
  void task.finally(() => pendingTasks.delete(task))
}

/** Waits for all pending tasks, those too that begin meanwhile; false when one of them failed. */
export async function pendingTasksDone({ pendingTasks }: ScreenState): Promise<boolean> {
  let well = true
  while (pendingTasks.size) well = !(await Promise.all(pendingTasks)).includes(false) && well
  return well
}

/** Lets a kept screen go, with its timers: its contents are out of date and the next opening starts afresh. */
export const dropScreen = (route: RouteName, id?: string) => keptScreens.delete(nameOf(route, id))
