import { expect, test } from 'vitest'
import type { ChargerOrder, FeeItem, GoodsInfo, MaterialRow } from '@/api/charging/orders'
import { firstFailure } from '@/shell/screen/checks'
import { Delivery, ownPayee } from '../codes'
import type { ResultAction } from '../order'
import { addOnChecks } from './addOnFee'
import { countedStages, installChecks, installRequest, sentStages } from './submission'

function whole() {
  const goods: GoodsInfo = { goodsType: 0, seller: 1, extraJsonModel: { chargerType: '交流桩' } }
  const row: MaterialRow = { materialName: '桩', materialNo: 'PC-1' }
  const fee: FeeItem = {
    feePurpose: '增项费用',
    price: '12.50',
    paySource: 1,
    payItemStatus: 1,
    extraJsonModel: { isExistsAdditionFee: 1, additionFeeDetail: '打孔' },
  }
  const breaker = { accessoriesType: '漏保', deliveryMethod: Delivery.installer, notUsed: true }
  const order: ChargerOrder = {
    workServiceInfo: { serviceCode: 'sun', completeTime: 'T' },
    chpWorkOrderInfo: { distance: 0, lastAuditRejectRemark: '上次' },
    goodsInfoModelList: [
      { goodsInfoModel: goods, workGoodsDetailList: [row] },
      {
        goodsInfoModel: {
          goodsType: 29,
          extraJsonModel: { power: '7', packageLength: 0, projectWarrantyPeriod: 2 },
        },
      },
    ],
    workBussinessModel: {
      workBussinessJsonModel: {
        chpIsSelfWiring: '0',
        chpSurveyInfo: { installType: '壁挂' },
        chpAccessories: [{ accessoriesType: '充电桩', deliveryMethod: Delivery.client }, breaker],
      },
    },
    workFeeInfo: { payTypeName: '现场结算' },
    additionalFeePayee: ownPayee,
    workFeeItemList: [fee],
    qualityRemark: '这次',
  }
  return { order, goods, row, fee, breaker }
}

type Change = { [Part in keyof ReturnType<typeof whole>]?: Partial<ReturnType<typeof whole>[Part]> }
function changed(change: Change) {
  const parts = whole()
  for (const name of Object.keys(change) as (keyof Change)[]) Object.assign(parts[name], change[name])
  return parts
}

test.each<[Change, string | undefined]>([
  [{}, undefined],
  [{ order: { chpWorkOrderInfo: { distance: '' } } }, '请选择单程服务距离'],
  [{ goods: { extraJsonModel: {} } }, '请选择充电桩类型'],
  [{ row: { materialName: null, materialNo: null } }, '请选择代管桩物料'],
  [{ row: { materialNo: null } }, '代管桩编码不能为空'],
  [{ breaker: { notUsed: false } }, '请检查辅料信息必填项'],
  [{ fee: { extraJsonModel: {} } }, '请选择是否存在增项'],
  [{ fee: { extraJsonModel: null } }, undefined],
  [{ fee: { extraJsonModel: { isExistsAdditionFee: '0' }, price: null } }, undefined],
  [{ fee: { extraJsonModel: { isExistsAdditionFee: '1' } } }, '请填写增项明细'],
  [{ fee: { price: '' } }, '请填写车主增项费（元）'],
  [{ fee: { price: '0.00' } }, '车主增项费不能为0'],
  [{ fee: { paySource: null } }, '请选择付款方式'],
  [{ fee: { payItemStatus: 3 } }, '请付款完成后提交'],
  [{ fee: { payItemStatus: 0 }, order: { additionalFeePayee: '服务商收款' } }, undefined],
  [{ fee: { paySource: 2 } }, '请输入打款人'],
  [{ fee: { paySource: 2, offlinePayer: '贺' } }, '请输入打款时间'],
])('%j: %s', async (change, text) => {
  const { order, goods, row } = changed(change)
  const pile = { head: {}, goods, rows: [row] }
  const fault = await firstFailure([...installChecks(order, pile), ...addOnChecks(order)])
  expect(typeof fault === 'object' ? fault.text : fault).toBe(text)
})

test.each<[Change, string[], string[]]>([
  [{}, ['addOn', 'installation'], ['addOn', 'installation']],
  [{ fee: { paySource: 2 } }, ['addOn', 'installation', 'payment'], ['addOn', 'installation', 'payment']],
  [
    { fee: { paySource: 2, extraJsonModel: { isExistsAdditionFee: '0' } } },
    ['addOn', 'installation', 'payment'],
    ['addOn', 'installation'],
  ],
  [{ order: { workFeeItemList: null } }, ['addOn', 'installation'], ['installation']],
])('the files of %j', (change, sent, counted) => {
  const { order } = changed(change)
  expect([sentStages(order), countedStages(order)]).toEqual([sent, counted])
})

const noPile = { head: {}, goods: {}, rows: [{}] }

test('the code of a pile to which the servers have given no row is sent', () => {
  const { order, goods } = whole()
  order.goodsInfoModelList = [{ goodsInfoModel: goods, workGoodsDetailList: null }]
  const rows = [{ type: 3, materialNo: 'PC-7' }]
  const sent = (entered: MaterialRow[]) =>
    installRequest(order, { head: {}, goods, rows: entered }, 'save').goodsInfoModelList
  expect(sent(rows)).toEqual([{ goodsInfoModel: goods, workGoodsDetailList: rows }])
  expect(sent([{ type: 3 }])).toEqual(order.goodsInfoModelList)
})

test('a fee that was taken back with a "no" is not handed in, unless it was paid once', () => {
  const sent = (payItemStatus: number, action: ResultAction = 'submit') => {
    const extraJsonModel = { isExistsAdditionFee: '0', additionFeeDetail: '打孔' }
    const { order } = changed({ fee: { payItemStatus, extraJsonModel } })
    // The "no" is about the add-on fee alone: other fees are sent as they are.
    order.workFeeItemList!.push({ feePurpose: '上门费', price: 150, extraJsonModel })
    return installRequest(order, noPile, action).workFeeItemList
  }
  const visit = { price: 150 }
  expect(sent(0)).toMatchObject([{ price: null, extraJsonModel: { additionFeeDetail: null } }, visit])
  for (const whole of [sent(3), sent(0, 'save')])
    expect(whole).toMatchObject([{ price: '12.50', extraJsonModel: { additionFeeDetail: '打孔' } }, visit])
})

test.each([
  ['save', false, '上次'],
  ['submit', true, ''],
  ['pass', true, ''],
  ['fail', true, '这次'],
] as const)('the request of a %s', (action, ifSubmit, lastAuditRejectRemark) => {
  const order = { ...whole().order, unknown: 1 }
  expect(installRequest(order, noPile, action)).toMatchObject({
    unknown: 1,
    ifSubmit,
    chpWorkOrderInfo: { distance: 0, lastAuditRejectRemark },
  })
  expect(order).toEqual({ ...whole().order, unknown: 1 })
})
