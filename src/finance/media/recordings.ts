import { shallowReactive } from 'vue'
import { Kind, Source, type FinanceOrder, type FinanceResource } from '@/api/finance/orders'
import { fromUrl, type NewFile } from '@/api/resource'
import { pageFunction, type PageFunctions } from '@/shell/bridge/pageFunction'
import { codeText, twoDigits } from '@/shell/display'
import { ApiFailure, failureToast } from '@/shell/http'
import { toast } from '@/shell/notice'
import { addressType } from '../codes'
import { appStore } from '../store'
import { borrowerFileName, newStamp } from './marks'

/** A sound file as the phone hands it over. */
export type Sound = NonNullable<PageFunctions['getRecordUrl'][0]>[number]

/** The first argument of `getRecordState`. */
export const RecordState = {
  allowed: 1,
  started: 2,
  paused: 3,
  interrupted: 5,
  discarded: 7,
  running: 8,
} as const

/** 3725 seconds are 01:02:05. */
export const clockText = (seconds: number) =>
  [seconds / 3600, (seconds / 60) % 60, seconds % 60].map(twoDigits).join(':')

/** What the visit's recorder is doing, in words; empty while there is no recording. */
export function recorderState(): string {
  const { recordStatus, timer } = appStore.recordController
  return recordStatus ? '录音中' : timer ? '已暂停' : ''
}

/** The finished recordings that the phone still has to upload and hand over, oldest first: each takes its file. */
export const awaitedRecordings = shallowReactive<((sound?: Sound) => void)[]>([])

/**
 * Takes what the phone hands over next: the awaited recordings in turn, then the files that the user picks. If a
 * recording never comes, the file picked in its place takes its remark.
 */
export function listenForFiles(takePicked?: (sounds?: Sound[]) => void): void {
  const take = (sounds?: Sound[]) => {
    // The picker was closed without a choice.
    const isEmptyPick = takePicked && !sounds?.length
    const receive = isEmptyPick ? undefined : awaitedRecordings.shift()
    if (awaitedRecordings.length || (receive && takePicked)) listenForFiles(takePicked)
    receive?.(sounds?.[0])
    takePicked?.(receive ? sounds?.slice(1) : sounds)
  }
  pageFunction('getRecordUrl', take, 'once')
}

const pageFormats = ['mp3', 'm4a', 'ogg', 'aac', 'wav', 'webm', 'flac', '3gp']

/** Whether the page itself can play a recording. The phone's own player takes all other formats. */
export const playsInPage = ({ fileType }: FinanceResource) => pageFormats.includes(fileType ?? '')

export function defaultRemark(order?: FinanceOrder): string {
  const { intervieweeName, addressTypeCode } = order?.basicModule.appointmentInfo ?? {}
  return `${intervieweeName ?? ''}${codeText(addressType, addressTypeCode)}录音`
}

/** What a list of recordings is for: the visit itself, its appointment, or a negotiation or second visit. */
export type PageName = 'order' | 'appoint' | 'negotiation'

interface Variant {
  rename(name: string, order?: FinanceOrder): string
  /** The fields that tell the order what a new recording is for, such as its source and remark. */
  place(file: NewFile, order?: FinanceOrder): FinanceResource
}

export const variants: Record<PageName, Variant> = {
  order: {
    rename: (name) => name,
    place: (_, order) => ({ sourceType: Source.visit, remark: defaultRemark(order) }),
  },
  appoint: {
    rename: (name) => `预约附件${name}`,
    place: () => ({ sourceType: Source.appointment, remark: '预约录音' }),
  },
  negotiation: {
    rename: (name, order) => borrowerFileName(name, order?.basicModule.financeInfo.borrowerName),
    place: ({ FileName }) => ({ sourceType: Source.negotiation, remark: '', resourceName: FileName }),
  },
}

export const soundFile = ({ url, duration }: Sound): NewFile => ({ ...fromUrl(url), duration })

export const registeredRecording = (stored: FinanceResource, workOrderId: string): FinanceResource => ({
  ...stored,
  workOrderId,
  resourceType: Kind.recording,
  resourceId: stored.id,
})

/** A visit's recording made without a network. It stays on the phone until the online result screen takes it over. */
export function deviceRecording(sound: Sound, workOrderId: string): FinanceResource {
  const { FileName, FileType } = fromUrl(sound.url)
  return {
    filename: sound.filename ?? FileName,
    fileType: FileType,
    url: sound.url,
    duration: sound.duration,
    workOrderId,
    resourceType: Kind.recording,
    sourceType: Source.visit,
    resourceId: null,
    createTimeStamp: newStamp(),
  }
}

/** Tells the user that uploads have failed; for `useFileStore`. */
export function reportRecordings(failures: unknown[]): void {
  for (const failure of failures)
    if (failure instanceof ApiFailure) failureToast('录音上传失败,')(failure)
    else toast('录音上传失败')
}

/** Takes this order's finished recording out of the store, so it is given only once. Another order's stays there. */
export function takeRecording(workOrderId: string): FinanceResource | undefined {
  const { record } = appStore.recordController
  if (!(record.resourceId || record.url) || record.workOrderId !== workOrderId) return
  appStore.clearRecordTimer()
  return record
}
