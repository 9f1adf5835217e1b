import { reactive, ref, shallowReactive, shallowRef, watch } from 'vue'
import { Provider } from '../../src/api/providers'
import type { OrderList, OrderScreen } from '../shared/orderList'
import { people } from '../shared/people'
import type { Phone, PhoneCall, PhoneState, ServiceName } from './handle'
import { follow, servers, world } from './servers'

const address = new URLSearchParams(location.search)

/** Whose phone it is. The address keeps it for a reload, and for a second tab. */
export const owner = reactive({
  person: address.get('person') ?? 'anna',
  platform: (address.get('platform') === 'ios' ? 'ios' : 'android') as 'android' | 'ios',
})
export const addressFor = (person: string) => `?${new URLSearchParams({ world, ...owner, person })}`

export const places = [
  { lat: 30.1875, lng: 120.2103, address: '浙江省杭州市滨江区江南大道3688号', cityName: '杭州市' },
  { lat: 39.9042, lng: 116.4074, address: '北京市东城区东长安街', cityName: '北京市' },
]

/** The codes that the scanner reads: a device and its SIM card, or the first charging piles in stock. */
const codes = {
  device: ['860000000000051', '89860000000000000053'],
  pile: ['PC-001', 'PC-002', 'PC-003'],
}
const codesFor = (person: string) =>
  people[person]?.serviceProviderCode === Provider.charging ? codes.pile : codes.device

/** The phone's data and settings, for the open page and all later ones. */
export const settings = reactive({
  place: { ...places[0]!, permisson: true as boolean },
  camera: 1 as number | null,
  scans: codes.device,
  clipboard: '',
  offline: {} as Record<string, string>,
  mapMode: 3,
  login: { isEncryption: false },
  clockAhead: 0,
}) satisfies Partial<PhoneState>

/** The page that is open over the list. `opening` is a new number each time, so that the page always loads afresh. */
export const shown = shallowRef<OrderScreen & { address: string; opening: number }>()
export const lists = shallowRef<OrderList[]>()
/** A short message over the phone's screen. */
export const notice = ref('')
export const loginExpired = ref(false)
export const offersRefresh = ref(false)

export interface Talk {
  number: number
  text: string
  detail: unknown[]
  kind: 'call' | 'answer' | 'unheard'
}
/** What page and phone say to each other, newest first. */
export const talks = shallowReactive<Talk[]>([])
let said = 0
const note = (name: string, args: unknown[], kind: Talk['kind']) =>
  talks.unshift({
    number: ++said,
    text: `${name}(${args.map((one) => JSON.stringify(one)).join(', ')})`,
    detail: args,
    kind,
  })

let page: Phone | undefined
let openings = 0

export async function refresh() {
  const { person } = owner
  const found = await servers.orders(person)
  if (person === owner.person) lists.value = found
}

export async function open(screen: OrderScreen) {
  if (screen.decides) {
    await servers.decide(screen.decides.order, owner.person, screen.decides.outcome)
    return refresh()
  }
  if (screen.offline && owner.platform === 'ios') return say('离线工单仅支持安卓手机')
  // Pages live at the servers' time: a fixed demo day, unless somebody sets another.
  settings.clockAhead = Date.parse(`${await servers.now()}+08:00`) - Date.now()
  const query = new URLSearchParams({ token: `${world}.${owner.person}`, platform: owner.platform })
  dropPage()
  settings.offline = { ...screen.offline, ...settings.offline }
  settings.scans = [...codesFor(owner.person)]
  shown.value = { ...screen, address: `${screen.page ?? '/'}?${query}#${screen.path}`, opening: ++openings }
}

function dropPage() {
  page = shown.value = undefined
  loginExpired.value = offersRefresh.value = false
}

export function leave() {
  dropPage()
  void refresh()
}

export const goBack = () => page?.back()
export const press = (name: Parameters<Phone['answer']>[0]) => page?.answer(name)

function say(text: string) {
  notice.value = text
  setTimeout(() => notice.value === text && (notice.value = ''), 2500)
}

const acts: Partial<Record<ServiceName, (...args: never[]) => void>> = {
  // Puts the code that is being read at the end of the list again, so the codes never run out.
  openScan: () => void settings.scans.push(settings.scans[0]!),
  close: leave,
  back: leave,
  paymentBack: leave,
  SwitchList: leave,
  SearchMapModeList: leave,
  closePop: (done: boolean) => (done ? leave() : dropPage()),
  noticeHopLogin: () => void (loginExpired.value = true),
  showRefresh: (asked: number | { type: number }) =>
    void (offersRefresh.value = (typeof asked === 'object' ? asked.type : asked) === 1),
  saveMapModel: (mode: number) => void (settings.mapMode = mode),
  copyText(text: string) {
    settings.clipboard = text
    say(`已复制：${text}`)
  },
  callPhone: (number: string) => say(`正在呼叫 ${number}`),
  getVirtualNumber: () => say('正在通过隐私号码呼叫客户'),
  jumpMap: (place: string) => say(`开始导航：${place}`),
  openWaterRemarkPhoto: () => say('已拍摄水印照片'),
}

/** Services that hand a file or link to another app of the phone. */
const viewers: Partial<Record<ServiceName, string>> = {
  playMedia: '播放',
  playRecord: '播放录音',
  playVideo: '播放视频',
  showFile: '打开文件',
  previewEnclosure: '预览文件',
  previewFinanceFile: '预览文件',
  downloadFile: '已保存文件',
  downloadFinanceFile: '已保存文件',
  downloadImg: '已保存图片',
  wxShareFile: '分享文件',
  wxShare: '分享文件',
  openTemplateUrl: '打开链接',
  toBrowser: '在浏览器中打开',
}

function called({ service, args }: PhoneCall) {
  note(service, args, 'call')
  acts[service]?.(...(args as never[]))
  if (viewers[service]) say(`${viewers[service]}：${JSON.stringify(args[0])}`)
}

window.desk = {
  preset: () => ({ ...settings, row: shown.value?.popup }),
  joined: (phone) => void (page = phone),
  called,
  answered: (name, args, heard) => note(name, args, heard ? 'answer' : 'unheard'),
  left: leave,
}

watch(settings, () => page && Object.assign(page, settings))
watch(owner, () => {
  history.replaceState(null, '', addressFor(owner.person))
  lists.value = undefined
  leave()
})

void refresh()
// Somebody else may have moved an order on.
follow(({ method }) => method === 'POST' && !shown.value && void refresh())
