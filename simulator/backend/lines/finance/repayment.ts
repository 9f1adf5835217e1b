import type { Approval, PaymentReport, ReportInfo } from '../../../../src/api/finance/repayment'
import { people } from '../../../shared/people'
import { entries } from '../../data/dictionary'
import type { Feature } from '../../feature'
import { Refusal } from '../../refusal'
import { orderOf } from '../../workflow'
import type { DemoOrder, World } from '../../world'
import { file, recordOf } from './order'

interface Filed {
  report: PaymentReport
  log: Approval[]
}

const ReturnType = entries('RT', ['未还款', '结清', '还清逾期', '部分还款', '降期'])
const ReturnWay = entries('RW', ['其他', '微信公众号', '对公账户', '扣款卡'])

function approvedReport({ activities }: DemoOrder): Filed {
  const approvalTime = activities.at(-1)?.createdAt
  const [visitor, office] = [people.hana.displayName, people.ivan.displayName]
  return {
    report: {
      id: 'HK-JR-12-1',
      ifSubmit: true,
      depositTime: approvalTime,
      presentMoney: 7576.5,
      returnedTypeCode: 'RT004',
      declinePeriod: 2,
      repaymentMethodCode: 'RW000',
      repaymentMethodRemark: '亲属代为转账',
      remark: '面谈后当天补缴两期。',
      resourceList: [file(14, '还款凭证.jpg'), file(15, '谈判记录.jpg'), file(16, '承诺书.jpg')],
    },
    log: [
      { approvalStatus: '1', approvalTime, approvalName: visitor, remark: null },
      { approvalStatus: '4', approvalTime, approvalName: office, remark: '凭证金额看不清' },
      { approvalStatus: '1', approvalTime, approvalName: visitor, remark: '已重新上传' },
      { approvalStatus: '3', approvalTime, approvalName: office, remark: null },
    ],
  }
}

const filed = new WeakMap<DemoOrder, Filed[]>()

function reportsOf(order: DemoOrder): Filed[] {
  if (!filed.has(order)) filed.set(order, order.id === 'JR-12' ? [approvedReport(order)] : [])
  return filed.get(order)!
}

function findReport(world: World, id: string) {
  for (const order of world.orders.values()) {
    const found = reportsOf(order).find(({ report }) => report.id === id)
    if (found) return { order, ...found }
  }
  throw new Refusal('回款记录不存在', 404)
}

/** The servers read a day with or without its leading zeros, and write it with them. */
const dayOf = (time: string) => `${time.split('T')[0]!.replace(/\b\d\b/g, '0$&')}T00:00:00`

export default {
  controller(on) {
    on.get(
      'FinanceOrder/Visit/GetPaymentReport',
      { WorkOrderId: 'text' },
      ({ world, given }) =>
        reportsOf(orderOf(world, given.WorkOrderId)).find(({ report }) => !report.ifSubmit)?.report ?? null,
    )
    on.post(
      'FinanceOrder/Visit/AddPaymentReport',
      {
        workOrderId: 'text',
        appCode: 'text',
        returnedId: 'text?',
        ifSubmit: 'flag',
        depositTime: 'text',
        declinePeriod: 'number?',
        resourceList: 'list',
      } as const,
      ({ world, person, given, body }) => {
        const order = orderOf(world, given.workOrderId)
        if (recordOf(order).basicModule.basicInfo.paymentEnable === 0) throw new Refusal('回款提报已关闭')
        const all = reportsOf(order)
        const place = given.returnedId
          ? all.findIndex(({ report }) => report.id === given.returnedId)
          : all.length
        if (place < 0 || all[place]?.report.ifSubmit) throw new Refusal('该回款已提交或不存在')
        const sent = body as PaymentReport
        all[place] = {
          report: {
            ...sent,
            id: `HK-${order.id}-${place + 1}`,
            depositTime: dayOf(given.depositTime),
            presentMoney: sent.presentMoney ? Number(sent.presentMoney) : null,
            resourceList: sent.resourceList?.length ? sent.resourceList : null,
          },
          log: given.ifSubmit
            ? [
                {
                  approvalStatus: '1',
                  approvalTime: world.now,
                  approvalName: person.displayName,
                  remark: null,
                },
              ]
            : [],
        }
      },
    )

    on.get('FinanceOrder/Visit/GetPaymentReportById', { Id: 'text' }, ({ world, given }) => {
      const { order, report, log } = findReport(world, given.Id)
      const { resourceList, ...reported } = report
      const { basicInfo, appointmentInfo, financeInfo } = recordOf(order).basicModule
      const isBooked = log.at(-1)?.approvalStatus === '3'
      const info: ReportInfo = {
        ...basicInfo,
        ...appointmentInfo,
        ...financeInfo,
        ...reported,
        addressTypeCode: String(appointmentInfo.addressTypeCode),
        returnedAchievements: isBooked ? 380 : null,
        entryAmount: isBooked ? report.presentMoney : null,
        isAssist: isBooked ? 0 : null,
      }
      return { basicInfo: info, resourceList }
    })
    on.get(
      'FinanceOrder/Visit/GetPaymentReportlog',
      { returnedMoneyId: 'text', sourceType: 'number' },
      ({ world, given }) => {
        const { log } = findReport(world, given.returnedMoneyId)
        return log.length ? log : null
      },
    )
  },
  buttons: (order) =>
    reportsOf(order)
      .slice(-1)
      .map(({ report }) => ({ text: '回款详情', path: `/financial/paymentDetail/${report.id}` })),
  dictionary: { ReturnType, ReturnWay },
} satisfies Feature
