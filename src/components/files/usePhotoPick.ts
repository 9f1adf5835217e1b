import type { NewFile, ResourceItem } from '@/api/resource'
import { pageFunction } from '@/shell/bridge'
import { toast } from '@/shell/notice'
import { oneCamera } from './oneCamera'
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
  const { storeAll, underway } = useFileStore()
  const camera = oneCamera()

  function pick({ wish, count, refuse, stored }: Pick) {
    if (!camera.mayOpen()) return
    const { leavesPageOpen, rename, renameStamped, onDevice, toEntry, toVideoEntry } = profile

    function take(files: NewFile[], covered: boolean, entryOf: typeof toVideoEntry = toEntry) {
      const keep = (record: ResourceItem, file: NewFile) => stored(entryOf(record, file))
      if (onDevice) files.forEach((file) => keep(onDevice(file), file))
      else storeAll(files, keep, covered)
    }

    function takeStamped(photo?: { waterUrl: string; filename?: string }) {
      if (!photo) return
      camera.answered()
      const named = renameStamped && ((name: string) => renameStamped(photo.filename || name))
      take(pickedFiles([photo.waterUrl], named ?? rename), false)
    }

    function answered(answer: unknown) {
      camera.answered()
      stopListening()
      const refusal = refuse?.(pickedFiles(answer).length)
      if (!refusal) return take(pickedFiles(answer, rename), !leavesPageOpen)
      // Goes on listening, because the phone may hand over fewer photos next.
      listen()
      toast(refusal)
    }

    /** A phone hands over a video through one of two page functions, or through both: only the first call counts. */
    function listen() {
      stopListening()
      const names = wish.video
        ? (['getUploadImgUrl', 'getUploadVideoUrl'] as const)
        : (['getUploadImgUrl'] as const)
      listening = names.map((name) => pageFunction(name, answered, 'once'))
    }

    listen()
    if (profile.stampedApart) pageFunction('getWaterRemarkImg', takeStamped, 'stay')
    if (toVideoEntry)
      pageFunction(
        'getUploadVideoUrl',
        (url) => {
          camera.answered()
          take(pickedFiles([url], rename), false, toVideoEntry)
        },
        'stay',
      )
    profile.pick(wish, count)
  }

  return { pick, underway }
}
