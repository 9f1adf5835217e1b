import type { Feature } from '../../feature'
import { generalOrder } from '../general/order'

export default {
  orders: (world) => [
    generalOrder(world, {
      id: 'C-1',
      line: 'charging',
      orderType: '9856',
      orderTypeName: '充电桩安装',
      status: 4,
      due: 3,
      contact: ['何先生', '13777390518'],
      place: ['浙江省', '杭州市', '余杭区', '文一西路998号海创园小区地下一层 A-037 车位'],
    }),
  ],
} satisfies Feature
