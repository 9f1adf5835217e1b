import { computed, reactive, shallowRef } from 'vue'
import { getIssuingWarehouses, getServiceWarehouse, type IssuingWarehouse } from '@/api/install/returns'
import { recordOptions } from '@/components/fields/options'
import { isUnanswered } from '@/shell/http'
import { toast } from '@/shell/notice'
import type { FormOrder } from '../form/formOrder'
import { usePersonLookup } from '../team/usePersonLookup'
import { clearWarehouse } from '../team/policies'
import { returnedGoods } from './rules'

/** Where returned goods go: our staff take them to their own warehouse, the client's team to the one they came from. */
export function useReturnWarehouse(order: FormOrder) {
  const offered = shallowRef<IssuingWarehouse[]>([])
  /** The person for whom the order's warehouse was looked up. */
  let owner: string | undefined

  function choose({ WareHouseId, WareHouseName }: IssuingWarehouse) {
    order.workOrderInfo.warehouseId = WareHouseId
    order.workOrderInfo.warehouseName = WareHouseName
  }

  /** The warehouses to choose from, or the text that tells why there are none. */
  async function find(): Promise<IssuingWarehouse[] | string> {
    const { privoder, serviceCode } = order.workServiceInfo
    const failed = privoder === 0 ? '获取实际服务人员所属仓库有误' : '获取仓库信息有误'
    try {
      if (privoder === 0) {
        const { HasErrors, Data } = await getServiceWarehouse(serviceCode)
        return HasErrors || !Data
          ? failed
          : [{ WareHouseId: Data.WarehouseId, WareHouseName: Data.WarehouseName }]
      }
      const mallOrders = new Set(returnedGoods(order).map(({ mallOrderIdHis }) => mallOrderIdHis))
      const { HasErrors, Data } = await getIssuingWarehouses([...mallOrders])
      return HasErrors || Data?.length === 0 ? '无法获取仓库信息' : (Data ?? failed)
    } catch (failure) {
      return isUnanswered(failure) ? '' : failed
    }
  }

  const { ensure } = usePersonLookup(order, async (isCurrent, person) => {
    offered.value = []
    if (!returnedGoods(order).length || order.workServiceInfo.privoder == null) return true
    // The warehouse that was found for another person no longer applies.
    if (owner !== undefined && owner !== person) clearWarehouse(order)
    owner = person
    const found = await find()
    if (!isCurrent()) return true
    if (typeof found === 'string') toast(found)
    else if (found.length === 1) choose(found[0]!)
    else offered.value = found
    return typeof found !== 'string'
  })

  // Only the client's team chooses a warehouse. `offered` may still hold its list when ours has taken over.
  const options = computed(() =>
    order.workServiceInfo.privoder === 1
      ? recordOptions(offered.value, ({ WareHouseName }) => WareHouseName)
      : [],
  )

  const chosen = computed(() =>
    offered.value.find(({ WareHouseId }) => WareHouseId === order.workOrderInfo.warehouseId),
  )

  return reactive({ options, chosen, choose, ensure })
}
