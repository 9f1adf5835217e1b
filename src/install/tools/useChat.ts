import { computed, ref, shallowRef } from 'vue'
import { askDevice, getQuestions, type ToolKind } from '@/api/install/deviceTools'
import { withoutBlanks } from '@/components/fields/typedText'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { useScreen } from '@/shell/screen/useScreen'

interface Message {
  /** An answer is markup, what the user sent is text. */
  type: 'sent' | 'answer'
  content: string
  mapUrl?: string | null
}

const sent = (content: string): Message => ({ type: 'sent', content })
const answer = (content: string, mapUrl?: string | null): Message => ({ type: 'answer', content, mapUrl })

/** Asks about devices by their codes; several questions may be on their way at once. */
export function useChat(kind: ToolKind) {
  const messages = shallowRef<Message[]>([])
  const text = ref('')
  const append = (message: Message) => (messages.value = [...messages.value, message])

  const screen = useScreen({
    async load() {
      const past = (await getQuestions(kind).catch(failureToast(''))) || []
      const earlier = past.flatMap(({ sendMessage, replyMessage, mapUrl }) => [
        sent(sendMessage),
        answer(replyMessage, mapUrl),
      ])
      messages.value = [...earlier, ...messages.value]
    },
  })

  async function send() {
    const typed = text.value
    const code = withoutBlanks(typed)
    if (!code) return toast('输入内容不能为空')
    append(sent(code))
    const reply = await askDevice(kind, code).catch(failureToast(''))
    // The user may have typed the next code meanwhile.
    if (text.value === typed) text.value = ''
    if (reply) append(answer(reply.replyContent, reply.replyMapURL))
  }

  return { messages, text, loading: computed(() => screen.loading), send }
}
