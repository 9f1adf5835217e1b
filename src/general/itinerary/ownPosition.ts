import type { MapView, Overlay } from '@/components/map/mapView'
import { viewOf, type Place } from '@/components/map/places'
import { locate } from '@/shell/bridge/locate'
import { toast } from '@/shell/notice'
import { localIcon, positionMarker } from './marks'

/** Marks the user on the map, at the last position that the phone has given. */
export function ownPosition(map: MapView, zoom: () => number) {
  let currentActor: Place | undefined
  let shown: Overlay | undefined

  function mark() {
    map.remove(shown)
    shown = currentActor && map.marker(positionMarker(currentActor, localIcon))
  }

  async function relocate() {
    const place = await locate()
    if (!place) {
      toast('未获取到定位权限')
      // A map without a middle shows nothing at all.
      return map.show(currentActor ?? (await map.locate()) ?? viewOf([]).center, zoom())
    }
    currentActor = place
    map.show(place, zoom())
    mark()
  }

  return { mark, relocate, panTo: () => currentActor && map.panTo(currentActor) }
}
