// Who serves an order, and where.
import type { OperatingInfo } from '@/api/general/orders'
import { findInstitutions, type Institution } from '@/api/institutions'
import type { Operator } from '@/api/operators'
import { serviceFailed } from '@/components/pickers/texts'
import { failureToast } from '@/shell/http'

/** The institution that the user's roles allow, if there is only one: the screens then choose it for him. */
export async function onlyInstitution(): Promise<Institution | undefined> {
  const allowed = await findInstitutions('role').catch(failureToast(serviceFailed))
  return allowed?.length === 1 ? allowed[0] : undefined
}

export const asOperator = ({ id, loginName, name }: Operator): OperatingInfo => ({
  operId: id,
  operCode: loginName ?? '',
  operName: name,
})

/** What the picker of the service address shows for a level without entries. */
export const missingPlaces = {
  province: '未获取到服务省数据',
  city: '未获取到服务市数据',
  area: '未获取到服务地区数据',
}
