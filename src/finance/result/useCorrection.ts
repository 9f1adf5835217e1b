import { text, useQuery } from '@/shell/router/useQuery'
import type { Variant } from './variants'

/** Reads from the query whether and how a result is corrected. */
export function useCorrection({ offline, beforeLoan }: Variant) {
  const { type, savetype, onlyFee } = useQuery({ type: text, savetype: text, onlyFee: text })
  const correctsFinished = savetype === 'finishModify' || type === '3'
  return {
    /** A finished result is corrected: saving runs the same checks as handing in. */
    correctsFinished,
    ifModify: !!type || (beforeLoan ? !!savetype : correctsFinished),
    onlyFees: !offline && (onlyFee === 'true' || (!beforeLoan && onlyFee === '1')),
  }
}
