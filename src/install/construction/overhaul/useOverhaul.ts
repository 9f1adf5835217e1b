import { reactive, ref, shallowRef, watch } from 'vue'
import { getDictionaryByPrefix } from '@/api/dictionary'
import type { FixPlan } from '@/api/install/overhaul'
import { nothingFound } from '@/components/pickers/texts'
import { toast } from '@/shell/notice'
import { deviceGroups, simOf } from '../../deviceGroups'
import { codedRows, hasProperty, isOwnBrand, lookUpMaterials, rowsOf } from '../../devices/materials'
import { checkTurnPlatform } from '../../devices/platform'
import { checkSimInfo, noSimInfo } from '../../devices/simLookup'
import { useCutTest } from '../../devices/useCutTest'
import { useNewCodes } from '../../devices/useNewCodes'
import { useWarehouses } from '../../devices/useWarehouses'
import type { FormOrder } from '../form/formOrder'
import { loadPaidOffers, searchAmongPaid } from './choices'
import { faultTree, type FaultKind } from './faults'
import {
  clearNewPieces,
  foundCardSlot,
  missingForTest,
  newNumberOf,
  offersCutTest,
  openGroups,
  slotOf,
  type Group,
  type Row,
} from './groups'
import { asPlan, functionOf, plansFor } from './plans'
import { costsCustomer } from './rules'

const notInStock = '获取SIM卡不在库，请手动输入'

/** The devices of an overhaul, with what is offered for them: plans, faults, warehouses and tests. */
export function useOverhaul(order: FormOrder) {
  const { id } = order.workOrderInfo
  const groups = ref<Group[]>([])
  const faults = shallowRef<FaultKind[]>([])
  const showsFee = ref(false)
  let plans: FixPlan[] = []
  let newestLoad = 0

  const cutTest = useCutTest<Row>({
    orderId: id,
    groups: () => groups.value,
    numberOf: (row) => newNumberOf(row) || row.materialNo,
    missing: missingForTest,
  })

  const newCodes = useNewCodes<Row>(order, {
    slotOf,
    foundCardSlot,
    bringsCard: (device) => !!functionOf(device).fetchesSim,
    unknown: noSimInfo,
    notInStock,
    stockFailed: notInStock,
  })

  const warehouses = useWarehouses({
    order: () => order,
    forAnyGoods: true,
    isOtherPerson: ({ privoder, serviceCode }, before) =>
      privoder === 0 && !!serviceCode && !!before && serviceCode.toUpperCase() !== before.toUpperCase(),
    clearCodes(cause) {
      const rows = rowsOf(order)
      if (cause === 'unlisted') clearNewPieces(rows)
      if (cause === 'picked') clearNewPieces(rows.filter((row) => isOwnBrand(row.fixDetailInfo ?? {})))
    },
  })

  function teamConfirmed() {
    const service = order.workServiceInfo
    const { serviceCode, preSrviceCode } = service
    if (serviceCode && preSrviceCode) {
      service.serviceCode = serviceCode.toUpperCase()
      service.preSrviceCode = preSrviceCode.toUpperCase()
    }
    void warehouses.teamConfirmed()
  }

  const isOwnTeam = () => order.workServiceInfo.privoder === 0
  const decideOnFee = () => void (showsFee.value = isOwnTeam() || groups.value.some(costsCustomer))
  watch(isOwnTeam, decideOnFee)

  async function loadPlans() {
    if (!plans.length) plans = (await getDictionaryByPrefix('JX').catch(() => [])).map(asPlan)
    if (!plans.length) toast(nothingFound)
  }

  async function loadFaults() {
    const entries = await getDictionaryByPrefix('FixDesc')
    if (entries.length) faults.value = faultTree(entries)
  }

  async function examineDevices() {
    cutTest.load(order.workOrderInfo)
    const fitted = (order.workGoodsInfo ?? []).flatMap(({ workGoodsDetail }) =>
      deviceGroups(codedRows(workGoodsDetail) as Row[]),
    )
    await Promise.all(
      fitted.map(async (group) => {
        const { device } = group
        const [isEscrow] = await Promise.all([
          hasProperty(device.materialId, config.ESCROWMATERIAL, config.CONFIRMESCROWID),
          cutTest.prepare(group),
        ])
        device.isEscrow = isEscrow
      }),
    )
  }

  /** Continues what the stored order has begun: the offers, the checks of new codes and the cut test. */
  function resume(group: Group) {
    const device = slotOf(group.device)
    const sim = simOf(group)
    void loadPaidOffers(order.workOrderInfo, group.device)
    if (functionOf(group.device).payListType) void searchAmongPaid(order.workOrderInfo, group)
    void checkTurnPlatform(order.workOrderInfo, device)
    if (!sim) return
    checkSimInfo(id, { device, card: slotOf(sim) })
    if (offersCutTest(group) && !missingForTest({ ...group, mates: [sim] })) cutTest.resume(group)
  }

  async function load() {
    const own = ++newestLoad
    groups.value = []
    const newIds = rowsOf(order).flatMap(({ fixDetailInfo }) => fixDetailInfo?.newMaterialId || [])
    const [materials] = await Promise.all([
      lookUpMaterials(order, newIds),
      loadPlans(),
      loadFaults(),
      examineDevices(),
    ])
    if (own !== newestLoad) return
    groups.value = openGroups(order, materials)
    for (const group of groups.value) {
      group.device.fixTypeList = plansFor(plans, group)
      resume(group)
    }
    decideOnFee()
  }

  return reactive({
    groups,
    faults,
    cutTest,
    warehouses,
    showsFee,
    load,
    teamConfirmed,
    ...newCodes,
    planChosen: decideOnFee,
    brandChosen: ({ device }: Group) =>
      void (showsFee.value = isOwnTeam() || isOwnBrand(device.fixDetailInfo)),
  })
}

export type Overhaul = ReturnType<typeof useOverhaul>
