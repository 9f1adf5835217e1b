import { reactive, ref } from 'vue'
import { getChildDictionary } from '@/api/dictionary'
import {
  getCollectionCalls,
  getEvaluations,
  getNegotiations,
  getOtherOrders,
  getSecondVisits,
} from '@/api/finance/detail'
import { checkAccommodationPass } from '@/api/finance/fees'
import { getFinanceActivities } from '@/api/finance/firstRequests'
import type { FinanceOrder } from '@/api/finance/orders'
import { useMenuRights } from '@/order/menuRights'
import { useWorkflowLog } from '@/order/workflow/useWorkflowLog'
import { bridge } from '@/shell/bridge'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { afterPaint } from '@/shell/start/firstView'
import { feeTotal, fetchFees, needsFeeFetch } from '../fees/feeRules'
import { isBeforeLoan, isNegotiation, statusOf } from '../order'
import { server } from '../orderSource'
import { useRoleFlags } from '../roleFlags'
import { useFinanceOrder } from '../useFinanceOrder'
import { financeLog } from './logProfile'
import { useSideList } from './sideList'
import { useCalls } from './useCalls'

const detailMenu = 9
const Widget = { dispatch: 1, map: 2 }
const keywordDictionary = '20001'

/** The right to dispatch, once granted, lasts for the session. */
function readRights() {
  const menus = bridge.getFinancialMenuItems()
  if (!menus) afterPaint(() => toast('获取金融菜单权限失败'))
  const { may } = useMenuRights(menus, detailMenu)
  if (may(Widget.dispatch)) sessionStorage.setItem('distributeFinancial', 'real')
  return { dispatch: sessionStorage.getItem('distributeFinancial') === 'real', map: may(Widget.map) }
}

async function workOutFees(workOrderId: string, order: FinanceOrder) {
  const fees = await fetchFees(order, { workOrderId }).catch(failureToast('获取费用信息失败,'))
  if (!fees) return
  const { basicInfo } = order.basicModule
  Object.assign(basicInfo, fees.distances)
  const amount = feeTotal(fees.items, basicInfo.tripMode, 'fetched')
  order.feeModule = { ...order.feeModule, feedetailList: fees.items, amount }
}

/** Loads the order and the lists of its tabs. Each list has its own request: one that fails affects no other. */
export function useDetail(id: string) {
  const rights = reactive({ dispatch: false, map: false })
  const roles = useRoleFlags()
  const accommodationPass = ref(false)
  const lists = {
    others: useSideList(getOtherOrders),
    keywords: useSideList(getChildDictionary),
    units: useSideList(server.unitProperties),
    negotiations: useSideList(getNegotiations, '谈判记录获取失败,'),
    collections: useSideList(getCollectionCalls, '历史催记获取失败,'),
    secondVisits: useSideList(getSecondVisits, '二访记录获取失败,'),
    evaluations: useSideList(getEvaluations, '评价记录获取失败,'),
  }

  function load() {
    Object.assign(rights, readRights())
    void roles.load()
    void loadLog()
    const order = server.load(id)
    lists.others.load(id)
    lists.keywords.load(keywordDictionary)
    calls.start()
    checkAccommodationPass(id).then((pass) => (accommodationPass.value = !!pass), failureToast(''))
    return order
  }

  function loadOtherTabs(order: FinanceOrder) {
    lists.negotiations.load(id)
    if (!isBeforeLoan(order)) lists.collections.load(order.basicModule.basicInfo.appCode ?? '')
    if (isNegotiation(order)) lists.secondVisits.load(id)
    lists.evaluations.load(id)
    if (needsFeeFetch(order)) void workOutFees(id, order)
    lists.units.load()
  }

  const loaded = (order: FinanceOrder) => afterPaint(() => loadOtherTabs(order))
  const screen = useFinanceOrder(id, { load, loaded, failed: '工单信息获取失败,', watermark: true })
  const calls = useCalls(() => screen.data)
  const { log, load: loadLog } = useWorkflowLog({
    id,
    profile: financeLog(() => screen.data),
    workStatus: () => screen.data && statusOf(screen.data),
    read: () => getFinanceActivities(id),
  })

  return { screen, rights, roles, accommodationPass, lists, calls, log, loadLog }
}
