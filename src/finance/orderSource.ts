import { inject, provide, type InjectionKey } from 'vue'
import { useRoute } from 'vue-router'
import { getChildDictionary, type DictionaryEntry } from '@/api/dictionary'
import { getFinanceOrder } from '@/api/finance/firstRequests'
import { withModules, type FinanceOrder, type GivenOrder } from '@/api/finance/orders'
import { bridge } from '@/shell/bridge'
import { toast } from '@/shell/notice'
import type { RouteName } from '@/shell/router/screenRow'
import { pendingTasksDone, type ScreenState } from '@/shell/screen/screenState'

/** Where a screen's order comes from. The offline screens are the online ones over the phone's store. */
export interface OrderSource {
  offline: boolean
  /** Nothing when there is no such order. */
  load(id: string): Promise<FinanceOrder | undefined>
  /** The kinds of employer. */
  unitProperties(): Promise<DictionaryEntry[]>
  /** The screens of an after-loan visit that work on this source. */
  screens: Record<'detail' | 'result' | 'form' | 'recorder', RouteName>
}

/** By order: its newest save. */
const newestSaves = new Map<string, Promise<unknown>>()

/** The saves of an order go one after another, and its loads wait for them. */
export function saveInTurn<Answer>(id: string, save: () => Promise<Answer>): Promise<Answer> {
  const turn = Promise.resolve(newestSaves.get(id)).then(save)
  newestSaves.set(
    id,
    turn.catch(() => undefined),
  )
  return turn
}

/** By order: how often a screen was left whose files then didn't all arrive. */
const losses = new Map<string, number>()
export const lossesOf = (id: string) => losses.get(id) ?? 0

/** The order's next reading and save wait for the files of a screen that is being left. Whether all have arrived. */
export const filesInTurn = (id: string, left: ScreenState): Promise<boolean> =>
  saveInTurn(id, async () => {
    const complete = await pendingTasksDone(left)
    if (!complete) losses.set(id, lossesOf(id) + 1)
    return complete
  })

export const server: OrderSource = {
  offline: false,
  async load(id) {
    const save = newestSaves.get(id)
    await save
    const order = await getFinanceOrder(id)
    // A save has overtaken it: it may tell of the order as it stood before.
    if (save !== newestSaves.get(id)) return server.load(id)
    return order ? withModules(order) : undefined
  },
  unitProperties: () => getChildDictionary('UnitProperties'),
  screens: {
    detail: 'financialOrderDetail',
    result: 'orderSubmit',
    form: 'templateOrder',
    recorder: 'recording',
  },
}

/** The phone's copy of an order, at once. Tells the user when it has none that can be read. */
export function readStoredOrder(id: string): FinanceOrder | undefined {
  const order = bridge.getFinOrderInfo(id) as GivenOrder | undefined
  if (typeof order === 'object' && !Array.isArray(order)) return withModules(order)
  toast('获取工单信息失败')
}

/** Writes the whole order back under its own key, and tells the user whether the phone has taken it. */
export function storeOrder(order: FinanceOrder): boolean {
  const stored = !!order.workOrderId && !!bridge.saveFinOrderInfo(order.workOrderId, order)
  toast(stored ? '保存成功' : '保存失败')
  return stored
}

/** Milliseconds that a screen leaves the phone before it reads from its store. */
const storeDelay = 500

export const device: OrderSource = {
  offline: true,
  async load(id) {
    await new Promise((resume) => setTimeout(resume, storeDelay))
    return readStoredOrder(id)
  },
  unitProperties() {
    const units = bridge.getUnitProperties()
    return Promise.resolve(Array.isArray(units) ? units : [])
  },
  screens: {
    detail: 'offlineDetail',
    result: 'offlineSubmit',
    form: 'offlineTemplateOrder',
    recorder: 'offlineRecording',
  },
}

const sourceKey: InjectionKey<OrderSource> = Symbol('orderSource')

/** The source of the screen that is being set up, by its route; the parts of a screen get their screen's. */
export function useOrderSource(): OrderSource {
  const { name } = useRoute()
  const isOffline = Object.values(device.screens).some((screen) => screen === name)
  const source = inject(sourceKey, isOffline ? device : server)
  provide(sourceKey, source)
  return source
}
