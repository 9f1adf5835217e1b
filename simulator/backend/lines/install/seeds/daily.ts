import type { CheckResult, OrderRecord } from '../../../../../src/api/install/orderRecord'
import { people } from '../../../../shared/people'

import { actorOf } from '../../../workflow'
import type { Feature } from '../../../feature'
import type { DemoOrder, World } from '../../../world'
import { accessory, device, deviceGoods, installOrder, partnerGoods, photo, simCard } from './order'
import { goods } from '../../../data/stock'

/** Who is visited, where, and for which car. */
interface Visit {
  client: [name: string, phone: string]
  place: [
    proCode: string,
    proName: string,
    cityCode: string,
    cityName: string,
    areaCode: string,
    areaName: string,
  ]
  address: string
  car: [plateNumber: string, vinNumber: string, carFullName: string]
  remark?: string
}

const visits: Visit[] = [
  {
    client: ['陈建军', '13951270846'],
    place: ['320000', '江苏省', '320500', '苏州市', '320571', '苏州工业园区'],
    address: '星湖街328号创意产业园12栋地下车库东侧入口（保安亭登记后左转，车位B2-117）',
    car: ['苏E8K2M6', 'LSGBL5334HF107246', '别克/君威/2021款 552T 豪华型'],
  },
  {
    client: ['欧阳雪梅', '18662210375'],
    place: ['320000', '江苏省', '320100', '南京市', '320115', '江宁区'],
    address: '秣周东路9号无线谷科技园',
    car: ['苏AD73916', 'LVGBPB9E5PG048817', '丰田/汉兰达/2023款 双擎 2.5L 四驱尊贵版 7座'],
    remark:
      '客户白天上班，只能在午休12:00至13:30或18:30以后施工；车辆停在公司地下二层，需提前半小时电话联系，由客户下楼带入。请务必带鞋套和防护垫，客户对内饰要求较高，拆装饰板前先拍照确认原有划痕。',
  },
  {
    client: ['马志远', '13605718822'],
    place: ['330000', '浙江省', '330100', '杭州市', '330108', '滨江区'],
    address: '江南大道588号恒鑫大厦地面停车场',
    car: ['浙AF90T5', 'LFV2A21J6N4031592', '大众/迈腾/2022款 330TSI DSG 领先型'],
    remark: '到达前请先短信联系',
  },
  {
    client: ['张丽', '15155129066'],
    place: ['340000', '安徽省', '340100', '合肥市', '340104', '蜀山区'],
    address: '望江西路与怀宁路交口西南角顺达二手车市场A区3排16号',
    car: ['皖A3Y7Q8', 'LBEHDAEB1HY215503', '现代/途胜/2018款 280TGDi 双离合智能型'],
  },
]

const ownTeam = {
  privoder: 0,
  serviceType: 4,
  serviceCode: people.anna.userName,
  serviceName: people.anna.displayName,
}
const paid = { payType: 3, payTypeName: '现场收款', payStatus: 1, price: 180, payAblePrice: 180 }
const monthly = { payType: 2, payTypeName: '周期结算', payStatus: 0, price: 0, payAblePrice: 0 }
const unpaid = { payType: 1, payTypeName: '客户自付', payStatus: 0, price: 0, payAblePrice: 180 }

const checks: [name: string, remark: string, parts?: string[]][] = [
  ['车身检测', '右后门下沿补漆', ['右后门', '右后翼子板']],
  ['漆面检测', ''],
  ['事故检测', ''],
  ['泡水/火烧检测', ''],
  ['内部检测', '驾驶席座椅轻微磨损', ['驾驶席座椅']],
  ['发动机/底盘检测', ''],
  ['车况综述', '整车车况良好，外观有两处补漆，机械部分运转正常，保养记录齐全。'],
]

const checkResults = (): CheckResult[] =>
  checks.map(([checkTypeDesc, remark, parts = []], place) => ({
    id: place + 1,
    checkTypeCode: String(place + 1),
    checkTypeDesc,
    resultResouceInfo: parts.map((part) => photo(part)),
    checkDetailJson: JSON.stringify({
      checkTypeCode: String(place + 1),
      checkTypeDesc,
      exceptionCode: parts.length ? '2' : '1',
      exceptionDesc: place === 6 ? '' : parts.length ? '存在异常' : '无异常',
      parts: parts.map((_, part) => part + 1),
      partsString: parts.join(','),
      remark,
    }),
  }))

