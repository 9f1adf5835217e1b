import { h, type FunctionalComponent } from 'vue'

/** A label without its closing colon: for screen readers, and for sheets that are titled like their field. */
export const bareLabel = (label?: string | null) => (label ?? '').replace(/\s*[:：]\s*$/, '')

/** Shows a label. Its closing colon, if any, is paler and takes no room, so that labels with and without one align. */
export const LabelText: FunctionalComponent<{ text?: string | null }> = ({ text }) => {
  const name = bareLabel(text)
  const colon = text?.slice(name.length)
  return colon ? [name, h('span', { class: 'colon', 'aria-hidden': true }, colon)] : name
}
