import { getAppointmentInfo, postAppointment } from '@/api/finance/appointment'
import { failureToast, isTimeout } from '@/shell/http'
import { toast } from '@/shell/notice'
import { firstFailure } from '@/shell/screen/checks'
import { closePage } from '@/shell/screen/exits'
import { useScreenState } from '@/shell/screen/screenState'
import { saveWithLateFiles, useAction, waitForPendingTasks } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import { useScreen } from '@/shell/screen/useScreen'
import { hasEvidence, evidenceFiles, evidenceOf } from '../evidence/files'
import { useShellSave } from '../evidence/useShellSave'
import { isLoaded } from '../loading'
import { server } from '../orderSource'
import { useVisitStep } from '../useVisitStep'

export function useAppointment(id: string) {
  const leave = useLeave()
  const step = useVisitStep()
  const screenState = useScreenState()

  const screen = useScreen({
    watermark: true,
    async load() {
      step.enter({ id }, config.WORKFLOWCODE_BEFORELOAD)
      const [order, stored] = await Promise.all([server.load(id), getAppointmentInfo(id)])
      return (
        order && { order, appointTime: stored?.appointTime || null, files: evidenceOf(stored?.resourceList) }
      )
    },
  })

  const send = useAction({
    checks: (books: boolean) => firstFailure([books ? hasEvidence(screen.data!.files) : isLoaded(screen)]),
    async send(books) {
      const { order, appointTime, files } = screen.data!
      await step.join()
      await waitForPendingTasks(screenState)
      const post = () =>
        postAppointment({
          appointTime,
          ifSubmit: books,
          workOrderId: id,
          appCode: order.basicModule.basicInfo.appCode,
          subjectCode: order.recordModule.subjectCode,
          resourceList: evidenceFiles(files),
        })
      await (books ? post() : saveWithLateFiles(screenState, post))
      return books
    },
    done: (booked) => toast(booked ? '预约成功' : '保存成功'),
    failed: (failure) =>
      isTimeout(failure) ? leave(closePage(), '当前网络状态不佳，无法进行操作') : failureToast('')(failure),
    then: closePage(),
  })
  const save = send.with(false)
  useShellSave(save, screen)

  return { screen, save, book: send.with(true) }
}
