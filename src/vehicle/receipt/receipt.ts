import type { PolicyFile, ReceiptEntries } from '@/api/vehicle/documents'
import { Stage, type Place, type VehicleOrderInfo } from '@/api/vehicle/orders'
import { placeFields } from '@/components/fields/region'
import { toWire } from '@/shell/display'
import type { Check } from '@/shell/screen/checks'
import { actualPlace, ofStage } from '../order'

export interface ReceiptForm {
  /** Where the errand will really be done. Together with `isOnRecord` it decides which policy applies. */
  place: Place
  isOnRecord?: boolean
  /** `listed`: the user ticks the policy's documents. `free`: he only says whether all are there. */
  kind?: 'listed' | 'free'
  fileList: PolicyFile[]
  entries: ReceiptEntries
}

export function receiptForm(order: VehicleOrderInfo): ReceiptForm {
  const { orderInfo, policyInfo, fileReceiveReturnInfo: stored } = order
  const place: Place = actualPlace(order) ?? { ...orderInfo, address: null }
  return {
    place: { ...placeFields(place), address: place.address },
    isOnRecord: typeof policyInfo?.policyIsOnRecord === 'boolean' ? policyInfo.policyIsOnRecord : undefined,
    fileList: [],
    entries: {
      receiveFile: ofStage(order.resourceInfo, Stage.receipt),
      isCollectedFile: null,
      collectedTime: stored?.collectedTime || toWire(new Date(), 'day'),
      missingMaterialList: stored?.missingMaterialList || null,
      selectedFile: [],
    },
  }
}

/** Stores the ticks. The documents are complete when all are ticked; with none ticked, `isCollectedFile` stays. */
export function tick({ entries, fileList }: ReceiptForm, ticked: PolicyFile[]) {
  entries.selectedFile = ticked
  if (ticked.length) entries.isCollectedFile = Number(ticked.length === fileList.length)
}

/**
 * Takes the documents that a policy lists. One that was listed before stays ticked or unticked; a new one is ticked if
 * the latest receipt had it.
 */
export function takeList(
  form: ReceiptForm,
  files: PolicyFile[],
  { fileReceiveReturnInfo }: VehicleOrderInfo,
) {
  const latest = [...(fileReceiveReturnInfo?.receiveLog ?? [])]
    .sort((one, other) => (one.receiveTime ?? '').localeCompare(other.receiveTime ?? ''))
    .pop()
  const holds = (list: PolicyFile[] | null | undefined, { fileName }: PolicyFile) =>
    list?.some((file) => file.fileName === fileName)
  const ticked = files.filter((file) =>
    holds(holds(form.fileList, file) ? form.entries.selectedFile : latest?.receiveFileList, file),
  )
  form.kind = 'listed'
  form.fileList = files
  tick(form, ticked)
}

/** For a place to which no policy applies. If none applied before, the user's entries stay. */
export function dropList(form: ReceiptForm, { fileReceiveReturnInfo }: VehicleOrderInfo) {
  if (form.kind === 'free') return
  form.kind = 'free'
  form.fileList = []
  form.entries.selectedFile = []
  form.entries.isCollectedFile = fileReceiveReturnInfo?.isCollectedFile ?? null
}

export const placeChecks = ({ isOnRecord, place }: ReceiptForm): Check[] => [
  { fails: () => isOnRecord === undefined, text: '请选择是否备案' },
  {
    fails: () =>
      ![place.proCode, place.proName, place.cityCode, place.cityName, place.areaCode, place.areaName].every(
        Boolean,
      ),
    text: '省市区未选择全',
  },
]

/** When all documents are there, the form asks since which day. */
export const asksDay = ({ entries }: ReceiptForm) => entries.isCollectedFile === 1

/** When documents are missing and there is no list to tick, the form asks which. */
export const asksMissing = ({ kind, entries }: ReceiptForm) =>
  kind === 'free' && entries.isCollectedFile === 0

export function submitChecks(form: ReceiptForm): Check[] {
  const { kind, entries } = form
  const { isCollectedFile, collectedTime, missingMaterialList, selectedFile, receiveFile } = entries
  return [
    {
      fails: () => kind === 'free' && isCollectedFile !== 0 && isCollectedFile !== 1,
      text: '请选择资料是否集齐',
    },
    { fails: () => kind === 'listed' && !selectedFile.length, text: '请至少选择一份文件' },
    { when: () => asksDay(form), fails: () => !collectedTime, text: '请选择资料集齐时间' },
    {
      when: () => asksMissing(form),
      fails: () => !missingMaterialList,
      text: '请填写缺少材料清单',
    },
    { fails: () => !receiveFile.length, text: '请上传收件凭证' },
    { fails: () => receiveFile.length > 20, text: '收件凭证最多上传20张' },
  ]
}
