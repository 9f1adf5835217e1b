// What the result of an errand chooses from: people, mortgagees, originals, stock and the fee policy.
import type { StockFile } from '../../../../src/api/vehicle/orders'
import { staff } from '../../data/staff'
import type { Feature } from '../../feature'
import { lender } from './order'

export const mortgagees = [lender, '申启融资租赁', '鹏城银行股份有限公司深圳南山支行', '南粤信托'].map(
  (name, place) => ({ name, code: `MG${place + 1}` }),
)

const originals = [
  ['YJ-00418', lender, '广东省深圳市南山区'],
  ['YJ-00533', '申启融资租赁', '广东省深圳市福田区'],
  ['YJ-00761', lender, '浙江省杭州市滨江区'],
].map(([guNumber, MortgageeName, locationAdd], place) => ({
  id: `OD-${place + 1}`,
  guNumber,
  locationAdd,
  extendData: JSON.stringify({ MortgageeName, CategoryName: '营业执照副本' }),
}))

const kinds: [categoryName: string, stockNum: number, lockedNum: number, gunumber?: string][] = [
  ['抵押登记申请表', 12, 2],
  ['授权委托书', 1, 0, 'WS2026-0731'],
  ['抵押合同', 6, 0],
  ['授权委托书', 1, 1, 'WS2026-0732'],
  ['营业执照复印件', 20, 3],
  ['解除抵押申请表', 8, 0],
  ['结清证明', 1, 0, 'WS2026-0815'],
  ['经办人身份证复印件', 4, 4],
  ['主合同', 3, 0],
  ['介绍信', 5, 1],
  ['公章备案证明', 2, 0],
]

const stock: StockFile[] = kinds.map(([categoryName, stockNum, lockedNum, gunumber = null], place) => ({
  id: `SF-${place + 1}`,
  gunumber,
  stockNum,
  lockedNum,
  extendData: {
    categoryName,
    documentTypeName: '盖章原件',
    mortgageeName: lender,
    businessTypeName: '抵押',
    ...(gunumber && { extendName1: '有效期', extendValue1: '2027-06-30' }),
  },
}))

const purpose = (feePurpose: string, feePurposeName: string, reasons: [string, number][]) => ({
  feePurpose,
  feePurposeName,
  isMultiple: true,
  feeInfos: reasons.map(([feeReasonName, limitFee], place) => ({
    feeReason: `${feePurpose}${place + 1}`,
    feeReasonName,
    limitFee,
  })),
})

const feePolicy = [
  purpose('1', '工本费', [
    ['补领登记证书', 35],
    ['打印复印', 12],
  ]),
  purpose('2', '交通费', [
    ['跨区办理', 120],
    ['停车', 0],
  ]),
]

const named = (text?: string | null) => staff.filter(({ name, left }) => !left && name.includes(text ?? ''))

export default {
  controller(on) {
    on.get(
      'UserInfoManage/OutInterface/GetUserListByUserName',
      { userName: 'text?', teamCode: 'text' },
      ({ given }) =>
        named(given.userName).map(({ id, name, loginName }) => ({
          id: `T-${id}`,
          userName: name,
          loginName,
          userCenterId: id,
        })),
    )
    on.post(
      'UserInfoManage/UserInfo/GetUserInfoByUserCenter',
      { paging: 'record', userName: 'text' },
      ({ given }) =>
        named(given.userName).map(({ id, name, loginName, userTel }) => ({
          id,
          name,
          loginName,
          mobile: userTel,
        })),
    )

    on.post(
      'VehicleOrder/GetKvImprestFeesInfo',
      {
        areaCode: 'text',
        businessType: 'text',
        funderName: 'text?',
        handleTeam: 'text',
        handlePlaceCode: 'text',
      },
      () => feePolicy,
    )

    on.post(
      'CarAgentOrder/GetStockGoodList',
      {
        workOrderId: 'text',
        paging: 'record',
        personLoginName: 'text',
        mortgageeId: 'text',
        categoryNameOrGuNumber: 'text',
      },
      ({ given }) => {
        const { pageIndex, pageSize } = given.paging as { pageIndex: number; pageSize: number }
        const found = stock.filter(({ gunumber, extendData }) =>
          [gunumber, extendData?.categoryName].some((text) => text?.includes(given.categoryNameOrGuNumber)),
        )
        return { data: found.slice((pageIndex - 1) * pageSize, pageIndex * pageSize) }
      },
    )

    on.at('vehicle').get('Ticket/GetMortgageeList', { mortgagee: 'text?' }, ({ given }) => ({
      data: mortgagees.filter(({ name }) => name.includes(given.mortgagee ?? '')),
    }))
    on.at('archive').post('v1/originalDocument/paging/forKVOR', { filter: 'record' }, ({ given }) => {
      const [place] = given.filter.rules as { data: string }[]
      return { data: originals.filter(({ locationAdd }) => locationAdd.includes(place.data)) }
    })
  },
} satisfies Feature
