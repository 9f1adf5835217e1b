/** The script loader of the built page; the dev server has none. */
declare const appScripts: { folder: string; list(): { file: string; loaded: boolean }[] } | undefined

/** Fetched only for those who need it. */
const rare = /^vconsole/

/** A line's scripts have its name and a dot in front. */
const lineOf = (file: string) => /^(\w+)\..+\.js$/.exec(file)?.[1]

function prefetch(href: string) {
  const hint = Object.assign(document.createElement('link'), { rel: 'prefetch', href })
  if (hint.relList.supports('prefetch')) document.head.append(hint)
  else fetch(href).catch(() => undefined)
}

/**
 * Lets the browser fetch the other screens' scripts, so that they open in a dead spot too: soon those that the user
 * can reach from here, and those of the other lines only if he stays.
 */
export function prefetchScreens(): void {
  if (typeof appScripts === 'undefined' || location.protocol === 'file:') return
  const { folder, list } = appScripts
  const fetchMissing = (wanted: (file: string) => boolean) => {
    for (const { file, loaded } of list())
      if (!loaded && !rare.test(file) && wanted(file)) prefetch(folder + file)
  }

  setTimeout(() => {
    const openLines = list().flatMap(({ file, loaded }) => (loaded ? [lineOf(file)] : []))
    const isNear = (file: string) => !lineOf(file) || openLines.includes(lineOf(file))
    fetchMissing(isNear)
    setTimeout(() => fetchMissing((file) => !isNear(file)), 30_000)
  }, 3000)
}
