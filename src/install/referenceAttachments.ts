import type { ResourceItem } from '@/api/resource'
import { router } from '@/shell/router/routerHandle'
import { appStore } from './store'

const videos = ['mp4', 'webm']
const recordings = ['mp3', 'wav', 'ogg', 'flac']

export const extension = ({ url }: ResourceItem) => url?.slice(url.lastIndexOf('.') + 1).toLowerCase() ?? ''

/** The files that show a fitter how a device is to be placed; the others tell what was done. */
export const isReference = ({ sourceType }: ResourceItem) => sourceType === 1

/** Opens a device's reference files: what can be played apart from what can be looked at. */
export function toAttachmentReferrence(files: ResourceItem[]): void {
  appStore.clearMediaList()
  appStore.clearAttachmentImgList()
  for (const file of files) {
    const kind = extension(file)
    const isVideo = videos.includes(kind)
    if (isVideo || recordings.includes(kind))
      appStore.setMediaList(
        Object.assign(file, { isVideo, name: file.filename || (file.url?.split('/').pop() ?? '')! }),
      )
    else appStore.setAttachmentImgList(file)
  }
  void router().push({ name: 'attachmentReferrence' })
}
