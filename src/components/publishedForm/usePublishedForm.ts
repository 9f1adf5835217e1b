import { computed, nextTick, shallowRef } from 'vue'
import { getFormCodes, type DynamicFormData, type FormCodes, type FormQuery } from '@/api/forms'
import type { Check } from '@/shell/screen/checks'
import { dfClient, failureToast } from '@/shell/http'

/** The deployment's renderer as a custom element: told what to show, and read when the answers are needed. */
export interface FormRenderer extends HTMLElement {
  code?: string
  labelCode?: string
  targetId?: string
  valid?: boolean
  formData?: unknown
}

export const rendererMissing = '表单组件未加载，请退出后重试'
/** The renderer is a custom element, or a script of the deployment that works on the plain element. */
export const hasRenderer = (element?: FormRenderer | null) =>
  !!customElements.get('form-qn') || element?.valid !== undefined || element?.formData !== undefined

/** Global variables for the renderer. */
Object.assign(window, {
  dfClient,
  api: config.URL,
  dynamicBaseUrl: `${config.URL}v1/`,
  baseUrl: `${config.URL}dynamicform/formdatas/published/content?formCode=`,
})

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Questions without an answer go out as null, in every section of the form. */
function withNulls(answers: unknown): unknown {
  if (!isRecord(answers)) return answers
  const filled = (record: Record<string, unknown>, next: (value: unknown) => unknown) =>
    Object.fromEntries(Object.entries(record).map(([name, value]) => [name, next(value) ?? null]))
  return filled(answers, (section) => (isRecord(section) ? filled(section, (answer) => answer) : section))
}

/** Whether the form has no section yet, as while it is loading. */
const hasNoAnswers = (answers: unknown) => !answers || (isRecord(answers) && !Object.keys(answers).length)

const invalid = '表单中填写的内容不符合要求，请修改后重新提交。'

interface PublishedFormOptions {
  /** Questions without an answer go out as null. */
  nullUnset?: boolean
}

/**
 * The published form of an operation: looked up by `load`, shown by `<PublishedForm>`, read by `pack`. The checks wait
 * for a lookup that still runs, so that a quick tap never skips a form.
 */
export function usePublishedForm({ nullUnset }: PublishedFormOptions = {}) {
  const codes = shallowRef<FormCodes | null>()
  /** Set while the form is in sight. */
  const renderer = shallowRef<FormRenderer | null>(null)
  const isShown = computed(() => !!codes.value?.formCode && !!codes.value.labelCode)
  let asking = Promise.resolve()
  /** Repeats the last lookup; set while that has failed. */
  let retry: (() => Promise<void>) | undefined

  /** Looks up the form. If the servers have none, the former one stays. `fixed` replaces the codes that they give. */
  function load(query: FormQuery, fixed?: FormCodes): Promise<void> {
    retry = undefined
    const own: Promise<void> = getFormCodes(query).then(
      (found) => {
        const answer = found && { ...found, ...fixed }
        if (own === asking && answer?.formCode && answer.labelCode) codes.value = answer
      },
      (failure: unknown) => {
        if (own === asking) retry = () => load(query, fixed)
        failureToast('')(failure)
      },
    )
    return (asking = own)
  }

  async function lookedUp() {
    for (let last; last !== asking;) await (last = asking)
    await nextTick()
  }

  function check(strict: boolean): Check {
    let wrong = ''
    async function fails() {
      await lookedUp()
      if (strict && retry) {
        await retry()
        await lookedUp()
      }
      if (!renderer.value) return false
      if (!strict || renderer.value.valid) return (wrong = '')
      return (wrong = hasRenderer(renderer.value) ? invalid : rendererMissing)
    }
    return { fails, text: () => wrong }
  }

  function pack(): DynamicFormData | undefined {
    if (!renderer.value || !codes.value?.formCode) return undefined
    const { formData } = renderer.value
    // A form that is still loading must not replace the answers that the servers have.
    if (hasNoAnswers(formData) && !renderer.value.valid) return undefined
    const controlsData = nullUnset ? withNulls(formData) : formData
    return { data: { controlsData }, formCode: codes.value.formCode }
  }

  return {
    codes,
    renderer,
    hold: (element: unknown) => void (renderer.value = element as FormRenderer | null),
    isShown,
    load,
    pack,
    /** For a submit: answers must be valid. A form whose lookup has failed is looked up once more. */
    submitCheck: check(true),
    /** For a save: any answers will do. */
    saveCheck: check(false),
  }
}

export type PublishedForm = ReturnType<typeof usePublishedForm>
