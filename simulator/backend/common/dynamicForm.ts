import type { Answers } from '../../shared/publishedForm'
import type { Feature } from '../feature'
import { Refusal } from '../refusal'
import { inWorld, type World } from '../world'

/** The answers to published forms by form code and order id. */
const answers = inWorld(() => new Map<string, Answers>())
const keyOf = (formCode: string, targetId: string) => `${formCode} ${targetId}`

/** Stores the answers to a published form. Every endpoint that gets `dynamicFormData` with an order must call this. */
export function keepAnswers(world: World, orderId: string, sent: unknown) {
  const { formCode, data } = (sent ?? {}) as { formCode?: string; data?: { controlsData?: Answers } }
  if (formCode && data?.controlsData) answers(world).set(keyOf(formCode, orderId), data.controlsData)
}

/** What has been answered to a form about an order. */
export const answersTo = (world: World, formCode: string, orderId: string) =>
  answers(world).get(keyOf(formCode, orderId)) ?? {}

export default {
  controller(on) {
    on.get(
      'GeneralOrderForm/GetFormCode',
      { orderType: 'text?', operationCode: 'text?', subjectCode: 'text?' },
      ({ world, given }) => {
        const rows = world.catalog.features
          .flatMap(({ operationForms = [] }) => operationForms)
          .filter(({ operation }) => operation === given.operationCode)
        const found =
          rows.find(({ orderType }) => orderType === given.orderType) ??
          rows.find(({ orderType }) => !orderType)
        return found && { formCode: found.formCode, labelCode: found.labelCode }
      },
    )

    // What the renderer asks for by itself.
    on.get('dynamicform/formdatas/published/content', { formCode: 'text' }, ({ world, given }) => {
      const form = world.catalog.forms.get(given.formCode)
      if (!form) throw new Refusal('表单不存在')
      return form
    })
    on.get('v1/dynamicform/formdatas', { formCode: 'text', targetId: 'text' }, ({ world, given }) =>
      answersTo(world, given.formCode, given.targetId),
    )
  },
} satisfies Feature
