import { computed, onMounted, onScopeDispose, reactive, ref, type Ref } from 'vue'
import { getHandlerTrack, getOrderTrack, getRecordedTrack, type OrderTrack } from '@/api/tracks'
import { failureToast } from '@/shell/http'
import { latest } from '@/shell/util/latest'
import { toast } from '@/shell/notice'
import { getLoginInfo } from '@/shell/session'
import { useTimeout, usePoll } from '@/shell/screen/timers'
import { drawMap, mapLibrary, type MapView, type Overlay } from './mapView'
import { pins } from './pins'
import { metresBetween, viewOf, type Place } from './places'
import {
  accountOf,
  destinationOf,
  hasTrajectory,
  isUnderway,
  kilometres,
  lengthOf,
  positionOf,
  signsOf,
  wayOf,
} from './trajectory'

/** An order on the map, with the account of its only handler. */
interface Scene {
  order: OrderTrack
  account: string
  person?: Overlay
}

const noWarnings = { handlers: '', devices: '', destination: '', time: '' }
const unusualTimes: Record<number, string> = { 2: '非常规作业时间', 3: '非今日作业工单' }

/** Draws how the handler of an order travels to it, and follows him while he is on his way. */
export function useTrajectory(orderId: () => string, element: Ref<HTMLElement | null>) {
  const library = mapLibrary()
  const isShown = ref(!!library)
  const isKnown = ref(false)
  const warnings = reactive({ ...noWarnings })
  /** No track can be shown, because the order has no handler or several. */
  const unclear = ref(false)
  const length = ref('0')
  const minutes = ref(0)
  const hasArrived = ref(false)

  let known: OrderTrack | undefined
  let map: MapView | undefined
  let scene: Scene | undefined

  // `latest` drops the responses to a load that a newer one has overtaken, or whose screen was left.
  const findOrder = latest(async () => {
    const failed = failureToast('获取定位信息失败')
    const order = (await getOrderTrack(orderId()).catch(failed)) ?? known
    const account = accountOf(order)
    const handler = account && (await getHandlerTrack(account, orderId()).catch(failed))
    return { order, handler: handler || undefined }
  })
  const findHandler = latest((account: string) => getHandlerTrack(account, orderId()))
  const findTrack = latest((account: string) => getRecordedTrack(account, orderId()))

  const pinAt = (at: Place, image: string, label?: string, level?: number) =>
    map?.marker({ at, image, size: [40, 45], anchor: [20, 40], label, level })

  /** Gives true, which ends the polling, when the handler has no position to follow. */
  async function drawHandler(shown: Scene): Promise<boolean> {
    const handler = await findHandler(shown.account).catch(() => undefined)
    map?.remove(shown.person)
    shown.person = undefined
    if (!handler) toast('服务人员信息获取失败')
    warnings.time = unusualTimes[handler?.status ?? 0] ?? ''
    const position = positionOf(handler)
    if (!position) return true
    const destination = destinationOf(shown.order)
    const left = destination && `距离目的地${kilometres(metresBetween(position, destination))}km`
    // Above the other labels: the remaining distance is the only one that tells something new.
    shown.person = pinAt(position, pins.handler, left, 1000)
    return false
  }
  const following = usePoll(() => !scene || drawHandler(scene), 30_000, { firstNow: true })

  async function drawWay({ order, account }: Scene) {
    const track = await findTrack(account).catch(() => toast('轨迹获取失败'))
    if (!track?.latestTime) return
    const way = wayOf(order, track)
    length.value = kilometres(lengthOf(way))
    map?.line(way)
  }

  async function load() {
    const { order, handler } = await findOrder()
    known = order
    isKnown.value = true
    isShown.value = !!order && hasTrajectory(order)
    if (!library || !order || !isShown.value || !element.value) return
    minutes.value = Math.round(order.duration?.totalMinutes || minutes.value)

    const account = accountOf(order)
    const destination = destinationOf(order)
    const [setOff, arrived] = account ? [signsOf(order, 'setOff'), signsOf(order, 'arrived')] : [[], []]
    const places = [destination, positionOf(handler), ...setOff, ...arrived].filter(
      (place): place is Place => !!place,
    )
    const { center, zoom } = viewOf(places)
    map ??= drawMap(library, element.value)
    map.clear()
    // Zoomed out by one more step: the map is low, so the tops of pins could otherwise be cut off.
    map.show(center, places.length > 1 ? zoom - 1 : zoom)

    if (destination) pinAt(destination, pins.destination, '目的地')
    else warnings.destination = '目的地模糊，无法正常获取。'
    if (handler?.deviceNum === 1) warnings.devices = '多台设备登录，无法正常获取。'
    if ((order.operaterList?.length ?? 0) > 1) warnings.handlers = '工单存在多个处理人，信息无法正常展示。'
    unclear.value = !account
    hasArrived.value = arrived.length > 0
    scene = account ? { order, account } : undefined
    if (!scene) return

    setOff.forEach((place) => place && pinAt(place, pins.setOff))
    arrived.forEach((place) => place && pinAt(place, pins.arrived))
    if (isUnderway(order)) following.start()
    if (setOff.length || arrived.length) void drawWay(scene)
  }

  function stop() {
    following.stop()
    for (const question of [findOrder, findHandler, findTrack]) question.forget()
  }

  let isLocked = false
  const unlock = useTimeout(() => (isLocked = false), 3000, { whileCovered: true })

  function refresh() {
    if (isLocked) return toast('您的操作太频繁，请稍后再试~')
    isLocked = true
    unlock.start()
    stop()
    Object.assign(warnings, noWarnings)
    unclear.value = false
    void load()
  }

  let isPresent = true
  onMounted(() => library && getLoginInfo(() => isPresent && void load()))
  onScopeDispose(() => {
    isPresent = false
    stop()
  })

  const warning = computed(() => Object.values(warnings).join(''))
  return { isShown, isKnown, unclear, warning, length, minutes, hasArrived, refresh }
}
