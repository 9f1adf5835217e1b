import { until } from '@vueuse/core'
import { ref } from 'vue'
import { findAccount } from '@/api/install/accounts'
import { saveService } from '@/api/install/corrections'
import { getOrderById } from '@/api/install/orders'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { toast } from '@/shell/notice'
import { currentUser } from '@/api/people'
import { isWholeAccount } from '../construction/team/team'
import { hasLeft } from '../construction/team/usePerson'
import { useCorrection } from './useCorrection'

/** Corrects who did the work. */
export function useStaff(id: string) {
  const complaint = ref('')
  const searching = ref(false)
  const find = latest(findAccount)

  const form = useCorrection(id, {
    read: async () => (await getOrderById(id))?.workServiceInfo ?? undefined,
    async wrong(service) {
      await until(searching).toBe(false)
      return service.serviceName ? undefined : '施工人员姓名不能为空'
    },
    send: saveService,
    done: '施工人员信息修改成功',
  })

  /** A name belongs to its account: it never stays beside another one. */
  function enter(serviceCode: string, serviceName = '') {
    find.forget()
    searching.value = false
    complaint.value = ''
    Object.assign(form.data!, { serviceCode, serviceName })
  }

  async function typeAccount(code: string) {
    enter(code)
    if (!isWholeAccount(code)) return
    searching.value = true
    try {
      const holder = (await find(code))?.Data
      form.data!.serviceName = holder?.Name ?? ''
      if (!holder) toast('无法获取该用户信息')
      else if (!holder.Enabled) complaint.value = hasLeft
    } catch (failure) {
      failureToast('')(failure)
    }
    searching.value = false
  }

  const nameUser = () => enter(currentUser().loginName, currentUser().name)

  return { form, complaint, searching, typeAccount, nameUser }
}
