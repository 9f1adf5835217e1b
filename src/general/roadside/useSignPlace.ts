import { onMounted } from 'vue'
import type { SignPlace } from '@/api/general/roadside'
import type { LocationRecord } from '@/shell/bridge'
import { askLocation } from '@/shell/bridge/locate'
import { closePage } from '@/shell/screen/exits'
import { useLeave } from '@/shell/screen/useLeave'
import { getLoginInfo } from '@/shell/session'

/** The rescuer's last known position, empty at first. If the phone refuses before it has given any, the page closes. */
export function useSignPlace(): SignPlace {
  const leave = useLeave()
  const signPlace: SignPlace = {}

  function take(place?: LocationRecord) {
    if (place?.permisson) {
      signPlace.signLng = place.lng
      signPlace.signLat = place.lat
    } else if (!signPlace.signLng) leave(closePage())
  }

  onMounted(() => getLoginInfo(() => askLocation(take)))
  return signPlace
}
