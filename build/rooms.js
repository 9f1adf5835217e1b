import { readdirSync } from 'node:fs'
import { dirname, relative, resolve } from 'node:path'

const source = resolve(import.meta.dirname, '../src')

// The folders of src/ are its "rooms". Each room in this list may import from those before it; every other folder is a
// business line.
const order = ['shell', 'api', 'components', 'order']
export const lines = readdirSync(source, { withFileTypes: true })
  .filter((entry) => entry.isDirectory() && !order.includes(entry.name))
  .map(({ name }) => name)

/** For each room the others from which it may import. The files directly in src/ may import from all. */
const below = Object.fromEntries([
  ...order.map((room, place) => [room, order.slice(0, place)]),
  ...lines.map((line) => [line, order]),
])

const roomOf = (file) => {
  const [room, ...rest] = relative(source, file).split('/')
  return rest.length ? room : 'src'
}

/** A linter rule: imports, static and lazy ones alike, may only go to the rooms in `below`. */
export const rooms = {
  create(context) {
    const own = roomOf(context.filename)
    const allowed = below[own]
    if (!allowed) return {}
    const check = (node) => {
      const target = node.source?.value
      if (typeof target !== 'string' || !/^(@\/|\.)/.test(target)) return
      const file = target.startsWith('@/')
        ? resolve(source, target.slice(2))
        : resolve(dirname(context.filename), target)
      const room = roomOf(file)
      if (room === own || allowed.includes(room) || room === '..') return
      context.report({
        node,
        message: `${own} may import from ${allowed.join(', ') || 'itself'} only, not from ${room}`,
      })
    }
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    }
  },
}
