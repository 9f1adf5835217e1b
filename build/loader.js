// The script loader of the built page; `scripts.ts` puts it in front of the first script. It uses plain script tags:
// old web views run them, so does a page on the phone's own disk, and browsers keep their compiled code.
// This file is shipped as it is written: use nothing newer than ES2020.

/** A file defines one chunk or several; of a chunk that stands in several files, the first to arrive counts. */
export function createLoader() {
  const { src } = document.currentScript
  const folder = src.slice(0, src.lastIndexOf('/') + 1)
  const chunks = new Map()
  const downloads = new Map()
  /** The first script stands in the head; all others count on a body. */
  const hasBody = new Promise((resolve) => addEventListener('DOMContentLoaded', resolve))
  const nameIn = (path) => path.replace('./', '')
  /** A row a file: its name, then the rows of all other files that it needs. */
  let table
  let styles = ''
  let depth = 0

  /** Phones lose the network all the time: a file that did not come is asked for anew by the next who needs it. */
  function download(file) {
    if (downloads.has(file)) return downloads.get(file)
    const coming = new Promise((resolve, reject) => {
      const tag = document.createElement('script')
      tag.onload = tag.onerror = () => {
        tag.remove()
        if (tag.hasRun) return resolve()
        downloads.delete(file)
        reject(new Error(`${file} could not be loaded`))
      }
      // Counts only for what the first script asks for at once: until that has come there is nothing to draw.
      tag.setAttribute('blocking', 'render')
      tag.src = folder + file
      document.head.append(tag)
    })
    downloads.set(file, coming)
    return coming
  }

  /** Asks for a chunk's file and for all that it needs at once. */
  function load(path) {
    const name = nameIn(path)
    const row = table.find(([file]) => file === name)
    // What came with the first script has no row.
    if (!row) return Promise.resolve()
    const files = [name, ...row.slice(1).map((other) => table[other][0])]
    return Promise.all([...files.map(download), hasBody])
  }

  /** Runs a chunk once, and adds its styles to those of its imports. */
  function run(path) {
    const chunk = chunks.get(nameIn(path))
    if (!chunk.module) {
      const module = (chunk.module = { exports: {} })
      depth++
      try {
        chunk.body(module, module.exports, run, load)
        styles += chunk.styles
      } finally {
        if (!--depth) addStyles()
      }
    }
    return chunk.module.exports
  }

  /** Every sheet costs time: what has run together shares one. */
  function addStyles() {
    if (styles) document.head.appendChild(document.createElement('style')).textContent = styles
    styles = ''
  }

  return {
    folder,
    define(name, styles, body) {
      document.currentScript.hasRun = true
      if (!chunks.has(name)) chunks.set(name, { styles, body })
    },
    start(name, files) {
      table = files
      run(name)
    },
    list: () => table.map(([file]) => ({ file, loaded: downloads.has(file) })),
  }
}
