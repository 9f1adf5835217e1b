import { describe, expect, it } from 'vitest'
import type { GoodsEntry, GoodsRow, OrderRecord } from '@/api/install/orderRecord'
import type { InfoLine } from '@/components/cards/infoRow'
import { checkFindings } from './checks'
import { goodsCards } from './goodsCards'
import { orderView } from './orderView'
import { partsText } from '../partsText'

const own = {
  brandName: config.QNINFOS_BRANDNAME,
  brandCode: config.QNINFOS_BRANDCODE,
  brandId: config.QNINFOS_BRANDID,
}
const device = (groupCode: number | string, more: GoodsRow = {}): GoodsRow => ({
  groupCode,
  materialTypeCode: '01010101',
  materialName: '终端',
  materialNo: `86${groupCode}`,
  isCodeSingle: 1,
  ...more,
})
const sim = (groupCode: number, more: GoodsRow = {}): GoodsRow => ({
  groupCode,
  materialTypeCode: '01020804',
  materialName: '卡',
  materialNo: `14${groupCode}`,
  ...more,
})
const goods = (rows: GoodsRow[], header: GoodsEntry['workGoodsInfo'] = {}): GoodsEntry => ({
  workGoodsInfo: { id: 'G1', goodsName: '定位', goodsType: 0, goodsSource: 0, ...own, ...header },
  workGoodsDetail: rows,
})

const told = (lines: InfoLine[] = []) => lines.map(({ label, value }) => `${label}=${value}`)

function cards(
  orderType: string,
  workGoodsInfo: GoodsEntry[],
  { workStatus = 7, may = () => true }: { workStatus?: number; may?: (widget: string) => boolean } = {},
) {
  const order: OrderRecord = { workOrderInfo: { id: 'WO-1', orderType, workStatus }, workGoodsInfo }
  return goodsCards(orderView(order, orderType, may)).map(({ title, origin, amount, lines, parts, covers }) =>
    [`# ${title}${origin ? `（${origin}）` : ''}${amount ?? ''}`, ...told(lines)].concat(
      ...(parts ?? []).map(({ heading, lines, photos }) => [
        `## ${heading}`,
        ...told(lines),
        ...(photos?.length ? [`photos ${photos.map(({ url }) => url).join(' ')}`] : []),
      ]),
      told(covers),
    ),
  )
}

const photos = [
  { url: 'reference', sourceType: 1 },
  { url: 'result', sourceType: 0 },
]

