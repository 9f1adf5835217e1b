import { $api } from '@/shell/http'

export interface District {
  Code: string
  Name: string
}

/** The fields in which records keep a province, its city and the city's district. */
export interface RegionFields {
  proCode?: string | null
  proName?: string | null
  cityCode?: string | null
  cityName?: string | null
  areaCode?: string | null
  areaName?: string | null
}

/** The lists by parent code. Districts don't change while a page lives, so each list is requested once. */
const known = new Map<string, District[]>()

async function request(path: string, code = ''): Promise<District[]> {
  const seen = known.get(code)
  if (seen) return seen
  const address = `${config.DATACENTER_BASEURL}basic/District/${path}`
  const reply = await $api.get<{ Data?: District[] | null } | null>(address, code ? { code } : undefined)
  const found = reply?.Data ?? []
  if (found.length) known.set(code, found)
  return found
}

export const getProvinces = () => request('GetTopDistrict')

export const getDistrictsOf = (parent: string) => request('GetDistrictByParentCode', parent)
