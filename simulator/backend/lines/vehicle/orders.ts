import type { Feature } from '../../feature'
import type { World } from '../../world'
import { file, lender, vehicleOrder, type Demo } from './order'

const car = (userName: string, plateNumber: string, vinNumber: string, more: Demo['orderInfo'] = {}) => ({
  carInfo: { userName, plateNumber, vinNumber },
  orderInfo: { linkMan: userName, ...more },
})

const staff = {
  appraisalStatus: 1,
  distributePerson: '王五',
  distributePersonCode: 'wangwuab12',
  recordPerson: '李伟',
  recordPersonCode: 'liwei01',
  servicePerson: '李伟',
  servicePersonCode: 'liwei01',
  responseDuration: 155,
  acceptLimitState: 1,
  recordLimitState: 1,
  receiptAuditState: 1,
}

/** An order that has been through everything: mailed documents, half a result, papers from stock, a return by post. */
const travelled = (world: World): Partial<Demo> => ({
  subjects: ['解除车辆抵押', '车辆过户'],
  orderInfo: {
    requirements: '过户当天须买卖双方到场',
    secondLinkMan: '王丽',
    secondLinkTel: '13711112222',
    buyerLinkMan: '黄晓明',
    buyerLinkTel: '13922223344',
    mortgageeRecord: ['申启融资租赁', lender],
    fundSide: '鹏城银行',
    allFundSide: ['南粤信托', '鹏城银行'],
    contractStatus: '已结清',
    isMailable: 1,
    contractEffectiveTime: world.day(-31),
    contractEffectiveDay: 31,
    productCategory: '二手车',
  },
  policyInfo: {
    carsBrand: '远航',
    carsBelong: '远航 X5',
    carType: '2.0T 四驱豪华型',
    carsYear: '2023款',
    isBatchOrder: false,
    settleStatusTypeName: '正常结清',
    registerDate: '2023-05-18',
    applyFee: 1,
    scriptInfo: {
      guNumber: 'YJ-00418',
      categoryOwnerName: lender,
      gpsPosition: '深圳市南山区',
      categoryName: '营业执照副本',
    },
    reserveFundInfo: {
      reserveFundList: [
        { feePurpose: '1', feePurposeName: '工本费', feeReason: '1', feeReasonName: '补领登记证书', fee: 35 },
      ],
    },
  },
  fileReceiveReturnInfo: {
    receiveMethod: 1,
    receiveInfo: {
      receiveName: '李伟',
      receiveUserId: 'U10',
      receiveLoginName: 'liwei01',
      receiveTel: '13800000010',
      receiveProName: '广东省',
      receiveCityName: '深圳市',
      receiveAreaName: '南山区',
      receiveAddress: '科苑路15号科兴大厦B座302',
    },
    actualReceiveDetail: {
      expressCompany: '迅达快递',
      operTel: '13800138000',
      expressNumber: 'XD1402886135',
      fileDetail: '登记证书、身份证复印件',
    },
    returnState: 1,
    actualReturnMethod: 1,
    returnTime: world.day(-1, '00:00'),
    actualReturnDetail: {
      expressCompany: '迅达快递',
      operTel: '13655557788',
      expressNumber: 'XD1402990272',
      monthlySettleNo: 0,
      fileDetail: '登记证书',
    },
  },
  recordInfo: [
    { subjectName: '解除车辆抵押', serviceResult: 1 },
    { subjectName: '车辆过户', serviceResult: 0 },
  ],
  workOrderRecordInfo: {
    isOriginalPaper: 1,
    isUsedPaperVersion: 1,
    deliveryWarehouse: 1,
    rejectReason: '买方居住证过期，无法过户',
  },
  stockFiles: [
    {
      id: 'SF-1',
      gunumber: 'WS2026-0731',
      selectedNum: 1,
      extendData: {
        categoryName: '授权委托书',
        documentTypeName: '盖章原件',
        mortgageeName: lender,
        extendName1: '有效期',
        extendValue1: '2027-06-30',
        businessTypeName: '解押',
      },
    },
  ],
  warehouseFiles: [
    {
      goodsName: '解除抵押申请表',
      number: 2,
      goodsCategory: '表单',
      goodsProperty: '已盖章',
      goodsArea: '深圳仓',
    },
  ],
  resourceInfo: [
    file(5, '行驶证'),
    file(5, '结清证明', 'pdf'),
    file(17, '快递面单'),
    file(6, '收件凭证'),
    file(12, '登记证书'),
    file(12, '受理回执'),
    file(13, '退办单'),
    file(7, '排队号'),
    file(8, '归还面单'),
  ],
  staffCheck: {
    ...staff,
    cerRegistDate: world.day(-3, '00:00'),
    recordTime: world.day(-1, '15:18'),
    resultAuditState: 1,
    returnAuditState: 0,
    returnRejectReason: '归还面单未拍全',
  },
})

