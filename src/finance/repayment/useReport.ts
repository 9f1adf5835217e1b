import { watch } from 'vue'
import { addPaymentReport, getPaymentReport, type PaymentReport } from '@/api/finance/repayment'
import { tellBusy, useBackKey } from '@/shell/back/useBackKey'
import { dayOrBlank, fromWire } from '@/shell/display'
import { createFiling, failureToast, isTimeout, isUnanswered } from '@/shell/http'
import { choiceDialog, toast } from '@/shell/notice'
import { text, useQuery } from '@/shell/router/useQuery'
import { atField, firstFailure, type Check } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { pendingTasksDone, useScreenState } from '@/shell/screen/screenState'
import { useAction } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { isLoaded } from '../loading'
import { depositToday, groupFiles, isEdited, periodOf, shownFiles, type ReportFiles } from './report'
import { useReturnCodes } from './useReturnCodes'

export function useReport(id: string) {
  const { appCode, visitorName, visitorCode, caseTime, retreatTime, borrowerName } = useQuery({
    appCode: text,
    visitorName: text,
    visitorCode: text,
    caseTime: text,
    retreatTime: text,
    borrowerName: text,
  })
  const screenState = useScreenState()
  const leave = useLeave()
  const codes = useReturnCodes('picked')

  const screen = useScreen({
    watermark: true,
    failed: '回款信息,',
    async load() {
      document.title = borrowerName || document.title
      const saved = await getPaymentReport(id)
      const depositTime = saved?.depositTime || depositToday(caseTime, retreatTime)
      if (!depositTime) leave(closePage(), '存款时间超出委案期，请重新选择！')
      const report: PaymentReport = { ...saved, depositTime }
      return {
        saved,
        report,
        period: String(saved?.declinePeriod ?? ''),
        files: groupFiles(saved?.resourceList),
      }
    },
  })

  function completed(): PaymentReport {
    const { saved, report, period, files } = screen.data!
    return {
      ...report,
      returnedId: saved?.id ?? null,
      appCode,
      workOrderId: id,
      presentName: visitorName,
      presentCode: visitorCode,
      declinePeriod: periodOf(period),
      resourceList: [...shownFiles(files), ...files.unshown],
    }
  }

  const file = createFiling()
  let triedToHandIn = false

  /** After a lost answer: whether the report has been handed in. If it was only saved, the form goes on with it. */
  async function isHandedIn() {
    const form = screen.data!
    const found = await getPaymentReport(id)
    const isGone = form.saved && found?.id !== form.saved.id
    if (triedToHandIn && !form.saved?.ifSubmit && (isGone || found?.ifSubmit)) return true
    form.saved ??= found
    form.report = { ...form.saved, ...form.report }
  }

  const checksOf = (report: PaymentReport, files: ReportFiles): Check[] => [
    ...atField('report', [
      { fails: () => !report.depositTime, text: '请输入存款时间' },
      { fails: () => !report.returnedTypeCode, text: '请选择回款类型' },
      { fails: () => !report.presentMoney, text: '请输入提报金额' },
      { fails: () => !report.repaymentMethodCode, text: '请选择还款方式' },
      { fails: () => codes.isOtherWay(report) && !report.repaymentMethodRemark, text: '请输入备注' },
    ]),
    { fails: () => !report.remark, text: '请输入补充描述', field: 'remark' },
    { fails: () => !files.vouchers.length, text: '请上传至少一张还款凭证', field: 'vouchers' },
    { fails: () => !files.talks.length, text: '请上传至少一张谈判记录', field: 'talks' },
  ]

  const send = useAction({
    checks: (ifSubmit: boolean) =>
      firstFailure(
        ifSubmit && screen.data ? checksOf(screen.data.report, screen.data.files) : [isLoaded(screen)],
      ),
    send: (ifSubmit) =>
      file(() => {
        triedToHandIn ||= ifSubmit
        return addPaymentReport({ ...completed(), ifSubmit }).then(() => ifSubmit)
      }, isHandedIn),
    done: (submitted) => toast(submitted ? '回款提交成功' : '回款保存成功'),
    failed: (failure) =>
      isUnanswered(failure) && !isTimeout(failure)
        ? toast('当前无网状态，无法进行保存')
        : failureToast('')(failure),
    then: closePage(),
  })

  let edited = false
  // Adding, removing or renaming a photo is an edit, too.
  watch(
    () => screen.data && shownFiles(screen.data.files).map(({ resourceName }) => resourceName),
    (_, before) => (edited ||= !!before),
    { flush: 'sync' },
  )

  async function goBack() {
    await pendingTasksDone(screenState)
    if (screenState.action) return tellBusy()
    if (screenState.busy) return
    edited ||= !!screen.data && isEdited(completed(), screen.data.saved)
    const answer = edited
      ? await choiceDialog({ message: '是否保存本次编辑内容？', confirm: '保存', cancel: '返回' })
      : 'cancel'
    if (answer === 'confirm') await send.run(false)
    if (answer === 'cancel') leave(closePage(0))
  }
  useBackKey(goBack, 'getPaymentBackAction')

  const depositDays = { min: fromWire(dayOrBlank(caseTime)), max: fromWire(dayOrBlank(retreatTime)) }
  return { screen, codes, depositDays, save: send.with(false), submit: send.with(true) }
}
