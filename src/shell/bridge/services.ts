/**
 * One service of the phone: on Android a method of an object that the app puts into the page, on iOS a message handler.
 * Without `ios`, iPhones lack the service.
 */
export interface Service<Args extends unknown[] = never[], Answer = unknown> {
  android: string
  ios?: string
  /** Builds the message for iOS, if it is neither the single argument nor the list of all arguments. */
  iosArgument?: (...args: Args) => unknown
  /** Android answers with JSON text (or already with the value). */
  json?: boolean
  /** Never set: it only carries the type of the return value. */
  answer?: Answer
}

const call = <Args extends unknown[] = [], Answer = void>(
  android: string,
  ios?: string,
  options: Pick<Service<Args, Answer>, 'iosArgument' | 'json'> = {},
): Service<Args, Answer> => ({ android, ios, ...options })

export interface LocationRecord {
  lat: number
  lng: number
  address?: string
  cityName?: string
  /** False: the user does not let the app use the location. (The phone's spelling.) */
  permisson?: boolean
}

/** Where `uploadImg` lets the user take pictures from. */
export const UPLOAD_OPTIONS = {
  ALBUM: 0,
  PHOTO: 1,
  ALBUM_AND_PHOTO: 2,
  ALBUM_OR_PHOTO: 3,
  ALBUM_PHOTO_VIDEO: 4,
} as const

export interface FileRequest {
  /** 3 audio, 4 document, 7 camera, 8 record a video, 9 pictures, 10 videos, 11 pictures and videos */
  uploadType: number
  maxSelect: number
  /** Allowed extensions, each followed by a comma. */
  formatRule: string | null
  remarkInfo: 'waterMark' | null
}

export interface Menu {
  NgUrl: string
  Name?: string
  Widgets?: { Id: number | string; Authorised: boolean }[]
}

const json = { json: true }

/** Everything that the pages ask of the phone. The simulated phone is generated from this table, too. */
export const services = {
  getLoginInfo: call<[], string>('NativeInterface.getLoginInfo'),
  noticeHopLogin: call('NativeInterface.noticeHopLogin', 'noticeHopLogin'),
  close: call('NativeInterfaceBack.close', 'close'),
  paymentBack: call<[closePage: boolean]>('NativeInterface.paymentBack', 'paymentBack'),
  pageLoaded: call('NativePopInterface.pageLoaded', 'pageLoaded'),
  closePop: call<[done: boolean]>('NativePopInterface.closePop', 'closePop'),
  getLocation: call<[], LocationRecord>('NativeInterface.getLocation', 'openLocation', json),
  locationToAddress: call('NativeInterface.locationToAddress', 'locationToAddress'),
  jumpMap: call<[address: string]>('NativeInterfaceOpen.jumpMap', 'jumpMap'),
  uploadImg: call<[option: number, count: number, waterRemark?: boolean, resourceType?: number]>(
    'NativeInterfaceOpen.uploadImg',
    'uploadImg',
  ),
  uploadFile: call<[request: FileRequest]>('NativeInterfaceOpen.uploadFile', 'uploadFile'),
  openScan: call('NativeInterfaceOpen.openScan', 'openScan'),
  playMedia: call<[url: string]>('NativeInterfaceOpen.playMedia', 'playMedia'),
  openTemplateUrl: call<[url: string]>('NativeInterfaceOpen.openTemplateUrl', 'openTemplateUrl'),
  showFile: call<[url: string]>('NativeInterfaceFile.showFile', 'showFile'),
  downloadFile: call<[url: string]>('NativeInterfaceFile.downloadFile', 'downloadFile'),
  wxShareFile: call<[url: string]>('NativeInterfaceFile.wxShareFile', 'wxShareFile'),
  downloadImg: call<[url: string]>('NativeInterfacePreviewEnclosure.downloadImg', 'downloadImg'),
  previewEnclosure: call<[filePath: string, fileName: string, type: 1]>(
    'NativeInterfacePreviewEnclosure.previewEnclosure',
    'previewEnclosure',
    { iosArgument: (filePath, fileName, type) => ({ filePath, fileName, type }) },
  ),
  callPhone: call<[number: string]>('NativeInterfaceCallPhone.callPhone', 'callPhone'),
  getVirtualNumber: call<[orderId: string, customerId: string]>(
    'NativeInterface.getVirtualNumber',
    'getVirtualNumber',
  ),
  copyText: call<[text: string]>('NativeInterface.copyText', 'copyText'),
  toBrowser: call<[url: string]>('NativeInterface.toBrowser', 'toBrowser'),
  getClipBoardContent: call<[], string>('NativeInterface.getClipBoardContent'),
  getBaseMenuItems: call<[], Menu[]>('NativeInterface.getBaseMenuItems', undefined, json),
  getVehicleMenuItems: call<[], string>('NativeInterface.getVehicleMenuItems'),
  showRefresh: call<[type: 1 | 2]>('NativeInterfaceShowRefresh.showRefresh', 'showRefresh', {
    iosArgument: (type) => ({ type }),
  }),

  // Finance visits, their offline store and the itinerary map: Android only.
  back: call('NativeInterfaceBack.back'),
  confirmUpdateSucceed: call('NativeInterfaceBack.confirmUpdateSucceed'),
  tryCanRecord: call('NativeInterfaceFinance.tryCanRecord'),
  startRecord: call('NativeInterfaceFinance.startRecord'),
  pauseRecord: call('NativeInterfaceFinance.pauseRecord'),
  cancelRecord: call('NativeInterfaceFinance.cancelRecord'),
  completeRecord: call('NativeInterfaceFinance.completeRecord'),
  choseRecordFile: call('NativeInterfaceFinance.choseRecordFile'),
  openWaterRemarkPhoto: call('NativeInterfaceFinance.openWaterRemarkPhoto'),
  playRecord: call<[url: string, name: string]>('NativeInterfaceFinance.playRecord'),
  playVideo: call<[url: string]>('NativeInterfaceFinance.playVideo'),
  previewFinanceFile: call<[url: string, name: string, resourceType: number]>(
    'NativeInterfaceFinance.previewEnclosure',
  ),
  wxShare: call<[url: string, name: string, kind: 1 | 2]>('NativeInterfaceFinance.wxShare'),
  downloadFinanceFile: call<[url: string, name: string]>('NativeInterfaceFinance.downloadFile'),
  goChangePhoneNumb: call('NativeInterfaceFinance.goChangePhoneNumb'),
  getFinancialMenuItems: call<[], Menu[]>('NativeInterface.getFinancialMenuItems', undefined, json),
  getFinOrderInfo: call<[orderId: string], unknown>('NativeLocal.getFinOrderInfo', undefined, json),
  saveFinOrderInfo: call<[orderId: string, order: unknown], boolean>('NativeLocal.saveFinOrderInfo'),
  getUnitProperties: call<[], { code: string; name: string }[]>(
    'NativeLocal.getUnitProperties',
    undefined,
    json,
  ),
  getMapModel: call<[], number>('NativeInterfaceMap.getMapModel'),
  saveMapModel: call<[mode: number]>('NativeInterfaceMap.saveMapModel'),
  SearchMapModeList: call<[query: unknown]>('NativeInterfaceMap.SearchMapModeList'),
  SwitchList: call('NativeInterfaceMap.SwitchList'),
}
