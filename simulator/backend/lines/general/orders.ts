import type { Feature } from '../../feature'
import type { World } from '../../world'
import { file, generalOrder } from './order'

const stockCheck = { line: 'general', orderType: '9301', orderTypeName: '库存车盘点' } as const
const handover = { line: 'general', orderType: '9302', orderTypeName: '新车交付协助' } as const

const taken = ['Accept', '接单完成', -1, '17:05'] as const

const orders = (world: World) => [
  generalOrder(world, {
    ...stockCheck,
    id: 'G-2',
    status: 4,
    due: 1,
    contact: ['孙经理', '13588214470'],
    place: ['浙江省', '杭州市', '滨江区', '江南大道3688号通策广场启辰汽车展厅'],
    remark: '展厅 10:00 开门，请先到前台登记',
    subjects: [{ id: 'G-2-S1', subjectName: '车辆盘点' }],
  }),
  generalOrder(world, {
    ...handover,
    id: 'G-3',
    status: 6,
    due: 0,
    contact: ['林女士', '13957130826'],
    place: ['浙江省', '杭州市', '萧山区', '市心北路857号新世纪汽车城3号馆'],
    subjects: [
      { id: 'G-3-S1', subjectName: '车辆外观与随车物品核对' },
      { id: 'G-3-S2', subjectName: '临时牌照代办', serviceResult: 0, remark: '车管所系统维护，明日再办' },
    ],
    files: [file(28, '交车单'), file(29, '现场照片', { goodsDetailId: 'G-3-S1' })],
    done: [[...taken]],
    feedback: [
      {
        createdAt: world.day(-1, '17:20'),
        operatorName: '张三',
        appointStatus: 1,
        failText: '客户原因',
        applyReason: '已预约其他时间',
        remark: '客户上午要接孩子',
        changeRemark: `要求时间从${world.day(0, '09:00').slice(0, 16).replace('T', ' ')}改为${world.day(0, '14:30').slice(0, 16).replace('T', ' ')}`,
      },
    ],
  }),
  generalOrder(world, {
    ...stockCheck,
    id: 'G-4',
    status: 6,
    due: 2,
    contact: ['欧阳志明', '15067118839'],
    place: ['浙江省', '绍兴市', '柯桥区', '群贤路2003号瑞丰汽车销售服务有限公司二号停车场（靠近洗车房）'],
    remark: '共 46 台，分布在两个停车场；二号场需由门卫陪同进入',
    subjects: [{ id: 'G-4-S1', subjectName: '车辆盘点' }],
    done: [[...taken]],
  }),
  generalOrder(world, {
    ...stockCheck,
    id: 'G-5',
    status: 9,
    due: 0,
    contact: ['赵店长', '13456780921'],
    place: ['浙江省', '杭州市', '拱墅区', '石祥路589号汽车互联网小镇'],
    subjects: [
      { id: 'G-5-S1', subjectName: '车辆盘点', serviceResult: 1, remark: '实盘 18 台，与清单一致' },
      { id: 'G-5-S2', subjectName: '钥匙与合格证核对', serviceResult: 0, remark: '合格证在总部保险柜' },
    ],
    files: [
      file(28, '库存清单'),
      file(27, '到店照片'),
      file(30, '盘点表'),
      file(29, '现场照片', { goodsDetailId: 'G-5-S1' }),
    ],
    done: [[...taken], ['Build', '提交处理结果完成', 0, '08:10'], ['Audit', '审核通过', 0, '08:40']],
  }),
  generalOrder(world, {
    ...handover,
    id: 'G-6',
    status: 10,
    due: 1,
    contact: ['吴先生', '13858012277'],
    place: ['浙江省', '嘉兴市', '南湖区', '中环南路1882号'],
    done: [[...taken]],
  }),
]

export default { orders } satisfies Feature
