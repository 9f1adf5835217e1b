import { ref } from 'vue'
import { until } from '@vueuse/core'
import { tellBusy, useBackKey } from '@/shell/back/useBackKey'
import { failureToast, firstMessage } from '@/shell/http'
import { confirmDialog, toast } from '@/shell/notice'
import { firstFailure, type Check } from '@/shell/screen/checks'
import { backToList, closePage } from '@/shell/screen/exits'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import { useScreenState } from '@/shell/screen/screenState'
import { useFaultNotice } from '@/shell/screen/tellFault'
import { saveWithLateFiles, stopped, useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import { closeSheet } from '../closeSheet'
import { notLoaded } from '../loading'
import { awaitedRecordings, recorderState } from '../media/recordings'
import { isOfColleague, statusOf } from '../order'
import { failedUploadsOf, readStoredOrder, savesDone } from '../orderSource'
import { afterLoanChecks, beforeLoanChecks, recordingDone } from './checks'
import type { Visit } from './useVisit'

/** Handing the result in, or saving it and then staying, closing the page or going back to the phone's list. */
type Intent = 'submit' | 'stay' | 'close' | 'back'

const exits = { submit: closePage(), stay: undefined, close: closePage(), back: backToList(0) }

/** After these refusals by the servers the result can't be changed any more, so the page closes. */
const finalWords = ['该工单已确认通过，如需修改请联系运维人员。', '该工单已确认不通过，请重新备案。']

/** Saves a result: by the screen's buttons, by the phone's save and back buttons, and before a recording. */
export function useResultSave({ id, variant, correction, screen, entries, files, fees, post, store }: Visit) {
  const { offline, beforeLoan } = variant
  const { correctsFinished, ifModify, onlyFees } = correction
  const leave = useLeave()
  const screenState = useScreenState()
  const tellFault = useFaultNotice()
  /** The full-screen picture viewer is open. */
  const viewing = ref(false)
  /** The selected tab on the page of the files. */
  const filesShown = ref<'recordings' | 'photos'>('recordings')

  /** The save before a recording may have to wait for a photo. It still goes out when the recorder is open by then. */
  const goesOn = (intent: Intent) => intent === 'stay'

  /** The phone may never hand a recording over, so the user decides whether to wait for it. */
  const confirm = (intent: Intent) =>
    intent === 'stay' ||
    !awaitedRecordings.length ||
    confirmDialog({ message: `录音尚未保存完成，仍要${intent === 'submit' ? '提交' : '离开'}吗？` })

  /**
   * Waits for a running load, since somebody else may have changed the order, and for the uploads of a screen that was
   * left: if one of them fails, the save stops, so that no result goes out without the file.
   */
  async function upToDate() {
    const before = failedUploadsOf(id)
    await until(() => screen.loading).toBe(false)
    await savesDone(id)
    if (failedUploadsOf(id) !== before) throw stopped
  }

  /**
   * Asks before a result, or a correction of it, goes out without its fees. After that they are worked out for display
   * only: the visitor's pay stays too low until somebody corrects the order.
   */
  const feesKnown = lookupCheck({
    // Asks nothing over another screen: the save goes out, and the next one asks.
    hasFailed: async () => (await fees.areOwed()) && !screenState.left,
    retry: fees.askAgain,
    question: `费用信息获取失败，仍要${ifModify ? '保存' : '提交'}吗？`,
  })

  /** Gives the first check that fails. If that is about a file, also selects the file's tab. */
  async function firstMissing(checks: Check[]) {
    const fault = await firstFailure(checks)
    if (typeof fault === 'object' && fault.page === 'files')
      filesShown.value = fault.field === 'recordings' ? 'recordings' : 'photos'
    return fault
  }

  const toServers = useAction<[intent: Intent, opensRecorder?: boolean], Intent>({
    goesOn,
    async checks(intent, opensRecorder) {
      // A save replaces the whole result: what the visitor has saved since his colleague opened it would be gone.
      if (isOfColleague(screen.data!)) {
        await screen.reload()
        if (screen.failed) throw stopped
      }
      // The checks need what this wait brings: a recording that is still being stored, or a photo deleted meanwhile.
      await upToDate()
      const submits = intent === 'submit'
      const checks = beforeLoan ? beforeLoanChecks : afterLoanChecks
      return firstMissing([
        ...(submits || correctsFinished ? checks(files, screen.data!, entries.answers) : []),
        // The question would cover the recorder. The user saves once more after the recording, and is asked then.
        ...(submits || (ifModify && !opensRecorder) ? [feesKnown] : []),
      ])
    },
    confirm,
    async send(intent) {
      await upToDate()
      const save = () =>
        post({
          ifModify,
          ifPass: intent === 'submit' && !ifModify,
          workStatus: statusOf(screen.data!),
          ...(onlyFees && { recordInfo: null }),
        })
      await (intent === 'close' || intent === 'back' ? saveWithLateFiles(screenState, save) : save())
      return intent
    },
    done: (intent) => toast(`工单${intent === 'submit' ? '提交' : '保存'}成功`),
    failed(failure) {
      failureToast('')(failure)
      if (finalWords.includes(firstMessage(failure))) leave(closePage())
    },
    then: (intent) => exits[intent],
  })

  let heldBack = false
  const toPhone = useAction({
    goesOn,
    confirm,
    async send(intent: Intent) {
      await upToDate()
      // If the phone has deleted the order, the user's second step back succeeds. If it has the order but can't store
      // it now, the screen stays, so that nothing is lost.
      const goes = store() || (heldBack && intent === 'back' && !readStoredOrder(id))
      heldBack = intent === 'back'
      if (!goes) throw stopped
      return intent
    },
    then: (intent) => exits[intent],
  })

  const action = offline ? toPhone : toServers

  const handIn = action.with('submit')
  /**
   * Checks for an unfinished recording before the action begins: that waits for photos on their way, and meanwhile nobody
   * could get back to the recording.
   */
  async function submit() {
    const fault = await firstMissing(recordingDone)
    return fault ? tellFault(fault) : handIn.run()
  }

  /**
   * The phone may load the page anew while it records, and what is not saved would be lost. A running save lacks what was
   * entered since it began, so another one follows it.
   */
  async function saveBeforeRecording() {
    await until(() => screenState.busy).toBe(false)
    await (offline ? toPhone.run('stay') : toServers.run('stay', true))
  }

  /** What the phone's buttons do before the order has loaded: there is nothing to save yet. */
  async function leaveUnloaded(intent: 'close' | 'back') {
    if (offline || beforeLoan) {
      if (intent === 'back' && !screen.loading) leave(exits.back)
      if (beforeLoan) toast(notLoaded)
    } else if (await confirmDialog({ message: '数据尚未加载完成，是否返回列表？', confirm: '确定' }))
      leave(exits[intent])
  }

  async function savedByPhone(intent: 'close' | 'back') {
    if (viewing.value && !offline) return
    if (!screen.data) return leaveUnloaded(intent)
    closeSheet(screenState)
    if (!recorderState()) return screenState.action ? tellBusy() : action.run(intent)
    // Closing the page would end the recording: only saves, and shows the tab with the button back to the recorder.
    screenState.turnTo?.('files')
    filesShown.value = 'recordings'
    return action.run('stay')
  }

  usePageFunction(offline ? 'saveOfflineFinanceOrder' : 'saveFinanceOrder', () => void savedByPhone('close'))
  useBackKey(() => savedByPhone('back'), offline ? 'saveOfflineFinanceOrderBack' : 'saveFinanceOrderBack')

  return {
    save: action.with('stay'),
    submit: { ...handIn, run: submit },
    saveBeforeRecording,
    viewing,
    filesShown,
  }
}
