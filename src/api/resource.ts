import type { UploadedFile } from '@/shell/bridge/pageFunction'
import { $api } from '@/shell/http'
import type { DictionaryEntry } from './dictionary'

/** A stored file; with an order it also says to which one, under which name and from which stage. */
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
  /** The id of the stored file, under the name that it has in an order. */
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

/** A file that the phone has put into the store, as the server wants to be told of it. */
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

/** Of a bare address the name keeps its extension. A stamped photo's address has a query. */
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

/** Whoever has photographed a car can't do so again once it has left; a second record harms nobody. */
export const registerFile = (file: NewFile) => $api.insist<ResourceItem>('ResourceItem/AddResourceItem', file)

export const renameFile = (id: string | undefined | null, filename: string) =>
  $api.post('ResourceItem/EditFileName', { filename, id })

/**
 * "图片", "视频", "音频" or "文档"; nothing for a file of another kind. `kinds` are the entries of the dictionary
 * "ResourceType": each has a word, a bar and the extensions that it stands for.
 */
export function kindOf(extension: string | undefined | null, kinds: DictionaryEntry[]): string | undefined {
  const sought = extension?.toLowerCase()
  const name = sought ? kinds.find((entry) => entry.name?.includes(sought))?.name : undefined
  return name ? before(name, '|').trim() : undefined
}

const process = 'x-oss-process=image'

type Address = ResourceItem['url']

/** The file lies in the store that can make renditions of it. */
export const isStored = (url: Address): url is string =>
  config.PICTURE_HOSTS.split(',').some((host) => url?.includes(host))

/** The picture in half or a tenth of its size, unless the address already names a rendition of its own. */
export function rendition(url: string, size: 'p_10' | 'p_50'): string {
  const tail = after(url, '?')
  return !tail || tail.includes(process) ? url : `${url}?${process}/resize,${size}`
}

/** The rendition that fills a phone's screen; other hosts than the picture store know none. */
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

/** The address under which the phone's own viewer finds the file behind a rendition. */
export const wholeFile = (url: Address) => (url?.includes(`?${process}`) ? withoutQuery(url) : (url ?? ''))

export const isVideo = ({ fileType }: ResourceItem) => /^(mp4|m4v|webm)$/i.test(fileType ?? '')
