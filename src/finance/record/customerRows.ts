import { computed } from 'vue'
import type { VisitRecord } from '@/api/finance/visitRecord'
import type { Option } from '@/components/fields/options'
import { codeOptions, codeText, type CodeTable } from '@/shell/display'
import { accidentType, accidentTypeSQ, marriageType, repaymentMethod, siteContract } from '../codes'
import { callNotes, uploadCall } from './contactRows'
import { heading, hint, questionsOn, wordOptions, yesOr, type Row, type Rows, type Setting } from './rows'

/** The kinds of employer. */
export interface Units {
  options: Option<string>[]
  loading?: boolean
  broken?: boolean
  mayOpen?(): unknown
}

const obtained: CodeTable<number> = [
  [1, '已获取'],
  [0, '未获取'],
]
const marriageQuestions: Record<number, string> = { 1: '请填写子女情况', 5: '请说明情况' }
const attitudes = wordOptions(['好', '一般', '差', '其他'])
const conductQuestion = '请填写客户品行信息，如不务正业/信用差/打架斗殴/吸毒/嫖娼/赌博等'
const noRepayment = { RepayName: null, RepayTime: null, RepayAmount: null, RepayMethod: null }
const undecidedMethod = 3

function incomeRows(answers: VisitRecord, { options, loading, broken, mayOpen }: Units): Rows {
  const { choice, picker, line, area } = questionsOn(answers)
  const work = (whose: 'Customer' | 'ImmediateFamily'): Rows => [
    picker(`${whose}UnitProperties`, '单位性质', options, { loading, broken, mayOpen }),
    line(`${whose}WorkingYears`, '工作年限', '请填写工作年限', 20),
    area(`${whose}Income`, '请填写收入情况', 50, { label: '收入情况' }),
    area(`${whose}Debt`, '请填写负债情况', 50, { label: '负债情况' }),
  ]
  return [
    heading('1.客户及家庭收入情况'),
    choice('IsCustomer', '客户本人', obtained),
    answers.IsCustomer === 0 && area('CustomerRemark', '请说明情况', 50),
    answers.IsCustomer === 1 && work('Customer'),
    choice('IsImmediateFamily', '直系亲属', obtained),
    answers.IsImmediateFamily === 0 && area('ImmediateFamilyRemark', '请说明情况', 50),
    answers.IsImmediateFamily === 1 && [
      line('ImmediateFamilyName', '姓名', '请填写姓名', 20),
      line('ImmediateFamilyRelation', '身份', '请填写与客户关系', 20),
      work('ImmediateFamily'),
    ],
  ]
}

function noPromise(answers: VisitRecord): Row {
  const model = computed({
    get: () => answers.NoCommitmentDate === 1,
    set(ticked) {
      answers.NoCommitmentDate = Number(ticked)
      if (ticked) answers.CustomerCommitmentDate = null
    },
  })
  return { control: 'tick', props: { label: '无承诺日期' }, model }
}

function settlementRows(answers: VisitRecord, { layout, offline }: Setting, today: Date): Rows {
  const { row, choice, picker, line, date } = questionsOn(answers)
  const settled = answers.IsSiteTreatment === 1
  const promised = !!answers.CustomerCommitmentDate
  const titled = (label: string) => (promised ? `承诺${label}` : label)
  const methods = codeOptions(repaymentMethod).filter(({ value }) => promised || value !== undecidedMethod)
  return [
    choice('IsSiteTreatment', `${{ short: 1, numbered: 5, usual: 4 }[layout]}.是否现场处理`, yesOr('否'), {
      // Online, 否 empties these fields also when it is tapped once more.
      onTap: (yes) => yes || offline || Object.assign(answers, noRepayment),
      onPick(yes) {
        Object.assign(answers, noRepayment)
        if (yes) {
          answers.CustomerCommitmentDate = null
          answers.NoCommitmentDate = null
        }
      },
    }),
    settled && hint('请及时上传凭证'),
    answers.IsSiteTreatment === 0 && [
      date('CustomerCommitmentDate', '客户承诺日期', {
        min: today,
        onPick: () => (answers.NoCommitmentDate = 0),
      }),
      noPromise(answers),
    ],
    layout === 'numbered' &&
      (settled || promised) && [
        line('RepayName', titled('还款人姓名'), '请填写姓名', 20),
        settled && date('RepayTime', titled('还款日期'), { placeholder: '请选择时间' }),
        row('amount', 'RepayAmount', {
          label: titled('还款金额(元)'),
          placeholder: '请填写金额',
          decimals: 2,
          maxLength: 20,
        }),
        picker('RepayMethod', titled('还款方式'), methods, {
          text: codeText(repaymentMethod, answers.RepayMethod),
        }),
      ],
  ]
}

export function customerRows(answers: VisitRecord, setting: Setting, units: Units, today: Date): Rows {
  const settlement = settlementRows(answers, setting, today)
  if (setting.layout === 'short') return settlement

  const { picker, chips, area } = questionsOn(answers)
  const numbered = setting.layout === 'numbered'
  const marriageQuestion = marriageQuestions[answers.CurrentMarriage ?? -1]
  return [
    incomeRows(answers, units),
    picker('CurrentMarriage', '2.婚姻情况', codeOptions(marriageType), { placeholder: '' }),
    !!marriageQuestion && area('MarriageRemark', marriageQuestion, 20),
    numbered
      ? chips('CustomerAccidentList', '3.客户变故情况', codeOptions(accidentTypeSQ))
      : picker('CustomerAccident', '3.客户变故情况', codeOptions(accidentType), { placeholder: '' }),
    !!(answers.CustomerAccident || answers.CustomerAccidentList?.length) &&
      area('AccidentRemark', '请说明情况 ', 100),
    numbered && area('OverdueReason', '请说明情况 ', 200, { label: '4.逾期原因' }),
    settlement,
    picker('IsSiteContact', `${numbered ? 6 : 5}.是否现场与机构/内联联系`, codeOptions(siteContract)),
    answers.IsSiteContact === 0 && [uploadCall, area('FirstPartyContactInfo', callNotes, 50)],
    !numbered &&
      area('CustomerConductInfo', conductQuestion, 200, { label: '6.客户品行信息', required: false }),
    numbered && [
      picker('CustomerConductInfo', '7.客户态度', attitudes, {
        text: answers.CustomerConductInfo,
        onPick: () => (answers.ConductInfoRemark = ''),
      }),
      answers.CustomerConductInfo === '其他' && area('ConductInfoRemark', '请简要描述客户态度', 50),
    ],
  ]
}
