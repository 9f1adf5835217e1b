import { computed, ref } from 'vue'
import { getMaterialCustomers } from '@/api/charging/orders'
import { failureToast } from '@/shell/http'
import type { Check } from '@/shell/screen/checks'
import { lookupCheck } from '@/shell/screen/lookupCheck'
import { addPendingTask, useScreenState } from '@/shell/screen/screenState'
import { isMaterialCustomer } from './order'

/**
 * Whether a customer's repairs take materials from our warehouses: false until `load` has asked the servers. The
 * screen's actions wait for that.
 */
export function useMaterialCustomer(
  customerId: () => string | null | undefined,
  failed = failureToast('获取阿波罗配置失败,'),
) {
  const listed = ref<string>()
  const screenState = useScreenState()
  const takesMaterials = computed(() => isMaterialCustomer(listed.value ?? '', customerId()))
  const find = () => getMaterialCustomers().then((text) => void (listed.value = text ?? ''), failed)

  const known = lookupCheck({
    hasFailed: async () => listed.value === undefined,
    retry: find,
    question: '物料信息获取失败，仍要提交吗？',
  })

  return {
    takesMaterials,
    load: () => addPendingTask(screenState, find()),
    /** For a submit: repeats a failed lookup. If the materials appear only then, the user has to fill them in first. */
    check: {
      when: () => listed.value === undefined,
      fails: async () => (await known.fails()) || takesMaterials.value,
      text: '物料信息已更新，请确认后提交',
      field: 'materials',
    } satisfies Check,
  }
}
