const step = /\.?([^.[\]*]+)|\.?\*|\[\*\]|\[(\d+)\]|\['([^']*)'\]/y

/** The member names and list indexes of a path, "*" for all members; undefined when it has any other syntax. */
function steps(path: string): string[] | undefined {
  const found: string[] = []
  step.lastIndex = 0
  while (step.lastIndex < path.length) {
    const match = step.exec(path)
    if (!match) return undefined
    found.push(match[1] ?? match[2] ?? match[3] ?? '*')
  }
  return found
}

function members(value: unknown, name: string): unknown[] {
  if (typeof value !== 'object' || value === null) return []
  if (name === '*') return Object.values(value)
  return Object.prototype.hasOwnProperty.call(value, name) ? [(value as Record<string, unknown>)[name]] : []
}

const isPlain = (value: unknown) => ['string', 'number', 'boolean'].includes(typeof value)

/**
 * What a record holds at a path such as `carInfo.list[0].name`, as text; several values joined by commas. The paths
 * come from a server: they only select, nothing in them is ever run.
 */
export function valueAt(record: unknown, path: string): string {
  const selected = steps(path)?.reduce<unknown[]>(
    (values, name) => values.flatMap((value) => members(value, name)),
    [record],
  )
  return (selected ?? []).flat(Infinity).filter(isPlain).join(',')
}
