import { computed } from 'vue'
import {
  acceptChargerOrder,
  acceptGeneralOrder,
  getGeneralOrder,
  type AcceptRequest,
  type GeneralOrder,
} from '@/api/general/orders'
import type { checkCanAccept, OrderRow } from '@/api/orderRow'
import { Provider } from '@/api/providers'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { statusCheck, useStaleStatus } from '@/order/staleStatus'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { session } from '@/shell/session'

interface Distribution {
  /** Who gets the order. */
  taker: (
    order: GeneralOrder,
  ) => Pick<AcceptRequest, 'operatingInfo' | 'institutionCode' | 'institutionName' | 'teamCode'>
  checks: Check[]
  /** The request that asks whether a charging-pile order still has its status. */
  stillWaits: typeof checkCanAccept
  loaded?: (order: GeneralOrder) => void
}

/** Gives an order to the person who will do the work: the user himself (acceptance) or somebody else (dispatch). */
export function useDistribution(row: OrderRow, form: PublishedForm, how: Distribution) {
  /** The workflow of charging-pile orders moves on by itself, so their status is checked before anything is sent. */
  const isCharging = session.get('serviceProviderCode') === Provider.charging

  const { outdated, compare } = useStaleStatus(row)
  const screen = useScreen({
    load: () => getGeneralOrder(row.id),
    loaded(order) {
      how.loaded?.(order)
      if (isCharging) compare(order.workStatus)
    },
    failed: '获取工单详情失败，',
  })

  const request = (): AcceptRequest => ({
    ...how.taker(screen.data!),
    distributeType: 1,
    workOrderId: row.id,
    workStatus: row.workstatus,
    orderType: row.ordertype,
    appCode: row.appcode,
    currentNodeCode: isCharging ? row.currentnodecode : undefined,
    dynamicFormData: form.pack(),
  })

  const distribute = useAction({
    checks: () =>
      firstFailure([
        ...how.checks,
        form.submitCheck,
        { ...statusCheck(request, how.stillWaits), when: () => isCharging },
      ]),
    send: () => (isCharging ? acceptChargerOrder : acceptGeneralOrder)(request()),
    then: closePopup(true),
  })

  return { screen, ready: computed(() => !!screen.data && !outdated.value), distribute }
}
