import type { Opening } from './opening'
import type { ScreenRow } from './screenRow'

const pattern = (path: string) =>
  new RegExp(`^${path.replace('/:id?', '(?:/([^/]+))?').replace(':id', '([^/]+)')}/?$`, 'i')

/** Decodes as the router does, which leaves a text with a broken escape as it is. */
function decoded(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}

/** The row that the router will find for an address such as `#/orderDetail/42?type=1`, before there is a router. */
export function rowAt(rows: ScreenRow[], hash: string): { row: ScreenRow; opening: Opening } | undefined {
  const { pathname, searchParams } = new URL(`http://page${hash.replace(/^#\/?/, '/')}`)
  const query = Object.fromEntries(searchParams)
  const row = rows.find(
    ({ path }) => pathname.startsWith(path.split('/:')[0]!) && pattern(path).test(pathname),
  )
  if (!row) return
  const [, id] = pattern(row.path).exec(pathname)!
  return { row, opening: { id: id ? decoded(id) : (query.id ?? ''), query } }
}
