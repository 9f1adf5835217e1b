import { computed, ref } from 'vue'
import { withdrawFeedback, type FeedbackEntry } from '@/api/appointments'
import { toast } from '@/shell/notice'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'

/** How the newest feedback of an order can be withdrawn. */
export interface Withdrawal {
  /** The kinds of feedback that can be withdrawn (codes of `appointStatus`). */
  kinds: number[]
  /** Texts and size of the dialog that asks for the reason. */
  dialog: { text: string; rows?: number; max?: number }
  /** Called as the request leaves: other screens that show the feedback are out of date from then on. */
  sends?: () => void
}

const isByService = ({ appointSource }: FeedbackEntry) => appointSource === 2

/** All feedback of an order, newest first, and the withdrawal of the newest one that was made on site. */
export function useFeedbackHistory<Entry extends FeedbackEntry>(
  find: () => Promise<Entry[] | null>,
  withdrawal?: Withdrawal,
) {
  const screen = useScreen({ load })

  /** Keeps the entries that are shown already when the servers answer with none. */
  async function load(): Promise<Entry[]> {
    const found = await find()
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
      withdrawal?.sends?.()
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

  const mayWithdraw = (entry: Entry) =>
    entry === onSite.value[0] &&
    !entry.auditInfo &&
    entry.id !== withdrawn.value &&
    !!withdrawal?.kinds.includes(entry.appointStatus ?? 0)

  return { screen, onSite, byService, mayWithdraw, asks, reason, withdraw }
}
