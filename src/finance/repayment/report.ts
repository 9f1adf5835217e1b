import { Source, type FinanceResource } from '@/api/finance/orders'
import type { PaymentReport } from '@/api/finance/repayment'
import { fromWire, toWire } from '@/shell/display'

/** The entries of the dictionaries that mean something to the screens; only their names are fixed. */
export const Entry = { unpaid: '未还款', fewerPeriods: '降期', otherWay: '其他' } as const

/** A whole number from 1 to 99; any other number is 0. */
export function periodOf(text: string): number | null {
  const count = Math.round(parseFloat(text))
  return isNaN(count) ? null : count >= 1 && count <= 99 ? count : 0
}

/** "2." may become "2.5", which is 3. */
export const periodText = (typed: string) => (/^\d\d?\.$/.test(typed) ? typed : String(periodOf(typed) ?? ''))

/** Today as a new report carries it, without leading zeros; nothing outside the case's period. */
export function depositToday(caseTime: string, retreatTime: string, now = new Date()): string | null {
  if (now < (fromWire(caseTime) ?? now) || now > (fromWire(retreatTime) ?? now)) return null
  return `${toWire(now, 'day').replace(/-0/g, '-')}T00:00:00`
}

/** The same day, written like all others that a date field shows. */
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
    /** No card shows these; left out, they would be deleted. */
    unshown: files.filter(({ sourceType }) => !shown.includes(sourceType)),
  }
}

export type ReportFiles = ReturnType<typeof groupFiles>

export const shownFiles = ({ vouchers, talks, others }: ReportFiles) => [...vouchers, ...talks, ...others]

const texts = ['returnedTypeCode', 'repaymentMethodCode', 'repaymentMethodRemark', 'remark'] as const
const amountOf = ({ presentMoney }: PaymentReport) => parseFloat(String(presentMoney))

/** Whether leaving would lose an entry. A new report's date has filled itself in, and doesn't count. */
export function isEdited(report: PaymentReport, saved: PaymentReport | null): boolean {
  if (!saved) return !!report.presentMoney || texts.some((field) => report[field])
  const fields = [...texts, 'depositTime', 'declinePeriod'] as const
  return (
    fields.some((field) => (report[field] ?? '') !== (saved[field] ?? '')) ||
    amountOf(report) !== amountOf(saved)
  )
}
