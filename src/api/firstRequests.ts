// What the details of several lines ask first. Every page loads this file before the framework: keep it small.
import { $api } from '@/shell/http'
import { preloadable } from '@/shell/http/preloadable'
import type { FeedbackEntry } from './appointments'

/** `closeStatusName` is set only when the order is closed. */
export const getOrderStatus = preloadable((id: string) =>
  $api.get<{ closeStatusName?: string | null } | null>('Appointment/GetWorkorderinfoById', { id }),
)

/** Newest first. */
export const getFeedback = preloadable((id: string) =>
  $api.get<FeedbackEntry[] | null>('Appointment/GetApppointmentListById', { id }),
)
