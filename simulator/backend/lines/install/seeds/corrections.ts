import type { CheckResult } from '../../../../../src/api/install/orderRecord'
import { people } from '../../../../shared/people'
import { actorOf } from '../../../workflow'
import type { Feature } from '../../../feature'
import type { DemoOrder } from '../../../world'
import { device, deviceGoods, installOrder, partnerGoods, photo, simCard } from './order'

const doneByAnna = {
  privoder: 0,
  serviceCode: people.anna.userName,
  serviceName: people.anna.displayName,
}
const hers = { actors: [actorOf(people.anna)] }

const results: [checkTypeCode: string, checkTypeDesc: string, remark: string][] = [
  ['1', '车身检测', ''],
  ['2', '漆面检测', ''],
  ['3', '事故检测', ''],
  ['4', '泡水/火烧检测', ''],
  ['5', '内部检测', ''],
  ['6', '发动机/底盘检测', ''],
  ['7', '车况综述', '整车车况良好，机械部分运转正常，保养记录齐全。'],
  ['13', '车辆等级', 'B'],
  ['14', '评估价格', '12.5'],
]

const inspected = (): CheckResult[] =>
  results.map(([checkTypeCode, checkTypeDesc, remark], place) => ({
    id: place + 1,
    checkTypeCode,
    checkTypeDesc,
    resultResouceInfo: [],
    checkDetailJson: JSON.stringify({
      checkTypeCode,
      checkTypeDesc,
      ...(place < 6 && { exceptionCode: '1', exceptionDesc: '检测无异常' }),
      parts: [],
      partsString: '',
      remark,
    }),
  }))

/** Orders that came back from the office: something in their results is wrong. */
const fixtures = (): DemoOrder[] => [
  installOrder(
    'C-0101-8',
    '0101',
    8,
    {
      workServiceInfo: { ...doneByAnna, remark: '主机固定在仪表台内侧，已向客户演示。' },
      workGoodsInfo: [
        deviceGoods('有线定位终端 W200', [
          device(1, '860009', {
            locationId: 'L1',
            locationName: '仪表台左侧下方',
            workResourceInfo: [photo('设备安装位置照片')],
          }),
          simCard(1, '1440009'),
        ]),
      ],
      workResourceInfo: [photo('车头45度照片'), photo('车架号照片'), photo('人车三合一照片')],
    },
    hers,
  ),
  installOrder(
    'C-0102-8',
    '0102',
    8,
    {
      workServiceInfo: doneByAnna,
      workGoodsInfo: [
        deviceGoods(
          '其他品牌定位终端',
          [
            device(1, '350001', {
              locationName: '副驾驶手套箱后方',
              fixDetailInfo: {
                fixPlanCode: 'JX030100-F01',
                newMaterialNo: '350002',
                brandCode: 'PP001002',
                brandName: '其他品牌',
              },
            }),
          ],
          { brandCode: 'PP001002', brandName: '其他品牌', goodsSource: null },
        ),
      ],
    },
    hers,
  ),
  installOrder(
    'C-6102-8',
    '6102',
    8,
    {
      workServiceInfo: doneByAnna,
      workGoodsInfo: [
        partnerGoods('行车记录仪', {
          workGoodsDetailExtra: [{ materialName: '设备编码', materialNo: 'DV2024001' }],
          workGoodsDetailOtherInfo: { locationName: '后视镜背面' },
        }),
      ],
    },
    hers,
  ),
  installOrder('C-0103-8', '0103', 8, { workServiceInfo: { ...doneByAnna, remark: '已拆除' } }, hers),
  installOrder(
    'K-1404-8',
    '1404',
    8,
    {
      workServiceInfo: doneByAnna,
      workCarInfo: { color: '珍珠白', engineNumber: 'EA888-2231907' },
      checkOrderResultList: inspected(),
      workResourceInfo: [photo('车头45度照片'), photo('车架号照片'), photo('绕车一周视频', 0, 'mp4')],
    },
    hers,
  ),
]

export default { fixtures } satisfies Feature
