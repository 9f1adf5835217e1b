/** Puts the entries of several files into one map. Throws when a key comes twice: one entry would hide the other. */
export function uniqueMap<Source extends { file: string }, T>(
  what: string,
  sources: Source[],
  entriesOf: (source: Source) => [string, T][],
): Map<string, T> {
  const map = new Map<string, T>()
  const files = new Map<string, string>()
  for (const source of sources)
    for (const [key, value] of entriesOf(source)) {
      if (map.has(key)) throw new Error(`The ${what} "${key}" is in ${files.get(key)} and in ${source.file}`)
      map.set(key, value)
      files.set(key, source.file)
    }
  return map
}
