import { until } from '@vueuse/core'
import { ref, shallowRef } from 'vue'
import { getNavigation, type Navigation, type SignIn } from '@/api/general/travel'
import { distanceOnMap } from '@/components/map/mapView'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { rangeOf } from './range'
import { usePosition } from './signIn'

/** The service address of an order, and the user's distance from it, which is written into the sign-in. */
export function useServiceAddress(signInModel: SignIn, limit: number) {
  const { locating, locate } = usePosition(signInModel, measure)
  const service = shallowRef<Navigation>({})
  const loading = ref(false)
  let failed = false
  const navigate = latest(getNavigation)

  function measure() {
    const { signLng, signLat } = signInModel
    const { locationLng, locationLat } = service.value
    const metres =
      signLng && signLat && locationLng && locationLat
        ? distanceOnMap({ lng: signLng, lat: signLat }, { lng: locationLng, lat: locationLat })
        : undefined
    Object.assign(signInModel, rangeOf(metres, limit, signInModel))
  }

  async function load() {
    loading.value = true
    const found = await navigate(signInModel).catch(failureToast('获取服务地址信息失败'))
    failed = found === undefined
    service.value = found || {}
    // Measured before the phone answers, which may take long: the distance to the former address must not stay.
    measure()
    // Before `loading` ends: Android answers at once, so that a tap that waits for the address has the position, too.
    locate()
    loading.value = false
  }

  /** Waits for the service address, and loads it once more if that has failed. */
  async function settled() {
    await until(loading).toBe(false)
    if (!failed) return
    // Not awaited directly: when a newer request overtakes this one, its promise stays open.
    void load()
    await until(loading).toBe(false)
  }

  return { service, loading, locating, load, locate, settled }
}
