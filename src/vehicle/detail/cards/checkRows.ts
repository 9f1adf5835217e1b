// What the quality check has found.
import type { StaffCheck } from '@/api/vehicle/orders'
import type { InfoRow } from '@/components/cards/infoRow'
import { nameWithLogin } from '@/components/pickers/people'
import { codeText, fromWire } from '@/shell/display'
import { checkState } from '../../codes'
import { onlyIf } from './view'

type Row = InfoRow<StaffCheck>
type Stage = 'receipt' | 'result' | 'return'

const isAssessed = ({ appraisalStatus }: StaffCheck) => appraisalStatus === 1 || appraisalStatus === 2

export const hasFindings = (check: StaffCheck, extra: boolean) =>
  isAssessed(check) || (!extra && !!codeText(checkState, check.returnAuditState))

/** Whole days from the certificate's registration to the result's entry; the servers' count if a date is missing. */
function daysToRecord({ cerRegistDate, recordTime, recordDuration }: StaffCheck) {
  const [registered, recorded] = [cerRegistDate, recordTime].map((time) => fromWire(time)?.getTime())
  if (!registered || !recorded) return recordDuration ?? 0
  return Math.max(0, Math.floor((recorded - registered) / 86_400_000))
}

const person = (label: string, part: 'distribute' | 'record' | 'service'): Row => ({
  label,
  value: (check) =>
    check[`${part}Person`] && nameWithLogin(check[`${part}Person`], check[`${part}PersonCode`]),
})

const verdict = (label: string, state: `${'accept' | 'record'}LimitState` | `${Stage}AuditState`): Row => ({
  label,
  value: (check) => codeText(checkState, check[state]),
  tone: (check) => (check[state] ? 'done' : 'wrong'),
})

const stageRows = (stage: Stage, label: string, reasonLabel: string): Row[] => [
  verdict(label, `${stage}AuditState`),
  {
    label: reasonLabel,
    value: (check) => check[`${stage}RejectReason`],
    when: (check) => check[`${stage}AuditState`] === 0,
  },
]

export const checkRows: Row[] = [
  ...onlyIf(
    isAssessed,
    person('调度人员', 'distribute'),
    person('录单人员', 'record'),
    person('服务人员', 'service'),
    { label: '响应时长', value: ({ responseDuration }) => `${responseDuration ?? ''}分钟` },
    verdict('接单时效是否合格', 'acceptLimitState'),
    { label: '录单时长', value: (check) => `${daysToRecord(check)}天` },
    verdict('录单时效是否合格', 'recordLimitState'),
  ),
  ...stageRows('receipt', '收件是否合格', '收件不合格原因'),
  ...stageRows('result', '完成是否合格', '完成不合格原因'),
  ...stageRows('return', '归还是否合格', '归还不合格原因'),
]
