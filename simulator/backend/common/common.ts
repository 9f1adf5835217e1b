import type { Feature } from '../feature'
import { Refusal } from '../refusal'
import { staff } from '../data/staff'
import { stock } from '../data/stock'

export default {
  controller(on) {
    on.post('Common/AppWebRenderLog', { log: 'text' }, () => null)
    on.get('Common/TimeStamp', { workOrderId: 'text' }, ({ world, given }) => ({
      data: `TS-${given.workOrderId}-${world.log.length}`,
    }))
    on.post(
      'Common/SaveServicePersonLocation',
      {
        serviceCode: 'text',
        serviceName: 'text',
        appCode: 'text',
        workOrderId: 'text',
        lat: 'number',
        lng: 'number',
      },
      () => null,
    )
    on.post(
      'Common/CommonCheckPosition',
      { workOrderId: 'text', brandCode: 'text', materialNo: 'text', materialTypeCode: 'text?' },
      ({ world }) => ({
        success: true,
        resultType: 2,
        address: '江苏省苏州市吴中区东吴北路299号',
        lat: 31.2583,
        lng: 120.6321,
        gpsTimeStamp: world.now.replace('T', ' '),
      }),
    )
    for (const action of ['FindUserListByInstitutional', 'FindUserListByRoleTypeAndInsti'])
      on.get(`Common/${action}`, { strName: 'text?', institutionalCode: 'text' }, ({ given }) =>
        staff.filter(({ name, left }) => !left && name.includes(given.strName ?? '')),
      )
    on.get('Common/CheckPositionByImei', { imei: 'text' }, ({ given }) => {
      if (!stock.some(({ MaterialNO }) => MaterialNO === given.imei)) throw new Refusal('设备不存在')
      return { address: '江苏省苏州市吴中区东吴北路299号' }
    })
  },
} satisfies Feature
