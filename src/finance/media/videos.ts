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

export const videoStill = (video: FinanceResource) => video.snapUrl || bareVideo(video) + snapshotQuery
