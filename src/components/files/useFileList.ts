import { nextTick, type Ref } from 'vue'
import type { ResourceItem } from '@/api/resource'

const idOf = (file: ResourceItem) => file.resourceId ?? file.id

/** Changes the owner's own list in place; an owner without a list gets one with its first file. */
export function useFileList(files: Ref<ResourceItem[] | null | undefined>) {
  return {
    /** Gives back the record as it is in the reactive list, so that later changes to it are shown. */
    async add(record: ResourceItem): Promise<ResourceItem> {
      if (!files.value) {
        files.value = []
        // `files` has the new list only after the next rendering; it may then be one that another uploader has set.
        await nextTick()
      }
      return files.value[files.value.push(record) - 1]!
    },
    /** Takes out this very file, also when the list has been loaded anew meanwhile. */
    remove(record: ResourceItem) {
      const list = files.value ?? []
      const place = list.indexOf(record)
      const id = idOf(record)
      const found = place < 0 && id ? list.findIndex((file) => idOf(file) === id) : place
      if (found >= 0) list.splice(found, 1)
    },
  }
}
