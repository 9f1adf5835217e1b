import type { ResourceItem } from '@/api/resource'
import { pageFunction } from '@/shell/bridge'
import { toast } from '@/shell/notice'
import { pickedFiles } from './pickedFiles'
import type { PhotoProfile, PhotoWish } from './photoProfiles'
import { useFileStore } from './useFileStore'

interface Pick {
  wish: PhotoWish
  /** The most photos that the phone may hand over. */
  count: number
  /** Why so many photos can't be taken. */
  refuse?(count: number): string | undefined
  stored(record: ResourceItem): unknown
}

/** Has the phone take or choose photos, and stores them. The place that asked last gets the answer. */
export function usePhotoPick(profile: PhotoProfile) {
  const { storeAll } = useFileStore()

  return ({ wish, count, refuse, stored }: Pick) => {
    const take = (answer: unknown, covered: boolean) =>
      storeAll(pickedFiles(answer, profile.rename), (record) => stored(profile.toEntry(record)), covered)

    const listen = () =>
      pageFunction(
        'getUploadImgUrl',
        (answer) => {
          const refusal = refuse?.(pickedFiles(answer).length)
          if (!refusal) return take(answer, true)
          // The phone may offer fewer.
          listen()
          toast(refusal)
        },
        'once',
      )
    listen()
    if (profile.stampedApart)
      pageFunction('getWaterRemarkImg', (photo) => take(photo && [photo.waterUrl], false), 'stay')
    profile.pick(wish, count)
  }
}
