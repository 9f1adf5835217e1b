import type { VisitRecord } from '@/api/finance/visitRecord'
import { questionsOn, wordOptions, yesOr, type Rows, type Setting } from './rows'

const carOptions = wordOptions([
  '自用',
  '代购',
  '抵押第三方',
  '涉案',
  '被查封',
  '交警扣押',
  '失踪',
  '骗贷',
  '维修中',
  '报废',
  '无法知晓',
])

export function carRows(answers: VisitRecord, { layout }: Setting): Rows {
  const { choice, picker, line, area } = questionsOn(answers)
  const numbered = layout === 'numbered'
  const forAnother = !!answers.CarUseInfo?.includes('代购')
  const unknown = !!answers.CarUseInfo?.includes('无法知晓')
  return [
    !numbered &&
      choice('IsFindCar', '1.是否见车', yesOr('否'), {
        onPick: (seen) => seen || (answers.FindPlace = null),
      }),
    picker('CarUseInfo', `${numbered ? 1 : 2}.车辆情况`, carOptions, {
      text: answers.CarUseInfo,
      onPick: () => Object.assign(answers, { ActualUserName: null, ActualUserTel: null }),
    }),
    !numbered &&
      (forAnother || unknown) &&
      area('CarUseInfoRemark', forAnother ? '请填写实际用车人姓名/电话' : '请说明情况', 20),
    numbered && [
      unknown && area('CarUseInfoRemark', '请说明情况', 50),
      forAnother && [
        line('ActualUserName', '实际用车人姓名', '请填写姓名', 20),
        line('ActualUserTel', '实际用车人电话', '请填写电话', 20, { kind: 'tel' }),
      ],
    ],
  ]
}
