import { recordResult } from '@/api/construction'
import type { OrderRecord } from '@/api/orderRecord'
import { ApiFailure, failureToast } from '@/shell/http'
import { busyNotice, choose, toast } from '@/shell/notice'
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

interface Wish {
  submits?: boolean
  skipCheck?: boolean
  /** The user goes on meanwhile. */
  aside?: boolean
}

/** Saves an order or hands it in, and tells the user what came of it. */
export function useRecording(
  { order, send }: ReturnType<typeof useEditedOrder>,
  rules: ReturnType<typeof useTeamRules>,
  { texts, wrong, toSend = (record: OrderRecord) => record, takesReply }: ConstructionSpec,
) {
  async function post({ submits = false, skipCheck = false, aside }: Wish): Promise<Outcome | 'edited'> {
    const { saved, notSaved, submitted, notSubmitted } = texts(order.value!)
    const uncover = aside ? undefined : busyNotice(submits ? '提交中…' : '保存中…')
    try {
      const edited = await send(
        (record) => recordResult(toSend(record), { submits, skipCheck }),
        takesReply,
      ).finally(uncover)
      if (edited) return 'edited'
      toast(submits ? submitted : saved)
      return skipCheck ? 'overwritten' : 'done'
    } catch (failure) {
      failureToast('', submits ? notSubmitted : notSaved)(failure)
      return failure instanceof ApiFailure && !failure.response ? 'unreached' : 'refused'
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
