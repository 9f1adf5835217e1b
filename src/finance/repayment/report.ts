import { Source, type FinanceResource } from '@/api/finance/orders'
import type { PaymentReport } from '@/api/finance/repayment'
import { fromWire, toWire } from '@/shell/display'

/** Dictionary entries that change what a screen shows. They are found by name, because their codes are not fixed. */
export const Entry = { unpaid: '未还款', fewerPeriods: '降期', otherWay: '其他' } as const

/** The number of periods in a typed text, from 1 to 99. Any other number counts as 0; null if there is none. */
export function periodOf(text: string): number | null {
  const count = Math.round(parseFloat(text))
  return isNaN(count) ? null : count >= 1 && count <= 99 ? count : 0
}

/** Rounds what is typed to a whole number. "2." is left as it is: the user may go on to "2.5", which becomes 3. */
export const periodText = (typed: string) => (/^\d\d?\.$/.test(typed) ? typed : String(periodOf(typed) ?? ''))

/** Today, written without leading zeros as in a new report; null if today lies outside the case's period. */
export function depositToday(caseTime: string, retreatTime: string, now = new Date()): string | null {
  if (now < (fromWire(caseTime) ?? now) || now > (fromWire(retreatTime) ?? now)) return null
  return `${toWire(now, 'day').replace(/-0/g, '-')}T00:00:00`
}

/** A report's day with leading zeros, as a date field needs it. */
export const withZeros = (time?: string | null) => time?.replace(/-(\d)(?!\d)/g, '-0$1')

export function groupFiles(stored?: FinanceResource[] | null) {
  const files = (stored ?? []).map((file): FinanceResource => {
    const name = file.resourceName || file.filename
    return { ...file, resourceName: name, filename: name }
  })
  const { voucher, repaymentTalk, repayment } = Source
  const of = (source: number) => files.filter(({ sourceType }) => sourceType === source)
  const shown: unknown[] = [voucher, repaymentTalk, repayment]
  return {
    vouchers: of(voucher),
    talks: of(repaymentTalk),
    others: of(repayment),
    /** Files that no card shows. They are sent back all the same: the servers delete what is left out. */
    unshown: files.filter(({ sourceType }) => !shown.includes(sourceType)),
  }
}

export type ReportFiles = ReturnType<typeof groupFiles>

export const shownFiles = ({ vouchers, talks, others }: ReportFiles) => [...vouchers, ...talks, ...others]

const texts = ['returnedTypeCode', 'repaymentMethodCode', 'repaymentMethodRemark', 'remark'] as const
const amountOf = ({ presentMoney }: PaymentReport) => parseFloat(String(presentMoney))

/** Whether the user has unsaved entries. A new report's date doesn't count: the screen has filled it in. */
export function isEdited(report: PaymentReport, saved: PaymentReport | null): boolean {
  if (!saved) return !!report.presentMoney || texts.some((field) => report[field])
  const fields = [...texts, 'depositTime', 'declinePeriod'] as const
  return (
    fields.some((field) => (report[field] ?? '') !== (saved[field] ?? '')) ||
    amountOf(report) !== amountOf(saved)
  )
}
