import { computed, ref } from 'vue'
import { getFeedback, withdrawFeedback, type FeedbackEntry } from '@/api/appointments'
import type { RouteName } from '@/shell/router/screenRow'
import { dropScreen } from '@/shell/screen/screenState'
import { toast } from '@/shell/notice'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

const isByService = ({ appointSource }: FeedbackEntry) => appointSource === 2

/**
 * All feedback of an order, newest first. The newest one that was made on site can be taken back; the order's
 * `detail`, which shows it too, is read again then.
 */
export function useFeedbackHistory(orderId: string, detail: RouteName) {
  const screen = useScreen({ load })

  /** An empty answer takes nothing away that is shown already. */
  async function load(): Promise<FeedbackEntry[]> {
    const found = await getFeedback(orderId)
    return found?.length ? found : (screen.data ?? [])
  }

  const onSite = computed(() => screen.data?.filter((entry) => !isByService(entry)) ?? [])
  const byService = computed(() => screen.data?.filter(isByService) ?? [])

  const withdrawn = ref<FeedbackEntry['id']>()
  const asks = ref(false)
  const reason = ref('')
  const { run: withdraw } = useAction({
    async send() {
      const id = onSite.value[0]?.id
      dropScreen(detail, orderId)
      await withdrawFeedback(id, reason.value)
      withdrawn.value = id
    },
    done() {
      asks.value = false
      toast('撤回申请成功')
      void screen.reload()
    },
    failed: '撤回申请失败，',
  })

  /** The newest is still to be decided on, also by whoever made it. */
  const isOpen = ({ id, auditInfo }: FeedbackEntry) =>
    id === onSite.value[0]?.id && !auditInfo && id !== withdrawn.value

  return { screen, onSite, byService, isOpen, asks, reason, withdraw }
}
