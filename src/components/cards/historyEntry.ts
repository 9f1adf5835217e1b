/** One thing that has happened, or is waited for. */
export interface HistoryEntry {
  /** A step of the progress, the one that is waited for, or anything else. */
  kind?: 'step' | 'waiting' | 'event'
  /** As it is shown. */
  time?: string
  /** Who acted. */
  name?: string | null
  text: string
  tone?: 'refused' | 'marked'
  /** A line each under the text; empty ones are left out. */
  notes?: (string | null | undefined)[]
}
