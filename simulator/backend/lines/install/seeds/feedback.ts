import type { FeedbackEntry } from '../../../../../src/api/appointments'
import type { Feature } from '../../../feature'
import type { DemoOrder } from '../../../world'
import { device, deviceGoods, installOrder, photo, simCard } from './order'

const records: FeedbackEntry[] = [
  {
    id: 'F3',
    createdAt: '2026-12-26T08:40:00',
    operatorName: '张三',
    appointStatus: 3,
    appointSource: 3,
    failText: '客户取消贷款',
    remark: '客户表示已提前还款，不再需要检修',
    resourcesList: [photo('改约截图', 31)],
  },
  {
    id: 'F2',
    createdAt: '2026-12-25T16:20:00',
    operatorName: '张三',
    appointStatus: 1,
    appointSource: 3,
    failText: '客户车辆外出，当日无法返回',
    applyReason: '车辆在外地',
    remark: '客户周一上午在公司',
    changeRemark: '时间从2026-12-26 10:00改为2026-12-28 10:30;地点从苏州市姑苏区改为苏州市吴中区',
  },
  {
    id: 'F1',
    createdAt: '2026-12-25T09:05:00',
    operatorName: '客服小周',
    appointStatus: 4,
    appointSource: 2,
    remark: '客户未接听，稍后再拨',
  },
]

/** Instructions for placing a device: a picture, videos and sound files. */
const references = () => [
  photo('安装示意图', 1),
  photo('安装教学视频', 1, 'MP4'),
  { ...photo('接线演示', 1, 'mp4'), url: '/phone/files/接线演示.mp4?x-oss-process=image/resize,p_50' },
  photo('安装要点讲解', 1, 'mp3'),
  photo('现场录音', 1, 'wav'),
]

/** An order without feedback, and one with feedback about problems and with instructions for its device. */
const fixtures = (): DemoOrder[] => [
  installOrder('F-0101-6', '0101', 6, {
    workGoodsInfo: [deviceGoods('有线定位终端 W200', [device(1, '860011'), simCard(1, '1440011')])],
  }),
  installOrder(
    'F-0102-6',
    '0102',
    6,
    {
      workGoodsInfo: [
        deviceGoods('有线定位终端 W200', [
          device(1, '860012', { locationName: '仪表台左侧下方', workResourceInfo: references() }),
          simCard(1, '1440012'),
        ]),
      ],
    },
    { feedback: structuredClone(records) as DemoOrder['feedback'] },
  ),
]

export default { fixtures } satisfies Feature
