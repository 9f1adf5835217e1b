import { people } from '../../../../shared/people'
import { actorOf } from '../../../workflow'
import type { Feature } from '../../../feature'
import type { DemoOrder } from '../../../world'
import { accessory, device, deviceGoods, installOrder, photo, simCard } from './order'

const wired = () => deviceGoods('有线定位终端 W200', [device(1, '860003'), simCard(1, '1440003')])
const unpaid = { payStatus: 0, price: 0, payAblePrice: 260 }

/** Orders that each show one special case of the screens. Most ids contain the order type and the status. */
const fixtures = (): DemoOrder[] => [
  installOrder(
    'WO-1',
    '0102',
    6,
    {
      workOrderInfo: { appCode: 'JX-1' },
      workTagInfo: { valueCode: '4' },
      workGoodsInfo: [wired()],
    },
    {
      feedback: [
        {
          id: 'F-WO-1',
          createdAt: '2026-12-25T16:20:00',
          operatorName: '张三',
          appointStatus: 1,
          appointSource: 3,
          failText: '客户临时有事，要求改约',
          remark: '客户周一上午在公司',
          changeRemark:
            '上门时间从2026-12-26 10:00改为2026-12-28 10:30;施工地点从苏州市姑苏区改为苏州市吴中区',
        },
      ],
    },
  ),
  installOrder('WO-2', '0102', 3, { workGoodsInfo: [wired()] }),

  // Everything that a finished install order can show.
  installOrder('D-0101-7', '0101', 7, {
    workOrderInfo: { sourceType: 1, preCustStoreName: '推送门店', remark: '提前电话' },
    remarkInfoList: [
      { type: 6, remark: '甲' },
      { type: 2, remark: 'x' },
      { type: 6, remark: '乙' },
    ],
    workFeeInfo: { price: 0, payAblePrice: 260 },
    workResourceInfo: [photo('车头45度照片'), photo('付款凭证', 11)],
    workGoodsInfo: [wired()],
  }),

  // The inspection of a used car, without results.
  installOrder('K-1404-7', '1404', 7, {
    workCarInfo: { color: '珍珠白', engineNumber: 'EA888-2231907' },
    custColumnInfo: [{ typeCode: 'registerDate', typeName: '上牌日期', value: '2019-6-18' }],
    checkOrderResultList: [],
  }),

  // Device groups out of order, a card, an accessory without a device, a changed device.
  installOrder('M-0104-7', '0104', 7, {
    workNewCarInfo: { vinNumber: 'LFV3A23C0N3987654', carFullName: '奥迪/A6L/2024款 45TFSI' },
    workGoodsInfo: [
      deviceGoods('有线定位终端 W200', [
        device(10, '860010'),
        device(2, '860002', { locationName: '仪表台左侧下方' }),
        device('A1', '860001', {
          isChange: 1,
          reason: '设备损坏',
          workFixGoodsDetail: {
            newMaterialName: '有线定位终端 W200',
            newMaterialNo: '860005',
            newLocationName: '中控台内',
          },
        }),
        simCard(2, '1440002'),
        accessory(9, '延长线束'),
      ]),
      deviceGoods('服务费', [device(1)], { goodsType: 10 }),
    ],
  }),

  installOrder('A-0101-4', '0101', 4, { workGoodsInfo: [wired()] }),

  // Accepted by somebody else. The second one is so old that its acceptance can't be cancelled.
  ...['2024-05-20T09:12:00', '2020-01-17T20:59:59'].map((createdAt, twin) =>
    installOrder(
      twin ? 'A-0102-6b' : 'A-0102-6',
      '0102',
      6,
      {
        workOrderInfo: { createdAt },
        workGoodsInfo: [wired()],
      },
      { actors: [actorOf(people.emil)], step: { isAllowUserAuit: true } },
    ),
  ),

  // Sent by the client's system, with a store that the servers don't know.
  installOrder('P-0101-3', '0101', 3, {
    workOrderInfo: {
      sourceType: 1,
      preCustStoreName: '华岳金融杭州滨江直营中心',
      customerId: 'C2',
      customerName: '华岳汽车金融股份有限公司',
      custStoreId: '',
      custStoreName: '',
      custStoreCode: '',
      custSettleId: '',
      custSettleName: '',
    },
    workGoodsInfo: [
      deviceGoods('有线定位终端 W200', [device(1, '860004')], { goodsSource: 1, coopProductId: 'CP1' }),
    ],
  }),

  // A change of the team finds nobody at the first store, one colleague at the second.
  installOrder('D-0102-5', '0102', 5, { workGoodsInfo: [wired()] }),
  installOrder('D-0102-5b', '0102', 5, { workOrderInfo: { custStoreId: 'S2' }, workGoodsInfo: [wired()] }),

  installOrder('P-0101-6', '0101', 6, { workFeeInfo: unpaid, workGoodsInfo: [wired()] }),

  // A prepaid order that waits for its payment.
  installOrder('WO-5', '0101', 16, {
    workFeeInfo: { ...unpaid, payType: 0, payTypeName: '预付账款' },
    workGoodsInfo: [wired()],
  }),
]

export default { fixtures } satisfies Feature
