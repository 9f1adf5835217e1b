import type { Accessory, GoodsEntry } from '../../../../src/api/charging/orders'
import { people } from '../../../shared/people'
import { keepAnswers } from '../../common/dynamicForm'
import type { Feature } from '../../feature'
import { settings } from '../../settings'
import type { World } from '../../world'
import { file } from '../general/order'
import { afterSaleSteps } from './line'
import { chargingOrder, type PileDemo } from './order'
import { afterSale, subjects, type Parts } from './record'

const { userId, userName, displayName } = people.dora
const brand = settings.QNINFOS_BRANDNAME

const road: NonNullable<PileDemo['done']> = [
  ['Accept', '接单完成'],
  ['', '首联完成'],
  ['Build', '勘测完成'],
  ['', '勘测质检通过'],
  ['InstallBuild', '安装完成'],
  ['Audit', '审核通过'],
]
const repairRoad: typeof road = [road[0], ['Build', '提交处理结果完成'], road[5]]

const pile = (stored: object = {}): GoodsEntry => ({
  goodsInfoModel: {
    goodsType: 0,
    seller: 0,
    goodsSource: 0,
    saleName: '7kW 交流桩（标准版）',
    extraJsonModel: { chargerType: '交流桩', pileWarrantyPeriod: '2' },
  },
  workGoodsDetailList: [
    { type: 3, materialId: 'M-PILE', materialName: '7kW 交流充电桩', isCodeSingle: 1, ...stored },
  ],
})

const service: GoodsEntry = {
  goodsInfoModel: {
    goodsType: 29,
    brandName: '星驰汽车',
    brandCode: 'PINPA000',
    saleName: '30 米安装套包',
    extraJsonModel: {
      power: '7',
      powerCode: 'GONGL001',
      firstPartySettleLength: '30',
      firstPartySettleLengthCode: 'TCCDU001',
      packageLength: 30,
      projectWarrantyPeriod: 2,
      settleRoad: `C端->${brand}`,
      chpBrandInfoURL: 'https://docs.example.com/brands/xingchi/installation-standard',
    },
  },
  workGoodsDetailList: [],
}

const accessories: Accessory[] = [
  { accessoriesType: '充电桩', deliveryMethod: '甲方提供-推广出库' },
  { accessoriesType: '充电桩立柱', deliveryMethod: '甲方提供-推广出库' },
  {
    accessoriesType: '漏保',
    accessoriesTypeCode: 'LB',
    deliveryMethod: '安装人员自备-不出库',
    actualUsage: 2,
    notUsed: false,
    unit: '个',
    brand: '其他',
    brandRemark: '宁安',
    specifications: '2P 40A',
  },
  { accessoriesType: '电缆', deliveryMethod: '其他' },
]

const business = { role: 2, chpCarVinNumber: 'LXC3E2EA8P1038846' }
const workedBy = (world: World) => ({
  serviceId: userId,
  serviceCode: userName,
  serviceName: displayName,
  completeTime: world.day(-1, '20:45'),
})

