import { ref } from 'vue'
import { until } from '@vueuse/core'
import { useBackKey } from '@/shell/back/useBackKey'
import { failureToast, firstMessage } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { text, useQuery } from '@/shell/router/useQuery'
import { firstFailure } from '@/shell/screen/checks'
import { backToList, closePage } from '@/shell/screen/exits'
import { stopped, useAction, type ButtonAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import { statusOf } from '../order'
import { awaitedByLoads } from '../orderSource'
import { afterLoanChecks, beforeLoanChecks } from './checks'
import type { Visit } from './useVisit'

/** Handing the result in, or saving it and then staying, closing the page or going back to the phone's list. */
type Intent = 'submit' | 'stay' | 'close' | 'back'

const exits = { submit: closePage(), stay: undefined, close: closePage(), back: backToList(0) }

/** After these refusals there is nothing left to do here. */
const finalWords = ['该工单已确认通过，如需修改请联系运维人员。', '该工单已确认不通过，请重新备案。']

/** Read once: the recorder returns to the screen without its query. */
function useCorrection(beforeLoan: boolean) {
  const { type, savetype, onlyFee } = useQuery({ type: text, savetype: text, onlyFee: text })
  const isFinishModify = savetype === 'finishModify' || type === '3'
  return {
    isFinishModify,
    ifModify: !!type || (beforeLoan ? !!savetype : isFinishModify),
    isFinishedOrder: onlyFee === 'true' || (!beforeLoan && onlyFee === '1'),
  }
}

/** The ways in which a result is saved: by the screen's buttons, by the phone's, and before a recording. */
export function useResultSave({ id, variant, screen, entries, files, post, store }: Visit) {
  const { offline, beforeLoan } = variant
  const { isFinishModify, ifModify, isFinishedOrder } = useCorrection(beforeLoan)
  const leave = useLeave()
  /** A picture covers the page. */
  const viewing = ref(false)

  const toServers = useAction({
    checks(intent: Intent) {
      if (intent !== 'submit' && !isFinishModify) return
      const checks = beforeLoan ? beforeLoanChecks : afterLoanChecks
      return firstFailure(checks(files, screen.data!, entries.answers))
    },
    async send(intent) {
      await post({
        ifModify,
        ifPass: intent === 'submit' && !ifModify,
        workStatus: statusOf(screen.data!),
        ...(isFinishedOrder && { recordInfo: null }),
      })
      return intent
    },
    done: (intent) => toast(`工单${intent === 'submit' ? '提交' : '保存'}成功`),
    failed(failure) {
      failureToast('')(failure)
      if (finalWords.includes(firstMessage(failure))) leave(closePage())
    },
    then: (intent) => exits[intent],
  })

  const toPhone = useAction({
    send: (intent: Intent) => (store() ? intent : stopped),
    then: (intent) => exits[intent],
  })

  const action = offline ? toPhone : toServers

  /** The recorder's form may have saved the record meanwhile; what is shown must not be written over that. */
  async function isUpToDate() {
    if (screen.failed) void screen.reload()
    await until(() => screen.loading).toBe(false)
    return !screen.failed
  }

  async function save(intent: Intent) {
    if (await isUpToDate()) await awaitedByLoads(id, action.run(intent))
  }

  async function savedByPhone(intent: 'close' | 'back') {
    if (viewing.value) return
    if (screen.data) return save(intent)
    if (offline) return
    if (beforeLoan) return toast('数据尚未完成加载，请稍后')
    if (await confirmDialog({ message: '数据尚未加载完成，是否返回列表？', confirm: '确定' }))
      leave(exits[intent])
  }

  usePageFunction(offline ? 'saveOfflineFinanceOrder' : 'saveFinanceOrder', () => void savedByPhone('close'))
  useBackKey(() => savedByPhone('back'), offline ? 'saveOfflineFinanceOrderBack' : 'saveFinanceOrderBack')

  const button = (intent: Intent): ButtonAction => ({ ...action.with(intent), run: () => save(intent) })

  return {
    save: button('stay'),
    submit: button('submit'),
    viewing,
    isFinishedOrder: isFinishedOrder && !offline,
  }
}
