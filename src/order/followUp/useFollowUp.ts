import { reactive, shallowRef } from 'vue'
import type { Check } from '@/shell/screen/checks'
import { pileInstallation } from '../orderTypes'

/** How a screen asks for the dates of a follow-up. */
export interface FollowUpProfile {
  /** How a reason's code is recognised: it equals a known code, or contains one. */
  match: 'equals' | 'contains'
  /** Minutes between two times that the picker offers for a visit. */
  step: number
  /** Titles of the pickers for the two days. The one for the visit has its own. */
  titles: { nextContact: string; installCondition: string }
  /** Placeholder of all date fields; by default each has the text of `missingDate`. */
  placeholder?: string
}

/** Which dates the reason of a follow-up asks for. */
interface FollowUpRule {
  /** The time of the visit; otherwise the day of the next contact. */
  visit: boolean
  /** How many days ahead that date may lie. */
  maxDays: number
  /** Also asks from which day on the charging pile can be installed. */
  installCondition: boolean
}

export function followUpRule(
  code: string,
  orderType: string | null | undefined,
  match: FollowUpProfile['match'],
): FollowUpRule {
  const names = (known: string) => (match === 'equals' ? code === known : code.includes(known))
  const visit = names('Reserved')
  const soon = names('AlreadyInstalled') || names('PendingAppointment') || code === 'AbnormalConnection'
  return {
    visit,
    maxDays: visit ? 7 : soon ? 1 : 3,
    installCondition: orderType === pileInstallation && names('PendingAppointment'),
  }
}

export const missingDate = {
  appointTime: '请选择上门时间',
  nextContactTime: '请选择下次跟进时间',
  installConditionDate: '请选择具备安装条件日期',
}

type Dates = Record<keyof typeof missingDate, string | null>
const noDates: Dates = { appointTime: null, nextContactTime: null, installConditionDate: null }

interface FollowedOrder {
  orderType?: string | null
  requiredTime?: string | null
}

/**
 * The dates that follow from the reason of a follow-up; `<FollowUpFields>` shows them. `dates` can be sent as they
 * stand: those that the reason doesn't ask for are null.
 */
export function useFollowUp(profile: FollowUpProfile, order: () => FollowedOrder | null | undefined) {
  const rule = shallowRef<FollowUpRule & { latest: Date }>()
  const dates = reactive({ ...noDates })

  /** The user has chosen a reason, or none: resets all dates, and suggests the order's own time for a visit. */
  function choose(code?: string | null) {
    const found = code ? followUpRule(code, order()?.orderType, profile.match) : undefined
    rule.value = found && { ...found, latest: new Date(Date.now() + found.maxDays * 86_400_000) }
    Object.assign(dates, noDates, found?.visit && { appointTime: order()?.requiredTime ?? null })
  }

  const needs = (date: keyof Dates, when: (rule: FollowUpRule) => boolean): Check => ({
    fails: () => rule.value && when(rule.value) && !dates[date],
    text: missingDate[date],
  })
  const checks = [
    needs('appointTime', ({ visit }) => visit),
    needs('nextContactTime', ({ visit }) => !visit),
    needs('installConditionDate', ({ installCondition }) => installCondition),
  ]

  return { profile, opened: new Date(), rule, dates, choose, checks }
}

export type FollowUp = ReturnType<typeof useFollowUp>
