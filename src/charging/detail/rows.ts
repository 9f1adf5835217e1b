import type { Accessory } from '@/api/charging/orders'
import type { InfoRow } from '@/components/cards/infoRow'
import { bridge } from '@/shell/bridge'
import { codeText, dayOrBlank, joined, minuteOrBlank, spaced } from '@/shell/display'
import {
  contactRole,
  goodsSource,
  hasInstallData,
  OrderType,
  overhaulSubjectCode,
  ownBrand,
  ownPayee,
  payItemStatus,
  PaySource,
  paySource,
  Seller,
  seller,
  settledOnSite,
  surveyMethod,
} from '../codes'
import { hasAddOn, isRecordedAccessory, settlementRemark, subjectHeld } from '../order'
import type { OrderView } from './orderView'

type Row = InfoRow<OrderView>
type Text = string | null | undefined

export interface Table {
  title: string
  columns: [name: string, width: number][]
  /** Without lines the table isn't shown. */
  lines: (view: OrderView) => (Text | number)[][]
}

/** Gives the rows a value only where the condition holds: without one they aren't shown. */
const only = (holds: (view: OrderView) => unknown, ...rows: Row[]) =>
  rows.map((row): Row => ({ ...row, value: (view) => (holds(view) ? row.value(view) : undefined) }))

const answer = (given: unknown) => (given === true ? '是' : given === false ? '否' : undefined)
/** For an answer that is kept as "1" or "0". */
const textAnswer = (given?: Text | number) =>
  (given ?? '') === '' ? undefined : answer(String(given) === '1')
const copying = (text: string) => ({ text: '复制', open: () => bridge.copyText(text) })
const place = ({ head }: OrderView) => [head.proName, head.cityName, head.areaName, head.installAddress]

const typeNames = [
  [OrderType.installation, '私桩安装'],
  [OrderType.afterSale, '综合服务'],
] as const

const subjectNames = ({ head, order }: OrderView) =>
  head.orderType === OrderType.afterSale
    ? order.workSubjectSummary?.subjectNameSummary
    : order.serviceSubjectList?.map(({ subjectName }) => subjectName).join(', ')

export const basicRows: Row[] = [
  {
    label: '工单编号：',
    main: true,
    value: ({ head }) => head.appCode,
    link: ({ head }) => copying(head.appCode ?? ''),
  },
  { label: '工单类型：', value: ({ head }) => codeText(typeNames, head.orderType) },
  { label: '服务科目：', value: subjectNames },
  { label: '客户：', value: ({ head }) => head.customerName },
  { label: '门店：', value: ({ head }) => head.custStoreName },
  { label: '结算单位：', value: ({ head }) => head.custSettleName },
]

export const visitRows: Row[] = [
  {
    label: '联系人：',
    main: true,
    value: ({ head }) => spaced(head.linkMan, head.linkTel),
    dial: ({ head }) => head.linkTel,
  },
  { label: '上门时间：', main: true, value: ({ head }) => minuteOrBlank(head.requiredTime) },
  {
    label: '服务地址：',
    value: (view) => spaced(...place(view)),
    link: (view) => copying(joined(place(view))),
  },
  { label: '下单备注：', value: ({ head }) => head.remark },
]

export const contactRows: Row[] = only(({ business }) => business.role != null, {
  label: '首联人：',
  value: ({ business }) => codeText(contactRole, business.role, '服务人员'),
})

export const surveyRows: Row[] = [
  {
    label: '勘测方式：',
    value: ({ survey }) => codeText(surveyMethod, survey.surveyMethod),
    when: ({ survey }) => survey.surveyMethod,
  },
  { label: '单独上门原因：', value: ({ survey }) => survey.individualReason },
  {
    label: '勘测人员：',
    value: ({ survey: { surveyName, surveycode } }) => surveyName && surveycode && surveyName + surveycode,
  },
  { label: '勘测完成时间：', value: ({ survey }) => minuteOrBlank(survey.surveyTime) },
  { label: '是否继续安装：', value: ({ survey }) => answer(survey.surveyResult) },
  ...only(({ survey }) => survey.surveyResult === false, {
    label: '不安装原因：',
    value: ({ survey }) => survey.resultReason,
  }),
  ...only(({ survey }) => survey.surveyResult === true, {
    label: '是否本人安装：',
    value: ({ survey }) => answer(survey.isInstalledSelf),
  }),
]

const workRows = (who: string, when: string): Row[] => [
  { label: who, value: ({ worker }) => joined([worker.serviceName, worker.serviceCode]) },
  { label: when, value: ({ worker }) => minuteOrBlank(worker.completeTime) },
  { label: '单程服务距离(km)：', value: ({ survey }) => survey.distance },
]

const weSell = ({ pile }: OrderView) => pile.seller === Seller.own
export const isInstalled = ({ head }: OrderView) => hasInstallData(head.workStatus)

