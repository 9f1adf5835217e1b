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
import { isPaid, payPath } from './addOnFee'
import { usePileLists } from './catalogue'
import { dropEscrowMaterial, escrowOptions, pickWarehouse, takeWarehouses, type Pile } from './pile'
import { dropPrice, takePrice } from './price'

/** The pile and its service. Warehouse and payee follow from the installer, the price from the power. */
export function usePile(order: ChargerOrder) {
  /** Holds the entries for a pile for which the servers sent no row. */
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

  /** Its `answer` is null when there is no price, and undefined before one has been read. */
  const price = useLookup(() => getInstallPrice(pile.value.head, service.value), '商品信息获取失败,', power)
  const pileLists = usePileLists()
  const warehouses = useLookup(() => getChildWarehouses(installer()!), '出库仓库获取失败,', installer)
  const payee = useLookup(
    async () => (payPath(order).weCollect ? { additionalFeePayee: ownPayee } : getPayee(installer()!)),
    '增项费收款方获取失败,',
    () => `${installer()} ${payPath(order).weCollect}`,
  )

  /** Actions wait for these requests, so that none posts the price or the warehouse of the former choice. */
  const screenState = useScreenState()
  const follow = (task: Promise<void>) => addPendingTask(screenState, task)

  const materials = computed(() => {
    const brand = service.value.extraJsonModel?.factoryBrand
    const piles = pileLists.flatMap(({ answer }) => answer ?? [])
    return brand ? escrowOptions(piles, brand) : []
  })
  const loadingMaterials = computed(() => pileLists.some(({ loading }) => loading))

  async function loadPrice() {
    const found = (await price.load())?.GoodspriceExtra
    if (found) takePrice(service.value, found)
    if (found?.FactoryBrand) offerMaterials()
  }

  /** Looks up the price of another power, which may also name another payee for the add-on fee. */
  async function reprice() {
    const asked = power()
    const { weCollect } = payPath(order)
    await loadPrice()
    if (asked === power() && (price.failed || !price.answer?.GoodspriceExtra)) {
      toast('未获取到商品信息')
      dropPrice(service.value)
    }
    if (weCollect === payPath(order).weCollect || isPaid(addOnItem(order))) return
    holdPayee()
    await loadPayee()
  }

  function takePower({ code, name }: DictionaryEntry) {
    dropEscrowMaterial(pile.value)
    Object.assign((service.value.extraJsonModel ??= {}), { powerCode: code, power: name })
    follow(reprice())
  }

  /** The present power chosen once more: asks again for its price if there was none. */
  const retryPrice = () => service.value.goodsPriceId || price.loading || follow(reprice())

  async function loadWarehouses() {
    const found = installer() && (await warehouses.load())
    if (!found) return
    if (!found.length) toast('未获取到仓库')
    takeWarehouses(pile.value, found)
  }

  let formerPayee: ChargerOrder['additionalFeePayee']
  /** Until the new payee is known, the owner must not pay the former one. */
  function holdPayee() {
    formerPayee = order.additionalFeePayee ?? formerPayee
    order.additionalFeePayee = null
  }

  async function loadPayee() {
    const found = installer() && (await payee.load())
    // Who has been paid stays, whatever the price of another power says.
    if (order.additionalFeePayee && isPaid(addOnItem(order))) return
    if (found) formerPayee = order.additionalFeePayee = found.additionalFeePayee ?? null
    // An empty answer names nobody else.
    else if (found === null) order.additionalFeePayee ??= formerPayee
  }

  /** Before a submit: asks again for the payee if he could not be read. He decides whether the owner has to pay first. */
  const payeeCheck = lookupCheck({
    hasFailed: async () => payee.failed && !order.additionalFeePayee && hasAddOn(addOnItem(order)),
    retry: loadPayee,
    question: '增项费收款方获取失败，仍要提交吗？',
  })

  /** The request for the first price. The payee is looked up after it, since the price may settle who that is. */
  let priced = Promise.resolve()
  const followInstaller = () => follow(Promise.all([loadWarehouses(), priced]).then(loadPayee))

  /** The present installer chosen once more only repeats what has failed. */
  function takeInstaller(worker: Worker) {
    const former = installer()
    takeWorker(order, worker)
    if (installer() !== former) {
      pickWarehouse(pile.value)
      warehouses.answer = []
      holdPayee()
    } else if (!warehouses.failed && !payee.failed) return
    followInstaller()
  }

  /** For an order that has just been loaded, and again when its price could not be read. */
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
    for (const list of pileLists) if (!list.answer && !list.loading) void list.load()
    return true
  }

  return reactive({
    pile,
    service,
    price,
    warehouses,
    offerWarehouses,
    materials,
    loadingMaterials,
    offerMaterials,
    payeeCheck,
    open,
    takePower,
    retryPrice,
    takeInstaller,
  })
}

export type PileState = ReturnType<typeof usePile>
