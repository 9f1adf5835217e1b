import { MapMode, type MapArea, type MapOrder } from '@/api/general/itinerary'
import type { MarkerOptions } from '@/components/map/mapView'
import type { Place } from '@/components/map/places'

const picture = (shapes: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 22 22">${shapes}</svg>`)}`

const dot = (color: string, glyph: string) =>
  picture(
    `<circle cx="11" cy="11" r="10.2" fill="${color}" stroke="#fff" stroke-width="1.5"/><text x="11" y="15" font-size="11" text-anchor="middle" fill="#fff" font-family="sans-serif">${glyph}</text>`,
  )

export const baseIcon = dot('#1d2129', '基')
export const localIcon = dot('#1560db', '我')
const distributeIcon = dot('#b45309', '调')
const currentIcon = dot('#cf2f3d', '本')
const notCurrentIcon = dot('#4e5969', '非')
const startIcon = dot('#007d54', '发')

export const legend = {
  调度中: distributeIcon,
  '已接单+本月退案': currentIcon,
  '已接单+非本月退案': notCurrentIcon,
  已出发: startIcon,
}

function iconOf({ workStatus, retreatTimeType }: MapOrder) {
  const taken = retreatTimeType === 1 ? currentIcon : notCurrentIcon
  const icons: Record<number, string> = {
    1: baseIcon,
    2: localIcon,
    3: distributeIcon,
    6: taken,
    13: startIcon,
    17: taken,
  }
  return icons[workStatus ?? 0] ?? picture('')
}

export const positionMarker = (at: Place, image: string): MarkerOptions => ({
  at,
  image,
  size: [45, 33],
  imageSize: [33, 33],
  imageOffset: [12, 0],
  level: 99,
})

/** The marker of an order; undefined when the order has no coordinates. */
export function orderMarker(order: MapOrder): MarkerOptions | undefined {
  const { locationLng: lng, locationLat: lat } = order
  if (!lng || !lat) return undefined
  return {
    at: { lng, lat },
    image: iconOf(order),
    size: [22, 22],
    imageSize: [22, 22],
    level: 2000,
    reach: 44,
  }
}

/** The label of an area: `text` at `place`, which the map looks up. A tap passes `title` and `codes` to the phone. */
export function areaLabel(area: MapArea, mode: number) {
  // The label of a province stands at the city that the servers name with it.
  const place = (mode === MapMode.district ? area.areaName : area.cityName) ?? ''
  const name = mode === MapMode.province ? (area.proName ?? '') : place
  const count = area.count ?? 0
  const only = (wanted: number, code?: string | null) => (mode === wanted ? (code ?? null) : null)
  return {
    place,
    text: `${name}：${count}单${area.overTimeCount ? `( 超：${area.overTimeCount})` : ''}`,
    title: `${name} (${count})`,
    codes: {
      proCode: only(MapMode.province, area.proCode),
      cityCode: only(MapMode.city, area.cityCode),
      areaCode: only(MapMode.district, area.areaCode),
    },
  }
}
