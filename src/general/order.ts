import { getGeneralOrder, type OrderRow } from '@/api/general/orders'
import { usePublishedForm } from '@/components/publishedForm/usePublishedForm'
import { failureToast } from '@/shell/http'

/** The published form of what the user is about to do with the order. */
export function useOperationForm({ ordertype, operationInfo }: OrderRow) {
  const form = usePublishedForm()
  const operationCode = operationInfo?.operationCode
  if (operationCode) void form.load({ orderType: ordertype, operationCode })
  return form
}

/** Tells why the order could not be read, and lets the screen offer another try. */
export async function readGeneralOrder(id: string, failed: string) {
  try {
    return await getGeneralOrder(id)
  } catch (failure) {
    failureToast(failed)(failure)
    throw failure
  }
}
