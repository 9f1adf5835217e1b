import type { GoodsLine, GoodsRow, PartnerRow } from '@/api/install/orderRecord'
import { always, type InfoLink, type InfoRow } from '@/components/cards/infoRow'
import { joined } from '@/shell/display'
import type { DeviceGroup } from '../deviceGroups'
import { isReference, toAttachmentReferrence } from '../referenceAttachments'
import type { PlacedDevice } from '../testPosition'
import { partsText } from '../partsText'

/** All that the rows about one device are made from. */
export interface DeviceView extends DeviceGroup<GoodsRow> {
  goods: GoodsLine
  /** At least one device of the order was replaced when it was moved. */
  changed: boolean
  may: (widget: string) => boolean
  /** The link that asks for a device's position, if this user may see it. */
  locate: (device: PlacedDevice) => InfoLink | undefined
}

type Rows = InfoRow<DeviceView>[]

const piece = (name?: string | null, code?: string | null) => joined([name, code], ': ')
const fitted = ({ materialName, materialNo }: GoodsRow) => piece(materialName, materialNo)

const seesPlace = ({ may }: DeviceView) => may('installLocation')
const references = ({ device: { workResourceInfo: files } }: DeviceView): InfoLink | undefined =>
  files?.length
    ? { text: '参考附件', open: () => toAttachmentReferrence(files.filter(isReference)) }
    : undefined
const result = (tearResult?: number | null) => ['失败', '成功'][tearResult ?? -1]

/** The device's SIM card and accessories, which are listed only for our own brand. */
const ownMates: InfoRow<DeviceView> = {
  label: '',
  value: ({ mates }) => mates.map(fitted),
  when: ({ goods }) => goods.brandName === config.QNINFOS_BRANDNAME,
}

const locateFitted = ({ device, goods, locate }: DeviceView) =>
  locate({ ...device, brandCode: goods.brandCode })

const isCoded = ({ device }: DeviceView) => device.isCodeSingle === 1

export const installRows: Rows = [
  {
    label: '明细',
    value: ({ device }) => piece(device.actualMaterialName || device.materialName, device.materialNo),
    when: isCoded,
    link: locateFitted,
  },
  { ...ownMates, when: (view) => isCoded(view) && ownMates.when?.(view) },
  {
    label: '安装位置',
    value: ({ device }) => device.locationName,
    when: (view) => isCoded(view) && seesPlace(view),
  },
]

const plan = ({ device }: DeviceView) => device.fixDetailInfo

/** The codes of the overhaul plans that don't replace the old piece. */
const keepsPiece = /F00|F05/
const locateNew = (view: DeviceView) =>
  view.locate({
    brandCode: plan(view)?.brandCode,
    materialNo: plan(view)?.newMaterialNo,
    materialTypeCode: plan(view)?.newMaterialTypeCode,
  })

const isReplaced = (view: DeviceView) => {
  const code = plan(view)?.fixPlanCode
  return !!code && !keepsPiece.test(code)
}

export const overhaulRows: Rows = [
  { label: '明细(旧)', value: ({ device }) => fitted(device), when: always, link: locateFitted },
  ownMates,
  { label: '安装位置(旧)', value: ({ device }) => device.locationName, when: seesPlace, link: references },
  { label: '检修原因', value: ({ device }) => device.reason, when: always },
  { label: '处理方案', value: (view) => plan(view)?.fixPlanName, when: plan },
  {
    label: '其他配件',
    value: ({ device, goods }) => partsText(device, goods),
    when: (view) =>
      plan(view) && plan(view)?.brandCode !== config.QNINFOS_BRANDCODE && partsText(view.device, view.goods),
  },
  { label: '故障诊断', value: (view) => plan(view)?.fixDescName, when: plan },
  { label: '设备/卡丢失', value: (view) => ['否', '是'][plan(view)?.isLoss ?? -1] },
  { label: '品牌(新)', value: (view) => plan(view)?.brandName, when: isReplaced },
  {
    label: '明细(新)',
    value: (view) =>
      plan(view)?.newMaterialName && piece(plan(view)?.newMaterialName, plan(view)?.newMaterialNo),
    when: isReplaced,
    link: locateNew,
  },
  {
    label: '',
    value: ({ mates }) =>
      mates
        .filter(({ fixDetailInfo }) => fixDetailInfo)
        .map(({ fixDetailInfo: fix }) => piece(fix?.newMaterialName, fix?.newMaterialNo)),
    when: isReplaced,
  },
  {
    label: '安装位置(新)',
    value: (view) => plan(view)?.newLocationName,
    when: (view) => isReplaced(view) && seesPlace(view),
  },
]

export const removalRows: Rows = [
  { label: '明细', value: ({ device }) => fitted(device), when: always },
  ownMates,
  { label: '安装位置', value: ({ device }) => device.locationName, when: seesPlace, link: references },
  { label: '拆除结果', value: ({ device }) => result(device.tearResult), when: always },
  { label: '失败原因', value: ({ device }) => device.reason, when: ({ device }) => device.tearResult === 0 },
]

const isChanged = ({ changed }: DeviceView) => changed

export const movingRows: Rows = [
  {
    label: ({ changed }) => (changed ? '明细(旧)' : ''),
    value: ({ device }) => fitted(device),
    when: always,
  },
  { label: '', value: ({ mates }) => mates.map(fitted) },
  { label: '更换原因', value: ({ device }) => device.reason, when: isChanged },
  {
    label: '明细(新)',
    value: ({ device: { workFixGoodsDetail: fresh } }) => piece(fresh?.newMaterialName, fresh?.newMaterialNo),
    when: isChanged,
  },
  {
    label: '',
    value: ({ mates }) =>
      mates.map(({ materialName, workFixGoodsDetail }) =>
        piece(materialName, workFixGoodsDetail?.newMaterialNo || '—'),
      ),
    when: isChanged,
  },
  { label: '安装位置', value: ({ device }) => device.locationName, when: seesPlace, link: references },
  {
    label: '安装位置(新)',
    value: ({ device }) => device.workFixGoodsDetail?.newLocationName,
    when: (view) => seesPlace(view) && view.device.workFixGoodsDetail?.newLocationName,
  },
]

const extras = ({ workGoodsDetailExtra }: PartnerRow) =>
  (workGoodsDetailExtra ?? [])
    .map(({ materialName, materialNo }) => piece(materialName, materialNo))
    .join('\n')
const done = ({ workGoodsDetailOtherInfo }: PartnerRow) => workGoodsDetailOtherInfo ?? {}

const isNew = (row: PartnerRow) => done(row).solutionCode === 'Replace'

export const partnerInstallRows: InfoRow<PartnerRow>[] = [
  { label: '明细', value: extras },
  { label: '安装位置', value: (row) => done(row).locationName, when: always },
]

export const partnerOverhaulRows: InfoRow<PartnerRow>[] = [
  { label: '故障诊断', value: (row) => done(row).faultDiagnosis, when: always },
  { label: '处理方案', value: (row) => done(row).solutionName, when: always },
  { label: '明细', value: extras, when: (row) => isNew(row) && extras(row) },
  { label: '安装位置', value: (row) => done(row).locationName, when: isNew },
]

export const partnerRemovalRows: InfoRow<PartnerRow>[] = [
  { label: '拆除结果', value: (row) => result(done(row).tearResult), when: always },
  { label: '失败原因', value: (row) => done(row).failureReason, when: (row) => done(row).tearResult === 0 },
]
