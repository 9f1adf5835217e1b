/** The page functions that the phone calls for its back button; which one it calls depends on the screen. */
export const backKeyNames = [
  'getBackAction',
  'backAndSaveInfo',
  'getPaymentBackAction',
  'saveFinanceOrderBack',
  'saveOfflineFinanceOrderBack',
] as const

export type BackKeyName = (typeof backKeyNames)[number]
