import type { Menu } from '../../../../src/shell/bridge/services'
import { granted } from '../../../shared/menu'
import type { OrderScreen } from '../../../shared/orderList'

export const rights: Menu[] = [
  {
    NgUrl: '9',
    Name: '工单详情',
    Widgets: granted('logProgressBar', 'logDetail', 'routeMap', 'feedbackRecord'),
  },
]

export const pages: OrderScreen[] = [
  {
    text: '创建通用工单（新车交付）',
    path: '/generalBusiness/createOrder',
    popup: { typeCode: '9302' },
    provider: '1003',
  },
  {
    text: '创建通用工单（库存盘点）',
    path: '/generalBusiness/createOrder',
    popup: { typeCode: '9301' },
    provider: '1003',
  },
  { text: '行程规划', path: '/generalBusiness/itineraryPlan?type=1&fromMain=1' },
  { text: '区域工单地图', path: '/generalBusiness/itineraryPlan?type=2' },
  { text: '附件要求示例表单', path: '/generalBusiness/enclosureExample' },
]
