import { ref } from 'vue'
import type { OrderRecord } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { useRoles } from '@/order/roles'
import { confirmDialog } from '@/shell/notice'
import { useAction } from '@/shell/screen/useAction'
import { appStore } from '../../store'
import type { useTeamRules } from '../useTeamRules'
import { setServiceType, type TeamPolicy } from './team'
import { nameUser } from './usePerson'

const ownStaff = [config.ROLES_YG, config.ROLES_YGSH, config.ROLES_YGBSH]
const clientStaff = [config.ROLES_KU, config.ROLES_MD, config.ROLES_MDXZL]

/** Which team does an order's work, and the sheet in which that is said. */
export function useTeam(
  order: () => OrderRecord,
  rules: ReturnType<typeof useTeamRules>,
  policy: TeamPolicy,
) {
  const roles = useRoles()
  /** The sheet opens with the form, and can then be left only together with it. */
  const open = ref(true)
  const closable = ref(true)
  const centralFixed = ref(false)

  const service = () => (order().workServiceInfo ??= {})

  /** Takes notice of a record that has just come from the servers. */
  function read() {
    const { customerId, custStoreName } = order().workOrderInfo
    const { serviceType } = service()
    if (clientTraits(customerId).storeAsPerson) service().serviceName ||= custStoreName
    service().preSrviceCode = service().serviceCode
    setServiceType(service(), serviceType)
    if (serviceType !== 5) centralFixed.value = serviceType === 4 || serviceType === 6
  }

  const loses = async () => policy.loses(order(), (await rules.known()).forEveryTeam)

  function changeTo(team: number, lost: boolean) {
    if (lost) policy.clear(order())
    Object.assign(service(), { privoder: team, isSelfService: null })
    void rules.load()
  }

  /** What the user's roles settle before he sees the sheet. */
  async function preset() {
    const team = roles.holds(clientStaff) ? 1 : roles.holds(ownStaff) ? 0 : undefined
    if (team === undefined || appStore.tempCarInfo.isSelectVehicle) return
    if (service().privoder !== team) {
      service().serviceName = ''
      changeTo(team, await loses())
    }
    if (team === 1) return
    const isNew = service().serviceType == null
    service().isSelfService = null
    if (isNew) setServiceType(service(), 4)
    if (isNew || !service().serviceName) nameUser(service())
  }

  const { run: choose } = useAction({
    async send(team: number) {
      const lost = await loses()
      if (!lost || (await confirmDialog({ title: '提示', message: policy.question }))) changeTo(team, lost)
    },
  })

  function edit() {
    closable.value = false
    open.value = true
  }

  return { open, closable, centralFixed, read, preset, choose, edit, loadRoles: roles.load }
}
