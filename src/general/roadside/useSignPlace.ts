import { onMounted } from 'vue'
import type { SignPlace } from '@/api/general/roadside'
import { locate } from '@/shell/bridge/locate'
import { closePage } from '@/shell/screen/exits'
import { useLeave } from '@/shell/screen/useLeave'
import { getLoginInfo } from '@/shell/session'

/** Where the rescuer was when the screen opened; empty until the phone has told. A refusal closes the page. */
export function useSignPlace(): SignPlace {
  const leave = useLeave()
  const signPlace: SignPlace = {}

  async function ask() {
    const place = await locate()
    if (place) {
      signPlace.signLng = place.lng
      signPlace.signLat = place.lat
    } else leave(closePage())
  }

  onMounted(() => getLoginInfo(() => void ask()))
  return signPlace
}
