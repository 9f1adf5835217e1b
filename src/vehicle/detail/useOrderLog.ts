import { computed, ref, watch } from 'vue'
import { getUserInfoByUserId } from '@/api/operators'
import { getVehicleLog } from '@/api/vehicle/orders'
import { WorkStatus } from '@/api/workStatus'
import type { Activity } from '@/api/workflow'
import type { PhoneEntry } from '@/order/PhoneList.vue'
import { useRoles } from '@/order/roles'
import { mentions, type LogProfile } from '@/order/workflow/log'
import { useWorkflowLog } from '@/order/workflow/useWorkflowLog'
import { failureToast } from '@/shell/http'

const profile: LogProfile = {
  nodes: [
    { label: '提交工单', steps: ['Submit'] },
    // A check-out is drawn as a step in the log, but has no node in the progress row.
    { label: '', steps: ['CheckOut'], when: () => false },
    { label: '已接单', steps: ['Accept'] },
    { label: '施工完成', steps: ['Build'] },
    {
      label: '审核通过',
      steps: ['Audit'],
      when: (activities, status) => status !== WorkStatus.completed || mentions(activities, 'QnAudit'),
    },
  ],
  taker: (_, user) => user?.userTel && `接单人: ${user.userName ?? ''}`,
}

/** Who accepted the order at this place of the log: the first person after it who has to hand in a result. */
const takerOf = (activities: Activity[], place: number) =>
  activities
    .slice(place)
    .find(
      ({ stepType, message, actors }) =>
        (stepType === 'Build' || message === '提交处理结果') && actors?.length,
    )?.actors?.[0]

const dispatcherOf = ({ message, status, actors }: Activity) =>
  message === '调度完成' && status === 'ACCEPTED' && actors?.length === 1 ? actors[0].userId : undefined

/** An order's progress and log, and the telephone numbers of those who dispatched and accepted it. */
export function useOrderLog(id: string, workStatus: () => number | null | undefined) {
  const phones = ref<PhoneEntry[]>([])
  const lookups = ref(0)
  const addPhone = (title: string, number?: string | null) =>
    number && phones.value.push({ title, text: number, number })

  async function findDispatcher(userId: string) {
    lookups.value++
    const user = await getUserInfoByUserId(userId).catch(failureToast('调度人信息获取失败,'))
    addPhone('调度人：', user?.userTel)
    lookups.value--
  }

  async function read() {
    const activities = await getVehicleLog(id)
    for (const userId of activities?.map(dispatcherOf) ?? []) if (userId) void findDispatcher(userId)
    return activities
  }

  const failed = '工单日志信息获取失败,'
  const { log, takers, looking, load } = useWorkflowLog({ id, profile, workStatus, read, failed, takerOf })
  watch(takers, (known, before) => {
    for (const user of known)
      if (user && !before.includes(user)) addPhone(`接单人（ ${user.userName ?? ''}）：`, user.userTel)
  })

  const roles = useRoles()
  const showsLog = ref(false)
  async function openForManagers() {
    await roles.load().catch(failureToast(''))
    if (roles.holds([config.ROLES_CWGLY])) showsLog.value = true
  }

  return {
    log,
    showsLog,
    phones,
    moreToCome: computed(() => phones.value.length > 0 && (looking.value || lookups.value > 0)),
    retry: load,
    load: () => void Promise.all([openForManagers(), load()]),
  }
}
