export type TextQuery = Record<string, string | undefined>

/** The order and the query with which a page is opened. */
export interface Opening {
  /** The order: from a pop-up's row, else from the path, else from the query. */
  id: string
  query: TextQuery
}
