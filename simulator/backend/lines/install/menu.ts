import type { Menu } from '../../../../src/shell/bridge/services'
import { granted } from '../../../shared/menu'
import type { OrderScreen } from '../../../shared/orderList'

const sections = [
  'logInfo',
  'stepInfo',
  'basicInfo',
  'carInfo',
  'constructInfo',
  'attachmentInfo',
  'appointmentInfo',
  'installLocation',
  'handlerInfo',
]

export const rights: Menu[] = [{ NgUrl: '9', Name: '工单详情', Widgets: granted(1, 2, 3, 4, 5, ...sections) }]

export const pages: OrderScreen[] = [
  { text: '新增工单', path: '/addOrder' },
  { text: '小工具', path: '/tools' },
]
