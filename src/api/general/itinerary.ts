import { $api } from '@/shell/http'
import type { RegionFields } from '../districts'

/** What the map shows: orders counted by area, or each one. */
export const MapMode = { province: 0, city: 1, district: 2, single: 3 } as const

export interface MapFilters {
  requiredTimeType: number[]
  appointTimeType: number[]
  serviceSubjectList: string[]
  orderTypeList: string[]
  /** Part of an institution's name. */
  customerName: string | null
  /** Part of a service person's name. */
  serviceName: string | null
}

export interface MapQuery extends MapFilters {
  /** A `MapMode`. */
  searchType: number
  zoomLevel: number
  /** The title for the phone's list: the order or area that was tapped last. */
  title: string | null
  /** 1: the map was opened from the phone's main screen. */
  pageFrom?: 1
}

export interface MapOrder {
  id?: string
  appCode?: string | null
  workStatus?: number | null
  /** 1: the case goes back to the client this month. */
  retreatTimeType?: number | null
  locationLng?: number | null
  locationLat?: number | null
}

export interface MapArea extends RegionFields {
  count?: number | null
  overTimeCount?: number | null
}

interface MapContent {
  mapInfoModelList?: (MapOrder & MapArea)[] | null
  baseLat?: number | null
  baseLng?: number | null
}

const dataOf = async <Data>(path: string, body: object) =>
  (await $api.post<{ data?: Data | null } | null>(path, body))?.data

export const getMyMapOrders = (query: MapQuery) =>
  dataOf<MapContent>('FinanceCommon/GetMyOrderInfoForAppMap', query)

export const getAreaMapOrders = (query: MapQuery) =>
  dataOf<MapContent>('FinanceCommon/GetAreaOrderInfoForAppMap', query)

const paging = { pageIndex: 1, pageSize: 100, noCount: true }

export const getOrderTypes = () =>
  dataOf<{ typeCode: string; typeName: string }[]>('OrderFeather/GetOrderFeatherListByModel', {
    paging,
    typeStatus: 1,
  })

export const getServiceSubjects = () =>
  dataOf<{ code: string; name: string }[]>('Subject/SubjectManage/GetServiceSubjectList', { paging })