/** What an installation holds after each of its steps. */
function stagesOf(world: World) {
  const placed: Parts = {
    serviceSubjectList: [subjects.install],
    goodsInfoModelList: [pile(), service],
    workBussinessModel: { workBussinessJsonModel: business },
    workFeeInfo: { payTypeName: '现场结算' },
    workFeeItemList: [
      { feePurpose: '增项费用', payItemStatus: 0, extraJsonModel: { isExistsAdditionFee: '0' } },
    ],
  }
  const survey = {
    surveyMethod: 2,
    surveyName: displayName,
    surveycode: userName,
    surveyTime: world.day(-1, '19:00'),
  }
  const surveyed: Parts = {
    ...placed,
    chpWorkOrderInfo: { ...survey, surveyResult: true, isInstalledSelf: true },
  }
  const refused: Parts = {
    ...placed,
    chpWorkOrderInfo: { ...survey, surveyResult: false, resultReason: '小区配电容量不足，物业不同意施工' },
  }
  const installed: Parts = {
    ...surveyed,
    chpWorkOrderInfo: { ...surveyed.chpWorkOrderInfo, distance: 12.5 },
    workServiceInfo: workedBy(world),
    goodsInfoModelList: [
      pile({ materialNo: 'PC-004', warehouseId: 'W11', warehouseName: '杭州余杭充电桩仓' }),
      service,
    ],
    workBussinessModel: {
      workBussinessJsonModel: {
        ...business,
        chpSurveyInfo: { installType: '壁挂' },
        chpIsSelfWiring: '0',
        chpAccessories: accessories,
      },
    },
    additionalFeePayee: `${brand}收款`,
    workFeeItemList: [
      {
        feePurpose: '增项费用',
        price: 360,
        paySource: 1,
        payItemStatus: 1,
        extraJsonModel: { isExistsAdditionFee: '1', additionFeeDetail: '超出套包电缆 8 米，穿墙打孔 1 处' },
      },
    ],
  }
  return { placed, surveyed, refused, installed }
}

function installations(world: World): PileDemo[] {
  const { placed, surveyed, refused, installed } = stagesOf(world)
  const files = [file(28, '授权书'), file(32, '车位照片'), file(34, '增项确认单'), file(33, '桩体照片')]
  const at = (status: number, steps: number, name: string, address: string, parts: Parts): PileDemo => ({
    id: `CP-${status}`,
    status,
    contact: [name, `1377739${String(status * 137).padStart(4, '0')}`],
    address,
    parts,
    done: road.slice(0, steps),
    files: files.slice(0, steps < 3 ? 1 : steps < 5 ? 2 : 4),
  })
  const putOff = {
    id: 'CP-32/0',
    createdAt: world.day(0, '08:10'),
    operatorName: displayName,
    appointStatus: 1,
    failText: '客户原因',
    remark: '车主出差，改到明天下午',
    changeRemark: '上门时间从今天 10:00改为明天 14:30',
  }
  return [
    { ...at(4, 0, '何先生', '文一西路998号海创园小区地下一层 A-037 车位', placed), id: 'C-1' },
    at(3, 0, '沈女士', '良睦路1399号梦想小镇人才公寓 B2-118', placed),
    { ...at(21, 1, '高先生', '余杭塘路2318号翡翠城3期 B1-206', placed), remark: '工作日 18 点后方便接电话' },
    at(24, 2, '唐女士', '荆长路590号西溪八方城 7 幢地面车位', placed),
    {
      ...at(26, 2, '许先生', '五常大道168号和家园 B2-077', {
        ...placed,
        chpWorkOrderInfo: { surveyMethod: 2 },
      }),
      files: files.slice(0, 2),
    },
    at(25, 3, '韩先生', '高教路970号西溪华东园 B1-019', surveyed),
    { ...at(32, 4, '冯女士', '古墩路1899号良渚文化村竹径茶语 12 号车库', surveyed), feedback: [putOff] },
    at(31, 5, '曹先生', '爱橙街198号未来悦 B2-341', installed),
    at(9, 6, '彭女士', '向往街1008号乐富海邦园 B1-152', installed),
    {
      ...at(27, 3, '董先生', '禹航路66号凤凰家园 4 幢', refused),
      done: [...road.slice(0, 3), ['', '取消接单'], ['', '工单完成']],
    },
    at(10, 2, '袁先生', '闲林东路18号山水人家 B1-008', placed),
  ]
}

