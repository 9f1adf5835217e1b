import { inject, provide, type InjectionKey } from 'vue'
import { useRoute } from 'vue-router'
import { getChildDictionary, type DictionaryEntry } from '@/api/dictionary'
import { getFinanceOrder } from '@/api/finance/firstRequests'
import { withModules, type FinanceOrder, type GivenOrder } from '@/api/finance/orders'
import { bridge } from '@/shell/bridge'
import { toast } from '@/shell/notice'
import type { RouteName } from '@/shell/router/screenRow'
import { pendingTasksDone, type ScreenState } from '@/shell/screen/screenState'

/** Where a screen's order comes from: the servers or, for the offline screens, the phone's store. */
export interface OrderSource {
  offline: boolean
  /** Nothing when there is no such order. */
  load(id: string): Promise<FinanceOrder | undefined>
  /** The kinds of employer. */
  unitProperties(): Promise<DictionaryEntry[]>
  /** The screens of an after-loan visit that work on this source. */
  screens: Record<'detail' | 'result' | 'form' | 'recorder', RouteName>
}

/** Each order's newest save, by the order's id. */
const newestSaves = new Map<string, Promise<unknown>>()

/** Begins a save once the order's earlier saves have ended. `server.load` waits for all of them. */
export function saveInTurn<Answer>(id: string, save: () => Promise<Answer>): Promise<Answer> {
  const turn = Promise.resolve(newestSaves.get(id)).then(save)
  newestSaves.set(
    id,
    turn.catch(() => undefined),
  )
  return turn
}

/** Waits for the order's saves, and for the uploads of screens that were left. */
export const savesDone = (id: string) => newestSaves.get(id)

/** By order id: how often an upload has failed after its screen was left. */
const failedUploads = new Map<string, number>()
export const failedUploadsOf = (id: string) => failedUploads.get(id) ?? 0

/** Makes the order's next load and save wait for the uploads of a screen being left. Gives whether all succeeded. */
export const finishUploadsFirst = (id: string, screen: ScreenState): Promise<boolean> =>
  saveInTurn(id, async () => {
    const complete = await pendingTasksDone(screen)
    if (!complete) failedUploads.set(id, failedUploadsOf(id) + 1)
    return complete
  })

export const server: OrderSource = {
  offline: false,
  async load(id) {
    const save = newestSaves.get(id)
    await save
    const order = await getFinanceOrder(id)
    // A save has begun meanwhile: this answer may show the order as it was before.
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

/** The phone's copy of an order, as it stands there. If there is none, or it can't be read, a notice says so. */
export function storedOrder(id: string): GivenOrder | undefined {
  const order = bridge.getFinOrderInfo(id) as GivenOrder | undefined
  if (typeof order === 'object' && !Array.isArray(order)) return order
  toast('获取工单信息失败')
}

/** Reads the phone's copy of an order for a screen, without waiting. If that fails, a notice says so. */
export function readStoredOrder(id: string): FinanceOrder | undefined {
  const order = storedOrder(id)
  return order && withModules(order)
}

/** Writes the whole order to the phone's store, under its `workOrderId`. A notice says whether that succeeded. */
export function storeOrder(order: GivenOrder): boolean {
  const stored = !!order.workOrderId && !!bridge.saveFinOrderInfo(order.workOrderId, order)
  toast(stored ? '保存成功' : '保存失败')
  return stored
}

/** Milliseconds that a loading screen waits before it reads the phone's store. */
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

/** The order source of the screen that is being set up, by its route. Components inside the screen get the same one. */
export function useOrderSource(): OrderSource {
  const { name } = useRoute()
  const isOffline = Object.values(device.screens).some((screen) => screen === name)
  const source = inject(sourceKey, isOffline ? device : server)
  provide(sourceKey, source)
  return source
}
