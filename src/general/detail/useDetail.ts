import { computed, shallowRef } from 'vue'
import { getGeneralOrder } from '@/api/general/orders'
import type { OrderRow } from '@/api/orderRow'
import { getWorkflowActivities } from '@/api/workflow'
import { useLatestFeedback } from '@/order/feedback/useLatestFeedback'
import { useMenuRights } from '@/order/menuRights'
import { nextActor } from '@/order/workflow/plainLog'
import { useWorkflowLog } from '@/order/workflow/useWorkflowLog'
import type { Menu } from '@/shell/bridge'
import { getBaseMenus } from '@/shell/bridge/menus'
import { useScreen } from '@/shell/screen/useScreen'
import { generalLog } from './logProfile'

/** A general order with its log, its latest feedback and what the user may see of them. */
export function useDetail({ id }: OrderRow) {
  const screen = useScreen({
    load: () => getGeneralOrder(id),
    loaded: (): void => void loadLog(),
    failed: '获取工单详情失败,',
  })
  const feedback = useLatestFeedback(id, { tells: true })
  const menus = shallowRef<Menu[]>()
  const rights = computed(() => useMenuRights(menus.value, 9))

  const { log, load: loadLog } = useWorkflowLog({
    id,
    profile: generalLog,
    workStatus: () => screen.data?.workStatus,
    read: () => getWorkflowActivities(id, screen.data?.workflowCode ?? ''),
    failed: '工单日志信息获取失败,',
    takerOf: nextActor,
  })

  void feedback.load()
  void getBaseMenus().then((given) => (menus.value = given))

  return { screen, log, loadLog, feedback, may: (widget: string) => rights.value.may(widget) }
}
