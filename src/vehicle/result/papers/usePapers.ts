import { reactive } from 'vue'
import type { ChosenOriginal } from '@/api/vehicle/result'
import { codeText } from '@/shell/display'
import { confirmDialog } from '@/shell/notice'
import type { Check } from '@/shell/screen/checks'
import { session } from '@/shell/session'
import { fileSource, Warehouse } from '../../codes'
import { appStore } from '../../store'
import { isAnswered, type OpenRecord } from '../record'
import type { Subjects } from '../subjects'
import { labelled, proCityOf } from './originals'

/** The `isUsedPaperVersion` of documents from our stock. */
const fromStock = 1

/** Which documents the errand has used: an original of the lender's, and papers from stock. */
export function usePapers(record: OpenRecord, subjects: Subjects, isExtraOrder: boolean) {
  const { workOrderRecordInfo: work, recordBasicInfo: basic, recordServiceInfo: service } = record
  const { isUsedPaperVersion: source, deliveryWarehouse } = work
  const original = record.bussinessJson?.scriptInfo

  if (isExtraOrder) work.isOriginalPaper = null

  const papers = reactive({
    isOriginalPaper: work.isOriginalPaper === 0 ? 0 : 1,
    original: original?.guNumber ? labelled(original) : ({} as ChosenOriginal),
    proCity: proCityOf(record.funderRecordInfo ?? {}),
    source: source || fromStock,
    sourceName: source ? codeText(fileSource, source) : `${config.BRAND_TESSARY}文书资料`,
    warehouse: source === fromStock ? deliveryWarehouse : Warehouse.servicePerson,

    isFromStock: (): boolean => papers.source === fromStock,
    isServicePersons: (): boolean => papers.warehouse === Warehouse.servicePerson,

    takeSource(code: number) {
      papers.source = code
      papers.sourceName = codeText(fileSource, code)
      if (code !== fromStock) appStore.clearPaperDetailList()
    },

    async takeWarehouse(warehouse: number) {
      const message = '变更文件出货仓库后会清空已选择的文件，确认变更？'
      if (appStore.paperDetail.length && !(await confirmDialog({ message }))) return
      appStore.clearPaperDetailList()
      papers.warehouse = warehouse
    },

    /** What must be known before the stock can be searched. */
    stockChecks: (): Check[] => [
      { fails: () => !service.serviceCode, text: '请先填写服务人员' },
      { when: subjects.needsMortgagee, fails: () => !work.actualMortgagorCode, text: '请先选择实际抵押权人' },
    ],

    /** Whose stock is searched, and for whose documents: the mortgagee's, or else the client's. */
    stockQuery() {
      const owner: string = papers.isServicePersons() ? service.serviceCode! : session.get('userName')
      const mortgagee = subjects.isFiling
        ? basic.mortgageeCode
        : subjects.needsMortgagee() && work.actualMortgagorCode
      return { userName: owner.toUpperCase(), mortgageeId: mortgagee || basic.customerId || '' }
    },

    originalChecks: (): Check[] => [
      { fails: () => !isAnswered(papers.isOriginalPaper), text: '请选择是否使用原件' },
      { fails: () => papers.isOriginalPaper === 1 && !papers.original.guNumber, text: '请选择营业执照' },
    ],

    sourceChecks: (): Check[] => [
      { fails: () => !papers.source, text: '请选择文书资料来源' },
      { fails: () => papers.isFromStock() && !appStore.paperDetail.length, text: '请至少添加一份文件明细' },
    ],

    complete() {
      if (!papers.isFromStock()) appStore.clearPaperDetailList()
      record.stockFiles = isExtraOrder ? [] : appStore.paperDetail
      if (isExtraOrder) return
      if (!papers.isOriginalPaper) papers.original = {}
      else if (record.bussinessJson) record.bussinessJson.scriptInfo = papers.original
      work.isOriginalPaper = papers.isOriginalPaper
      work.isUsedPaperVersion = papers.source
      work.deliveryWarehouse = papers.warehouse
    },
  })
  return papers
}
