import type { ServiceRecord } from '@/api/vehicle/result'
import { toWire } from '@/shell/display'

type Group = 'recordBasicInfo' | 'recordServiceInfo' | 'workOrderRecordInfo'

/** A record that is being edited: the groups into which the forms write are there. */
export type OpenRecord = ServiceRecord & { [Name in Group]: NonNullable<ServiceRecord[Name]> }

export const loadFailed = '工单详情获取失败,'

/** Prepares a loaded record for its form: our own team did the work, and today unless the record has a date. */
export function openRecord(record: ServiceRecord): OpenRecord {
  record.recordBasicInfo ??= {}
  const service = (record.recordServiceInfo ??= {})
  const work = (record.workOrderRecordInfo ??= {})
  service.privoder = 0
  work.actualHandleTime = dayOf(work.actualHandleTime || toWire(new Date()))
  return record as OpenRecord
}

export const dayOf = (time: string) => time.split('T')[0]!

export const subjectNameOf = ({ recordSubjectDetails }: ServiceRecord) =>
  (recordSubjectDetails ?? []).map(({ subjectName }) => subjectName).join('+')

export const isAnswered = (answer: unknown) => answer === 1 || answer === 0
