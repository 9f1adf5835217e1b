/** One thing that has happened, or is waited for. */
export interface HistoryEntry {
  /** `step`: a step of the order's progress; `waiting`: the step that is awaited; `event`: anything else. */
  kind?: 'step' | 'waiting' | 'event'
  /** Already formatted. */
  time?: string
  /** Who acted. */
  name?: string | null
  text: string
  tone?: 'refused' | 'marked'
  /** A line each under the text; empty ones are left out. */
  notes?: (string | null | undefined)[]
}
