import { recordResult } from '@/api/construction'
import type { OrderRecord } from '@/api/orderRecord'
import { ApiFailure, failureToast } from '@/shell/http'
import { busyNotice, choose, toast } from '@/shell/notice'
import { surface } from '@/shell/surface'
import type { ConstructionSpec } from './spec'
import type { useEditedOrder } from './useEditedOrder'
import type { useTeamRules } from './useTeamRules'

export type Outcome =
  | 'done'
  /** Saved over somebody else's changes. */
  | 'overwritten'
  /** Somebody else's changes stay as they are: the page closes. */
  | 'yielded'
  | 'refused'
  | 'unreached'
  /** Something is still to be done here. */
  | 'held'

export const isSaved = (outcome: Outcome) => outcome === 'done' || outcome === 'overwritten'

const isUnanswered = (failure: unknown) => failure instanceof ApiFailure && !failure.response

interface Wish {
  submits?: boolean
  skipCheck?: boolean
  /** Shown over the page meanwhile, where no button tells what goes on. */
  notice?: string
}

/** Saves an order or hands it in, and tells the user what came of it. */
export function useRecording(
  { order, send }: ReturnType<typeof useEditedOrder>,
  rules: ReturnType<typeof useTeamRules>,
  { texts, wrong, toSend = (record: OrderRecord) => record, takesReply }: ConstructionSpec,
) {
  async function post({ submits = false, skipCheck = false, notice }: Wish): Promise<Outcome | 'edited'> {
    const { saved, notSaved, submitted, notSubmitted } = texts(order.value!)
    const uncover = notice ? busyNotice(notice) : undefined
    try {
      const edited = await send(
        (record) => recordResult(toSend(record), { submits, skipCheck }),
        takesReply,
      ).finally(uncover)
      if (edited) return 'edited'
      toast(submits ? submitted : saved)
      return skipCheck ? 'overwritten' : 'done'
    } catch (failure) {
      if (!(failure instanceof ApiFailure)) surface(failure)
      failureToast('', submits ? notSubmitted : notSaved)(failure)
      return isUnanswered(failure) ? 'unreached' : 'refused'
    }
  }

  return async function record(wish: Wish = {}): Promise<Outcome> {
    const fault = wish.submits && (await wrong(order.value!, await rules.known()))
    if (fault) {
      toast(fault)
      return 'held'
    }
    const outcome = await post(wish)
    if (outcome !== 'edited') return outcome
    const answer = await choose({
      title: '提示',
      message: `该数据已更新，请确认是否覆盖已更新数据${wish.submits ? '并提交' : ''}`,
      confirm: '是',
      cancel: '否',
    })
    if (answer === 'confirm') return record({ ...wish, skipCheck: true })
    return answer === 'cancel' ? 'yielded' : 'held'
  }
}
