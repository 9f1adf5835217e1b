// The script loader of the built page; `scripts.ts` puts it in front of the first script. It uses plain script tags:
// old web views run them, so does a page on the phone's own disk, and browsers keep their compiled code.
// This file is shipped as it is written: use nothing newer than ES2020.

/** `table` has a row a script: its file, then the rows of the scripts that it imports. */
export function createLoader(table) {
  const folder = document.currentScript.src.replace(/[^/]*$/, '')
  const scripts = table.map(([file]) => ({ file }))
  table.forEach(([, ...imports], row) => (scripts[row].imports = imports.map((other) => scripts[other])))
  const byFile = new Map(scripts.map((script) => [script.file, script]))
  const at = (path) => byFile.get(path.replace('./', ''))

  function withImports(script, found = new Set()) {
    if (found.has(script)) return found
    found.add(script)
    for (const other of script.imports) withImports(other, found)
    return found
  }

  /** Phones lose the network all the time: a script that did not come is asked for anew by the next who needs it. */
  function download(script) {
    if (script.download) return script.download
    return (script.download = new Promise((resolve, reject) => {
      const tag = document.createElement('script')
      tag.onload = tag.onerror = () => {
        tag.remove()
        if (script.body) return resolve()
        script.download = undefined
        reject(new Error(`${script.file} could not be loaded`))
      }
      tag.src = folder + script.file
      document.head.append(tag)
    }))
  }

  /** What a script imports runs before it, so that its own styles come last. */
  function run(script) {
    if (!script.module) {
      const module = (script.module = { exports: {} })
      script.imports.forEach(run)
      if (script.styles)
        document.head.appendChild(document.createElement('style')).textContent = script.styles
      script.body(module, module.exports, (path) => run(at(path)), load)
    }
    return script.module.exports
  }

  /** Asks for a script and for all that it imports at once. */
  const load = (path) => Promise.all([...withImports(at(path))].filter(({ body }) => !body).map(download))

  return {
    folder,
    define: (file, styles, body) => Object.assign(at(file), { styles, body }),
    run: (file) => run(at(file)),
    list: () => scripts.map(({ file, body }) => ({ file, loaded: !!body })),
  }
}
