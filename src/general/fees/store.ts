import type { Payee, RuleItem } from '@/api/general/feeRules'
import { addToStore } from '@/shell/store'

/** What the list of an order's fees hands to the form of a new application. */
interface Records {
  feeItemList: RuleItem[]
  payeeInfo: Payee
}

const startValues: Records = { feeItemList: [], payeeInfo: { payeeCode: '', payeeName: '' } }

export const appStore = addToStore(startValues, ({ replace }) => ({
  setFeeItemList: replace('feeItemList'),
  setPayeeInfo: replace('payeeInfo'),
}))
