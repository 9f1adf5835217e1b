import { ref } from 'vue'
import type { SignIn } from '@/api/general/travel'
import { getPlatformInfo, type LocationRecord } from '@/shell/bridge'
import { askLocation } from '@/shell/bridge/locate'
import { toast } from '@/shell/notice'
import type { Check } from '@/shell/screen/checks'
import { useTimeout } from '@/shell/screen/timers'

/** Writes the phone's position into a sign-in, and calls `moved` after each answer that has one. */
export function usePosition(signInModel: SignIn, moved: (place: LocationRecord) => void) {
  /** Waiting for the phone, for ten seconds at most, since some never answer. A later answer still counts. */
  const locating = ref(false)
  const giveUp = useTimeout(() => (locating.value = false), 10_000, { whileCovered: true })

  /** An answer that lacks something changes nothing. */
  function take(place?: LocationRecord) {
    giveUp.stop()
    locating.value = false
    if (getPlatformInfo() && !place?.permisson) toast('未获取定位授权')
    if (!place?.lat || !place.lng || !place.address) return
    signInModel.signLng = place.lng
    signInModel.signLat = place.lat
    signInModel.signAddr = place.address
    moved(place)
  }

  function locate() {
    locating.value = true
    giveUp.start()
    askLocation(take)
  }

  return { locating, locate }
}

export const positionCheck = (signInModel: SignIn): Check => ({
  fails: () => !signInModel.signAddr,
  text: '未获取到当前位置信息',
})

export const noServiceAddress = '未获取到当前工单服务地址'
