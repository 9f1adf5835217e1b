/** Stored answers may hold line-break tags, written in any way. */
export const withoutBreakTags = (text?: string | null) => (text ?? '').replace(/<\s*\/?\s*br\s*\/?\s*>/gi, '')
