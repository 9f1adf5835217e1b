import { atField, type Check } from '@/shell/screen/checks'
import type { ResultForm } from './form'

/** What a submit requires, in the order in which it is checked. */
export function submitChecks(form: ResultForm): Check[] {
  const { record, subjects, person, papers, fund, vouchers, filing, photos } = form
  const { workOrderRecordInfo: work, funderRecordInfo: place } = record
  const isPartial = () => subjects.isPartial
  const finished = {
    when: isPartial,
    fails: () => subjects.finished < 0,
    text: '请选择已完成的服务科目',
    field: 'subjects',
  }
  const date = { fails: () => !work.actualHandleTime, text: '请选择实际办理时间', field: 'date' }

  if (form.isExtraOrder) return [person.check, date, finished, ...vouchers.checks]
  return [
    person.check,
    finished,
    {
      when: subjects.needsMortgagee,
      fails: () => !work.actualMortgagor,
      text: '请选择实际抵押权人',
      field: 'mortgagee',
    },
    date,
    {
      fails: () => place && !(place.proCode && place.cityCode && place.areaCode),
      text: '请完善实际办理地点',
      field: 'place',
    },
    {
      fails: () => !(work.handlingMethodName && work.handlingMethodCode),
      text: '请选择办理方式',
      field: 'method',
    },
    { fails: () => !(work.handlingTeamName && work.handlingTeamCode), text: '请选择办理团队', field: 'team' },
    {
      fails: () => form.asksPlateDate && !record.recordBasicInfo.registerDate,
      text: '请选择上牌时间',
      field: 'plateDate',
    },
    ...atField('originals', papers.originalChecks()),
    { when: isPartial, fails: () => !work.rejectReason, text: '请填写退单原因', field: 'chargeback' },
    { when: isPartial, fails: () => !photos.chargeback.length, text: '请上传退单凭证', field: 'chargeback' },
    ...atField('stock', papers.sourceChecks()),
    ...atField('fund', fund.checks()),
    ...vouchers.checks,
    ...atField('filing', filing.checks()),
  ]
}
