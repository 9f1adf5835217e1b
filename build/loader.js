// The script loader of the built page; `scripts.ts` puts it in front of the first script. It uses plain script tags:
// old web views run them, so does a page on the phone's own disk, and browsers keep their compiled code.
// This file is shipped as it is written: use nothing newer than ES2020.

/** A file defines one chunk or several; of a chunk that stands in several files, the first to arrive counts. */
export function createLoader() {
  const { src } = document.currentScript
  const folder = src.slice(0, src.lastIndexOf('/') + 1)
  const chunks = new Map()
  const downloads = new Map()
  /** The first script runs in the head; all others need the body. */
  const hasBody = new Promise((resolve) => addEventListener('DOMContentLoaded', resolve))
  const nameIn = (path) => path.replace('./', '')
  /** One row for each file: its name, then the places in this table of all other files that it needs. */
  let table
  let styles = ''
  let depth = 0

  /**
   * Downloads a file once. A failed download is forgotten, so that the next caller tries again: phones often lose the
   * network.
   */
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
      // Asks the browser to draw nothing until the script has come. It heeds this only for the scripts that the first
      // one asks for at once, without which there is nothing to draw.
      tag.setAttribute('blocking', 'render')
      tag.src = folder + file
      document.head.append(tag)
    })
    downloads.set(file, coming)
    return coming
  }

  /** Downloads a chunk's file together with all other files that it needs. */
  function load(path) {
    const name = nameIn(path)
    const row = table.find(([file]) => file === name)
    // Chunks that came with the first script have no row.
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

  /** Adds the styles of all chunks that have run together as one style sheet, since every sheet costs time. */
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
