import type { RegionFields } from '../../../src/api/districts'
import type { Place } from '../../../src/components/map/places'
import type { DemoOrder } from '../world'

export interface Address extends RegionFields {
  address?: string | null
}

/** One position stands for all addresses of a district or city. The simulated phone is in the first district. */
const spots: Record<string, [lng: number, lat: number]> = {
  滨江区: [120.2118, 30.1886],
  萧山区: [120.2645, 30.1838],
  上城区: [120.1973, 30.2265],
  拱墅区: [120.1415, 30.3191],
  西湖区: [120.1302, 30.2596],
  余杭区: [119.9787, 30.2735],
  杭州市: [120.2101, 30.2469],
  绍兴市: [120.4951, 30.0819],
  嘉兴市: [120.7831, 30.7478],
  宁波市: [121.6245, 29.8603],
  上海市: [121.4737, 31.2304],
  苏州市: [120.5853, 31.2989],
  南京市: [118.7969, 32.0603],
  深圳市: [114.0579, 22.5431],
  北京市: [116.4074, 39.9042],
}

/** Some lines keep the address in a part of the record. */
export function addressOf({ record }: DemoOrder): Address {
  const { workAddressInfo, workOrderInfo } = record as Record<string, Address | undefined>
  const part: Address & { installAddress?: string | null } = workAddressInfo ?? workOrderInfo ?? record
  const { proCode, proName, cityCode, cityName, areaCode, areaName, address = part.installAddress } = part
  return { proCode, proName, cityCode, cityName, areaCode, areaName, address }
}

/** An address without a street can't be placed, nor one in an unknown city. */
export function placeOf({ cityName, areaName, address }: Address): Place | undefined {
  const spot = address && (spots[areaName ?? ''] ?? spots[cityName ?? ''])
  return spot ? { lng: spot[0], lat: spot[1] } : undefined
}
