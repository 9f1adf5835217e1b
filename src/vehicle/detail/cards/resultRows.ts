// The result of an errand, and the documents that it has used up.
import { FilingObject, type Filer, type Filing } from '@/api/vehicle/filing'
import type { StockFile, WarehouseFile } from '@/api/vehicle/orders'
import type { InfoRow } from '@/components/cards/infoRow'
import { yesOrNo } from '@/order/codes'
import { codeText, dayOrBlank } from '@/shell/display'
import { deliveryWarehouse, fileSource, filingObject } from '../../codes'
import { onlyIf, unlessExtra, type ErrandRow, type OrderView, type Row } from './view'
import { stockLines } from '../../stock/stockLines'

/** Only an order of two subjects can be done in part. */
const finished = ({ order: { recordInfo } }: OrderView) =>
  recordInfo?.length === 2 ? recordInfo.filter(({ serviceResult }) => serviceResult === 1) : []

export const isPartlyDone = (view: OrderView) => finished(view).length === 1
export const isFromStock = ({ result }: OrderView) => result.isUsedPaperVersion === 1

export const handledRow: Row = {
  label: '实际办理时间',
  value: ({ result }) => dayOrBlank(result.actualHandleTime),
}
export const remarkRow: Row = { label: '服务备注', value: ({ service }) => service.remark }

function originalNotes({ result, policy: { scriptInfo: original } }: OrderView) {
  if (result.isOriginalPaper !== 1 || !original) return []
  return [
    original.guNumber,
    `文件所有人：${original.categoryOwnerName ?? ''}`,
    `GPS定位地点：${original.gpsPosition ?? ''}`,
    `文件类型：${original.categoryName ?? ''}`,
  ]
}

export const outcomeRows: ErrandRow[] = [
  { label: '处理结果', value: (view) => ['', '部分完成', '全部完成'][finished(view).length] },
  { label: '已完成', value: (view) => (isPartlyDone(view) ? finished(view)[0].subjectName : '') },
  ...unlessExtra({ label: '实际抵押权人', value: ({ result }) => result.actualMortgagor }),
  handledRow,
  ...unlessExtra(
    { label: '办理方式', value: ({ result }) => result.handlingMethodName },
    { label: '办理团队', value: ({ result }) => result.handlingTeamName },
  ),
  { label: '上牌时间', value: ({ policy }) => policy.registerDate },
  ...unlessExtra({
    label: '是否使用原件',
    value: ({ result }) => codeText(yesOrNo, result.isOriginalPaper),
    notes: originalNotes,
  }),
]

export const chargebackRows = unlessExtra({
  label: '退单原因',
  value: ({ result }) => result.rejectReason,
  when: isPartlyDone,
})

export const sourceRows = unlessExtra(
  { label: '文书资料来源', value: ({ result }) => codeText(fileSource, result.isUsedPaperVersion) },
  ...onlyIf(isFromStock, {
    label: '文件出货仓库',
    value: ({ result }) => codeText(deliveryWarehouse, result.deliveryWarehouse),
  }),
)

/** A document that the errand has used up, in one or more copies. */
export interface Consumed {
  name?: string | null
  copies?: number | null
  tags: string[]
  lines: string[]
  place?: string | null
}

const filled = (...texts: (string | null | undefined)[]) => texts.flatMap((text) => text || [])

export const fromStock = ({ selectedNum, gunumber, extendData: data }: StockFile): Consumed => ({
  name: data?.categoryName,
  copies: selectedNum,
  tags: filled(data?.documentTypeName),
  lines: stockLines({ gunumber, extendData: data }),
})

export const fromWarehouse = (goods: WarehouseFile): Consumed => ({
  name: goods.goodsName,
  copies: goods.number,
  tags: filled(goods.goodsCategory, goods.goodsProperty, goods.goodsTrueCode),
  lines: [],
  place: goods.goodsArea,
})

export const filingRows: InfoRow<Filing>[] = [
  {
    label: '备案对象',
    value: ({ recordObject }) => codeText(filingObject, recordObject),
    when: ({ recordObject }) => recordObject,
  },
]

const ours = config.QNINFOS_BRANDNAME

export const filerRows = ({ recordObject }: Filing): InfoRow<Filer>[] => [
  ...onlyIf<Filer>(
    () => recordObject === FilingObject.persons,
    {
      label: '备案人性质',
      value: ({ recordHolderType }) => (recordHolderType === 1 ? ours : `非${ours}`),
      when: ({ recordHolderType }) => recordHolderType,
    },
    { label: '备案人姓名', value: ({ recordHolder }) => recordHolder },
    { label: '备案人手机号', value: ({ recordHolderPhone }) => recordHolderPhone },
  ),
  { label: '备案营业执照编号', value: ({ recordBusinessLicenseNo }) => recordBusinessLicenseNo },
  { label: '备案完成时间', value: ({ recordCompletionTime }) => dayOrBlank(recordCompletionTime) },
  {
    label: '备案是否有期限',
    value: ({ hasRecordTimeLimit }) => (hasRecordTimeLimit ? '是' : '否'),
    when: ({ hasRecordTimeLimit }) => hasRecordTimeLimit !== null,
  },
  {
    label: '备案到期时间',
    value: ({ hasRecordTimeLimit, recordExpiredTime }) =>
      hasRecordTimeLimit ? dayOrBlank(recordExpiredTime) : '',
  },
]
