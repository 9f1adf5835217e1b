import { computed, watch } from 'vue'
import type { ServiceInfo } from '@/api/install/orderRecord'
import { session } from '@/shell/session'
import { isTeamComplete, isWholeAccount } from './team'
import { hasLeft, useAccount } from './useAccount'

export const nameUser = (service: ServiceInfo) => {
  service.isSelfService = 1
  service.serviceCode = session.get('userName')
  service.serviceName = session.get('displayName')
}

/** Enters who does the work: an account whose holder is looked up, the user himself, or a name in the client's team. */
export function usePerson(service: () => ServiceInfo) {
  const { complaint, searching, forget, search } = useAccount()

  function begin(): ServiceInfo {
    forget()
    return service()
  }
  // Another team or record starts afresh: the response to a search that still runs no longer applies.
  watch([service, () => service().privoder], begin, { flush: 'sync' })

  async function typeAccount(code: string) {
    Object.assign(begin(), { serviceCode: code, isSelfService: 0, serviceName: null })
    await search(code, ({ Data: holder, AllMessages }) => {
      if (holder) return void (service().serviceName = holder.Name)
      Object.assign(service(), { serviceCode: null, serviceName: null })
      complaint.value = AllMessages ?? ''
    })
  }

  function typeName(name: string) {
    const refused = /^qn/i.test(name)
    begin().serviceName = refused ? null : name
    if (refused) complaint.value = '不允许以QN开头，不区分大小写'
  }

  const hint = computed(() => {
    const { privoder, serviceName, serviceCode } = service()
    const tooShort = privoder === 0 && serviceName && serviceCode && !isWholeAccount(serviceCode)
    return tooShort ? '请输入10位服务人员编码' : complaint.value
  })
  const complete = computed(() => isTeamComplete(service()) && complaint.value !== hasLeft)

  return { hint, searching, complete, typeAccount, typeName, nameUser: () => nameUser(begin()) }
}
