import { checkPayStatus, type PayStatus } from '@/api/payment'
import { failureToast } from '@/shell/http'
import { usePoll } from '@/shell/screen/timers'

/** Asks every five seconds whether the customer has paid, also while another screen covers this one. */
export const usePayStatus = (orderId: string, paid: (status: PayStatus) => void) =>
  usePoll(
    async () => {
      const status = await checkPayStatus(orderId).catch(failureToast(''))
      if (status?.payStatus !== 1) return false
      paid(status)
      return true
    },
    5000,
    { whileCovered: true },
  )
