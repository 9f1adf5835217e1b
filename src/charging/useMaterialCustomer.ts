import { computed, ref } from 'vue'
import { getMaterialCustomers } from '@/api/charging/orders'
import { failureToast } from '@/shell/http'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { isMaterialCustomer } from './order'

/**
 * Whether a customer's repairs take materials from our warehouses; not until `load` has found that out. The screen's
 * actions wait for it.
 */
export function useMaterialCustomer(
  customerId: () => string | null | undefined,
  failed = failureToast('获取阿波罗配置失败,'),
) {
  const listed = ref('')
  const screenState = useScreenState()
  return {
    takesMaterials: computed(() => isMaterialCustomer(listed.value, customerId())),
    load() {
      const found = getMaterialCustomers().then((text) => (listed.value = text), failed)
      addPendingTask(
        screenState,
        found.then(() => true),
      )
    },
  }
}
