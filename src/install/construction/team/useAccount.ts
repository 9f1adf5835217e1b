import { ref } from 'vue'
import { findAccount, type AccountReply } from '@/api/install/accounts'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { isWholeAccount } from './team'

export const hasLeft = '该账号对应的施工人员已离职，如有问题请联系后台核实'

/** Looks up the holder of a staff account while it is typed. Responses for an earlier account are dropped. */
export function useAccount() {
  const complaint = ref('')
  const searching = ref(false)
  const find = latest(findAccount)

  function forget() {
    find.forget()
    searching.value = false
    complaint.value = ''
  }

  async function search(account: string, answered: (reply: AccountReply) => void) {
    if (!isWholeAccount(account)) return
    searching.value = true
    try {
      const reply = (await find(account)) ?? {}
      if (reply.Data?.Enabled === false) complaint.value = hasLeft
      answered(reply)
    } catch (failure) {
      failureToast('')(failure)
    }
    searching.value = false
  }

  return { complaint, searching, forget, search }
}
