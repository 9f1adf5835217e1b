import { people } from '../../../../shared/people'
import type { Feature } from '../../../feature'
import { device, deviceGoods, installOrder, photo, simCard } from './order'

const reference = [photo('安装位置照片', 1), photo('走线说明', 1, 'MP4'), photo('拆除示范', 1, 'webm')]

/** A removal with goods to bring back, a device of another brand and a fee to collect. */
export default {
  orders: (world) => [
    installOrder('0103-return', '0103', 6, {
      workOrderInfo: {
        appCode: 'CC20261226000207',
        installTime: world.day(0, '15:00'),
        createdAt: world.day(-1, '10:20'),
        remark: '车辆已出售，设备拆下后带回',
        warehouseId: null,
        warehouseName: null,
      },
      workServiceInfo: { serviceCode: people.anna.userName, serviceName: people.anna.displayName },
      workSaleInfo: { reason: '车辆出售' },
      workFeeInfo: { payType: 3, payTypeName: '现场收款', payStatus: 0, price: 90, payAblePrice: 90 },
      workResourceInfo: [photo('拆机申请单', 1)],
      workGoodsInfo: [
        deviceGoods(
          '定位终端',
          [
            device(1, '860000000021', {
              locationName: '仪表台左侧下方',
              workResourceInfo: structuredClone(reference),
            }),
            simCard(1, '1440000000021'),
          ],
          { orderTypeHis: 1, mallOrderIdHis: 'MO-1' },
        ),
        deviceGoods(
          '第三方定位器',
          [
            device(1, 'T20931', {
              materialName: '无线定位器',
              actualMaterialName: '无线定位器',
              locationName: '后备箱备胎槽',
            }),
          ],
          { coopProductId: 'CP-2', goodsSource: null, brandId: '', brandCode: '', brandName: '' },
        ),
      ],
      signType: 2,
    }),
  ],
} satisfies Feature
