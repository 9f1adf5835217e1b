import { postServiceRecord, PostType } from '@/api/vehicle/result'
import { readStep } from '@/order/workflow/step'
import { cameFrom } from '@/shell/router/navigation'
import { router } from '@/shell/router/routerHandle'
import { number, useQuery } from '@/shell/router/useQuery'
import { firstFailure, onPage } from '@/shell/screen/checks'
import { closePage, type Exit } from '@/shell/screen/exits'
import { dropScreen } from '@/shell/screen/screenState'
import { stopped, stopWith, useAction } from '@/shell/screen/useAction'
import type { Screen } from '@/shell/screen/useScreen'
import { appStore } from '../store'
import { submitChecks } from './checks'
import type { ResultForm } from './form'
import { noRule } from './vouchers'

export const detailPath = (id: string) => `/vehicleBusiness/orderDetail/${id}`

/** The buttons "提交" and, with `returns`, "提交并归还", which goes on to the return of the documents. */
export function useSubmit(id: string, screen: Screen<ResultForm>) {
  const { type = PostType.submit } = useQuery({ type: number })
  const fromDetailPage = cameFrom(detailPath(id))

  const toReturn: Exit = {
    wait: 0,
    leave() {
      // Both screens show the order as it was before its result.
      dropScreen('orderSubmitVB', id)
      dropScreen('vehicleOrderDetail', id)
      const query = { id, type: fromDetailPage ? 'fromOrderDetail' : 'fromOrderList' }
      void router().push({ name: 'dataReturn', query })
    },
  }

  return useAction<[returns: boolean], boolean>({
    async checks() {
      const form = screen.data
      if (!form) return noRule
      const policyRead = form.filing.settled()
      const step = await readStep(id, config.ORDERTYPECODE_VEHICLEBUSINESS).catch(stopWith(''))
      if (!step) throw stopped
      if (!step.isAllowUserAuit) return '权限校验, 无权操作'
      await policyRead
      const findFault = () => firstFailure(onPage('service', submitChecks(form)))
      return (await findFault()) ?? ((await form.filing.readMissing()) ? findFault() : undefined)
    },
    async send(returns) {
      await postServiceRecord(screen.data!.complete(type, true))
      if (!returns) appStore.clearPaperDetailList()
      return returns
    },
    done: '提交成功',
    failed: '提交失败,',
    then: (returns) => (returns ? toReturn : closePage()),
  })
}
