import type { PageFunctionName, UploadedFile } from '../../src/shell/bridge/pageFunction'
import type { FileRequest } from '../../src/shell/bridge/services'
import { people, readToken } from '../shared/people'
import type { Phone, ServiceName } from './handle'
import { offlineAnswers, storedOrder } from './offlineStore'

/** Calls `act` once the page's running code has ended. Unlike a timer, this also works while a test stops the clock. */
function later(act: () => unknown) {
  const { port1, port2 } = new MessageChannel()
  port1.onmessage = act
  port2.postMessage(0)
}

/** The login record of the token's person, as the phone hands it over. */
export function loginText({ config, login, menus }: Phone): string | null {
  if (login === null || typeof login === 'string') return login
  const { userName, displayName, userId, serviceProviderCode } = people[readToken(config.token).person]!
  return JSON.stringify({
    token: config.token,
    userName,
    displayName,
    userId,
    serviceProviderCode,
    menuItems: menus.install,
    appOpenId: 'P-1',
    isEncryption: false,
    ...login,
  })
}

/** Numbers the files across all pages, so that no two have the same name. */
function newName(type: string): string {
  const number = Number(localStorage.getItem('filesMade')) + 1
  localStorage.setItem('filesMade', String(number))
  return `${type === 'mp3' ? 'REC' : 'IMG'}_${String(number).padStart(4, '0')}.${type}`
}
const newNames = (count: number, type: string) => Array.from({ length: count }, () => newName(type))

const addressOf = (name: string) => `${location.origin}/phone/files/${name}`

const fileTypes: Record<number, string> = { 3: 'mp3', 4: 'pdf', 8: 'mp4', 10: 'mp4' }

/** How the phone answers the calls that ask for something; the others are only written down. */
export function answersOf(phone: Phone): Partial<Record<ServiceName, (...args: never[]) => unknown>> {
  const ios = phone.config.platform === 'ios'
  const answer = (name: PageFunctionName, ...args: unknown[]) => later(() => phone.answer(name, ...args))
  const record = (value: unknown) => (ios ? JSON.stringify(value) : value)

  const picked = (limit: number, type = 'jpg'): string[] | null =>
    typeof phone.camera === 'number' ? newNames(Math.min(phone.camera, limit), type) : phone.camera
  const uploaded = (names: string[]): UploadedFile[] =>
    names.map((name) => ({
      fileName: name,
      fileUrl: addressOf(name),
      fileType: name.split('.').pop()!,
      fileSize: 240_000,
    }))
  /** The finance pages are given bare addresses, all others records. */
  const photoList = (names: string[]) =>
    location.hash.startsWith('#/financial/') ? names.map(addressOf).join(',') : record(uploaded(names))

  /** `length`: milliseconds recorded up to the last pause. `since`: when recording went on, 0 while it is stopped. */
  const tape = { length: 0, since: 0 }
  const stopTape = () => {
    Object.assign(tape, { length: tape.length + (tape.since && Date.now() - tape.since), since: 0 })
    return tape.length
  }
  const rewind = () => Object.assign(tape, { length: 0, since: 0 })
  const recorded = (seconds: number) => {
    const name = newName('mp3')
    answer('getRecordUrl', [{ url: addressOf(name), duration: seconds, filename: name }])
  }

  return {
    getLoginInfo: () => loginText(phone),
    getLocation: () =>
      ios ? answer('getLocation', JSON.stringify(phone.place)) : JSON.stringify(phone.place),
    pageLoaded: () =>
      phone.row &&
      answer('getNativeDeliveryData', ios ? structuredClone(phone.row) : JSON.stringify(phone.row)),

    uploadImg(_option: number, count: number, stamped?: boolean) {
      const names = picked(count)
      if (!names) return
      const videos = names.filter((name) => name.endsWith('.mp4'))
      for (const video of videos) answer('getUploadVideoUrl', addressOf(video))
      const photos = names.filter((name) => !videos.includes(name))
      if (stamped && 'getWaterRemarkImg' in window)
        for (const name of photos)
          answer('getWaterRemarkImg', { waterUrl: `${addressOf(name)}?watermark=1`, filename: name })
      else if (photos.length || !videos.length) answer('getUploadImgUrl', photoList(photos))
    },
    uploadFile(asked: FileRequest | string) {
      const { uploadType, maxSelect } = typeof asked === 'string' ? (JSON.parse(asked) as FileRequest) : asked
      const names = picked(maxSelect, fileTypes[uploadType])
      if (names) answer('getFileUploadUrl', record(uploaded(names)))
    },
    openScan() {
      const code = phone.scans.shift()
      if (code !== undefined) answer('getScanResult', code)
    },

    copyText: (text: string) => void (phone.clipboard = text),
    getClipBoardContent: () => phone.clipboard,
    getBaseMenuItems: () => JSON.stringify(phone.menus.general),
    getVehicleMenuItems: () => JSON.stringify(phone.menus.vehicle),
    getFinancialMenuItems: () => JSON.stringify(phone.menus.finance),

    tryCanRecord: () => answer('getRecordState', 1, true),
    startRecord() {
      tape.since = Date.now()
      answer('getRecordState', 2, true)
    },
    pauseRecord() {
      stopTape()
      answer('getRecordState', 3, true)
    },
    cancelRecord() {
      rewind()
      answer('getRecordState', 7, true)
    },
    completeRecord() {
      recorded(Math.round(stopTape() / 1000))
      rewind()
    },
    choseRecordFile: () => phone.camera && recorded(65),
    goChangePhoneNumb: () => answer('getUserPhoneNumber'),

    ...offlineAnswers(phone),
    getMapModel: () => phone.mapMode,
    saveMapModel: (mode: number) => void (phone.mapMode = mode),
  }
}

/** Sends data that no call asks for: once the page has set the callback for it, and again when it sets a new one. */
export function ownAnswers(phone: Phone): void {
  const offers: [PageFunctionName, () => unknown][] = [['getUpdateInfoAndDetail', () => storedOrder(phone)]]
  if (phone.config.platform === 'ios')
    offers.push(
      ['getLoginInfo', () => loginText(phone)],
      ['getClipBoardContent', () => phone.clipboard],
      ['getBaseMenuItems', () => phone.menus.general],
      ['getVehicleMenuItems', () => JSON.stringify(phone.menus.vehicle)],
    )
  const known = new Map<string, unknown>()
  setInterval(() => {
    for (const [name, value] of offers) {
      const slot = (window as unknown as Record<string, unknown>)[name]
      if (slot === known.get(name)) continue
      known.set(name, slot)
      const given = slot && value()
      if (given != null && slot) phone.answer(name, given)
    }
  }, 50)
}
