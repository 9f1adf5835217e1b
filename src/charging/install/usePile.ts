import { computed, reactive } from 'vue'
import { getPayee } from '@/api/charging/addOnFee'
import type { ChargerOrder, GoodsInfo, MaterialRow } from '@/api/charging/orders'
import { getInstallPrice } from '@/api/charging/products'
import { getChildWarehouses } from '@/api/charging/warehouses'
import type { DictionaryEntry } from '@/api/dictionary'
import { toast } from '@/shell/notice'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { useLookup } from '@/shell/screen/useLookup'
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

  const power = () => service.value.extraJsonModel?.powerCode
  const installer = () => order.workServiceInfo?.serviceCode

  /** Null when there is none, nothing while nobody has told. */
  const price = useLookup(() => getInstallPrice(pile.value.head, service.value), '商品信息获取失败,', power)
  const piles = useLookup(readPiles)
  const warehouses = useLookup(() => getChildWarehouses(installer()!), '出库仓库获取失败,', installer)
  const payee = useLookup(
    async () => (payPath(order).weCollect ? { additionalFeePayee: ownPayee } : getPayee(installer()!)),
    '增项费收款方获取失败,',
    installer,
  )

  /** An action waits for these: it must not post the price or the warehouse of the choice before. */
  const screenState = useScreenState()
  const follow = (task: Promise<void>) => addPendingTask(screenState, task)

  const materials = computed(() => {
    const brand = service.value.extraJsonModel?.factoryBrand
    return brand ? escrowOptions(piles.answer ?? [], brand) : []
  })

  async function loadPrice() {
    const found = (await price.load())?.GoodspriceExtra
    if (found) takePrice(service.value, found)
    if (found?.FactoryBrand) offerMaterials()
    return found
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

  async function loadWarehouses() {
    const found = installer() && (await warehouses.load())
    if (!found) return
    if (!found.length) toast('未获取到仓库')
    takeWarehouses(pile.value, found)
  }

  async function loadPayee() {
    const found = installer() && (await payee.load())
    if (found) order.additionalFeePayee = found.additionalFeePayee ?? null
  }

  /** Asked again before a submit: the material leaves from the one, and the other says whether the owner pays first. */
  const installerChecks = [
    lookupCheck({
      hasFailed: async () => warehouses.failed && !pile.value.rows[0].warehouseId,
      retry: loadWarehouses,
      question: '出库仓库获取失败，仍要提交吗？',
    }),
    lookupCheck({
      hasFailed: async () => payee.failed && !order.additionalFeePayee && hasAddOn(addOnItem(order)),
      retry: loadPayee,
      question: '增项费收款方获取失败，仍要提交吗？',
    }),
  ]

  /** The first price, which also says who collects the add-on fee. */
  let priced: Promise<unknown> = Promise.resolve()
  const followInstaller = () => follow(Promise.all([loadWarehouses(), priced]).then(loadPayee))

  function takeInstaller(worker: Worker) {
    pickWarehouse(pile.value)
    warehouses.answer = []
    // Until it is known who collects for this one, the owner must not pay as for the one before.
    if (worker.loginName !== installer()) order.additionalFeePayee = null
    takeWorker(order, worker)
    followInstaller()
  }

  /** For an order that has just been loaded, and once more when its price has failed. */
  function open() {
    if (service.value.extraJsonModel) priced = loadPrice()
    else price.answer = null
    followInstaller()
    return priced
  }

  /** For the pickers: their sheets open at once, and ask again for a list that has not come. */
  function offerWarehouses() {
    if (!warehouses.answer?.length && !warehouses.loading) follow(loadWarehouses())
    return true
  }
  function offerMaterials() {
    if (!piles.answer?.length && !piles.loading) void piles.load()
    return true
  }

  return reactive({
    pile,
    service,
    price,
    warehouses,
    offerWarehouses,
    piles,
    materials,
    offerMaterials,
    installerChecks,
    open,
    takePower,
    takeInstaller,
  })
}

export type PileState = ReturnType<typeof usePile>
