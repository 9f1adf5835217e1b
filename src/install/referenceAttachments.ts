import type { ResourceItem } from '@/api/resource'
import { router } from '@/shell/router/routerHandle'
import { appStore } from './store'

const videos = ['mp4', 'webm']
const recordings = ['mp3', 'wav', 'ogg', 'flac']

export const extension = ({ url }: ResourceItem) => url?.slice(url.lastIndexOf('.') + 1).toLowerCase() ?? ''

/** Whether a file shows the fitter how to place a device; the others document what was done. */
export const isReference = ({ sourceType }: ResourceItem) => sourceType === 1

/** Opens the screen of a device's reference files: videos and recordings are one list there, all others another. */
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
