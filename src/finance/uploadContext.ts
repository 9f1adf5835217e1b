import { UPLOAD_OPTIONS } from '@/shell/bridge'

/** What a visit's pictures are taken for. */
export const FINANCE_OPDER_TYPE = {
  AFTERLOAD: 0,
  PAYMENT: 1,
  BEFORELOAD: 2,
  APPOINTMENT: 3,
  NEGOTIATION: 4,
} as const

export type UploadContext = (typeof FINANCE_OPDER_TYPE)[keyof typeof FINANCE_OPDER_TYPE]

/** Where the pictures may come from. */
export const uploadOption: Record<UploadContext, number> = {
  [FINANCE_OPDER_TYPE.AFTERLOAD]: UPLOAD_OPTIONS.ALBUM_OR_PHOTO,
  [FINANCE_OPDER_TYPE.PAYMENT]: UPLOAD_OPTIONS.ALBUM_OR_PHOTO,
  [FINANCE_OPDER_TYPE.BEFORELOAD]: UPLOAD_OPTIONS.ALBUM_PHOTO_VIDEO,
  [FINANCE_OPDER_TYPE.APPOINTMENT]: UPLOAD_OPTIONS.ALBUM,
  [FINANCE_OPDER_TYPE.NEGOTIATION]: UPLOAD_OPTIONS.ALBUM,
}
