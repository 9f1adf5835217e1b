import type { CheckDetail, CheckResult, OrderRecord } from '@/api/install/orderRecord'
import type { ResourceItem } from '@/api/resource'
import type { InfoLine } from '@/components/cards/infoRow'
import { textOrValue } from '@/shell/util/parseJson'
import { checkNames } from '../inspection/names'

export interface CheckFinding {
  lines: InfoLine[]
  photos: ResourceItem[]
}

/** The first six checks have a finding, and perhaps a remark behind it; all later ones have only the remark. */
const checksWithFinding = 6

function findingOf({ checkTypeDesc }: CheckResult, detail: CheckDetail, place: number): string {
  const { exceptionDesc, parts, partsString, remark } = detail
  const found = (exceptionDesc ?? '') + (partsString && parts?.length ? `，${partsString}` : '')
  if (!remark) return found
  if (place < checksWithFinding) return `${found}，${remark}`
  return found + remark + (checkTypeDesc === '评估价格' ? ' 万元' : '')
}

/** The results of a used car's inspection, numbered. */
export function checkFindings({ checkOrderResultList }: OrderRecord): CheckFinding[] {
  const results: CheckResult[] = checkOrderResultList?.length
    ? checkOrderResultList
    : checkNames.map((checkTypeDesc) => ({ checkTypeDesc }))
  return results.map((result, place) => {
    const detail = textOrValue<CheckDetail>(result.checkDetailJson) ?? {}
    return {
      lines: [
        { label: `${place + 1}、${result.checkTypeDesc ?? ''}：`, value: findingOf(result, detail, place) },
      ],
      photos: detail.parts?.length ? (result.resultResouceInfo ?? []) : [],
    }
  })
}