function repairs(world: World): PileDemo[] {
  const goods = (saleName: string, first: GoodsEntry = {}): GoodsEntry[] => [
    { goodsInfoModel: { goodsType: 0 }, workGoodsDetailList: [], ...first },
    { goodsInfoModel: { goodsType: 29, saleName }, workGoodsDetailList: [] },
  ]
  const asked = (subject = subjects.overhaul): Parts => ({
    serviceSubjectList: [subject],
    workSubjectSummary: { subjectNameSummary: subject.subjectName },
    goodsInfoModelList: goods('上门服务'),
  })
  const worked = { workServiceInfo: workedBy(world), chpWorkOrderInfo: { distance: 8 } }
  const warehouse = { warehouseId: 'W12', warehouseName: '杭州萧山备件仓' }
  const repaired: Parts = {
    ...asked(),
    ...worked,
    workBussinessModel: {
      workBussinessJsonModel: {
        chpActualSolutionCode: '更换配件',
        chpLogisticsNum: 'YD7731205548',
        chpMaterialSN: 'MB-77120',
      },
    },
    goodsInfoModelList: goods('上门服务', {
      goodsInfoModel: {
        goodsType: 0,
        extraJsonModel: { chpShippingWarehouseId: 'W12', chpShippingWarehouse: warehouse.warehouseName },
      },
      workGoodsDetailList: [
        { materialId: 'M-BOARD', materialName: '主控板', isCodeSingle: 1, materialNo: 'MB-104', amount: 1 },
        { materialId: 'M-SEAL', materialName: '防水密封圈', isCodeSingle: 0, materialNo: null, amount: 4 },
      ].map((row) => ({ type: 3, ...warehouse, ...row })),
    }),
  }
  const at = (status: number, steps: number, name: string, address: string, parts: Parts): PileDemo => ({
    id: `AS-${status}`,
    orderType: afterSale,
    status,
    contact: [name, `1395713${String(status * 211).padStart(4, '0')}`],
    address,
    parts,
    done: repairRoad.slice(0, steps),
    files: steps > 1 ? [file(28, '故障照片'), file(33, '维修后照片')] : [file(28, '故障照片')],
  })
  const tb_workbussinessjsoninfo = {
    'BussinessJson.chpFaultType': '无法充电',
    'BussinessJson.chpFaultPhenomenon': '插枪后指示灯不亮',
    'BussinessJson.chpActualSolutionCode': '更换配件',
  }
  keepAnswers(world, 'AS-11', {
    formCode: 'ChargerAfterSaleOrdeForm',
    data: { controlsData: { tb_workbussinessjsoninfo } },
  })
  return [
    at(4, 0, '邓先生', '文二西路808号西溪山庄 9 号车库', asked()),
    // For repairs of this store's client, no materials are taken from our warehouses.
    { ...at(12, 1, '蒋女士', '绿汀路21号奥克斯时代未来之城 B2-063', asked()), storeId: 'S3' },
    at(11, 2, '余先生', '创景路299号东原印未来 B1-211', repaired),
    at(9, 3, '潘女士', '联创街77号金成英特学府 B1-090', { ...asked(subjects.moving), ...worked }),
  ]
}

/** An installation of a pile that we only keep for the client. The add-on fee is to be paid by transfer. */
function inEscrow(world: World): PileDemo {
  const goodsInfoModel = { goodsType: 0, seller: 1, extraJsonModel: { chargerType: '交流桩' } }
  return {
    id: 'CP-132',
    status: 32,
    contact: ['贺先生', '13777390132'],
    address: '海曙路66号云城华府 B1-132',
    done: road.slice(0, 4),
    parts: {
      ...stagesOf(world).surveyed,
      goodsInfoModelList: [{ goodsInfoModel, workGoodsDetailList: [{ type: 3 }] }, service],
      workFeeItemList: [{ feePurpose: '增项费用', paySource: 2, extraJsonModel: { isExistsAdditionFee: 1 } }],
    },
  }
}

export default {
  workflows: { [afterSale]: afterSaleSteps },
  orders: (world) =>
    [...installations(world), inEscrow(world), ...repairs(world)].map((demo) => chargingOrder(world, demo)),
} satisfies Feature
