import { until } from '@vueuse/core'
import { saveService } from '@/api/install/corrections'
import { getOrderById } from '@/api/install/orders'
import { toast } from '@/shell/notice'
import { currentUser } from '@/api/people'
import { stopped } from '@/shell/screen/useAction'
import { useAccount } from '../construction/team/useAccount'
import { useCorrection } from './useCorrection'

/** Corrects who did the work. */
export function useStaff(id: string) {
  const { complaint, searching, forget, search } = useAccount()

  const form = useCorrection(id, {
    read: async () => (await getOrderById(id))?.workServiceInfo ?? undefined,
    async wrong(service) {
      const searches = searching.value
      await until(searching).toBe(false)
      if (service.serviceName) return undefined
      // The search has already said why there is no name.
      if (searches) throw stopped
      return '施工人员姓名不能为空'
    },
    send: saveService,
    done: '施工人员信息修改成功',
  })

  /** Another account removes the name of the one before it. */
  function enter(serviceCode: string, serviceName = '') {
    forget()
    Object.assign(form.data!, { serviceCode, serviceName })
  }

  async function typeAccount(code: string) {
    enter(code)
    await search(code, ({ Data: holder }) => {
      form.data!.serviceName = holder?.Name ?? ''
      if (!holder?.Name) toast('无法获取该用户信息')
    })
  }

  const nameUser = () => enter(currentUser().loginName, currentUser().name)

  return { form, complaint, searching, typeAccount, nameUser }
}
