import { describe, expect, it } from 'vitest'
import { Kind, withModules, type BasicInfo, type RecordModule } from '@/api/finance/orders'
import type { VisitRecord } from '@/api/finance/visitRecord'
import type { InfoLine } from '@/components/cards/infoRow'
import { buildLog } from '@/order/workflow/log'
import { footerButtons, isOverTime, type Situation } from './footer'
import { financeLog } from './logProfile'
import { orderView } from './orderView'
import { addressRows, askedPeople } from './tabs/addressRows'
import { downloadOf, thumbnailOf } from './tabs/attachments'
import { labelledLines } from './tabs/rows'
import { customerRows, seenCarRows } from './tabs/visitRows'
import { visitView } from './tabs/visitView'

const order = (basicInfo: BasicInfo, recordModule: RecordModule = {}) =>
  withModules({ basicModule: { basicInfo }, recordModule })
const beforeLoan = { subjectName: '贷前外访' }

describe('the footer', () => {
  const usual = { mayDispatch: true, mayEvaluate: true, fromArea: false, fromFinish: false, overTime: true }
  const ways = (situation: Situation) =>
    footerButtons(situation).map(({ to }) => {
      const [name, query] = to(situation)
      return [name, ...Object.entries(query ?? {}).map((pair) => pair.join('='))].join(' ')
    })
  const fresh = { fromFinish: true, overTime: false }

  it.each<[number, RecordModule, Partial<Situation>, string[]]>([
    [3, {}, { fromArea: true }, ['orderDistribute areaOrder=financialArea']],
    [3, {}, { mayDispatch: false }, []],
    [14, beforeLoan, {}, ['beforeLoadSubmit']],
    [9, {}, {}, ['evalueateOrder from=page']],
    [9, {}, { mayEvaluate: false, overTime: false }, ['orderSubmit type=2']],
    [9, {}, fresh, ['orderSubmit type=3 onlyFee=true']],
    [11, {}, fresh, ['orderSubmit type=3']],
    [11, beforeLoan, fresh, ['beforeLoadSubmit type=3 onlyFee=true']],
    [11, {}, { fromArea: true }, []],
  ])('at %i, %o, %o leads to %o', (workStatus, subject, more, expected) =>
    expect(ways({ ...usual, ...more, order: order({ workStatus }, subject) })).toEqual(expected),
  )

  it('gives two days from the arrival', () => {
    const now = Date.parse('2024-05-03T09:00:00+08:00')
    const arrivals = ['2024-05-01T09:01:00', '2024-05-01 09:00:00', 'null', '']
    expect(arrivals.map((arrival) => isOverTime(arrival, now))).toEqual([false, true, true, true])
  })
})

it('tells the log: a quality check, a far arrival, and no audit where there was none', () => {
  const activities = [
    { message: '已到达', fullName: '王磊' },
    { message: '质检通过', fullName: '系统' },
    { message: '完成工单', stepType: 'Accept', fullName: '王磊', createdAt: '2026-12-26T09:01:00' },
  ]
  const far = order({ arrivalOffsetDistance: 5.1 })
  const { nodes, lines } = buildLog(
    activities,
    { workStatus: 9 },
    financeLog(() => far),
  )
  expect(nodes.map(({ time }) => time)).toEqual([undefined, '2026-12-26 09:01', undefined])
  expect(lines).toMatchObject([{ tone: 'marked' }, { name: '服务工单小助手' }, { kind: 'event', notes: [] }])
})

describe('the visit record', () => {
  const visit = (record: VisitRecord, customerId = '') => {
    const given = order({ customerId }, { addressType: 1, recordJson: JSON.stringify(record) })
    return visitView(orderView(given, { offline: false, call() {}, showPictures() {} }), [])
  }
  const text = ({ label, value, notes = [] }: InfoLine) => [label, value, ...notes].join('|')
  const short = config.SHYXFINCUSTOMERID
  const numbered = config.SQQSCUSTOMERID

  it.each<[VisitRecord, string, string]>([
    [
      { AddressInfoChildCode: 1, Upholstery: '平房' },
      '',
      '地址信息| -直系亲属/其他亲属居住|居住环境：平房|客户返回户籍频率：',
    ],
    [{ IsOtherAccess: 0, OtherAccessInfo: '无' }, '', '是否新增有效联系方式|其他|联系方式说明：无'],
    [{ IsOtherAccess: 0, OtherAccessInfo: '无' }, short, '是否新增有效联系方式|否'],
    [
      { IsOtherAccess: 1, AccessCommonList: [{ AccessType: 1 }] },
      '',
      '是否新增有效联系方式|是|关系类型：亲属 联系方式：--',
    ],
    [{ IsFindPerson: 1, FindWho: '见客户' }, short, '是否见客户或亲属|是'],
    [{ IsFindPerson: 1, FindWho: '见客户' }, numbered, '见到何人：|见客户'],
    [{ IsFindPerson: 0, FindWho: '见客户', FindWhoRemark: '旧' }, '', '是否见人|否'],
    [{ IsFindCar: null }, '', '是否见车|'],
    [{ IsSiteContact: 5 }, '', '是否现场与机构/内联联系|未要求'],
    [{ CustomerAccident: 1, AccidentRemark: '甲<br />乙' }, '', '客户变故情况|涉及钱财纠纷|备注：甲乙'],
    [{ IsSiteTreatment: 0, NoCommitmentDate: 1 }, numbered, '5.是否现场处理|否|客户承诺日期：无承诺日期'],
    [{ CarUseInfo: '代购', CarUseInfoRemark: '友' }, '', '车辆情况|代购|备注：友'],
    [{ CarUseInfo: '代购', CarUseInfoRemark: '友' }, numbered, '1.车辆情况|代购'],
  ])('tells %o of client "%s" as %s', (record, client, line) =>
    expect(
      labelledLines([...addressRows, ...customerRows, ...seenCarRows], visit(record, client)).map(text),
    ).toContain(line),
  )

  it('asks the client of the short record one thing about the customer', () =>
    expect(labelledLines(customerRows, visit({}, short)).map(text)).toEqual(['是否现场处理|']))

  it('names who would be asked while nobody was', () =>
    expect(askedPeople(visit({}))).toEqual([{ inquiryPerson: '村委' }, { inquiryPerson: '其他人' }]))
})

describe('an attachment', () => {
  const stored = `${config.PICTURE_HOSTS.split(',')[0]}a.jpg`
  it.each([
    [stored, '?x-oss-process=image/resize,p_50'],
    [`${stored}?x-oss-process=image/watermark,text_1`, '/resize,p_10'],
    [`${stored}?x-oss-process=image/rotate,90`, ''],
    ['//elsewhere/a.jpg', ''],
    [`${stored}?x-oss-process=video/snapshot,t_1000`, '', Kind.video],
  ])('at %s gets "%s" for its thumbnail', (url, added, resourceType?: number) =>
    expect(thumbnailOf({ url, resourceType })).toBe(url + added),
  )

  it('is downloaded under a name and an address that the phone takes', () =>
    expect(downloadOf({ filename: '录+音 10:30 甲', url: '//host/a.amr?v=1.2' })).toEqual([
      'http://host/a.amr?v=1.2',
      '录音1030 甲.amr',
    ]))
})
