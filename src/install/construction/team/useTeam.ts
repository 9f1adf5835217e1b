import { onActivated, ref } from 'vue'
import { clientTraits } from '@/order/clientTraits'
import { useRoles } from '@/order/roles'
import { confirmDialog } from '@/shell/notice'
import { useAction } from '@/shell/screen/useAction'
import type { PhotoRules } from '../../photos/usePhotoRules'
import { appStore } from '../../store'
import type { FormOrder } from '../form/formOrder'
import { hasPhotos, type TeamChange, type TeamPolicy } from './policies'
import { setServiceType } from './team'
import { nameUser } from './usePerson'

const ownStaff = [config.ROLES_YG, config.ROLES_YGSH, config.ROLES_YGBSH]
const clientStaff = [config.ROLES_KU, config.ROLES_MD, config.ROLES_MDXZL]

/** The team that does an order's work, and the sheet in which it is chosen. */
export function useTeam(order: FormOrder, rules: PhotoRules, policy: TeamPolicy) {
  const roles = useRoles()
  /** The sheet opens with the form, and "关闭" then closes both. When it opens again, it has no "关闭" (`closable`). */
  const open = ref(true)
  const closable = ref(true)
  const centralFixed = ref(false)

  /** Completes the team's data in a record that has just come from the servers. */
  function read() {
    const service = order.workServiceInfo
    const { customerId, custStoreName } = order.workOrderInfo
    if (clientTraits(customerId).storeAsPerson) service.serviceName ||= custStoreName
    service.preSrviceCode = service.serviceCode
    setServiceType(service, service.serviceType)
    fixCentralChoice()
  }

  /** Once "集中处理" has been answered, only the back office can change it. */
  function fixCentralChoice() {
    const { serviceType } = order.workServiceInfo
    if (serviceType !== 5) centralFixed.value = serviceType === 4 || serviceType === 6
  }
  onActivated(fixCentralChoice)

  function changeTo(team: number, change: TeamChange, cleared: boolean) {
    if (cleared) policy.clear(order, change)
    order.workServiceInfo.privoder = team
    order.workServiceInfo.isSelfService = null
    policy.changed?.(order, { ...change, cleared })
    void rules.load(order)
  }

  const choice = useAction({
    async send(team: number) {
      await rules.known()
      const change = { forced: false, samePhotos: rules.forEveryTeam }
      const loses = policy.loses(order, change)
      if (!loses || (await confirmDialog({ title: '提示', message: policy.question })))
        changeTo(team, change, loses)
    },
  })

  function force(team: number) {
    if (order.workServiceInfo.privoder === team) return
    const change = { forced: true, samePhotos: rules.forEveryTeam }
    order.workServiceInfo.serviceName = ''
    changeTo(team, change, policy.loses(order, change))
  }

  let rolesKnown: Promise<unknown> = Promise.resolve()
  /** To be called as the order is requested, so that the sheet opens with the team and the person that follow. */
  function findRoles() {
    rolesKnown = roles.load().catch(() => undefined)
  }

  /** Fills in the team and person that follow from the user's roles. What he has entered before they came stays. */
  async function preset(withoutEntry: (change: () => void) => void) {
    const said = () => JSON.stringify(order.workServiceInfo)
    const loaded = said()
    await rolesKnown
    const team = roles.holds(clientStaff) ? 1 : roles.holds(ownStaff) ? 0 : undefined
    if (team === undefined || appStore.tempCarInfo.isSelectVehicle) return
    // Only the photo rules tell whether a change of the team deletes the photos. While unknown, the user chooses.
    const isCostKnown = team === order.workServiceInfo.privoder || !hasPhotos(order) || (await rules.known())
    const isUntouched =
      isCostKnown && open.value && closable.value && !choice.running.value && said() === loaded
    withoutEntry(() => {
      if (isUntouched) force(team)
      if (team === 0 && order.workServiceInfo.privoder === 0) presetOwnStaff(isUntouched)
    })
  }

  function presetOwnStaff(namesUser: boolean) {
    const service = order.workServiceInfo
    const isNew = service.serviceType == null
    if (isNew) setServiceType(service, 4)
    if (!namesUser) return
    service.isSelfService = null
    if (isNew || !service.serviceCode || !service.serviceName) nameUser(service)
  }

  function edit() {
    closable.value = false
    open.value = true
  }

  return {
    open,
    closable,
    centralFixed,
    read,
    fixCentralChoice,
    findRoles,
    preset,
    choose: choice.run,
    /** Another team was tapped. The photo rules have still to tell what that would delete, or the user to agree. */
    choosing: choice.running,
    edit,
  }
}
