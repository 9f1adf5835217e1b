import { checkDevicePosition, type DevicePosition } from '@/api/install/devicePosition'
import type { WorkOrderInfo } from '@/api/install/orderRecord'
import { clientTraits } from '@/order/clientTraits'
import { joined, spaced } from '@/shell/display'
import { allMessages, failureToast } from '@/shell/http/failure'
import { busyNotice, alertDialog, toast } from '@/shell/notice'
import { useScreenState } from '@/shell/screen/screenState'

/** A fitted device, as the position service knows it. */
export interface PlacedDevice {
  brandCode?: string | null
  materialNo?: string | null
  materialTypeCode?: string | null
}

interface TestOptions {
  flagKey?: 'isQnOrDsc' | 'IsQnOrDsc'
  /** The `resultType`s whose address is shown in a dialog; for all others a toast says that the test succeeded. */
  shownFor?: number[]
}

const placeText = ({ address, lat, lng, gpsTimeStamp }: DevicePosition) =>
  joined(
    [spaced(address, lat && lng && `坐标:${lat},${lng}`), gpsTimeStamp && `定位时间:${gpsTimeStamp}`],
    ', ',
  )

export type PositionTest = ReturnType<typeof usePositionTest>

/** Asks a device where it is and tells the user. */
export function usePositionTest() {
  const screen = useScreenState()
  return async (
    { id, customerId }: WorkOrderInfo,
    { brandCode, materialNo, materialTypeCode }: PlacedDevice,
    { flagKey = 'isQnOrDsc', shownFor = [2, 4] }: TestOptions = {},
  ): Promise<void> => {
    if (!materialNo) return toast('请先输入定位设备号')
    const flag = clientTraits(customerId).ownPositions ? { [flagKey]: 1 } : {}
    const free = busyNotice('定位中…')
    try {
      const device = { brandCode, materialNo, materialTypeCode }
      const found = await checkDevicePosition({ workOrderId: id, ...device, ...flag })
      free()
      if (!found?.success) toast(`${materialNo} 定位失败`)
      else if (!shownFor.includes(found.resultType ?? 0)) toast(`${materialNo} 定位成功`)
      else if (!screen.left) await alertDialog({ message: placeText(found) })
    } catch (failure) {
      free()
      failureToast(`${materialNo} `, '定位失败', allMessages)(failure)
    }
  }
}
