import type { OrderRow } from '@/api/orderRow'
import { usePublishedForm, type PublishedFormOptions } from '@/components/publishedForm/usePublishedForm'

/** The published form of what the user is about to do with the order. */
export function useOperationForm({ ordertype, operationInfo }: OrderRow, options?: PublishedFormOptions) {
  const form = usePublishedForm(options)
  const operationCode = operationInfo?.operationCode
  if (operationCode) void form.load({ orderType: ordertype, operationCode })
  return form
}
