import type { NewOrder } from '../../../../src/api/general/creation'
import type { GeneralOrder } from '../../../../src/api/general/orders'
import type { Call } from '../../api'
import { keepAnswers } from '../../common/dynamicForm'
import { wanted } from '../../data/attachments'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { decide, orderOf } from '../../workflow'
import type { DemoOrder } from '../../world'
import { handTo } from './generalOrderForm'
import { file, generalOrder } from './order'

const types: Record<string, { name: string; subjects: string[] } | undefined> = {
  9301: { name: '库存车盘点', subjects: ['车辆盘点', '钥匙与合格证核对'] },
  9302: { name: '新车交付协助', subjects: ['车辆外观与随车物品核对', '临时牌照代办', '交车讲解'] },
}

const draft = 1
const fields = {
  orderType: 'text',
  serviceSubject: 'list',
  resourcesList: 'list',
  distributeType: 'number',
} as const

/** Stores the order as a draft, in place of the one that it continues. */
function keep({ world, body }: Call): DemoOrder {
  const { dynamicFormData, ...sent } = body as NewOrder & { orderType: string }
  const type = types[sent.orderType]
  if (!type) throw new Refusal('工单类型不存在')
  const earlier = sent.id ? orderOf(world, sent.id) : undefined
  if (earlier && earlier.status !== draft) throw new Refusal('工单已提交，不能修改')
  const number = 1001 + [...world.orders.keys()].filter((id) => id.startsWith('G-N')).length
  const id = sent.id ?? `G-N${number}`
  const record: GeneralOrder = {
    ...sent,
    id,
    appCode: sent.appCode || `TY${world.now.slice(0, 10).replace(/-/g, '')}${number}`,
    orderTypeName: type.name,
    workflowCode: 'General001',
    operatingInfo: sent.distributeType ? sent.operatingInfo : null,
    serviceSubject: sent.serviceSubject.map((subject, place) => ({ ...subject, id: `${id}-S${place + 1}` })),
  }
  const { orderType } = sent
  const order: DemoOrder = {
    id,
    line: 'general',
    orderType,
    status: draft,
    record,
    activities: [],
    actors: [],
  }
  world.add(order)
  keepAnswers(world, id, dynamicFormData)
  return order
}

export default {
  controller(on) {
    on.when(({ given }) => String(given.orderType) in types).get(
      'Subject/SubjectManage/GetServiceAllSubjectList',
      { orderType: 'text' },
      ({ given: { orderType } }) =>
        types[orderType]!.subjects.map((name, place) => {
          const code = `SJ${orderType}-${place + 1}`
          return { id: `id-${code}`, code, name }
        }),
    )

    on.post('GeneralOrderForm/SaveOrder', fields, (call) => void keep(call))
    on.post(
      'GeneralOrderForm/AddOrder',
      { ...fields, linkMan: 'text', linkTel: 'text', areaCode: 'text', address: 'text' },
      (call) => {
        const order = keep(call)
        decide(call.world, order, call.person, ({ accepted }) => accepted)
        const { operatingInfo } = order.record as GeneralOrder
        if (operatingInfo) handTo(call, order, operatingInfo)
      },
    )
  },
  attachmentRules: {
    RTC202209204082: ({ orderType }) =>
      orderType === '9301' ? [wanted('库存清单', '每页一张', 2, 6)] : undefined,
  },
  orders: (world) => [
    {
      ...generalOrder(world, {
        id: 'G-31',
        line: 'general',
        orderType: '9301',
        orderTypeName: '库存车盘点',
        status: draft,
        due: 3,
        contact: ['冯经理', '13738065512'],
        place: ['浙江省', '杭州市', '余杭区', '文一西路1818号未来汽车园'],
        subjects: [{ id: 'G-31-S1', subjectCode: 'SJ9301-1', subjectName: '车辆盘点' }],
        files: [file(28, '库存清单')],
      }),
      activities: [],
    },
  ],
} satisfies Feature
