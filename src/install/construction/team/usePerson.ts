import { computed, ref, watch } from 'vue'
import { findAccount } from '@/api/install/accounts'
import type { ServiceInfo } from '@/api/install/orderRecord'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { session } from '@/shell/session'
import { isTeamComplete, isWholeAccount } from './team'

export const hasLeft = '该账号对应的施工人员已离职，如有问题请联系后台核实'

export const nameUser = (service: ServiceInfo) =>
  Object.assign(service, {
    isSelfService: 1,
    serviceCode: session.get('userName'),
    serviceName: session.get('displayName'),
  })

/** Who does the work: an account whose holder is looked up, the user himself, or a name at the client's. */
export function usePerson(service: () => ServiceInfo) {
  const complaint = ref('')
  const searching = ref(false)
  const find = latest(findAccount)

  function begin(): ServiceInfo {
    find.forget()
    searching.value = false
    complaint.value = ''
    return service()
  }
  // What was found for one team or record says nothing of the next.
  watch([service, () => service().privoder], begin, { flush: 'sync' })

  async function typeAccount(code: string) {
    Object.assign(begin(), { serviceCode: code, isSelfService: 0, serviceName: null })
    if (!isWholeAccount(code)) return
    searching.value = true
    try {
      const reply = await find(code)
      if (reply?.Data) {
        service().serviceName = reply.Data.Name
        if (reply.Data.Enabled === false) complaint.value = hasLeft
      } else {
        Object.assign(service(), { serviceCode: null, serviceName: null })
        complaint.value = reply?.AllMessages ?? ''
      }
    } catch (failure) {
      failureToast('')(failure)
    }
    searching.value = false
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
