import { noTexts, type PhotoProfile } from '@/components/files/photoProfiles'
import { bridge } from '@/shell/bridge'

export const installPhotos: PhotoProfile = {
  pick({ cameraOnly, onSite, waterRemark = false, video }, count) {
    const option = video ? (onSite ? 7 : 6) : onSite ? 5 : cameraOnly ? 1 : 2
    bridge.uploadImg(option, count, waterRemark)
  },
  toEntry: ({ id, ...record }) => ({
    ...record,
    ...noTexts,
    fileType: record.fileType?.split('.').slice(-1)[0],
    resourceId: id,
  }),
}