describe('the goods of an order', () => {
  it('install: the devices are told once the work is handed in, with their insurance', () => {
    const entries = [
      goods([device(1, { workResourceInfo: photos }), sim(1)]),
      { workGoodsInfo: { id: 'G2', goodsName: '盗抢险' }, workInsurInfo: { hardWareGoodsId: 'G1' } },
      goods([device(1)], { goodsType: 5 }),
      goods([device(1)], { id: 'G3', saleName: '他牌终端', brandName: '他牌', brandId: 'X', goodsSource: 1 }),
    ]
    const title = '# 定位（Varnok自营 分仓货品）'
    const cover = '保险=盗抢险'
    expect(cards('0101', entries, { workStatus: 6 })).toEqual([
      [title, cover],
      ['# 他牌终端（他牌 批发货品）'],
    ])
    expect(cards('0101', entries)).toEqual([
      [title, '## 终端', '明细=终端: 861', '=卡: 141', '安装位置=', 'photos reference result', cover],
      ['# 他牌终端（他牌 批发货品）', '## 终端', '明细=终端: 861', '安装位置='],
    ])
    expect(cards('0101', entries, { may: () => false })[0]).toEqual([
      title,
      '## 终端',
      '明细=终端: 861',
      '=卡: 141',
      cover,
    ])
  })

  it('overhaul: the plan decides whether there is a new piece', () => {
    const fix = { brandCode: 'X', brandName: '他牌', newMaterialName: '终端', newMaterialNo: '99', isLoss: 0 }
    const overhauled = (fixPlanCode: string) =>
      cards('0102', [
        goods([
          device(1, {
            workResourceInfo: photos,
            fixDetailInfo: { ...fix, fixPlanCode, fixPlanName: '方案' },
          }),
          sim(1, { fixDetailInfo: { newMaterialName: '卡', newMaterialNo: '15' } }),
        ]),
      ])[0]
    const old = ['明细(旧)=终端: 861', '=卡: 141', '安装位置(旧)=', '检修原因=']
    const plan = ['处理方案=方案', '故障诊断=', '设备/卡丢失=否']
    expect(overhauled('P-F05')).toEqual(['# 终端（Varnok自营）', '## 定位', ...old, ...plan, 'photos result'])
    expect(overhauled('P-F01')).toEqual([
      ...['# 终端（Varnok自营）', '## 定位', ...old, ...plan],
      ...['品牌(新)=他牌', '明细(新)=终端: 99', '=卡: 15', '安装位置(新)=', 'photos result'],
    ])
  })

  it('removal: only a failure has a reason', () => {
    const rows = [
      device(1, { tearResult: 1, reason: 'x' }),
      device(2, { tearResult: 0, reason: '车主拒绝' }),
      device(3),
    ]
    const lines = (code: number) => ['## 终端', `明细=终端: 86${code}`, '安装位置=']
    expect(cards('0103', [goods(rows), goods(rows, { goodsType: 10 })])).toEqual([
      [
        ...['# 定位（Varnok自营）', ...lines(1), '拆除结果=成功'],
        ...[...lines(2), '拆除结果=失败', '失败原因=车主拒绝', ...lines(3), '拆除结果='],
      ],
    ])
  })

  it('moving: one changed device has the old ones named so everywhere', () => {
    const changed = device('A1', {
      isChange: 1,
      workFixGoodsDetail: { newMaterialName: '终端', newMaterialNo: '99' },
    })
    expect(cards('0104', [goods([device(2)])])).toEqual([
      ['# 定位（Varnok自营）', '是否更换设备=否', '## 终端', '=终端: 862', '安装位置='],
    ])
    expect(
      cards('0104', [goods([device(10), sim(2), changed, device(2)]), goods([device(1)], { goodsType: 10 })]),
    ).toEqual([
      [
        ...['# 定位（Varnok自营）', '是否更换设备=是'],
        ...['## 终端', '明细(旧)=终端: 862', '=卡: 142', '更换原因=', '明细(新)=', '=卡: —', '安装位置='],
        ...['## 终端', '明细(旧)=终端: 8610', '更换原因=', '明细(新)=', '安装位置='],
        ...['## 终端', '明细(旧)=终端: 86A1', '更换原因=', '明细(新)=终端: 99', '安装位置='],
      ],
    ])
  })

  it('partners: a list with amounts, or the results that they wrote down', () => {
    const result = (solutionCode: string, tearResult = 0): GoodsEntry => ({
      workGoodsInfo: { goodsName: '终端', goodsAmount: 3 },
      workGoodsDetailOther: [
        {
          materialName: '设备',
          workGoodsDetailExtra: [
            { materialName: '号', materialNo: '1' },
            { materialName: '卡', materialNo: '2' },
          ],
          workGoodsDetailOtherInfo: {
            solutionCode,
            solutionName: '方案',
            locationName: '仪表台',
            tearResult,
          },
        },
        { materialName: '空' },
      ],
    })
    expect(cards('6101', [result('')])).toEqual([['# 终端数量 3']])
    expect(cards('6102', [result('')], { workStatus: 6 })).toEqual([['# 终端']])
    expect(cards('6102', [result('')])).toEqual([
      ['# 终端', '## 设备', '明细=号: 1\n卡: 2', '安装位置=仪表台', '## 空', '安装位置='],
    ])
    expect(cards('6103', [result('Repair')])[0]).toEqual([
      ...['# 终端', '## 设备', '故障诊断=', '处理方案=方案', '## 空', '故障诊断=', '处理方案='],
    ])
    expect(cards('6103', [result('Replace')])[0]).toContain('安装位置=仪表台')
    expect(cards('6104', [result('', 1)])[0]).toEqual([
      '# 终端',
      '## 设备',
      '拆除结果=成功',
      '## 空',
      '拆除结果=',
    ])
  })

  it('counts the parts of other brands', () => {
    const workFixPartsRelation = ['A', 'B', 'A'].map((name) => ({ workFixPartsId: name, name }))
    expect(partsText({ workFixPartsRelation }, { brandCode: 'X' })).toBe('A*2，B*1')
    expect(partsText({ workFixPartsRelation }, own)).toBe('')
  })
})

describe('the results of an inspection', () => {
  const findings = (order: Partial<OrderRecord>) =>
    checkFindings({ workOrderInfo: { id: 'K-1', orderType: '1404' }, ...order }).map(({ lines, photos }) => [
      ...told(lines),
      photos.length,
    ])

  it('names the usual checks when there are none', () => {
    expect(findings({ checkOrderResultList: [] })).toHaveLength(7)
    expect(findings({})[3]).toEqual(['4、泡水/火烧检测：=', 0])
  })

  it('tells remarks by the place of the check', () => {
    const result = (checkTypeDesc: string, detail: object | string) => ({
      checkTypeDesc,
      resultResouceInfo: [{ url: 'a.jpg' }],
      checkDetailJson: typeof detail === 'string' ? detail : JSON.stringify(detail),
    })
    const parts = { exceptionDesc: '存在异常', parts: [3, 1], partsString: '左后视镜,中网', remark: '轻微' }
    const price = result('评估价格', { remark: '12.5' })
    const empty = result('漆面检测', '{broken')
    const list = [
      result('车身检测', parts),
      price,
      empty,
      empty,
      empty,
      empty,
      price,
      result('车况综述', { remark: '好' }),
    ]
    expect(findings({ checkOrderResultList: list })).toEqual([
      ['1、车身检测：=存在异常，左后视镜,中网，轻微', 1],
      ['2、评估价格：=，12.5', 0],
      ...[3, 4, 5, 6].map((place) => [`${place}、漆面检测：=`, 0]),
      ['7、评估价格：=12.5 万元', 0],
      ['8、车况综述：=好', 0],
    ])
  })
})
