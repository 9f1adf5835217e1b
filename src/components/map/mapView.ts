import type { Place } from './places'

/** What the deployment's map library has to offer; it stands in the page under the name in `MAP_LIBRARY`. */
interface MapLibrary {
  Map: new (element: HTMLElement, options: { enableMapClick: boolean }) => LibraryMap
  Point: new (lng: number, lat: number) => Place
  Size: new (width: number, height: number) => unknown
  Icon: new (image: string, box: unknown, options: Record<string, unknown>) => unknown
  Marker: new (at: Place, options: { icon: unknown }) => LibraryMarker
  Label: new (html: string, options: { position?: Place; offset?: unknown }) => LibraryLabel
  Polyline: new (places: Place[], options: { strokeWeight: number; strokeOpacity: number }) => Overlay
  Geocoder: new () => { getPoint(name: string, take: (at: Place | null) => void, city: string): void }
  Geolocation: new () => { getCurrentPosition(take: (found: { point?: Place } | null) => void): void }
}

export interface Overlay {
  addEventListener(event: 'click', act: () => void): void
}

interface LibraryMarker extends Overlay {
  setLabel(label: LibraryLabel): void
  setZIndex(level: number): void
}

interface LibraryLabel extends Overlay {
  setStyle(style: Record<string, string>): void
}

interface LibraryMap {
  /** The map is only a little less handy without this. */
  enableScrollWheelZoom?(): void
  centerAndZoom(center: Place, zoom: number): void
  panTo(center: Place): void
  addOverlay(overlay: Overlay): void
  removeOverlay?(overlay: Overlay): void
  clearOverlays(): void
  getDistance(from: Place, to: Place): number
}

type Pair = [number, number]

export interface MarkerOptions {
  at: Place
  image: string
  /** Width and height of the picture's box. */
  size: Pair
  /** The point of the box that stands at the place. */
  anchor?: Pair
  imageSize?: Pair
  imageOffset?: Pair
  /** A short text at the marker. */
  label?: string
  /** Higher ones cover lower ones. */
  level?: number
  tap?: () => void
  /** The side of a square around the marker in which a tap counts, too. It lies below the pictures of other markers. */
  reach?: number
}

interface LabelOptions {
  at: Place
  text: string
  offset?: Pair
  style?: Record<string, string>
  tap?: () => void
}

/** Looked up when a map is drawn: pages without the library work, they only show no map. */
export const mapLibrary = () =>
  (window as unknown as Record<string, MapLibrary | undefined>)[config.MAP_LIBRARY]

let ruler: LibraryMap | undefined

/** The straight way between two places in metres; nothing without the library, which measures only on a map. */
export function distanceOnMap(from: Place, to: Place): number | undefined {
  const library = mapLibrary()
  if (!library) return undefined
  ruler ??= new library.Map(document.createElement('div'), { enableMapClick: false })
  return ruler.getDistance(new library.Point(from.lng, from.lat), new library.Point(to.lng, to.lat))
}

const noPicture = 'data:image/svg+xml,%3Csvg xmlns="http://www.w3.org/2000/svg"/%3E'

/** The library reads labels as HTML, so names from the servers have to be escaped. */
const escaped = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

const labelStyle = {
  padding: '2px 8px',
  border: '0',
  borderRadius: '6px',
  backgroundColor: '#fff',
  color: '#1d2129',
  fontSize: '12px',
  lineHeight: '20px',
  boxShadow: '0 1px 4px rgba(0, 0, 0, 0.25)',
}

export type MapView = ReturnType<typeof drawMap>

/** Draws a map in an element of the page. The functions that it gives need none of the library's own types. */
export function drawMap(library: MapLibrary, element: HTMLElement) {
  const map = new library.Map(element, { enableMapClick: false })
  map.enableScrollWheelZoom?.()
  /** The marker tapped last lies on top of its neighbours. */
  let top = 10_000
  const point = ({ lng, lat }: Place) => new library.Point(lng, lat)
  const size = (pair?: Pair) => pair && new library.Size(...pair)

  function add<T extends Overlay>(overlay: T, tap?: () => void): T {
    if (tap) overlay.addEventListener('click', tap)
    map.addOverlay(overlay)
    return overlay
  }

  function makeLabel(text: string, options: { position?: Place; offset?: unknown }, style = {}) {
    const label = new library.Label(escaped(text), options)
    label.setStyle({ ...labelStyle, ...style })
    return label
  }

  return {
    show: (center: Place, zoom: number) => map.centerAndZoom(point(center), zoom),
    panTo: (center: Place) => map.panTo(point(center)),
    clear: () => map.clearOverlays(),
    remove: (overlay?: Overlay) => overlay && map.removeOverlay?.(overlay),

    marker({
      at,
      image,
      size: box,
      anchor,
      imageSize,
      imageOffset,
      label,
      level,
      tap,
      reach,
    }: MarkerOptions): Overlay {
      const sizes = { anchor: size(anchor), imageSize: size(imageSize), imageOffset: size(imageOffset) }
      const given = Object.fromEntries(Object.entries(sizes).filter(([, value]) => value))
      const draw = (picture: string, box: Pair, sizes = {}) =>
        new library.Marker(point(at), { icon: new library.Icon(picture, size(box), sizes) })
      const marker = draw(image, box, given)
      if (label) marker.setLabel(makeLabel(label, { offset: size([box[0], 0]) }))
      if (level !== undefined) marker.setZIndex(level)
      function press() {
        marker.setZIndex((top += 1000))
        tap?.()
      }
      if (reach) add(draw(noPicture, [reach, reach]), press)
      return add(marker, tap && press)
    },

    label: ({ at, text, offset, style, tap }: LabelOptions): Overlay =>
      add(makeLabel(text, { position: point(at), offset: size(offset) }, style), tap),

    line: (places: Place[]): Overlay =>
      add(new library.Polyline(places.map(point), { strokeWeight: 6, strokeOpacity: 1 })),

    /** Where a place of this name lies within a city. */
    find: (name: string, city: string) =>
      new Promise<Place | undefined>((resolve) =>
        new library.Geocoder().getPoint(name, (at) => resolve(at ?? undefined), city),
      ),

    /** Where the device is, as far as the library knows. */
    locate: () =>
      new Promise<Place | undefined>((resolve) =>
        new library.Geolocation().getCurrentPosition((found) => resolve(found?.point)),
      ),
  }
}
