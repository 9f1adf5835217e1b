import { areaList } from '@vant/area-data'
import type { MapQuery } from '../../../../src/api/general/itinerary'
import type { Call } from '../../api'
import { addressOf, placeOf, type Address } from '../../data/destination'
import type { Feature } from '../../feature'
import type { DemoOrder, World } from '../../world'
import { tripOf } from './travel'

/** What the map needs of an order. Lines whose records have it keep it at the top level or in `workOrderInfo`. */
interface Facts {
  requiredTime?: string | null
  institutionName?: string | null
  serviceSubject?: { subjectCode?: string; subjectName?: string }[] | null
  workOrderInfo?: Facts
  /** Of a finance visit. */
  appointmentInfo?: Facts & Address
}

const codeOf = (list: Record<string, string>, name?: string | null, within = '') =>
  Object.keys(list).find((code) => list[code] === name && code.startsWith(within)) ?? null

/** 0 overdue, 1 today, 2 tomorrow, 3 later, 4 none. */
function timeClass(world: World, time?: string | null) {
  if (!time) return 4
  if (time < world.now) return 0
  return [0, 1].findIndex((days) => world.day(days).startsWith(time.slice(0, 10))) + 1 || 3
}

function described(world: World, order: DemoOrder, place: number) {
  const record = order.record as Facts
  const facts = { ...record.workOrderInfo, ...record.appointmentInfo, ...record }
  const address = record.appointmentInfo ?? addressOf(order)
  const spot = placeOf(address)
  const { proName, cityName, areaName } = address
  const cityCode = codeOf(areaList.city_list, cityName)
  return {
    order,
    institution: facts.institutionName ?? '',
    subjects: (facts.serviceSubject ?? []).map(({ subjectName: name = '', subjectCode: code = name }) => ({
      code,
      name,
    })),
    required: timeClass(world, facts.requiredTime),
    visit: timeClass(world, order.feedback?.[0]?.appointTime as string | undefined),
    // All addresses of a district have the same position, so its orders are placed in a circle around it.
    spot: spot && { lng: spot.lng + Math.cos(place) / 8, lat: spot.lat + Math.sin(place) / 8 },
    region: {
      proName,
      proCode: codeOf(areaList.province_list, proName),
      cityName,
      cityCode,
      areaName,
      areaCode: codeOf(areaList.county_list, areaName, cityCode?.slice(0, 4)),
    },
  }
}

/** The orders of the person's lists that are being dispatched or worked on. */
const openOrders = ({ world, person }: Call) =>
  [...world.orders.values()].flatMap((order, place) => {
    const isOpen = !order.fixture && [3, 6, 13, 17].includes(order.status)
    const row = isOpen && world.catalog.lines[order.line].list(order, person)
    return row ? { row, ...described(world, order, place) } : []
  })

type OpenOrder = ReturnType<typeof openOrders>[number]

const allows = <Code>(chosen: Code[], ...codes: Code[]) =>
  !chosen.length || codes.some((code) => chosen.includes(code))

const matches = (query: MapQuery, { order, institution, subjects, required, visit }: OpenOrder) =>
  allows(query.requiredTimeType, required) &&
  allows(query.appointTimeType, visit) &&
  allows(query.serviceSubjectList, ...subjects.map(({ code }) => code)) &&
  allows(query.orderTypeList, order.orderType) &&
  institution.includes(query.customerName ?? '') &&
  (!query.serviceName || order.actors.some(({ fullName }) => fullName.includes(query.serviceName!)))

const single = ({ order, row, spot, required }: OpenOrder) => ({
  id: order.id,
  appCode: row.code,
  workStatus: tripOf(order) === 'underWay' ? 13 : order.status,
  retreatTimeType: required < 2 ? 1 : 2,
  locationLng: spot?.lng ?? null,
  locationLat: spot?.lat ?? null,
})

const firstOfEach = <Row>(rows: Row[], keyOf: (row: Row) => unknown) =>
  rows.filter((row, place) => rows.findIndex((one) => keyOf(one) === keyOf(row)) === place)

function areas(orders: OpenOrder[], mode: number) {
  const codeIn = ({ region }: OpenOrder) => [region.proCode, region.cityCode, region.areaCode][mode]
  return firstOfEach(orders.filter(codeIn), codeIn).map((first) => {
    const there = orders.filter((one) => codeIn(one) === codeIn(first))
    return {
      ...first.region,
      count: there.length,
      overTimeCount: there.filter(({ required }) => !required).length,
    }
  })
}

const queryFields = {
  searchType: 'number',
  zoomLevel: 'number',
  requiredTimeType: 'list',
  appointTimeType: 'list',
  serviceSubjectList: 'list',
  orderTypeList: 'list',
} as const

export default {
  controller(on) {
    for (const whose of ['My', 'Area'])
      on.post(`FinanceCommon/Get${whose}OrderInfoForAppMap`, queryFields, (call) => {
        const query = call.body as MapQuery
        const isOwn = ({ order }: OpenOrder) =>
          order.actors.some(({ userId }) => userId === call.person.userId)
        const found = openOrders(call).filter(
          (one) => (whose === 'Area' || isOwn(one)) && matches(query, one),
        )
        const items = query.searchType === 3 ? found.map(single) : areas(found, query.searchType)
        return {
          data: { mapInfoModelList: items.length ? items : null, baseLng: 120.0712, baseLat: 30.3864 },
        }
      })

    on.post('OrderFeather/GetOrderFeatherListByModel', { paging: 'record', typeStatus: 'number' }, (call) => {
      const types = openOrders(call).map(({ order, row }) => ({
        typeCode: order.orderType,
        typeName: row.type,
      }))
      return { data: firstOfEach(types, ({ typeCode }) => typeCode) }
    })

    on.post('Subject/SubjectManage/GetServiceSubjectList', { paging: 'record' }, (call) => ({
      data: firstOfEach(
        openOrders(call).flatMap(({ subjects }) => subjects),
        ({ code }) => code,
      ),
    }))
  },
} satisfies Feature
