import { mayTurnPlatform, turnPlatform } from '@/api/install/devices'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { failureToast } from '@/shell/http'
import { busyNotice, toast } from '@/shell/notice'
import { unchanged, type CodeSlot } from './codeSlot'

const transferred =
  '设备已转平台，请点击【测试】按钮验证\n是否成功（定位正常为成功）。\n注：无线设备请重启后进行验证！'

const deviceIn = (slot: CodeSlot) => ({ deviceType: slot.material(), deviceNumber: slot.code() ?? '' })

/** Finds out whether "转平台" is to be offered for a device. */
export async function checkTurnPlatform(order: WorkOrderInfo, device: CodeSlot): Promise<void> {
  if (!device.code()) return
  const isCurrent = unchanged(device)
  try {
    const may = await mayTurnPlatform(order, deviceIn(device))
    if (isCurrent()) device.findings.isTurnPlatform = may
  } catch (failure) {
    if (isCurrent()) failureToast('')(failure)
  }
}

export async function transferPlatform(order: WorkOrderInfo, device: CodeSlot): Promise<void> {
  const free = busyNotice()
  await turnPlatform(order, deviceIn(device))
    .finally(free)
    .then(() => toast(transferred, 3000), failureToast(''))
}
