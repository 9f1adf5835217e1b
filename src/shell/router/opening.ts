export type TextQuery = Record<string, string | undefined>

/** What a page is opened for. */
export interface Opening {
  /** The order: from a pop-up's row, else from the path, else from the query. */
  id: string
  query: TextQuery
}
