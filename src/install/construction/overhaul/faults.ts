import type { DictionaryEntry } from '@/api/dictionary'
import { Plan } from './plans'

export type FaultKind = DictionaryEntry & { childList: DictionaryEntry[] }

/** The fault that is told in the user's own words. */
export const ownWords = { code: 'FixDesc040300', name: '其他（可编辑）' }

export const faultTree = (entries: DictionaryEntry[]): FaultKind[] =>
  entries
    .filter(({ parentId }) => !parentId)
    .map((kind) => ({ ...kind, childList: entries.filter(({ parentId }) => parentId === kind.id) }))

/** The faults that go with each plan: for each kind of fault the last four digits of their codes. */
type Offers = Record<string, Record<string, string[] | 'all' | undefined> | undefined>

const ofDevice = ['0100', '0200', '0300']
const paidFor = { FixDesc02: ['0400'], FixDesc03: ['0200', '0300'], FixDesc04: ['0400'] }
const mended = {
  FixDesc02: ['0100', '0200', '0300', '0400', '0500', '0600', '0700'],
  FixDesc03: ['0100', '0400', '0500'],
}

const usual: Offers = {
  [Plan.free]: { FixDesc01: ofDevice },
  [Plan.paidBoth]: paidFor,
  [Plan.paidDevice]: paidFor,
  [Plan.paidCard]: { FixDesc01: ['0300'] },
  [Plan.mended]: { ...mended, FixDesc04: ['0100', '0300'] },
  [Plan.untouched]: { FixDesc04: ['0200'] },
}

const inEscrow: Offers = {
  [Plan.free]: { FixDesc01: ofDevice, FixDesc02: 'all', FixDesc03: 'all' },
  [Plan.mended]: { FixDesc04: 'all' },
}

/** For a device in escrow whose client has no rules for that. */
const ofEscrowMaterial: Offers = { ...usual, [Plan.mended]: { ...mended, FixDesc04: 'all' } }

/** The part of the tree that fits a device's plan. */
export function faultsFor(
  tree: FaultKind[],
  planCode: string | null | undefined,
  { escrow, isEscrow }: { escrow: boolean; isEscrow?: boolean },
): FaultKind[] {
  const offers = (escrow ? inEscrow : isEscrow ? ofEscrowMaterial : usual)[planCode ?? ''] ?? {}
  return tree.flatMap((kind) => {
    const ends = offers[kind.code ?? '']
    if (!ends) return []
    const fits = ({ code }: DictionaryEntry) => ends === 'all' || ends.some((end) => code === kind.code + end)
    return { ...kind, childList: kind.childList.filter(fits) }
  })
}
