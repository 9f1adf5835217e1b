import { expect, it } from 'vitest'
import type { Documents, OrderInfo, PolicyInfo } from '@/api/vehicle/orders'
import type { Menu } from '@/shell/bridge'
import { offerFor, originOf, situationOf } from './buttons'

const granted = (...ids: string[]) => ids.map((Id) => ({ Id, Authorised: true }))
const assigning: Menu[] = [
  { NgUrl: '3', Widgets: granted('AssignBtn-myOrder') },
  { NgUrl: '', Name: '我负责区域内的工单', Widgets: granted('AssignBtn-areaOrder') },
]
const all: Menu[] = [...assigning, { NgUrl: '7/detail', Widgets: granted('1', '2', '3') }]

interface Case
  extends OrderInfo, Pick<Documents, 'receiveState' | 'returnState'>, Pick<PolicyInfo, 'isRelateEtc'> {
  type?: string
  menus?: Menu[]
}

function foot(workStatus: number, given: Case) {
  const { type = '', receiveState = 1, returnState = 0, isRelateEtc } = given
  const order = {
    orderInfo: { workStatus, customerPayStatus: 1, isAppoint: 1, signUpStatus: 1, ...given },
    fileReceiveReturnInfo: { receiveState, returnState },
    policyInfo: { isRelateEtc },
  }
  const { bar, more } = offerFor(situationOf(order, originOf(type), 'menus' in given ? given.menus : all))
  return [
    ...(more ? [`(${more.map(({ text }) => text).join(' ')})`] : []),
    ...bar.map(({ text }) => text),
  ].join(' ')
}

it.each<[number, Case, string]>([
  [0, {}, ''],
  [3, {}, '分派 接单'],
  [4, {}, '(指派) 接单'],
  [5, { customerPayStatus: 0 }, '客户收款 分派 接单'],
  [6, {}, '(指派 取消接单) 提交结果'],
  [6, { receiveState: 0 }, '(指派 取消接单) 收件'],
  [9, {}, '归还'],
  [9, { returnState: 1 }, ''],
  [10, {}, ''],
  [11, { type: '3' }, '撤回 归还'],
  [12, {}, '录错修改'],
  [12, { signUpStatus: 2, customerPayStatus: 0 }, '客户收款 签约'],
  [9, { type: '2' }, '修改'],
  [11, { type: '2' }, '撤回'],
  [3, { type: '1' }, ''],
  [6, { type: '1' }, '(指派)'],
  [4, { type: '1', menus: [] }, '()'],
  [6, { suspendStatus: true }, ''],
  [6, { appointStatus: 3 }, ''],
  [4, { menus: assigning, customerPayStatus: 0 }, ''],
  [3, { menus: [{ NgUrl: '7', Widgets: [{ Id: 2, Authorised: false }, ...granted('3')] }] }, '接单'],
  [6, { menus: undefined }, '() 提交结果'],
  [6, { menus: [], isAppoint: 0, signUpStatus: 0, receiveState: 0 }, '(取消接单) 预约'],
  [6, { menus: [], signUpStatus: 0, receiveState: 0 }, '(取消接单) 收件 签约'],
  [6, { menus: [], isRelateEtc: 1, signUpStatus: 3 }, '(取消接单) 提交ETC 提交结果'],
  [6, { menus: [], isExtraOrder: '1', receiveState: 0 }, '(取消接单) 提交结果'],
  [11, { isExtraOrder: 1 }, '撤回'],
])('at status %i with %j the foot holds "%s"', (status, given, shown) =>
  expect(foot(status, given)).toBe(shown),
)
