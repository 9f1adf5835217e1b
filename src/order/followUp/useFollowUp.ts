import { reactive, shallowRef } from 'vue'
import { fromWire } from '@/shell/display'
import type { Check } from '@/shell/screen/checks'
import { pileInstallation } from '../orderTypes'

/** How a screen asks for the dates of a follow-up. */
export interface FollowUpProfile {
  /** Whether a reason's code must be one of the known ones, or only hold it. */
  match: 'equals' | 'contains'
  /** Minutes between two times of a visit. */
  step: number
  /** Above the wheels of the two days. */
  titles: { nextContact: string; installCondition: string }
  /** In place of the text that names what is missing. */
  placeholder?: string
}

/** What a reason asks for: the time of the visit, or else the day of the next contact. */
interface FollowUpRule {
  visit: boolean
  /** How far ahead that may lie. */
  maxDays: number
  /** Also the day from which the pile can be installed. */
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

  /** When the order asks for the visit, if that is still to come. */
  function wantedTime() {
    const { requiredTime = null } = order() ?? {}
    return Number(fromWire(requiredTime)) > Date.now() ? requiredTime : null
  }

  /** Each choice begins afresh, a visit at the wanted time. Without a code nothing is asked for. */
  function choose(code?: string | null) {
    const found = code ? followUpRule(code, order()?.orderType, profile.match) : undefined
    rule.value = found && { ...found, latest: new Date(Date.now() + found.maxDays * 86_400_000) }
    Object.assign(dates, noDates, found?.visit && { appointTime: wantedTime() })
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
