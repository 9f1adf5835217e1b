import type { RoadsideOrder, RoadsideResult } from '../../../../src/api/general/roadside'
import { wanted } from '../../data/attachments'
import type { Feature, Steps } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf } from '../../workflow'
import type { World } from '../../world'
import { general } from './line'
import { file } from './order'
import { roadsideOrder, roadsideType } from './roadsideOrder'

/** Nobody audits a rescue. */
const steps: Steps = {
  4: general.steps[4],
  6: { ...general.steps[6], outcomes: general.steps[6].outcomes.map((one) => ({ ...one, status: 9 })) },
}

const photo = (name: string) => file(25, name, { remindContent: '照片须清晰、完整' })

const orders = (world: World) => [
  roadsideOrder(world, {
    id: 'R-1',
    status: 4,
    subject: ['JY-DD', '搭电'],
    contact: ['沈女士', '13588760342'],
    car: ['浙A5K82Q', '2022款 1.4T 自动舒适型'],
    place: ['滨江区', '江南大道228号星光大道地下车库B2层'],
    remark: '车库限高 2.1 米',
  }),
  roadsideOrder(world, {
    id: 'R-2',
    status: 4,
    subject: ['JY-TC', '拖车'],
    contact: ['何先生', '13906517728'],
    car: ['浙AD30917', '2023款 纯电长续航版'],
    place: [null, '绕城高速南线转塘出口匝道'],
  }),
  roadsideOrder(world, {
    id: 'R-3',
    status: 6,
    subject: ['JY-HT', '换胎'],
    contact: ['马先生', '15868412095'],
    car: ['浙A903FM', '2021款 2.0L 豪华版'],
    place: ['萧山区', '市心北路与建设四路交叉口东侧辅路'],
    remark: '右后轮爆胎，有备胎',
    files: [file(27, '到达照片'), photo('前照')],
  }),
  roadsideOrder(world, {
    id: 'R-4',
    status: 9,
    subject: ['JY-DD', '搭电'],
    contact: ['曹女士', '13735509186'],
    car: ['浙A61B7X', '2020款 1.5L 手动精英型'],
    place: ['西湖区', '文三路478号华星时代广场'],
    serviceRemark: '已启动，建议车主尽快更换蓄电池',
    files: [file(27, '到达照片'), photo('前照'), photo('后照')],
  }),
  roadsideOrder(world, {
    id: 'R-5',
    status: 10,
    subject: ['JY-TC', '拖车'],
    contact: ['冯先生', '13600527741'],
    car: ['浙A2W506', '2019款 2.0T 四驱版'],
    place: ['拱墅区', '莫干山路972号'],
  }),
]

const place = { signLng: 'number?', signLat: 'number?' } as const

export default {
  controller(on) {
    on.get('CarLanquillOrder/GetOrderById', { orderId: 'text' }, ({ world, given }) => {
      const { record, status, orderType } = orderOf(world, given.orderId)
      if (orderType !== roadsideType) throw new Refusal('不是道路救援工单')
      return { ...record, workOrderInfo: { ...(record as RoadsideOrder).workOrderInfo, workStatus: status } }
    })

    on.post(
      'CarLanquillOrder/AcceptOrder',
      {
        workOrderId: 'text',
        orderType: 'text',
        appCode: 'text',
        ...place,
        userId: 'text',
        userName: 'text',
        loginName: 'text',
        rescuerName: 'text',
        rescuerTel: 'text',
        rescuerPlateNumber: 'text',
      } as const,
      ({ world, person, given }) => {
        const order = orderOf(world, given.workOrderId)
        if (order.status !== 4) throw new Refusal('工单已被接单，请刷新列表')
        const bussinessJson = JSON.stringify({
          LastAcceptName: given.userName,
          LastAcceptCode: given.loginName,
          RescuerName: given.rescuerName,
          RescuerTel: given.rescuerTel,
          RescuerPlateNumber: given.rescuerPlateNumber,
        })
        Object.assign(order.record, { workBussinessJsonInfo: { bussinessJson } })
        decide(world, order, person, ({ accepted }) => accepted)
      },
    )

    on.post(
      'CarLanquillOrder/RecordOrder',
      {
        type: 'number',
        workOrderInfo: 'record',
        workSubjectRecordDetail: 'record',
        recordResourceInfo: 'list',
        remark: 'text?',
        ...place,
      } as const,
      ({ world, person, body }) => {
        const { type, workOrderInfo, workSubjectRecordDetail, recordResourceInfo, remark } =
          body as RoadsideResult
        const order = orderOf(world, workOrderInfo?.id)
        if (order.status !== 6) throw new Refusal('工单状态已变更，请刷新后重试')
        const stored = (order.record as RoadsideOrder).workResourceInfo ?? []
        Object.assign(order.record, {
          workSubjectRecordDetail,
          workServiceInfo: { remark: remark || null },
          workResourceInfo: [...stored.filter(({ sourceType }) => sourceType !== 25), ...recordResourceInfo],
        })
        if (type === 1) decide(world, order, person, ({ accepted }) => accepted)
      },
    )
  },
  orders,
  workflows: { [roadsideType]: steps },
  attachmentRules: {
    RTC202203080002: ({ subjectCode }) =>
      subjectCode?.startsWith('JY-')
        ? [wanted('前照', '车头，需拍到车牌', 1, 3), wanted('后照', '车尾', 1, 3)].map((item) => ({
            ...item,
            remarkFrom: 0,
          }))
        : undefined,
  },
} satisfies Feature
