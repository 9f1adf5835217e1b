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

let listening: (() => void)[] = []
const stopListening = () => listening.forEach((release) => release())

/** Has the phone take or choose photos, and stores them. The place that asked last gets the answer. */
export function usePhotoPick(profile: PhotoProfile) {
  const { storeAll } = useFileStore()

  return ({ wish, count, refuse, stored }: Pick) => {
    const take = (answer: unknown, covered: boolean) =>
      storeAll(pickedFiles(answer, profile.rename), (record) => stored(profile.toEntry(record)), covered)

    function answered(answer: unknown) {
      stopListening()
      const refusal = refuse?.(pickedFiles(answer).length)
      if (!refusal) return take(answer, true)
      // The phone may offer fewer.
      listen()
      toast(refusal)
    }

    /** A video comes through either function, and on some phones through both. */
    function listen() {
      stopListening()
      const names = wish.video
        ? (['getUploadImgUrl', 'getUploadVideoUrl'] as const)
        : (['getUploadImgUrl'] as const)
      listening = names.map((name) => pageFunction(name, answered, 'once'))
    }

    listen()
    if (profile.stampedApart)
      pageFunction('getWaterRemarkImg', (photo) => take(photo && [photo.waterUrl], false), 'stay')
    profile.pick(wish, count)
  }
}
