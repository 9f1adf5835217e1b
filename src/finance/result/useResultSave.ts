import { computed, ref, unref } from 'vue'
import { useBackKey } from '@/shell/back/useBackKey'
import { failureToast, firstMessage } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { text, useQuery } from '@/shell/router/useQuery'
import { firstFailure } from '@/shell/screen/checks'
import { backToList, closePage } from '@/shell/screen/exits'
import { stopped, useAction, type ButtonAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import { notLoaded } from '../loading'
import { statusOf } from '../order'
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
export function useResultSave({ variant, screen, entries, files, saveOnceUpToDate, post, store }: Visit) {
  const { offline, beforeLoan } = variant
  const { isFinishModify, ifModify, isFinishedOrder } = useCorrection(beforeLoan)
  const leave = useLeave()
  /** A picture covers the page. */
  const viewing = ref(false)

  /** The save before a recording may wait for a photo; the recorder is open by then. */
  const goesOn = (intent: Intent) => intent === 'stay'

  const toServers = useAction({
    goesOn,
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
    goesOn,
    send: (intent: Intent) => (store() ? intent : stopped),
    then: (intent) => exits[intent],
  })

  const action = offline ? toPhone : toServers

  /** The save that runs, or still waits for a reading of the order. */
  const asked = ref<Intent>()

  async function save(intent: Intent) {
    if (asked.value) return
    asked.value = intent
    await saveOnceUpToDate(() => action.run(intent))
    asked.value = undefined
  }

  async function savedByPhone(intent: 'close' | 'back') {
    if (viewing.value) return
    if (screen.data) return save(intent)
    if (offline) return
    if (beforeLoan) return toast(notLoaded)
    if (await confirmDialog({ message: '数据尚未加载完成，是否返回列表？', confirm: '确定' }))
      leave(exits[intent])
  }

  usePageFunction(offline ? 'saveOfflineFinanceOrder' : 'saveFinanceOrder', () => void savedByPhone('close'))
  useBackKey(() => savedByPhone('back'), offline ? 'saveOfflineFinanceOrderBack' : 'saveFinanceOrderBack')

  function button(intent: Intent): ButtonAction {
    const { running } = action.with(intent)
    return { run: () => save(intent), running: computed(() => asked.value === intent || unref(running)) }
  }

  return {
    save: button('stay'),
    submit: button('submit'),
    viewing,
    isFinishedOrder: isFinishedOrder && !offline,
  }
}
