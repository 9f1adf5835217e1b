/** A label that stands apart from its value, or heads something, is shown without a colon, however it is written. */
export const bareLabel = (label?: string | null) => label?.replace(/\s*[:：]\s*$/, '')
