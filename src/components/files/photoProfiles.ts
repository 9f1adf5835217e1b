import type { NewFile, ResourceItem } from '@/api/resource'
import { bridge, getPlatformInfo } from '@/shell/bridge'

/** What a place for photos may ask of the phone. */
export interface PhotoWish {
  /** No photos from the album. */
  cameraOnly?: boolean
  /** Only what is photographed at the customer's. */
  onSite?: boolean
  /** The phone stamps time and place on the photos. */
  waterRemark?: boolean
  video?: boolean
  /** How many photos there are in all the places that share a limit of ten. */
  shared?: number
  /** What a finance upload is for; the phone keeps such photos apart. */
  resourceType?: number
}

/** How one kind of uploader asks for photos and treats what comes. */
export interface PhotoProfile {
  pick(wish: PhotoWish, count: number): void
  /** The phone hands over stamped photos one by one, through the page function `getWaterRemarkImg`. */
  stampedApart?: boolean
  /** The user may go on while photos are being stored; otherwise a notice covers the page until the first one is. */
  leavesPageOpen?: boolean
  /** The phone's name of a photo in the user's words. */
  rename?(name: string): string
  /** The same for a stamped photo, whose name the phone hands over beside its address. */
  renameStamped?(name: string): string
  /** The record of a photo that stays on the phone: no server is told of it, and it has no renditions. */
  onDevice?(file: NewFile): ResourceItem
  /** The stored file as an order keeps it. */
  toEntry(record: ResourceItem): ResourceItem
  /** The same for videos that come one by one, beside the photos of the same pick. */
  toVideoEntry?(record: ResourceItem, file: NewFile): ResourceItem
}

/** Makes a function that replaces each code in a name by its word; only the first occurrence of a code. */
export const renameByCode = (codes: Record<string, string>) => (name: string) =>
  Object.entries(codes).reduce((renamed, [code, word]) => renamed.replace(code, word), name)

export const noTexts = { remindContent: '', resourceName: '', remark: '' }

export const simplePhotos: PhotoProfile = {
  pick({ cameraOnly, waterRemark = false, shared, resourceType }, count) {
    // The numbers are those of `UPLOAD_OPTIONS`.
    const option = shared !== undefined ? 3 : cameraOnly ? 1 : 2
    if (getPlatformInfo()) bridge.uploadImg(waterRemark ? 3 : option, count, waterRemark, resourceType)
    else bridge.uploadImg(option, count)
  },
  stampedApart: true,
  rename: renameByCode({
    HKPZ: '还款凭证',
    TPJL: '谈判记录',
    QT: '其他',
    BAFJ: '备案附件',
    SPFJ: '视频附件',
  }),
  toEntry: (record) => ({ ...record, ...noTexts, resourceId: record.id }),
}
