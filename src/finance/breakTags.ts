/** Stored texts may hold HTML line breaks in any spelling: `<br>`, `<br />`, `</br>`. */
const breakTag = /<\s*\/?\s*br\s*\/?\s*>/gi

export const withoutBreakTags = (text?: string | null) => (text ?? '').replace(breakTag, '')

export const withLineBreaks = (text?: string | null) => text?.replace(breakTag, '\n')
