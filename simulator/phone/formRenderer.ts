import { encryptByDeAES } from '../../src/shell/http/cipher'
import type { Answers, FormView, PublishedForm, Question } from '../shared/publishedForm'

interface Host {
  dfClient: { get(url: string, query?: Record<string, unknown>): Promise<{ status: number; data: unknown }> }
  baseUrl: string
  dynamicBaseUrl: string
}

const style = `
form-qn { display: block; padding: 4px 16px 8px; font-size: 15px; line-height: 22px; }
form-qn h3 { margin: 12px 0 4px; font-size: 17px; line-height: 24px; }
form-qn .question { display: flex; align-items: baseline; padding: 11px 0; border-bottom: 1px solid #eceef1; }
form-qn .question:last-child { border: 0; }
form-qn .question.read { padding: 5px 0; border: 0; }
form-qn .read .label { color: #667080; }
form-qn .label { flex: none; max-width: 45%; margin-right: 12px; }
form-qn .required::before { content: '*'; margin-right: 2px; color: #cf2f3d; }
form-qn .missing { scroll-margin: 80px; }
form-qn .missing .label::after { content: ' 必填'; color: #cf2f3d; font-size: 13px; }
form-qn .answer { flex: 1; text-align: right; }
form-qn input:not([type=radio]):not([type=checkbox]), form-qn textarea, form-qn select {
  width: 100%; padding: 0; border: 0; background: none; color: inherit; font: inherit; text-align: right; outline: 0; }
form-qn select { appearance: none; text-align-last: right; }
form-qn select:has([value='']:checked) { color: #6b7583; }
form-qn textarea { display: block; resize: none; }
form-qn ::-webkit-inner-spin-button { display: none; }
form-qn .answer label { display: inline-block; margin: 0 0 4px 16px; }
`

type Child = Node | string

function make<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  given: Partial<HTMLElementTagNameMap[Tag]> = {},
  ...children: Child[]
): HTMLElementTagNameMap[Tag] {
  const element = Object.assign(document.createElement(tag), given)
  element.append(...children)
  return element
}

const textOf = (answer: unknown) => (Array.isArray(answer) ? answer.join('、') : String(answer ?? '—'))
const isEmpty = (answer: unknown) => answer === undefined || answer === null || String(answer) === ''

const unmark = ({ currentTarget }: Event) => (currentTarget as Element).classList.remove('missing')

/** One question with its control; `take` gets every new answer. */
function draw(question: Question, answer: unknown, view: FormView, take: (answer: unknown) => void): Node {
  const { label, kind, required, options = [], hint = '请输入', max } = question
  const given = { value: textOf(answer ?? ''), placeholder: hint, ...(max ? { maxLength: max } : {}) }
  const typed = (type: string) =>
    make('input', { ...given, type, oninput: ({ target }) => take((target as HTMLInputElement).value) })

  const boxes = (type: 'radio' | 'checkbox') => {
    const chosen = new Set([answer ?? []].flat())
    const name = `${question.code}-${Math.random()}`
    return options.map((value) => {
      const box = make('input', { type, name, checked: chosen.has(value) })
      box.onchange = () => {
        if (type === 'radio') return take(value)
        if (box.checked) chosen.add(value)
        else chosen.delete(value)
        take(options.filter((option) => chosen.has(option)))
      }
      return make('label', {}, box, ` ${value}`)
    })
  }

  const controls: Record<Question['kind'], () => Child[]> = {
    text: () => [typed('text')],
    number: () => [typed('number')],
    date: () => [typed('date')],
    lines: () => [
      make('textarea', { ...given, oninput: ({ target }) => take((target as HTMLTextAreaElement).value) }),
    ],
    one: () => boxes('radio'),
    several: () => boxes('checkbox'),
    list: () => {
      const choices = ['请选择', ...options].map((text, place) =>
        make('option', { value: place ? text : '' }, text),
      )
      const select = make('select', {}, ...choices)
      select.value = isEmpty(answer) ? '' : String(answer)
      select.onchange = () => take(select.value || undefined)
      return [select]
    },
  }
  return make(
    'div',
    { className: view.readonly ? 'question read' : 'question', oninput: unmark, onchange: unmark },
    make('span', { className: required && !view.readonly ? 'label required' : 'label' }, label),
    make('div', { className: 'answer' }, ...(view.readonly ? [textOf(answer)] : controls[kind]())),
  )
}

/** Decrypts a response if need be: the app hands it to the renderer as it came. */
function opened(data: unknown): unknown {
  const cipherText = (data as { _result?: string } | null)?._result
  return cipherText ? JSON.parse(encryptByDeAES(cipherText)) : data
}

/** Defines `<form-qn>`, in place of the deployment's form renderer: shows a published form and keeps the answers. */
export function install(window: Window): void {
  const host = window as unknown as Host

  class FormRenderer extends HTMLElement {
    code = ''
    labelCode = ''
    targetId?: string
    formData: Answers = {}
    #questions?: [section: string, question: Question][]

    /** The app reads this before a submit; it also marks the required questions without an answer. */
    get valid() {
      const missing = this.#questions?.map(
        ([section, { code, required }]) => !!required && isEmpty(this.formData[section]?.[code]),
      )
      const rows = this.querySelectorAll('.question')
      missing?.forEach((is, place) => rows[place]?.classList.toggle('missing', is))
      this.querySelector('.missing')?.scrollIntoView({ block: 'nearest' })
      return !!missing && !missing.includes(true)
    }

    async connectedCallback() {
      this.replaceChildren(make('style', {}, style), '表单加载中…')
      const [content, stored] = await Promise.all([
        host.dfClient.get(host.baseUrl + encodeURIComponent(this.code)),
        this.targetId &&
          host.dfClient.get(`${host.dynamicBaseUrl}dynamicform/formdatas`, {
            formCode: this.code,
            targetId: this.targetId,
          }),
      ])
      if (content.status !== 200) return this.replaceChildren(make('p', {}, '表单加载失败'))
      this.formData = ((stored && opened(stored.data)) || {}) as Answers
      this.#show(opened(content.data) as PublishedForm)
    }

    #show({ sections, labels }: PublishedForm) {
      const view = labels?.[this.labelCode] ?? {}
      const shown = sections.map(({ code, title, questions }) => ({
        code,
        title,
        questions: questions.filter((question) => view.only?.includes(question.code) ?? true),
      }))
      this.#questions = shown.flatMap(({ code, questions }) =>
        questions.map((question): [string, Question] => [code, question]),
      )
      this.replaceChildren(
        make('style', {}, style),
        ...shown.flatMap(({ code, title, questions }) => {
          const answers = (this.formData[code] ??= {})
          return [
            ...(title && questions.length ? [make('h3', {}, title)] : []),
            ...questions.map((question) =>
              draw(question, (answers[question.code] ??= undefined), view, (answer) => {
                answers[question.code] = answer
              }),
            ),
          ]
        }),
      )
    }
  }

  window.customElements.define('form-qn', FormRenderer)
}
