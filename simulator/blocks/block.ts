import { h, type Component } from 'vue'
import BlockStates from './BlockStates.vue'

/** The props of a component, generic ones too. */
type PropsOf<Shown> = Shown extends new (...args: never[]) => { $props: infer Props }
  ? Props
  : Shown extends (props: infer Props, ...rest: never[]) => unknown
    ? Props
    : never

export interface Surroundings {
  within?: 'card' | 'fields' | 'screen'
  slots?: Record<string, string>
}

/** Shows a block in several states; `states` has the props of each by its name. */
export const block =
  <Shown>(component: Shown, states: Record<string, PropsOf<Shown>>, surroundings?: Surroundings) =>
  () =>
    h(BlockStates, {
      component: component as Component,
      states: states as Record<string, Record<string, unknown>>,
      ...surroundings,
    })
