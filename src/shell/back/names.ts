/** The page functions that the phone calls for its back button; each line has its own. */
export const backKeyNames = [
  'getBackAction',
  'backAndSaveInfo',
  'getPaymentBackAction',
  'saveFinanceOrderBack',
  'saveOfflineFinanceOrderBack',
] as const

export type BackKeyName = (typeof backKeyNames)[number]
