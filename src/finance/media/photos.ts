import { Kind, Source, type FinanceOrder, type FinanceResource } from '@/api/finance/orders'
import { noTexts, renameByCode, type PhotoProfile } from '@/components/files/photoProfiles'
import { bridge, getPlatformInfo, UPLOAD_OPTIONS } from '@/shell/bridge'
import { FINANCE_OPDER_TYPE, uploadOption, type UploadContext } from '../uploadContext'
import { borrowerFileName, newStamp } from './marks'
import { snapshotQuery } from './videos'

interface ContextRules {
  /** What the user may edit under a tile. */
  caption: 'remark' | 'name'
  waterRemark: boolean
  /** Goes to the phone, which keeps the pictures of different numbers apart. */
  resourceType: number
  /** The most pictures in all cards of a report together. */
  limit?: number
  rename(name: string, order?: FinanceOrder): string
  /** The fields that tell the order what a new file is for, such as its source and remark. */
  place(file: FinanceResource): FinanceResource
}

const inWords = (filing: string) => renameByCode({ QT: '其他', BAFJ: filing, SPFJ: '视频附件' })
const usualName = inWords('备案附件')
const picture = (sourceType: number, remark: string) => ({ sourceType, resourceType: Kind.picture, remark })

export const contextRules: Record<UploadContext, ContextRules> = {
  [FINANCE_OPDER_TYPE.AFTERLOAD]: {
    caption: 'remark',
    waterRemark: true,
    resourceType: 3,
    rename: usualName,
    place: () => picture(Source.visit, '其他'),
  },
  [FINANCE_OPDER_TYPE.PAYMENT]: {
    caption: 'name',
    waterRemark: false,
    resourceType: 3,
    limit: 10,
    rename: usualName,
    place: ({ filename }) => ({ sourceType: Source.repayment, resourceName: filename }),
  },
  [FINANCE_OPDER_TYPE.BEFORELOAD]: {
    caption: 'remark',
    waterRemark: true,
    resourceType: 4,
    rename: inWords('备案图片'),
    place: ({ snapUrl }) => ({ ...picture(snapUrl ? Source.visitVideo : Source.visit, '其他'), snapUrl }),
  },
  [FINANCE_OPDER_TYPE.APPOINTMENT]: {
    caption: 'remark',
    waterRemark: true,
    resourceType: 0,
    rename: (name) => `预约附件${usualName(name)}`,
    place: () => picture(Source.appointment, '预约'),
  },
  [FINANCE_OPDER_TYPE.NEGOTIATION]: {
    caption: 'name',
    waterRemark: true,
    resourceType: 0,
    rename: (name, order) =>
      borrowerFileName(usualName(name), order?.basicModule.financeInfo.borrowerName).replace('_', ''),
    place: ({ filename }) => ({ ...picture(Source.negotiation, ''), resourceName: filename }),
  },
}

/** A picked file as its order keeps it. */
export function orderPhoto(
  file: FinanceResource,
  context: UploadContext,
  workOrderId: string,
): FinanceResource {
  const { remindContent, resourceName, resourceId, filename, url, fileType, fileLength, createTimeStamp } =
    file
  return {
    workOrderId,
    remindContent,
    resourceName,
    resourceId,
    filename,
    url,
    fileType,
    fileLength,
    createTimeStamp,
    ...contextRules[context].place(file),
  }
}

const registered = (record: FinanceResource) => ({ ...record, ...noTexts, resourceId: record.id })

/** Photos and videos that the phone uploads and the servers register. */
export function serverPhotos(context: UploadContext, order: () => FinanceOrder | undefined): PhotoProfile {
  const { waterRemark, resourceType, rename } = contextRules[context]
  return {
    pick(_, count) {
      if (getPlatformInfo()) bridge.uploadImg(uploadOption[context], count, waterRemark, resourceType)
      else bridge.uploadImg(uploadOption[context], count)
    },
    stampedApart: true,
    leavesPageOpen: true,
    rename: (name) => rename(name, order()),
    toEntry: registered,
    toVideoEntry: (record, { Url }): FinanceResource => ({
      ...registered(record),
      snapUrl: Url + snapshotQuery,
    }),
  }
}

const otherInWords = renameByCode({ QT: '其他' })

/** Photos without a network: from the camera only, and kept on the phone. For a `<PhotoUpload>`. */
export const devicePhotos: PhotoProfile = {
  pick: ({ resourceType = 0 }, count) => bridge.uploadImg(UPLOAD_OPTIONS.PHOTO, count, true, resourceType),
  stampedApart: true,
  rename: renameByCode({ HKPZ: '还款凭证', TPJL: '谈判记录' }),
  renameStamped: otherInWords,
  onDevice: ({ FileName, FileType, Url }): FinanceResource => ({
    filename: FileName,
    fileType: FileType,
    url: Url,
    resourceType: Kind.picture,
    createTimeStamp: newStamp(),
  }),
  toEntry: (record) => ({ ...record, ...noTexts, resourceId: '' }),
}

/** `devicePhotos` for the pictures that belong to none of the named cards. */
export const otherDevicePhotos: PhotoProfile = { ...devicePhotos, rename: otherInWords }
