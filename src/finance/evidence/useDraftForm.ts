import type { FinanceOrder } from '@/api/finance/orders'
import { failsWith, isUnanswered } from '@/shell/http'
import { toast } from '@/shell/notice'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { isLoaded } from '../loading'
import { server } from '../orderSource'
import { showBorrower } from '../useFinanceOrder'
import { useShellSave } from './useShellSave'

interface DraftForm<Draft> {
  /** What the user has saved so far, or an empty form. */
  read(order: FinanceOrder): Promise<Draft>
  /** Run before the draft is handed in, not before it is saved. */
  checks(draft: Draft): Check[]
  post(draft: Draft, handsIn: 0 | 1): Promise<unknown>
  /**
   * After a failed try: whether the draft was handed in. It also gets the id of the record that is still open, or none:
   * what was handed in, be it by a colleague, takes no changes, so later ones go into a new record. The open record is
   * read first: a draft that arrives between the two lookups would otherwise be in neither, and be filed twice.
   */
  isHandedIn?(draft: Draft): Promise<boolean | undefined>
}

/** The form of a negotiation or a second visit. It can be saved often and handed in once; both close the page. */
export function useDraftForm<Draft>(id: string, { read, checks, post, isHandedIn }: DraftForm<Draft>) {
  const screen = useScreen({
    watermark: true,
    async load() {
      const order = await server.load(id).catch(failsWith('获取工单信息失败,'))
      if (!order) return
      showBorrower(order)
      return read(order).catch(failsWith('获取谈判记录失败,'))
    },
  })

  /** A lookup that the servers refuse holds nothing back. If no reply comes at all, the draft would not arrive either. */
  function goOnIfRefused(failure: unknown) {
    if (isUnanswered(failure)) throw failure
  }

  let wasTried = false
  const send = useAction({
    checks: (handsIn: 0 | 1) =>
      firstFailure(handsIn && screen.data ? checks(screen.data) : [isLoaded(screen)]),
    async send(handsIn) {
      if (wasTried && (await isHandedIn?.(screen.data!).catch(goOnIfRefused))) return 1
      wasTried = true
      await post(screen.data!, handsIn)
      return handsIn
    },
    done: (handedIn) => toast(handedIn ? '提交成功' : '保存成功'),
    then: closePage(),
  })
  const save = send.with(0)
  useShellSave(save, screen)

  return { screen, save, submit: send.with(1) }
}
