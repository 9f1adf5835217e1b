import { computed, shallowRef } from 'vue'
import {
  acceptChargerOrder,
  acceptGeneralOrder,
  checkCanAccept2,
  type AcceptRequest,
  type GeneralOrder,
  type OrderRow,
} from '@/api/general/orders'
import { Provider } from '@/api/providers'
import type { PublishedForm } from '@/components/publishedForm/usePublishedForm'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { toast } from '@/shell/notice'
import { session } from '@/shell/session'
import { useTimeout } from '@/shell/screen/timers'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { readGeneralOrder } from '../order'

/** The user takes an order from the phone's list. */
export function useAcceptance(row: OrderRow, form: PublishedForm) {
  /** Charging-pile orders have a workflow that moves on by itself. */
  const isCharging = session.get('serviceProviderCode') === Provider.charging
  const operatingInfo = {
    operId: session.get('userId'),
    operCode: session.get('userName'),
    operName: session.get('displayName'),
  }

  const order = shallowRef<GeneralOrder | null>()
  const outdated = computed(
    () => isCharging && !!order.value && String(order.value.workStatus) !== String(row.workstatus),
  )
  const leave = useTimeout(() => closePopup(true).leave(), 2000)

  const { loading, reload } = useScreen({
    async load() {
      order.value = await readGeneralOrder(row.id, '获取工单详情失败，')
      if (!outdated.value) return
      toast('检测到工作流状态已更新，即将退出刷新列表')
      leave.start()
    },
  })

  function request(): AcceptRequest {
    const { institutionCode, institutionName, teamCode } = order.value!
    return {
      operatingInfo,
      distributeType: 1,
      workOrderId: row.id,
      workStatus: row.workstatus,
      orderType: row.ordertype,
      appCode: row.appcode,
      institutionCode,
      institutionName,
      teamCode,
      currentNodeCode: isCharging ? row.currentnodecode : undefined,
      dynamicFormData: form.pack(),
    }
  }

  const { run, busy } = useAction({
    checks: () =>
      firstFailure([
        { fails: () => Object.values(operatingInfo).includes(''), text: '请获取接单人信息' },
        form.submitCheck,
        {
          when: () => isCharging,
          fails: async () => !(await checkCanAccept2(request())),
          text: '工作流状态变更，请返回列表页刷新',
        },
      ]),
    send: () => (isCharging ? acceptChargerOrder : acceptGeneralOrder)(request()),
    then: closePopup(true),
  })

  return {
    operator: `${operatingInfo.operName}(${operatingInfo.operCode})`,
    ready: computed(() => !!order.value && !outdated.value),
    loading,
    missing: computed(() => !loading.value && !order.value),
    reload,
    accept: run,
    busy,
  }
}
