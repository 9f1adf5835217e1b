/** Stored texts may hold line-break tags, written in any way. */
const breakTag = /<\s*\/?\s*br\s*\/?\s*>/gi

export const withoutBreakTags = (text?: string | null) => (text ?? '').replace(breakTag, '')

export const withLineBreaks = (text?: string | null) => text?.replace(breakTag, '\n')
