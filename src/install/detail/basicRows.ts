import { always, type InfoRow } from '@/components/cards/infoRow'
import { bridge } from '@/shell/bridge'
import { joined, minuteOrBlank, spaced } from '@/shell/display'
import { install, overhaul, partnerTypes, removal } from '../orderTypes'
import { clientColumns, type OrderView } from './orderView'

const overhaulKinds = ['贷前检修', '理赔检修', '上报数据异常检修', '贷后预警检修', '贷后离线检修']
const businessTags = ['CYC', 'SYC', 'TZC']

const yesNo = (value: unknown) => (value === 1 ? '是' : '否')

/** This client's customers are called through a virtual number, and their own one stays hidden. */
const hidesNumber = ({ openedAs, traits }: OrderView) => openedAs === install && traits.privacyCall
const openNumber = (view: OrderView) => (hidesNumber(view) ? undefined : view.info.linkTel)

/** Remarks of type 6, such as the reason why a new order is not settled in its unit's usual way. */
const specialRemark = ({ order, knowsFeeItems }: OrderView) =>
  (knowsFeeItems ? (order.remarkInfoList ?? []) : [])
    .filter(({ type, remark }) => type === 6 && remark)
    .map(({ remark }) => remark)
    .join('；')

function customerRemark(view: OrderView): string {
  const { remark, secondLinkMan, secondLinkTel } = view.info
  const contact = [secondLinkMan && `第二联系人：${secondLinkMan}`, secondLinkTel && '第二联系人电话：']
  const first = joined([remark || joined(contact, ' '), secondLinkTel], remark ? ' ' : '')
  return joined([first, specialRemark(view)], '；')
}

export const basicRows: InfoRow<OrderView>[] = [
  { label: '工单编号', main: true, value: ({ info }) => info.appCode },
  { label: '客户', value: ({ info }) => info.customerName },
  {
    label: '客户推送门店',
    value: ({ info }) => info.preCustStoreName,
    when: ({ is, info }) => is(install) && info.sourceType !== 0,
  },
  { label: '门店', value: ({ info }) => info.custStoreName, tags: (view) => clientColumns(view, '标记') },
  { label: '结算单位', value: ({ info }) => info.custSettleName },
  {
    label: '联系人',
    main: true,
    value: (view) => spaced(view.info.linkMan, openNumber(view)),
    when: ({ info }) => info.linkMan || info.linkTel,
    dial: openNumber,
    copy: (view) => (hidesNumber(view) ? undefined : `${view.info.linkMan ?? ''}${view.info.linkTel ?? ''}`),
    link: (view) =>
      hidesNumber(view)
        ? {
            text: '点击拨打虚拟号',
            open: () => void bridge.getVirtualNumber(view.info.id, view.info.customerId ?? ''),
          }
        : undefined,
  },
  { label: '上门时间', main: true, value: ({ info }) => minuteOrBlank(info.installTime) },
  {
    label: '施工地点',
    value: ({ info }) => [info.proName, info.cityName, info.areaName, info.installAddress].join(''),
    when: ({ info }) => info.proName,
  },
  {
    label: '合同编号',
    value: (view) => clientColumns(view, '合同编号'),
    when: ({ is, traits }) => is(install) && traits.contractNumber,
  },
  {
    label: '业务类型',
    value: ({ order }) =>
      (order.workOrderTagInfo ?? [])
        .filter(({ typeCode }) => businessTags.includes(typeCode ?? ''))
        .map(({ typeName }) => typeName),
    when: ({ is, traits }) => is(install) && traits.businessType,
  },
  {
    label: '拆除原因',
    value: ({ order }) => order.workSaleInfo?.reason,
    when: ({ is, order }) => is(removal) && order.workSaleInfo,
  },
  {
    label: '是否需要电呼',
    value: ({ info }) => (info.isUrgent === 1 ? '不电呼' : '电呼'),
    when: ({ is }) => is(overhaul),
  },
  {
    label: '检修类别',
    value: ({ order }) => overhaulKinds[parseInt(String(order.workTagInfo?.valueCode)) - 1],
    when: ({ is, order }) => is(overhaul) && order.workTagInfo,
  },
  {
    label: '服务是否与车相关',
    value: ({ service }) => yesNo(service.carServiceRelation),
    when: ({ is, order }) => is(...partnerTypes) && order.workServiceInfo,
  },
  { label: '后补工单', value: ({ order }) => yesNo(order.postFillWorkOrder), when: always },
  { label: '客户备注', value: customerRemark, dial: ({ info }) => info.secondLinkTel },
]
