import { computed, ref } from 'vue'
import { getMaterialCustomers } from '@/api/charging/orders'
import { failureToast } from '@/shell/http'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { isMaterialCustomer } from './order'

/**
 * Whether a customer's repairs take materials from our warehouses: false until `load` has asked the servers, and if they
 * can't tell. The screen's actions wait for their answer.
 */
export function useMaterialCustomer(
  customerId: () => string | null | undefined,
  failed = failureToast('获取阿波罗配置失败,'),
) {
  const listed = ref('')
  const screenState = useScreenState()
  const find = () => getMaterialCustomers().then((text) => void (listed.value = text ?? ''), failed)
  return {
    takesMaterials: computed(() => isMaterialCustomer(listed.value, customerId())),
    load: () => addPendingTask(screenState, find()),
  }
}
