interface ScriptLoader {
  import(...what: unknown[]): Promise<unknown>
  /** What has been asked for; a script keeps its `L` until it has run. */
  [known: symbol]: Record<string, { L?: unknown }>
}

/**
 * The built page's loader never asks again for a script that did not come. Phones lose the network all the time: once
 * nothing is on its way any more, what has not run is forgotten, so that the next tap asks for it anew.
 */
function forgetFailures(loader: ScriptLoader): void {
  const scripts = loader[Object.getOwnPropertySymbols(loader)[0]!]!
  const load = loader.import
  let loads = 0
  loader.import = async function (...what) {
    loads++
    try {
      return await load.apply(this, what)
    } finally {
      if (!--loads) for (const name of Object.keys(scripts)) if (scripts[name]!.L) delete scripts[name]
    }
  }
}

const { System } = window as { System?: ScriptLoader }
if (System) forgetFailures(System)
