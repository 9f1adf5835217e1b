import { reactive, watch, type Ref } from 'vue'
import type { ResourceItem } from '@/api/resource'

type Files = ResourceItem[] | null | undefined

const idOf = (file: ResourceItem) => file.resourceId ?? file.id

/** Changes the owner's own list in place; an owner without a list gets one with its first file. */
export function useFileList(files: Ref<Files>) {
  // The owner's new list comes back with the next rendering; until then further files go into the same one.
  let fresh: ResourceItem[] | undefined
  watch(files, () => (fresh = undefined), { flush: 'sync' })

  return {
    /** Gives the record as the list holds it: what is written there is shown. */
    add(record: ResourceItem): ResourceItem {
      if (!files.value && !fresh) files.value = fresh = reactive([])
      const list = (fresh ?? files.value)!
      return list[list.push(record) - 1]!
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
