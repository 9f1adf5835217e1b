/** The `data-field` of an entry that a form has once for each of several goods, devices or pieces. */
export const fieldOf = ({ id }: { id?: string | null }, entry = '') => `${entry}${id}`
