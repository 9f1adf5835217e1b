import type { NegotiationRecord } from '../../../../src/api/finance/negotiation'
import type { FinanceResource } from '../../../../src/api/finance/orders'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { settings } from '../../settings'
import { orderOf } from '../../workflow'
import { inWorld, type World } from '../../world'
import { file, recordOf } from './order'

const negotiations = inWorld((world): NegotiationRecord[] => [
  {
    id: 'TP-1',
    workOrderId: 'JR-12',
    ifSubmit: 1,
    negotiatorTime: world.day(-2, '19:20'),
    connectChannel: 1,
    userTel: '13800138000',
    userName: '邓永康',
    remark: '客户承认逾期，希望减免罚息，约定次日面谈。',
    resource: [file(20, '通话录音.mp3', { duration: 212 })],
  },
  {
    id: 'TP-2',
    workOrderId: 'JR-12',
    ifSubmit: 1,
    negotiatorTime: world.day(-1, '14:05'),
    connectChannel: 3,
    wxCode: 'dyk_1988',
    wxRemark: '邓永康本人',
    remark: '同意月底前结清两期。',
    resource: [file(20, '聊天记录.jpg'), file(20, '还款承诺.jpg')],
  },
])

const recordsOf = (world: World, id: string, ifSubmit: number) =>
  negotiations(world).filter((one) => one.workOrderId === orderOf(world, id).id && one.ifSubmit === ifSubmit)

export default {
  controller(on) {
    on.get('FinanceOrder/Visit/GetNegotiationRecord', { workOrderId: 'text' }, ({ world, given }) => ({
      data: recordsOf(world, given.workOrderId, 0).at(-1) ?? null,
    }))
    on.get('FinanceOrder/Visit/GetNegotiationRecordList', { workOrderId: 'text' }, ({ world, given }) => {
      const records = recordsOf(world, given.workOrderId, 1)
      return { data: records.length ? records : null }
    })
    on.post(
      'FinanceOrder/Visit/AddNegotiationRecord',
      { workOrderId: 'text', id: 'text?', negotiatorTime: 'text', ifSubmit: 'number', resourceList: 'list' },
      ({ world, given: { resourceList, ...given } }) => {
        orderOf(world, given.workOrderId)
        const all = negotiations(world)
        const place = given.id ? all.findIndex(({ id }) => id === given.id) : all.length
        if (place < 0 || all[place]?.ifSubmit) throw new Refusal('该谈判记录已提交或不存在')
        all[place] = {
          ...(given as NegotiationRecord),
          id: given.id || `TP-${all.length + 1}`,
          negotiatorTime: given.negotiatorTime.slice(0, 19).replace(' ', 'T'),
          resource: resourceList.length ? (resourceList as FinanceResource[]) : null,
        }
      },
    )
  },
  buttons(order) {
    const negotiates = recordOf(order).recordModule.subjectCode === settings.SUBJECTCODE_MFTP
    return negotiates && ![3, 4, 10].includes(order.status)
      ? [{ text: '谈判记录', path: `/financial/orderNegotiation/${order.id}` }]
      : []
  },
} satisfies Feature