const moved = (world: World) => ({
  id: 'CW-4/0',
  createdAt: world.day(-1, '16:20'),
  operatorName: '李伟',
  appointStatus: 1,
  appointSource: 3,
  failText: '客户原因',
  applyReason: '已预约其他时间',
  remark: '客户出差，周日回深圳',
  changeRemark: `要求时间从${world.day(0).slice(0, 10)} 10:00改为${world.day(1).slice(0, 10)} 10:00`,
})

const demos = (world: World): Demo[] => [
  { id: 'CW-1', status: 3, ...car('黄晓明', '粤B2M518', 'LFV3A28K7J3051842') },
  { id: 'CW-2', status: 4, subjects: ['车辆过户'], ...car('吴春梅', '粤BD90217', 'LGXCE4CB5M0173926') },
  { id: 'CW-3', ...car('郑海涛', '粤B5T803', 'LHGCV1646K8027351') },
  {
    id: 'CW-4',
    ready: true,
    feedback: [moved(world)],
    orderInfo: { appointStatus: 1, requirements: '请带齐登记证书原件，办结当天寄回抵押权人' },
  },
  {
    id: 'CW-5',
    ready: true,
    policyInfo: { isRelateEtc: 1 },
    ...car('罗建华', '粤B8Q116', 'LVSHFFAL2GF402718'),
  },
  { id: 'CW-5-ETC', tollTag: true, ...car('罗建华', '粤B8Q116', 'LVSHFFAL2GF402718') },
  { id: 'CW-6', status: 5, ...car('何丽娟', '粤B3H972', 'LZGJLGV49MX064113', { isCommercialVehicle: 1 }) },
  { id: 'CW-7', status: 11, ...car('谢文斌', '粤B6C045', 'LBV8W3109LM538260') },
  {
    id: 'CW-8',
    status: 12,
    ...car('唐小燕', '粤B1N638', 'LDC613P23H1309574'),
    staffCheck: { ...staff, resultAuditState: 0, resultRejectReason: '登记证书照片模糊' },
  },
  { id: 'CW-9', status: 9, ...travelled(world) },
  { id: 'CW-10', status: 9, subjects: ['备案'], carInfo: { plateNumber: null, vinNumber: null } },
  {
    id: 'CW-11',
    policyInfo: { cluePersonName: '赵敏' },
    subjects: ['补领登记证书'],
    ...car('马俊杰', '粤B9F327', 'LSGKE54H3HW186405', { isExtraOrder: 1, isAppoint: 1 }),
  },
  { id: 'CW-12', status: 10, ...car('彭秀兰', '粤B4W751', 'LNBSCCAK6JF093817') },
  { id: 'ETC-1', tollTag: true, ...car('冯雅琴', '粤BF27706', 'LC0CE4CD8N1046692') },
  { id: 'ETC-2', tollTag: true, status: 9, ...car('曾庆国', '粤B0R584', 'LFMA180C5K0271139') },
  { id: 'ETC-3', tollTag: true, status: 12, ...car('邓永康', '粤B7Y410', 'LJ12EKR29L4715028') },
]

export default { orders: (world) => demos(world).map((demo) => vehicleOrder(world, demo)) } satisfies Feature
