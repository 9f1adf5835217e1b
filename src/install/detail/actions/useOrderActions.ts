import { computed, ref, shallowRef } from 'vue'
import { useRouter, type RouteLocationRaw } from 'vue-router'
import { checkOverhaulIsLock, validUserRolesByWrong, verifyCanCorrect } from '@/api/workflow'
import { Provider } from '@/api/providers'
import { WorkStatus } from '@/api/workStatus'
import { createDecisions } from '@/order/workflow/decisions'
import { readStep, staleOrder, type Step } from '@/order/workflow/step'
import { closePage } from '@/shell/screen/exits'
import { orderRoute, type RouteName } from '@/shell/router/screenRow'
import { failureToast, fullFailureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { useAction, useStopIfLeft } from '@/shell/screen/useAction'
import { useLeave } from '@/shell/screen/useLeave'
import * as types from '../../orderTypes'
import type { ActionName, Situation } from './available'
import type { DetailRoles } from './useDetailRoles'

const constructionScreens: Record<string, RouteName | undefined> = {
  [types.install]: 'orderInstall',
  [types.overhaul]: 'orderOverhaul',
  [types.moving]: 'orderReplacement',
  [types.removal]: 'orderDismantle',
  [types.film]: 'orderAutoFilm',
  [types.inspection]: 'orderDetect',
}

const formOf = (orderType: string) => constructionScreens[orderType] ?? 'orderGeneral'

/** Orders created before this time can't have their acceptance cancelled. */
const firstCancellable = '2020-01-17T21:00:00'

/** What the detail's dialog asks. Accepting and cancelling also name the workflow step to decide about. */
export type Question = { name: 'withdraw' } | { name: 'accept' | 'cancel'; step: Step }

/** Carries out the actions of the foot bar. Each opens another screen or asks a question. */
export function useOrderActions(situation: () => Situation, openedAs: string, roles: DetailRoles) {
  const router = useRouter()
  const stopIfLeft = useStopIfLeft()
  const leave = useLeave()
  const question = shallowRef<Question>()
  const decisions = createDecisions()
  const asks = ref(false)
  const latest = ref<ActionName>()

  const info = () => situation().order.workOrderInfo
  const fromArea = () => situation().from === 'area'

  const go = async (to: RouteLocationRaw) => {
    stopIfLeft()
    await router.push(to)
  }
  const open = (name: RouteName, query = {}) => go(orderRoute(name, info().id, query))

  function openDialog(about: Question) {
    stopIfLeft()
    question.value = about
    asks.value = true
  }

  /**
   * The running workflow step, if the user may act on it. `areaMay`: orders opened from the area's list need no such
   * right, since whoever looks after the area may hand them on.
   */
  async function ownStep(areaMay = true): Promise<Step | undefined> {
    const step = await readStep(info().id, info().orderType)
    if (!step || step.isAllowUserAuit || (areaMay && fromArea())) return step
    toast('权限校验, 无权操作')
    return undefined
  }

  /**
   * The query for the screens of dispatch and acceptance. There is none when the order's store or settlement unit is
   * missing and this user isn't allowed to fill it in there.
   */
  async function takingQuery() {
    const { orderType, custStoreId, custSettleId } = info()
    if (orderType === types.install) await roles.known()
    const isPermission = orderType !== types.install || roles.mayLackStore() ? 1 : 0
    if (isPermission || (custStoreId && custSettleId))
      return { areaOrder: fromArea() ? 'areaOrder' : '', isPermission }
    toast('门店信息为空，请联系运营人员补充完整')
    return undefined
  }

  const actions: Record<ActionName, () => unknown> = {
    async dispatch() {
      const query = (await ownStep()) && (await takingQuery())
      if (query) await open('distributeOrder', { orderType: info().orderType, ...query })
    },

    async accept() {
      const step = await ownStep()
      const query = step && (await takingQuery())
      if (!query) return
      if (info().workStatus === WorkStatus.awaitingAcceptance) openDialog({ name: 'accept', step })
      else await open('acceptOrder', query)
    },

    async arrive() {
      const { id, orderType } = info()
      if (!(await ownStep(false))) return
      await go({ name: 'arrive', query: { source: 'detail', id, orderType, code: Provider.install } })
    },

    async submit() {
      if (await ownStep(false)) await open(formOf(info().orderType))
    },

    async correct() {
      const { id, orderType } = info()
      const check = await verifyCanCorrect(id)
      if (check && !check.data) return toast(`该工单照片审核不合格，需前往${config.BRAND_CORVAMO}重新提交！`)
      if (situation().from !== 'handled') {
        try {
          if (Number((await validUserRolesByWrong(id))?.data) <= 0) return toast('权限校验，无权操作')
        } catch (failure) {
          return failureToast('录错修改权限验证失败，')(failure)
        }
      }
      await open('orderRevise', { orderType })
    },

    withdraw: () => openDialog({ name: 'withdraw' }),

    async cancel() {
      const { id, createdAt = '' } = info()
      if (createdAt && createdAt.replace(' ', 'T') < firstCancellable) return toast('历史工单不允许取消接单')
      if (!(await checkOverhaulIsLock(id))) return toast('该工单已经同步过数据，不允许取消接单')
      const step = await ownStep()
      if (step) openDialog({ name: 'cancel', step })
    },

    assign: () => open('personAssign', { orderType: openedAs }),
  }

  const { run, busy } = useAction({
    async send(name: ActionName) {
      latest.value = name
      if (await decisions.isStale()) leave(closePage(), staleOrder)
      else await actions[name]()
    },
    failed: fullFailureToast,
  })
  return { run, question, asks, decisions, running: computed(() => (busy.value ? latest.value : undefined)) }
}
