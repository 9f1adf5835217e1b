/** The script loader of the built page; the dev server has none. */
declare const appScripts: { folder: string; list(): { file: string; loaded: boolean }[] } | undefined

/** The debug console, which few users need. */
const rare = /^vconsole/

/** The business line of a script: its file name begins with the line's name and a dot. */
const lineOf = (file: string) => /^(\w+)\..+\.js$/.exec(file)?.[1]

function prefetch(href: string) {
  const hint = Object.assign(document.createElement('link'), { rel: 'prefetch', href })
  if (hint.relList.supports('prefetch')) document.head.append(hint)
  else fetch(href).catch(() => undefined)
}

/**
 * Lets the browser fetch the other screens' scripts, so that these screens open without a network, too: after three
 * seconds the shared ones and those of the business line that is open, half a minute later those of the other lines.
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
