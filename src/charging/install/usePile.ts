import { computed, reactive, ref, shallowRef } from 'vue'
import { getPayee } from '@/api/charging/addOnFee'
import type { ChargerOrder, GoodsInfo, MaterialRow } from '@/api/charging/orders'
import { getInstallPrice, type InstallPrice, type Product } from '@/api/charging/products'
import { getChildWarehouses, type ChildWarehouse } from '@/api/charging/warehouses'
import type { DictionaryEntry } from '@/api/dictionary'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { ownPayee } from '../codes'
import { addOnItem, hasAddOn, pileEntry, serviceEntry } from '../order'
import { takeWorker, type Worker } from '../result/work'
import { payPath } from './addOnFee'
import { readPiles } from './catalogue'
import { dropEscrowMaterial, escrowOptions, pickWarehouse, takeWarehouses, type Pile } from './pile'
import { dropPrice, takePrice } from './price'

/** The pile and its service, with what follows from the installer and from the power. */
export function usePile(order: ChargerOrder) {
  /** Holds the entries for a pile to which the servers have given no row. */
  const standIn = reactive<MaterialRow[]>([{ type: 3 }])
  const pile = computed((): Pile => {
    const { goodsInfoModel, workGoodsDetailList: rows } = pileEntry(order) ?? {}
    return {
      head: order.workOrderInfo ?? {},
      goods: goodsInfoModel ?? {},
      rows: rows?.length ? rows : standIn,
    }
  })
  const service = computed((): GoodsInfo => serviceEntry(order)?.goodsInfoModel ?? {})

  /** An action waits for these: it must not post the price or the warehouse of the choice before. */
  const screenState = useScreenState()
  const follow = (task: Promise<unknown>) =>
    addPendingTask(
      screenState,
      task.then(() => true),
    )

  const piles = shallowRef<Product[]>([])
  const loadingPiles = ref(false)
  const materials = computed(() => {
    const brand = service.value.extraJsonModel?.factoryBrand
    return brand ? escrowOptions(piles.value, brand) : []
  })

  async function loadPiles() {
    loadingPiles.value = true
    const found = await readPiles()
    if (found.length) piles.value = found
    loadingPiles.value = false
  }

  /** The newest price: null when there is none, nothing while nobody has told. */
  const price = shallowRef<InstallPrice | null>()
  const priceFailed = ref(false)
  const loadingPrice = ref(false)
  const power = () => service.value.extraJsonModel?.powerCode

  async function loadPrice() {
    const asked = power()
    loadingPrice.value = true
    const found = await getInstallPrice(pile.value.head, service.value).catch(
      failureToast('商品信息获取失败,'),
    )
    if (asked !== power()) return
    loadingPrice.value = false
    priceFailed.value = found === undefined
    if (found === undefined) return
    price.value = found
    if (found?.GoodspriceExtra) takePrice(service.value, found.GoodspriceExtra)
    if (found?.GoodspriceExtra?.FactoryBrand) void loadPiles()
    return found
  }

  async function reprice() {
    const asked = power()
    if ((await loadPrice())?.GoodspriceExtra || asked !== power()) return
    toast('未获取到商品信息')
    dropPrice(service.value)
  }

  function takePower({ code, name }: DictionaryEntry) {
    dropEscrowMaterial(pile.value)
    Object.assign((service.value.extraJsonModel ??= {}), { powerCode: code, power: name })
    follow(reprice())
  }

  const warehouses = shallowRef<ChildWarehouse[]>([])
  const loadingWarehouses = ref(false)
  const warehousesFailed = ref(false)
  const installer = () => order.workServiceInfo?.serviceCode

  async function loadWarehouses() {
    const login = installer()
    if (!login) return
    loadingWarehouses.value = true
    const found = await getChildWarehouses(login).catch(failureToast('出库仓库获取失败,'))
    if (login !== installer()) return
    loadingWarehouses.value = false
    warehousesFailed.value = found === undefined
    if (!found) return
    warehouses.value = found
    if (!found.length) toast('未获取到仓库')
    takeWarehouses(pile.value, found)
  }

  let payeeFailed = false

  async function loadPayee() {
    const login = installer()
    if (!login) return
    try {
      const payee = payPath(order).weCollect ? ownPayee : await getPayee(login)
      if (login !== installer()) return
      payeeFailed = false
      if (payee !== undefined) order.additionalFeePayee = payee
    } catch (failure) {
      payeeFailed ||= login === installer()
      failureToast('增项费收款方获取失败,')(failure)
    }
  }

  /** Asked again before a submit: the material leaves from the one, and the other says whether the owner pays first. */
  const installerChecks = [
    lookupCheck({
      hasFailed: async () => warehousesFailed.value && !pile.value.rows[0].warehouseId,
      retry: loadWarehouses,
      question: '出库仓库获取失败，仍要提交吗？',
    }),
    lookupCheck({
      hasFailed: async () => payeeFailed && !order.additionalFeePayee && hasAddOn(addOnItem(order)),
      retry: loadPayee,
      question: '增项费收款方获取失败，仍要提交吗？',
    }),
  ]

  /** The first price, which also says who collects the add-on fee. */
  let priced: Promise<unknown> = Promise.resolve()
  const followInstaller = () => follow(Promise.all([loadWarehouses(), priced]).then(loadPayee))

  function takeInstaller(worker: Worker) {
    pickWarehouse(pile.value)
    warehouses.value = []
    // Until it is known who collects for this one, the owner must not pay as for the one before.
    if (worker.loginName !== installer()) order.additionalFeePayee = null
    takeWorker(order, worker)
    followInstaller()
  }

  /** For an order that has just been loaded, and once more when its price has failed. */
  function open() {
    if (service.value.extraJsonModel) priced = loadPrice()
    else price.value = null
    follow(priced)
    followInstaller()
    return priced
  }

  /** For a picker: its sheet opens at once, and asks again for a list that has not come. */
  const offering =
    (list: { value: unknown[] }, loading: { value: boolean }, load: () => Promise<void>) => () => {
      if (!list.value.length && !loading.value) follow(load())
      return true
    }

  return reactive({
    pile,
    service,
    price,
    priceFailed,
    loadingPrice,
    warehouses,
    loadingWarehouses,
    warehousesFailed,
    offerWarehouses: offering(warehouses, loadingWarehouses, loadWarehouses),
    materials,
    loadingPiles,
    offerMaterials: offering(piles, loadingPiles, loadPiles),
    installerChecks,
    open,
    takePower,
    takeInstaller,
  })
}

export type PileState = ReturnType<typeof usePile>
