import { computed, ref, shallowRef, watch } from 'vue'
import { getUserInfoByUserId, type UserInfo } from '@/api/operators'
import { getCloseMsgInfo, type Activity, type Actor, type CloseInfo } from '@/api/workflow'
import { WorkStatus } from '@/api/workStatus'
import { failureToast } from '@/shell/http'
import { buildLog, type LogProfile } from './log'

interface LogSource {
  id: string
  profile: LogProfile
  /** Undefined until the order has loaded, which may be before or after its log. */
  workStatus: () => number | null | undefined
  read: () => Promise<Activity[] | null>
  /** For a log that can't be read: the beginning of the toast, or a handler in its place. */
  failed?: string | ((failure: unknown) => void)
  takerFailed?: string
  /** Who took the order in the acceptance at this index of the log; without this function nobody is looked up. */
  takerOf?: (activities: Activity[], place: number) => Actor | undefined
}

const logFailed = '工作流活动日志信息获取失败,'

/**
 * Until the log is `ready`, an empty progress row only means that the steps aren't known. `retrying`: the log is loaded
 * again after a failure.
 */
export type LogState = 'loading' | 'failed' | 'retrying' | 'ready'

/** Loads an order's log, with who took the order and who closed it. Each part appears as soon as it has come. */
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

  /** Loads the log; false when that has failed, or when a newer call has overtaken this one. */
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
