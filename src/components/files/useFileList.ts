import { nextTick, type Ref } from 'vue'
import type { ResourceItem } from '@/api/resource'

const idOf = (file: ResourceItem) => file.resourceId ?? file.id

/** Changes the owner's own list in place; an owner without a list gets one with its first file. */
export function useFileList(files: Ref<ResourceItem[] | null | undefined>) {
  return {
    /** Gives the record as the list holds it: what is written there is shown. */
    async add(record: ResourceItem): Promise<ResourceItem> {
      if (!files.value) {
        files.value = []
        // The owner hands its new list down with the next rendering; other uploaders may have given it one, too.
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
