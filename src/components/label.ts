import { h, type FunctionalComponent } from 'vue'

/** For what is spoken, and for a sheet that borrows the label of its field. */
export const bareLabel = (label?: string | null) => (label ?? '').replace(/\s*[:：]\s*$/, '')

/** A label as it is written. Labels with and without a closing colon look alike: it is paler and takes no room. */
export const LabelText: FunctionalComponent<{ text?: string | null }> = ({ text }) => {
  const name = bareLabel(text)
  const colon = text?.slice(name.length)
  return colon ? [name, h('span', { class: 'colon', 'aria-hidden': true }, colon)] : name
}
