import type { UploadedFile } from '@/shell/bridge/pageFunction'
import { $api } from '@/shell/http'
import type { DictionaryEntry } from './dictionary'

/** A stored file. One that belongs to an order also names the order, what it shows and the stage it comes from. */
export interface ResourceItem {
  id?: string | null
  /** Display name, without the extension. */
  filename?: string | null
  url?: string | null
  /** Extension without its dot. */
  fileType?: string | null
  /** Bytes, when known. */
  fileLength?: number | null
  workOrderId?: string | null
  goodsDetailId?: string | null
  /** On a file of an order: the id under which the file was registered. */
  resourceId?: string | null
  /** What was to be photographed. */
  resourceName?: string | null
  accessoryName?: string | null
  remindContent?: string | null
  remark?: string | null
  /** 0 picture, 1 recording, 2 archive, 3 PDF, 4 spreadsheet, 5 text document, 6 video */
  resourceType?: number | null
  /** The stage of the order that produced the file. */
  sourceType?: number | null
  /** Seconds of a recording or video. */
  duration?: number | null
}

/** A file that the phone has uploaded to the store, as it is registered with the servers. */
export interface NewFile {
  FileName: string
  FileType: string
  Url: string
  FileLength?: number | null
  /** Seconds of a recording. */
  duration?: number
}

const after = (text: string, mark: string) => text.slice(text.lastIndexOf(mark) + 1)
const before = (text: string, mark: string) => text.split(mark)[0]!

/** The file at an address. Its name keeps the extension, but not the query that a stamped photo's address has. */
export function fromUrl(url: string): NewFile {
  const FileName = after(withoutQuery(url), '/')
  return { FileName, FileType: after(FileName, '.'), Url: url }
}

export const fromRecord = ({ fileName, fileType, fileUrl, fileSize }: UploadedFile): NewFile => ({
  FileName: before(fileName, '.'),
  FileType: fileType,
  Url: fileUrl,
  FileLength: fileSize,
})

export const registerFile = (file: NewFile) => $api.post<ResourceItem>('ResourceItem/AddResourceItem', file)

export const renameFile = (id: string | undefined | null, filename: string) =>
  $api.post('ResourceItem/EditFileName', { filename, id })

/**
 * "图片", "视频", "音频" or "文档"; nothing for a file of another kind. `kinds` are the entries of the dictionary
 * "ResourceType": their names look like "图片|jpg,png".
 */
export function kindOf(extension: string | undefined | null, kinds: DictionaryEntry[]): string | undefined {
  const sought = extension?.toLowerCase()
  const name = sought ? kinds.find((entry) => entry.name?.includes(sought))?.name : undefined
  return name ? before(name, '|').trim() : undefined
}

const process = 'x-oss-process=image'

type Address = ResourceItem['url']

/** Whether the file lies in the picture store, which can make smaller renditions of it. */
export const isStored = (url: Address): url is string =>
  config.PICTURE_HOSTS.split(',').some((host) => url?.includes(host))

/** The address of the picture at half or a tenth of its size. One with a rendition or a watermark stays as it is. */
export function rendition(url: string, size: 'p_10' | 'p_50'): string {
  const tail = after(url, '?')
  return !tail || tail.includes(process) ? url : `${url}?${process}/resize,${size}`
}

/** The rendition that fills a phone's screen. Pictures outside the picture store have none and stay as they are. */
export const screenPicture = (url: Address) => (isStored(url) ? rendition(url, 'p_50') : (url ?? ''))

/** What a tile shows: half of a stored picture, a tenth of one with a watermark. */
export function thumbnail(url: Address): string {
  if (!isStored(url) || !url.includes('x-oss-process')) return screenPicture(url)
  const shrinks = url.includes(`${process}/watermark`) && !url.endsWith('/resize,p_10')
  return shrinks ? `${url}/resize,p_10` : url
}

/** The picture in its full size; what else was asked of the store, such as a watermark, stays. */
export const fullPicture = (url: Address) =>
  isStored(url) ? url.replace(`?${process}/resize,p_50`, '').replace('/resize,p_10', '') : (url ?? '')

export const withoutQuery = (url: Address) => before(url ?? '', '?')

/** The address of the original file, without a rendition: the phone's own viewer needs it. */
export const wholeFile = (url: Address) => (url?.includes(`?${process}`) ? withoutQuery(url) : (url ?? ''))

export const isVideo = ({ fileType }: ResourceItem) => /^(mp4|m4v|webm)$/i.test(fileType ?? '')
