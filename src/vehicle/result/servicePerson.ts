import type { Operator } from '@/api/operators'
import { currentUser } from '@/api/people'
import { getVehicleRoles, type ServiceInfo } from '@/api/vehicle/result'
import { nameWithLogin } from '@/components/pickers/people'
import { useRoles } from '@/order/roles'
import { failureToast } from '@/shell/http'
import type { Check } from '@/shell/screen/checks'

/** Who did the work. `replaced` is called when somebody else is entered, also for the preselected user. */
export function useServicePerson(info: ServiceInfo, replaced?: () => void) {
  const isNamed = () => !!(info.serviceCode && info.serviceName && info.serviceId)

  function take({ id, name, loginName }: Operator) {
    if (id !== info.serviceId) replaced?.()
    info.serviceCode = loginName
    info.serviceName = name
    info.serviceId = id
  }

  /** When nobody is named, a user with an agent's role is preselected: he enters his own work. */
  async function presetByRole() {
    const roles = useRoles(getVehicleRoles)
    await roles.load().catch(failureToast(''))
    if (!isNamed() && roles.holds([config.ROLES_YGCW, config.ROLES_NGCW])) take(currentUser())
  }
  if (!isNamed()) void presetByRole()

  return {
    info,
    take,
    text: () => (isNamed() ? nameWithLogin(info.serviceName, info.serviceCode) : ''),
    check: { fails: () => !isNamed(), text: nobodyNamed, field: 'person' } satisfies Check,
  }
}

export const nobodyNamed = '请填写服务人员'

export type ServicePerson = ReturnType<typeof useServicePerson>
