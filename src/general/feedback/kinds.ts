/** The kinds of feedback that have rows and checks of their own; the servers may offer others. */
export const Kind = { reschedule: 1, closing: 3, followUp: 11 } as const
