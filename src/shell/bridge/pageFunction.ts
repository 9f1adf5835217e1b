import { backKeyNames } from '../back/names'
import { endTyping } from '../util/endTyping'
import { textOrValue } from '../util/parseJson'
import { reporting } from '../util/reportUncaught'
import type { LocationRecord, Menu } from './services'

export interface UploadedFile {
  fileName: string
  fileUrl: string
  fileType: string
  fileSize: number
}

/** The functions that the phone calls in the page, with what it hands over. */
export interface PageFunctions {
  getLoginInfo: [login: string]
  getNativeDeliveryData: [row: unknown]
  getLocation: [place: LocationRecord | undefined]
  getBackAction: []
  backAndSaveInfo: []
  /** Comma-joined addresses, or the list of files. */
  getUploadImgUrl: [files: string | UploadedFile[]]
  getWaterRemarkImg: [photo: { waterUrl: string; filename?: string } | undefined]
  getUploadVideoUrl: [url: string]
  getFileUploadUrl: [files: UploadedFile[] | undefined]
  getScanResult: [code: string]
  getClipBoardContent: [text: string]
  getBaseMenuItems: [menus: Menu[] | undefined]
  getVehicleMenuItems: [menus: Menu[] | undefined]
  getCustomerChargeList: []
  passTel: [number: string]
  passPhone: [number: string]
  passTelnumber: [number: string]
  getRecordState: [state: number, ok: boolean]
  getRecordUrl: [recordings: { url: string; duration: number; filename?: string }[] | undefined]
  getVideoOrAudioUrl: [file: unknown]
  saveFinanceOrder: []
  saveFinanceOrderBack: []
  saveOfflineFinanceOrder: []
  saveOfflineFinanceOrderBack: []
  getUpdateInfoAndDetail: [stored: unknown]
  getPaymentBackAction: []
  getUserPhoneNumber: []
  call: [number: string]
  initMap: []
}
export type PageFunctionName = keyof PageFunctions

/** What the phone calls for a tap on its own save and back buttons. */
const buttonNames: PageFunctionName[] = [...backKeyNames, 'saveFinanceOrder', 'saveOfflineFinanceOrder']

/** The page functions whose first argument is parsed here: a record or a list, which some phones pass as JSON text. */
const structured: Partial<Record<PageFunctionName, true>> = {
  getNativeDeliveryData: true,
  getLocation: true,
  getWaterRemarkImg: true,
  getFileUploadUrl: true,
  getBaseMenuItems: true,
  getVehicleMenuItems: true,
  getRecordUrl: true,
}

/** Uploaded pictures come as comma-joined addresses or as a list in JSON text; only the list has to be parsed. */
const isFileList = (name: PageFunctionName, given: unknown) =>
  name === 'getUploadImgUrl' && typeof given === 'string' && /^\s*\[/.test(given)

const slots = window as unknown as Record<string, unknown>

let asked = 0
/** How often the phone was asked for something that it hands over once, such as a photo or a scanned code. */
export const timesAsked = () => asked

/**
 * Offers a function to the phone under its fixed name, in place of any earlier one. `once` removes it with its first
 * call, `stay` keeps it until another takes the name; `usePageFunction` offers one only while a screen is shown. The
 * returned function removes it again, unless another has taken the name.
 */
export function pageFunction<Name extends PageFunctionName>(
  name: Name,
  handler: (...args: PageFunctions[Name]) => void,
  life: 'once' | 'stay',
): () => void {
  const slot = (...args: unknown[]) => {
    if (life === 'once') release()
    if (buttonNames.includes(name)) endTyping()
    if (structured[name] || isFileList(name, args[0])) args[0] = textOrValue(args[0])
    reporting(handler)(...(args as PageFunctions[Name]))
  }
  const release = () => {
    if (slots[name] === slot) delete slots[name]
  }
  slots[name] = slot
  if (life === 'once') asked++
  return release
}

/**
 * Calls the phone and resolves with its answer, which comes as the return value or through the page function
 * `answerName`. If two calls wait for the same answer, only the later one gets it.
 */
export function callAndWait<Name extends PageFunctionName>(
  send: () => unknown,
  answerName: Name,
): Promise<PageFunctions[Name][0]> {
  return new Promise((resolve) => {
    const release = pageFunction(
      answerName,
      (...answer) => resolve(answer[0] as PageFunctions[Name][0]),
      'once',
    )
    const answer = send()
    if (answer === undefined) return
    release()
    resolve(answer as PageFunctions[Name][0])
  })
}
