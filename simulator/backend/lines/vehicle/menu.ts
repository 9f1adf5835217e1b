import type { Menu } from '../../../../src/shell/bridge/services'
import { granted } from '../../../shared/menu'
import type { OrderScreen } from '../../../shared/orderList'

export const rights: Menu[] = [
  { NgUrl: '3', Name: '全部', Widgets: granted('AssignBtn-myOrder') },
  { NgUrl: '6', Name: '我负责区域内的工单', Widgets: granted('AssignBtn-areaOrder') },
  { NgUrl: '7', Name: '工单详情', Widgets: granted(1, 2, 3) },
  { NgUrl: '16', Name: '异常反馈', Widgets: granted(1) },
]

export const pages: OrderScreen[] = [
  { text: '批量改约', path: '/vehicleBusiness/batchFeedback' },
  { text: '批量归还', path: '/vehicleBusiness/batchReturn' },
]
