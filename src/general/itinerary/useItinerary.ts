import { reactive, ref, type Ref } from 'vue'
import { useRoute } from 'vue-router'
import {
  getAreaMapOrders,
  getMyMapOrders,
  getOrderTypes,
  getServiceSubjects,
  MapMode,
  type MapArea,
  type MapOrder,
  type MapQuery,
} from '@/api/general/itinerary'
import { drawMap, mapLibrary, type MapView } from '@/components/map/mapView'
import { bridge } from '@/shell/bridge'
import { failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { text, useQuery } from '@/shell/router/useQuery'
import { usePageFunction } from '@/shell/screen/usePageFunction'
import { useScreen } from '@/shell/screen/useScreen'
import { modes, noFilters, type Offers } from './filters'
import { areaLabel, baseIcon, orderMarker, positionMarker } from './marks'
import { ownPosition } from './ownPosition'

const zoomLevels: Record<number, number> = { [MapMode.province]: 5, [MapMode.city]: 7 }
const labelStyle = { padding: '8px 12px', borderRadius: '18px', fontSize: '14px', whiteSpace: 'nowrap' }

/** The user's own orders or those of his area on a map; a tap on one opens the phone's list. */
export function useItinerary(element: Ref<HTMLElement | null>) {
  const { fromMain, type } = useQuery({ fromMain: text, type: text })
  const presetSubjects = [useRoute().query.list].flat().flatMap((code) => code || [])
  const [getOrders, failed] =
    type === '1' ? [getMyMapOrders, '获取待办工单失败,'] : [getAreaMapOrders, '获取区域工单失败,']

  const queryModel = reactive<MapQuery>({
    searchType: MapMode.single,
    zoomLevel: 9,
    ...noFilters(presetSubjects),
    title: null,
    pageFrom: fromMain ? 1 : undefined,
  })
  const offers = reactive<Offers>({ subjects: [], types: [] })
  const loading = ref(false)
  const library = mapLibrary()
  let map: MapView | undefined
  let own: ReturnType<typeof ownPosition> | undefined
  /** Numbers the loads: the phone may start one while another runs, and only the newest is drawn. */
  let loads = 0

  function handOver(title: string | null, more: object) {
    queryModel.title = title
    bridge.SearchMapModeList({ ...queryModel, ...more })
  }

  function addOrder(order: MapOrder) {
    const marker = orderMarker(order)
    if (!marker) return
    own?.showFirst(marker.at)
    map?.marker({ ...marker, tap: () => handOver(order.appCode ?? null, { id: order.id }) })
  }

  async function addArea(area: MapArea, load: number) {
    const { place, text, title, codes } = areaLabel(area, queryModel.searchType)
    const at = await map?.find(place, area.cityName ?? '')
    if (load !== loads) return
    if (!at) return toast(`没有解析到${place}地址结果！`)
    own?.showFirst(at)
    map?.label({ at, text, offset: [-70, -50], style: labelStyle, tap: () => handOver(title, codes) })
  }

  async function initMap(relocates = false) {
    if (!map || !own) return
    const load = ++loads
    loading.value = true
    map.clear()
    if (relocates) void own.relocate()
    else own.mark()
    const content = await getOrders(queryModel).catch(failureToast(failed))
    if (load !== loads) return
    loading.value = false
    const { mapInfoModelList, baseLng: lng, baseLat: lat } = content ?? {}
    for (const item of mapInfoModelList ?? []) {
      if (queryModel.searchType === MapMode.single) addOrder(item)
      else void addArea(item, load)
    }
    if (lng && lat) map.marker(positionMarker({ lng, lat }, baseIcon))
  }

  function changeModel(mode: number) {
    queryModel.searchType = mode
    queryModel.zoomLevel = zoomLevels[mode] ?? 9
    bridge.saveMapModel(mode)
  }

  /** Loads the options of the filters. Those that fail stay empty, since the map is useful without them. */
  const loadOffers = () =>
    Promise.allSettled([
      getOrderTypes().then((types) => {
        offers.types = (types ?? []).map(({ typeCode, typeName }) => ({ text: typeName, value: typeCode }))
      }),
      getServiceSubjects().then((subjects) => {
        offers.subjects = (subjects ?? []).map(({ code, name }) => ({ text: name, value: code }))
      }),
    ])

  function start() {
    if (!library || !element.value) return
    map = drawMap(library, element.value)
    own = ownPosition(map, () => queryModel.zoomLevel)
    // Only Android remembers the mode.
    const saved = bridge.getMapModel()
    changeModel(modes.find(({ value }) => value === saved)?.value ?? MapMode.single)
    void loadOffers()
  }

  useScreen({
    load() {
      if (!map) start()
      return initMap(true)
    },
    shownAgain: true,
  })
  const refresh = () => void initMap()
  usePageFunction('initMap', refresh)

  return {
    hasMap: !!library,
    fromMain: !!fromMain,
    asksPerson: type === '2',
    presetSubjects,
    queryModel,
    offers,
    loading,
    refresh,
    showOwnPosition: () => own?.panTo(),
    chooseMode(mode: number) {
      changeModel(mode)
      void initMap(true)
    },
  }
}
