import { until } from '@vueuse/core'
import { ref, shallowRef } from 'vue'
import { getNavigation, type Navigation, type SignIn } from '@/api/general/travel'
import { distanceOnMap } from '@/components/map/mapView'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { rangeOf } from './range'
import { usePosition } from './signIn'

/** Where the order is, and how far from there the user stands; the range is written into the record. */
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
    // The phone may be slow to answer; until then the distance to the former address must not stand.
    measure()
    // Android answers at once: a tap that waits for the address finds the position, too.
    locate()
    loading.value = false
  }

  /** Waits for the address; one that could not be had is asked for once more. */
  async function settled() {
    await until(loading).toBe(false)
    if (!failed) return
    // One that a newer one overtakes never returns.
    void load()
    await until(loading).toBe(false)
  }

  return { service, loading, locating, load, locate, settled }
}
