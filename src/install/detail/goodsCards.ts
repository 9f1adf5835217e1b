import type { GoodsEntry, GoodsLine, GoodsRow, PartnerRow } from '@/api/install/orderRecord'
import type { ResourceItem } from '@/api/resource'
import { WorkStatus } from '@/api/workStatus'
import { infoLines, type InfoLine, type InfoRow } from '@/components/cards/infoRow'
import { spaced } from '@/shell/display'
import { deviceGroups, isDevice } from '../deviceGroups'
import * as types from '../orderTypes'
import { isReference } from '../referenceAttachments'
import * as rows from './deviceRows'
import type { OrderView } from './orderView'

/** One goods of the order with the devices or results that belong to it. */
export interface GoodsCard {
  title: string
  /** The goods' brand, and the stock that they come from. */
  origin?: string
  amount?: string
  lines?: InfoLine[]
  parts?: GoodsPart[]
  /** The insurances of the goods, shown below the devices. */
  covers?: InfoLine[]
}

interface GoodsPart {
  heading?: string | null
  lines: InfoLine[]
  photos?: ResourceItem[]
}

/** How the goods of one order type are shown. */
interface Layout {
  shows?: (goods: GoodsLine) => boolean
  title: (goods: GoodsLine) => string | null | undefined
  heading?: (goods: GoodsLine) => string | null | undefined
  lines?: (view: OrderView, goods: GoodsLine) => InfoLine[]
  covers?: (view: OrderView, goods: GoodsLine) => InfoLine[]
  rows: InfoRow<rows.DeviceView>[]
  source?: (goods: GoodsLine) => string
  /** The devices show only after the result has been handed in. */
  whenHandedIn?: boolean
  /** Reference pictures are left out here: they have a screen of their own. */
  withoutReferences?: boolean
  /** Each device has a card of its own. */
  apart?: boolean
}

const productName = ({ coopProductName, goodsName }: GoodsLine) => coopProductName || goodsName

const partnerRows: Record<string, InfoRow<PartnerRow>[] | undefined> = {
  [types.partnerInstall]: rows.partnerInstallRows,
  [types.partnerOverhaul]: rows.partnerOverhaulRows,
  [types.partnerRemoval]: rows.partnerRemovalRows,
  [types.partnerMoving]: rows.partnerInstallRows,
}

const isHandedIn = ({ info }: OrderView) => (info.workStatus ?? 0) >= WorkStatus.inReview

const brand = ({ brandName }: GoodsLine) =>
  brandName === config.QNINFOS_BRANDNAME ? `${brandName}自营` : brandName

function source({ brandId, goodsSource }: GoodsLine): string {
  if (brandId === config.QNINFOS_BRANDID && goodsSource === 0) return '分仓货品'
  return goodsSource === 1 ? '批发货品' : ''
}

/** The insurances of a goods, which stand in the order as goods of their own. */
const insurances = ({ order }: OrderView, { id }: GoodsLine): InfoLine[] =>
  (order.workGoodsInfo ?? [])
    .filter(({ workInsurInfo }) => id && workInsurInfo?.hardWareGoodsId === id)
    .map(({ workGoodsInfo }) => ({ label: '保险', value: workGoodsInfo?.goodsName ?? '' }))

const isChanged = ({ order }: OrderView) =>
  !!order.workGoodsInfo?.some(({ workGoodsDetail }) =>
    workGoodsDetail?.some(({ isChange }) => isChange === 1),
  )

/** Goods without a device are not listed: an insurance stands with the goods that it covers. */
const hasDevice = ({ workGoodsDetail, workGoodsDetailOther }: GoodsEntry) =>
  !![...(workGoodsDetail ?? []), ...(workGoodsDetailOther ?? [])].some(isDevice)

const layouts: Record<string, Layout | undefined> = {
  [types.install]: {
    shows: ({ goodsType }) => goodsType !== 5,
    title: ({ saleName, goodsName, coopProductName }) => saleName || goodsName || coopProductName,
    source,
    covers: insurances,
    whenHandedIn: true,
    rows: rows.installRows,
  },
  [types.overhaul]: {
    title: ({ coopProductName }) => coopProductName,
    heading: ({ goodsName }) => goodsName,
    rows: rows.overhaulRows,
    withoutReferences: true,
    apart: true,
  },
  [types.removal]: {
    shows: ({ goodsType }) => goodsType !== 10,
    title: productName,
    rows: rows.removalRows,
    withoutReferences: true,
  },
  [types.moving]: {
    shows: ({ goodsType }) => goodsType === 0,
    title: productName,
    lines: (view) => [{ label: '是否更换设备', value: isChanged(view) ? '是' : '否' }],
    rows: rows.movingRows,
  },
}

function photosOf({ workResourceInfo }: GoodsRow, { may }: OrderView, { withoutReferences }: Layout) {
  if (!may('attachmentInfo')) return []
  return (workResourceInfo ?? []).filter((photo) => !withoutReferences || !isReference(photo))
}

function ownCards(
  view: OrderView,
  layout: Layout,
  { workGoodsInfo, workGoodsDetail }: GoodsEntry,
): GoodsCard[] {
  const goods = workGoodsInfo ?? {}
  const devices = layout.whenHandedIn && !isHandedIn(view) ? [] : deviceGroups(workGoodsDetail)
  const changed = isChanged(view)
  const cards = layout.apart ? devices.map((group) => [group]) : [devices]
  return cards.map((groups) => ({
    title: layout.title(goods) || groups[0]?.device.materialName || '',
    origin: spaced(brand(goods), layout.source?.(goods)),
    lines: layout.lines?.(view, goods),
    parts: groups.map((group) => ({
      heading: layout.heading?.(goods) || group.device.materialName,
      lines: infoLines(layout.rows, { ...group, goods, changed, may: view.may, locate: view.locate }),
      photos: photosOf(group.device, view, layout),
    })),
    covers: layout.covers?.(view, goods),
  }))
}

function partnerCard(view: OrderView, { workGoodsInfo, workGoodsDetailOther }: GoodsEntry): GoodsCard {
  const results = isHandedIn(view) ? workGoodsDetailOther : []
  return {
    title: workGoodsInfo?.goodsName ?? '',
    parts: results?.map((row) => ({
      heading: row.materialName,
      lines: infoLines(partnerRows[view.openedAs] ?? [], row),
    })),
  }
}

/** The goods of an order as cards, laid out by the order's type. */
export function goodsCards(view: OrderView): GoodsCard[] {
  const { orderType } = view.info
  const entries = view.order.workGoodsInfo ?? []
  const layout = layouts[orderType]
  if (layout)
    return entries
      .filter((entry) => hasDevice(entry) && (layout.shows?.(entry.workGoodsInfo ?? {}) ?? true))
      .flatMap((entry) => ownCards(view, layout, entry))
  if (orderType === types.multiple)
    return entries.map(({ workGoodsInfo: goods }) => ({
      title: goods?.goodsName ?? '',
      amount: `数量 ${goods?.goodsAmount ?? ''}`,
    }))
  return partnerRows[orderType] ? entries.map((entry) => partnerCard(view, entry)) : []
}
