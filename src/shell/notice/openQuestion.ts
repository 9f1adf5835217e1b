import { shallowRef } from 'vue'

export type Answer = 'confirm' | 'cancel' | 'close'

/** The question that the user sees; calling it answers it. Apart from the notices, which begin before the framework. */
export const openQuestion = shallowRef<(answer: Answer) => void>()
