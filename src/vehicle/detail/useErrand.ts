import { shallowRef, watch } from 'vue'
import { useRoute } from 'vue-router'
import { getFiling, getRecordHandlePlace, type Filing } from '@/api/vehicle/filing'
import { getStaffCheck, getVehicleOrder, type StaffCheck, type VehicleOrderInfo } from '@/api/vehicle/orders'
import type { Menu } from '@/shell/bridge'
import { listenForVehicleMenus, vehicleMenus } from '@/shell/bridge/menus'
import { failureToast, plainFailureToast } from '@/shell/http/failure'
import { toast } from '@/shell/notice'
import { keptScreens, screenName, useScreenState } from '@/shell/screen/screenState'
import { useScreen } from '@/shell/screen/useScreen'
import { getLoginInfo } from '@/shell/session'
import { actualPlace, isExtraOrder, isFiling } from '../order'

/** Who is on file for the funder at the vehicle office where the errand was done. */
async function findFiling(order: VehicleOrderInfo) {
  const areaCode = actualPlace(order)?.areaCode
  const reply = await getRecordHandlePlace({ areaCode, mortgageName: order.orderInfo?.mortgagee })
  const { handlePlaces, belongId, funderId } = (reply?.succeeded && reply.data) || {}
  const place = handlePlaces?.find(({ name }) => name === order.workOrderRecordInfo?.handlingMethodName)
  return place && getFiling({ belongId, areaCode, handlePlaceCode: place.value, funderId })
}

/** An errand with its filing and quality check, and the user's menus as they were when it was loaded. */
export function useErrand(id: string) {
  const menus = shallowRef<Menu[]>()
  const filing = shallowRef<Filing | null>()
  const staffCheck = shallowRef<StaffCheck | null>()

  function loaded(order: VehicleOrderInfo) {
    if (isFiling(order) && !isExtraOrder(order))
      findFiling(order).then((found) => (filing.value = found), plainFailureToast('获取备案信息失败'))
    if (!order.orderInfo?.workStatus) return
    menus.value = vehicleMenus()
    if (!menus.value) toast('获取车务菜单权限失败')
  }

  const screen = useScreen({
    load: async () => (await Promise.all([getVehicleOrder(id), listenForVehicleMenus()]))[0],
    loaded,
    failed: '获取工单详情失败,',
  })
  // The screens for collecting and signing go on asking for the payment after the user has come back here. Once it has
  // come in, they call `dropScreen` for this detail, which then reads its order again.
  const name = screenName(useRoute())
  const state = useScreenState()
  watch(
    () => keptScreens.has(name),
    (isKept) => isKept || state.left || void screen.reload(),
  )
  getLoginInfo(() => {
    getStaffCheck(id).then((found) => (staffCheck.value = found), failureToast('获取质检信息失败'))
  })

  return { screen, menus, filing, staffCheck }
}
