import { computed, ref, shallowRef, watch } from 'vue'
import { getUserInfoByUserId, type UserInfo } from '@/api/operators'
import { getCloseMsgInfo, type Activity, type Actor, type CloseInfo } from '@/api/workflow'
import { WorkStatus } from '@/api/workStatus'
import { failureToast } from '@/shell/http'
import { buildLog, type LogProfile } from './log'

interface LogSource {
  id: string
  profile: LogProfile
  /** Known as soon as the order has come, before or after its log. */
  workStatus: () => number | null | undefined
  read: () => Promise<Activity[] | null>
  /** What failed when the log could not be read, or a handler of its own. */
  failed?: string | ((failure: unknown) => void)
  takerFailed?: string
  /** Who took the order in the acceptance at this place of the log; left out, nobody is looked up. */
  takerOf?: (activities: Activity[], place: number) => Actor | undefined
}

const logFailed = '工作流活动日志信息获取失败,'

/**
 * Whether the log can be believed: until it has come, nothing is known of the order's steps. `retrying`: it is asked for
 * again after a failure.
 */
export type LogState = 'loading' | 'failed' | 'retrying' | 'ready'

/** The log of a shown order. Each part of it appears as soon as its answer has come. */
export function useWorkflowLog(source: LogSource) {
  const {
    id,
    profile,
    workStatus,
    read,
    failed = logFailed,
    takerOf,
    takerFailed = '待办人信息获取失败,',
  } = source
  const activities = shallowRef<Activity[]>([])
  const takers = shallowRef<(UserInfo | undefined)[]>([])
  const closing = shallowRef<CloseInfo | null>()
  const state = ref<LogState>('loading')
  const lookups = ref(0)
  let loads = 0

  async function findTaker(place: number, own: number) {
    const userId = takerOf?.(activities.value, place)?.userId
    if (!userId) return
    lookups.value++
    try {
      const user = await getUserInfoByUserId(userId)
      if (user && own === loads) takers.value = Object.assign([...takers.value], { [place]: user })
    } catch (failure) {
      failureToast(takerFailed)(failure)
    } finally {
      lookups.value--
    }
  }

  /** Whether the log has come and still counts. */
  async function load(): Promise<boolean> {
    const own = ++loads
    if (state.value === 'failed') state.value = 'retrying'
    try {
      const found = (await read()) ?? []
      if (own !== loads) return false
      state.value = 'ready'
      activities.value = found
      takers.value = []
      found.forEach(({ stepType }, place) => stepType === 'Accept' && void findTaker(place, own))
      return true
    } catch (failure) {
      if (own === loads && state.value !== 'ready') state.value = 'failed'
      if (typeof failed === 'string') failureToast(failed)(failure)
      else failed(failure)
      return false
    }
  }

  watch(
    () => workStatus() === WorkStatus.closed,
    (closed) => {
      if (closed) getCloseMsgInfo(id).then((info) => (closing.value = info), failureToast(logFailed))
    },
    { immediate: true },
  )

  const log = computed(() => {
    const order = { workStatus: workStatus(), closing: closing.value, takers: takers.value }
    return { ...buildLog(activities.value, order, profile), state: state.value }
  })
  return { log, takers, looking: computed(() => lookups.value > 0), load }
}