const wired = (no = '') =>
  deviceGoods('有线定位终端 W200', [
    device(1, no && '860006', {
      locationName: no && '仪表台左侧下方',
      workResourceInfo: no ? [photo('设备安装位置照片')] : [],
    }),
    simCard(1, no && '1440005'),
    { ...accessory(1, '继电器线束'), isCodeSingle: 0 },
  ])

const wireless = (no = '') =>
  deviceGoods('无线定位终端 N35', [
    device(2, no && '860102', {
      materialName: '无线定位终端 N35',
      actualMaterialName: '无线定位终端 N35',
      locationName: no && '后排座椅下方',
    }),
  ])

const overhauled = () =>
  deviceGoods('有线定位终端 W200', [
    device(1, '860001', {
      locationName: '仪表台左侧下方',
      reason: '设备连续7天未上报位置，主电断开报警频繁',
      workResourceInfo: [photo('原安装位置', 1), photo('检修照片')],
      fixDetailInfo: {
        fixPlanCode: 'JX030100-F02',
        fixPlanName: '更换设备',
        fixDescName: '设备进水，主板腐蚀',
        isLoss: 0,
        brandCode: 'PP001001',
        brandName: 'Varnok',
        newMaterialName: '有线定位终端 W200',
        newMaterialNo: '860008',
        newLocationName: '中控台内部，靠近空调风道右侧支架',
      },
    }),
    simCard(1, '1440001', { fixDetailInfo: { newMaterialName: '物联网卡', newMaterialNo: '1440006' } }),
  ])

const film = () =>
  goods
    .filter(({ GoodsType }) => GoodsType === '13')
    .slice(0, 2)
    .map(({ Id, GoodsId, GoodsName, SaleName, GoodsPrice }) => ({
      workGoodsInfo: {
        id: `W-${GoodsId}`,
        brandId: 'DD0999999991',
        brandName: 'Varnok',
        goodsPriceId: Id,
        goodsId: GoodsId,
        goodsName: GoodsName,
        saleName: SaleName,
        goodsPrice: GoodsPrice,
      },
    }))

type Rest = Omit<Parameters<typeof installOrder>[3] & object, 'workOrderInfo'> & {
  order?: Partial<OrderRecord['workOrderInfo']>
  actors?: DemoOrder['actors']
}

