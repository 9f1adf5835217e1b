/** While the servers' clock runs, a customer pays by himself this many seconds after he was shown a code. */
export const secondsToPay = 12

export const hasPaid = (now: string, shown?: string) =>
  !!shown && Date.parse(now) - Date.parse(shown) >= secondsToPay * 1000
