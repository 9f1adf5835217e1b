import { Kind, Source, type FinanceResource } from '@/api/finance/orders'

const thumbnailQuery = '?x-oss-process=image/resize,p_50'
/** Added to a video's address, this gives the frame at seven seconds as a picture. */
export const snapshotQuery = '?spm=qipa250&x-oss-process=video/snapshot,t_7000,f_jpg,w_800,h_600,m_fast'

/** New videos are stored with the `resourceType` of a picture, and recognised by their still or their source. */
export const isFinanceVideo = ({ snapUrl, resourceType, sourceType }: FinanceResource) =>
  !!snapUrl || resourceType === Kind.video || sourceType === Source.visitVideo

export const withoutThumbnail = (url?: string | null) => (url ?? '').replace(thumbnailQuery, '')

/** The address under which a video plays, and under which the servers keep it. */
export const bareVideo = ({ url }: FinanceResource) => withoutThumbnail(url).replace(snapshotQuery, '')

/** A frame of the video as a picture; the address may name one itself. */
export function videoStill(video: FinanceResource): string {
  const url = bareVideo(video)
  return video.snapUrl || (url.includes('x-oss-process=video') ? url : url + snapshotQuery)
}
