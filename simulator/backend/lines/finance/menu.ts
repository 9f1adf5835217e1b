import type { Menu } from '../../../../src/shell/bridge/services'
import { granted } from '../../../shared/menu'
import type { OrderScreen } from '../../../shared/orderList'

export const rights: Menu[] = [{ NgUrl: '9', Name: '工单详情', Widgets: granted(1, 2) }]

export const pages: OrderScreen[] = [
  { text: '我的薪资', path: '/financial/myWages' },
  { text: '结算明细', path: '/financial/accountList' },
]
