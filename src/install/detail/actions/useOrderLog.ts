import { computed, ref, shallowRef, watch } from 'vue'
import { getChildDictionary } from '@/api/dictionary'
import { getUserAreaByAreaCode, type UserInfo } from '@/api/operators'
import type { OrderRecord } from '@/api/install/orderRecord'
import { getActivityView, getWorkflowActivities } from '@/api/workflow'
import { afterResult, statusIn, WorkStatus } from '@/api/workStatus'
import { getWorkFlowCode } from '@/order/orderTypes'
import { useWorkflowLog } from '@/order/workflow/useWorkflowLog'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { installLog, supplementLog } from './logProfile'
import { phoneEntries } from './phones'

const hasTaker = statusIn(WorkStatus.inProgress, ...afterResult, WorkStatus.closed)

/** How far an order is, its log, and whom to call about it. All are read again with the order. */
export function useOrderLog(order: () => OrderRecord, openedAs: string) {
  const { id, customerName } = order().workOrderInfo
  /** The order was entered after the work had been done, so nobody has ever accepted it. */
  const isSupplement = !!order().workOrderTagInfo?.some(({ typeCode }) => typeCode === 'Special_Supplement')
  const workStatus = () => order().workOrderInfo.workStatus

  const { log, takers, looking, load } = useWorkflowLog(
    isSupplement
      ? {
          id,
          profile: supplementLog,
          workStatus: () => undefined,
          read: () => getActivityView(id),
          failed: '流程节点获取失败，',
        }
      : {
          id,
          profile: installLog,
          workStatus,
          read: () => getWorkflowActivities(id, getWorkFlowCode(openedAs) ?? ''),
          takerFailed: '代办人信息获取失败,',
          // Whoever has accepted the order is the actor of the step after the acceptance.
          takerOf: (activities, place) =>
            customerName === config.NOACCEPTER_NAME ? undefined : activities[place + 1]?.actors?.[0],
        },
  )

  const complaints = shallowRef<string[]>([])
  const manager = shallowRef<UserInfo | null>()
  const lookups = ref(0)

  async function look(find: () => Promise<void>, failed: string) {
    lookups.value++
    await find().catch(failureToast(failed))
    lookups.value--
  }
  const findComplaints = async () => {
    const entries = await getChildDictionary('CustomerServiceTel')
    complaints.value = entries.flatMap(({ code }) => code || [])
    if (!entries.length) toast('抱歉,你查询的信息不存在')
  }
  const findManager = async () => {
    manager.value = await getUserAreaByAreaCode(order().workOrderInfo.cityCode)
  }

  async function loadAll() {
    void look(findComplaints, '客户电话获取失败,')
    if ((await load()) && !isSupplement) void look(findManager, '区域负责人信息获取失败,')
  }
  watch(order, loadAll, { immediate: true })

  return {
    log: computed(() => (isSupplement ? { ...log.value, lines: [] } : log.value)),
    load: loadAll,
    phones: computed(() =>
      phoneEntries({
        complaints: complaints.value,
        manager: manager.value,
        takers: hasTaker(workStatus()) ? takers.value.flatMap((taker) => taker ?? []) : [],
      }),
    ),
    lookingForPhones: computed(() => looking.value || lookups.value > 0),
  }
}
