import type { OrderRow } from '@/api/orderRow'
import { usePublishedForm, type PublishedFormOptions } from '@/components/publishedForm/usePublishedForm'

/** Loads the published form of the operation for which the phone has opened this pop-up, if it has one. */
export function useOperationForm({ ordertype, operationInfo }: OrderRow, options?: PublishedFormOptions) {
  const form = usePublishedForm(options)
  const operationCode = operationInfo?.operationCode
  if (operationCode) void form.load({ orderType: ordertype, operationCode })
  return form
}
