import { beforeEach, describe, expect, it, vi } from 'vitest'
import { getFormCodes, type FormCodes } from '@/api/forms'
import { firstFailure } from '@/shell/screen/checks'
import { usePublishedForm, type FormRenderer } from './usePublishedForm'

vi.mock('@/api/forms')

const page = { renderer: true }
vi.stubGlobal('customElements', { get: () => page.renderer || undefined })
beforeEach(() => void (page.renderer = true))

const codes: FormCodes = { formCode: 'F', labelCode: 'L' }
const answers = { site: { contact: undefined, tools: ['梯子'] }, none: undefined }
const shown = (valid: boolean, formData: unknown = answers) => ({ valid, formData }) as FormRenderer
const invalid = '表单中填写的内容不符合要求，请修改后重新提交。'

describe('usePublishedForm', () => {
  it('holds a quick submit until the form has been looked up', async () => {
    let answer = (_: FormCodes) => {}
    vi.mocked(getFormCodes).mockReturnValue(new Promise((resolve) => (answer = resolve)))
    const form = usePublishedForm({ nullUnset: true })
    void form.load({ operationCode: '1000_0001' })
    const submit = firstFailure([form.submitCheck])
    answer(codes)
    form.renderer.value = shown(false)
    expect(await submit).toBe(invalid)
    expect(await firstFailure([form.saveCheck])).toBeUndefined()
    expect(form.pack()).toEqual({
      data: { controlsData: { site: { contact: null, tools: ['梯子'] }, none: null } },
      formCode: 'F',
    })
  })

  it('submits nothing without the renderer, saves no answers then, and has none without a form', async () => {
    vi.mocked(getFormCodes).mockResolvedValue(codes)
    const form = usePublishedForm()
    await form.load({})
    expect(await firstFailure([form.submitCheck])).toBeUndefined()
    expect(form.pack()).toBeUndefined()
    page.renderer = false
    form.renderer.value = {} as FormRenderer
    expect(await firstFailure([form.submitCheck])).toContain('表单组件未加载')
    expect([await firstFailure([form.saveCheck]), form.pack()]).toEqual([undefined, undefined])
    // A script may serve the plain element.
    form.renderer.value = shown(true)
    expect(await firstFailure([form.submitCheck])).toBeUndefined()
  })

  it('saves no answers of a form that is still loading', async () => {
    vi.mocked(getFormCodes).mockResolvedValue(codes)
    const form = usePublishedForm()
    await form.load({})
    form.renderer.value = shown(false, {})
    expect(form.pack()).toBeUndefined()
    form.renderer.value = shown(true, {})
    expect(form.pack()).toEqual({ data: { controlsData: {} }, formCode: 'F' })
  })

  it('shows the form asked for last', async () => {
    vi.mocked(getFormCodes).mockImplementation(async ({ subjectCode }) => {
      if (!subjectCode) await new Promise((resolve) => setTimeout(resolve, 5))
      return { formCode: subjectCode ?? 'F', labelCode: 'L' }
    })
    const form = usePublishedForm()
    const first = form.load({})
    await Promise.all([first, form.load({ subjectCode: 'S' })])
    expect(form.codes.value?.formCode).toBe('S')
  })

  it('keeps its fixed form when the answer names none', async () => {
    const form = usePublishedForm()
    form.codes.value = codes
    vi.mocked(getFormCodes).mockResolvedValue({ formCode: null, labelCode: null })
    await form.load({})
    expect(form.codes.value).toEqual(codes)
  })
})
