import type { NewAfterSale, NewInstallation } from '../../../../src/api/charging/creation'
import type { ChargerOrder } from '../../../../src/api/charging/orders'
import type { Call, Condition } from '../../api'
import { keepAnswers } from '../../common/dynamicForm'
import { wanted } from '../../data/attachments'
import { entries } from '../../data/dictionary'
import { envelope } from '../../envelope'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { actorOf } from '../../workflow'
import { chargingOrder } from './order'
import { afterSale, installation, keepRecord, keptOf, subjects } from './record'

const draft = 1

const subjectsOf: Record<string, (typeof subjects.install)[]> = {
  [installation]: [subjects.install],
  [afterSale]: [subjects.overhaul, subjects.moving, subjects.patrol],
}

const mallDictionary: Record<string, string[]> = {
  GONGL: ['3.5', '7', '11', '21'],
  TCCDU: ['0', '30', '50'],
  PINPA: ['星驰汽车', '澜图新能源', '越岭汽车', '通用标准'],
}

const goods = (Id: string, SaleName: string, GoodsPrice: number, OrderType = 1) => ({
  Id,
  SaleName,
  GoodsPrice,
  OrderType,
  GoodsId: `G${Id}`,
  GoodsName: SaleName,
})
const piles = [
  goods('P21', '7kW 交流桩（标准版）', 1880, 1),
  goods('P22', '7kW 交流桩（批发装）', 1560, 2),
  goods('P23', '11kW 交流桩', 2980, 3),
]
const services = [goods('P31', '上门服务', 150), goods('P32', '远程指导', 30)]

const ofThisLine: Condition = ({ person }) => person.serviceProviderCode === '1067'

function create({ world, person }: Call, sent: ChargerOrder, status: number) {
  const { appCode, orderType, custSettleId, linkTel, cityCode } = sent.workOrderInfo ?? {}
  if (!orderType || !subjectsOf[orderType]) throw new Refusal('工单类型不正确')
  if (status !== draft && !(custSettleId && linkTel && cityCode)) throw new Refusal('工单信息不完整')
  const all = [...world.orders.values()]
  if (appCode && all.some((order) => keptOf(order).appCode === appCode)) throw new Refusal('工单编号已存在')

  const id = `CN-${101 + all.filter((order) => order.id.startsWith('CN-')).length}`
  const order = chargingOrder(world, {
    id,
    orderType,
    status,
    contact: ['', ''],
    address: '',
    parts: {},
    // Whoever creates an installation takes it, too.
    done: status === 21 ? [['Accept', '接单完成']] : [],
  })
  const {
    appCode: number,
    orderTypeName,
    workflowCode,
    institutionCode,
    institutionName,
    teamCode,
  } = keptOf(order)
  const resourcesList = sent.workResourceInfo?.map((file) => ({ ...file, workOrderId: id }))
  order.record = {
    orderTypeName,
    workflowCode,
    institutionCode,
    institutionName,
    teamCode,
    resourcesList,
    parts: {},
  }
  keepRecord(order, { ...sent, workOrderInfo: { ...sent.workOrderInfo, appCode: appCode || number } })
  for (const activity of order.activities)
    Object.assign(activity, { createdAt: world.now, fullName: person.displayName, actors: [actorOf(person)] })
  if (status === draft) order.activities = []
  if (order.actors.length) order.actors = [actorOf(person)]
  keepAnswers(world, id, sent.dynamicFormData)
  world.add(order)
  return { id }
}

/** The flat form of a new installation as the order keeps it. */
function asOrder(sent: NewInstallation): ChargerOrder {
  const { serviceSubject, workGoodsInfoJson, seller, goodsSource, saleName, firstContact, ...rest } = sent
  const { workResourceInfo, dynamicFormData, ...workOrderInfo } = rest
  const { chargerType, pileWarrantyPeriod, brandCode, brandName, ...extraJsonModel } = workGoodsInfoJson
  const ownPile = { type: 3, materialId: 'M-PILE', materialName: '7kW 交流充电桩', isCodeSingle: 1 }
  return {
    workOrderInfo,
    workResourceInfo,
    dynamicFormData,
    serviceSubjectList: serviceSubject,
    workBussinessModel: { workBussinessJsonModel: { role: firstContact } },
    workFeeInfo: { payTypeName: '现场结算' },
    workFeeItemList: [
      { feePurpose: '增项费用', payItemStatus: 0, extraJsonModel: { isExistsAdditionFee: null } },
    ],
    goodsInfoModelList: [
      {
        goodsInfoModel: {
          goodsType: 0,
          seller,
          goodsSource,
          saleName,
          extraJsonModel: { chargerType, pileWarrantyPeriod },
        },
        workGoodsDetailList: [seller === 0 ? ownPile : { type: 3 }],
      },
      { goodsInfoModel: { goodsType: 29, brandCode, brandName, extraJsonModel }, workGoodsDetailList: [] },
    ],
  }
}

export default {
  dictionary: {
    ChargingPileType: entries('PileType', ['交流桩', '直流桩', '随车充']),
    PileType000: entries('PileWarrantyAc', ['2年']),
    PileType001: entries('PileWarrantyDc', ['3年']),
  },
  attachmentRules: {
    RTC202209204082: ({ orderType }) =>
      orderType === installation ? [wanted('授权书', '车主签字', 1, 2)] : undefined,
  },
  controller(on) {
    on.when(({ given }) => String(given.orderType) in subjectsOf).get(
      'Subject/SubjectManage/GetServiceAllSubjectList',
      { orderType: 'text' },
      ({ given }) =>
        subjectsOf[given.orderType].map(({ subjectCode: code, subjectName: name }) => ({ code, name })),
    )

    const mall = on.at('mall').when(ofThisLine)
    mall.get('OutInterface/GetiDictionaryByCode', { code: 'text' }, ({ given }) =>
      envelope(
        entries(given.code, mallDictionary[given.code] ?? []).map(({ id, code, name }) => ({
          Id: id,
          Code: code,
          Name: name,
        })),
      ),
    )
    on.at('mall')
      .when((call) => ofThisLine(call) && [0, 32].includes(call.given.goodsType as number))
      .post(
        'OutInterface/GetGoodsPriceList',
        { custSettleId: 'text', goodsType: 'number', minValidityTime: 'text' },
        ({ given }) => envelope(given.goodsType === 0 ? piles : services),
      )

    const files = { workResourceInfo: 'list', dynamicFormData: 'record' } as const
    const flat = { ...files, orderType: 'text', serviceSubject: 'list', workGoodsInfoJson: 'record' } as const
    on.post('ChargerOrder/AddOrderSave', flat, (call) =>
      create(call, asOrder(call.body as NewInstallation), draft),
    )
    on.post('ChargerOrder/AddOrderSubmit', { ...flat, firstContact: 'number' }, (call) =>
      create(call, asOrder(call.body as NewInstallation), 21),
    )
    on.post(
      'ChargerAfterSaleOrder/AddAfterSaleOrder',
      {
        ...files,
        workOrderInfo: 'record',
        serviceSubjectList: 'list',
        goodsInfoModelList: 'list',
        ifSubmit: 'flag',
      },
      (call) => {
        const sent = call.body as NewAfterSale
        const subjectNameSummary = sent.serviceSubjectList.map(({ subjectName }) => subjectName).join(',')
        create(call, { ...sent, workSubjectSummary: { subjectNameSummary } }, sent.ifSubmit ? 4 : draft)
      },
    )
  },
} satisfies Feature
