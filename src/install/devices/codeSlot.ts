import type { CodeRecord } from '@/api/codes'
import type { CodeFindings } from '@/api/install/devices'

/**
 * Where a screen keeps the code that is entered for one piece. An installation writes it on the row; an overhaul, a
 * move and a correction write it beside the old code, each in fields of its own. The shared components and functions
 * reach it only through this interface.
 */
export interface CodeSlot {
  code: () => string | null | undefined
  /** What the device platform is told as the device's type. */
  material: () => string | null | undefined
  findings: CodeFindings
  write: (record: CodeRecord) => void
  clear: () => void
}

/** Makes the slot of a record. `fields` gives what to write into the record for a code, or without one to clear it. */
export const slotIn = <Piece extends CodeFindings>(
  piece: Piece,
  fields: (record?: CodeRecord) => Partial<Piece>,
  read: Pick<CodeSlot, 'code' | 'material'>,
): CodeSlot => ({
  ...read,
  findings: piece,
  write: (record) => void Object.assign(piece, fields(record)),
  clear: () => void Object.assign(piece, fields()),
})

/** Notes the slots' codes. The result says whether they are still the same: if not, an answer about them is dropped. */
export function unchanged(...slots: CodeSlot[]): () => boolean {
  const codes = () => slots.map((slot) => slot.code() ?? '').join()
  const asked = codes()
  return () => codes() === asked
}

/** For the `CodeField` of a piece from stock: device codes are long and begin alike, so a short text finds too many. */
export const fromStock = { atLeast: 5 }
