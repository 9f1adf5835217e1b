import { checkFault, type OpenCheck } from '../inspection/checks'

const worded = ['7', '12', '13']
const answered = ['9', '10', '11']

/** What is missing in a corrected check; results of earlier inspections have codes of their own. */
export function correctionFault(check: OpenCheck): string | undefined {
  const { checkTypeDesc: name, checkDetailJson: detail } = check
  const code = check.checkTypeCode ?? ''
  if (worded.includes(code)) return detail.remark ? undefined : `请填写[${name}]`
  if (answered.includes(code)) return detail.exceptionDesc ? undefined : `请填写[${name}]`
  return checkFault(check)
}
