/** The values of an order's `workStatus`. */
export const WorkStatus = {
  awaitingDispatch: 3,
  awaitingAcceptance: 4,
  /** Refused or given back: it waits to be dispatched again. */
  returned: 5,
  inProgress: 6,
  inReview: 7,
  rejected: 8,
  completed: 9,
  closed: 10,
  /** The last review of a result: by the client, or an errand's quality check. */
  inFinalReview: 11,
  rejectedFinally: 12,
  awaitingPayment: 16,
} as const

type Status = number | null | undefined

/** Makes a function that tells whether a status is one of these. */
export const statusIn =
  (...statuses: number[]) =>
  (status: Status) =>
    status != null && statuses.includes(status)

/** Nobody has the order: it can be dispatched or taken. */
export const isUnassigned = statusIn(WorkStatus.awaitingDispatch, WorkStatus.returned)

/** The statuses of an order that has a result. Closed is not among them: such an order may never have had one. */
export const afterResult = [
  WorkStatus.inReview,
  WorkStatus.rejected,
  WorkStatus.completed,
  WorkStatus.inFinalReview,
  WorkStatus.rejectedFinally,
]
export const hasResult = statusIn(...afterResult)
