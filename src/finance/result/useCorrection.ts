import { text, useQuery } from '@/shell/router/useQuery'
import type { Variant } from './variants'

/** Whether a result that was handed in is corrected, and how. Read once: the recorder returns without the query. */
export function useCorrection({ offline, beforeLoan }: Variant) {
  const { type, savetype, onlyFee } = useQuery({ type: text, savetype: text, onlyFee: text })
  const isFinishModify = savetype === 'finishModify' || type === '3'
  return {
    /** A mere save passes the checks, too. */
    isFinishModify,
    ifModify: !!type || (beforeLoan ? !!savetype : isFinishModify),
    /** Only the fees are corrected. */
    isFinishedOrder: !offline && (onlyFee === 'true' || (!beforeLoan && onlyFee === '1')),
  }
}
