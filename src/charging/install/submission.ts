import type { ChargerOrder } from '@/api/charging/orders'
import type { Check } from '@/shell/screen/checks'
import { ownBrand } from '../codes'
import { addOnItem, businessOf, isBlank, pileEntry, serviceEntry, type ResultAction } from '../order'
import { sentFor, workChecks } from '../result/work'
import {
  accessoriesOf,
  hasIncompleteAccessory,
  installTypeOf,
  needsEscrowMaterial,
  sentAccessory,
} from './accessories'
import { asksForTransfer, isTransfer, sentFee } from './addOnFee'
import { isEscrow, isOwn, type Pile } from './pile'

function pileChecks(order: ChargerOrder, pile: Pile): Check[] {
  const [{ materialNo, materialName }] = pile.rows
  const extra = pile.goods.extraJsonModel
  if (isOwn(pile) && pileEntry(order)?.workGoodsDetailList?.length)
    return [{ fails: () => !materialNo, text: `${ownBrand}桩编码不能为空`, field: 'pileCode' }]
  if (!isEscrow(pile) || !extra) return []
  return [
    { fails: () => !extra.chargerType, text: '请选择充电桩类型', field: 'pileCode' },
    {
      fails: () => needsEscrowMaterial(accessoriesOf(order)) && !materialName,
      text: '请选择代管桩物料',
      field: 'pileMaterial',
    },
    { fails: () => !materialNo, text: '代管桩编码不能为空', field: 'pileCode' },
  ]
}

/** Checks the entries. The add-on fee, the published form and the files are checked after them. */
export function installChecks(order: ChargerOrder, pile: Pile): Check[] {
  const service = serviceEntry(order)?.goodsInfoModel?.extraJsonModel
  return [
    ...workChecks(order, { worker: '请选择安装人员', time: '请选择安装完成时间' }),
    { fails: () => !service?.power, text: '请选择功率（kw）', field: 'power' },
    { fails: () => isBlank(service?.packageLength), text: '车企套餐长度不能为空', field: 'power' },
    { fails: () => isBlank(service?.projectWarrantyPeriod), text: '工程质保期不能为空', field: 'power' },
    ...pileChecks(order, pile),
    { fails: () => !businessOf(order)?.chpIsSelfWiring, text: '请选择车主是否自布线', field: 'selfWiring' },
    { fails: () => !installTypeOf(order), text: '请选择安装方式', field: 'installType' },
    {
      fails: () => hasIncompleteAccessory(accessoriesOf(order), installTypeOf(order)),
      text: '请检查辅料信息必填项',
      field: 'accessories',
    },
  ]
}

export type FileStage = 'addOn' | 'installation' | 'payment'

/** The stages whose files are sent, in the order of sending. */
export const sentStages = (order: ChargerOrder): FileStage[] =>
  isTransfer(addOnItem(order)) ? ['addOn', 'installation', 'payment'] : ['addOn', 'installation']

/** Whether the form has a place for the files of a stage. */
export const hasPlace: Record<FileStage, (order: ChargerOrder) => unknown> = {
  addOn: addOnItem,
  installation: () => true,
  payment: asksForTransfer,
}

/** The stages that must have enough files. */
export const countedStages = (order: ChargerOrder) =>
  sentStages(order).filter((stage) => hasPlace[stage](order))

/** The goods as they are posted: a pile for which the servers sent no row gets one, if something was entered. */
function sentGoods(order: ChargerOrder, { rows }: Pile) {
  const entry = pileEntry(order)
  const isEntered = rows[0].materialNo || rows[0].materialId
  if (entry?.workGoodsDetailList?.length || !isEntered) return order.goodsInfoModelList
  return order.goodsInfoModelList?.map((one) => (one === entry ? { ...one, workGoodsDetailList: rows } : one))
}

export function installRequest(order: ChargerOrder, pile: Pile, action: ResultAction): ChargerOrder {
  const chpAccessories = accessoriesOf(order).map((row) => sentAccessory(row, installTypeOf(order)))
  // A save keeps what was entered for the add-on fee, whatever the answer is now.
  const addOn = action === 'save' ? undefined : addOnItem(order)
  return {
    ...sentFor(order, action),
    goodsInfoModelList: sentGoods(order, pile),
    ...(addOn && {
      workFeeItemList: order.workFeeItemList?.map((item) => (item === addOn ? sentFee(item) : item)),
    }),
    workBussinessModel: {
      ...order.workBussinessModel,
      workBussinessJsonModel: { ...businessOf(order), chpAccessories },
    },
  }
}
