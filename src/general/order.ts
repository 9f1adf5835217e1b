import type { OrderRow } from '@/api/general/orders'
import { usePublishedForm } from '@/components/publishedForm/usePublishedForm'

/** The published form of what the user is about to do with the order. */
export function useOperationForm({ ordertype, operationInfo }: OrderRow) {
  const form = usePublishedForm()
  const operationCode = operationInfo?.operationCode
  if (operationCode) void form.load({ orderType: ordertype, operationCode })
  return form
}
