import type { MapView, Overlay } from '@/components/map/mapView'
import { viewOf, type Place } from '@/components/map/places'
import { locate } from '@/shell/bridge/locate'
import { toast } from '@/shell/notice'
import { localIcon, positionMarker } from './marks'

/** Marks the user on the map, at the last position that the phone has given. */
export function ownPosition(map: MapView, zoom: () => number) {
  let currentActor: Place | undefined
  let shown: Overlay | undefined
  /** What the map was last centred on; a map without a middle shows nothing at all. */
  let middle: Place | undefined

  const show = (place: Place) => map.show((middle = place), zoom())

  function mark() {
    map.remove(shown)
    shown = currentActor && map.marker(positionMarker(currentActor, localIcon))
  }

  async function relocate() {
    // The position may come late, but a new mode has its zoom at once.
    if (middle) show(middle)
    const place = await locate()
    if (!place) {
      toast('未获取到定位权限')
      return show(currentActor ?? (await map.locate()) ?? middle ?? viewOf([]).center)
    }
    currentActor = place
    show(place)
    mark()
  }

  return {
    mark,
    relocate,
    /** The position may come late, or never: until then, the map shows the first order. */
    showFirst: (place: Place) => void (middle ?? show(place)),
    panTo: () => currentActor && map.panTo(currentActor),
  }
}
