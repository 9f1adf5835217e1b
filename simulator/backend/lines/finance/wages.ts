import type { Salary, Settlement, SettlementFees } from '../../../../src/api/finance/wages'
import type { Feature } from '../../feature'
import type { World } from '../../world'

const sum = (amounts: unknown[]) =>
  Math.round(amounts.reduce((all: number, one) => all + Number(one ?? 0), 0) * 100) / 100

const none: SettlementFees = {
  achievements: 0,
  reportingQuality: 0,
  receiveAmounts: 0,
  differenceFare: 0,
  oilPrice: 0,
  oilSubsidy: 0,
  roadBridgePrice: 0,
  taxiFare: 0,
  inTrafficPrice: 0,
  accommodation: 0,
}

type Paid = [settlementType: number, borrower: string, tripMode: number, fees: SettlementFees]

/** This month's orders and the last one's. */
const months: Paid[][] = [
  [
    [
      1,
      '邓永康',
      0,
      { achievements: 150, reportingQuality: 20, receiveAmounts: 380, oilPrice: 36.5, roadBridgePrice: 20 },
    ],
    [2, '曾庆国', 1, { taxiFare: 86, inTrafficPrice: 12, accommodation: 168 }],
    [3, '梁淑芬', 0, { achievements: 150, reportingQuality: 10, differenceFare: -15 }],
  ],
  [
    [1, '叶志明', 1, { achievements: 180, reportingQuality: 20, taxiFare: 54 }],
    [2, '梁淑芬', 0, { oilPrice: 92.4, oilSubsidy: 15, roadBridgePrice: 45 }],
  ],
]

function settlements(world: World, type: unknown, wanted = 0): Settlement[] {
  const ago = String(type) === '0' ? 0 : 1
  const month = ago ? '上月' : '本月'
  const tags = ['', `${month}完成${month}退案`, `${month}完成非${month}退案`, `${month}退案非${month}完成`]
  return months[ago]!.filter(([kind]) => !wanted || kind === wanted).map(
    ([kind, borrower, tripMode, fees]) => ({
      ...none,
      ...fees,
      feeAmount: sum(Object.values(fees)),
      tripMode,
      typeTag: tags[kind],
      customerBriefName: '华辰金融',
      subjectName: '贷后外访',
      appCode: `FN2026${12 - ago}00${kind}`,
      borrowerName: borrower,
      retreatTime: world.day((kind === 2 ? 20 : -5) - 30 * ago, '00:00'),
      intervieweetypename: '借款人',
      intervieweeName: borrower,
      addresstypename: '户籍地址',
      proName: '广东省',
      cityName: '深圳市',
      areaName: '南山区',
      address: '桃园路88号海景花园3栋1202',
    }),
  )
}

export default {
  controller(on) {
    on.get('FinanceCommon/getMySalaryInfo', { type: 'number' }, ({ world, given }): Salary => {
      const lines = settlements(world, given.type)
      const total = (...fields: (keyof Settlement)[]) =>
        sum(lines.flatMap((line) => fields.map((field) => line[field])))
      return {
        feeAmount: total('feeAmount'),
        orderCount: lines.length,
        addressFee: total('achievements', 'reportingQuality', 'differenceFare'),
        oilFeeAmount: total('oilPrice', 'oilSubsidy'),
        roadBridgePrice: total('roadBridgePrice'),
        taxiFare: total('taxiFare'),
        inTrafficPrice: total('inTrafficPrice'),
        accommodation: total('accommodation'),
        returnedNum: lines.filter(({ receiveAmounts }) => receiveAmounts).length,
        commissionAmount: total('receiveAmounts'),
      }
    })
    on.post(
      'FinanceCommon/getMySalaryDetail',
      { type: 'any?', settlementType: 'number' },
      ({ world, given }) => {
        const lines = settlements(world, given.type, given.settlementType)
        return { data: lines.length ? lines : null }
      },
    )
  },
} satisfies Feature
