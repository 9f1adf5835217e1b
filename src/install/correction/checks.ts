import { enclosed } from '@/shell/display'
import { checkFault, type OpenCheck } from '../inspection/checks'

const worded = ['7', '12', '13']
const answered = ['9', '10', '11']

/** What is missing in a corrected check; results of earlier inspections have codes of their own. */
export function correctionFault(check: OpenCheck): string | undefined {
  const { checkTypeDesc, checkDetailJson: detail } = check
  const missing = `请填写${enclosed(checkTypeDesc, '[]')}`
  const code = check.checkTypeCode ?? ''
  if (worded.includes(code)) return detail.remark ? undefined : missing
  if (answered.includes(code)) return detail.exceptionDesc ? undefined : missing
  return checkFault(check)
}
