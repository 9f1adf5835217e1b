import type { CollectionCall, OtherOrder } from '../../../../src/api/finance/detail'
import { entries } from '../../data/dictionary'
import type { Feature } from '../../feature'
import { orderOf } from '../../workflow'
import type { World } from '../../world'

const otherOrders = (world: World): Record<string, OtherOrder[]> => ({
  'JR-1': [
    {
      addressType: '单位地址',
      applyPerson: '赵鹏',
      applyPersonTel: '13800000021',
      estimatedDepartureTime: world.day(-4, '00:00'),
      isFindPerson: '否',
      isFindPersonRemark: '已离职',
      addressInfoTopCode: '地址存在但无效',
      addressInfoChildCode: '离职',
      isFindCar: '否',
      carUseInfo: '无法知晓',
      isSiteTreatment: '否',
      customerCommitmentDate: null,
    },
    {
      addressType: '居住地址',
      applyPerson: '孙倩',
      applyPersonTel: '13800000022',
      estimatedDepartureTime: world.day(3, '00:00'),
      isFindPerson: null,
      isFindCar: null,
    },
  ],
})

/** The calls to collect the debt, by the order's number. */
const collectionCalls = (world: World): Record<string, CollectionCall[]> => ({
  'FN-JR-1': [
    {
      processingTime: world.day(-9, '10:24'),
      name: '陈志强',
      debtorRelation: '本人',
      tel: '13800138000',
      description: '称月底发工资后还款，要求宽限一周。',
      expeditor: '许敏',
    },
    {
      processingTime: world.day(-5, '16:02'),
      name: '王丽',
      debtorRelation: '配偶',
      tel: '13711112222',
      description: null,
      expeditor: '许敏',
    },
  ],
})

export default {
  controller(on) {
    on.get(
      'FinanceOrder/Visit/GetOtherOrderInfo',
      { WorkOrderId: 'text' },
      ({ world, given }) => otherOrders(world)[orderOf(world, given.WorkOrderId).id] ?? null,
    )
    on.get('FinanceCommon/GetUrgeInfo', { AppCode: 'text' }, ({ world, given }) => ({
      data: collectionCalls(world)[given.AppCode] ?? null,
    }))
  },
  // Reference files with one of these words in their names may be shared.
  dictionary: { '20001': entries('20001', ['委托书', '催收函']) },
} satisfies Feature
