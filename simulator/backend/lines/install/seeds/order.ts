import type {
  GoodsEntry,
  GoodsRow,
  OrderRecord,
  PartnerRow,
} from '../../../../../src/api/install/orderRecord'
import type { ResourceItem } from '../../../../../src/api/resource'
import { people } from '../../../../shared/people'
import { merge } from '../../../merge'
import { actorOf } from '../../../workflow'
import type { Activity, DemoOrder } from '../../../world'
import { materials } from '../../../data/stock'
import { clientFields } from '../../../data/customers'

type Changes = {
  [Part in keyof OrderRecord]?: OrderRecord[Part] extends unknown[] | null | undefined
    ? OrderRecord[Part]
    : Partial<OrderRecord[Part]>
}

let pictures = 0

/** A stored file. `sourceType` is the stage of the order that it belongs to; each screen shows those of its stage. */
export const photo = (resourceName: string, sourceType = 0, fileType = 'jpg'): ResourceItem => {
  const id = `R${++pictures}`
  const url = `/phone/files/${resourceName || '现场照片'}.${fileType}`
  return {
    id,
    resourceId: id,
    resourceName,
    filename: resourceName || null,
    url,
    fileType,
    sourceType,
    remark: null,
  }
}

const ownBrand = { brandId: 'DD0999999991', brandCode: 'PP001001', brandName: 'Varnok' }

/** A goods with the pieces of its device groups. */
export const deviceGoods = (
  name: string,
  pieces: GoodsRow[],
  line: GoodsEntry['workGoodsInfo'] = {},
): GoodsEntry => ({
  workGoodsInfo: {
    id: `W-${name}`,
    goodsId: 'G1',
    goodsName: name,
    goodsSource: 0,
    goodsType: 0,
    goodsAmount: 1,
    ...ownBrand,
    ...line,
  },
  workGoodsDetail: pieces.map((row) => ({ workGoodsId: line?.id ?? `W-${name}`, ...row })),
})

const piece = (
  groupCode: number | string,
  materialTypeCode: string,
  materialName: string,
  materialNo: string,
) => ({
  id: `D-${groupCode}-${materialNo || materialName}`,
  groupCode,
  materialTypeCode,
  materialName,
  materialNo,
  warehouseId: materialNo ? 'WH1' : null,
  isCodeSingle: 1,
})

export const device = (group: number | string, no = '', more: GoodsRow = {}): GoodsRow => ({
  ...piece(group, '010101', '有线定位终端 W200', no),
  materialId: more.materialName?.includes('无线') ? materials.wireless : materials.wired,
  actualMaterialName: '有线定位终端 W200',
  workResourceInfo: [],
  ...more,
})
export const simCard = (group: number | string, no = '', more: GoodsRow = {}): GoodsRow => ({
  ...piece(group, '01020804', '物联网卡', no),
  materialId: materials.card,
  ...more,
})
export const accessory = (group: number | string, materialName: string): GoodsRow =>
  piece(group, '0103', materialName, '')

/** A goods of the orders that partners work on, with one result row. */
export const partnerGoods = (name: string, row: PartnerRow = {}): GoodsEntry => ({
  workGoodsInfo: { id: `W-${name}`, goodsName: name, saleName: name, goodsType: 0, goodsAmount: 1 },
  workGoodsDetailOther: [
    {
      id: `O-${name}`,
      groupCode: 1,
      materialTypeCode: '010101',
      materialName: name,
      actualMaterialName: name,
      workGoodsDetailExtra: [
        { materialName: '设备编码', materialNo: '' },
        { materialName: '卡号', materialNo: '' },
      ],
      workGoodsDetailOtherInfo: {},
      ...row,
    },
  ],
})

const later = (time: string, hours: number) =>
  new Date(Date.parse(`${time}Z`) + hours * 3_600_000).toISOString().slice(0, 19)

const stages = [
  { stepType: 'Submit', message: '提交工单完成', who: people.gus },
  { stepType: 'Accept', message: '接单完成', who: people.anna },
  { stepType: 'Build', message: '提交处理结果完成', who: people.anna },
  { stepType: 'Audit', message: '审核通过', messageType: 'QnAudit', who: people.fay },
]
const stagesDone: Record<number, number> = { 6: 2, 7: 3, 8: 3, 9: 4, 11: 4, 12: 3 }

const logUntil = (status: number, createdAt: string): Activity[] =>
  stages.slice(0, stagesDone[status] ?? 1).map(({ who, ...stage }, place) => ({
    ...stage,
    status: 'ACCEPTED',
    createdAt: later(createdAt, place * 3),
    remark: '',
    fullName: who.displayName,
    actors: [actorOf(who)],
  }))

/** An order of the install family with ordinary values for all that is not told. */
export function installOrder(
  id: string,
  orderType: string,
  status: number,
  changes: Changes = {},
  more: Partial<DemoOrder> = {},
): DemoOrder {
  const record: OrderRecord = {
    workOrderInfo: {
      id,
      appCode: id,
      orderType,
      deleted: 0,
      sourceType: 0,
      ...clientFields(changes.workOrderInfo?.custStoreId ?? 'S1'),
      linkMan: '李娜',
      linkTel: '13812345678',
      installTime: '2026-12-28T10:30:00',
      proCode: '320000',
      proName: '江苏省',
      cityCode: '320500',
      cityName: '苏州市',
      areaCode: '320506',
      areaName: '吴中区',
      installAddress: '东吴北路299号吴中大厦地下停车场B2层',
      remark: null,
      preCustStoreName: null,
      secondLinkMan: null,
      secondLinkTel: null,
      warehouseId: 'WH1',
      warehouseName: '苏州一级仓',
      createdAt: '2024-05-20T09:12:00',
    },
    workServiceInfo: {
      privoder: 0,
      serviceType: 4,
      ifCentralized: 0,
      ifDoortoDoor: 0,
      carServiceRelation: 1,
    },
    workCarInfo: {
      userName: '李娜',
      userTel: '13812345678',
      vinNumber: 'LSVAB2BR6KN123456',
      plateNumber: '苏E7K2M9',
      carFullName: '大众/帕萨特/2023款 330TSI 豪华版',
      carType: 1,
      actualVinNumber: null,
      verifyVinNumber: null,
      engineNumber: null,
      color: null,
    },
    workGoodsInfo: [],
    workResourceInfo: [],
    workFeeInfo: { payType: 1, payTypeName: '客户自付', payStatus: 1, price: 260, payAblePrice: 260 },
    workFeeItem: null,
    custColumnInfo: null,
    workNewCarInfo: null,
    workTagInfo: null,
    workSaleInfo: null,
    workOrderTagInfo: null,
    remarkInfoList: null,
    operatingInfo: null,
    checkOrderResultList: null,
    postFillWorkOrder: 0,
    signType: 1,
  }
  merge(record, changes)
  Object.assign(record.workServiceInfo!, { workOrderId: id })
  const activities = logUntil(status, record.workOrderInfo.createdAt ?? '')
  return { id, line: 'install', orderType, status, record, activities, actors: [], ...more }
}
