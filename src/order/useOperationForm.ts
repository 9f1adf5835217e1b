import type { OrderRow } from '@/api/orderRow'
import { usePublishedForm } from '@/components/publishedForm/usePublishedForm'

/** Loads the published form of the operation for which the phone has opened this pop-up, if it has one. */
export function useOperationForm({ ordertype, operationInfo }: OrderRow) {
  const form = usePublishedForm()
  const operationCode = operationInfo?.operationCode
  if (operationCode) void form.load({ orderType: ordertype, operationCode })
  return form
}
