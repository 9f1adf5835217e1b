/** The `data-field` of a field that a form repeats for each goods, device or piece: it ends in the record's id. */
export const fieldOf = ({ id }: { id?: string | null }, entry = '') => `${entry}${id}`
