// What neighbours, staff and officials on site have said.
import type { Inquiry } from '@/api/finance/visitRecord'
import { askedIn, type Asked } from '../asked'
import { questionsOn, type Rows, type Setting } from './rows'

const seen = '请填写有无见过客户和合同车辆/询问的内容和结果'
const seenInOffice = '请填写职位信息/有无见过客户和合同车辆/询问的内容和结果'

const questions: Record<Asked, [title: string, placeholder: string]> = {
  邻居: ['询问邻居情况', seen],
  物业: ['询问物业情况', seen],
  保安: ['询问保安情况', seen],
  村委: ['询问村委情况', seenInOffice],
  '同事/领导': ['询问同事/领导情况', seenInOffice],
  其他人: ['询问其他人情况', '请填写询问何人/与客户关系/有无见过客户和合同车辆/询问内容和结果'],
}

export type Inquiries = Record<Asked, Inquiry>

export const unanswered = { Ifinquiry: null, Name: null, Tel: null, Remark: null }

/** The inquiries that belong to an address category; none without a category. */
export const inquiriesOf = (all: Inquiries, category?: number | null) =>
  (askedIn[category ?? -1] ?? []).map((person) => all[person])

/** The inquiries of all address categories. Those of the given category are filled with the stored answers. */
export function readInquiries(stored: unknown, category?: number | null): Inquiries {
  const all = Object.fromEntries(
    Object.entries(questions).map(([inquiryPerson, [title, placeholder]]) => [
      inquiryPerson,
      { title, placeholder, inquiryPerson, ...unanswered },
    ]),
  ) as Inquiries
  const given = Array.isArray(stored) ? (stored as (Inquiry | null)[]) : []
  for (const row of inquiriesOf(all, category))
    Object.assign(row, ...given.filter((one) => one?.inquiryPerson === row.inquiryPerson))
  return all
}

const outcomes = [
  ['1', '已询问'],
  ['0', '其他'],
] as const

/** There is no room for the country code of a mobile number. */
const onlyDigits = (typed: string) => typed.replace(/\D/g, '').replace(/^(00)?86(?=1\d{10}$)/, '')

export const inquiryRows = (inquiries: Inquiry[], { offline }: Setting): Rows =>
  inquiries.map((inquiry, place) => {
    const { choice, line, area } = questionsOn(inquiry)
    const official = inquiry.inquiryPerson === '物业' || inquiry.inquiryPerson === '村委'
    const required = inquiry.Ifinquiry === '1'
    const asks = inquiry.Ifinquiry === '0' ? '请说明情况' : (inquiry.placeholder ?? '')
    return [
      choice('Ifinquiry', `${place + 1}.${inquiry.title ?? ''}`, outcomes, { required: official }),
      !!inquiry.Ifinquiry && [
        official && [
          line('Name', '姓名', '请填写姓名', 20, { required }),
          offline
            ? line('Tel', '电话', '请填写电话', 50, { required, kind: 'tel' })
            : line('Tel', '电话', '请填写电话', 12, { required, kind: 'digits', format: onlyDigits }),
        ],
        area('Remark', asks, 200, { label: '备注', required: official }),
      ],
    ]
  })
