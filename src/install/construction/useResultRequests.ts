import type { Ref } from 'vue'
import { recordResult } from '@/api/install/construction'
import { readOrder } from '@/api/install/orders'
import type { OrderRecord } from '@/api/install/orderRecord'
import { failureToast, isUnanswered } from '@/shell/http'
import { busyNotice, choiceDialog, toast } from '@/shell/notice'
import type { FormDescription, FormPage } from './description'
import type { useEditedOrder } from './useEditedOrder'
import type { useTeamRules } from './useTeamRules'

export type Outcome =
  | 'saved'
  /** Saved over somebody else's changes. */
  | 'overwritten'
  /** The result is in: the page closes. */
  | 'handedIn'
  /** Somebody else's changes stay as they are: the page closes. */
  | 'yielded'
  | 'refused'
  | 'unreached'
  /** Something is still to be done here. */
  | 'held'

export const isSaved = (outcome: Outcome) => outcome === 'saved' || outcome === 'overwritten'

interface Wish {
  submits?: boolean
  skipCheck?: boolean
  /** Shown over the page meanwhile, where no button tells what goes on. */
  notice?: string
}

/** Saves an order or hands it in, and tells the user what came of it. */
export function useResultRequests(
  { order, send }: ReturnType<typeof useEditedOrder>,
  rules: ReturnType<typeof useTeamRules>,
  { texts, wrong, toSend = (record: OrderRecord) => record, takesReply }: FormDescription,
  page: Ref<FormPage>,
) {
  /** The order's status when a result went out that nobody answered. */
  let unsure: number | undefined

  /** Whether that result has arrived: the order has moved on then, and takes no draft any more. */
  async function hasArrived(): Promise<boolean> {
    if (unsure === undefined) return false
    const { orderType, id } = order.value!.workOrderInfo
    const now = await readOrder(orderType, id)
    const arrived = (now?.workOrderInfo.workStatus ?? 0) > unsure
    unsure = undefined
    return arrived
  }

  async function attempt({ submits = false, skipCheck = false, notice }: Wish): Promise<Outcome | 'edited'> {
    const { saved, notSaved, submitted, notSubmitted } = texts(order.value!)
    const uncover = notice ? busyNotice(notice) : undefined
    try {
      const arrived = await hasArrived()
      const post = (record: OrderRecord) => recordResult(toSend(record), { submits, skipCheck })
      if (!arrived && (await send(post, takesReply))) return 'edited'
      if (submits || arrived) {
        toast(submitted)
        return 'handedIn'
      }
      toast(saved)
      return skipCheck ? 'overwritten' : 'saved'
    } catch (failure) {
      failureToast('', submits ? notSubmitted : notSaved)(failure)
      if (!isUnanswered(failure)) return 'refused'
      if (submits) unsure ??= order.value!.workOrderInfo.workStatus ?? 0
      return 'unreached'
    } finally {
      uncover?.()
    }
  }

  return async function record(wish: Wish = {}): Promise<Outcome> {
    const fault = wish.submits && (await wrong(order.value!, await rules.known()))
    if (fault) {
      const isPhotos = typeof fault === 'object'
      page.value = isPhotos ? 'photos' : 'work'
      toast(isPhotos ? fault.photos : fault)
      return 'held'
    }
    const outcome = await attempt(wish)
    if (outcome !== 'edited') return outcome
    const answer = await choiceDialog({
      title: '提示',
      message: `该数据已更新，请确认是否覆盖已更新数据${wish.submits ? '并提交' : ''}`,
      confirm: '是',
      cancel: '否',
    })
    if (answer === 'confirm') return record({ ...wish, skipCheck: true })
    return answer === 'cancel' ? 'yielded' : 'held'
  }
}
