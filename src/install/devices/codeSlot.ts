import type { CodeRecord } from '@/api/codes'
import type { CodeFindings } from '@/api/install/devices'

/**
 * Where a screen keeps the code that is entered for one piece. An installation writes it on the row; an overhaul, a
 * move and a correction write it beside the old code, each in fields of its own. The blocks know only this view.
 */
export interface CodeSlot {
  code: () => string | null | undefined
  /** What the device platform is told as the device's type. */
  material: () => string | null | undefined
  findings: CodeFindings
  write: (record: CodeRecord) => void
  clear: () => void
}

/** The slot in a record; `fields`: what is written there for a code, and what for none. */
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

/** An answer about a code that has been changed since must not land on the new one. */
export function unchanged(...slots: CodeSlot[]): () => boolean {
  const codes = () => slots.map((slot) => slot.code() ?? '').join()
  const asked = codes()
  return () => codes() === asked
}

/** For the `CodeField` of a piece from stock: the codes of devices are long, and alike at their start. */
export const fromStock = { atLeast: 5 }
