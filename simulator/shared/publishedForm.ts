/** A published form as the simulated backend stores it and the simulated renderer draws it. */
export interface PublishedForm {
  formCode: string
  sections: FormSection[]
  /** The views of the form by label code; a code that is not listed shows the whole form. */
  labels?: Record<string, FormView>
}

export interface FormView {
  /** Only shows the answers. */
  readonly?: boolean
  /** Codes of the questions in this view; if absent, it shows all. */
  only?: string[]
}

export interface FormSection {
  /** The key of the section's answers in the form data. */
  code: string
  title?: string
  questions: Question[]
}

export interface Question {
  code: string
  label: string
  kind: 'text' | 'number' | 'lines' | 'date' | 'one' | 'several' | 'list'
  required?: boolean
  options?: string[]
  hint?: string
  max?: number
}

export type Answers = Record<string, Record<string, unknown>>