/** An ordinary week: every order type, at the stages in which people meet it. */
function orders(world: World): DemoOrder[] {
  let number = 0

  const daily = (orderType: string, status: number, rest: Rest = {}): DemoOrder => {
    const place = number++
    const { client, place: region, address, car, remark = '' } = visits[place % visits.length]
    const { order, actors, ...changes } = rest
    const createdAt = world.day(
      status > 6 ? -3 : -1,
      `${String(8 + (place % 9)).padStart(2, '0')}:1${place % 6}`,
    )
    return installOrder(
      `${orderType}-${status}`,
      orderType,
      status,
      {
        workServiceInfo: { ...(status >= 6 && ownTeam), carServiceRelation: 1 },
        ...changes,
        workOrderInfo: {
          appCode: `GD${createdAt.slice(0, 10).replaceAll('-', '')}${String(1000 + place * 37)}`,
          custStoreId: ['S1', 'S2', 'S3', 'S5'][place % 4],
          linkMan: client[0],
          linkTel: client[1],
          proCode: region[0],
          proName: region[1],
          cityCode: region[2],
          cityName: region[3],
          areaCode: region[4],
          areaName: region[5],
          installAddress: address,
          installTime: world.day(status > 6 ? -1 : (place % 3) + 1, place % 2 ? '14:00' : '10:30'),
          remark,
          createdAt,
          ...order,
        },
        workCarInfo: {
          userName: client[0],
          userTel: client[1],
          carType: (place % 2) + 1,
          plateNumber: car[0],
          vinNumber: car[1],
          carFullName: car[2],
          ...changes.workCarInfo,
        },
      },
      { actors: actors ?? (status === 4 || status === 6 ? [actorOf(people.anna)] : []) },
    )
  }

  const photos = () => [photo('车头45度照片'), photo('车架号照片'), photo('仪表台'), photo('')]

  return [
    // This order can go through its whole workflow: dispatched, accepted, recorded, paid, submitted.
    installOrder('R-6102-3', '6102', 3, {
      workOrderInfo: { appCode: 'AZ20261226000118', createdAt: '2026-12-26T08:05:00', custStoreId: 'S2' },
      workServiceInfo: { carServiceRelation: 1 },
      workFeeInfo: { ...unpaid, payAblePrice: 260 },
      workGoodsInfo: [partnerGoods('有线定位终端（客户自带）')],
      signType: 2,
    }),
    daily('0101', 3, { workFeeInfo: monthly, workGoodsInfo: [wired(), wireless()] }),
    daily('0101', 4, { workFeeInfo: unpaid, workGoodsInfo: [wired()] }),
    daily('0101', 6, {
      workFeeInfo: unpaid,
      workGoodsInfo: [wired(), wireless()],
      order: { custStoreId: 'S6' },
      custColumnInfo: [{ typeName: '合同编号', value: 'AQ-2026-SH-0098127' }],
    }),
    daily('0101', 9, {
      workFeeInfo: paid,
      workGoodsInfo: [wired('yes'), wireless('yes')],
      workResourceInfo: photos(),
      custColumnInfo: [{ typeName: '标记', value: '重点客户' }],
    }),
    daily('0102', 5, {
      workFeeInfo: monthly,
      workTagInfo: { valueCode: '5' },
      workGoodsInfo: [wired('yes')],
    }),
    daily('0102', 6, {
      workFeeInfo: unpaid,
      workTagInfo: { valueCode: '3' },
      workGoodsInfo: [wired('yes')],
    }),
    daily('0102', 9, {
      workFeeInfo: paid,
      workTagInfo: { valueCode: '3' },
      workGoodsInfo: [overhauled()],
      workResourceInfo: photos(),
    }),
    daily('0103', 6, {
      workFeeInfo: { ...unpaid, payType: 3, payTypeName: '现场收款' },
      workSaleInfo: { reason: '贷款结清' },
      workGoodsInfo: [wired('yes')],
    }),
    daily('0103', 8, {
      workFeeInfo: paid,
      workSaleInfo: { reason: '车辆出售' },
      workGoodsInfo: [
        deviceGoods('有线定位终端 W200', [
          device(1, '860007', { tearResult: 0, reason: '客户拒绝拆除饰板' }),
        ]),
      ],
      workResourceInfo: photos(),
    }),
    daily('0104', 6, {
      workFeeInfo: unpaid,
      workNewCarInfo: { vinNumber: 'LFPH3ACC8P1A60214', carFullName: '奔腾/T77/2023款 PRO 1.5T' },
      workGoodsInfo: [wired('yes')],
    }),
    daily('0301', 6, { workFeeInfo: monthly, workGoodsInfo: film() }),
    daily('1404', 6, {
      workCarInfo: { color: '星夜黑', engineNumber: 'G4FJ-JW518903' },
      checkOrderResultList: [],
    }),
    daily('1404', 9, {
      workCarInfo: { color: '珍珠白', engineNumber: 'EA211-DLF-730215' },
      custColumnInfo: [
        { typeCode: 'registerDate', typeName: '上牌日期', value: '2021-3-9' },
        { typeCode: 'usingNature', typeName: '使用性质', value: '非营运' },
        { typeCode: 'watcheMileage', typeName: '表显里程', value: '48200' },
        { typeCode: 'checkMileage', typeName: '检测里程', value: '48316' },
      ],
      checkOrderResultList: checkResults(),
      workResourceInfo: photos(),
    }),
    daily('6101', 6, {
      workFeeInfo: unpaid,
      workGoodsInfo: [partnerGoods('车辆年检代办'), partnerGoods('钥匙寄存')],
    }),
    daily('6102', 4, { workFeeInfo: unpaid, workGoodsInfo: [partnerGoods('行车记录仪 D6')] }),
    daily('6102', 9, {
      workFeeInfo: paid,
      workResourceInfo: photos(),
      workGoodsInfo: [
        partnerGoods('行车记录仪 D6', {
          workGoodsDetailExtra: [{ materialName: '设备编码', materialNo: 'D6-20261187' }],
          workGoodsDetailOtherInfo: { locationName: '前挡风玻璃后视镜右侧' },
        }),
      ],
    }),
    daily('6103', 6, { workFeeInfo: unpaid, workGoodsInfo: [partnerGoods('行车记录仪 D6')] }),
    daily('6104', 6, { workFeeInfo: monthly, workGoodsInfo: [partnerGoods('车载定位器 T1')] }),
    daily('6105', 3, { workFeeInfo: monthly, workGoodsInfo: [partnerGoods('车载定位器 T1')] }),
    daily('0102', 10, {
      workFeeInfo: monthly,
      workTagInfo: { valueCode: '4' },
      order: { custStoreId: 'S7', deleted: 1 },
      workGoodsInfo: [wired('yes')],
    }),
  ]
}

export default { orders } satisfies Feature
