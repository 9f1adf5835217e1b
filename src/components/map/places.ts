export interface Place {
  lng: number
  lat: number
}

const earthRadius = 6_371_000
const radians = (degrees: number) => (degrees * Math.PI) / 180

/** The straight way between two places in metres. */
export function metresBetween(from: Place, to: Place): number {
  const half = (angle: number) => Math.sin(angle / 2) ** 2
  const [a, b] = [radians(from.lat), radians(to.lat)]
  const part = half(b - a) + Math.cos(a) * Math.cos(b) * half(radians(to.lng - from.lng))
  return 2 * earthRadius * Math.asin(Math.sqrt(part))
}

/** Shown when there is nothing else to show. */
const capital: Place = { lng: 116.403963, lat: 39.915119 }

/** How many metres fit at each zoom level, from 19 down to 4. */
const scales = [
  50, 100, 200, 500, 1000, 2000, 5000, 10_000, 20_000, 25_000, 50_000, 100_000, 200_000, 500_000, 1_000_000,
  2_000_000,
]

/** The middle of some places and the zoom level at which all of them are in sight. */
export function viewOf(places: Place[]): { center: Place; zoom: number } {
  const shown = places.length ? places : [capital]
  const edges = (values: number[]): [number, number] => [Math.min(...values), Math.max(...values)]
  const [west, east] = edges(shown.map(({ lng }) => lng))
  const [south, north] = edges(shown.map(({ lat }) => lat))
  const center = { lng: (west + east) / 2, lat: (south + north) / 2 }
  if (shown.length === 1) return { center, zoom: 15 }
  const distance = metresBetween({ lng: east, lat: north }, { lng: west, lat: south })
  const step = scales.findIndex((scale) => scale > distance)
  return { center, zoom: step < 0 ? 2 : 19 - step }
}
