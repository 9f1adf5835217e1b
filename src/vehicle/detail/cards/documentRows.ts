// Who has the customer's documents, and how they travel.
import { ParcelWay } from '@/api/vehicle/actions'
import { ReceiveMethod, ReturnMethod, type Parcel } from '@/api/vehicle/orders'
import { always } from '@/components/cards/infoRow'
import { codeText, day, dayOrBlank, spaced } from '@/shell/display'
import { collectedState, dataReceiveMethod, dataReturnMethod, monthlyAccount } from '../../codes'
import { onlyIf, unlessExtra, type ErrandRow, type ErrandView } from './view'

type Texts = (string | null | undefined)[]

/** The rows of a parcel's addressee and address. Both can be copied, for the parcel's label. */
const addresseeRow = (label: string, of: (view: ErrandView) => Texts): ErrandRow => ({
  label,
  value: (view) => spaced(...of(view)),
  when: always,
  copy: (view) => of(view).join(''),
})
const addressRow = (of: (view: ErrandView) => Texts): ErrandRow => ({
  label: '',
  value: (view) => spaced(of(view).slice(0, 2).join(''), of(view).slice(2).join('')),
  copy: (view) => of(view).join(''),
})

const parcelRows = (of: (view: ErrandView) => Parcel, way: number): ErrandRow[] => [
  { label: '快递公司', value: (view) => of(view).expressCompany },
  { label: '收/寄件人电话', value: (view) => of(view).operTel, dial: (view) => of(view).operTel },
  {
    label: '快递单号',
    value: (view) => of(view).expressNumber,
    link: (view) => ({ text: '物流查询', open: () => view.panels.showTrace(of(view), way) }),
  },
]

const received = ({ documents }: ErrandView) => documents.actualReceiveDetail ?? {}
const returned = ({ documents }: ErrandView) => documents.actualReturnDetail ?? {}
const isSent = (method?: number | null) =>
  method === ReturnMethod.post || method === ReturnMethod.headquarters

export const handoverRows: ErrandRow[] = [
  {
    label: '资料交付方式',
    value: ({ documents }) => codeText(dataReceiveMethod, documents.receiveMethod),
    when: ({ documents }) => documents.receiveMethod,
  },
  ...onlyIf(
    ({ documents }) => documents.receiveMethod === ReceiveMethod.post,
    addresseeRow('资料交付信息', ({ documents: { receiveInfo: to } }) => [to?.receiveName, to?.receiveTel]),
    addressRow(({ documents: { receiveInfo: to } }) => [
      to?.receiveProName,
      to?.receiveCityName,
      to?.receiveAreaName,
      to?.receiveAddress,
    ]),
  ),
]

export const mailingRows: ErrandRow[] = [
  ...parcelRows(received, ParcelWay.fromCustomer),
  { label: '资料明细', value: (view) => received(view).fileDetail },
]

export const collectionRows = unlessExtra(
  { label: '资料是否集齐', value: ({ documents }) => codeText(collectedState, documents.isCollectedFile) },
  {
    label: '资料集齐时间',
    value: ({ documents }) => day(documents.collectedTime),
    when: ({ documents }) => documents.isCollectedFile === 1,
  },
  {
    label: '缺少资料清单',
    value: ({ documents }) => documents.missingMaterialList,
    when: ({ documents }) => documents.isCollectedFile === 0,
  },
)

export const returnRows: ErrandRow[] = [
  { label: '资料归还方式', value: ({ documents }) => codeText(dataReturnMethod, documents.returnMethod) },
  ...onlyIf(
    ({ documents }) => isSent(documents.returnMethod),
    addresseeRow('资料归还信息', ({ documents: { returnInfo: to } }) => [to?.returnName, to?.returnTel]),
  ),
  addressRow(({ documents: { returnInfo: to } }) => [
    to?.returnProName,
    to?.returnCityName,
    to?.returnAreaName,
    to?.returnAddress,
  ]),
  { label: '办理要求', value: ({ info }) => info.requirements },
  ...unlessExtra({
    label: '实际资料归还方式',
    value: ({ documents }) => codeText(dataReturnMethod, documents.actualReturnMethod),
    when: ({ documents }) => documents.returnState === 1,
  }),
]

export const returnedRows: ErrandRow[] = [
  ...onlyIf(
    ({ documents }) => isSent(documents.actualReturnMethod),
    ...parcelRows(returned, ParcelWay.toCustomer),
    {
      label: '月结单号',
      value: (view) => codeText(monthlyAccount, returned(view).monthlySettleNo),
    },
  ),
  { label: '资料归还时间', value: ({ documents }) => dayOrBlank(documents.returnTime) },
  { label: '资料明细', value: (view) => returned(view).fileDetail },
]

export const mailableRows: ErrandRow[] = [
  { label: '绿本邮寄通知', value: () => '可邮寄', when: ({ info }) => info.isMailable === 1 },
]
