import { useDictionary } from '@/components/fields/useDictionary'
import { nothingFound, serviceFailed } from '@/components/pickers/texts'
import { Entry } from './report'

const told = { failed: serviceFailed, nothing: nothingFound }

/** The types of repayment and the ways to pay. With `shown`, the user isn't told when the ways fail to load. */
export function useReturnCodes(use: 'picked' | 'shown') {
  const lazy = use === 'shown'
  const types = useDictionary('ReturnType', { ...told, lazy, offers: ({ name }) => name !== Entry.unpaid })
  const ways = useDictionary('ReturnWay', lazy ? { lazy } : told)
  return {
    types,
    ways,
    hasPeriods: (report: { returnedTypeCode?: string | null }) =>
      types.nameOf(report.returnedTypeCode) === Entry.fewerPeriods,
    isOtherWay: (report: { repaymentMethodCode?: string | null }) =>
      ways.nameOf(report.repaymentMethodCode) === Entry.otherWay,
  }
}

export type ReturnCodes = ReturnType<typeof useReturnCodes>