export const installRows: Row[] = [
  ...workRows('安装人员：', '安装完成时间：'),
  { label: '功率(kw)：', value: ({ service }) => service.power },
  { label: '甲方结算套餐长度(m):', value: ({ service }) => service.firstPartySettleLength },
  { label: '车企套餐长度(m)：', value: ({ service }) => service.packageLength },
  { label: '品牌标准：', value: ({ service }) => service.brandName },
  { label: '品牌资料：', value: ({ service }) => service.chpBrandInfoURL },
  { label: '工程质保期(年):', value: ({ service }) => service.projectWarrantyPeriod },
  { label: '充电桩销售方:', value: ({ pile }) => codeText(seller, pile.seller) },
  ...only(weSell, { label: '桩商品:', value: ({ pile }) => pile.saleName }),
  { label: '充电桩类型:', value: ({ pile }) => pile.chargerType },
  { label: '电桩质保期（年）：', value: ({ pile }) => pile.pileWarrantyPeriod },
  ...only(
    weSell,
    { label: '桩来源：', value: ({ pile }) => codeText(goodsSource, pile.goodsSource) },
    { label: `${ownBrand}桩编码：`, value: ({ unit }) => unit.materialNo },
  ),
  ...only(
    ({ pile }) => pile.seller === Seller.other,
    { label: '代管桩物料:', value: ({ unit }) => unit.materialName },
    { label: '代管桩编码:', value: ({ unit }) => unit.materialNo },
  ),
  ...only(
    isInstalled,
    { label: '出货仓库:', value: ({ unit }) => unit.warehouseName },
    { label: '车主是否自布线:', value: ({ business }) => textAnswer(business.chpIsSelfWiring) },
  ),
]

const accessoryLine = ({
  accessoriesType,
  notUsed,
  actualUsage,
  brand,
  brandRemark,
  specifications,
}: Accessory) => [
  accessoriesType,
  notUsed ? '未使用/用户自备' : actualUsage,
  brand === '其他' ? joined([brand, brandRemark], ':') : brand,
  specifications,
]

export const accessories: Table = {
  title: '辅料信息:',
  columns: [
    ['辅料类目', 26],
    ['数量', 34],
    ['品牌', 20],
    ['规格', 20],
  ],
  lines: (view) =>
    ((isInstalled(view) && view.business.chpAccessories) || [])
      .filter((row) => isRecordedAccessory(row, view.business.chpSurveyInfo?.installType))
      .map(accessoryLine),
}

const weCollect = ({ order, addOn }: OrderView) =>
  hasAddOn(addOn) && order.workFeeInfo?.payTypeName === settledOnSite && order.additionalFeePayee === ownPayee

export const feeRows: Row[] = [
  { label: '是否存在增项：', value: ({ addOn }) => textAnswer(addOn?.extraJsonModel?.isExistsAdditionFee) },
  ...only(
    ({ addOn }) => hasAddOn(addOn),
    {
      label: '车主增项费（元）：',
      main: true,
      value: ({ addOn }) => (Number(addOn?.price) >= 0 ? addOn?.price : undefined),
    },
    { label: '增项明细：', value: ({ addOn }) => addOn?.extraJsonModel?.additionFeeDetail },
  ),
  { label: '增项结算路径：', value: ({ service }) => service.settleRoad },
  { label: '结算方式：', value: ({ order }) => order.workFeeInfo?.payTypeName },
  { label: '增项结算修改原因：', value: ({ order }) => settlementRemark(order)?.remark },
  ...only(
    weCollect,
    { label: '付款方式：', value: ({ addOn }) => codeText(paySource, addOn?.paySource) },
    ...only(({ addOn }) => addOn?.paySource === PaySource.code, {
      label: '付款状态：',
      value: ({ addOn }) => codeText(payItemStatus, addOn?.payItemStatus),
    }),
    ...only(
      ({ addOn }) => addOn?.paySource === PaySource.transfer,
      { label: '打款人：', value: ({ addOn }) => addOn?.offlinePayer },
      { label: '打款时间：', value: ({ addOn }) => dayOrBlank(addOn?.payTime) },
    ),
  ),
]

export const serviceRows: Row[] = [
  { label: '服务商品：', value: ({ service }) => service.saleName },
  ...workRows('施工人员：', '施工完成时间：'),
]

const isRepair = ({ order }: OrderView) =>
  subjectHeld(order, overhaulSubjectCode) && !!order.workBussinessModel?.workBussinessJsonModel

export const repairRows: Row[] = only(
  isRepair,
  { label: '物流单号：', value: ({ business }) => business.chpLogisticsNum },
  { label: '故障件SN：', value: ({ business }) => business.chpMaterialSN },
  {
    label: '新物料SN：',
    value: ({ pile, takesMaterials }) => (takesMaterials ? undefined : pile.chpNewMaterialSN),
  },
  {
    label: '出货仓库：',
    value: ({ pile, takesMaterials }) => (takesMaterials ? pile.chpShippingWarehouse : undefined),
  },
)

export const usedMaterials: Table = {
  title: '所用仓库物料：',
  columns: [
    ['新物料名称', 44],
    ['编码', 40],
    ['数量', 16],
  ],
  lines: (view) =>
    isRepair(view) && view.takesMaterials
      ? view.materials.map(({ materialName, materialNo, amount }) => [
          materialName,
          materialNo || '无编码',
          amount,
        ])
      : [],
}
