import type { OrderRecord } from '../../../../src/api/install/orderRecord'
import type { Feature } from '../../feature'
import { onFee, onSave, readRecord } from './record'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import { hasPayment, submitPayment } from '../../common/onlinePayment'

export default {
  controller(on) {
    on.get('InstallOrder/GetOrderInfoById', { orderId: 'text' }, (call) =>
      readRecord(call, call.given.orderId),
    )
    onSave(on, 'InstallOrder/RecordOrder', false)
    onSave(on, 'InstallOrder/CompleteOrder', true)
    onFee(on, 'InstallOrder/AddFeeInfo')
    on.get('InstallOrder/GetAutosaveSatatus', {}, () => true)
    on.get('Common/Arrive', { appCode: 'text', customerId: 'text' }, () => null)
    // The results of one client are reviewed while the fitter waits.
    on.post('Order/CheckByRecorded', { id: 'text' }, ({ world, given }) =>
      (orderOf(world, given.id).record as OrderRecord).workOrderInfo.customerId === 'C1' ? 1 : 0,
    )

    on.post('InstallOrder/UpdateOrder', { workOrderInfo: 'record' }, ({ world, given, body }) => {
      const order = orderOf(world, given.workOrderInfo.id)
      if (order.status > 5) throw new Refusal('工单已接单，不允许修改')
      order.record = body as OrderRecord
    })
    on.get('InstallOrder/GetActivityView', { workOrderId: 'text' }, ({ world, given }) =>
      orderOf(world, given.workOrderId).activities.map(({ stepType, createdAt }) => ({
        stepType,
        createdAt,
      })),
    )
    on.get('InstallOrder/CheckPayment', { workOrderId: 'text' }, ({ world, given }) =>
      hasPayment(world, orderOf(world, given.workOrderId)),
    )
    submitPayment(on, 'InstallOrder/SubmitPaymentWorkOrder')

    // A photo whose name says that it is blurred can't be read.
    on.get('InstallOrder/GetImgVinByUrl', { imgUrl: 'text', vinNumber: 'text' }, ({ given }) => ({
      vinNumber: given.imgUrl.includes('blurred') ? '' : given.vinNumber,
    }))
    on.get('InstallOrder/GetVinCheckCustomer', {}, () => ({ vinCustomerIds: ['C1'] }))
    on.get('InstallOrder/WechatRoBotMsg', { workOrderId: 'text' }, ({ world, given }) => {
      orderOf(world, given.workOrderId)
    })
  },
} satisfies Feature
