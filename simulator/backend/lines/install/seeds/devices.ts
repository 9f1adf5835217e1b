import type { GoodsRow } from '../../../../../src/api/install/orderRecord'
import { people } from '../../../../shared/people'
import type { Feature } from '../../../feature'
import { actorOf } from '../../../workflow'
import type { World } from '../../../world'
import { device, deviceGoods, installOrder, photo, simCard } from './order'

type Changes = NonNullable<Parameters<typeof installOrder>[3]>

/** An order at whose car the fitter has arrived. */
const onSite = (world: World, id: string, appCode: string, changes: Changes) =>
  installOrder(
    id,
    id.slice(0, 4),
    6,
    {
      workServiceInfo: { serviceCode: people.anna.userName, serviceName: people.anna.displayName },
      workFeeInfo: { payType: 3, payTypeName: '现场收款', payStatus: 0, price: 0, payAblePrice: 120 },
      signType: 2,
      ...changes,
      workOrderInfo: {
        appCode,
        installTime: world.day(0, '11:00'),
        createdAt: world.day(-1, '09:40'),
        warehouseId: null,
        warehouseName: null,
      },
    },
    { actors: [actorOf(people.anna)] },
  )

const fitted = (more: GoodsRow = {}) =>
  deviceGoods(
    '有线定位终端 W200',
    [
      device(1, '860000000000009', { id: '21', locationId: 'L1', locationName: '仪表台左侧下方', ...more }),
      simCard(1, '89860000000000000011', { id: '22' }),
    ],
    { id: '2' },
  )

const otherBrand = () =>
  deviceGoods(
    '第三方定位器',
    [
      device(1, 'T20931', {
        materialName: '无线定位器',
        actualMaterialName: '无线定位器',
        locationName: '后备箱备胎槽',
        reason: '电量低报警',
        workFixParts: [
          { id: 'FP1', code: 'P01', name: '电源', parentCode: null },
          { id: 'FP2', code: 'P0101', name: '保险丝', parentCode: 'P01' },
          { id: 'FP3', code: 'P0102', name: '电源线', parentCode: 'P01' },
          { id: 'FP4', code: 'P02', name: '扎带', parentCode: null },
        ],
      }),
    ],
    {
      coopProductId: 'CP-2',
      goodsSource: null,
      brandId: 'DD0000000102',
      brandCode: 'PP001002',
      brandName: '其他品牌',
    },
  )

export default {
  orders: (world) => [
    onSite(world, '0101-site', 'AZ20261226000204', {
      workFeeInfo: { payType: 1, payTypeName: '客户自付', payStatus: 0, price: 0, payAblePrice: 260 },
      workGoodsInfo: [deviceGoods('有线定位终端 W200', [device(-1), simCard(-1)])],
    }),
    onSite(world, '0102-site', 'JX20261226000205', {
      workGoodsInfo: [
        fitted({ reason: '设备连续7天未上报位置', workResourceInfo: [photo('原安装位置', 1)] }),
      ],
    }),
    onSite(world, '0102-other', 'JX20261226000206', {
      workGoodsInfo: [otherBrand()],
    }),
    onSite(world, '0104-site', 'YJ20261226000208', {
      workNewCarInfo: { vinNumber: 'LFPH3ACC8P1A60214', carFullName: '奔腾/T77/2023款 PRO 1.5T' },
      workGoodsInfo: [fitted()],
    }),
  ],
} satisfies Feature
