import { shallowRef } from 'vue'

export type Answer = 'confirm' | 'cancel' | 'close'

/**
 * Set while a dialog is open; calling it settles the dialog's promise with this answer. In a file of its own because
 * `shell/notice` runs before the framework and must not import vue.
 */
export const openQuestion = shallowRef<(answer: Answer) => void>()
