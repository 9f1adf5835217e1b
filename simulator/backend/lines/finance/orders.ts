import type { Feature } from '../../feature'
import { settings } from '../../settings'
import type { World } from '../../world'
import { file, financeOrder, type Demo } from './order'

const references = [
  file(2, '外访委托书.pdf', { remark: '上门时请出示' }),
  file(2, '还款明细.xlsx'),
  file(2, '借款人近照.jpg'),
]

const visitFiles = [
  file(4, '上门录音.mp3', { remark: '户籍地址录音', duration: 754 }),
  ...['定位截图', '通话截图', '与标志性建筑合影'].map((remark) => file(4, `${remark}.jpg`, { remark })),
  ...['小区大门', '单元门', '门牌', '车位'].map((name) => file(4, `${name}.jpg`, { remark: '其他' })),
  file(3, '过路费发票.jpg'),
]

const fees = { OilPrice: 36.5, RoadBridgePrice: 20, Achievements: 150, LimitationFee: 30 }

const answers = {
  AddressInfoTopCode: 0,
  AddressInfoChildCode: 0,
  Upholstery: '电梯高层，三室两厅，装修较新',
  IsFindPerson: 1,
  FindWho: '见客户、见亲属',
  IsOtherAccess: 1,
  AccessCommonList: [{ AccessType: 1, ContactMethod: '13922223344' }],
  IsUpdateAddr: 0,
  AddressInfo: '与合同地址一致',
  CustomerIsContact: 1,
  CustomerContactInfo: '本人接听，同意下楼面谈',
  LinkmanContactCommonList: [
    { RelationType: 1, ContactMethod: '13711112222', ContactResult: 1, Contactinfo: '配偶表示知情' },
  ],
  LINIsWhere: '是',
  IsCustomer: 1,
  CustomerUnitProperties: '2',
  CustomerWorkingYears: '6',
  CustomerIncome: '月入约一万二',
  IsImmediateFamily: 0,
  ImmediateFamilyRemark: '不愿透露',
  CurrentMarriage: 1,
  CustomerAccident: 1,
  AccidentRemark: '货款被拖欠，资金周转困难',
  IsSiteTreatment: 0,
  NoCommitmentDate: 1,
  IsSiteContact: 2,
  CustomerConductInfo: '无不良品行',
  IsFindCar: 1,
  CarUseInfo: '自用',
  Remark: '客户态度配合，建议一周后电话跟进。',
}

const inquiries = [
  { inquiryPerson: '邻居', Ifinquiry: '1', Remark: '常见客户出入，车辆停在地库' },
  { inquiryPerson: '物业', Ifinquiry: '1', Name: '李经理', Tel: '075586001234', Remark: '物业费正常缴纳' },
  { inquiryPerson: '保安', Ifinquiry: '0', Remark: '岗亭无人' },
]

const visited: Partial<Demo> = {
  files: [...references, ...visitFiles],
  fees,
  record: { recordJson: JSON.stringify(answers), onSiteInquiryJson: JSON.stringify(inquiries) },
}

const application: Partial<Demo> = {
  subject: 'beforeLoan',
  appointment: { intervieweeType: 7, addressTypeCode: 201 },
  business: {
    marriage: '已婚',
    spouseName: '刘静',
    spousePhone: '13655557788',
    haveChild: true,
    loanTotal: 128000,
    paymentFrequency: 3,
    carType: '乘用车',
    carSituation: '新车',
    carShop: '深圳鹏程汽车销售有限公司',
    carDeposit: 5000,
    carPricePercentage: 30,
  },
}

const workplace = {
  addressTypeCode: 202,
  areaCode: '440306',
  areaName: '宝安区',
  address: '西乡大道300号金源大厦9楼',
}
const region = { proName: '广东省', cityName: '深圳市' }

const demos = (world: World): Demo[] => [
  {
    id: 'JR-1',
    borrower: '陈志强',
    basic: {
      remark: '白天多不在家，上门前先联系其配偶 13711112222，单位电话 0755-86001234。',
      isNightVisit: 1,
    },
    appointment: {
      allAddress: [
        { ...region, ...workplace, intervieweeType: 0, intervieweeName: '陈志强' },
        {
          ...region,
          addressTypeCode: 201,
          areaName: '龙岗区',
          address: '布吉街道荣华路16号',
          intervieweeType: 2,
          intervieweeName: '陈志刚',
        },
      ],
    },
    loan: {
      borrowerInfo: '配偶 王丽 13711112222\\r\\n担保人 陈志刚 13633334444',
      electricRecording: '多次承诺还款未兑现，近一周无人接听。',
      externalRequest: '核实居住情况与车辆去向，送达催收函。\\r\\n现场请致电 021-58881234。',
    },
    record: { addressType: null },
    business: { appointTime: world.day(2), overdueGrade: 'M3' },
    files: references,
  },
  {
    id: 'JR-2',
    status: 3,
    borrower: '黄晓明',
    appointment: workplace,
    record: { addressType: null },
    files: references,
  },
  { id: 'JR-3', status: 4, borrower: '吴春梅', record: { addressType: null }, files: references },
  { id: 'JR-4', subject: 'negotiation', borrower: '郑海涛', files: references },
  { id: 'JR-5', status: 15, borrower: '罗建华', ...visited, fees: {} },
  {
    id: 'JR-6',
    status: 12,
    borrower: '何丽娟',
    ...visited,
    basic: { arrivalOffsetDistance: 6.2 },
    record: {
      ...visited.record,
      rejectInfo: [{ operateTime: world.day(-1, '17:02'), operator: '林芳', reason: '请补充门牌照片' }],
    },
  },
  {
    id: 'JR-7',
    borrower: '谢文斌',
    basic: { customerId: settings.SQTYCUSTOMERID, customerName: '申启融资租赁' },
  },
  {
    id: 'JR-8',
    borrower: '唐小燕',
    basic: { customerId: settings.SHYXFINCUSTOMERID, customerName: '尚海悦行租赁' },
  },
  { id: 'JR-9', status: 17, borrower: '马俊杰', ...application },
  { id: 'JR-10', status: 15, borrower: '冯雅琴', ...application },
  { id: 'JR-11', status: 11, borrower: '曾庆国', ...visited },
  { id: 'JR-12', status: 9, subject: 'negotiation', borrower: '邓永康', ...visited },
  { id: 'JR-13', status: 10, borrower: '彭秀兰' },
]

export default { orders: (world) => demos(world).map((demo) => financeOrder(world, demo)) } satisfies Feature
