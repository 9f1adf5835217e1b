import type { AcceptInfo } from '../../../../src/api/finance/handover'
import { frequent } from '../../common/order'
import { visitors } from '../../data/staff'
import type { Feature } from '../../feature'
import type { Call } from '../../api'
import { Refusal } from '../../refusal'
import { settings } from '../../settings'
import { decide, orderOf, runtimeItem } from '../../workflow'
import { financeOrder, isBeforeLoan, planVisit, recordOf } from './order'

const orderFields = { workOrderId: 'text', appCode: 'text', orderType: 'text', subjectCode: 'text' } as const

/** Finds the order; refuses the request unless the order has this status and the person may handle its step. */
function waitingOrder({ world, person }: Call, id: string, status: number) {
  const order = orderOf(world, id)
  if (order.status !== status) throw new Refusal('工单状态已变更，请刷新后重试')
  if (runtimeItem(world, order, person)?.isAllowUserAuit === false)
    throw new Refusal('您不是当前步骤的处理人')
  return order
}

export default {
  controller(on) {
    on.get('FinanceCommon/GetAcceptInfo', { id: 'text' }, ({ world, given }): AcceptInfo => {
      const { basicInfo, appointmentInfo: place } = recordOf(orderOf(world, given.id)).basicModule
      const { requiredTime, intervieweeType, addressTypeCode } = place
      return {
        requiredTime,
        intervieweeType,
        addressTypeCode,
        serviceAddressDetail: [place.proName, place.cityName, place.areaName, place.address].join(''),
        basicCost: 150,
        oilCost: '往返每公里1.2元',
        isNightVisit: basicInfo.isNightVisit === 1,
        nightVisitCost: 50,
      }
    })

    on.post('FinanceCommon/AcceptOrder', { ...orderFields, estimatedDepartureTime: 'text?' }, (call) => {
      const order = waitingOrder(call, call.given.workOrderId, 4)
      const outcome = isBeforeLoan(order) ? 'APPOINT' : 'PASS'
      decide(call.world, order, call.person, ({ code }) => code === outcome)
      planVisit(order, call.given.estimatedDepartureTime?.slice(0, 19) ?? null)
    })

    on.when(({ given }) => given.teamCode === settings.TEAMMANAGEMENT_JRTEAMCODES).post(
      'Order/GetBusinessPerson',
      { orderType: 'text', areaCode: 'text?' },
      () => visitors,
    )

    on.post(
      'FinanceCommon/DistributeOrder',
      { ...orderFields, userId: 'text', userName: 'text', loginName: 'text' },
      (call) => {
        const { world, person, given } = call
        const { userId, userName, loginName } = given
        const order = waitingOrder(call, given.workOrderId, 3)
        order.picked = { id: `actor-${userId}`, userId, fullName: userName, loginName }
        decide(world, order, person, ({ accepted }) => accepted)
        Object.assign(recordOf(order).basicModule.basicInfo, {
          visitorCode: loginName,
          visitorName: userName,
        })
        frequent(world).set(person.userId, [
          ...new Set([userId, ...(frequent(world).get(person.userId) ?? [])]),
        ])
      },
    )
  },
  orders: (world) => [
    financeOrder(world, {
      id: 'JR-21',
      status: 4,
      subject: 'beforeLoan',
      borrower: '宋佳怡',
      basic: { isNightVisit: 1 },
    }),
    financeOrder(world, { id: 'JR-22', status: 3, subject: 'negotiation', borrower: '韩立新' }),
  ],
} satisfies Feature
