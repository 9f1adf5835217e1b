import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import type { DemoOrder } from '../../world'
import { recordOf, vehicleOrder } from './order'

function rowOf(order: DemoOrder) {
  const { orderInfo, carInfo } = recordOf(order)
  const { appCode, workStatus, serviceSubject: subjectName, customerName, mortgagee } = orderInfo
  const { proCode, proName, cityCode, cityName } = orderInfo
  return {
    id: order.id,
    orderType: order.orderType,
    appCode,
    workStatus,
    subjectName,
    customerName,
    mortgagee,
    proCode,
    proName,
    cityCode,
    cityName,
    vinNumber: carInfo.vinNumber,
    userName: carInfo.userName,
  }
}

/** One firm's fleet: four cars are still to be done, the papers of four are to go back. */
const fleet = [6, 6, 6, 6, 9, 9, 11, 11].map((status, place) => ({
  id: `CW-B${place + 1}`,
  status,
  orderInfo: { linkMan: '张先生', linkTel: '13566668899' },
  carInfo: {
    userName: '深圳市鹏运物流有限公司',
    plateNumber: `粤BG520${place + 1}`,
    vinNumber: `LEFYECG25NHN4031${place + 1}`,
  },
}))

export default {
  fixtures: (world) => fleet.map((demo) => vehicleOrder(world, demo)),

  controller(on) {
    on.post(
      'VehicleOrder/GetCurrentUserOrder',
      {
        doneType: 'number',
        workStatusList: 'list',
        appointStatus: 'list?',
        returnState: 'number?',
        orderType: 'text?',
        plateorVinNumberorCarUser: 'text?',
        paging: 'record',
      },
      ({ world, given }) => {
        const {
          workStatusList,
          appointStatus,
          returnState,
          orderType,
          plateorVinNumberorCarUser: text,
        } = given
        const { pageIndex, pageSize } = given.paging as { pageIndex: number; pageSize: number }
        function isWanted(order: DemoOrder) {
          const { orderInfo, carInfo, fileReceiveReturnInfo: documents } = recordOf(order)
          return (
            workStatusList.includes(order.status) &&
            (!appointStatus || appointStatus.includes(orderInfo.appointStatus ?? 0)) &&
            (returnState ?? documents.returnState) === documents.returnState &&
            (!orderType || orderType === order.orderType) &&
            (!text ||
              [carInfo.vinNumber, carInfo.userName, orderInfo.mortgagee].some((one) => one?.includes(text)))
          )
        }
        const found = [...world.orders.values()].filter(
          (order) => order.line === 'vehicle' && isWanted(order),
        )
        const page = found.slice((pageIndex - 1) * pageSize, pageIndex * pageSize)
        return { data: page.length ? page.map(rowOf) : null }
      },
    )

    on.post('VehicleOrder/CheckBatchRescheduling', { workOrderIds: 'list' }, ({ world, given }) => {
      const infos = given.workOrderIds.map((id) => recordOf(orderOf(world, id)).orderInfo)
      if (new Set(infos.map(({ cityCode }) => cityCode)).size !== 1) throw new Refusal('请选择同一城市的工单')
      return [...new Set(infos.map(({ linkMan }) => linkMan))]
    })
  },
} satisfies Feature
