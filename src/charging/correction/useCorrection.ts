import { computed } from 'vue'
import { getChargerOrder, type ChargerOrder } from '@/api/charging/orders'
import { correctAttachments } from '@/api/charging/results'
import type { AttachmentSlot } from '@/order/attachments/useAttachmentRule'
import { firstFailure } from '@/shell/screen/checks'
import { closePopup } from '@/shell/screen/exits'
import { useAction } from '@/shell/screen/useAction'
import { useScreen } from '@/shell/screen/useScreen'
import { stages } from '../codes'
import { addressCodes, businessJson } from '../order'
import { stageFileChecks, useStageFiles } from '../useStageFiles'
import { panelsOf, type Group } from './panels'

export function useCorrection(id: string) {
  const screen = useScreen({ load: () => getChargerOrder(id), loaded, failed: '获取工单信息失败，' })
  const useFiles = (group: Group) =>
    useStageFiles(stages[group], {
      parameter: () => screen.data!,
      orderId: () => id,
      onRule: (code) => (screen.data!.ruleTypeCode = code),
    })
  const slots: Record<Group, AttachmentSlot> = {
    survey: useFiles('survey'),
    addOn: useFiles('addOn'),
    installation: useFiles('installation'),
    afterSale: useFiles('afterSale'),
  }
  const panels = computed(() => panelsOf(screen.data?.workOrderInfo ?? {}))
  const shown = () => panels.value.flatMap(({ groups }) => groups.map((group) => slots[group]))

  function loaded(order: ChargerOrder): void {
    order.addressfullName = addressCodes(order.workOrderInfo ?? {})
    order.dynamicData = businessJson(order)
    for (const slot of shown()) void slot.load(order.resourcesList)
  }

  const fileChecks = stageFileChecks(shown)
  const submit = useAction({
    checks: () => firstFailure(fileChecks),
    send: () =>
      correctAttachments({ ...screen.data, resourcesList: shown().flatMap((slot) => slot.collect().files) }),
    done: '修改照片成功',
    then: closePopup(true),
  })

  return {
    screen,
    panels,
    slots,
    ready: computed(() => shown().every(({ state }) => state === 'known')),
    submit,
  }
}
