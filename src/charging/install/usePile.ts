import { computed, reactive, shallowRef } from 'vue'
import { getPayee } from '@/api/charging/addOnFee'
import { getInstallPrice, type Product } from '@/api/charging/installation'
import type { ChargerOrder, GoodsInfo, MaterialRow } from '@/api/charging/orders'
import { getChildWarehouses, type ChildWarehouse } from '@/api/charging/warehouses'
import type { DictionaryEntry } from '@/api/dictionary'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { ownPayee } from '../codes'
import { pileEntry, serviceEntry } from '../order'
import { takeWorker, type Worker } from '../result/work'
import { payPath } from './addOnFee'
import { readPiles } from './catalogue'
import {
  confirmWarehouses,
  dropEscrowMaterial,
  escrowOptions,
  setCode,
  takeWarehouses,
  type Pile,
} from './pile'
import { dropPrice, takePrice } from './price'

/** The pile and its service, with what follows from the installer and from the power. */
export function usePile(order: ChargerOrder) {
  /** Holds the entries for a pile to which the servers have given no row. */
  const standIn = reactive<MaterialRow[]>([{}])
  const pile = computed((): Pile => {
    const { goodsInfoModel, workGoodsDetailList: rows } = pileEntry(order) ?? {}
    return {
      head: order.workOrderInfo ?? {},
      goods: goodsInfoModel ?? {},
      rows: rows?.length ? rows : standIn,
    }
  })
  const service = computed((): GoodsInfo => serviceEntry(order)?.goodsInfoModel ?? {})
  const warehouses = shallowRef<ChildWarehouse[]>([])
  const piles = shallowRef<Product[]>([])
  const materials = computed(() => {
    const brand = service.value.extraJsonModel?.factoryBrand
    return brand ? escrowOptions(piles.value, brand) : []
  })

  /** An action waits for these: it must not post the price or the warehouse of the choice before. */
  const screenState = useScreenState()
  const follow = (task: Promise<unknown>) =>
    addPendingTask(
      screenState,
      task.then(() => true),
    )

  const power = () => service.value.extraJsonModel?.powerCode
  const installer = () => order.workServiceInfo?.serviceCode

  async function loadPiles() {
    const found = await readPiles()
    if (found.length) piles.value = found
  }

  async function loadPrice() {
    const asked = power()
    const price = await getInstallPrice(pile.value.head, service.value).catch(
      failureToast('商品信息获取失败,'),
    )
    if (price && asked === power()) takePrice(service.value, price)
    if (price?.GoodspriceExtra?.FactoryBrand) void loadPiles()
    return price
  }

  async function reprice() {
    const asked = power()
    if ((await loadPrice()) || asked !== power()) return
    toast('未获取到商品信息')
    dropPrice(service.value)
  }

  function takePower({ code, name }: DictionaryEntry) {
    dropEscrowMaterial(pile.value)
    Object.assign((service.value.extraJsonModel ??= {}), { powerCode: code, power: name })
    follow(reprice())
  }

  async function loadWarehouses(login: string, take: typeof takeWarehouses) {
    const found = await getChildWarehouses(login).catch(failureToast('出库仓库获取失败,'))
    if (!found || login !== installer()) return
    warehouses.value = found
    if (!found.length) toast('未获取到仓库')
    take(pile.value, found)
  }

  async function loadPayee(login: string) {
    const payee = payPath(order).weCollect
      ? ownPayee
      : await getPayee(login).catch(failureToast('增项费收款方获取失败,'))
    if (payee && login === installer()) order.additionalFeePayee = payee
  }

  /** The first price, which also says who collects the add-on fee. */
  let priced: ReturnType<typeof loadPrice> = Promise.resolve(undefined)

  function followInstaller(take: typeof takeWarehouses) {
    const login = installer()
    if (login) follow(Promise.all([loadWarehouses(login, take), priced]).then(() => loadPayee(login)))
  }

  function takeInstaller(worker: Worker) {
    setCode(pile.value, null)
    takeWorker(order, worker)
    followInstaller(takeWarehouses)
  }

  /** For an order that has just been loaded; gives its price. */
  function open() {
    if (service.value.extraJsonModel) priced = loadPrice()
    follow(priced)
    followInstaller(confirmWarehouses)
    return priced
  }

  return { pile, service, warehouses, materials, open, takePower, takeInstaller }
}

export type PileState = ReturnType<typeof usePile>
