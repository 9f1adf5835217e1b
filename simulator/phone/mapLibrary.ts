import L from 'leaflet'
import styles from 'leaflet/dist/leaflet.css?inline'
import { readSettings } from '../../build/settings'

interface Point {
  lng: number
  lat: number
}

interface Size {
  width: number
  height: number
}

const pair = (size?: Size): [number, number] => [size?.width ?? 0, size?.height ?? 0]

/** Draws a plain grid as the background, so that no map tiles need to be loaded from a server. */
const ground = L.GridLayer.extend({
  createTile() {
    const tile = L.DomUtil.create('canvas')
    tile.width = tile.height = 256
    const pen = tile.getContext('2d')!
    pen.fillStyle = '#eef2f0'
    pen.fillRect(0, 0, 256, 256)
    for (const [place, width] of [
      [0, 6],
      [96, 2],
      [176, 2],
    ] as const) {
      pen.fillStyle = '#fff'
      pen.fillRect(place, 0, width, 256)
      pen.fillRect(0, place, 256, width)
    }
    return tile
  },
})

class Overlay<Layer extends L.Layer = L.Layer> {
  constructor(readonly layer: Layer) {}

  addEventListener(event: string, act: () => void) {
    this.layer.on(event, act)
  }
}

class Icon {
  constructor(
    readonly image: string,
    readonly box: Size,
    readonly options: { anchor?: Size; imageSize?: Size; imageOffset?: Size } = {},
  ) {}
}

class Label extends Overlay<L.Marker> {
  #style: Record<string, string> = {}

  constructor(
    readonly html: string,
    readonly options: { position?: Point; offset?: Size },
  ) {
    super(L.marker(options.position ?? [0, 0]))
    this.setStyle({})
  }

  setStyle(style: Record<string, string>) {
    Object.assign(this.#style, style)
    this.layer.setIcon(L.divIcon({ html: this.draw(), className: '', iconSize: [0, 0] }))
  }

  draw() {
    const text = document.createElement('div')
    const [left, top] = pair(this.options.offset)
    Object.assign(text.style, { position: 'absolute', whiteSpace: 'nowrap', ...this.#style })
    Object.assign(text.style, { left: `${left}px`, top: `${top}px` })
    text.innerHTML = this.html
    return text
  }
}

class Marker extends Overlay<L.Marker> {
  readonly #picture = document.createElement('div')

  constructor(at: Point, { icon }: { icon: Icon }) {
    const { image, box, options } = icon
    const [width, height] = pair(box)
    const [left, top] = pair(options.imageOffset)
    const picture = document.createElement('div')
    Object.assign(picture.style, {
      width: `${width}px`,
      height: `${height}px`,
      background: `url("${image}") ${left}px ${top}px / ${pair(options.imageSize ?? box)[0]}px no-repeat`,
    })
    const iconAnchor = options.anchor ? pair(options.anchor) : undefined
    super(
      L.marker(at, {
        icon: L.divIcon({ html: picture, className: '', iconSize: [width, height], iconAnchor }),
      }),
    )
    this.#picture = picture
  }

  setLabel(label: Label) {
    this.#picture.append(label.draw())
  }

  setZIndex(level: number) {
    this.layer.setZIndexOffset(level)
  }
}

class Polyline extends Overlay {
  constructor(
    places: Point[],
    { strokeWeight, strokeOpacity }: { strokeWeight: number; strokeOpacity: number },
  ) {
    super(L.polyline(places, { color: '#1b6ef3', weight: strokeWeight, opacity: strokeOpacity }))
  }
}

class Map {
  readonly #map: L.Map
  readonly #overlays = L.layerGroup()

  constructor(element: HTMLElement) {
    this.#map = L.map(element, { attributionControl: false, zoomControl: false, scrollWheelZoom: false })
    this.#map.addLayer(new ground())
    this.#overlays.addTo(this.#map)
  }

  enableScrollWheelZoom() {
    this.#map.scrollWheelZoom.enable()
  }

  centerAndZoom(center: Point, zoom: number) {
    // At the same zoom level, the deployment's library shows an area twice as wide as Leaflet does.
    this.#map.setView(center, zoom - 1)
  }

  panTo(center: Point) {
    this.#map.panTo(center)
  }

  getDistance(from: Point, to: Point) {
    return this.#map.distance(from, to)
  }

  addOverlay({ layer }: Overlay) {
    this.#overlays.addLayer(layer)
  }

  removeOverlay({ layer }: Overlay) {
    this.#overlays.removeLayer(layer)
  }

  clearOverlays() {
    this.#overlays.clearLayers()
  }
}

/** Makes up a position in the east of the country for a place that is not in `cities`; the same name gives the same. */
function somewhere(name: string): Point {
  const sum = [...name].reduce((so, letter) => (so * 31 + letter.charCodeAt(0)) % 10_007, 7)
  return { lng: 110 + (sum % 100) / 10, lat: 24 + ((sum / 100) % 14) }
}

const cities: Record<string, Point> = {
  上海市: { lng: 121.47, lat: 31.23 },
  北京市: { lng: 116.4, lat: 39.9 },
  南京市: { lng: 118.8, lat: 32.06 },
  合肥市: { lng: 117.23, lat: 31.82 },
  嘉兴市: { lng: 120.76, lat: 30.75 },
  广州市: { lng: 113.26, lat: 23.13 },
  杭州市: { lng: 120.2, lat: 30.25 },
  深圳市: { lng: 114.06, lat: 22.54 },
  绍兴市: { lng: 120.58, lat: 30.03 },
  苏州市: { lng: 120.58, lat: 31.3 },
}

class Geocoder {
  getPoint(name: string, take: (at: Point | null) => void, city: string) {
    const center = cities[city] ?? somewhere(city)
    const { lng, lat } = somewhere(name)
    const near = { lng: center.lng + (lng - 115) / 40, lat: center.lat + (lat - 31) / 40 }
    setTimeout(() => take(!name ? null : name === city ? center : near))
  }
}

class Geolocation {
  getCurrentPosition(take: (found: { point: Point }) => void) {
    const { lng, lat } = window.phone.place
    setTimeout(() => take({ point: { lng, lat } }))
  }
}

class PlainPoint implements Point {
  constructor(
    readonly lng: number,
    readonly lat: number,
  ) {}
}

class PlainSize implements Size {
  constructor(
    readonly width: number,
    readonly height: number,
  ) {}
}

/** Stands in for the map library that a deployment loads into the page. */
export function install(window: Window): void {
  const library = {
    Map,
    Point: PlainPoint,
    Size: PlainSize,
    Icon,
    Marker,
    Label,
    Polyline,
    Geocoder,
    Geolocation,
  }
  Object.assign(window, { [readSettings({}).MAP_LIBRARY]: library })
  const sheet = document.createElement('style')
  sheet.textContent = styles
  document.head.append(sheet)
}
