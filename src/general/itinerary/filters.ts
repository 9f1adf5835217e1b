import type { MapFilters } from '@/api/general/itinerary'
import type { Option } from '@/components/fields/options'
import { joined } from '@/shell/display'

const numbered = (...texts: string[]) => texts.map((text, value) => ({ text, value }))

export const modes = numbered('省', '市', '区', '单')
export const requiredTimes = numbered('超时', '今天', '明天', '其他')
export const visitTimes = numbered('超时', '今天', '明天', '其他', '未规划')

/** The options that the servers offer for the filters; empty until they have loaded. */
export interface Offers {
  subjects: Option<string>[]
  types: Option<string>[]
}

/** The filters after a reset. Subjects with which the map was opened stay chosen. */
export const noFilters = (presetSubjects: string[]): MapFilters => ({
  requiredTimeType: [],
  appointTimeType: [],
  serviceSubjectList: [...presetSubjects],
  orderTypeList: [],
  customerName: null,
  serviceName: null,
})

/** The texts of the chosen codes; a code without an option is shown as it is. */
const names = <Code>(chosen: Code[], options: Option<Code>[]) =>
  chosen.map((code) => options.find(({ value }) => value === code)?.text ?? String(code))

/** The chosen texts under each title of the filter bar, or an empty text. */
export const choices = (filters: MapFilters, { subjects, types }: Offers) => ({
  时间: [
    ...names(filters.requiredTimeType, requiredTimes),
    ...names(filters.appointTimeType, visitTimes),
  ].join(),
  科目: subjects.length ? names(filters.serviceSubjectList, subjects).join() : '',
  类型: names(filters.orderTypeList, types).join(),
  更多: joined([filters.customerName, filters.serviceName], ','),
})
