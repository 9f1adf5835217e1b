import { computed, ref } from 'vue'
import { getMaterialCustomers } from '@/api/charging/orders'
import { failureToast } from '@/shell/http'
import { isMaterialCustomer } from './order'

/** Whether a customer's repairs take materials from our warehouses; not until `load` has found that out. */
export function useMaterialCustomer(
  customerId: () => string | null | undefined,
  failed = failureToast('获取阿波罗配置失败,'),
) {
  const listed = ref('')
  return {
    takesMaterials: computed(() => isMaterialCustomer(listed.value, customerId())),
    load: () => getMaterialCustomers().then((text) => void (listed.value = text), failed),
  }
}
