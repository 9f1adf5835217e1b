import type { ChargerOrder } from '@/api/charging/orders'
import type { LogLine, LogProfile } from '@/order/workflow/log'
import { plainLog } from '@/order/workflow/plainLog'
import { auditedSubjectCode, OrderType, Status } from '../codes'
import { subjectHeld } from '../order'

export function chargingLog(order: ChargerOrder): LogProfile {
  const { orderType, workStatus } = order.workOrderInfo ?? {}
  const installs = orderType === OrderType.installation
  const goesOn = workStatus !== Status.endedAfterSurvey
  const work =
    orderType === OrderType.afterSale
      ? [
          { label: '已完成', steps: ['Build', 'InstallBuild'] },
          { label: '审核通过', steps: ['Audit'], when: () => subjectHeld(order, auditedSubjectCode) },
        ]
      : [
          { label: '勘测完成', steps: ['Build'], when: () => installs },
          { label: '施工完成', steps: ['InstallBuild'], when: () => goesOn },
          { label: '审核通过', steps: ['Audit'], when: () => installs && goesOn },
        ]
  return {
    ...plainLog,
    nodes: [{ label: '提交工单', steps: ['Submit'] }, { label: '已接单', steps: ['Accept'] }, ...work],
  }
}

/** Cleans up the log of an order that ended after its survey: the workflow has run through steps that nobody did. */
export function endedAfterSurvey(lines: LogLine[]): LogLine[] {
  const done = lines.filter(({ kind }) => kind !== 'waiting')
  if (done.length < 2) return done
  const [before, last] = done.splice(-2) as [LogLine, LogLine]
  if (before.text === '取消接单') done.push({ ...before, text: '直接完成' })
  else if (before.text !== '调度完成（安装）' && before.text !== '安装完成') done.push(before)
  return [...done, { ...last, name: before.name }]
}
