/** Dictionary entries whose codes are numbered through. */
export const entries = (prefix: string, names: string[]) =>
  names.map((name, place) => ({
    id: `${prefix}${place}`,
    code: `${prefix}${String(place).padStart(3, '0')}`,
    name,
  }))
