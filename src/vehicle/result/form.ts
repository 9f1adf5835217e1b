import { inject, markRaw, reactive, type InjectionKey } from 'vue'
import { Stage, type StockFile } from '@/api/vehicle/orders'
import type { Mortgagee } from '@/api/vehicle/result'
import { useRegion } from '@/components/fields/region'
import { useDictionary } from '@/components/fields/useDictionary'
import { clientTraits } from '@/order/clientTraits'
import { ofStage } from '../order'
import { appStore } from '../store'
import { useFiling } from './filing/useFiling'
import { useReserveFund } from './fund/useReserveFund'
import { usePapers } from './papers/usePapers'
import type { OpenRecord } from './record'
import { useServicePerson } from './servicePerson'
import { useSubjects } from './subjects'
import { useVouchers } from './vouchers'

const failed = '获取字典表失败,'

/** The result of an errand while it is edited: its sections, and what a change in one does to the others. */
export function openForm(
  id: string,
  loaded: OpenRecord,
  openedAt: Date,
  setDocuments: (files: StockFile[]) => void,
) {
  const record = reactive(loaded)
  const { recordBasicInfo: basic, workOrderRecordInfo: work, bussinessJson: business } = record
  const isExtraOrder = Number(business?.isExtraOrder) === 1
  if (business?.registerDate) basic.registerDate = business.registerDate

  const subjects = useSubjects(record)
  const papers = usePapers(record, subjects, isExtraOrder)
  setDocuments(record.stockFiles ?? [])
  const person = useServicePerson(record.recordServiceInfo, () => {
    if (papers.isServicePersons()) setDocuments([])
  })
  const filing = useFiling(id, record, subjects.isFiling, isExtraOrder)
  const fund = useReserveFund(record, subjects)
  const vouchers = useVouchers(id, record, (ruleTypeCode) => {
    record.ruleTypeCode = ruleTypeCode
    if (!ruleTypeCode) record.workResourceInfo = []
  })
  const photos = reactive({
    chargeback: ofStage(record.recordResourceInfo, Stage.chargeback),
    other: ofStage(record.recordResourceInfo, Stage.other),
  })
  const methods = useDictionary('HandleMethod7101', { failed })
  const teams = useDictionary('HandleTeam7101', { failed })
  const region = useRegion(() => record.funderRecordInfo)

  if (!isExtraOrder) {
    void filing.getPolicyRecordInfo()
    fund.restore()
  }
  void vouchers.attachments.load(record.recordResourceInfo)

  const change = {
    result(isPartial: boolean) {
      subjects.isPartial = isPartial
      appStore.clearPaperDetailList()
    },
    finished(place: number) {
      // The first tap on the preselected subject can change whose documents are needed.
      const { finished, isPartFinshSubject } = subjects
      subjects.finish(place)
      if (finished !== place || isPartFinshSubject !== subjects.isPartFinshSubject)
        appStore.clearPaperDetailList()
    },
    mortgagee({ name, code }: Mortgagee) {
      // The documents are found by his code, the fees by his name; a record may lack one of them.
      if (code !== work.actualMortgagorCode) appStore.clearPaperDetailList()
      if (name !== work.actualMortgagor) fund.cleanFeeInfo()
      work.actualMortgagor = name
      work.actualMortgagorCode = code
    },
    place() {
      filing.renew()
      fund.cleanFeeInfo()
    },
    method(code: string) {
      work.handlingMethodCode = code
      work.handlingMethodName = methods.nameOf(code)
      void vouchers.attachments.load()
      filing.renew()
      fund.cleanFeeInfo()
    },
    team(code: string) {
      work.handlingTeamCode = code
      work.handlingTeamName = teams.nameOf(code)
      fund.cleanFeeInfo()
    },
  }

  /** Writes all sections into the record and returns it for posting. `checked`: for a submit, not for a save. */
  function complete(type: number, checked: boolean) {
    record.type = type
    subjects.complete()
    if (!subjects.isPartial) {
      work.rejectReason = null
      photos.chargeback = []
    }
    papers.complete()
    filing.complete()
    if (!isExtraOrder) fund.complete(checked)
    const service = checked && !vouchers.hasPlaces() ? [] : vouchers.files()
    record.recordResourceInfo = [...service, ...photos.chargeback, ...photos.other]
    return record
  }

  const asksPlateDate = subjects.subjectName === '车辆抵押' && clientTraits(basic.customerId).plateDate
  return markRaw({
    id,
    record,
    openedAt,
    isExtraOrder,
    asksPlateDate,
    region,
    methods,
    teams,
    subjects,
    person,
    papers,
    filing,
    fund,
    vouchers,
    photos,
    change,
    complete,
  })
}

export type ResultForm = ReturnType<typeof openForm>

export const formKey: InjectionKey<() => ResultForm> = Symbol('result')

/** The form, for the cards of the result: they are shown only when it is there. */
export const useResultForm = () => inject(formKey)!()
