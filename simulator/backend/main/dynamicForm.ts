import type { Answers } from '../../shared/publishedForm'
import type { Controller } from '../api'
import { Refusal } from '../refusal'
import { forms } from '../seeds/forms'
import { inWorld, type World } from '../world'

/** The answers to published forms by form code and order id. */
const answers = inWorld(() => new Map<string, Answers>())
const keyOf = (formCode: string, targetId: string) => `${formCode} ${targetId}`

/** To be called by whatever takes an order with `dynamicFormData`. */
export function keepAnswers(world: World, orderId: string, sent: unknown) {
  const { formCode, data } = (sent ?? {}) as { formCode?: string; data?: { controlsData?: Answers } }
  if (formCode && data?.controlsData) answers(world).set(keyOf(formCode, orderId), data.controlsData)
}

/** What the renderer asks for by itself. */
export const dynamicForm: Controller = (on) => {
  on.get('dynamicform/formdatas/published/content', { formCode: 'text' }, ({ given }) => {
    const form = forms.find(({ formCode }) => formCode === given.formCode)
    if (!form) throw new Refusal('表单不存在')
    return form
  })
  on.get(
    'v1/dynamicform/formdatas',
    { formCode: 'text', targetId: 'text' },
    ({ world, given }) => answers(world).get(keyOf(given.formCode, given.targetId)) ?? {},
  )
}
