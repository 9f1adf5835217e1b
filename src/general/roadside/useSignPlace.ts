import { onMounted } from 'vue'
import type { SignPlace } from '@/api/general/roadside'
import type { LocationRecord } from '@/shell/bridge'
import { askLocation } from '@/shell/bridge/locate'
import { closePage } from '@/shell/screen/exits'
import { useLeave } from '@/shell/screen/useLeave'
import { getLoginInfo } from '@/shell/session'

/** Where the phone has last seen the rescuer; empty until it has told. A refusal before that closes the page. */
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
