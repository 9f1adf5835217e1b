import { reactive } from 'vue'
import { noCar, startValues, type Records } from './records'

type ListName = {
  [Name in keyof Records]-?: Records[Name] extends object[] ? Name : never
}[keyof Records]

const records = reactive(startValues()) as Records

const replace =
  <Name extends keyof Records>(name: Name) =>
  (value: Records[Name]) =>
    void (records[name] = value)

/** Top-level fields only: a record inside the given fields takes the place of the old one whole. */
const merge =
  <Name extends keyof Records>(name: Name) =>
  (fields: Partial<Records[Name]>) =>
    void Object.assign(records[name] as object, fields)

const append =
  <Name extends ListName>(name: Name) =>
  (item: Records[Name][number]) =>
    void (records[name] as object[]).push(item)

const empty = (name: ListName) => () => void (records[name] = [])

const kept = ['orderType', 'orderTypeName']
const isRecord = (value: unknown): value is object =>
  Object.prototype.toString.call(value) === '[object Object]'

/** Empties a form in place; the chosen order type survives. */
function clear(form: object): void {
  const fields = form as Record<string, unknown>
  for (const [name, value] of Object.entries(fields)) {
    if (Array.isArray(value)) fields[name] = []
    else if (isRecord(value)) clear(value)
    else if (!kept.includes(name)) fields[name] = null
  }
}

const actions = {
  setGoods: replace('GoodsList'),
  setTemplateImg: replace('templateImgModel'),
  getPayData: replace('PayMentData'),
  setMediaList: append('MediaList'),
  clearMediaList: empty('MediaList'),
  setAttachmentImgList: append('AttachmentImgList'),
  clearAttachmentImgList: empty('AttachmentImgList'),
  setAddOrderInfo: merge('addOrderInfo'),
  clearAddOrderInfo: () => clear(records.addOrderInfo),
  setBusinessPersonInfo: merge('businessPersonInfo'),
  setTempCarInfo: merge('tempCarInfo'),
  clearTempCarInfo: () => void (records.tempCarInfo = { ...noCar(), carFullName: null }),
  updateRecordTimer: merge('recordController'),
  clearRecordTimer: () => void (records.recordController.record = { remark: '' }),
  updateRejectInfo: replace('rejectInfo'),
  setPaperDetailList: replace('paperDetail'),
  clearPaperDetailList: empty('paperDetail'),
  setScrollPosition: replace('scrollPosition'),
  setReturnOrderList: replace('returnOrderList'),
  clearReturnOrderList: empty('returnOrderList'),
  setFeedbackOrderList: replace('feedbackOrderList'),
  clearFeedbackOrderList: empty('feedbackOrderList'),
}

/** Hands records from one screen to the next for as long as the page lives. */
export const appStore: Readonly<Records> & typeof actions = Object.assign(records, actions)

// Within reach of the debug console.
Object.assign(globalThis, { appStore })
